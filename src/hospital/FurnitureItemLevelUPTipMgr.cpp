/*
 * Keeps a single marker that is loaded on first use and then moved from piece to piece. Hiding
 * sends it back to its remote parent.
 */
#include "hospital/FurnitureItemLevelUPTipMgr.h"

#include "core/ResourceMgr.h"

SceneObject* FurnitureItemLevelUPTipMgr::TipObj()
{
    // Parent and marker are checked separately, so whichever reference is empty is filled again; a
    // failed load is retried at the next call.
    if (!tipParent)
    {
        tipParent = World::Create("tipParent");
        tipParent->SetPosition(Vec3(59999)); // far away, where nobody looks
    }
    if (!tip)
    {
        tip = ResourceMgr::GetInstance().LoadPrefabFromRes("Prefab/Prop/XuanZhong");
        if (tip)
            tip->SetParent(tipParent.Get(), SceneObject::Keep::Local);
        Hide();
    }
    return tip.Get();
}

void FurnitureItemLevelUPTipMgr::SetFurnitureItemPos(Vec3 furniture)
{
    constexpr float Above = 2;
    if (SceneObject* const marker = TipObj())
    {
        marker->SetPosition(furniture + Vec3(0, Above, 0));
        marker->SetActive(true);
    }
}

void FurnitureItemLevelUPTipMgr::Hide()
{
    if (!tip)
        return;
    tip->SetLocalPosition(Vec3(0));
    tip->SetActive(false);
}
