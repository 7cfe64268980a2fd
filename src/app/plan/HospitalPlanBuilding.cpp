// Floors, walls and everything on the site that belongs to no piece of furniture.

#include "app/plan/HospitalPlanParts.h"
#include "engine/animation/Model.h"
#include "engine/animation/ModelLibrary.h"
#include "engine/render/ShapeSet.h"

#include <algorithm>

namespace
{
// Floors lie on each other in the plan's order, so close that no lower one shows at an edge.
constexpr float Lowest = -0.01f, Step = 0.0002f;
constexpr Vec4 Seam(-0.005f, -0.005f, 0.005f, 0.005f); // by which neighbours overlap
constexpr float LineHeight = 0.01f;
constexpr float TreeHeight = 2.75f; // of the models

struct FloorTones // of the first row whose word the name of a floor holds
{
    std::string_view word;
    Tint tone, otherTone;
};
constexpr Tint Grass{"grass"}, Asphalt{"asphalt"}, Garden{"grass", "sand", 0.45f}, Hall{"milk", "sand", 0.24f},
    Hall2{"milk", "sand", 0.36f};
constexpr FloorTones tones[] = {
    {"lawn", Grass, Grass},
    {"street", Asphalt, Asphalt},
    {"car park", Asphalt, Asphalt},
    {"ambulance bay", Asphalt, Asphalt},
    {"garden", Garden, Garden},
    {"way", {"milk", "sand", 0.08f}, {"milk", "sand", 0.15f}},
    {"lobby", Hall, Hall2},
    {"hall", Hall, Hall2},
    {"corridor", Hall, Hall2},
    {"passage", Hall, Hall2},
    {"", {"pave"}, {"pave2"}},
};

// Marks on the road. What the plan paints on walls comes with the walls.
bool PaintOf(const Json& piece, Tint& tone)
{
    const std::string& name = piece["name"].AsText();
    for (const std::string_view onWall : {"band", "strip", "rail"})
        if (name.starts_with(onWall))
            return false;
    tone = name.starts_with("footway")     ? Tint{"asphalt", "milk", 0.22f}
           : name.starts_with("emergency") ? Tint{"tomato"}
                                           : Tint{"kerb"};
    return true;
}
} // namespace

ShapeInstance HospitalPlan::Floor(Vec4 rect, float height, const Tint& tone)
{
    ShapeInstance floor{.size = {(rect.z - rect.x) / 2, 0.005f, (rect.w - rect.y) / 2, 0},
        .colour = Vec4(Palette::Colour(tone), 1),
        .light = Vec4(0),
        .kind = Shapes::Flat};
    floor.place[3] = {(rect.x + rect.z) / 2, height, (rect.y + rect.w) / 2, 1};
    return floor;
}

ShapeInstance HospitalPlan::Tiles(Vec4 rect, float height, const Tint& tone, const Tint& otherTone)
{
    ShapeInstance floor = Floor(rect, height, tone);
    floor.taper = Vec4(Palette::Colour(otherTone), 2);
    return floor;
}

void HospitalPlan::AddGround(const Json& building, SceneObject& parent)
{
    ShapeList shapes;
    std::vector<ShapeInstance>& floors = shapes[ShapeLayer::Floors];
    float height = Lowest;
    for (const Json& floor : building["floors"].Elements())
    {
        const std::string& name = floor["name"].AsText();
        const auto found = std::ranges::find_if(tones, [&](const FloorTones& row) { return name.find(row.word) != name.npos; });
        floors.push_back(Tiles(ReadRect(floor) + Seam, height += Step, found->tone, found->otherTone));
    }
    for (const Json& line : building["lines"].Elements()) // each leads from the reception to the door of its colour
        floors.push_back(Floor(ReadRect(line), LineHeight, {ModelLibrary::AccentOf(line["department"].AsText()), "milk", 0.15f}));
    for (const Json& piece : building["decor"].Elements())
        if (Tint tone; piece["model"].AsText() == "paint" && PaintOf(piece, tone))
        {
            const Vec3 at = ReadPlace(piece["at"]), half = ReadSize(piece["size"]) / 2.f;
            floors.push_back(Floor({at.x - half.x, at.z - half.z, at.x + half.x, at.z + half.z}, at.y, tone));
        }
    std::ranges::reverse(floors); // the upper ones first: what they cover need not be drawn
    World::Create("ground", &parent).Add<ShapeSet>().Set(std::move(shapes));
}

