// The pulse of furniture that is chosen on a page.
#pragma once

#include "engine/objects/SceneObject.h"

class Animator;
struct Look;

class DepartmentFlash : public Component
{
public:
    std::shared_ptr<Look> look;  // that the copy wears
    Ref<const Animator> machine; // works on unseen behind its copy; none for what does not move

    void OnEnable() override;
    void OnDisable() override;
    void OnLateFrame() override;
};
