/*
 * Turns the entries of shapes.json into models that can be drawn. KindOf splits a name into a
 * model and a level; Find takes the blueprint of that model, which is parsed once per name, and
 * has Dressed turn it into ModelData for a level, an accent and a stretch. Both steps keep their
 * results in static maps and nothing is dropped from them, so the pointers handed out stay good.
 * Until Dressed resolves them, colours are names that go through slots, and later entries for a
 * slot replace earlier ones.
 */
#include "engine/animation/ModelLibrary.h"

#include "engine/Errors.h"
#include "engine/animation/ModelLevels.h"
#include "engine/assets/Assets.h"

#include <algorithm>
#include <charconv>
#include <map>
#include <memory>

namespace
{
// A model as the file has it: colours are still names, sizes hundredths.
struct Blueprint
{
    std::string name;
    bool isPerson = false, isWoman = false, canRise = false;
    std::vector<ModelJoint> joints;
    std::vector<ShapeRow> shapes;
    Anchors anchors;
    Slots own; // goes before the finish
    // Already multiplied by Hundredth, unlike the shapes and anchors beside it.
    Vec2 middle{0};
    bool isFlat = false, isRound = false, hasShade = false;
    float headScale = 1;
    std::vector<std::string> holds;
    std::string heldBy;
    float heldScale = 1;
};

const Json& File(const char* part)
{
    return Assets::Document("shapes.json")[part];
}
// A longer list can hold several vectors: "b" of a thing has six numbers, the body read from 0 and
// the size from 3.
Vec3 ReadVector(const Json& list, int first = 0)
{
    return {list[first].AsFloat(), list[first + 1].AsFloat(), list[first + 2].AsFloat()};
}

std::vector<std::string> ReadTexts(const Json& list)
{
    std::vector<std::string> texts;
    for (const Json& text : list.Elements())
        texts.push_back(text.AsText());
    return texts;
}

// A parent has to come before its children, because it is looked up among the joints read so far.
// Pivots stay in hundredths from the model's origin, while "at" is the scaled step from the
// parent: a pivot 90 high under one 60 high gives 30 hundredths.
std::vector<ModelJoint> ReadJoints(const Json& joints)
{
    std::vector<ModelJoint> read;
    // Dressed looks up a joint for each shape, so a model that lists none still gets this one, at
    // index 0.
    if (!joints.Has("root"))
        read.push_back({.name = "root", .number = JointNumber("root")});
    for (const auto& [name, json] : joints.Items())
    {
        ModelJoint& joint = read.emplace_back();
        joint.name = name;
        joint.number = JointNumber(name);
        joint.pivot = ReadVector(json["at"]);
        joint.path = json["path"].Or(name.c_str());
        if (json.Has("turn"))
            joint.turn = Turn(ReadVector(json["turn"]));
        if (!json["parent"].IsNull())
        {
            const auto parent = std::ranges::find(read, json["parent"].AsText(), &ModelJoint::name);
            joint.parent = int(parent - read.begin());
            joint.at = (joint.pivot - parent->pivot) * Hundredth;
        }
    }
    return read;
}

// The joints must be filled before this runs, since "j" is looked up among them.
void AddShapes(Blueprint& model, const Json& shapes, bool isExtra = false)
{
    for (const Json& shape : shapes.Elements())
    {
        ShapeRow& row = model.shapes.emplace_back(ReadShape(shape));
        row.isExtra = isExtra;
        // From here on the joint is a position in model.joints, held in one byte; reordering the
        // joints later would hang shapes on the wrong ones.
        if (shape.Has("j"))
            row.joint = uint8_t(std::ranges::find(model.joints, shape["j"].AsText(), &ModelJoint::name) - model.joints.begin());
    }
}

void ReadPerson(Blueprint& model, const Json& person)
{
    // All people share one skeleton. It is read once and copied into each blueprint.
    static const std::vector<ModelJoint> joints = ReadJoints(File("joints"));
    model.isPerson = model.hasShade = true;
    model.isWoman = person["woman"].Or(false);
    model.headScale = person["headScale"].Or(1.f);
    model.holds = ReadTexts(person["holds"]);
    model.joints = joints;
    // The order matters: Add replaces slots that are already there, so the person's "col" wins
    // over "base".
    model.own.Add(File("base"));
    model.own.Add(person["col"]);
    const std::vector<std::string> extras = ReadTexts(File("extras"));
    for (const Json& piece : person["pieces"].Elements())
        AddShapes(model, File("pieces")[piece.AsText()], std::ranges::find(extras, piece.AsText()) != extras.end());
}

// Serves models and props alike. Without an "up" object the anchors keep only their footprint, and
// Dressed adds no level pieces.
void ReadThing(Blueprint& model, const Json& thing)
{
    model.joints = ReadJoints(thing["joints"]);
    AddShapes(model, thing["shapes"]);
    model.own.Add(thing["slots"]);
    model.heldBy = thing["at"].Or("");
    model.heldScale = thing["scale"].Or(1.f);
    model.isFlat = thing.Has("flat");
    model.isRound = thing.Has("round");
    const Json& foot = thing["foot"];
    Anchors& anchors = model.anchors;
    if (!foot.IsNull())
        anchors.footprint = {foot[0].AsFloat(), foot[1].AsFloat()};
    if (const Json& middle = thing["origin"]; !middle.IsNull())
        model.middle = Vec2(middle[0].AsFloat(), middle[1].AsFloat()) * Hundredth;
    // Without a "foot" the footprint stays zero, and so there is no shade.
    model.hasShade = anchors.footprint.x > 0 && !thing.Has("nocontact") && !thing.Has("wall");

    const Json& up = thing["up"];
    model.canRise = up.IsObject(); // of things in the hand "up" is the name of an axis
    if (!model.canRise)
        return;
    anchors.body = ReadVector(up["b"]);
    anchors.size = ReadVector(up["b"], 3);
    anchors.crest = ReadVector(up["c"]);
    for (const Json& knob : up["k"].Elements())
        anchors.knobs.push_back(ReadVector(knob));
    anchors.roundBands = up.Has("round");
    anchors.roundCarpet = model.isRound;
    if (const Json& carpet = up["carpet"]; !carpet.IsNull())
        anchors.carpet = ReadVector(carpet);
    anchors.hangs = thing.Has("wall");
    // Shapes that wait for a level above 1 count as the model's own gains; LevelPieces learns of
    // them by this flag.
    anchors.hasOwn = std::ranges::any_of(model.shapes, [](const ShapeRow& shape) { return shape.from > 1; });
}

// Unknown names are remembered too, as blueprints without shapes, so asking again gives null
// without another search.
const Blueprint* BlueprintOf(const std::string& name)
{
    static std::map<std::string, std::unique_ptr<Blueprint>> known;
    std::unique_ptr<Blueprint>& model = known[name];
    if (model)
        return model->shapes.empty() ? nullptr : model.get();
    model = std::make_unique<Blueprint>();
    model->name = name;
    Guard("model " + name,
        [&]
        {
            // A name found in several places is taken from people first, then models, then props.
            if (const Json& person = File("people")[name]; !person.IsNull())
                ReadPerson(*model, person);
            else if (const Json& thing = File("models")[name]; !thing.IsNull())
                ReadThing(*model, thing);
            else if (const Json& prop = File("props")[name]; !prop.IsNull())
                ReadThing(*model, prop);
        });
    return model->shapes.empty() ? nullptr : model.get();
}

ModelData Dressed(const Blueprint& model, const ModelLibrary::Dress& dress)
{
    Slots slots;
    // A person's colours come from the blueprint's own slots alone; the accent of the dress does
    // not change them.
    if (!model.isPerson)
    {
        slots.Add(File("common"));
        // Three levels share a finish: 1 to 3 give index 0, 7 gives 2 and 12 gives 3. The level
        // must be at least 1.
        slots.Add(File("finish")[(dress.level - 1) / 3]);
        // Tints hold views, not copies. This one points into dress.accent, which outlives the
        // slots of this call.
        const std::string_view accent = dress.accent.empty() ? "coral" : std::string_view(dress.accent);
        slots.Set("accent", model.isFlat ? Tint{"milk", accent, 0.66f} : Tint{accent}); // rugs are paler
        slots.Set("deep", {ModelLibrary::DeepOf(accent)});
    }
    // The model's own slots are laid over the finish, so a slot named in both keeps the model's
    // colour.
    Slots own = slots;
    for (const auto& [slot, tint] : model.own.All())
        own.Set(slot, tint);

    std::vector<ShapeRow> shapes = model.shapes;
    if (dress.level > 1 && model.canRise)
        std::ranges::copy(LevelPieces(model.anchors, dress.level), std::back_inserter(shapes));
    // Erasing keeps the order, so the crest that LevelPieces puts last is still at the back when
    // the star is placed below.
    std::erase_if(shapes, [&](const ShapeRow& shape) { return shape.from > dress.level; });

    // The joints are not copied: the data points into the blueprint, which must live as long.
    ModelData data{.name = model.name, .isPerson = model.isPerson, .isWoman = model.isWoman, .joints = &model.joints};
    data.footprint = model.anchors.footprint * Hundredth * Vec2(dress.stretch.x, dress.stretch.z);
    data.middle = model.middle;
    data.isRound = model.isRound;
    data.hasShade = model.hasShade;
    data.headScale = model.headScale;
    if (model.isPerson)
    {
        data.head = data.JointOf("head");
        data.chest = data.JointOf("spine");
    }
    data.accent = own.Colour({"accent"});
    data.plain = own.Colour({"preview"});
    data.holds = model.holds;
    data.heldBy = model.heldBy;
    data.heldScale = model.heldScale;
    if (dress.level == ModelLibrary::Levels && model.canRise)
        data.star = shapes.back().at * Hundredth;
    const float foot = model.isPerson ? 0.6f : model.isFlat ? 0 : 1, edge = model.isFlat ? 0 : 1;
    // Starting the wrong way round lets the first box set both corners.
    Vec3 least(1e9f), most(-1e9f);
    for (const ShapeRow& shape : shapes)
    {
        const ShapeRow fitted = dress.stretch == Vec3(1) ? shape : Stretched(shape, dress.stretch);
        data.shapes.push_back(MakeShape(fitted, model.joints[fitted.joint].pivot, own, foot, edge));
        const Box box = BoundsOf(fitted);
        least = glm::min(least, box.Min());
        most = glm::max(most, box.Max());
    }
    data.bounds = {(least + most) / 2.f * Hundredth, (most - least) * Hundredth};
    return data;
}
} // namespace