void HospitalPlan::AddWalls(const Json& walls, const std::string& name, SceneObject& parent, const std::string& accent)
{
    ShapeList shapes;
    for (const Json& wall : walls.Elements())
    {
        const Vec4 rect = ReadRect(wall);
        const float height = wall["height"].AsFloat();
        const bool isNear = height < 1; // seen by the player
        const bool isFar = height > 2;
        // Where walls share a corner the near one covers the other, and of two near ones the right.
        const float proud = isNear ? 0.03f + 0.0005f * rect.x : 0;
        const auto add = [&](float inset, float bottom, float front, float top, float back, const Tint& colour, float radius)
        {
            const Vec3 from(rect.x + inset, bottom, rect.y - front), to(rect.z - inset, top, back);
            ShapeInstance& box = shapes[ShapeLayer::Solid].emplace_back();
            box.place[3] = Vec4((from + to) / 2.f, 1);
            box.size = Vec4((to - from) / 2.f, radius);
            box.colour = Vec4(Palette::Colour(colour), 1);
            box.light = {0, 1, 0, 0};
        };
        const Tint body{"milk", accent, isNear ? 0.45f : 0.07f}, cap = isNear ? Tint{accent} : Tint{"milk"};
        const float over = 0.03f + proud;
        add(-proud, 0, proud, height, rect.w, body, 0.02f);
        add(-over, height - 0.02f, over, height + 0.1f + proud, rect.w + over, cap, 0.05f);
        if (isFar) // panel, rail and skirting
        {
            add(0.2f, 0.12f, 0.03f, 0.86f, rect.y, {"milk", accent, 0.5f}, 0.02f);
            add(0.2f, 0.84f, 0.08f, 0.93f, rect.y, {"milk"}, 0.03f);
            add(0.2f, 0, 0.07f, 0.15f, rect.y, {"milk"}, 0.03f);
        }
        ShapeInstance& shade = shapes[ShapeLayer::Shades].emplace_back();
        shade.place[3] = {(rect.x + rect.z) / 2, 0.015f, (rect.y + rect.w) / 2, 1};
        shade.size = {(rect.z - rect.x) / 2, 0.1f, (rect.w - rect.y) / 2, 0.1f};
        shade.colour = Vec4(Palette::Colour({"ink"}), 0.22f);
    }
    if (walls.Count() > 0)
        World::Create(name, &parent).Add<ShapeSet>().Set(std::move(shapes));
}

void HospitalPlan::AddDecoration(const Json& piece, SceneObject& parent, const std::string& accent)
{
    const std::string& kind = piece["model"].AsText();
    if (kind == "paint")
        return;
    SceneObject& object = Place(piece, parent);
    Model& model = object.Add<Model>();
    model.SetAccent(piece.Has("department") ? ModelLibrary::AccentOf(piece["department"].AsText()) : accent);
    const Vec3 size = ReadSize(piece["size"]), at = object.Position();
    if (kind == "tree")
    {
        const int sort = std::abs(int(at.x * 7 + at.z * 3)) % 4;
        model.Show(std::string("tree_") + "abcd"[sort]);
        object.SetLocalDegrees({0, 90.f * sort, 0});
        object.SetLocalScale(Vec3(size.y / TreeHeight));
        return;
    }
    if (!model.Show(kind))
        return;
    const Vec2 footprint = model.Footprint();
    const bool isFlat = size.y < 0.05f;
    model.SetStretch({size.x / footprint.x, isFlat ? 1 : size.y / model.Bounds().Max().y, size.z / footprint.y});
}
