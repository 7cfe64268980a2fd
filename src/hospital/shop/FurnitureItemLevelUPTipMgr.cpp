/*
 * Keeps one marker for the whole game, made at first need, and puts it above a piece of furniture
 * or a person. Each call that places or hides it first ends the following of a person, so the
 * latest call decides where it is.
 */
#include "hospital/shop/FurnitureItemLevelUPTipMgr.h"

#include "core/ResourceMgr.h"

SceneObject* FurnitureItemLevelUPTipMgr::TipObj()
{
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
        // A new marker starts out hidden, at the far parent's own position.
        Hide();
    }
    return tip.Get();
}

void FurnitureItemLevelUPTipMgr::SetFurnitureItemPos(Vec3 furniture)
{
    constexpr Vec3 above(0, 2, 0);
    SetPos(furniture + above);
}

void FurnitureItemLevelUPTipMgr::SetPos(Vec3 place)
{
    following.Cancel();
    if (SceneObject* const marker = TipObj())
    {
        marker->SetPosition(place);
        marker->SetActive(true);
    }
}

void FurnitureItemLevelUPTipMgr::Follow(SceneObject& person)
{
    static constexpr Vec3 above(0, 3.1f, 0);
    // SetPos cancels any earlier following, so it must run before the new timer is stored.
    SetPos(person.Position() + above);
    // The timer is bound to the person, whom the callback holds only by reference.
    if (tip)
        following = Timers::Late(0, Owner(&person),
            [this, &person]
            {
                if (tip)
                    tip->SetPosition(person.Position() + above);
            });
}

void FurnitureItemLevelUPTipMgr::Hide()
{
    following.Cancel();
    if (!tip)
        return;
    tip->SetLocalPosition(Vec3(0));
    tip->SetActive(false);
}
