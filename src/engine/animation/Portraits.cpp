/*
 * Builds pictures from recipes: Make chooses between a bust, a set, a thing and a model, gathers
 * the shapes and then sets the part of the view to show. The direction to the eye comes first,
 * since the frame is measured across it: ExtentOf projects the shapes on the view's right and up,
 * using ReachAlong for each shape. Middles and half heights are therefore in the coordinates of
 * the view, not of the world.
 */
#include "engine/animation/Portraits.h"

#include "engine/Errors.h"
#include "engine/animation/Figure.h"
#include "engine/animation/ModelLibrary.h"
#include "engine/assets/Assets.h"
#include "engine/render/View.h"

#include <algorithm>

namespace
{
const Json& File(const char* part)
{
    return Assets::Document("icons.json")[part];
}
Vec3 ReadVector(const Json& list, int first = 0)
{
    return {list[first].AsFloat(), list[first + 1].AsFloat(), list[first + 2].AsFloat()};
}
// A direction of length 1, with the pitch in degrees: 0 looks level from the -z side, 90 straight
// down.
Vec3 EyeAt(float pitch)
{
    return {0, std::sin(glm::radians(pitch)), -std::cos(glm::radians(pitch))};
}

Mat4 Standing(Vec3 at, float yaw, float size = 1)
{
    return PlaceMatrix(at, Turn({0, yaw, 0}), Vec3(size));
}

void AddThing(ShapeList& shapes, const std::string& name, const Mat4& place)
{
    for (const Json& shape : File("things")[name]["shapes"].Elements())
    {
        // The empty slots mean that colours here are names of the palette, not "accent" or "trim".
        const ModelShape made = MakeShape(ReadShape(shape, Shapes::NamedOfIcons), Vec3(0), Slots(), 0, 1);
        ShapeInstance& drawn = shapes[made.layer].emplace_back(made.drawn);
        // The shape's place within the thing applies first, then the thing's place in the picture,
        // so the order must stay.
        drawn.place = place * drawn.place;
    }
}

void AddModel(ShapeList& shapes, const Portraits::Subject& subject, const Mat4& place)
{
    const ModelLibrary::Kind kind = ModelLibrary::KindOf(subject.model);
    // The higher level wins: a name ending in "_03" with a subject of level 1 is shown at level 3.
    const ModelData* const model = ModelLibrary::Find(kind.model, {std::max(subject.level, kind.level), subject.accent});
    if (!model)
        return Errors::Report("no model " + subject.model + " for a picture, it stays away");
    const Figure figure = Figure::At(*model, RestPose(*model), place, nullptr, Vec3(0));
    figure.AddTo(shapes);
    figure.AddShade(shapes, place);
}

// Half the height of the view, so that the shapes fill their share of it.
void Fit(Renderer::Portrait& portrait, float fill, float aspect)
{
    const View view = View::From(portrait.toEye, Vec3(0), Vec2(1));
    const Rect extent = ExtentOf(portrait.shapes, view.right, view.up);
    portrait.middle = extent.Middle();
    // The width is turned into the height it needs. An extent 2 wide and 1 high with aspect 1 and
    // fill 0.8 gives 2 / 2 / 0.8 = 1.25.
    portrait.halfHeight = std::max(extent.size.y, extent.size.x / aspect) / 2 / fill;
}

// From the chest to the top of the hat, the arms a little off the body.
void MakeBust(Renderer::Portrait& portrait, const std::string& name)
{
    const Json& camera = File("cameras")["bust"];
    const ModelData& person = *ModelLibrary::Find(name);
    portrait.toEye = EyeAt(camera["pitch"].AsFloat());
    Pose pose = RestPose(person);
    pose[person.JointOf("lArm")].turn = Turn({0, 0, -9});
    pose[person.JointOf("rArm")].turn = Turn({0, 0, 9});
    JointPlace& head = pose[person.head];
    head.turn = Turn({camera["headTurn"].AsFloat(), 0, 0});
    // The model data carries headScale only as a number, so whoever poses a person has to apply it
    // to the head.
    head.size *= person.headScale;
    // EyeAt puts the eye on the -z side; the half turn swings the figure's +z side towards it.
    Figure figure = Figure::At(person, pose, Standing(Vec3(0), 180 + camera["turn"].AsFloat()), nullptr, portrait.toEye);
    figure.showsExtras = false;
    figure.AddTo(portrait.shapes);

    const View view = View::From(portrait.toEye, Vec3(0), Vec2(1));
    const Rect extent = ExtentOf(portrait.shapes, view.right, view.up);
    // Seen from above, heights look shorter, so the cut is projected on the view's up like the
    // extent it is compared with.
    const float bottom = camera["from"].AsFloat() * Hundredth * view.up.y;
    const float ears = 0.52f * person.headScale; // pigtails and wings may be cut
    const float height = std::max({extent.Max().y - bottom, 0.62f, ears}) * 1.03f;
    // The top is fixed 0.015 above the figure, and extra height goes downwards. A top of 1.8 and a
    // bottom of 1.0 give a height of 0.824, a middle of 1.403 and a frame from 0.991 to 1.815.
    portrait.middle = {0, extent.Max().y + 0.015f - height / 2};
    portrait.halfHeight = height / 2;
}

// Things and people on a round base in the colour of their department.
void MakeSet(Renderer::Portrait& portrait, const std::string& name, float aspect)
{
    const Json& set = File("sets")[name];
    const Json& camera = File("cameras")["set"];
    // A set without "acc" uses its own name as the department.
    const std::string& accent = ModelLibrary::AccentOf(set["acc"].Or(name.c_str()));
    portrait.toEye = EyeAt(set["pitch"].Or(camera["pitch"].AsFloat()));
    ShapeList& shapes = portrait.shapes;
    if (set.Has("r"))
    {
        // "r" is a radius in whole units and shapes take full sizes in hundredths, hence 200: a
        // radius of 2 gives 400 wide and, with 0.86, 344 deep. The pale disc ends at height 0; the
        // one in the full accent lies 8 lower and shows as a rim.
        const Vec3 extent(200 * set["r"].AsFloat(), 10, 200 * set["r"].AsFloat() * set["deep"].Or(0.86f));
        for (const ShapeRow& row :
            {ShapeRow{.kind = Shapes::Cylinder, .at = {0, -5, 0}, .size = extent, .radius = 3, .colour = {"milk", accent, 0.32f}},
                ShapeRow{.kind = Shapes::Cylinder, .at = {0, -13, 0}, .size = extent, .radius = 4, .colour = {accent}}})
            shapes[ShapeLayer::Solid].push_back(MakeShape(row, Vec3(0), Slots(), 0, 0).drawn);
    }
    for (const Json& thing : set["things"].Elements())
    {
        // A thing is a list: name, three numbers of place, yaw, size. Names among the icons' own
        // things go before models.
        const std::string& what = thing[0].AsText();
        const Mat4 place = Standing(ReadVector(thing, 1), thing[4].AsFloat(), thing[5].AsFloat());
        if (File("things").Has(what))
            AddThing(shapes, what, place);
        else
            AddModel(shapes, {what, 1, accent}, place);
    }
    // A person is a list too: name, place, yaw, clip and the moment in the clip at which the pose
    // is taken.
    for (const Json& json : set["people"].Elements())
    {
        const ModelData& person = *ModelLibrary::Find(json[0].AsText());
        const ClipData* const clip = Clips::Named(json[5].AsText());
        const Mat4 place = Standing(ReadVector(json, 1), json[4].AsFloat(), 2);
        Pose pose = PoseAt(person, clip, json[6].AsFloat(), RestPose(person));
        pose[person.head].size *= person.headScale;
        Figure figure = Figure::At(person, std::move(pose), place, clip, portrait.toEye);
        figure.AddTo(shapes);
        figure.AddHeld(shapes, clip);
        figure.AddShade(shapes, place);
    }
    // A set may fix its frame by "view", as middle x, middle y and half height; otherwise it is
    // fitted to the shapes.
    if (const Json& view = set["view"]; view.IsNull())
        Fit(portrait, camera["fit"].AsFloat(), aspect);
    else
    {
        portrait.middle = {view[0].AsFloat(), view[1].AsFloat()};
        portrait.halfHeight = view[2].AsFloat();
    }
}
} // namespace

