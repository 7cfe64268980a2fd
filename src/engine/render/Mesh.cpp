/*
 * Builds the triangle meshes of the unit shapes and chooses how fine a mesh a shape needs on the
 * screen. Rounded solids come from rows of points turned round an axis, rings and arcs from a
 * tube, and outlined shapes from a plate cut into triangles. They all pass through one builder,
 * which merges equal points, drops empty triangles and turns the others outwards, so the code that
 * makes a shape need not care which way round it lists corners. The detail chosen at the end is an
 * index into the tables in Make.
 */
#include "engine/render/Mesh.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace
{
constexpr float pi = std::numbers::pi_v<float>;

// Points round an edge share a core and differ only in their normals. Judged by the core alone,
// the triangles between them would have no area.
Vec3 Sample(const MeshPoint& point)
{
    return point.core + 0.3f * point.normal;
} // where it lies on a shape of middling size

class Builder
{
public:
    // Gives back the number of an equal point if there is one. Points with the same core but
    // clearly different normals stay apart, which keeps sharp edges sharp. Numbers have 16 bits,
    // so a mesh may hold 65536 points at most. The search goes through all points, which suits
    // only small meshes.
    uint16_t Add(const MeshPoint& point)
    {
        for (size_t i = 0; i < mesh.points.size(); ++i)
            if (glm::distance(mesh.points[i].core, point.core) + glm::distance(mesh.points[i].normal, point.normal) < 1e-4f)
                return uint16_t(i);
        mesh.points.push_back(point);
        return uint16_t(mesh.points.size() - 1);
    }

    void Triangle(uint16_t a, uint16_t b, uint16_t c)
    {
        const MeshPoint &pa = mesh.points[a], &pb = mesh.points[b], &pc = mesh.points[c];
        const Vec3 across = glm::cross(Sample(pb) - Sample(pa), Sample(pc) - Sample(pa));
        // Where a ring shrinks to one point, as at the pole of a ball, one half of each quad is
        // empty and is left out here.
        if (glm::length(across) < 1e-6f)
            return;
        // The normals tell where outside is. If the corners run the other way, the last two change
        // places.
        const bool outside = glm::dot(across, pa.normal + pb.normal + pc.normal) > 0;
        mesh.corners.insert(mesh.corners.end(), {a, outside ? b : c, outside ? c : b});
    }

    // The corners must go round the quad, in either direction, since it is split from a to c.
    void Quad(uint16_t a, uint16_t b, uint16_t c, uint16_t d)
    {
        Triangle(a, b, c);
        Triangle(a, c, d);
    }

    // Works for a convex rim: six points give four triangles, and fewer than three give none.
    void Fan(const std::vector<uint16_t>& rim)
    {
        for (size_t i = 2; i < rim.size(); ++i)
            Triangle(rim[0], rim[i - 1], rim[i]);
    }

    Mesh mesh;
};

// One upright line of the lathe, seen from above: where its cores lie, and which way it faces.
struct Column
{
    Vec2 core, out;
};
struct Row
{
    float core, rise; // rise: from -90 degrees, down, to 90, up
};

// Balls, capsules, cylinders and boxes are turned on a lathe; they differ in what stands between the rounded edges.
Mesh Lathe(const std::vector<Column>& columns, const std::vector<Row>& rows)
{
    Builder builder;
    std::vector<uint16_t> below, first;
    for (const Row& row : rows)
    {
        std::vector<uint16_t> ring;
        // At a rise of -90 the normal points straight down and the column's direction drops out;
        // at 0 it points straight out.
        const float flat = std::cos(glm::radians(row.rise)), up = std::sin(glm::radians(row.rise));
        for (const Column& column : columns)
            ring.push_back(
                builder.Add({{column.core.x, row.core, column.core.y}, {flat * column.out.x, up, flat * column.out.y}}));
        // The first row has nothing below it to join. In the others, next wraps round to 0 and
        // closes the ring.
        for (size_t i = 0, next = 1; !below.empty() && i < ring.size(); ++i, next = (i + 1) % ring.size())
            builder.Quad(below[i], ring[i], ring[next], below[next]);
        if (first.empty())
            first = ring;
        below = std::move(ring);
    }
    // Closes both ends. Where the last ring is a single point, the fan comes out empty.
    builder.Fan(first);
    builder.Fan(below);
    // A member is not moved out by itself on return; without this the mesh would be copied.
    return std::move(builder.mesh);
}

// With a core of 0 all roundness comes from the normals, as for balls and capsules; with 1 the
// cores form the rim of a cylinder. The half step puts the first of six columns at 30 degrees.
std::vector<Column> Round(int sides, float core)
{
    std::vector<Column> columns;
    for (int i = 0; i < sides; ++i)
    {
        const float turn = 2 * pi * (i + 0.5f) / sides;
        const Vec2 out(std::cos(turn), std::sin(turn));
        columns.push_back({core * out, out});
    }
    return columns;
}

// Each corner gets steps + 1 columns with one core, while their normals swing through a quarter
// turn: two steps face 0, 45 and 90 degrees. Steps must be above 0, as it divides.
std::vector<Column> Square(int steps)
{
    std::vector<Column> columns;
    for (int corner = 0; corner < 4; ++corner)
        for (int i = 0; i <= steps; ++i)
        {
            const float turn = pi / 2 * (corner + float(i) / steps);
            const Vec2 core(corner == 0 || corner == 3 ? 1 : -1, corner < 2 ? 1 : -1);
            columns.push_back({core, {std::cos(turn), std::sin(turn)}});
        }
    return columns;
}

// The lower end rises from -90 to 0 and the upper from 0 to 90. The two rows with a rise of 0 have
// different cores, and the band between them is the straight side. Steps must be above 0.
std::vector<Row> Edges(int steps) // of the lower and the upper end
{
    std::vector<Row> rows;
    for (int i = 0; i <= steps; ++i)
        rows.push_back({-1, 90.f * i / steps - 90});
    for (int i = 0; i <= steps; ++i)
        rows.push_back({1, 90.f * i / steps});
    return rows;
}

// Each face has normals of its own, so no points are shared across edges: 24 points and 12
// triangles.
Mesh PlainBox()
{
    Builder builder;
    for (int axis = 0; axis < 3; ++axis)
        for (const float side : {-1.f, 1.f})
        {
            uint16_t corners[4];
            for (int i = 0; i < 4; ++i)
            {
                Vec3 core, normal(0);
                core[axis] = normal[axis] = side;
                core[(axis + 1) % 3] = i == 0 || i == 3 ? -1 : 1;
                core[(axis + 2) % 3] = i < 2 ? -1 : 1;
                corners[i] = builder.Add({core, normal});
            }
            builder.Quad(corners[0], corners[1], corners[2], corners[3]);
        }
    return std::move(builder.mesh);
}

// All cores lie in the middle. Three rings make rows at -90, -30, 30 and 90 degrees.
Mesh Ball(int sides, int rings)
{
    std::vector<Row> rows;
    for (int i = 0; i <= rings; ++i)
        rows.push_back({0, 180.f * i / rings - 90});
    return Lathe(Round(sides, 0), rows);
}

// A ring lies, an arc is the upper half of a standing one.
Mesh Torus(bool lying, int sides, int around)
{
    Builder builder;
    const auto at = [&](int i, int k)
    {
        const float turn = pi * (lying ? 2 : 1) * i / sides, tube = 2 * pi * k / around;
        const Vec3 core(std::cos(turn), std::sin(turn), 0), normal = std::cos(tube) * core + Vec3(0, 0, std::sin(tube));
        // Swapping y and z lays the ring down. That mirrors it as well, which Triangle makes up
        // for by looking at the normals.
        return builder.Add(lying ? MeshPoint{{core.x, 0, core.y}, {normal.x, normal.z, normal.y}} : MeshPoint{core, normal});
    };
    // After a full turn, at(sides, k) comes out almost equal to at(0, k), and Add joins the two,
    // so a ring has no seam.
    for (int i = 0; i < sides; ++i)
        for (int k = 0; k < around; ++k)
            builder.Quad(at(i, k), at(i + 1, k), at(i + 1, k + 1), at(i, k + 1));
    return std::move(builder.mesh);
}

// Twice the area of the triangle between the two, positive when b lies counterclockwise from a.
float Cross(Vec2 a, Vec2 b)
{
    return a.x * b.y - a.y * b.x;
}

// Cuts a corner off again and again until nothing is left.
void FillOutline(Builder& builder, const std::vector<Vec2>& points, const std::vector<uint16_t>& corners)
{
    std::vector<size_t> left(points.size());
    for (size_t i = 0; i < left.size(); ++i)
        left[i] = i;
    // Counts the tries in a row that cut nothing. After a whole round of them the loop gives up,
    // so an outline that crosses itself cannot hold it forever.
    for (size_t i = 0, misses = 0; left.size() > 2 && misses < left.size();)
    {
        const size_t count = left.size(), a = left[i % count], b = left[(i + 1) % count], c = left[(i + 2) % count];
        const Vec2 pa = points[a], pb = points[b], pc = points[c];
        // The corner at b can go if it bends outwards and no other point that is left lies in the
        // triangle or on its border. This relies on points that run counterclockwise.
        const bool free =
            Cross(pb - pa, pc - pa) > 0 && std::ranges::none_of(left,
                                               [&](size_t other)
                                               {
                                                   const Vec2 p = points[other];
                                                   return other != a && other != b && other != c && Cross(pb - pa, p - pa) >= 0 &&
                                                          Cross(pc - pb, p - pb) >= 0 && Cross(pa - pc, p - pc) >= 0;
                                               });
        if (free)
        {
            builder.Triangle(corners[a], corners[b], corners[c]);
            left.erase(left.begin() + (i + 1) % count);
        }
        misses = free ? 0 : misses + 1;
        // After a cut the same place is tried again with its new neighbour; the remainder keeps it
        // inside the shortened list.
        i = free ? i % left.size() : i + 1;
    }
}

// Hearts, stars and the like are cut out of a standing plate: front, edge, back.
Mesh Plate(std::vector<Vec2> points)
{
    // Twice the area, with a sign for the direction: a unit square gives 2 when it runs
    // counterclockwise and -2 otherwise. Both FillOutline and the outward normals below need the
    // first.
    float area = 0;
    for (size_t i = 0; i < points.size(); ++i)
        area += Cross(points[i], points[(i + 1) % points.size()]);
    if (area < 0)
        std::ranges::reverse(points);
    const size_t count = points.size();
    Builder builder;
    for (const float side : {1.f, -1.f})
    {
        std::vector<uint16_t> face;
        for (const Vec2 point : points)
            face.push_back(builder.Add({{point, side}, {0, 0, side}}));
        FillOutline(builder, points, face);
    }
    for (size_t i = 0; i < count; ++i)
    {
        const auto outwards = [&](size_t at) { // between the two sides that meet there
            const auto side = [&](size_t from)
            {
                // A quarter turn to the right of the way along points outwards, as the outline
                // runs counterclockwise. Two equal points in a row would leave no direction to
                // normalize.
                const Vec2 along = glm::normalize(points[(from + 1) % count] - points[from % count]);
                return Vec2(along.y, -along.x);
            };
            // Adding count - 1 steps back one side without going below 0. The tiny addition keeps
            // the sum from being zero where the outline turns straight back.
            return Vec3(glm::normalize(side(at) + side(at + count - 1) + 1e-5f), 0);
        };
        const size_t next = (i + 1) % count;
        // Their normals differ from those of the faces, so the rim stays sharp, while neighbouring
        // quads share points and look smooth.
        builder.Quad(builder.Add({{points[i], 1}, outwards(i)}), builder.Add({{points[next], 1}, outwards(next)}),
            builder.Add({{points[next], -1}, outwards(next)}), builder.Add({{points[i], -1}, outwards(i)}));
    }
    return std::move(builder.mesh);
}

Mesh Sheet()
{
    Builder builder;
    uint16_t corners[4];
    for (int i = 0; i < 4; ++i)
        corners[i] = builder.Add({{i == 0 || i == 3 ? -1 : 1, 0, i < 2 ? -1 : 1}, {0, 1, 0}});
    builder.Quad(corners[0], corners[1], corners[2], corners[3]);
    return std::move(builder.mesh);
}

// A box is as round as its broadest side: a thin band must not stick out of the head that it lies round.
float RoundingOf(const ShapeInstance& box)
{
    const Vec3 edge = glm::min(Vec3(box.size), box.size.w);
    // The sum without the largest and the smallest is the middle one: edges of 0.5, 0.1 and 0.5
    // give 0.5, so one thin side does not make the box coarse.
    return edge.x + edge.y + edge.z - std::max({edge.x, edge.y, edge.z}) - std::min({edge.x, edge.y, edge.z});
}

// Up to the next of a few widths that double, so that a belt has as many sides as what it lies round; else it would sink into it.
float RoundedUp(float radius)
{
    constexpr float Between = 0.4f; // the widths that belong together
    // Radii of 0.5 and 0.7 both become 0.8, while 0.4 stays as it is.
    return Between * std::exp2(std::ceil(std::log2(radius / Between)));
}
} // namespace

