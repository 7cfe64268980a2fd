/*
 * Keeps the scene tree: who hangs below whom, which objects are active, where they stand and which
 * components they carry. Activity is pushed down from parent to child as soon as a flag or parent
 * changes, whereas world matrices are only marked unknown on a change and worked out at the next
 * read. An object may have a placer that computes its local place: it is asked to refresh a stale
 * place before that is read, and told when somebody writes one. Clone and Destroy build on the
 * same steps.
 */
#include "engine/objects/SceneObject.h"

#include "engine/objects/World.h"
#include "engine/time/Tween.h"

#include <algorithm>

Layer Layers::Named(std::string_view name)
{
    // The index in this list is the layer's number, so entries must keep their order. "Default" is
    // 0, the first new name asked for becomes 1, and asking again gives the same number.
    static std::vector<std::string> names = {"Default"};
    const auto found = std::ranges::find(names, name);
    if (found != names.end())
        return Layer(found - names.begin());
    names.emplace_back(name);
    return Layer(names.size() - 1);
}

LayerMask Layers::Mask(std::initializer_list<std::string_view> names)
{
    LayerMask mask = 0;
    for (const std::string_view name : names)
        mask |= MaskOf(Named(name));
    return mask;
}

bool Component::IsActive() const
{
    return object->IsActive();
}

void Component::CopyFrom(const Component& original, const CloneMap& copies)
{
    // Each copy function casts both sides to the class that described the field, so the original
    // must be of this component's class. Clone sees to that by making the twin from the original's
    // Class().
    for (const ComponentClass::Field& field : type->fields)
        field.copy(*this, original, copies);
}

SceneObject::~SceneObject() = default;

// ---- The tree -------------------------------------------------------------------------------------------------------------

void SceneObject::TakeOut(std::vector<SceneObject*>& siblings)
{
    // The object must be in the list, as erase does not accept the end that find returns
    // otherwise. The parent pointer must still be the old one, because TellParent goes through it.
    siblings.erase(std::ranges::find(siblings, this));
    TellParent();
}

void SceneObject::TellParent() const
{
    if (parent && parent->placer)
        parent->placer->ChildrenChanged(*parent);
}

void SceneObject::SetParent(SceneObject* newParent, Keep keep)
{
    if (newParent == parent || isEnding)
        return;
    if (newParent && newParent->IsBelow(*this))
    {
        Errors::Report("object " + name + " cannot hang below itself, it stays where it is");
        return;
    }
    // Read before the parent changes: afterwards the same local values would give another place in
    // the world.
    const Vec3 place = Position(), size = WorldScale();
    const Quat facing = WorldTurn();
    if (!newParent) // out into the open; what hung below a kept root stays kept
        for (const SceneObject* above = this; above; above = above->parent)
            isKept = above->isKept;
    TakeOut(parent ? parent->children : World::RootList());
    parent = newParent;
    (parent ? parent->children : World::RootList()).push_back(this);
    TellParent();
    MoveChanged();
    if (placer)
        placer->ParentChanged(*this);
    if (keep == Keep::World)
    {
        const Vec3 above = parent ? parent->WorldScale() : Vec3(1);
        // Axes on which the parent's scale is 0 are divided by 1 instead: a size of (4, 3, 8)
        // below a scale of (2, 0, 4) becomes (2, 3, 2).
        scale = size / glm::mix(above, Vec3(1), glm::equal(above, Vec3(0)));
        SetWorldTurn(facing);
        SetPosition(place);
    }
    // Comes last, so that whatever wakes or sleeps here finds the object at its final place.
    UpdateActivity();
}

void SceneObject::SetSiblingIndex(int index)
{
    auto& siblings = parent ? parent->children : World::RootList();
    TakeOut(siblings);
    // The index counts among the remaining siblings, since the object has been taken out. In A, B,
    // C, moving A to 2 gives B, C, A, and so does any larger index.
    siblings.insert(siblings.begin() + std::clamp(index, 0, int(siblings.size())), this);
    if (placer)
        placer->ParentChanged(*this);
}

