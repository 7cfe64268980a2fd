// A patient of the hospital.
#pragma once

#include "roles/RoleBase.h"

enum class CureResultType : int
{
    Success,
    Failed,
    Death
};

enum class PatientCarState : int
{
    GetOn,
    GetDown,
    Null
};

class Patient : public RoleBase
{
public:
    using RoleBase::Init;
    void Init(int roleID, int configID, PatientCarState) { Init(roleID, configID); }
    void SetGuidePatient() {}
    void SetFirstGuidePatient() {}
    void CopyPatient(const Patient&) {}
    void CopyFinishRecycle() {}
    void SetPatientModel(int) {}
    void RecoverPatientModel() {}
};