Mesh Meshes::Make(ShapeKind kind, int detail)
{
    if (detail == Double && kind == Shapes::Box)
        return PlainBox();
    if (detail == Double && kind == Shapes::Cylinder)
        return Lathe(Round(6, 1), {{-1, 0}, {1, 0}});
    // Indexed by detail, with the last entry for Double. boxSteps needs none, since that box has
    // been returned above.
    constexpr int cylinderSides[Details] = {6, 8, 12, 18, 24, 32, 40, 6}, boxSteps[Details] = {0, 1, 2, 3, 4, 5, 6};
    constexpr int capsuleSides[Details] = {5, 8, 12, 16, 20, 24, 28, 5}, capsuleSteps[Details] = {1, 2, 3, 4, 5, 6, 7, 1};
    constexpr int ballSides[Details] = {4, 5, 6, 8, 12, 20, 28, 6}, ballRings[Details] = {2, 3, 4, 6, 8, 12, 18, 3};
    constexpr int tubeSides[Details] = {3, 4, 5, 6, 8, 10, 12, 3};
    switch (kind)
    {
    case Shapes::Box:
        // Detail 0 has no steps, and Square and Edges would divide by them.
        return detail == 0 ? PlainBox() : Lathe(Square(boxSteps[detail]), Edges(boxSteps[detail]));
    case Shapes::Cylinder:
        return Lathe(Round(cylinderSides[detail], 1), Edges(detail < 3 ? 1 : detail - 1));
    case Shapes::Capsule:
        return Lathe(Round(capsuleSides[detail], 0), Edges(capsuleSteps[detail]));
    case Shapes::Ball:
        return Ball(ballSides[detail], ballRings[detail]);
    case Shapes::Ring:
        return Torus(true, cylinderSides[detail], tubeSides[detail]);
    case Shapes::Arc:
        // An arc makes only half a turn, so half the sides keep it as smooth as a ring.
        return Torus(false, cylinderSides[detail] / 2, tubeSides[detail]);
    case Shapes::Flat:
        return Sheet();
    default:
        return Plate(Shapes::OutlineOf(kind));
    }
}

