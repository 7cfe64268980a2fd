/*
 * Keeps the list of root objects and carries components through their life: woken once the builder
 * that made them is done, called through the hook lists, put to sleep, and freed in BuryDead. What
 * dies waits in the dead lists until then, so a walk that still holds a pointer to it can go on. A
 * scene change rests on this: Load starts the preparation, and a later Update clears the old roots
 * and builds the new ones.
 */
#include "engine/objects/World.h"

#include "engine/device/SaveBehind.h"
#include "engine/time/Clock.h"
#include "engine/time/Tween.h"

#include <algorithm>
#include <future>

namespace
{
std::vector<SceneObject*> roots;

// Components by the hooks that they have, in the order in which they were added.
struct HookList
{
    std::vector<Component*> components; // gone ones are empty until nobody walks the list
    int walkers = 0;
};
HookList frameHooks, lateFrameHooks, applicationHooks;
std::vector<Component*> withoutFirstFrame;

int builders = 0;
std::vector<Ref<Component>> asleep; // made by a builder that is still at work

std::vector<SceneObject*> deadObjects;
std::vector<std::unique_ptr<Component>> deadComponents;

std::future<void> preparation; // of the scene that loads

// A component is entered once, when Wake first creates it, and struck out at its burial, so
// sleeping ones stay listed. An emptied slot, unlike an erased one, keeps the indices of a running
// walk right.
void Enlist(Component& component, bool comes)
{
    const uint16_t hooks = component.Class().hooks;
    for (const auto& [hook, list] : {std::pair(HookFrame, &frameHooks), std::pair(HookLateFrame, &lateFrameHooks),
             std::pair(HookApplication, &applicationHooks)})
        if (hooks & hook)
        {
            if (comes)
                list->components.push_back(&component);
            else
                std::ranges::replace(list->components, &component, nullptr);
        }
}

// The list as it stands now; what is added meanwhile waits for the next time.
template <class Call> void ForEach(HookList& list, Call call)
{
    // Walks can nest, and only the outermost closes the gaps. They go by index because a hook may
    // add components, and the growing vector may then move.
    ++list.walkers;
    for (size_t i = 0, count = list.components.size(); i < count; ++i)
        if (Component* component = list.components[i])
            call(*component);
    if (--list.walkers == 0)
        std::erase(list.components, nullptr);
}
} // namespace

SceneObject& World::Create(std::string name, SceneObject* parent)
{
    static uint64_t number = 0;
    auto* object = new SceneObject(std::move(name), ++number);
    object->parent = parent;
    (parent ? parent->children : roots).push_back(object);
    object->activeInTree = !parent || parent->activeInTree;
    return *object;
}

void World::Build(const std::function<void()>& builder)
{
    // If a hook builds 2 components while an outer Build wakes its 3, first is 3: slots 3 and 4
    // are woken and erased, and the outer loop goes on with its own.
    const size_t first = asleep.size(); // those before are being woken by whoever made them, in their own order
    ++builders;
    const bool whole = Guard("building objects", builder);
    // A builder inside another leaves its components in the list, and the outermost one wakes them
    // all.
    if (--builders > 0)
        return;
    // Runs after a failed builder too. A handle is empty when an earlier hook has destroyed its
    // component.
    for (size_t i = first; i < asleep.size(); ++i)
        if (Component* component = asleep[i].Get(); component && component->object->activeInTree)
            Wake(*component);
    asleep.erase(asleep.begin() + ptrdiff_t(first), asleep.end());
    if (!whole)
        Errors::Warn("what was built before the error stays");
}

void World::Wake(Component& component)
{
    if (builders > 0)
    {
        asleep.emplace_back(component);
        return;
    }
    if (component.isAwake)
        return;
    // Set before the hooks run, so that a nested Wake of the same component returns at once.
    component.isAwake = true;
    const Ref<Component> alive(component);
    if (!component.isCreated)
    {
        component.isCreated = true;
        Enlist(component, true);
        Guard("creating " + component.object->Name(), [&] { component.OnCreate(); });
    }
    // OnCreate may have removed the component or put it to sleep, and then it must not be enabled.
    if (alive && component.isAwake)
        Guard("enabling " + component.object->Name(), [&] { component.OnEnable(); });
    if (alive && !component.hadFirstFrame && component.type->hooks & HookFirstFrame)
        withoutFirstFrame.push_back(&component);
}

