// All names that the analytics know: of events, of what comes with them, and of what is kept about a player. They are sent as
// they stand here, odd ones too.
#pragma once

#include "base/NamedEnum.h"

// clang-format off
#define TA_EVENT_TYPES(X) \
    X(register_, 0) X(start_loading, 1) X(get_diamond, 2) X(diamond, 3) X(signIn, 4) X(offlineReward, 5) X(onlineReward, 6) \
    X(recruit_doctor, 7) X(recruit_nurse, 8) X(unlock_depart, 9) X(upgrade_depart, 10) X(unlock_furniture, 11) \
    X(upgrade_furniture, 12) X(recruit_staff, 13) X(upgrade_staff, 14) X(order_init, 15) X(order_finish, 16) X(start_guide, 17) \
    X(finish_guide, 18) X(start_video, 19) X(end_video, 20) X(bounce_video, 21) X(mission_today, 22) X(mission_week, 23) \
    X(mission_tresure_today, 24) X(mission_tresure_week, 25) X(randMission_reward, 26) X(trophy_unlock, 27) \
    X(trophy_reward, 28) X(levelup, 29) X(levelup_reward, 30)
// Turns the lists of names and numbers into enums whose names can be asked for at run time: the
// event functions pass members through NameOf, and that text is what the analytics store. Renaming
// a member therefore changes the recorded data, not just the code. A name may stand in several
// lists, as level, department and diamond do, since the enums are scoped. VideoEventType and
// DiamondEventType hold both keys and values: video_name is a key, login_video something that may
// stand under it. VideoEventType is also declared elsewhere with int beneath it, which must match
// here.
NAMED_ENUM(TAEventType, TA_EVENT_TYPES)

#define USER_DATA_TYPES(X) \
    X(register_, 0) X(last_login_time, 1) X(version, 2) X(clientType, 3) X(diamond, 4) X(pay, 5) X(player_level, 6) \
    X(gameLanguage, 7) X(systemLanguage, 8) X(unlockDepartCount, 9) X(unlockDepItemCount, 10) X(upgradeDepItemCount, 11) \
    X(channel, 12)
NAMED_ENUM(UserDataType, USER_DATA_TYPES)

// ---- What comes with an event ---------------------------------------------------------------------------------------------

#define COMMON_EVENT_TYPES(X) X(language, 0)
NAMED_ENUM(CommonEventType, COMMON_EVENT_TYPES)

// Also where diamonds come from and go to.
#define DIAMOND_EVENT_TYPES(X) \
    X(diamond_name, 0) X(diamond_mount, 1) X(left_diamond_mount, 2) X(buy_Wheel, 3) X(get_diamond_name, 4) \
    X(get_diamond_mount, 5) X(get_SignInReward, 6) X(get_SlotGetReward, 7) X(get_VIP_Login, 8)
NAMED_ENUM(DiamondEventType, DIAMOND_EVENT_TYPES)

// Also what a video is watched for.
#define VIDEO_EVENT_TYPES(X) \
    X(video_name, 0) X(bounce_video_name, 1) X(login_video, 2) X(freewheel_video, 3) X(OffLineRewards_video, 4) \
    X(DoubleRevenues_video, 5) X(AutoClick_video, 6) X(AddMoney_video, 7) X(AddDiamond_video, 8) X(AddPatient_video, 9) \
    X(SpeedCure_video, 10) X(CancelDebuff_video, 11) X(BtnSpeedCure_video, 12) X(Unkonwn, -1)
NAMED_ENUM(VideoEventType, VIDEO_EVENT_TYPES)

#define PAY_EVENT_TYPES(X) X(order_id, 0) X(pay_amount, 1) X(is_first_pay, 2) X(item_id, 3)
NAMED_ENUM(PayEventType, PAY_EVENT_TYPES)

#define GUIDE_EVENT_TYPES(X) X(guideid, 0) X(guide_duration, 1)
NAMED_ENUM(GuideEventType, GUIDE_EVENT_TYPES)

#define LEVEL_UP_EVENT_TYPES(X) X(level, 0)
NAMED_ENUM(LevelUpEventType, LEVEL_UP_EVENT_TYPES)

#define MISSION_EVENT_TYPES(X) X(taskID, 0) X(boxID, 1)
NAMED_ENUM(MissionEventType, MISSION_EVENT_TYPES)

#define RAND_MISSION_EVENT_TYPES(X) X(missionType, 0)
NAMED_ENUM(RandMissionEventType, RAND_MISSION_EVENT_TYPES)

#define TROPHY_EVENT_TYPES(X) X(trophy, 0) X(level, 1)
NAMED_ENUM(TrophyEventType, TROPHY_EVENT_TYPES)

#define RECRUIT_EVENT_TYPES(X) X(staffId, 0)
NAMED_ENUM(RecruitEventType, RECRUIT_EVENT_TYPES)

#define UNLOCK_DEPART_EVENT_TYPES(X) X(department, 0)
NAMED_ENUM(UnlockDepartEventType, UNLOCK_DEPART_EVENT_TYPES)

#define UPGRADE_DEPART_EVENT_TYPES(X) X(department, 0) X(furnitrue_id, 1)
NAMED_ENUM(UpgradeDepartEventType, UPGRADE_DEPART_EVENT_TYPES)

#define SIGN_IN_EVENT_TYPES(X) X(signin_days, 0)
NAMED_ENUM(SignInEventType, SIGN_IN_EVENT_TYPES)
// clang-format on
