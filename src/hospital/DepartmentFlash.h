// The pulse of furniture that is chosen on a page.
#pragma once

#include "engine/objects/SceneObject.h"

struct Look;

class DepartmentFlash : public Component
{
public:
    // A copy that stands where the furniture stands, without its effects, and wears the look.
    static SceneObject& CopyFurniture(const SceneObject& furniture, const std::string& look);

    void OnEnable() override;
    void OnDisable() override;

private:
    std::shared_ptr<Look> look;
};