std::optional<Renderer::Portrait> Portraits::Make(const Json& recipe, const Subject* own, float aspect)
{
    Renderer::Portrait portrait;
    portrait.shapes.isCloseUp = true;
    portrait.toSun = ReadVector(File("cameras")["light"]);
    // The caller's subject counts only for recipes with a "row"; others keep the model they name.
    const bool isOwn = own && recipe.Has("row");
    const std::string model = isOwn ? own->model : recipe["person"].Or(recipe["model"].Or("").c_str());
    if (ModelLibrary::IsPerson(model))
        MakeBust(portrait, model);
    else if (recipe.Has("set"))
        MakeSet(portrait, recipe["set"].AsText(), aspect);
    else if (const bool isThing = model.empty(); !isThing || recipe.Has("thing"))
    {
        const Json& camera = File("cameras")[isThing ? "thing" : "piece"];
        // A thing's entry, or the recipe of a model, may override the camera's pitch and turn; the
        // fit is the camera's alone.
        const Json& special = isThing ? File("things")[recipe["thing"].AsText()] : recipe;
        const auto number = [&](const char* name) { return special[name].Or(camera[name].AsFloat()); };
        portrait.toEye = EyeAt(number("pitch"));
        const Mat4 place = Standing(Vec3(0), 180 + number("turn"));
        if (isThing)
            AddThing(portrait.shapes, recipe["thing"].AsText(), place);
        else
            AddModel(portrait.shapes, isOwn ? *own : Subject{model}, place);
        Fit(portrait, camera["fit"].AsFloat(), aspect);
    }
    else
        return std::nullopt;
    return portrait;
}

