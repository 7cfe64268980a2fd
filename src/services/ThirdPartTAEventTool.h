// All events that are told to the analytics, and what is known there of the player. Names, odd ones too, are sent as they stand.
#pragma once

#include "base/GameEnums.h"
#include "base/OrderedMap.h"
#include "core/Singleton.h"
#include "engine/assets/Json.h"

// "register" comes before the first of both lists; C++ keeps that word for itself.
#define TA_EVENT_TYPES(X)                                                                                                         \
    X(start_loading, 1) X(get_diamond, 2) X(diamond, 3) X(signIn, 4) X(offlineReward, 5) X(onlineReward, 6) X(recruit_doctor, 7)  \
    X(recruit_nurse, 8) X(unlock_depart, 9) X(upgrade_depart, 10) X(unlock_furniture, 11) X(upgrade_furniture, 12)                \
    X(recruit_staff, 13) X(upgrade_staff, 14) X(order_init, 15) X(order_finish, 16) X(start_guide, 17) X(finish_guide, 18)        \
    X(start_video, 19) X(end_video, 20) X(bounce_video, 21) X(mission_today, 22) X(mission_week, 23)                              \
    X(mission_tresure_today, 24) X(mission_tresure_week, 25) X(randMission_reward, 26) X(trophy_unlock, 27) X(trophy_reward, 28)  \
    X(levelup, 29) X(levelup_reward, 30)
NAMED_ENUM(TAEventType, TA_EVENT_TYPES)

#define USER_DATA_TYPES(X)                                                                                                        \
    X(last_login_time, 1) X(version, 2) X(clientType, 3) X(diamond, 4) X(pay, 5) X(player_level, 6) X(gameLanguage, 7)            \
    X(systemLanguage, 8) X(unlockDepartCount, 9) X(unlockDepItemCount, 10) X(upgradeDepItemCount, 11) X(channel, 12)
NAMED_ENUM(UserDataType, USER_DATA_TYPES)

// Where diamonds come from and go to.
#define DIAMOND_EVENT_TYPES(X)                                                                                                    \
    X(diamond_name, 0) X(diamond_mount, 1) X(left_diamond_mount, 2) X(buy_Wheel, 3) X(get_diamond_name, 4)                        \
    X(get_diamond_mount, 5) X(get_SignInReward, 6) X(get_SlotGetReward, 7) X(get_VIP_Login, 8)
NAMED_ENUM(DiamondEventType, DIAMOND_EVENT_TYPES)

// What a video was watched for.
#define VIDEO_EVENT_TYPES(X)                                                                                                      \
    X(video_name, 0) X(bounce_video_name, 1) X(login_video, 2) X(freewheel_video, 3) X(OffLineRewards_video, 4)                   \
    X(DoubleRevenues_video, 5) X(AutoClick_video, 6) X(AddMoney_video, 7) X(AddDiamond_video, 8) X(AddPatient_video, 9)           \
    X(SpeedCure_video, 10) X(CancelDebuff_video, 11) X(BtnSpeedCure_video, 12) X(Unkonwn, -1)
NAMED_ENUM(VideoEventType, VIDEO_EVENT_TYPES)

#define MISSION_EVENT_TYPES(X) X(taskID, 0) X(boxID, 1)
NAMED_ENUM(MissionEventType, MISSION_EVENT_TYPES)

class ThirdPartTAEventTool : public Singleton<ThirdPartTAEventTool>
{
public:
    void Init() override;
    std::string GetDeviceId() const;
    void SetUserData(UserDataType type, const Json& value);
    void UserDataAdd(UserDataType type, float amount);

    void RegisterEvent();
    void StartLoading() { Track(TAEventType::start_loading); }
    void SignInEvent();
    void OfflineRewardEvent() { Track(TAEventType::offlineReward); }
    void OnlineRewardEvent() { Track(TAEventType::onlineReward); }
    void GetDiamondEvent(DiamondEventType source, int amount);
    void DiamondEvent(DiamondEventType use, int amount);
    void LevelUpEvent(int level) { Track(TAEventType::levelup, {{"level", level}}); }

    void UnlockDepartEvent(const std::string& department) { Track(TAEventType::unlock_depart, {{"department", department}}); }
    void UpgradeDepartEvent(const std::string& department, const std::string& furniture);
    void UnlockFurnitureEvent() { Track(TAEventType::unlock_furniture); }
    void UpgradeFurnitureEvent() { Track(TAEventType::upgrade_furniture); }
    void RecruitStaffEvent(const std::string& staffId) { Track(TAEventType::recruit_staff, {{"staffId", staffId}}); }
    void UpgradeStaffEvent(const std::string& staffId) { Track(TAEventType::upgrade_staff, {{"staffId", staffId}}); }

    void GuideStartEvent(const std::string& guideId);
    void GuideFinishEvent(const std::string& guideId);
    void MissionEvent(TAEventType event, MissionEventType kind, const std::string& id);
    void RandMissionRewardEvent(RandMissionType mission);
    void TrophyEvent(TAEventType event, const std::string& trophy, int level);

    void StartVideoEvent(VideoEventType video) { Track(TAEventType::start_video, {{"video_name", NameOf(video)}}); }
    void EndVideoEvent(VideoEventType video) { Track(TAEventType::end_video, {{"video_name", NameOf(video)}}); }
    void BounceVideo(VideoEventType video) { Track(TAEventType::bounce_video, {{"bounce_video_name", NameOf(video)}}); }
    void PayInitEvent(const std::string& order, float amount, bool isFirst, const std::string& item);
    void PayFinishEvent(const std::string& order, float amount, bool isFirst, const std::string& item);

private:
    // The language goes with every event.
    void Track(std::string_view event, Json::Members properties);
    void Track(TAEventType event, Json::Members properties = {}) { Track(NameOf(event), std::move(properties)); }

    OrderedMap<std::string, double> GuideStartTime; // seconds of play, by the lesson
};
