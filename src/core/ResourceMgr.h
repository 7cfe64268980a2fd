// Everything that is made of an asset comes from here, and goes back here when it is no longer needed.
#pragma once

#include "base/NamedEnum.h"
#include "core/Singleton.h"

#include <functional>
#include <string>

struct SpriteData;

// The members' names are the names of the files.
#define ATLAS_TYPES(X) X(main, 0) X(trophy, 1) X(emoji, 2) X(furniture, 3) X(roles, 4) X(item, 5) X(events, 6) X(buttons, 7)
NAMED_ENUM(AtlasType, ATLAS_TYPES)

// clang-format off
#define EFFECT_NAMES(X)                                                                                                           \
    X(effect_Star, 0) X(effectTreasure_Plural, 1) X(Fx_ZhiLiao, 2) X(Fx_Money, 3) X(Fx_MoneyPickup, 4) X(Fx_Place, 5)             \
    X(Fx_Love, 6) X(Fx_Clean, 7) X(Fx_Yan, 8) X(Fx_HeiYan, 9) X(Fx_XiuLi, 10) X(Fx_Ui_GetBuffStar_01, 11)                         \
    X(Fx_Ui_GetBuffStar_02, 12) X(Fx_Die, 13) X(Fx_Angry, 14) X(Fx_XuanYun, 15) X(Fx_ChuiJi, 16) X(Fx_UnLock, 17)                 \
    X(Fx_UnLock_1, 18) X(QiChui, 19)
// clang-format on
NAMED_ENUM(EffectName, EFFECT_NAMES)

// One pool for each file name, whatever its folder.
class PoolMgr : public Singleton<PoolMgr>
{
public:
    void Init() override {}
    SceneObject* GetObject(const std::string& path); // none, and a report, without a template or at the pool's limit
    SceneObject* GetObject(const SceneObject& original) { return GetObject(original, original.Name()); }
    SceneObject* GetObject(const SceneObject& original, const std::string& path); // the path names the pool
    void CreatePool(const SceneObject& original, const std::string& path);        // of copies; a second one is refused
    bool ExistsPool(const std::string& path) const;
    void Recycle(SceneObject* transform);
    SceneObject* GetPoolGameObject(); // below it hangs what waits for its next use
};

class ResourceMgr : public Singleton<ResourceMgr>
{
public:
    static constexpr const char *EffectPath = "Effects/", *PrefabPath = "Prefab/", *RoleResPath = "Prefab/Role/",
                                *PropResPath = "Prefab/Prop/", *SceneOtherPath = "Prefab/Scene/", *UIAtlasPath = "UIAtlas/";
    void Init() override {}

    // An object, or its component of the class asked for; none, and a report, for a missing asset.
    SceneObject* LoadPrefabFromRes(const std::string& path) { return PoolMgr::GetInstance().GetObject(path); }
    template <class T> T* LoadPrefabFromRes(const std::string& path)
    {
        SceneObject* object = LoadPrefabFromRes(path);
        return object ? object->Get<T>() : nullptr;
    }
    // Calls back in a later frame, or at once when the path was used before. A missing asset never calls back.
    void LoadPrefabFromResObservable(const std::string& path, std::function<void(SceneObject&)> callback);

    std::string GetAtlas(AtlasType type) const { return UIAtlasPath + std::string(NameOf(type)); } // the path of its sprites
    std::shared_ptr<const SpriteData> LoadSprite(AtlasType type, const std::string& name);         // none without such a sprite
    SceneObject* LoadEffect(EffectName name);
    SceneObject* Instantiate(const SceneObject& original) { return PoolMgr::GetInstance().GetObject(original); }
    std::string GetCarPath();          // any of the twelve
    void Recycle(SceneObject* object); // keeps its place in the world and its local scale
};