bool SceneObject::IsBelow(const SceneObject& other) const
{
    // Starts with the object itself, so it counts as below itself. SetParent relies on this to
    // refuse an object as its own parent.
    for (const SceneObject* object = this; object; object = object->parent)
        if (object == &other)
            return true;
    return false;
}

SceneObject* SceneObject::Find(std::string_view path) const
{
    const size_t end = path.find('/');
    const std::string_view first = path.substr(0, end);
    for (SceneObject* child : children)
        if (child->name == first)
        {
            if (end == path.npos)
                return child;
            // When the rest of the path is missing here, the loop goes on: siblings may share a
            // name, and a later one may have it.
            if (SceneObject* found = child->Find(path.substr(end + 1)))
                return found;
        }
    return nullptr;
}

SceneObject* SceneObject::FindChild(std::string_view path) const
{
    if (SceneObject* found = Find(path))
        return found;
    // A match from this object itself comes first, then each child's whole subtree in turn. A deep
    // match below the first child therefore beats a shallow one below the second.
    for (const SceneObject* child : children)
        if (SceneObject* found = child->FindChild(path))
            return found;
    return nullptr;
}

// ---- Activity -------------------------------------------------------------------------------------------------------------

void SceneObject::SetActive(bool active)
{
    if (active == activeSelf)
        return;
    activeSelf = active;
    TellParent();
    UpdateActivity();
}

// Brings this object and all below it to what their flags say. A hook on the way may change flags itself: each call looks afresh.
void SceneObject::UpdateActivity()
{
    const bool active = activeSelf && !isEnding && (!parent || parent->activeInTree);
    if (active == activeInTree)
        return;
    // Set before the loops, because the children work out their own state from it and a nested
    // call compares against it.
    activeInTree = active;
    // Goes by index, since a hook may add components and so move the vector's storage. If a hook
    // switches the object back, the nested call has done the work and this outdated pass stops.
    for (size_t i = 0; i < components.size() && activeInTree == active; ++i)
        active ? World::Wake(*components[i]) : World::Sleep(*components[i]);
    for (size_t i = 0; i < children.size() && activeInTree == active; ++i)
        children[i]->UpdateActivity();
}

void SceneObject::SetLayer(Layer newLayer, bool withChildren)
{
    layer = newLayer;
    if (withChildren)
        for (SceneObject* child : children)
            child->SetLayer(newLayer, true);
}

// ---- Place ----------------------------------------------------------------------------------------------------------------

void SceneObject::RefreshIfStale() const
{
    if (!stale)
        return;
    // Cleared first, so that a placer reading this object's place during Refresh does not start
    // another one.
    stale = false;
    placer->Refresh(const_cast<SceneObject&>(*this));
}

void SceneObject::MarkStale()
{
    stale = placer != nullptr;
    MoveChanged();
}

void SceneObject::MoveChanged()
{
    if (!worldKnown) // then nothing below is known either
        return;
    worldKnown = false;
    // Counts only changes from known to unknown: two moves with no world matrix read in between
    // raise it by one.
    ++placeVersion;
    for (SceneObject* child : children)
        child->MoveChanged();
}

void SceneObject::Written()
{
    MoveChanged();
    if (placer)
        placer->Written(*this);
}

// Does not tell the placer, unlike the setters below, so a placer can store its result with this
// without being called back.
void SceneObject::SetLocalPlace(Vec3 newPosition, const Quat& newTurn, Vec3 newScale)
{
    position = newPosition;
    turn = newTurn;
    scale = newScale;
    MoveChanged();
}

Vec3 SceneObject::LocalPosition() const
{
    RefreshIfStale();
    return position;
}
Quat SceneObject::LocalTurn() const
{
    RefreshIfStale();
    return turn;
}
Vec3 SceneObject::LocalScale() const
{
    RefreshIfStale();
    return scale;
}
void SceneObject::SetLocalPosition(Vec3 newPosition)
{
    // A pending refresh has to run before the write; left for later, it could replace the new
    // value at the next read.
    RefreshIfStale();
    position = newPosition;
    Written();
}
void SceneObject::SetLocalTurn(const Quat& newTurn)
{
    RefreshIfStale();
    turn = newTurn;
    Written();
}
void SceneObject::SetLocalScale(Vec3 newScale)
{
    RefreshIfStale();
    scale = newScale;
    Written();
}

