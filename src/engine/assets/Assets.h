// Whatever the game shows or plays is looked up by a path, once, and shared.
#pragma once

#include "engine/assets/Json.h"
#include "engine/objects/SceneObject.h"

#include <functional>
#include <string>

namespace Assets
{
void SetFolder(std::string folder);      // else the folder "assets" beside the program or above it, or where it was built
std::string File(std::string_view name); // full path of a file in the folder
bool HasFile(std::string_view name);
const Json& Document(const std::string& name); // an asset file, read once; reports an error and gives null when it cannot be read
} // namespace Assets

// A template makes objects. It is found by its path ("Prefab/Role/Npc_12") by the first source that knows it.
class Templates
{
public:
    using Make = std::function<SceneObject&(SceneObject* parent)>;
    using Source = std::function<Make(const std::string& path)>; // an empty function for a path that it does not know
    static void AddSource(Source source);
    static const Make* Find(const std::string& path); // none is reported with its path, once
};

// Instances are used again and again. One pool for each key: the path's last part and what the taker adds.
class Pools
{
public:
    static constexpr size_t MostInstances = 500; // of one pool, idle and used
    static constexpr size_t MostIdle = 10;       // above it idle ones go after 120 s, ten at a time

    // Active when the call returns. None for an unknown path or a pool that is at its limit. A new one has local scale 1; a used
    // one keeps scale, name, children and components as they were left.
    static SceneObject* Take(const std::string& path, SceneObject* parent = nullptr, std::string_view use = {});
    // The template is an object that stands in a scene or page; the pool keeps a copy of its own.
    static SceneObject* Take(const SceneObject& original, SceneObject* parent = nullptr);
    static bool Has(const std::string& path);
    static bool Create(const SceneObject& original, const std::string& path); // false when the path has a pool already
    static void Prepare(const std::string& path, int count);
    static void Return(
        SceneObject* instance); // inactive, below the pools' root. None, an idle one and a foreign one: see reports
    static SceneObject& Root(); // below it hangs what waits for its next use
    static void Update();       // called by the frame alone
};