ModelLibrary::Kind ModelLibrary::KindOf(const std::string& name)
{
    if (IsPerson(name) || File("props").Has(name))
        return {name};
    std::string model;
    // There is no break, so if several beginnings match, the last one in the list counts.
    for (const auto& [beginning, exception] : File("names").Items()) // those that the rule would get wrong
        if (name.starts_with(beginning))
            model = exception.AsText();
    // With models "sofa" and "sofa_long", the name "sofa_long_03" takes the longer one and leaves
    // "_03" for the level.
    if (model.empty())
        for (const auto& [candidate, shapes] : File("models").Items())
            if (name.starts_with(candidate) && candidate.size() > model.size())
                model = candidate;
    int level = 1;
    // An exception may name a model longer than the name itself, and substr throws for a start
    // past the end.
    const std::string_view rest = std::string_view(name).substr(std::min(model.size(), name.size()));
    // "_07" gives 7, "_00" is raised to 1 and "_45" lowered to 12. A rest of any other form leaves
    // level 1.
    if (rest.size() == 3 && rest[0] == '_' && std::isdigit(rest[1]) && std::isdigit(rest[2]))
        level = std::clamp((rest[1] - '0') * 10 + rest[2] - '0', 1, Levels);
    return {model, level};
}

const ModelData* ModelLibrary::Find(const std::string& model, const Dress& dress)
{
    const Blueprint* const blueprint = BlueprintOf(model);
    if (!blueprint)
        return nullptr;
    using Key = std::tuple<const Blueprint*, int, std::string, float, float, float>;
    // Stretches are compared exactly, and an empty accent has an entry apart from "coral", though
    // both look the same.
    static std::map<Key, std::unique_ptr<const ModelData>> wardrobe;
    std::unique_ptr<const ModelData>& data =
        wardrobe[{blueprint, dress.level, dress.accent, dress.stretch.x, dress.stretch.y, dress.stretch.z}];
    if (!data)
        data = std::make_unique<ModelData>(Dressed(*blueprint, dress));
    return data.get();
}

bool ModelLibrary::IsPerson(const std::string& model)
{
    return File("people").Has(model);
}

// The reference is to the loaded document or to a static, never to the argument, so a temporary
// may be passed.
const std::string& ModelLibrary::AccentOf(const std::string& department)
{
    static const std::string teal = "teal";
    const Json& accent = File("departments")[department];
    return accent.IsText() ? accent.AsText() : teal;
}

// An accent without a deep colour comes back as it is, and the view then lives only as long as the
// caller's text.
std::string_view ModelLibrary::DeepOf(std::string_view accent)
{
    const Json& deep = File("deep")[accent];
    return deep.IsText() ? deep.AsText() : accent;
}
