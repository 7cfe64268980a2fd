// The enumerations that table rows and asset files name.
#pragma once

#include "base/NamedEnum.h"

// clang-format off

#define DEPARTMENT_TYPES(X) \
    X(All, -1) X(Unkown, 0) \
    X(Poor, 1) X(Phone, 2) X(OCD, 3) X(CosPlay, 4) X(BigHead, 5) X(GreenHat, 6) X(Frog, 7) X(Zombie, 8) \
    X(Reception, 20) X(Recovery, 30) X(Ward, 31) X(Pharmacy, 32) \
    X(ToolRoom, 50) X(Toilet, 51) X(Lounge, 52) X(Dining, 53) X(Casualty, 54) X(GuardRoom, 55) X(DeanOffice, 99)

// What every purchase adds to: the kinds of bonus.
#define POWER_UP_TYPES(X) \
    X(Null, -1) X(AddHappy, 1) X(AddCureSpeed, 2) X(AddDepartmentPay, 3) X(AddAllDepartmentPay, 4) X(SubtractFail, 5) \
    X(AddClean, 6) X(SubtractDeviceError, 7) X(AddMachinePay, 8) X(AddRoleSpeed, 9) X(AddTriageSpeed, 10) X(SubtractTrash, 11) \
    X(SubtractTrashPatientOut, 12) X(AddCleanerSweepSpeed, 13) X(AddCleanerFixSpeed, 14) X(AddCleanerMoveSpeed, 15) \
    X(AddGhostCount, 16) X(AddTrashMoney, 17) X(AddAllCureSpeed, 18) X(AddCookSpeed, 19) X(AddWaiterMoveSpeed, 20) \
    X(AddEatSpeed, 21) X(AddDiningPay, 22) X(AddRestSpeed, 23) X(AddStaffPhysical, 24) X(AddPharmacyPay, 25) \
    X(AddPharmaSpeed, 26) X(AddCasualtyRoleSpeed, 27) X(AddCasualtyCureSpeed, 28) X(AddCasualtyPay, 29) X(AddSecurityATK, 30) \
    X(AddSecurityMediation, 31) X(SubtractFightDie, 32) X(AddSecurityMove, 33) X(StaffRestAddComment, 34) \
    X(StaffRestAddMoney, 35)

// Who somebody is.
#define ROLE_TYPES(X) \
    X(Unkonwn, 0) X(Doctor, 1) X(Nurse, 2) X(Cleaners, 3) X(Reception, 4) X(PharmacyNurse, 5) X(RecoveryNurse, 6) \
    X(WardNurse, 7) X(CureDoctor, 8) X(Patient, 10) X(Ghost, 11) X(Cook, 12) X(Waiter, 13) X(Dean, 14) X(Spy, 15) X(Death, 16) \
    X(Ambulance, 17) X(Stretcher, 18) X(CasualtyNurse, 19) X(AwardCar, 99) X(Null, 100)

// Which sex a role has or a place is meant for; AddPoint hands the plan's "sex" on as roleSex. As
// in the other lists, each X pairs a name with its number, and NAMED_ENUM at the end of the file
// turns the list into the type. The numbers are written out, so the order of entries does not
// matter, but a changed number changes what stored numbers mean. No entry has the value 0, so a
// zeroed RoleSex is none of these; use Null for no sex. In a list of several lines the backslash
// must be the last character, and a // comment before it would swallow the entries that follow.
#define ROLE_SEXES(X) \
    X(Null, -1) X(Man, 1) X(Woman, 2) X(Unisex, 3)

