// The pulse of furniture that is chosen on a page.
#pragma once

#include "engine/objects/SceneObject.h"

struct Look;

class DepartmentFlash : public Component
{
public:
    std::shared_ptr<Look> look; // that the copy wears

    void OnEnable() override;
    void OnDisable() override;
};
