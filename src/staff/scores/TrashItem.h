// Something that somebody dropped. A tap or a broom clears it away.
#pragma once

#include "engine/objects/SceneObject.h"

class RoleBase;

class TrashItem : public Component
{
public:
    void OnCreate() override;
    void SetCleaner(RoleBase* claimant); // who is going to sweep it; none: anybody may
    bool IsHaveCleaner() const { return bool(cleaner); }
    void Click(); // pays once: nothing happens to a piece that no longer lies

private:
    Ref<RoleBase> cleaner;
};
