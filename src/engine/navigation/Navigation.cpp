/*
 * Builds a walkable mesh from a plan of areas and obstacles and answers questions about nearest
 * points and ways on it. Floor paints the plan onto a flat grid, MakePolygons turns the grid into
 * polygons with Recast, and Mesh hands these to Detour for searching. Build only returns a mesh;
 * the free functions ask the one last given to Use, and fail while there is none. Queries change
 * the mesh's filter and a shared buffer of points, so they must run one at a time.
 */
#include "engine/navigation/Navigation.h"

#include <DetourNavMesh.h>
#include <DetourNavMeshBuilder.h>
#include <DetourNavMeshQuery.h>
#include <Recast.h>

#include <algorithm>
#include <limits>
#include <mutex>
#include <stdexcept>

namespace
{
constexpr float Cell = 0.1f; // of the grid on which areas are painted; wider ones lose narrow places beside beds
constexpr int Square = 30;   // cells; large polygons would make people go long ways round
// Added to the kind in every other square of a chequerboard, because Recast does not join cells of
// different areas into one region. It must exceed the highest kind, 15, so that the remainder
// gives the kind back: 2 becomes 34, and 34 % 32 is 2.
constexpr uint8_t OddSquare = 32;
constexpr float Headroom = 3;   // who is farther above or below the floor does not stand on it
constexpr int LongestWay = 512; // polygons

// The number of a kind of area: its bit in every mask. A mesh may be built in the background while the game asks for masks.
uint8_t KindNumber(std::string_view kind)
{
    static std::mutex mutex;
    // Number 0 is what unpainted cells hold and what obstacles paint, so this name has to stay
    // first.
    static std::vector<std::string> kinds = {"Not Walkable"};
    const std::lock_guard lock(mutex);
    const auto found = std::ranges::find(kinds, kind);
    if (found != kinds.end())
        return uint8_t(found - kinds.begin());
    // Each kind needs its own bit in the 16-bit flags of a polygon.
    if (kinds.size() == 16)
        throw std::length_error("more than 16 kinds of areas, no room for " + std::string(kind));
    kinds.emplace_back(kind);
    return uint8_t(kinds.size() - 1);
}

template <auto Free> struct FreedBy
{
    template <class T> void operator()(T* made) const { Free(made); }
};

void Require(bool done, const char* step)
{
    if (!done)
        throw std::runtime_error(std::string("the navigation mesh cannot be built: ") + step);
}

// The floor seen from above, a kind of area in each cell.
class Floor
{
public:
    explicit Floor(const Navigation::Plan& plan)
    {
        Require(!plan.areas.empty(), "there is no area to walk on");
        Vec2 max = plan.areas[0].max;
        min = plan.areas[0].min;
        for (const Navigation::Area& area : plan.areas)
        {
            min = glm::min(min, area.min);
            max = glm::max(max, area.max);
        }
        // Leaves a border of unpainted cells around the floor. An area from 0 to 0.95 starts the
        // grid at -0.1 and gets int(10.5) + 2 = 12 cells, which reach to 1.1.
        min -= Cell;
        width = int((max.x - min.x) / Cell) + 2;
        depth = int((max.y - min.y) / Cell) + 2;
        kinds.resize(size_t(width) * depth);
        // Later areas paint over earlier ones, and obstacles over them all. Obstacles grow by the
        // radius on each side, since the mesh is for the middle of whoever walks: a width of 1
        // with radius 0.3 blocks 0.8 to either side.
        for (const Navigation::Area& area : plan.areas)
            Paint((area.min + area.max) / 2.f, (area.max - area.min) / 2.f, 0, KindNumber(area.kind));
        for (const Navigation::Obstacle& thing : plan.obstacles)
            Paint({thing.at.x, thing.at.z}, thing.size / 2.f + plan.radius, thing.yaw, 0);
    }

    uint8_t At(int x, int z) const { return kinds[size_t(z) * width + x]; }

    Vec2 min{0};
    int width = 0, depth = 0;

private:
    void Paint(Vec2 middle, Vec2 half, float yaw, uint8_t kind)
    {
        const float sine = std::sin(glm::radians(yaw)), cosine = std::cos(glm::radians(yaw));
        // Half the size of the upright box around the turned rectangle, to limit the cells that
        // are tested. Halves of 2 and 1 turned by 90 degrees reach 1 and 2.
        const Vec2 reach(
            std::abs(half.x * cosine) + std::abs(half.y * sine), std::abs(half.x * sine) + std::abs(half.y * cosine));
        const Vec2 low = glm::max((middle - reach - min) / Cell, Vec2(0)), high = (middle + reach - min) / Cell;
        for (int z = int(low.y); z < std::min(depth, int(high.y) + 1); ++z)
            for (int x = int(low.x); x < std::min(width, int(high.x) + 1); ++x)
            {
                // The middle of the cell is turned into the rectangle's own axes, where the test
                // is a plain comparison. At a yaw of 90 an offset of (1, 0) becomes (0, 1).
                const Vec2 from = min + (Vec2(x, z) + 0.5f) * Cell - middle;
                const Vec2 own(from.x * cosine - from.y * sine, from.x * sine + from.y * cosine);
                if (std::abs(own.x) <= half.x && std::abs(own.y) <= half.y)
                    kinds[size_t(z) * width + x] = kind;
            }
    }