void World::Sleep(Component& component)
{
    if (!component.isAwake)
        return;
    component.isAwake = false;
    // hadFirstFrame stays false here, so a component that sleeps before its first frame is listed
    // again by the next Wake.
    std::ranges::replace(withoutFirstFrame, &component, nullptr);
    Guard("disabling " + component.object->Name(), [&] { component.OnDisable(); });
}

// Until nobody is new: nothing is drawn before its first frame hook has run.
void World::RunFirstFrames()
{
    // The size is read anew each round: components woken by a first frame hook get theirs in this
    // same pass.
    for (size_t i = 0; i < withoutFirstFrame.size(); ++i)
        if (Component* component = withoutFirstFrame[i])
        {
            // Slot and flag are settled before the call, so a component that sleeps and wakes
            // inside its own hook is not listed twice.
            withoutFirstFrame[i] = nullptr;
            component->hadFirstFrame = true;
            Guard("first frame of " + component->object->Name(), [&] { component->OnFirstFrame(); });
        }
    withoutFirstFrame.clear();
}

void World::RunHook(Hook hook, void (Component::*call)())
{
    // Sleeping components are still listed, and so are removed ones until their burial; isAwake is
    // asked just before each call, so one put to sleep earlier in this walk is passed over.
    ForEach(hook == HookFrame ? frameHooks : lateFrameHooks,
        [&](Component& component)
        {
            if (component.isAwake)
                Guard(component.object->Name(), [&] { (component.*call)(); });
        });
}

void World::TellFocus(bool focused)
{
    // Unlike RunHook, this does not ask isAwake: sleeping components are told as well.
    ForEach(applicationHooks, [&](Component& component) { Guard("focus", [&] { component.OnFocus(focused); }); });
}
void World::TellPause(bool paused)
{
    ForEach(applicationHooks, [&](Component& component) { Guard("pause", [&] { component.OnPause(paused); }); });
}
void World::TellQuit()
{
    // The hooks come first, so that Finish follows whatever they still hand over to be saved.
    ForEach(applicationHooks, [&](Component& component) { Guard("quit", [&] { component.OnQuit(); }); });
    Guard("saving", SaveBehind::Finish);
    if (preparation.valid()) // it works on what the process frees as it ends
        preparation.wait();
}

SceneObject* World::Find(std::string_view name)
{
    // Depth first: a match below the first root wins over a second root of that name. A hidden
    // object closes its whole branch.
    const auto search = [&](const auto& self, const std::vector<SceneObject*>& among) -> SceneObject*
    {
        for (SceneObject* object : among)
            if (object->IsActive())
            {
                if (object->Name() == name)
                    return object;
                if (SceneObject* found = self(self, object->Children()))
                    return found;
            }
        return nullptr;
    };
    return search(search, roots);
}

const std::vector<SceneObject*>& World::Roots()
{
    return roots;
}
std::vector<SceneObject*>& World::RootList()
{
    return roots;
}
void World::Keep(SceneObject& root)
{
    root.isKept = true;
}

void World::ClearScene()
{
    // Walks a copy, because Destroy changes the list. The search skips a root that the end of an
    // earlier one has already taken away.
    for (SceneObject* root : std::vector(roots))
        if (std::ranges::find(roots, root) != roots.end() && !root->isKept)
            root->Destroy();
}

// ---- Destruction: handles read as none at once, memory goes at the end of the frame --------------------------------------

