/*
 * Translates the hospital's plan into the input for the walking mesh: areas with their costs, and
 * boxes that block them. HospitalNavigation fills in the areas, then lets a Cutter append
 * obstacles for the building and for each department in turn. Everything lies on the ground, so a
 * Vec2 holds x and z and heights are 0.
 */
#include "app/plan/HospitalNavigation.h"

#include <algorithm>

namespace
{
Vec2 Corner(const Json& rect, int first) // a rectangle is x1, z1, x2, z2
{
    return {rect[first].AsFloat(), rect[first + 1].AsFloat()};
}

class Cutter
{
public:
    explicit Cutter(Navigation::Plan& plan) : plan(plan) {}

    void CutWalls(const Json& place)
    {
        for (const Json& wall : place["walls"].Elements())
        {
            // A wall [2, 0, 6, 1] becomes a box centred on (4, 0, 0.5) with the size (4, 1).
            const Vec2 min = Corner(wall["rect"], 0), max = Corner(wall["rect"], 2), middle = (min + max) / 2.f;
            plan.obstacles.push_back({{middle.x, 0, middle.y}, max - min});
        }
    }

    // Solid may be a list: then only those parts stand in the way, given as the thing itself sees them.
    void CutThing(const Json& thing, bool isSolidUnlessTold)
    {
        const Json& solid = thing["solid"];
        for (const Json& part : solid.Elements())
        {
            const Vec2 min = Corner(part, 0), max = Corner(part, 2), middle = (min + max) / 2.f;
            // The part's centre turns with the thing before the thing's place is added. With a
            // thing at x 10, z 5 and no yaw, the part [1, -1, 3, 1] blocks a 2 by 2 box around x
            // 12, z 5.
            const Vec3 at = PlaceOf(thing) + Turn({0, thing["yaw"].Or(0.f), 0}) * Vec3(middle.x, 0, middle.y);
            plan.obstacles.push_back({at, max - min, thing["yaw"].Or(0.f)});
        }
        // A list has been dealt with above, and an empty one blocks nothing. Otherwise "solid"
        // decides, or the caller's default where the plan is silent.
        if (solid.IsList() || !solid.Or(isSolidUnlessTold))
            return;
        // Pieces have their own place and yaw but share the size of the whole.
        if (thing.Has("pieces"))
            for (const Json& piece : thing["pieces"].Elements())
                CutWhole(piece, thing["size"]);
        else
            CutWhole(thing, thing["size"]);
    }

private:
    static Vec3 PlaceOf(const Json& thing) { return {thing["at"][0].AsFloat(), 0, thing["at"][2].AsFloat()}; }
    void CutWhole(const Json& thing, const Json& size)
    {
        plan.obstacles.push_back({PlaceOf(thing), {size[0].AsFloat(), size[1].AsFloat()}, thing["yaw"].Or(0.f)});
    }

    // Held by reference, so the plan must outlive the Cutter.
    Navigation::Plan& plan;
};
} // namespace

Navigation::Plan HospitalNavigation(const Json& hospital)
{
    const Json& navigation = hospital["navigation"];
    Navigation::Plan plan;
    plan.radius = navigation["radius"].AsFloat();
    plan.belongsTo = {{"waiting", "Walkable"}};
    for (const auto& [kind, cost] : navigation["cost"].Items())
        plan.costs.emplace_back(kind, cost.AsFloat());
    for (const Json& area : navigation["areas"].Elements())
        plan.areas.push_back({Corner(area["rect"], 0), Corner(area["rect"], 2), area["area"].AsText()});

    Cutter cutter(plan);
    cutter.CutWalls(hospital["building"]);
    // Decoration can be walked through unless its entry says it is solid; furniture and devices
    // block unless told otherwise.
    for (const Json& thing : hospital["building"]["decor"].Elements())
        cutter.CutThing(thing, false);
    for (const Json& department : hospital["departments"].Elements())
    {
        cutter.CutWalls(department);
        for (const Json& piece : department["furniture"].Elements())
            if (!piece.Has("on")) // what hangs on a wall or stands on a desk is in nobody's way
                cutter.CutThing(piece, true);
        for (const Json& thing : department["unlocked"]["decor"].Elements())
            cutter.CutThing(thing, false);
        if (department.Has("device"))
            cutter.CutThing(department["device"], true);
    }
    return plan;
}