    std::vector<uint8_t> kinds;
};

std::unique_ptr<rcPolyMesh, FreedBy<rcFreePolyMesh>> MakePolygons(const Floor& floor)
{
    rcContext context(false);
    const std::unique_ptr<rcHeightfield, FreedBy<rcFreeHeightField>> field(rcAllocHeightfield());
    const float low[] = {floor.min.x, 0, floor.min.y};
    const float high[] = {floor.min.x + floor.width * Cell, 1, floor.min.y + floor.depth * Cell};
    Require(rcCreateHeightfield(&context, *field, floor.width, floor.depth, low, high, Cell, Cell), "no memory");
    // Cells of kind 0 get no span and so become holes in the floor. The others get one span of
    // equal height, which keeps the whole floor level.
    for (int z = 0; z < floor.depth; ++z)
        for (int x = 0; x < floor.width; ++x)
            if (const uint8_t kind = floor.At(x, z))
                rcAddSpan(&context, *field, x, z, 0, 1, kind + ((x / Square + z / Square) % 2 ? OddSquare : 0), 1);

    const std::unique_ptr<rcCompactHeightfield, FreedBy<rcFreeCompactHeightfield>> open(rcAllocCompactHeightfield());
    const std::unique_ptr<rcContourSet, FreedBy<rcFreeContourSet>> outlines(rcAllocContourSet());
    std::unique_ptr<rcPolyMesh, FreedBy<rcFreePolyMesh>> polygons(rcAllocPolyMesh());
    Require(rcBuildCompactHeightfield(&context, 1, 0, *field, *open), "open floor");
    Require(rcBuildDistanceField(&context, *open), "distances");
    // Isolated regions of fewer than 4 cells are dropped, and those smaller than a full square of
    // 900 cells are merged with a neighbour of the same area where possible.
    Require(rcBuildRegions(&context, *open, 0, 4, Square * Square), "regions");
    Require(rcBuildContours(&context, *open, 1, 0, *outlines, 0), "outlines");
    // Six corners are the most that Detour takes for one polygon.
    Require(rcBuildPolyMesh(&context, *outlines, 6, *polygons), "polygons");
    Require(polygons->npolys > 0, "nothing is left of the floor");
    return polygons;
}
} // namespace

class Navigation::Mesh
{
public:
    explicit Mesh(const Plan& plan);

    // The polygon under the nearest point; 0 when there is none within reach.
    dtPolyRef Nearest(Vec3 point, float reach, AreaMask mask, Vec3& found);
    bool FindWay(Vec3 from, Vec3 to, AreaMask mask, std::vector<Vec3>& corners);

private:
    std::unique_ptr<dtNavMesh, FreedBy<dtFreeNavMesh>> polygons{dtAllocNavMesh()};
    std::unique_ptr<dtNavMeshQuery, FreedBy<dtFreeNavMeshQuery>> query{dtAllocNavMeshQuery()};
    dtQueryFilter filter;
    std::array<dtPolyRef, LongestWay> way;
};

Navigation::Mesh::Mesh(const Plan& plan)
{
    const auto made = MakePolygons(Floor(plan));
    for (int i = 0; i < made->npolys; ++i)
    {
        made->areas[i] %= OddSquare;
        // A polygon answers to the bit of its own kind and to those of the kinds it directly
        // belongs to. Kind 3 belonging to kind 1 gets 8 | 2 = 10, so a mask with either bit admits
        // it, while its cost remains that of kind 3.
        made->flags[i] = uint16_t(1 << made->areas[i]);
        for (const auto& [part, whole] : plan.belongsTo)
            if (KindNumber(part) == made->areas[i])
                made->flags[i] |= uint16_t(1 << KindNumber(whole));
    }
    for (const auto& [kind, cost] : plan.costs)
        filter.setAreaCost(KindNumber(kind), cost);

    dtNavMeshCreateParams params{};
    params.verts = made->verts;
    params.vertCount = made->nverts;
    params.polys = made->polys;
    params.polyAreas = made->areas;
    params.polyFlags = made->flags;
    params.polyCount = made->npolys;
    params.nvp = made->nvp;
    std::copy_n(made->bmin, 3, params.bmin);
    std::copy_n(made->bmax, 3, params.bmax);
    params.walkableHeight = params.walkableClimb = Headroom;
    params.cs = params.ch = Cell;
    params.buildBvTree = true;
    unsigned char* tile = nullptr;
    int size = 0;
    Require(dtCreateNavMeshData(&params, &tile, &size), "search tree");
    // With this flag the mesh takes over the tile and frees it itself.
    Require(dtStatusSucceed(polygons->init(tile, size, DT_TILE_FREE_DATA)), "search mesh");
    // Room for search nodes: 100 polygons give 264. Detour numbers nodes with 16 bits, hence the
    // upper limit.
    Require(dtStatusSucceed(query->init(polygons.get(), std::min(2 * made->npolys + 64, 65535))), "search");
}

