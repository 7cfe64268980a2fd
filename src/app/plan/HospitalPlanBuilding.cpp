// Floors, walls and everything on the site that belongs to no piece of furniture.

#include "app/plan/HospitalPlanParts.h"
#include "engine/animation/Figure.h"
#include "engine/animation/Model.h"
#include "engine/animation/ModelLibrary.h"
#include "engine/assets/Assets.h"
#include "engine/render/ShapeSet.h"

#include <algorithm>
#include <random>

using namespace HospitalPlan;

namespace
{
// Floors lie on each other in the plan's order, so close that no lower one shows at an edge.
constexpr float Lowest = -0.014f, Step = 0.0002f;
constexpr Vec4 Seam(-0.005f, -0.005f, 0.005f, 0.005f); // by which neighbours overlap
constexpr float MarkHeight = 0.004f, LineHeight = 0.01f;
constexpr float KerbWidth = 0.22f, KerbHeight = 0.1f;
constexpr std::string_view Patterns[] = {"squares", "slabs", "boards", "stripes"}; // the shader counts them from 2

Vec2 ReadPair(const Json& list, int first = 0)
{
    return list.IsNull() ? Vec2(0) : Vec2(list[first].AsFloat(), list[first + 1].AsFloat());
}

ShapeInstance Block(Vec3 from, Vec3 to, const Tint& colour, float radius, float glow = 0)
{
    ShapeInstance box{
        .size = Vec4((to - from) / 2.f, radius), .colour = Vec4(Palette::Colour(colour), 1), .light = {glow, 1, 0, 0}};
    box.place[3] = Vec4((from + to) / 2.f, 1);
    return box;
}

// Paint: one rectangle, or "count" of them a "step" apart.
void AddMarks(const Json& marks, std::vector<ShapeInstance>& floors)
{
    for (int i = 0; i < marks["count"].Or(1); ++i)
    {
        const Vec2 way = ReadPair(marks["step"]) * float(i);
        ShapeInstance& mark = floors.emplace_back(Floor(ReadRect(marks) + Vec4(way, way), MarkHeight, marks["surface"].AsText()));
        mark.place *= glm::mat4_cast(Turn({0, marks["yaw"].Or(0.f), 0}));
    }
}

// Along corners x, z, x, z ... that lie straight behind or beside each other.
void AddKerb(const Json& corners, std::vector<ShapeInstance>& into)
{
    for (int i = 0; i + 3 < int(corners.Count()); i += 2)
    {
        const Vec2 a = ReadPair(corners, i), b = ReadPair(corners, i + 2);
        const Vec2 from = glm::min(a, b) - KerbWidth / 2, to = glm::max(a, b) + KerbWidth / 2;
        into.push_back(Block({from.x, -KerbHeight, from.y}, {to.x, KerbHeight, to.y}, {"kerb"}, 0.04f));
        into.back().light.y = 0;
    }
}

// Striped paper above a panel, between two posts that carry the outline of the side walls up to the cap.
void DressFarWall(Vec4 rect, float height, const std::string& accent, std::vector<ShapeInstance>& into)
{
    constexpr float Post = 0.3f, Stripe = 0.3f, Panel = 0.86f;
    const auto add = [&](float left, float right, float bottom, float top, float proud, const Tint& colour, float glow) {
        into.push_back(Block({left, bottom, rect.y - proud}, {right, top, rect.y + 0.01f}, colour, proud / 3, glow));
    };
    const float left = rect.x + Post, right = rect.z - Post;
    const int stripes = int((right - left) / Stripe / 2);
    for (int i = 0; i < stripes; ++i)
    {
        const float middle = glm::mix(left, right, (float(i) + 0.5f) / float(stripes));
        add(middle - Stripe / 2, middle + Stripe / 2, Panel, height, 0.006f, {"milk", accent, 0.26f}, 0.45f);
    }
    add(left, right, 0.12f, Panel, 0.03f, {"milk", accent, 0.62f}, 0.3f);
    add(left, right, Panel - 0.02f, Panel + 0.07f, 0.08f, {"milk"}, 0.3f);
    add(left, right, 0, 0.15f, 0.07f, {"milk"}, 0.3f);
    add(rect.x, left, 0, height, 0.04f + 0.0005f * rect.x, {accent}, 0.2f);
    add(right, rect.z, 0, height, 0.04f + 0.0005f * rect.x, {accent}, 0.2f);
}
} // namespace

ShapeInstance HospitalPlan::Floor(Vec4 rect, float height, const std::string& surface, const std::string& accent)
{
    const Json& look = Assets::Document("hospital.json")["surfaces"][surface];
    Slots slots;
    slots.Set("accent", {accent});
    ShapeInstance floor{.size = {(rect.z - rect.x) / 2, 0.005f, (rect.w - rect.y) / 2, 0},
        .colour = Vec4(slots.Colour(Palette::ReadTint(look["tone"])), 1),
        .light = Vec4(0),
        .kind = Shapes::Flat};
    floor.place[3] = {(rect.x + rect.z) / 2, height, (rect.y + rect.w) / 2, 1};
    if (const auto pattern = std::ranges::find(Patterns, look["pattern"].Or("")); pattern != std::end(Patterns))
        floor.taper = Vec4(slots.Colour(Palette::ReadTint(look["second"])), 2 + (pattern - Patterns));
    return floor;
}