void SceneObject::EndLife()
{
    Expire();
    for (const auto& component : components)
        component->Expire();
    for (SceneObject* child : children)
    {
        child->isEnding = true;
        child->EndLife();
    }
    // Children are entered before their parent, so their OnDestroy runs first: for A above B above
    // C the order is C, B, A.
    deadObjects.push_back(this);
}

void SceneObject::Remove(Component& component)
{
    const auto found = std::ranges::find(components, &component, &std::unique_ptr<Component>::get);
    if (found == components.end())
        return;
    // Put to sleep while its handles still work, so OnDisable can use them.
    World::Sleep(component);
    component.Expire();
    deadComponents.push_back(std::move(*found));
    components.erase(found);
}

void World::BuryDead()
{
    const auto end = [](Component& component)
    {
        if (component.isCreated)
            Guard("end of " + component.object->Name(), [&] { component.OnDestroy(); });
        Enlist(component, false);
    };
    while (!deadComponents.empty() || !deadObjects.empty())
    {
        // The lists are taken out before the walk because OnDestroy may destroy or remove more;
        // that lands in the emptied lists and gets another round.
        const auto components = std::exchange(deadComponents, {});
        for (const auto& component : components)
            end(*component);
        const auto dead = std::exchange(deadObjects, {});
        for (SceneObject* object : dead)
            for (const auto& component : object->components)
                end(*component);
        for (SceneObject* object : dead) // only now: their ends may look at each other
            delete object;
    }
}

// ---- Scenes ---------------------------------------------------------------------------------------------------------------

namespace
{
// Inside a function, so that the list exists even for a Register call made while static objects
// are still being set up.
std::vector<std::pair<std::string, Scenes::Recipe>>& Recipes()
{
    static std::vector<std::pair<std::string, Scenes::Recipe>> all;
    return all;
}
std::string activeScene;
std::shared_ptr<Scenes::Loading> loading;
} // namespace

void Scenes::Register(const std::string& name, Recipe recipe)
{
    Recipes().emplace_back(name, std::move(recipe));
}

std::shared_ptr<const Scenes::Loading> Scenes::Load(const std::string& name)
{
    // Takes the first of equal names, so a later recipe registered under the same name is not
    // reached.
    const auto recipe = std::ranges::find(Recipes(), name, &std::pair<std::string, Recipe>::first);
    if (recipe == Recipes().end())
    {
        Errors::Report("no scene " + name + ", the present one stays");
        return nullptr;
    }
    if (loading)
    {
        Errors::Report("scene " + name + " was asked for while " + loading->name + " loads");
        return nullptr;
    }
    loading = std::make_shared<Loading>(Loading{name});
    // Without a prepare step the future stays invalid, and the next Update goes straight to the
    // swap.
    if (recipe->second.prepare)
        preparation = std::async(std::launch::async, recipe->second.prepare);
    return loading;
}

const std::string& Scenes::ActiveName()
{
    return activeScene;
}

void Scenes::Update()
{
    if (!loading)
        return;
    if (preparation.valid())
    {
        // Runs without a player wait, so that they come out alike however fast the machine is.
        if (!Clock::IsStepped() && preparation.wait_for(std::chrono::seconds(0)) != std::future_status::ready)
        {
            // No measured progress: 0.02 for each call, so it rests at 0.8 after about 40 calls.
            loading->progress = std::min(loading->progress + 0.02f, 0.8f);
            return;
        }
        // In a stepped run get() blocks until the work is done. It also empties the future, and a
        // failed preparation does not stop the build.
        Guard("preparing scene " + loading->name, [] { preparation.get(); });
        loading->progress = 0.9f;
    }
    // Emptied first, so that a hook in the new scene may already call Load for the next one.
    const auto done = std::exchange(loading, nullptr);
    World::ClearScene();
    // Set before the build, so the waking components read the new name. The old scene's OnDestroy
    // hooks run later still, in BuryDead.
    activeScene = done->name;
    const auto recipe = std::ranges::find(Recipes(), done->name, &std::pair<std::string, Recipe>::first);
    World::Build(recipe->second.build);
    done->progress = 1;
    done->isDone = true;
}
