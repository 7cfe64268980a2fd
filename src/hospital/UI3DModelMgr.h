// Shows somebody, or a department's machines, on a small stage far above the hospital, for a page to look at.
#pragma once

#include "core/Singleton.h"

#include <string>
#include <vector>

class StageCamera;
enum class DepartmentType : int;
enum class RoleType : int;

// Ids are keys of the patient, staff and department tables. Whoever shows something hides it again.
class UI3DModelMgr : public Singleton<UI3DModelMgr>
{
public:
    using Devices = std::vector<Ref<SceneObject>>;
    void Init() override {}

    void Show3DModel(int configId); // whatever has such an id
    bool ShowPatient3DModel(int configId);
    bool ShowStaff3DModel(int configId);
    bool ShowDepartmentCureDevice3DModel(int configId);
    // Empty for a department without machines. Those of another department stay until Hide.
    const Devices& ShowDepartmentCureDevice3DModel(DepartmentType department);
    void Hide(); // the figure, or else the machines

    // Steps of what is above. Each of the first two brings its stage on, and the other one off.
    void LoadUI3DModel();
    void LoadUICureMachine3DModel();
    const Devices& LoadDepartmentCureDevice(DepartmentType department); // where the stage in use has its model

    void Show3DModel_deprecated(int configId); // patients stand still, and machines come to the stage of the figures

    StageCamera* GetStageCamera() const; // of the stage in use: its picture is for the page

private:
    void Use(Ref<SceneObject>& stage, const char* path);
    void RecycleModel();
    void PlaceModel(SceneObject& object, Vec3 position);
    bool ShowFigure(const std::string& path, std::string_view use);
    void ShowStaffFigure(const std::string& path);

    Ref<SceneObject> uiModelObject, uiCureMachineModelObj; // the two stages
    Ref<SceneObject> modelParent, model;
    Devices cureDevice;
};
