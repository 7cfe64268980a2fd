// When patients come, and with which ailment.

#include "core/GameEvent.h"
#include "data/PatientConfig.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "patients/Patient.h"
#include "progression/HistoryMgr.h"
#include "progression/collection/IllustrateMgr.h"
#include "roles/RoleConfigDataMgr.h"
#include "roles/RoleMgr.h"
#include "roles/points/GameSceneEventTarget.h"
#include "roles/points/PatientBirthCtrl.h"

#include <algorithm>

int RoleMgr::GetMaxPatientsCount() const
{
    // The sum of the limits: two open departments with 4 and 6 places give 10. With none open it
    // is 0, and nobody is admitted.
    int room = 0;
    for (const DepartmentType department : DepartmentMgr::GetInstance().GetUnlockedCureDepartmentList())
        room += DepartmentDataMgr::GetInstance().GetDepartmentPatientsLimit(department);
    return room;
}

void RoleMgr::AdmitQueuedPatient()
{
    // One patient at most for each call. With room for 10, 9 present and 3 queued, this call
    // leaves 10 and 2, and the next one returns here.
    if (QueuePatientNum <= 0 || PatientCount() >= GetMaxPatientsCount())
        return;
    // Taken off before the patient is made, or IsCanCreatePatient would count the same one twice,
    // as present and as queued, for anybody who asks during the creation.
    --QueuePatientNum;
    if (!CreateOnePatient())
        ++QueuePatientNum; // still owed
}

RoleEventBehaviour* RoleMgr::DeskWithRoom() const
{
    using enum DepartmentType;
    GameSceneEventTarget* const registry = GameSceneEventTarget::GetInstance();
    auto* const desks = registry ? registry->GetSceneEventPos(SceneEventType::talk) : nullptr;
    if (!desks)
        return nullptr;
    // A desk qualifies if its department is none of the four named here, is unlocked, and has a
    // queue shorter than its limit: with a limit of 5, a queue of 4 passes and one of 5 does not.
    const auto hasRoom = [registry](const Ref<RoleEventBehaviour>& desk)
    {
        auto& records = DepartmentDataMgr::GetInstance();
        const DepartmentType department = desk->GetDepartmentType();
        return department != Reception && department != Recovery && department != Ward && department != Pharmacy &&
               records.GetDepartmentUnlock(department) &&
               registry->QueueLength(*desk) < records.GetDepartmentPatientsLimit(department);
    };
    // The first fit wins, so the order of the list decides whose turn it is; GetPatientConfigId
    // changes that order.
    const auto chosen = std::ranges::find_if(*desks, hasRoom);
    return chosen == desks->end() ? nullptr : chosen->Get();
}

int RoleMgr::GetPatientConfigId()
{
    const RoleEventBehaviour* const desk = DeskWithRoom();
    if (!desk)
    {
        Errors::Note("departmentType = Unkown");
        return -1;
    }
    // Needs no test for null: DeskWithRoom found a desk, so both the registry and this list exist,
    // and the search below cannot miss.
    auto& desks = *GameSceneEventTarget::GetInstance()->GetSceneEventPos(SceneEventType::talk);
    const auto chosen = std::find(desks.begin(), desks.end(), desk);
    // Of A, B, C, D with B chosen, the list becomes A, C, D, B. A, which was passed over, keeps
    // its place in front and is asked first again.
    std::rotate(chosen, chosen + 1, desks.end()); // served last, asked last
    return RoleConfigDataMgr::GetInstance().GetDepartmentPatientConfigID(desk->GetDepartmentType(), RoleSex::Null);
}

Patient* RoleMgr::CreatPatient(int configId)
{
    return Take<Patient>(configId, RoleType::Patient);
}

Patient* RoleMgr::CreatePatient(RoleEventBehaviour* point, bool getOnCar)
{
    // Without a point no row is asked for, so no desk loses its turn for a patient who cannot
    // come.
    const int configId = point ? GetPatientConfigId() : -1;
    Patient* const patient = configId >= 0 ? CreatPatient(configId) : nullptr;
    if (!patient)
        return nullptr;
    patient->PlaceAt(*point);
    patient->Init(roleID++, configId, getOnCar ? PatientCarState::GetOn : PatientCarState::Null);
    Register(*patient, RoleType::Patient);
    // Left unstarted, so that callers can mark it as a guide patient before StartAI.
    return patient;
}

