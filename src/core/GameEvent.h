// Everything that parts of the game tell each other, and what each message carries.
#pragma once

#include "engine/events/EventBus.h"

#include <string>
#include <tuple>

// Declarations are enough because the tables carry these classes only as pointers. Code that sends
// a pointer to a derived class where the base is listed must include the derived class itself,
// since the compiler cannot see the conversion between incomplete types.
class Ambulance;
class AwardCar;
class Cleaner;
class Death;
class Ghost;
class Nurse;
class Patient;
class RoleBase;
class Spy;
class TrashItem;
// An enum declared with its underlying type is complete, so the tables can carry it by value
// without including its definition. That definition must also be an enum class over int, or the
// two declarations clash.
enum class CasualtyCureType : int;
enum class CureResultType : int;
enum class DepartmentType : int;
enum class GuideType : int; // see tutorial/GuideMgr.h
enum class LanguageId : int;
enum class MissionType : int;
enum class PowerUpType : int;
enum class RandMissionType : int;
enum class RewardType : int;
enum class SceneEventType : int;
// A tag that Send looks for. It switches the checks off only when it is the whole list: a row with
// int, Anything would take the checked path and ask the sender for an actual Anything object.
struct Anything
{
}; // whoever sends it chooses what goes with it; see the remark beside it