// What a character is asked to act out; its animator turns this into a clip.
#define ROLE_ANIMATOR_STATES(X) \
    X(Ani_Move, 0) X(Ani_Idle, 1) X(Ani_Talk, 2) X(Ani_Sit, 3) X(Ani_DefaultSit, 4) X(Ani_Impatient, 5) X(Ani_Yawn, 6) \
    X(Ani_Scratched, 7) X(Ani_Terrify, 8) X(Ani_Risus, 9) X(Ani_Excited, 10) X(Ani_Doubt, 11) X(Ani_BuyCoke, 12) \
    X(Ani_Drink, 13) X(Ani_ThrowCoke, 14) X(Ani_Cure, 15) X(Ani_Run, 16) X(Ani_OpenDoor, 17) X(Ani_CloseDoor, 18) \
    X(Ani_KISS, 19) X(Ani_Wash, 20) X(Ani_Toilet, 21) X(Ani_ToiletPee, 22) X(Ani_Wipe, 23) X(Ani_Take, 24) X(Ani_GiveBack, 25) \
    X(Ani_Sweep, 26) X(Ani_DrinkWater, 27) X(Ani_Fix, 28) X(Ani_InPocket, 29) X(Ani_OutPocket, 30) X(Ani_Notebook, 31) \
    X(Ani_Sleep, 32) X(Ani_SleepSide, 33) X(Ani_RecoveryWalk, 34) X(Ani_Die, 35) X(Ani_CatchGhost, 36) X(Ani_CLickCar, 37) \
    X(Ani_Operate, 38) X(Ani_HoldHead, 39) X(Ani_Phone, 40) X(Ani_Observe, 41) X(Ani_Destory, 42) X(Ani_Persuade, 43) \
    X(Ani_CureICD, 44) X(Ani_ICDShake, 45) X(Ani_Cooking, 46) X(Ani_Appear, 47) X(Ani_Disappear, 48) X(Ani_Attack, 49) \
    X(Ani_Eat, 50) X(Ani_PlayGame, 51) X(Ani_SitRest, 52) X(Ani_Daoqian, 53) X(Ani_SitCallPhone, 54) X(Ani_Book, 55) \
    X(Ani_Shout, 56) X(Ani_ChaoJia, 57) X(Ani_Beaten, 58) X(Ani_Faint, 59) X(Ani_Awake, 60) X(Ani_BaseSleep, 61) \
    X(Ani_JieDai, 62) X(Ani_DoctorSitNote, 63) X(Ani_DoctorSitTalk, 64) X(Ani_DoctorSitDoubt, 65) X(Null, 66)

// The pool that a row of the patient table belongs to.
#define PATIENT_TYPES(X) \
    X(DepartmentPatient, 0) X(NormalPatient, 1) X(PatientGown, 2) X(GhostPatient, 3) X(CommercialSpy, 4) X(DeathGod, 5)

// What an item gives.
#define ITEM_TYPES(X) \
    X(Invalid, -1) X(CureReward, 100) X(Diamond, 101) X(Hornor, 102) X(RecuitCoin, 103) X(BasicDoctorPack, 104) \
    X(NormalDoctorPack, 105) X(AdvancedDoctorPack, 106) X(NormalPatient, 107) X(VipPatient, 108) X(GoldMoney, 200)

// What a trophy counts.
#define TROPHY_TYPES(X) \
    X(CurePatient, 100) X(GoldMoney, 101) X(PromotePatient, 102) X(FinishEvent, 103) X(SignIn, 104) X(EmployDoctor, 105) \
    X(EmployNurse, 106) X(BuyFurniture, 107) X(DailyMission, 108) X(WeeklyMission, 109) X(DailyRewardBox, 110) \
    X(WeeklyRewardBox, 111) X(SlotReward, 112) X(HidePatientTypeNum, 113) X(CureHidePatient, 114) X(WatchAd, 115) \
    X(OnlineRewardBox, 116) X(UnlockFurniture, 117) X(UpgradeFurniture, 118) X(FixEquipment, 119) X(CleanTrash, 120) \
    X(CatchGhost, 121) X(EmployStaff, 122) X(ClickCarAward, 123)

// The group that a mission belongs to; what it counts is a matter of MISSIONS_SUB_TYPES or, for
// the random one, RAND_MISSION_TYPES. A zeroed MissionType is Unkonwn, whereas in
// MISSIONS_SUB_TYPES the entry for no known kind is -1 and 0 is not used. The spelling of that
// entry differs from list to list: Unkonwn here, in ROLE_TYPES and in RAND_MISSION_TYPES, Unkown
// in DEPARTMENT_TYPES and Unknown elsewhere. Since names are also matched as text, respelling one
// has to go together with the data that names it.
#define MISSION_TYPES(X) \
    X(Unkonwn, 0) X(Daily, 1) X(Weekly, 2) X(Achieve, 3)

