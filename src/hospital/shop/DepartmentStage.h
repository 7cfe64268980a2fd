// A department at work, on the small stage that a page shows.
#pragma once

#include "base/GameEnums.h"
#include "engine/objects/Owner.h"
#include "engine/objects/SceneObject.h"

class Animator;
class Json;
class RawImage;
class RoleAnimator;
namespace Config
{
struct IllusDepartRoleCell;
}

// Everything has the place that the picture of the department gives it (the sets of the icons file; "live" where
// the figures at work need other places than the picture's people). The machine is the player's own, at its level.
// There is one stage in the game: whoever shows something hides it again.
class DepartmentStage
{
public:
    bool Show(DepartmentType department, RawImage& view); // false: nothing there could be shown
    void Hide();

private:
    void PlaceMachines(const Json& set);
    void AddThings(const Json& set, const std::string& accent);
    void AddPeople(const Json& set, DepartmentType department);
    void AddDepartmentRole(const Config::IllusDepartRoleCell& row, const Json& place);
    void AddCureDoctorRole(const Json& place);
    void AddBystander(const Json& person);
    SceneObject* TakeFigure(int id, RoleType kind, const Json& place);
    void Act(RoleAnimator& figure, RoleAnimatorState action, bool repeats);
    void AddGround(const Json& set, const std::string& accent, bool isWide);
    SceneObject* Add(const std::string& path); // none, and a report, without such a template
    void SetPlace(SceneObject& object, const Json& place, float size) const;

    std::vector<Ref<SceneObject>> machines, figures;
    std::vector<std::string> taken; // places of the set that a machine has
    Ref<SceneObject> stage, props;  // props: all that the stage adds to the machines
    Lifetime shown;
};
