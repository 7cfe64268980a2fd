// The one arrow that floats over the furniture chosen on a page.
#pragma once

#include "core/Singleton.h"

class FurnitureItemLevelUPTipMgr : public Singleton<FurnitureItemLevelUPTipMgr>
{
public:
    void Init() override {}
    void SetFurnitureItemPos(Vec3 furniture); // above it
    void SetPos(Vec3 place);                  // just there
    void Hide();
    SceneObject* TipObj(); // hidden when it is made

private:
    Ref<SceneObject> tipParent, tip;
};
