/*
 * Finds asset files, reads JSON documents once, and makes and reuses objects by path. Pools::Take
 * looks for a pool by key, and only when there is none asks Templates::Find for a way to make
 * instances, which in turn asks the sources in order. An instance moves between a pool's used and
 * idle lists through Take and Return, and its PoolMember leads it back. Update thins out the idle
 * lists over time. Documents, templates and pools stay in function statics, so what was looked up
 * once is not looked up again.
 */
#include "engine/assets/Assets.h"

#include "engine/objects/World.h"
#include "engine/time/Clock.h"
#include "engine/time/Tween.h"
#include "engine/ui/Rect.h"

#include <algorithm>
#include <filesystem>
#include <map>
#include <mutex>
#include <unordered_map>
#include <unordered_set>

namespace fs = std::filesystem;

// ---- Files ----------------------------------------------------------------------------------------------------------------

namespace
{
std::string& Folder()
{
    static std::string folder = []
    {
        std::error_code error;
        // Climbs from the program's own folder, and the nearest "assets" wins. If the link cannot
        // be read, the path is empty and the loop is skipped.
        for (fs::path at = fs::read_symlink("/proc/self/exe", error).parent_path(); !at.empty(); at = at.parent_path())
        {
            if (fs::is_directory(at / "assets", error))
                return (at / "assets").string();
            // The parent of the root is the root itself, so without this the loop would not end.
            if (at == at.root_path())
                break;
        }
        return std::string("assets");
    }();
    return folder;
}
} // namespace

void Assets::SetFolder(std::string folder)
{
    // Documents that were read before keep their contents, since they are remembered by name and
    // not by full path.
    Folder() = std::move(folder);
}
std::string Assets::File(std::string_view name)
{
    return Folder() + "/" + std::string(name);
}

bool Assets::HasFile(std::string_view name)
{
    std::error_code error;
    return fs::is_regular_file(File(name), error);
}

const Json& Assets::Document(const std::string& name)
{
    static std::mutex mutex; // scenes are prepared in the background
    const std::lock_guard lock(mutex);
    static std::map<std::string, Json> documents; // never moves what it holds
    const auto [found, isNew] = documents.try_emplace(name);
    // A document that failed to read stays in the map as null, so it is neither read nor reported
    // a second time.
    if (isNew)
        Guard("asset " + name,
            [&]
            {
                found->second = Json::ReadFile(File(name));
                Json::NameDocument(found->second, name);
            });
    return found->second;
}

// ---- Templates ------------------------------------------------------------------------------------------------------------

namespace
{
std::vector<Templates::Source>& Sources()
{
    static std::vector<Templates::Source> all;
    return all;
}
} // namespace

void Templates::AddSource(Source source)
{
    // The order of adding counts, because Find takes the first source that answers. A path that
    // was looked up in vain before is not tried again with the new source.
    Sources().push_back(std::move(source));
}

const Templates::Make* Templates::Find(const std::string& path)
{
    static std::unordered_map<std::string, Make> known; // an empty one: looked for and not found
    const auto [found, isNew] = known.try_emplace(path);
    if (isNew)
    {
        for (const Source& source : Sources())
            if (!found->second)
                Guard("template " + path, [&] { found->second = source(path); });
        if (!found->second)
            Errors::Report("asset missing: " + path + ", nothing is made of it");
    }
    // The pointer stays good, as entries are never removed and the map does not move them when it
    // grows.
    return found->second ? &found->second : nullptr;
}

// ---- Pools ----------------------------------------------------------------------------------------------------------------

namespace
{
constexpr double IdleSeconds = 120;

// Idle instances are added and taken at the back, so the front holds the one that has waited
// longest; Update relies on this order.
struct Pool
{
    std::string key;
    Templates::Make make;
    struct Idle
    {
        Ref<SceneObject> instance;
        double since;
    };
    std::vector<Idle> idle;
    std::vector<Ref<SceneObject>> used;
};

std::unordered_map<std::string, std::unique_ptr<Pool>>& AllPools()
{
    static std::unordered_map<std::string, std::unique_ptr<Pool>> all;
    return all;
}

class PoolMember : public Component // how an instance finds its pool, whatever it is called by then
{
public:
    Pool* pool = nullptr;
    bool isIdle = false;
};

std::string LastPart(std::string_view path)
{
    // Without a slash rfind gives npos, and adding 1 wraps to 0, so the whole path is returned.
    return std::string(path.substr(path.rfind('/') + 1));
}

SceneObject* MakeInstance(Pool& pool, SceneObject* parent)
{
    // Instances destroyed from outside must not count towards the limit. With 498 used and 2 idle
    // ones left after this, nothing more is made.
    std::erase_if(pool.used, [](const auto& instance) { return !instance; });
    if (pool.used.size() + pool.idle.size() >= Pools::MostInstances)
    {
        Errors::Report("pool " + pool.key + " is at its limit, nothing more is made");
        return nullptr;
    }
    SceneObject* made = nullptr;
    World::Build(
        [&]
        {
            made = &pool.make(parent);
            made->SetActive(true);
            made->SetLocalScale(Vec3(1));
            PoolMember& member = made->GetOrAdd<PoolMember>();
            member.pool = &pool;
            member.isIdle = false;
        });
    // The new instance is in neither list yet: TakeFrom enters it as used, while Prepare hands it
    // to Return, which makes it idle.
    return made;
}

SceneObject* TakeFrom(Pool& pool, SceneObject* parent)
{
    SceneObject* instance = nullptr;
    while (!instance && !pool.idle.empty())
    {
        instance = pool.idle.back().instance.Get(); // none: destroyed from outside
        pool.idle.pop_back();
    }
    if (instance)
    {
        instance->Get<PoolMember>()->isIdle = false;
        instance->SetParent(parent, SceneObject::Keep::Local);
        // The last steps are for reused instances only; a new one gets its active state in
        // MakeInstance.
        instance->CountUse();
        instance->SetActive(true);
    }
    else if (!(instance = MakeInstance(pool, parent)))
        return nullptr;
    pool.used.emplace_back(instance);
    return instance;
}

Pool* PoolOf(const std::string& path, std::string_view use = {})
{
    // "Prefab/Role/Npc_12" with the use "_big" gives "Npc_12_big". Paths that differ only before
    // the last slash share a pool, and the template that came first makes its instances.
    const std::string key = LastPart(path) + std::string(use);
    auto& pools = AllPools();
    const auto found = pools.find(key);
    if (found != pools.end())
        return found->second.get();
    const Templates::Make* make = Templates::Find(path);
    if (!make)
        return nullptr;
    return pools.emplace(key, new Pool{key, *make, {}, {}}).first->second.get();
}
} // namespace