void HospitalPlan::AddGround(const Json& building, SceneObject& parent)
{
    ShapeList shapes;
    std::vector<ShapeInstance>& floors = shapes[ShapeLayer::Floors];
    float height = Lowest;
    for (const Json& floor : building["floors"].Elements())
        floors.push_back(Floor(ReadRect(floor) + Seam, height += Step, floor["surface"].AsText()));
    for (const Json& marks : building["marks"].Elements())
        AddMarks(marks, floors);
    for (const Json& line : building["lines"].Elements()) // each leads from the reception to the door of its colour
        floors.push_back(Floor(ReadRect(line), LineHeight, "line", ModelLibrary::AccentOf(line["department"].AsText())));
    std::ranges::reverse(floors); // the upper ones first: what they cover need not be drawn
    for (const Json& kerb : building["kerbs"].Elements())
        AddKerb(kerb, shapes[ShapeLayer::Solid]);
    World::Create("ground", &parent).Add<ShapeSet>().Set(std::move(shapes));
}

void HospitalPlan::AddWalls(const Json& walls, const std::string& name, SceneObject& parent, const std::string& accent)
{
    ShapeList shapes;
    std::vector<ShapeInstance>& solid = shapes[ShapeLayer::Solid];
    for (const Json& wall : walls.Elements())
    {
        const Vec4 rect = ReadRect(wall);
        const float height = wall["height"].AsFloat();
        const bool isNear = height < 1; // seen by the player
        const bool isFar = height > 1.6f;
        // Where walls share a corner the near one covers the other, and of two alike the right.
        const float proud = (isNear ? 0.03f : 0.015f) + 0.0005f * rect.x, over = 0.02f + proud;
        solid.push_back(Block({rect.x - proud, 0, rect.y - (isFar ? 0 : proud)}, {rect.z + proud, height, rect.w},
            {"milk", accent, isFar ? 0.12f : 0.42f}, 0.02f, isFar ? 0.45f : 0.2f));
        solid.push_back(Block({rect.x - over, height - 0.02f, rect.y - over - (isFar ? 0.04f : 0)},
            {rect.z + over, height + 0.1f + proud, rect.w + over}, {accent}, 0.05f));
        if (isFar)
            DressFarWall(rect, height, accent, solid);
        ShapeInstance& shade = shapes[ShapeLayer::Shades].emplace_back();
        shade.place[3] = {(rect.x + rect.z) / 2, 0.015f, (rect.y + rect.w) / 2, 1};
        shade.size = {(rect.z - rect.x) / 2, 0.1f, (rect.w - rect.y) / 2, 0.1f};
        shade.colour = Vec4(Palette::Colour({"ink"}), 0.22f);
    }
    if (walls.Count() > 0)
        World::Create(name, &parent).Add<ShapeSet>().Set(std::move(shapes));
}

// Stretched to its "size", unless it has its own.
void HospitalPlan::AddDecoration(const Json& piece, SceneObject& parent, const std::string& accent)
{
    SceneObject& object = Place(piece, parent);
    Model& model = object.Add<Model>();
    model.SetAccent(piece.Has("department") ? ModelLibrary::AccentOf(piece["department"].AsText()) : accent);
    if (!model.Show(piece["model"].AsText()))
        return;
    if (piece.Has("effect"))
        World::Create("effect", &object).Add<Effect>().Show(piece["effect"].AsText());
    const Vec3 size = ReadSize(piece["size"]);
    const Vec2 footprint = model.Footprint();
    const bool isFlat = size.y < 0.05f;
    if (piece.Has("scale"))
        object.SetLocalScale(Vec3(piece["scale"].AsFloat()));
    else
        model.SetStretch({size.x / footprint.x, isFlat ? 1 : size.y / model.Bounds().Max().y, size.z / footprint.y});
}

// One object for the whole row: what stands in it costs nothing while it is not seen. Its "models" take turns; with "scatter"
// each stands a little aside, turned and of a size of its own.
void HospitalPlan::AddScenery(const Json& row, SceneObject& parent)
{
    const Vec2 from = ReadPair(row["from"]), step = ReadPair(row["step"]);
    const float scatter = row["scatter"].Or(0.f);
    std::minstd_rand generator(uint32_t(std::abs(from.x * 131 + from.y * 977)) + 1); // the same at every start
    const auto chance = [&] { return scatter > 0 ? float(generator() % 2001) / 1000 - 1 : 0; };
    ShapeList shapes;
    for (int i = 0; i < row["count"].Or(1); ++i)
    {
        const std::string& name = row["models"][i % row["models"].Count()].AsText();
        const ModelData* const model = ModelLibrary::Find(name, {.accent = row["accent"].Or("teal")});
        if (!model)
            return Errors::Report("no model " + name + " for the scenery, its row stays away");
        const Vec2 at = from + step * float(i) + scatter * Vec2{chance(), chance()};
        const float yaw = row["yaw"].Or(180.f) + 50 * chance(), size = row["scale"].Or(1.f) * (1 + 0.16f * chance());
        const Mat4 place = PlaceMatrix({at.x, 0, at.y}, Turn({0, yaw, 0}), Vec3(size));
        const Figure figure = Figure::At(*model, RestPose(*model), place, nullptr, Vec3(0));
        figure.AddTo(shapes);
        figure.AddShade(shapes, place);
    }
    World::Create("scenery", &parent).Add<ShapeSet>().Set(std::move(shapes));
}