namespace
{
// How far a shape reaches from its middle along a direction.
float ReachAlong(const ShapeInstance& shape, Vec3 direction)
{
    const Vec3 half(shape.size);
    // Multiplying by the transpose takes the direction into the shape's space, scale included, so
    // the results below are already in the units of the picture.
    const Vec3 along = glm::transpose(glm::mat3(shape.place)) * direction; // as the shape itself sees it
    const Vec3 parts = glm::abs(along) * half;
    // Rounding cannot exceed the smallest half size.
    const float radius = std::min(shape.size.w, std::min({half.x, half.y, half.z}));
    if (shape.kind >= Shapes::FirstOutline)
    {
        float most = 0;
        // The farthest point of the flat outline counts; its thickness along z is added after the
        // loop.
        for (const Vec2 point : Shapes::OutlineOf(shape.kind))
            most = std::max(most, point.x * along.x * half.x + point.y * along.y * half.y);
        return most + parts.z;
    }
    if (shape.kind == Shapes::Ball)
        return glm::length(parts);
    // A ball of this radius swept along y: the ball reaches equally in all directions, the rest
    // only as far as the direction follows y.
    if (shape.kind == Shapes::Capsule)
        return glm::length(along) * radius + std::abs(along.y) * (half.y - radius);
    // A smaller box with a ball at its corners: half sizes of 0.5 and a radius of 0.1 reach 0.4 +
    // 0.1 = 0.5 along x.
    if (shape.kind == Shapes::Box)
        return glm::dot(glm::abs(along), half - radius) + glm::length(along) * radius;
    // What is left is measured as an upright cylinder, a disc across x and z plus half the height.
    // Rounded edges are not taken off.
    return glm::length(Vec2(parts.x, parts.z)) + parts.y;
}
} // namespace

Rect ExtentOf(const ShapeList& shapes, Vec3 right, Vec3 up)
{
    Vec2 least(1e9f), most(-1e9f);
    for (const ShapeLayer layer : {ShapeLayer::Solid, ShapeLayer::Toys, ShapeLayer::Glass})
        for (const ShapeInstance& shape : shapes.layers[size_t(layer)])
        {
            const Vec3 at(shape.place[3]);
            // Both directions are measured apart, because an outline need not reach equally far to
            // each side.
            least =
                glm::min(least, Vec2(glm::dot(at, right) - ReachAlong(shape, -right), glm::dot(at, up) - ReachAlong(shape, -up)));
            most = glm::max(most, Vec2(glm::dot(at, right) + ReachAlong(shape, right), glm::dot(at, up) + ReachAlong(shape, up)));
        }
    return {least, most - least};
}