int Meshes::DetailOf(const ShapeInstance& shape, float pixelsPerUnit, int finer)
{
    // Make gives these kinds the same mesh at any detail. A kind that comes in several details
    // must therefore stand before Flat.
    if (shape.kind >= Shapes::Flat)
        return 0;
    // The longest axis counts, so a shape stretched one way is judged by its largest scale.
    const float scale = std::max({glm::length(shape.place[0]), glm::length(shape.place[1]), glm::length(shape.place[2])});
    // Only a ball is round along y too; in the others y is a length and says nothing about how
    // many sides show.
    const float radius = std::max({shape.size.x, shape.kind == Shapes::Ball ? shape.size.y : 0, shape.size.z});
    const auto step = [&](std::initializer_list<float> limits, float size)
    {
        const float pixels = pixelsPerUnit * scale * size;
        // One step for each limit reached: a ball of radius 0.5 at 20 pixels a unit has 10 pixels,
        // passes 2.5, 5 and 8, and gets detail 3. Finest is the cap, which keeps Double out of
        // reach. Nothing holds the lower end, so finer must not be negative.
        const int reached = int(std::ranges::count_if(limits, [&](float limit) { return pixels >= limit; }));
        return std::min(reached + finer, Finest);
    };
    switch (shape.kind)
    {
    case Shapes::Box:
        return step({1.5f, 3.5f, 15}, RoundingOf(shape));
    case Shapes::Capsule:
        return step({8}, radius);
    case Shapes::Ball:
        return step({2.5f, 5, 8, 17, 45}, radius);
    default:
        return step({7, 16, 45, 80, 140}, RoundedUp(radius));
    }
}