void RoleMgr::Announce(const Patient& patient)
{
    const RoleData& data = *patient.GetRoleData();
    IllustrateMgr::GetInstance().AddIllustrate(data.ConfigID);
    Send<GameEvent::CreatePatient>(data.BelongDepartmentType, data.ConfigID);
}

Patient* RoleMgr::CreateOnePatient()
{
    // Without a registry there is no point, and CreatePatient then gives none.
    RoleEventBehaviour* const point = GameSceneEventTarget::GetInstance() ? patientBirthCtrl().GetBirthEventBehaviour() : nullptr;
    Patient* const patient = CreatePatient(point, point && point->GetSceneEventType() == SceneEventType::carBirth);
    if (!patient)
        return nullptr;
    const RoleData& data = *patient->GetRoleData();
    // Singles out the first patient of a department, and a rare one not yet in the collection.
    // This has to be asked before Announce, which adds the row to the collection.
    if (HistoryMgr::GetInstance().GetCreatePatientsCount(data.BelongDepartmentType) == 0 ||
        (!IllustrateMgr::GetInstance().IsHaveIllustrate(data.ConfigID) && IsHidePatient(patient)))
        patient->SetFirstGuidePatient();
    Announce(*patient);
    patient->StartAI();
    return patient;
}

Patient* RoleMgr::CreateCameraFollowPatient()
{
    GameSceneEventTarget* const registry = GameSceneEventTarget::GetInstance();
    Patient* const patient =
        CreatePatient(registry ? registry->GetRandomSceneEventPos(SceneEventType::PatientGuideWait) : nullptr, false);
    if (!patient)
        return nullptr;
    // Set before StartAI, so that the first state already finds the mark.
    patient->SetGuidePatient();
    patient->StartAI();
    Announce(*patient);
    return patient;
}

// ---- Other looks ------------------------------------------------------------------------------------------------------------

Patient& RoleMgr::CopyPatient(Patient& patient, int configId)
{
    Patient* const copy = CreatPatient(configId);
    // If no copy can be made the original stays as it is and is returned, so callers must go on
    // with the returned reference and not with the one they passed in.
    if (!copy)
        return patient;
    copy->Object().SetPosition(patient.Position());
    copy->Object().SetLocalScale(patient.Object().LocalScale());
    copy->Object().SetWorldTurn(patient.Object().WorldTurn());
    copy->Init(roleID++, configId, PatientCarState::Null);
    // Reads the old patient, so it has to come before CopyFinishRecycle. The copy has an id of its
    // own, and it is not announced: it counts neither as a new arrival nor as a find for the
    // collection.
    copy->CopyPatient(patient);
    Register(*copy, RoleType::Patient);
    patient.CopyFinishRecycle();
    copy->StartAI();
    return *copy;
}

void RoleMgr::SetPatientModel(Patient& patient, int configId)
{
    patient.SetPatientModel(configId);
}

void RoleMgr::RecoverPatientModel(Patient& patient)
{
    patient.RecoverPatientModel();
}

// ---- Rare patients ----------------------------------------------------------------------------------------------------------

bool RoleMgr::IsHidePatient(const Patient* patient)
{
    return patient && IsHidePatient(patient->GetRoleData()->ConfigID);
}

bool RoleMgr::IsHidePatient(int configId)
{
    const Config::PatientCell* const row = Config::PatientConfig::getInstace().getCell(configId);
    // An id without a row counts as not rare.
    return row && row->hide == 1;
}

int RoleMgr::GetOppositeSexTypeHidePatient(int configId)
{
    // Also proves that the row exists, so the pointer below can be used without a test.
    if (!IsHidePatient(configId))
        return -1;
    const auto& table = Config::PatientConfig::getInstace();
    const Config::PatientCell* const rare = table.getCell(configId);
    for (const auto& [key, row] : table.AllData)
        if (&row != rare && row.hide == 1 && row.type == rare->type)
            return std::stoi(key);
    return -1;
}