SceneObject* Pools::Take(const std::string& path, SceneObject* parent, std::string_view use)
{
    Pool* pool = PoolOf(path, use);
    return pool ? TakeFrom(*pool, parent) : nullptr;
}

SceneObject* Pools::Take(const SceneObject& original, SceneObject* parent)
{
    // From the second call on this returns false and changes nothing, and the existing pool of
    // that name is used.
    Create(original, original.Name());
    return Take(original.Name(), parent);
}

bool Pools::Create(const SceneObject& original, const std::string& path)
{
    const std::string key = LastPart(path);
    auto& pool = AllPools()[key];
    if (pool)
        return false;
    // The original may be destroyed when its instances still come and go.
    SceneObject& kept = original.Clone(&Pools::Root());
    // The kept copy serves only as a pattern and stays inactive; MakeInstance makes each clone of
    // it active.
    kept.SetActive(false);
    pool.reset(new Pool{key, [&kept](SceneObject* below) -> SceneObject& { return kept.Clone(below); }, {}, {}});
    return true;
}

bool Pools::Has(const std::string& path)
{
    return AllPools().contains(LastPart(path));
}

void Pools::Prepare(const std::string& path, int count)
{
    for (int i = 0; i < count; ++i)
        if (Pool* pool = PoolOf(path))
            if (SceneObject* made = MakeInstance(*pool, &Pools::Root()))
                Return(made);
}

void Pools::Return(SceneObject* instance)
{
    PoolMember* member = instance ? instance->Get<PoolMember>() : nullptr;
    if (!member || !member->pool) // a copy of an instance belongs to none
    {
        if (!instance)
            return;
        Errors::Warn(instance->Name() + " came from no pool, it goes for good");
        return instance->Destroy();
    }
    // A second return would enter the instance twice in the idle list, and two takers could then
    // get the same one.
    if (member->isIdle)
        return;
    member->isIdle = true;
    Pool& pool = *member->pool;
    std::erase_if(pool.used, [&](const auto& used) { return !used || used == instance; });
    // Stopped before the instance is put away, so that no tween goes on changing it while it
    // waits.
    Tweens::StopBelow(*instance);
    // Changing the parent while keeping the world place can alter the local scale, so it is noted
    // first and put back afterwards.
    const Vec3 scale = instance->LocalScale();
    instance->SetActive(false);
    // The place of a rectangle means something only within its page.
    instance->SetParent(&Pools::Root(), instance->Get<UiRect>() ? SceneObject::Keep::Local : SceneObject::Keep::World);
    instance->SetLocalScale(scale);
    pool.idle.push_back({instance, Clock::GameTime()});
}

SceneObject& Pools::Root()
{
    static SceneObject& root = []() -> SceneObject&
    {
        SceneObject& made = World::Create("Pools");
        World::Keep(made);
        return made;
    }();
    return root;
}

void Pools::Update()
{
    static double next = 0;
    if (Clock::GameTime() < next)
        return;
    next = Clock::GameTime() + 1;
    for (const auto& [key, pool] : AllPools())
    {
        // Destroyed instances go first, since the loop below calls Destroy on the front one
        // without asking whether it is still there.
        std::erase_if(pool->idle, [](const Pool::Idle& idle) { return !idle.instance; });
        // Each pass comes at least a second of game time after the last. Of 25 idle ones that have
        // all waited long enough, the first pass removes 10 and the next 5, which leaves the 10
        // that may stay.
        for (size_t gone = 0; gone < 10 && pool->idle.size() > MostIdle; ++gone)
        {
            // The ones behind the front have waited less, so none of them can be due either.
            if (Clock::GameTime() - pool->idle.front().since < IdleSeconds)
                break;
            pool->idle.front().instance->Destroy();
            pool->idle.erase(pool->idle.begin());
        }
    }
}
