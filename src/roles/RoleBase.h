// Whoever walks, drives or floats through the hospital: one object with five components, of which this one speaks for all.
// The object goes back to its pool and becomes somebody else, so remember a character by its id.
#pragma once

#include "engine/objects/Owner.h"
#include "roles/RoleData.h"

class RoleAI;
class RoleAnimator;
class RoleNavMeshAgent;
class Spy;
class Tween;

enum class RoleTalkType : int
{
    Progress,
    RandomTalk
};

class RoleBase : public Component
{
public:
    virtual void Init(int roleID, int configID); // begins a new life, on an object that may have had others
    virtual void RegisterComponent();            // kinds fill the slots with their own first, see Register
    virtual void Recycle();
    virtual void StartAI();

    int GetID() const { return ID; }              // never used again
    const Lifetime& Life() const { return life; } // owns what its components start; lasts in the pool, until the next Init
    RoleType GetRoleType() const { return roleData->GetRoleType(); }
    Vec3 Position() const { return Object().Position(); }
    RoleData* GetRoleData() const { return roleData; }
    RoleAI* GetRoleAI() const { return roleAi; }
    RoleAnimator* GetAnimator() const { return roleAnimator; }
    RoleNavMeshAgent* GetNavMeshAgent() const { return roleNavMeshAgent; }
    RoleTalkType TalkType = RoleTalkType::RandomTalk;

    // ---- Where it stands and looks ------------------------------------------------------------------------------------------
    void PlaceAt(const RoleEventBehaviour& point); // at once, also in the middle of a hop, and facing as the point does
    void PlaceAt(Vec3 place);
    Tween TurnToFace(Vec3 place, float seconds = 0.15f); // upright; it stays as it stands when it is there

    // ---- Onto a machine, into a bed or off a seat -----------------------------------------------------------------------------
    static constexpr float HopSeconds = 0.3f;
    void HopTo(const RoleEventBehaviour& point); // it faces as the point does when it lands
    void HopTo(Vec3 place);

    // ---- What others do to it -----------------------------------------------------------------------------------------------
    void ClickRole();
    void CallQueueIndex(RoleEventBehaviour* point, int index); // its queue tells it its place
    void EnterDepartment(DepartmentType department) { roleData->EnterDepartment(department); }
    void ExitDepartment(DepartmentType department) { roleData->ExitDepartment(department); }
    bool IsEnterDepartment() const { return roleData->IsEnterDepartment(); }
    bool IsCanScary() const;
    void ChangeScary(RoleBase& ghost);
    bool IsCanKilled() const; // inside a department nobody is killed or persuaded
    bool IsCanPersuade() const;
    void ChangePersuade(Spy& spy);

    // ---- What it has in its hands. Each is made at its first use; none where the asset is missing -----------------------------
    SceneObject* CreatHandProp(const std::string& propName); // hidden, on the bone that its name ends in
    SceneObject* PenObj() { return Prop(penObj, "Bi_L"); }
    SceneObject* NoteObj() { return Prop(noteObj, "BiJiBen_R"); }
    SceneObject* SwitchObj() { return Prop(switchObj, "YouXiJi_R"); }
    SceneObject* PhoneObj() { return Prop(phoneObj, "DaGeDa_R"); }
    SceneObject* BookObj() { return Prop(bookObj, "Book_L"); }
    SceneObject* MedicineObj() { return Prop(medicineObj, "YaoHe_R"); }
    SceneObject* HammerObj() { return Prop(hammerObj, "ChuiZi_R"); }
    SceneObject* SpoonObj() { return Prop(spoonObj, "ShaoZi_R"); }
    SceneObject* CokeObj();
    bool CokeObjIsNull() const { return !cokeObj; }
    void ShowSpoon(bool show);
    void ShowSwitch(bool show);
    void ShowPhone(bool show);
    void ShowBook(bool show);
    void ShowMedicineObj(bool show);
    void ShowPenNote();
    void HidePenNote();
    bool IsHaveOrActivePen() const { return penObj && penObj->IsActiveSelf(); }
    bool IsHaveOrActiveNote() const { return noteObj && noteObj->IsActiveSelf(); }

    void ShowEffectAngry();
    void HideEffectAngry();
    bool IsShowAngry() const { return effectAngry && effectAngry->IsActiveSelf(); }

protected:
    // Register<DoctorAI>(roleAi): fills an empty slot. The kind that asks first wins, so its bases find its components.
    template <class Kind, class Slot> Kind& Register(Slot*& slot)
    {
        if (!slot)
            slot = &GetOrAdd<Kind>();
        return dynamic_cast<Kind&>(*slot);
    }
    SceneObject* Prop(Ref<SceneObject>& prop, const char* propName);
    void ShowProp(Ref<SceneObject>& prop, const char* propName, bool show); // hidden, it goes back to its pool

    RoleNavMeshAgent* roleNavMeshAgent = nullptr;
    RoleAnimator* roleAnimator = nullptr;
    RoleAI* roleAi = nullptr;
    RoleData* roleData = nullptr;

private:
    SceneObject* BoneOf(const std::string& propName) const;

    int ID = -1;
    Lifetime life;
    Ref<SceneObject> effectAngry;
    Ref<SceneObject> cokeObj, spoonObj, penObj, noteObj, medicineObj, hammerObj, switchObj, phoneObj, bookObj;
};