// clang-format off
// Name, key, what it carries. One space of numbers for all of them.
#define GAME_EVENTS(X)                                                                                                            \
    X(ApplicationFocus, 0) X(ApplicationPause, 1)                                                                                 \
    X(SwitchLanguage, 2, LanguageId) /* the old one */                                                                            \
    X(CancelSwitchLang, 3, std::string) X(LowFpsWarning, 4) X(PlayVideoComplete, 5, std::string)                                  \
    X(BeginPlotDialog, 6, Anything) X(EndPlotDialog, 7, Anything) /* the page's data */                                           \
    X(GuideClickPlotDialog, 8)                                                                                                    \
    X(BeginRoleTalk, 9, int, int) X(EndRoleTalk, 10, int, int) /* role ids: who speaks, to whom */                                \
    X(SpeakerMsgFinished, 11) X(GetCureReward, 13, int)                                                                           \
    X(GoldChanged, 14, int) X(DiamondChanged, 15, int) X(HonorChanged, 16, int)                                                   \
    X(HappyChanged, 17, int, int) /* change, old value */                                                                         \
    X(CleanChanged, 18, int) X(ExpChanged, 19, int64_t) X(StarChanged, 20, int) X(PlayerLevelUp, 21, int)                         \
    X(SlotOnce, 22, std::string) X(DailySignIn, 23) X(ShowFingerGuide, 24, std::string) X(ProcessGameEvent, 25, int)              \
    X(TrophyAddCount, 26, int) X(TrophyAccomplish, 27, int, int) X(GetTrophyReward, 28, int, int)                                 \
    X(StartCreatePatient, 29) X(PauseCreatePatient, 30)                                                                           \
    X(StartGuide, 31, GuideType) X(StartGuideStep, 32, GuideType, int) X(EndGuideStep, 33, GuideType, int)                        \
    X(EndGuide, 34, GuideType) X(GuidePatientGetDownWait, 35, Patient*) X(GuidePatientGetDownWaitFinish, 36, std::string)         \
    X(GuideGhostWaitFinish, 37, std::string) X(GuideStretcherStartWait, 38) X(GuideCreateTrash, 39)                               \
    X(MissionStateChanged, 41, std::string) /* mission id, empty after a reset */                                                 \
    X(MissionExpChanged, 42, MissionType) X(MissionExpRewardBoxAccepted, 43, std::string)                                         \
    X(MissionExpChangedUpdateMissionExp, 44, MissionType) X(MissionGetRewardFinish, 45, std::string)                              \
    X(RandMissionStateChanged, 46) X(GetRandMissionReward, 47, RandMissionType)                                                   \
    X(UpdateRedDotState, 48, Anything) /* nothing: all; a RedDotType; Illustrate, config id; the same and false */                \
    X(CattyBankGemChanged, 49) X(RecruitRole, 50, int, DepartmentType) /* staff row id */                                         \
    X(CreatePatient, 54, DepartmentType, int) /* patient row id */                                                                \
    X(CurePatient, 55, Patient*, CureResultType, Patient*) /* as it was treated; as it goes on, none once it has gone */          \
    X(PromotePatient, 56, DepartmentType, int) X(RecyclePatient, 57)                                                              \
    X(ClickUIFurnitureItem, 58, Anything) /* row index, copy of its data */                                                       \
    X(UnlockDepartment, 59, DepartmentType) X(DepartmentUpdate, 60, DepartmentType, int, int) /* furniture type, new level */     \
    X(StaffUpdate, 61, DepartmentType, int) /* new staff row id */                                                                \
    X(FindChatRoleSucceed, 63, RoleBase*, RoleBase*) /* picked, asker */                                                          \
    X(ChatRoleQuit, 64, RoleBase*, RoleBase*, bool) /* broken off */                                                              \
    X(DoubleOfflineReward, 65, int) X(GetRewardFinish, 66, RewardType) X(DropTrash, 67, TrashItem*)                               \
    X(CleanTrash, 68, Anything) /* row id of the cleaner that had claimed it, or nothing */                                       \
    X(WipeFinish, 69) X(AddClickAwardCar, 70, AwardCar*) X(GetClickCarAward, 71, AwardCar*)                                       \
    X(StartDoubleRevenues, 72) X(StopDoubleRevenues, 73) X(StartAutoClick, 74) X(StopAutoClick, 75)                               \
    X(StartReduceRevenues, 76) X(StopReduceRevenues, 77) X(StartSpeedCureTime, 78) X(StopSpeedCureTime, 79)                       \
    X(DebugTimeTuresureAddSpeed, 80)                                                                                              \
    X(DepartmentDeviceError, 81, DepartmentType) X(StartFixDepartmentDevice, 82, DepartmentType)                                  \
    X(FinishFixDepartmentDevice, 83, DepartmentType, int) /* cleaner's row id */                                                  \
    X(NewLogEvent, 84) X(FinishToilet, 85, SceneEventType) X(FinishSitting, 86) X(FinishDrinkCoKe, 87)                            \
    X(StartDepartQueue, 88, DepartmentType, int) X(PatientSleepFinish, 89, Patient*) X(RecoveryFinish, 90, int)                   \
    X(StartRecovery, 91, int) X(StartWard, 92, int) X(WardFinish, 93, int) X(BuyMedicine, 94, int) X(GiveMedicine, 95, int)       \
    X(UpdateDepartmentPowerUp, 96, DepartmentType, PowerUpType, float)                                                            \
    X(CreateGhost, 97, Ghost*) X(RemoveGhost, 98, Cleaner*, Ghost*) X(StartCatchGhost, 99, Cleaner*, Ghost*)                      \
    X(CreateSpy, 100, Spy*) X(CreateDeath, 101, Death*) X(PatientMoveCurePos, 102, DepartmentType)                                \
    X(PatientCureFinish, 103, DepartmentType) X(RoleStartEatFood, 104, RoleBase*) X(StartStaffScolded, 105)                       \
    X(StaffScoldedFinish, 106) X(AmbulanceParking, 107, Ambulance*) X(AmbulanceOut, 108) X(StretcherPutPatient, 109, Patient*)    \
    X(CasualtyCureFinish, 110, Patient*, Component*) /* the bed's scene point */                                                  \
    X(CasualtyCureICD, 111, Patient*, CasualtyCureType) X(ClickRepairBtn, 112) X(DeanCanCurseStaff, 113) X(UpdateAreaMask, 114)   \
    X(PatientStartTalk, 115, DepartmentType) X(PatientStartTalkFinish, 116, DepartmentType)                                       \
    X(PatientStartReception, 117, DepartmentType, Nurse*) X(PatientStartReceptionFinish, 118, DepartmentType, Nurse*)

#define SCENE_EVENTS(X)                                                                                                           \
    X(ClickDown, 10000, Anything) /* the object under the press, or nothing */                                                    \
    X(ClickUp, 10001, Anything)   /* the object tapped, or nothing for empty ground */                                            \
    X(MoveScene, 10002) X(ScaleScene, 10003)

// A row is all that a new event needs: both its enum member and its list of types are made from
// it. What follows the key may be empty, as in a row with only a name and a number.
#define UI_EVENTS(X)                                                                                                              \
    X(OpenPage, 20000, std::string) X(ClosePage, 20001, Anything) /* name, data of the latest show */                             \
    X(UIViewOpened, 20002, std::string) X(UIViewClosed, 20003, std::string)                                                       \
    X(UISetSortOrder, 20004, std::string, int) X(ClickBtn, 20005, std::string)

