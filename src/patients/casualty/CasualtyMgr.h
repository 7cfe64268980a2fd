// The beds of the emergency room: which are free, who lies in the others, and which nurse looks after whom.
#pragma once

#include "core/Singleton.h"
#include "roles/points/RoleEventBehaviour.h"

class Nurse;
class Patient;

enum class CasualtyCureType : int
{
    Injection,
    ICD // the defibrillator
};

// Asked about somebody who has no bed, it does nothing.
class CasualtyMgr : public Singleton<CasualtyMgr>
{
public:
    void Init() override {}
    void AddRoleEventBehaviour(RoleEventBehaviour& bed);
    bool IsCanCasualty() const; // the room is open and has a free bed
    bool IsHaveCanUseCureEventBehaviours() const { return FirstFreeBed(); }
    bool IsHavePatient() const { return UseingCureEventBehaviours.Count() > 0; }
    std::vector<Holding> Holdings() const;

    // ---- One treatment, in its order ------------------------------------------------------------------------------------------
    RoleEventBehaviour* GetCasualtyCureEvent(Patient& patient); // reserves a bed while the ambulance is still far; or none
    void SetPatientWaitNurse(const Patient& patient);
    bool IsHaveWaitNurse() const;
    void StartCure(Nurse& nurse); // she takes the first who waits
    bool NurseHavePatient(const Nurse& nurse) const;
    RoleEventBehaviour* GerNurseCureEvent(const Nurse& nurse); // her bed, to which she now goes
    void NurseCureTremble(const Nurse& nurse, CasualtyCureType type);
    void NurseCureFinish(const Nurse& nurse);
    void RecycleCasualtyCureEvent(const Patient& patient);

private:
    enum class CasualtyCureState
    {
        WaitCasualty,
        WaitNurse,
        WaitCure,
        CureIng,
        CureFinsh
    };
    struct CasualtyCureInfo
    {
        Ref<::Nurse> Nurse;
        Ref<::Patient> Patient;
        Ref<RoleEventBehaviour> CasualtyCure;
        CasualtyCureState state = CasualtyCureState::WaitCasualty;
    };
    RoleEventBehaviour* FirstFreeBed() const;
    RoleEventBehaviour* BedWhere(const std::function<bool(const CasualtyCureInfo&)>& holds) const;
    CasualtyCureInfo* Of(const Nurse& nurse);
    CasualtyCureInfo* Of(const Patient& patient);

    std::vector<Ref<RoleEventBehaviour>> CureEventBehaviours; // free
    OrderedMap<RoleEventBehaviour*, CasualtyCureInfo> UseingCureEventBehaviours;
};
