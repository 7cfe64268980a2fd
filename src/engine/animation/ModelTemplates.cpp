// Makes the objects that the game takes by path: people, furniture, props, cars, effects, and what is put together of several.

#include "engine/animation/Animator.h"
#include "engine/animation/EffectData.h"
#include "engine/animation/Model.h"
#include "engine/animation/ModelLibrary.h"
#include "engine/assets/Assets.h"
#include "engine/objects/World.h"

namespace
{
constexpr std::string_view EffectFolder = "Effects/";
constexpr std::string_view ModelFolders[] = {"Prefab/Role/", "Prefab/Scene/", "Prefab/Prop/", "Prefab/Car/"};

// Without a slash rfind gives npos, and adding 1 wraps it to 0, so the whole path is the name.
std::string LastPart(const std::string& path)
{
    return path.substr(path.rfind('/') + 1);
}

// The entry with this path, or the one that stands for all that begin so.
const Json& EntryOf(const std::string& path)
{
    const Json& file = Assets::Document("templates.json");
    // An exact path goes before the patterns; among those the first match in the file's order
    // wins, not the longest.
    if (const Json& own = file[path]; !own.IsNull())
        return own;
    for (const auto& [key, entry] : file.Items())
        if (key.ends_with('*') && path.starts_with(std::string_view(key).substr(0, key.size() - 1)))
            return entry;
    // Known to be null by now; it tells Find that there is no entry.
    return file[path];
}

void AddComponents(SceneObject& object, const Json& components)
{
    for (const auto& [name, fields] : components.Items())
    {
        const ComponentClass* const type = ComponentClass::Find(name);
        // An unknown component, or one that could not be added, is reported and left out; the rest
        // are still added.
        if (Component* const component = type ? object.Add(*type) : nullptr)
            ReadFields(*component, fields);
        else
            Errors::Report("no component " + name + " for " + object.Name() + ", it does without");
    }
}

// Parts stand where the entry says; where the whole stands, and how large, is the game's.
SceneObject& MakeTree(const Json& entry, const std::string& name, SceneObject* parent, bool isPart = false)
{
    SceneObject& object = World::Create(name, parent);
    if (isPart)
    {
        // Whatever a part leaves out has a default: no offset, no turn, scale 1, active.
        const Json& at = entry["at"];
        const Vec3 place = at.IsNull() ? Vec3(0) : Vec3(at[0].AsFloat(), at[1].AsFloat(), at[2].AsFloat());
        object.SetLocalPlace(place, Turn({0, entry["yaw"].Or(0.f), 0}), Vec3(entry["scale"].Or(1.f)));
        object.SetActive(entry["active"].Or(true));
    }
    if (entry.Has("layer"))
        object.SetLayer(Layers::Named(entry["layer"].AsText()));
    if (entry.Has("model"))
    {
        Model& model = object.Add<Model>();
        // With "*" one pattern entry serves many models: the last part of the path names the model
        // to show.
        model.Show(entry["model"].AsText() == "*" ? name : entry["model"].AsText());
        for (const Json& joint : entry["joints"].Elements())
            model.Joint(joint.AsText());
    }
    if (entry.Has("effect"))
        object.Add<Effect>().Show(entry["effect"].AsText());
    for (const Json& child : entry["children"].Elements())
    {
        SceneObject& made = MakeTree(child, child["name"].AsText(), &object, true);
        // The group goes to this object's own model, which is why the model is added before the
        // children. An entry with grouped children must name a model.
        if (child.Has("group"))
            object.Get<Model>()->AddGroup(made, child["group"].AsText());
    }
    AddComponents(object, entry["components"]);
    // The components just added may have brought an Animator already; a second one must not join
    // it.
    if (entry.Has("clip"))
        object.GetOrAdd<Animator>().SetClipWithoutAction(entry["clip"].AsText());
    return object;
}

SceneObject& MakeModel(const std::string& name, SceneObject* parent)
{
    SceneObject& object = World::Create(name, parent);
    object.Add<Model>().Show(name);
    if (ModelLibrary::IsPerson(name))
        object.Add<Animator>();
    return object;
}

// Only parts with an animator become objects of their own here, each with its model. They need a
// model, and size.x scales them on all axes.
SceneObject& MakeEffect(const EffectData& effect, SceneObject* parent)
{
    SceneObject& object = World::Create(effect.name, parent);
    object.Add<Effect>().Show(effect.name);
    for (const EffectPart& part : effect.parts)
        if (part.hasAnimator)
        {
            SceneObject& child = World::Create(part.model->name, &object);
            child.SetLocalPlace(part.at, Turn(part.turn), Vec3(part.size.x));
            child.Add<Model>().Show(part.model->name);
            child.Add<Animator>();
        }
    return object;
}

// Tries the template entries first, then effects, then plain models, and gives back a maker that
// builds a new object at each call, or an empty one if nothing fits.
Templates::Make Find(const std::string& path)
{
    const std::string name = LastPart(path);
    // The maker holds a reference to the entry but its own copy of the name, so the document has
    // to stay loaded.
    if (const Json& entry = EntryOf(path); !entry.IsNull())
        return [&entry, name](SceneObject* parent) -> SceneObject& { return MakeTree(entry, name, parent); };
    if (path.starts_with(EffectFolder))
    {
        const EffectData* const effect = Effects::Find(name);
        if (effect && !effect->isOfPages)
            return [effect](SceneObject* parent) -> SceneObject& { return MakeEffect(*effect, parent); };
    }
    // The folder does not limit the kind: a person, prop or piece of furniture is found under each
    // of the four.
    for (const std::string_view folder : ModelFolders)
        if (path.starts_with(folder) && !ModelLibrary::KindOf(name).model.empty())
            return [name](SceneObject* parent) -> SceneObject& { return MakeModel(name, parent); };
    return {};
}

// Registers Find while statics are set up. The comma only gives the constant a value to hold.
const bool isSource = (Templates::AddSource(Find), true);
} // namespace
