/*
 * Lets data files set up components by name: classes are looked up in a table that static objects
 * fill, and each entry of a JSON object goes to the reader that the component's class lists for
 * that name. An unknown class or field name yields null, which ReadFields turns into a report
 * before it goes on with the next entry.
 */
#include "engine/objects/ComponentClass.h"

namespace
{
std::vector<std::pair<std::string, const ComponentClass*>>& NamedClasses()
{
    // Built on first use, so static objects in other source files can register here whatever order
    // they are initialised in.
    static std::vector<std::pair<std::string, const ComponentClass*>> all; // filled before main
    return all;
}
} // namespace

const ComponentClass::Field* ComponentClass::FindField(std::string_view name) const
{
    for (const Field& field : fields)
        if (field.name == name)
            return &field;
    return nullptr;
}

const ComponentClass* ComponentClass::Find(std::string_view name)
{
    for (const auto& [known, type] : NamedClasses())
        if (known == name)
            return type;
    return nullptr;
}

void ComponentClass::Name(std::string_view name, const ComponentClass& type)
{
    NamedClasses().emplace_back(name, &type);
}

void ReadFields(Component& component, const Json& fields)
{
    for (const auto& [name, value] : fields.Items())
        if (const ComponentClass::Field* field = component.Class().FindField(name))
            Guard("field " + name + " of " + component.Object().Name(), [&] { field->read(component, value); });
        else
            Errors::Report("unknown field " + name + " at " + component.Object().Name() + ", left out");
}

void FieldValues::Read(const Json& json, Vec2& value, const SceneObject&)
{
    value = {json[0].AsFloat(), json[1].AsFloat()};
}
void FieldValues::Read(const Json& json, Vec3& value, const SceneObject&)
{
    value = {json[0].AsFloat(), json[1].AsFloat(), json[2].AsFloat()};
}
void FieldValues::Read(const Json& json, Colour& value, const SceneObject&)
{
    value = Colour::FromHex(json.AsText());
}

SceneObject* FieldValues::Referred(const SceneObject& from, std::string_view path)
{
    const SceneObject* above = &from;
    // From Ward/Bed, "../Lamp" climbs to Ward and searches below it for Lamp. Climbing past the
    // root ends the loop with null, and so gives none.
    for (; above && path.starts_with("../"); path.remove_prefix(3))
        above = above->Parent();
    return above ? above->FindChild(path) : nullptr;
}