// clang-format on
#define EVENT_MEMBER(name, key, ...) name = key,
// EVENT_MEMBER drops the types, so X(GoldChanged, 14, int) becomes GoldChanged = 14. As each row
// states its number, rows can be moved without changing a key, and gaps such as 12 and 40 do no
// harm.
enum class GameEvent : int
{
    GAME_EVENTS(EVENT_MEMBER)
};
// A type of its own, so that a key given to Send also tells which table it comes from.
enum class SceneEvent : int
{
    SCENE_EVENTS(EVENT_MEMBER)
};
enum class UIEvent : int
{
    UI_EVENTS(EVENT_MEMBER)
};
#undef EVENT_MEMBER

// Declared but not defined for keys in general: Send with a value that has no row, such as
// GameEvent(12), does not compile. The auto parameter lets one template take keys of all three
// enums.
template <auto Key> struct EventContent;
// GoldChanged gets std::tuple<int>, and LowFpsWarning, which lists nothing, std::tuple<>. Two rows
// of one table with the same number would define the same specialization twice, which does not
// compile.
#define EVENT_CONTENT(Kind, name, ...)                                                                                           \
    template <> struct EventContent<Kind::name>                                                                                  \
    {                                                                                                                            \
        using Types = std::tuple<__VA_ARGS__>;                                                                                   \
    };
// The tables hand over only name, key and types, so each of these three wrappers adds the enum
// that its table belongs to. The key is dropped, since the name already stands for it.
#define GAME_EVENT_CONTENT(name, key, ...) EVENT_CONTENT(GameEvent, name, __VA_ARGS__)
#define SCENE_EVENT_CONTENT(name, key, ...) EVENT_CONTENT(SceneEvent, name, __VA_ARGS__)
#define UI_EVENT_CONTENT(name, key, ...) EVENT_CONTENT(UIEvent, name, __VA_ARGS__)
// The specializations must be seen before the first Send that uses them. The helper macros end
// below, but the three tables stay defined, so a file that includes this header can expand them
// again and must not reuse their names.
GAME_EVENTS(GAME_EVENT_CONTENT)
SCENE_EVENTS(SCENE_EVENT_CONTENT)
UI_EVENTS(UI_EVENT_CONTENT)
#undef EVENT_CONTENT
#undef GAME_EVENT_CONTENT
#undef SCENE_EVENT_CONTENT
#undef UI_EVENT_CONTENT

// Send<GameEvent::RecruitRole>(row, department): a wrong number or type of values does not compile.
template <auto Key, class... Values> void Send(Values&&... values)
{
    using Types = typename EventContent<Key>::Types;
    // Neither number nor types are checked here, and nothing is converted:
    // Send<GameEvent::CleanTrash>() sends an empty payload, and with an int it sends that int. A
    // string literal goes to EventValue as a literal, not as a std::string. Sender and receiver
    // have to agree through the remark in the table.
    if constexpr (std::is_same_v<Types, std::tuple<Anything>>)
        EventBus::Send(Key, Payload{EventValue(std::forward<Values>(values))...});
    else
    {
        // Checked first because the lists of wanted and given types are expanded side by side
        // below, which needs equal lengths. RecruitRole lists two types, so a Send with the row
        // alone stops here with a readable message.
        static_assert(sizeof...(Values) == std::tuple_size_v<Types>, "this event carries another number of values");
        // The null pointer is never followed. Its type alone lets the compiler unpack the tuple
        // into Wanted, without building a tuple or needing default constructors.
        []<class... Wanted>(std::tuple<Wanted...>*, auto&&... given)
        {
            // Numbers and bool must match exactly, though C++ would convert them: GoldChanged
            // takes 5 but not 5.0f, and ExpChanged needs a real int64_t, so a plain 5 is refused.
            // Other types may convert implicitly, such as a literal to std::string or nullptr to
            // Patient*. An int is no substitute for an enum class, as it has no implicit
            // conversion to one. With no values the condition is true.
            static_assert(((std::is_same_v<std::decay_t<decltype(given)>, Wanted> ||
                               (!std::is_arithmetic_v<Wanted> && std::is_convertible_v<decltype(given), Wanted>)) &&
                              ...),
                "this event carries values of other types");
            // Converting to Wanted first means that EventValue is given the type from the table,
            // whatever the sender wrote: a literal arrives as std::string and nullptr as a typed
            // pointer. The braces keep the values in the order of the row.
            EventBus::Send(Key, Payload{EventValue(Wanted(std::forward<decltype(given)>(given)))...});
        }(static_cast<Types*>(nullptr), std::forward<Values>(values)...);
    }
}
