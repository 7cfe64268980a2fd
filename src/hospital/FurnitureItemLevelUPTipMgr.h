// The one arrow that floats over the furniture chosen on a page.
#pragma once

#include "core/Singleton.h"

class FurnitureItemLevelUPTipMgr : public Singleton<FurnitureItemLevelUPTipMgr>
{
public:
    void Init() override {}
    void SetFurnitureItemPos(Vec3 furniture); // above it
    void Hide();

private:
    SceneObject* TipObj();
    Ref<SceneObject> tipParent, tip;
};
