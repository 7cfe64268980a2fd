/*
 * Looks up a sprite's recipe in the icons file and keeps one shared description for each key of
 * folder, name and, where it matters, subject.
 */
#include "engine/ui/Sprites.h"

#include "engine/Errors.h"
#include "engine/assets/Assets.h"

#include <unordered_map>

std::shared_ptr<const SpriteData> Sprites::Find(const std::string& atlas, const std::string& name, const Portraits::Subject* own)
{
    static std::unordered_map<std::string, std::shared_ptr<const SpriteData>> known;
    // Without a slash, rfind gives npos, and npos + 1 is 0: the whole name is taken.
    const std::string folder = atlas.substr(atlas.rfind('/') + 1);
    std::string key = folder + "/" + name;
    const Json& recipe = Assets::Document("icons.json")["atlases"][folder][name];
    // Other recipes ignore the subject, so all who ask share one entry.
    if (!recipe.Has("row"))
        own = nullptr;
    if (own)
        key += ":" + own->model + ":" + own->accent + ":" + std::to_string(own->level);
    // The empty entry stays for a missing sprite, so the report comes only once.
    const auto [found, isNew] = known.try_emplace(key);
    if (!isNew)
        return found->second;
    if (recipe.IsNull())
    {
        Errors::Report("sprite missing: " + key + ", the old picture stays");
        return nullptr;
    }
    SpriteData sprite{.name = name, .recipe = &recipe};
    if (const Json& size = recipe["size"]; !size.IsNull())
        sprite.size = {size[0].AsFloat(), size[1].AsFloat()};
    // Copied, so the caller's subject may go.
    if (own)
        sprite.own = *own;
    return found->second = std::make_shared<const SpriteData>(std::move(sprite));
}
