// A department at work, on the small stage that a page shows.
#pragma once

#include "base/GameEnums.h"
#include "engine/objects/SceneObject.h"

class Animator;
class Json;
class RawImage;
class StageCamera;

// Everything has the place that the picture of the department gives it (the sets of the icons file). The machine is the player's
// own, at its level. There is one stage in the game: whoever shows something hides it again.
class DepartmentStage
{
public:
    bool Show(DepartmentType department, RawImage& view); // false: nothing there could be shown
    void Hide();

private:
    void PlaceMachines(const Json& set);
    void AddThings(const Json& set, const std::string& accent);
    void AddPeople(const Json& set);
    void AddGround(const Json& set, const std::string& accent, bool isWide);
    SceneObject* Add(const std::string& path); // none, and a report, without such a template
    void SetPlace(SceneObject& object, const Json& place, float size) const;

    std::vector<Ref<SceneObject>> machines;
    std::vector<std::string> taken; // places of the set that a machine has
    Ref<SceneObject> stage, props;  // props: all that the stage adds to the machines
};
