// The handyman. He has no desk: he repairs, catches ghosts and sweeps, with one tool at a time.
#pragma once

#include "staff/Nurse.h"

class CleanerAI;
class Ghost;
class TrashItem;

class CleanerData : public NurseData
{
public:
    void Init(int configID, RoleBase& role) override;

    bool IsHaveBesom = false, IsHaveTool = false, IsHaveVacuum = false;
    Ref<RoleEventBehaviour> WipeTargetEventBehaviour; // chosen, and not wiped
    DepartmentType FixErrorDepartmentType = DepartmentType::Unkown;
    Ref<Ghost> TargetGhost;

    // ---- The piece of trash that is his ---------------------------------------------------------------------------------------
    Ref<RoleEventBehaviour> CleanerTrashEventBehaviour;
    TrashItem* GetTrashItem() const;  // none when the player was faster
    bool UpdateTrashEventBehaviour(); // claims one unless he has one; false when there is none
    void CleanFinish();
};

class CleanerNavMeshAgent : public NurseNavMeshAgent
{
public:
    void Init() override;
    void DefaultSpeedMaking() override; // as fast as the tool room makes him
    void SetRoleNavMeshAgent() override;
    void CatchGhostSpeed();                  // in a hurry
    void ClickAddMoveSpeed(Callback<> over); // in a hurry for a moment; nothing while he is already

private:
    void OnUpdateDepartmentPowerUp(const Payload& payload);

    bool IsCatchGhostSpeed = false;
};

class Cleaner : public Nurse
{
public:
    void RegisterComponent() override;
    void Recycle() override;

    // Taking one puts the others away.
    void ShowBesom(bool show);
    void ShowTool(bool show);
    void ShowVacuum(bool show);
    void ShowVacuumEffect(bool show);
    SceneObject* BesomObj() { return Prop(besomObj, BesomProp); }
    SceneObject* DustpanObj() { return Prop(dustpanObj, DustpanProp); }
    SceneObject* ToolObj() { return Prop(toolObj, ToolProp); }
    SceneObject* VacuumObj() { return Prop(vacuumObj, VacuumProp); }

    bool IsCatchingGhost() const;
    bool IsCanCatchGhost() const; // on its heels, with the vacuum
    CleanerData& GetCleanerData() const { return *cleanerData; }
    CleanerNavMeshAgent& GetCleanerNavMeshAgent() const { return *cleanerNavMeshAgent; }

private:
    static constexpr const char *BesomProp = "SaoBa_R", *DustpanProp = "BoJi_L", *ToolProp = "BanShou_R",
                                *VacuumProp = "XiChenQi_R";

    void OnDepartmentDeviceErrorState(const Payload& payload);
    void OnClickRepairBtn(const Payload&);

    Ref<SceneObject> besomObj, dustpanObj, toolObj, vacuumObj, vacuumObj2;
    CleanerAI* cleanerAi = nullptr;
    CleanerData* cleanerData = nullptr;
    CleanerNavMeshAgent* cleanerNavMeshAgent = nullptr;
};