// What a daily or weekly mission counts.
#define MISSIONS_SUB_TYPES(X) \
    X(Unknown, -1) X(SignIn, 1) X(Slot, 2) X(WatchAd, 3) X(CurePatient, 4) X(UnlockDepart, 5) X(BuyFurniture, 6) \
    X(EmployStaff, 7) X(PromotePatient, 8) X(CureGoldMoney, 9) X(GoldMoney, 10) X(CostDiamond, 11) X(FinishEvent, 12) \
    X(OnlineRewardBox, 13) X(CleanTrash, 14) X(UpgradeFurniture, 15) X(FixEquipment, 16) X(UpgradeStaff, 17) \
    X(CatchGhost, 18) X(ClickCarAward, 19) X(CurePatientPoor, 100) X(CurePatientPhone, 101) X(CurePatientOCD, 102) \
    X(CurePatientCos, 103) X(CurePatientBigHead, 104) X(CurePatientGreenHat, 105) X(CurePatientFrog, 106) \
    X(CurePatientZombie, 107) X(WardRoomPatient, 200) X(RecoveryPatient, 201) X(DrugstorePatient, 202) X(CompleteAll, 999)

// What the single random mission counts.
#define RAND_MISSION_TYPES(X) \
    X(Unkonwn, 0) X(Slot, 1) X(WatchAd, 2) X(CurePatient, 3) X(CureGoldMoney, 4) X(CleanTrash, 5) X(UpgradeDepart, 6) \
    X(ClickCarAward, 7)

// The timed offers, and the buffs that they and others start.
#define GAME_EVENT_TYPES(X) \
    X(Unknown, 0) X(OffLineRewards, 1) X(DoubleRevenues, 2) X(AutoClick, 3) X(AddMoney, 4) X(AddDiamond, 5) X(AddPatient, 6) \
    X(ReduceRevenues, 7) X(SpeedCureTime, 8)

// What the loudspeaker announces. Four of these are never heard: NoPatientQueue has no row in MsgInfoConfig, and nothing asks for
// UpgradeDepart, UpgradeToilet and UpgradeRoles.
#define SPEAKER_MSG_TYPES(X) \
    X(Unknown, -1) X(NoPatientQueue, 0) X(MissionReward, 3) X(UnlockDepart, 4) X(TrophyReward, 5) X(TooManyTrash, 6) \
    X(UpgradeDepart, 7) X(UpgradeToilet, 8) X(SpyAppearance, 9) X(MachineDamage, 10) X(IllegalParking, 11) X(UpgradeRoles, 20)

// What the hospital's log tells of.
#define LOG_EVENT_TYPES(X) \
    X(CleanTrash, 1) X(FixEquipment, 2) X(CatchGhost, 3) X(UnlockDepart, 4) X(UpgradeDepart, 5) X(HidePatient, 6) \
    X(MedicalIncident, 7) X(CureFailed, 8) X(DropTrash, 9) X(IllegalParking, 10)

// clang-format on

NAMED_ENUM(DepartmentType, DEPARTMENT_TYPES)
NAMED_ENUM(PowerUpType, POWER_UP_TYPES)
NAMED_ENUM(RoleType, ROLE_TYPES)
NAMED_ENUM(RoleSex, ROLE_SEXES)
NAMED_ENUM(RoleAnimatorState, ROLE_ANIMATOR_STATES)
NAMED_ENUM(PatientType, PATIENT_TYPES)
NAMED_ENUM(ItemType, ITEM_TYPES)
NAMED_ENUM(TrophyType, TROPHY_TYPES)
NAMED_ENUM(MissionType, MISSION_TYPES)
NAMED_ENUM(MissionsSubType, MISSIONS_SUB_TYPES)
NAMED_ENUM(RandMissionType, RAND_MISSION_TYPES)
NAMED_ENUM(GameEventType, GAME_EVENT_TYPES)
NAMED_ENUM(SpeakerMsgType, SPEAKER_MSG_TYPES)
NAMED_ENUM(LogEventType, LOG_EVENT_TYPES)
