/*
 * Puts a single figure or a department's machines on a stage far away from the hospital, for pages
 * to show. There are two stages, one for patients and staff and one for machines; Use switches
 * between them and points modelParent at the spot where models are placed. The methods that show
 * something first pick the stage, then return the previous figure, then load the new one. Hide
 * gives back what is shown and switches both stages off.
 */
#include "hospital/UI3DModelMgr.h"

#include "core/CSUtils.h"
#include "core/ResourceMgr.h"
#include "data/DepartmentConfig.h"
#include "data/PatientConfig.h"
#include "data/StaffConfig.h"
#include "engine/animation/StageCamera.h"
#include "engine/assets/Assets.h"
#include "hospital/departments/DepartmentMgr.h"
#include "patients/PatientAnimator.h"
#include "roles/RoleConfigDataMgr.h"

// ---- Stages --------------------------------------------------------------------------------------------------------------

void UI3DModelMgr::Use(Ref<SceneObject>& stage, const char* path)
{
    constexpr Vec3 farAbove(0, 9999, 0);
    // Both stages go off, even the one asked for, so that at most one is active afterwards.
    for (const Ref<SceneObject>& other : {uiModelObject, uiCureMachineModelObj})
        if (other)
            other->SetActive(false);
    // Cleared before loading, so that after a failed load the old stage is not filled by mistake:
    // ShowFigure and LoadDepartmentCureDevice do nothing without a parent.
    modelParent = nullptr;
    // A stage is loaded once and then kept; Hide only deactivates it.
    if (!stage)
        stage = ResourceMgr::GetInstance().LoadPrefabFromRes(path);
    if (!stage)
        return; // the page shows no figure
    stage->SetPosition(farAbove);
    stage->SetActive(true);
    modelParent = stage->Find("ModelCamera/Model");
}

void UI3DModelMgr::LoadUI3DModel()
{
    Use(uiModelObject, "Prefab/3DModel");
}
void UI3DModelMgr::LoadUICureMachine3DModel()
{
    Use(uiCureMachineModelObj, "Prefab/Depart3DModel");
}

StageCamera* UI3DModelMgr::GetStageCamera() const
{
    return modelParent ? modelParent->GetInParents<StageCamera>() : nullptr;
}

void UI3DModelMgr::PlaceModel(SceneObject& object, Vec3 position)
{
    // The parent has to be set first, since position, scale and angles are local to it. All of
    // them are written each time, because a pooled object may come with other values.
    object.SetParent(modelParent.Get());
    object.SetLocalPosition(position);
    object.SetLocalScale(Vec3(1));
    object.SetLocalDegrees({0, 90, 0});
    object.SetLayer(Layers::Named("Role"), true);
}

void UI3DModelMgr::RecycleModel()
{
    ResourceMgr::GetInstance().Recycle(model.Get());
    // Hide tells by this reference whether a figure is on show, so it must not outlive the
    // recycling.
    model = nullptr;
}

void UI3DModelMgr::Hide()
{
    if (model)
        RecycleModel();
    else
    {
        for (const Ref<SceneObject>& device : cureDevice)
            ResourceMgr::GetInstance().Recycle(device.Get());
        cureDevice.clear();
    }
    for (const Ref<SceneObject>& stage : {uiModelObject, uiCureMachineModelObj})
        if (stage)
            stage->SetActive(false);
}

// ---- Figures -------------------------------------------------------------------------------------------------------------

void UI3DModelMgr::Show3DModel(int configId)
{
    // Tries the tables of patients, staff and departments in this order and stops at the first
    // that knows the ID. An ID found in two tables therefore shows the earlier kind.
    if (!ShowPatient3DModel(configId) && !ShowStaff3DModel(configId))
        ShowDepartmentCureDevice3DModel(configId);
}

namespace
{
std::string StaffPath(int configId) // empty without such a row
{
    const Config::StaffCell* const row = Config::StaffConfig::getInstace().getCell(configId);
    return row ? RoleConfigDataMgr::GetInstance().ConfigIDToResPath(configId, RoleType(row->roletype)) : "";
}

void TakeAnyPose(RoleAnimator& animator)
{
    using enum RoleAnimatorState;
    static const std::vector roleAnimatorStates{
        Ani_Move, Ani_Idle, Ani_Talk, Ani_Impatient, Ani_Yawn, Ani_Scratched, Ani_Terrify, Ani_Risus, Ani_Excited, Ani_Doubt};
    // The list is built once; each call draws one of its ten states, so the same figure may appear
    // in another pose next time.
    animator.SetStage(CSUtils::RandomArrayItem(roleAnimatorStates));
}
} // namespace

