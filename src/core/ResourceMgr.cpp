/*
 * Hands out pooled objects, prefabs, sprites and effects by path or name. PoolMgr passes requests
 * on to Pools and reports an error when a take or a creation fails. ResourceMgr builds the paths
 * for effects and cars, and gives objects back through PoolMgr.
 */
#include "core/ResourceMgr.h"

#include "core/CSUtils.h"
#include "core/GameDefine.h"
#include "engine/assets/Assets.h"
#include "engine/time/Timers.h"
#include "engine/ui/Sprites.h"

// Returns null after reporting the error, so the caller must check the result.
SceneObject* PoolMgr::GetObject(const std::string& path)
{
    SceneObject* object = Pools::Take(path);
    if (!object)
        Errors::Report("Pool不存在" + path);
    return object;
}

SceneObject* PoolMgr::GetObject(const SceneObject& original, const std::string& path)
{
    if (!ExistsPool(path))
        CreatePool(original, path);
    return GetObject(original.Name());
}

void PoolMgr::CreatePool(const SceneObject& original, const std::string& path)
{
    if (!Pools::Create(original, path))
        Errors::Report(CSUtils::PathToFileName(path) + "Pool已存在");
}

bool PoolMgr::ExistsPool(const std::string& path) const
{
    return Pools::Has(path);
}
void PoolMgr::Recycle(SceneObject* transform)
{
    Pools::Return(transform);
}
SceneObject* PoolMgr::GetPoolGameObject()
{
    return &Pools::Root();
}

// With a pool for the path the callback runs before this returns, otherwise on the next frame;
// callers must cope with both. It is not called when loading yields null.
void ResourceMgr::LoadPrefabFromResObservable(const std::string& path, std::function<void(SceneObject&)> callback)
{
    // Holds its own copy of the path, since the caller's string may be gone by the next frame.
    const auto give = [this, path, callback = std::move(callback)]
    {
        if (SceneObject* object = LoadPrefabFromRes(path))
            callback(*object);
    };
    if (PoolMgr::GetInstance().ExistsPool(path))
        give();
    else
        Timers::NextFrame(Owner::Process(), give);
}

std::shared_ptr<const SpriteData> ResourceMgr::LoadSprite(AtlasType type, const std::string& name)
{
    return Sprites::Find(GetAtlas(type), name);
}

SceneObject* ResourceMgr::LoadEffect(EffectName name)
{
    return LoadPrefabFromRes(EffectPath + std::string(NameOf(name)));
}

// Draws a new number on each call, so a caller that needs the same car again must keep the path.
std::string ResourceMgr::GetCarPath()
{
    return "Prefab/Car/car_low_" + CSUtils::IntToTwoLengthString(CSUtils::RandomInt(1, GameDefine::CarResCount));
}

void ResourceMgr::Recycle(SceneObject* object)
{
    PoolMgr::GetInstance().Recycle(object);
}
