// Everything in the world and on the pages is an object in one tree, with a name, a place and components.
#pragma once

#include "engine/Math.h"
#include "engine/objects/Component.h"

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

// Layers are known by name; cameras and rays take masks of them.
using Layer = uint8_t;
using LayerMask = uint32_t;
namespace Layers
{
constexpr Layer Default = 0;
constexpr LayerMask All = ~0u;
Layer Named(std::string_view name); // made at its first use
LayerMask Mask(std::initializer_list<std::string_view> names);
constexpr LayerMask MaskOf(Layer layer)
{
    return 1u << layer;
}
} // namespace Layers

template <class T> const ComponentClass& ClassOf(); // see ComponentClass.h

// Decides an object's local place in its stead: a rectangle of the interface, a joint of a model.
class Placer
{
public:
    virtual ~Placer() = default;
    virtual void Refresh(SceneObject& object) = 0; // write the place with SetLocalPlace; asked only after MarkStale
    virtual void Written(SceneObject& object) = 0; // the game wrote a local place itself
    virtual void ParentChanged(SceneObject&) {}
    virtual void ChildrenChanged(SceneObject&) {} // one came, went, changed its place in the row, was shown or hidden
};

class SceneObject final : public Living
{
public:
    ~SceneObject() override;

    const std::string& Name() const { return name; }
    void SetName(std::string newName) { name = std::move(newName); }
    uint64_t Number() const { return number; } // never used again in this process

    // ---- the tree -----------------------------------------------------------------------------------------------------
    SceneObject* Parent() const { return parent; }
    const std::vector<SceneObject*>& Children() const { return children; }
    SceneObject* Child(size_t index) const { return index < children.size() ? children[index] : nullptr; }
    enum class Keep
    {
        World,
        Local
    };
    void SetParent(SceneObject* newParent, Keep keep = Keep::World); // as the last child; none: the running scene
    void SetSiblingIndex(int index);
    bool IsBelow(const SceneObject& other) const;        // or the same
    SceneObject* Find(std::string_view path) const;      // "a/b/c", each by exact name among the children, hidden ones too
    SceneObject* FindChild(std::string_view path) const; // the path from here, then from each child, depth first

    // ---- activity -----------------------------------------------------------------------------------------------------
    bool IsActive() const { return activeInTree; } // with all above it
    bool IsActiveSelf() const { return activeSelf; }
    void SetActive(bool active);

    Layer GetLayer() const { return layer; }
    void SetLayer(Layer newLayer, bool withChildren = false);

    // ---- place --------------------------------------------------------------------------------------------------------
    Vec3 LocalPosition() const;
    Quat LocalTurn() const;
    Vec3 LocalScale() const;
    void SetLocalPosition(Vec3 position);
    void SetLocalTurn(const Quat& turn);
    void SetLocalScale(Vec3 scale);
    Vec3 LocalDegrees() const { return DegreesOf(LocalTurn()); }
    void SetLocalDegrees(Vec3 degrees) { SetLocalTurn(Turn(degrees)); }

    Vec3 Position() const { return Vec3(WorldMatrix()[3]); }
    Quat WorldTurn() const;
    Vec3 WorldScale() const; // the lengths of the world matrix's axes
    void SetPosition(Vec3 position);
    void SetWorldTurn(const Quat& turn);
    Vec3 Forward() const { return ForwardOf(WorldTurn()); }
    const Mat4& WorldMatrix() const;
    Vec3 ToWorld(Vec3 local) const { return Vec3(WorldMatrix() * Vec4(local, 1)); }
    Vec3 ToLocal(Vec3 world) const { return Vec3(glm::inverse(WorldMatrix()) * Vec4(world, 1)); }
    uint32_t PlaceVersion() const { return placeVersion; } // grows whenever the world matrix may have changed

    void SetPlacer(Placer* newPlacer) { placer = newPlacer; }
    void MarkStale();                                                         // the placer would now give another place
    void SetLocalPlace(Vec3 newPosition, const Quat& newTurn, Vec3 newScale); // for placers alone

