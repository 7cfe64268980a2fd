// What the engine knows of a class of components: how to make one, which hooks it has, and which fields files and clones set.
#pragma once

#include "base/NamedEnum.h"
#include "engine/assets/Json.h"
#include "engine/objects/SceneObject.h"

#include <functional>

struct ComponentClass
{
    struct Field
    {
        std::string name;
        std::function<void(Component&, const Json&)> read; // references are paths from its object
        std::function<void(Component& to, const Component& from, const CloneMap&)> copy;
    };
    uint16_t hooks = 0;
    std::unique_ptr<Component> (*make)() = nullptr; // none: it cannot be made without arguments
    std::vector<Field> fields;

    const Field* FindField(std::string_view name) const;
    static const ComponentClass* Find(std::string_view name); // only those that were named, see below
    static void Name(std::string_view name, const ComponentClass& type);
};

// Sets the fields that a file names, { "speed": 2, "kind": "Ward" }. An unknown one is reported.
void ReadFields(Component& component, const Json& fields);

namespace FieldValues // how a field of each type reads itself
{
inline void Read(const Json& json, bool& value, const SceneObject&)
{
    value = json.AsBool();
}
inline void Read(const Json& json, int& value, const SceneObject&)
{
    value = json.AsInt();
}
inline void Read(const Json& json, float& value, const SceneObject&)
{
    value = json.AsFloat();
}
inline void Read(const Json& json, std::string& value, const SceneObject&)
{
    value = json.AsText();
}
void Read(const Json& json, Vec2& value, const SceneObject&);
void Read(const Json& json, Vec3& value, const SceneObject&);
void Read(const Json& json, Colour& value, const SceneObject&);
template <HasMemberNames Enum> void Read(const Json& json, Enum& value, const SceneObject&)
{
    if (!json.IsText())
        value = Enum(json.AsInt());
    else if (const auto member = FromName<Enum>(json.AsText()))
        value = *member;
    else
        throw JsonError("unknown name " + json.AsText());
}
SceneObject* Referred(const SceneObject& from, std::string_view path); // "Left" is below it, "../range" beside it
template <class T> void Read(const Json& json, Ref<T>& value, const SceneObject& object)
{
    SceneObject* found = Referred(object, json.AsText());
    if constexpr (std::is_same_v<T, SceneObject>)
        value = found;
    else
        value = found ? found->Get<T>() : nullptr;
}
template <class T> void Read(const Json& json, std::vector<T>& values, const SceneObject& object)
{
    values.clear();
    for (const Json& element : json.Elements())
        Read(element, values.emplace_back(), object);
}

template <class T> T Copied(const T& value, const CloneMap&)
{
    return value;
}
template <class T> Ref<T> Copied(const Ref<T>& value, const CloneMap& copies)
{
    if constexpr (std::is_same_v<T, SceneObject>)
        return copies.Of(value.Get());
    else if (T* component = value.Get())
        return copies.Of(&component->Object())->template Get<T>();
    return nullptr;
}
} // namespace FieldValues

// A component lists its fields in: static void Describe(Fields<Door>& fields) { fields("width", &Door::width); }
template <class T> class Fields
{
public:
    explicit Fields(ComponentClass& type) : type(type) {}
    template <class Holder, class Value> Fields& operator()(const char* name, Value Holder::*member)
    {
        type.fields.push_back({name,
            [member](Component& component, const Json& json)
            { FieldValues::Read(json, static_cast<T&>(component).*member, component.Object()); },
            [member](Component& to, const Component& from, const CloneMap& copies)
            { static_cast<T&>(to).*member = FieldValues::Copied(static_cast<const T&>(from).*member, copies); }});
        return *this;
    }

private:
    ComponentClass& type;
};

template <class T> const ComponentClass& ClassOf()
{
    static const ComponentClass type = []
    {
        ComponentClass made;
        made.hooks = HooksOf<T>();
        if constexpr (std::is_default_constructible_v<T>)
            made.make = []() -> std::unique_ptr<Component> { return std::make_unique<T>(); };
        if constexpr (requires(Fields<T> & fields) { T::Describe(fields); })
        {
            Fields<T> fields(made);
            T::Describe(fields);
        }
        return made;
    }();
    return type;
}

// Makes a class known to files: static const NamedComponent<Door> door("Door");
template <class T> struct NamedComponent
{
    explicit NamedComponent(std::string_view name) { ComponentClass::Name(name, ClassOf<T>()); }
};