const Mat4& SceneObject::WorldMatrix() const
{
    if (!worldKnown)
    {
        RefreshIfStale();
        const Mat4 own = PlaceMatrix(position, turn, scale);
        // Asking the parent first makes everything above known as well, which is what lets
        // MoveChanged stop at an object that is already unknown.
        worldMatrix = parent ? parent->WorldMatrix() * own : own;
        worldKnown = true;
    }
    return worldMatrix;
}

Quat SceneObject::WorldTurn() const
{
    const Quat own = LocalTurn();
    return parent ? parent->WorldTurn() * own : own;
}

Vec3 SceneObject::WorldScale() const
{
    const Mat4& world = WorldMatrix();
    // Lengths of the three axis columns, so the result is never negative.
    return {glm::length(Vec3(world[0])), glm::length(Vec3(world[1])), glm::length(Vec3(world[2]))};
}

void SceneObject::SetPosition(Vec3 newPosition)
{
    SetLocalPosition(parent ? parent->ToLocal(newPosition) : newPosition);
}

void SceneObject::SetWorldTurn(const Quat& newTurn)
{
    SetLocalTurn(parent ? glm::inverse(parent->WorldTurn()) * newTurn : newTurn);
}

// ---- Components and life --------------------------------------------------------------------------------------------------

Component* SceneObject::Add(const ComponentClass& type)
{
    if (!type.make)
        return nullptr;
    auto made = type.make();
    Component* component = made.get();
    Attach(std::move(made), type);
    return component;
}

void SceneObject::Attach(std::unique_ptr<Component> component, const ComponentClass& type)
{
    Component& added = *component;
    // Owner and class are set, and the component is in the list, before OnAdded runs, so the hook
    // can already use them. The reference stays valid if the hook adds others, as the list holds
    // only pointers.
    added.object = this;
    added.type = &type;
    components.push_back(std::move(component));
    added.OnAdded(); // may add others
    if (activeInTree)
        World::Wake(added);
}

void SceneObject::Destroy()
{
    if (isEnding)
        return;
    // Set first: it makes UpdateActivity switch the whole subtree off, and turns a second Destroy
    // or a SetParent from a hook into nothing. The object leaves its parent's list only after
    // that, so hooks still find it in the tree.
    isEnding = true;
    UpdateActivity();
    Tweens::StopBelow(*this);
    TakeOut(parent ? parent->children : World::RootList());
    EndLife();
}

SceneObject& SceneObject::Clone(SceneObject* newParent) const
{
    SceneObject* copy = nullptr;
    World::Build(
        [&]
        {
            CloneMap copies;
            std::vector<std::pair<const Component*, Component*>> pairs;
            const auto cloneTree = [&](const auto& self, const SceneObject& original, SceneObject* above) -> SceneObject&
            {
                SceneObject& made = World::Create(original.name, above);
                made.layer = original.layer;
                made.SetActive(original.activeSelf);
                // The local place is copied, so below a parent that is placed differently the
                // clone stands elsewhere in the world.
                made.SetLocalPlace(original.LocalPosition(), original.LocalTurn(), original.LocalScale());
                copies.copies[&original] = &made;
                for (const auto& component : original.components)
                    if (Component* twin = made.Add(component->Class()))
                        pairs.emplace_back(component.get(), twin);
                for (const SceneObject* child : original.children)
                    self(self, *child, &made);
                return made;
            };
            copy = &cloneTree(cloneTree, *this, newParent);
            for (const auto& [original, twin] : pairs) // once everybody is there, so that references find their copies
                twin->CopyFrom(*original, copies);
        });
    return *copy;
}