dtPolyRef Navigation::Mesh::Nearest(Vec3 point, float reach, AreaMask mask, Vec3& found)
{
    if (std::abs(point.y) > Headroom)
        return 0;
    // The filter keeps this mask after the call, and FindWay relies on that for its own search.
    filter.setIncludeFlags(uint16_t(mask));
    const Vec3 onFloor(point.x, 0, point.z);
    for (const float around : {std::min(Cell, reach), reach}) // nearly all stand on the floor already
    {
        const Vec3 extent(around, 1, around);
        Vec3 nearest{0};
        dtPolyRef polygon = 0;
        query->findNearestPoly(&onFloor.x, &extent.x, &filter, &polygon, &nearest.x);
        // Detour searches a box, whose corners lie farther off than its sides: with a reach of 1 a
        // point at (1, 1) would be found, though it is 1.41 away.
        if (!polygon || FlatDistance(nearest, point) > around)
            continue;
        found = {nearest.x, 0, nearest.z};
        return polygon;
    }
    return 0;
}

// Returns true only for a way that arrives. If the goal cannot be reached, corners still lead to
// the nearest place that the search came to, and NavAgent walks there.
bool Navigation::Mesh::FindWay(Vec3 from, Vec3 to, AreaMask mask, std::vector<Vec3>& corners)
{
    corners.clear();
    Vec3 start, end;
    const dtPolyRef first = Nearest(from, Reach, mask, start), last = Nearest(to, Reach, mask, end);
    if (!first || !last)
        return false;
    int count = 0;
    query->findPath(first, last, &start.x, &end.x, &filter, way.data(), &count, LongestWay);
    if (count == 0)
        return false;
    const bool isComplete = way[count - 1] == last;
    // The way stops in another polygon, so the end moves to that polygon's point closest to the
    // goal.
    if (!isComplete)
        query->closestPointOnPoly(way[count - 1], &end.x, &end.x, nullptr);
    // Detour writes its corners here as consecutive floats, so Vec3 has to be three floats without
    // gaps. Being static, the buffer is shared by all meshes.
    static std::array<Vec3, LongestWay> points;
    int corner = 0;
    query->findStraightPath(&start.x, &end.x, way.data(), count, &points[0].x, nullptr, nullptr, &corner, LongestWay);
    corners.assign(points.begin(), points.begin() + corner);
    for (Vec3& point : corners)
        point.y = 0;
    if (isComplete && corner > 0)
        corners.back() = end;
    return isComplete;
}

namespace
{
std::shared_ptr<Navigation::Mesh> inUse;
}

// Throws when a step fails, and leaves the mesh in use as it is.
std::shared_ptr<Navigation::Mesh> Navigation::Build(const Plan& plan)
{
    return std::make_shared<Mesh>(plan);
}

void Navigation::Use(std::shared_ptr<Mesh> mesh)
{
    inUse = std::move(mesh);
}

AreaMask Navigation::MaskOf(std::initializer_list<std::string_view> kinds)
{
    AreaMask mask = 0;
    // A kind not heard of before gets the next number here. Numbers follow the order in which
    // kinds are first named, so a mask is valid only while the program runs. Kinds 1 and 2
    // together give 2 | 4 = 6.
    for (const std::string_view kind : kinds)
        mask |= 1u << KindNumber(kind);
    return mask;
}

bool Navigation::FindWay(Vec3 from, Vec3 to, AreaMask mask, std::vector<Vec3>& corners)
{
    // Cleared here as well, because without a mesh the caller would otherwise keep the corners of
    // an older way.
    corners.clear();
    return inUse && inUse->FindWay(from, to, mask, corners);
}

bool Navigation::HasCompletePath(Vec3 from, Vec3 to, AreaMask mask)
{
    std::vector<Vec3> corners;
    return FindWay(from, to, mask, corners);
}

float Navigation::PathLength(Vec3 from, Vec3 to, AreaMask mask)
{
    std::vector<Vec3> corners;
    // A way that ends short of the goal counts as infinitely long, although corners then holds its
    // first part.
    if (!FindWay(from, to, mask, corners))
        return std::numeric_limits<float>::infinity();
    float length = 0;
    // Measured between corners only, so the distance from the given point to the mesh is left out.
    // Corners at (0, 0, 0), (3, 0, 0) and (3, 0, 4) give 3 + 4 = 7.
    for (size_t i = 1; i < corners.size(); ++i)
        length += FlatDistance(corners[i - 1], corners[i]);
    return length;
}

bool Navigation::Nearest(Vec3 point, float reach, AreaMask mask, Vec3& found)
{
    // When the answer is false, found keeps what the caller had in it.
    return inUse && inUse->Nearest(point, reach, mask, found);
}