// Out of a pool of the stage's own: what is added to a figure here must not walk through the hospital.
bool UI3DModelMgr::ShowFigure(const std::string& path, std::string_view use)
{
    // Without a stage nothing is taken from the pool, and the result is false.
    model = modelParent ? Pools::Take(path, nullptr, use) : nullptr;
    if (model)
        PlaceModel(*model, Vec3(0));
    return bool(model);
}

void UI3DModelMgr::ShowStaffFigure(const std::string& path)
{
    if (!ShowFigure(path, "staff on show"))
        return;
    RoleAnimator& animator = model->GetOrAdd<RoleAnimator>();
    // There is no role behind a figure on show, hence the null.
    animator.Init(nullptr);
    TakeAnyPose(animator);
}

bool UI3DModelMgr::ShowPatient3DModel(int configId)
{
    LoadUI3DModel();
    RecycleModel();
    const Config::PatientCell* const row = Config::PatientConfig::getInstace().getCell(configId);
    // The result tells whether the patient exists, not whether a figure appeared. If the row is
    // there but loading fails, it is still true, and Show3DModel doesn't go on to search the
    // staff.
    if (!row || !ShowFigure(RoleConfigDataMgr::GetInstance().ConfigIDToResPath(configId, RoleType::Patient), "patient on show"))
        return row;
    PatientAnimator& animator = model->GetOrAdd<PatientAnimator>();
    animator.Init(nullptr);
    animator.SetIsHealing(row->hide == 1);
    animator.SetRoleSex(RoleSex(row->sexType));
    animator.PatientDepartmentType = DepartmentType(row->type);
    TakeAnyPose(animator);
    // Among the children whose names contain "Head", only those with "HeadMax" stay on: "Head" is
    // switched off, "HeadMax" on, and a child called "Body" is left as it is.
    if (DepartmentType(row->type) == DepartmentType::BigHead)
        for (SceneObject* part : model->Children())
            if (part->Name().find("Head") != std::string::npos)
                part->SetActive(part->Name().find("HeadMax") != std::string::npos);
    return true;
}

bool UI3DModelMgr::ShowStaff3DModel(int configId)
{
    LoadUI3DModel();
    RecycleModel();
    // An empty path means that this ID is not one of the staff, which lets Show3DModel go on to
    // the departments.
    const std::string path = StaffPath(configId);
    if (path.empty())
        return false;
    ShowStaffFigure(path);
    return true;
}

void UI3DModelMgr::Show3DModel_deprecated(int configId)
{
    LoadUI3DModel();
    RecycleModel();
    // Patients come from a pool of their own here and are given no animator or pose, unlike in
    // ShowPatient3DModel. Machines also differ: they are placed on the stage for figures, not on
    // the one for machines.
    if (Config::PatientConfig::getInstace().getCell(configId))
        ShowFigure(RoleConfigDataMgr::GetInstance().ConfigIDToResPath(configId, RoleType::Patient), "statue");
    else if (const std::string path = StaffPath(configId); !path.empty())
        ShowStaffFigure(path);
    else if (const Config::DepartmentCell* const row = Config::DepartmentConfig::getInstace().getCell(configId))
        LoadDepartmentCureDevice(DepartmentType(row->type));
}

// ---- Machines ------------------------------------------------------------------------------------------------------------

bool UI3DModelMgr::ShowDepartmentCureDevice3DModel(int configId)
{
    const Config::DepartmentCell* const row = Config::DepartmentConfig::getInstace().getCell(configId);
    // True only if at least one machine was placed; a department without any counts as not shown.
    return row && !ShowDepartmentCureDevice3DModel(DepartmentType(row->type)).empty();
}

const UI3DModelMgr::Devices& UI3DModelMgr::ShowDepartmentCureDevice3DModel(DepartmentType department)
{
    LoadUICureMachine3DModel();
    RecycleModel();
    LoadDepartmentCureDevice(department);
    // An empty stage is switched off again, after Use has switched it on.
    if (uiCureMachineModelObj)
        uiCureMachineModelObj->SetActive(!cureDevice.empty());
    // This is a reference to the member itself, so the list a caller holds becomes empty when Hide
    // clears it.
    return cureDevice;
}

const UI3DModelMgr::Devices& UI3DModelMgr::LoadDepartmentCureDevice(DepartmentType department)
{
    constexpr Vec3 above(0, 0.35f, 0);
    // Machines are created only while the list is empty; otherwise the present ones are returned,
    // whatever department is asked for. Hide must have cleared the list before another department
    // can appear.
    if (cureDevice.empty() && modelParent)
        for (SceneObject* device : DepartmentMgr::GetInstance().CreateDepartmentCureDevice(department))
        {
            PlaceModel(*device, above);
            cureDevice.push_back(device);
        }
    return cureDevice;
}
