#include "engine/ui/Sprites.h"

#include "engine/Errors.h"
#include "engine/assets/Assets.h"

#include <unordered_map>

std::shared_ptr<const SpriteData> Sprites::Find(const std::string& atlas, const std::string& name)
{
    static std::unordered_map<std::string, std::shared_ptr<const SpriteData>> known;
    const std::string path = atlas.substr(atlas.rfind('/') + 1) + "/" + name;
    const auto [found, isNew] = known.try_emplace(path);
    if (!isNew)
        return found->second;
    const Json& recipe = Assets::Document("icons.json")["atlases"][path.substr(0, path.find('/'))][name];
    if (recipe.IsNull())
    {
        Errors::Report("sprite missing: " + path + ", the old picture stays");
        return nullptr;
    }
    SpriteData sprite{name, Vec2(128), &recipe};
    if (const Json& size = recipe["size"]; !size.IsNull())
        sprite.size = {size[0].AsFloat(), size[1].AsFloat()};
    return found->second = std::make_shared<const SpriteData>(std::move(sprite));
}