    // ---- components ---------------------------------------------------------------------------------------------------
    // Adding runs OnCreate and OnEnable before it returns, when the object is active.
    template <class T, class... Args> T& Add(Args&&... args)
    {
        auto made = std::make_unique<T>(std::forward<Args>(args)...);
        T& component = *made;
        Attach(std::move(made), ClassOf<T>());
        return component;
    }
    Component* Add(const ComponentClass& type); // as a file names it; none when it cannot be made so
    template <class T> T* Get() const           // a class or one derived from it
    {
        for (const auto& component : components)
            if (T* found = dynamic_cast<T*>(component.get()))
                return found;
        return nullptr;
    }
    template <class T> T& GetOrAdd()
    {
        T* found = Get<T>();
        return found ? *found : Add<T>();
    }
    template <class T> T* GetInParents() const // here first
    {
        for (const SceneObject* object = this; object; object = object->parent)
            if (T* found = object->Get<T>())
                return found;
        return nullptr;
    }
    template <class T> T* GetBelow(bool hiddenToo = true) const // here first, then in the order of the tree
    {
        if (!hiddenToo && !activeInTree)
            return nullptr;
        if (T* found = Get<T>())
            return found;
        for (const SceneObject* child : children)
            if (T* found = child->GetBelow<T>(hiddenToo))
                return found;
        return nullptr;
    }
    template <class T> std::vector<T*> AllBelow(bool hiddenToo = true) const
    {
        std::vector<T*> found;
        CollectBelow(found, hiddenToo);
        return found;
    }
    const std::vector<std::unique_ptr<Component>>& Components() const { return components; }
    void Remove(Component& component); // alone; its handlers go with it

    // ---- life ---------------------------------------------------------------------------------------------------------
    void Destroy();                                             // handles read as none at once, memory goes at the frame's end
    SceneObject& Clone(SceneObject* newParent = nullptr) const; // keeps the local place

    // How often this was taken from a pool: a late callback compares it to see whether it still means the same user.
    uint32_t Uses() const { return uses; }
    void CountUse() { ++uses; }

private:
    friend class World;
    friend class Component;
    SceneObject(std::string name, uint64_t number) : name(std::move(name)), number(number) {}

    void Attach(std::unique_ptr<Component> component, const ComponentClass& type);
    void TakeOut(std::vector<SceneObject*>& siblings);
    void TellParent() const;
    void UpdateActivity();
    void EndLife();
    void RefreshIfStale() const;
    void MoveChanged(); // the world matrices of all below are old now
    void Written();
    template <class T> void CollectBelow(std::vector<T*>& found, bool hiddenToo) const
    {
        if (!hiddenToo && !activeInTree)
            return;
        for (const auto& component : components)
            if (T* match = dynamic_cast<T*>(component.get()))
                found.push_back(match);
        for (const SceneObject* child : children)
            child->CollectBelow(found, hiddenToo);
    }

    std::string name;
    uint64_t number;
    SceneObject* parent = nullptr;
    std::vector<SceneObject*> children;
    std::vector<std::unique_ptr<Component>> components;
    Placer* placer = nullptr;
    Vec3 position{0}, scale{1};
    Quat turn{1, 0, 0, 0};
    mutable Mat4 worldMatrix{1};
    mutable bool worldKnown = false, stale = false;
    bool activeSelf = true, activeInTree = false, isKept = false, isEnding = false;
    Layer layer = Layers::Default;
    uint32_t placeVersion = 1, uses = 0;
};

// Which copy stands for which original while a tree is cloned.
class CloneMap
{
public:
    // The copy when the original belongs to the cloned tree, else the original.
    SceneObject* Of(SceneObject* original) const
    {
        const auto found = copies.find(original);
        return found == copies.end() ? original : found->second;
    }

private:
    friend class SceneObject;
    std::unordered_map<const SceneObject*, SceneObject*> copies;
};

template <class T> T* Component::Get() const
{
    return Object().Get<T>();
}
template <class T> T& Component::GetOrAdd() const
{
    return Object().GetOrAdd<T>();
}

#include "engine/objects/ComponentClass.h" // needed by whoever adds a component
