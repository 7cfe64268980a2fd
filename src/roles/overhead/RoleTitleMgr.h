// What hangs over heads and things: bubbles, rings, bars, rising numbers and bobbing buttons.
#pragma once

#include "base/GameEnums.h"
#include "core/Singleton.h"
#include "engine/time/Tween.h"

#include <string>
#include <vector>

class Image;
class Payload;
class RoleBase;
class RoleEventBehaviour;
class RoleTalkDlg;
enum class GameEvent : int;

enum class AddStateType : int
{
    AddPhysical,
    AddCleaner,
    AddHappy,
    AddFoot
};

// Removing what is not there does nothing.
class RoleTitleMgr : public Singleton<RoleTitleMgr>
{
public:
    void Init() override;
    void Clear(); // bubbles, rings and bars of characters, and rising money

    // ---- Over a character ------------------------------------------------------------------------------------------------
    void AddEmojiEvent(const RoleBase& role, int emoji); // for two seconds, in place of the one before
    void RemoveMoodEvent(const RoleBase& role);

    // One of these three at a time: a second is ignored.
    void AddCureTime(const RoleBase& role, float seconds); // a ring that fills, and stays until it is removed
    void AddStateTitle(const RoleBase& role, AddStateType kind, int fromPercent, int toPercent, float seconds);
    void AddRoleSelfTalk(RoleBase& role, const std::string& text);
    void RemoveTalkEvent(const RoleBase& role);
    void ClearTalkEvent() { talkRoleList.Clear(); } // forgets them where they hang
    SceneObject* GetRoleTalkTransform(const RoleBase& role) const;
    RoleBase* GetRoleWithRoleTalkTransform(const SceneObject& widget) const;

    void AddSpyHpBar(const RoleBase& spy); // a slider of three
    SceneObject* GetSpyHpBar(const RoleBase& spy) const;
    void RecycleSpyHpBar(const RoleBase& spy);
    void RecycleRole(const RoleBase& role); // all of the above

    // ---- Rising numbers --------------------------------------------------------------------------------------------------
    void AddMoenyTitle(Vec3 position, int amount, GameEvent source); // pays it too; CurePatient counts as the pay for a cure
    void AddGoodRateEffect(const RoleBase& role, int amount);

    // ---- Over things: one for each -----------------------------------------------------------------------------------------
    void AddFixDeviceClick(RoleEventBehaviour& point);
    void RemoveFixDeviceClickList(DepartmentType department);
    void RemoveFixDeviceClickList(const RoleEventBehaviour& point);
    Image* AddFixDepartmentTime(SceneObject& device); // the ring's picture, to be filled; the one that is there already
    void RemoveFixDepartmentTime(const SceneObject& device) { Remove(fixDepartmentList, device); }
    void AddCleanTrashClick(SceneObject& trash); // none over a piece that is cleaned away already
    void RemoveCleanTrashClickList(const SceneObject& trash) { Remove(cleanTrashClickList, trash); }
    void AddClickAwardCar(SceneObject& car, Callback<const std::string&> onClick); // told the button's name
    SceneObject* GetClickAwardCar(const SceneObject& car) const { return WidgetOver(clickAwardCarList, car); }
    void RemoveClickAwardCarList(const SceneObject& car) { Remove(clickAwardCarList, car); }

    // ---- What doctors and patients say to each other; empty for a department without lines ----------------------------------
    std::string GetRandomTalking(DepartmentType department, bool isDoctor) const;
    std::string GetDoctorRandomTalking(DepartmentType department) const { return GetRandomTalking(department, true); }
    std::string GetPatientRandomTalking(DepartmentType department) const { return GetRandomTalking(department, false); }

private:
    struct Title
    {
        Ref<SceneObject> widget, over;
        uint32_t overUses = 0; // it follows no later user of a pooled object
        Vec3 anchor{0};
        float height = 0, lift = 0; // above the anchor; what rising or bobbing adds
        Lifetime life;              // of its timers and tweens
    };
    using Titles = OrderedMap<uint64_t, Title>; // by the number of what it hangs over; rising numbers by their own

    SceneObject* Take(const char* path) const;
    Title* Add(Titles& list, const char* path, SceneObject& over, float height); // none when there is one already
    Title* AddButton(Titles& list, const char* path, SceneObject& over, float height);
    Title* AddFloater(Titles& list, const char* path, Vec3 position);
    static void Remove(Titles& list, uint64_t number);
    static void Remove(Titles& list, const SceneObject& key) { Remove(list, key.Number()); }
    static SceneObject* WidgetOver(const Titles& list, const SceneObject& over);
    static void Place(Title& title);
    void PlaceAll();
    void OnClickRepair();

    void BuildTalkLists();
    RoleTalkDlg* BubbleOf(const RoleBase& role) const;
    void OnEndRoleTalk(const Payload& payload);

    Ref<SceneObject> uiRoleTitle;
    Titles talkRoleList, moodRoleList, spyHpBarList, addMoneyList, goodRateList;
    Titles fixDepartmentList, fixDeviceClickList, cleanTrashClickList, clickAwardCarList;
    OrderedMap<DepartmentType, std::vector<std::string>> m_doctorTalkDict, m_patientTalkDict; // text keys
    double LastClickTime = 0;
};
