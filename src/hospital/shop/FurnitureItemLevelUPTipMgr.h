// The one arrow that floats over the furniture or the member of staff chosen on a page.
#pragma once

#include "core/Singleton.h"
#include "engine/time/Timers.h"

class FurnitureItemLevelUPTipMgr : public Singleton<FurnitureItemLevelUPTipMgr>
{
public:
    void Init() override {}
    void SetFurnitureItemPos(Vec3 furniture); // above it
    void SetPos(Vec3 place);                  // just there
    void Follow(SceneObject& person);         // above their head, wherever they go
    void Hide();
    SceneObject* TipObj(); // hidden when it is made

private:
    Ref<SceneObject> tipParent, tip;
    Subscription following;
};
