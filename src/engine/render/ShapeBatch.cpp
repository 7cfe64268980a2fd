/*
 * Turns lists of shapes into instanced draws. Fill and FillDoubles choose a mesh for each shape
 * and leave mesh and index pairs in an Order; Load sorts these, copies the shapes into one buffer
 * and notes a run for each mesh; Draw then needs one call per run. Meshes are made on first use
 * and shared by all batches. The contents stay until the next fill, so a batch can be drawn
 * several times.
 */
#include "engine/render/ShapeBatch.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <cstddef>

namespace
{
struct LoadedMesh
{
    GLuint points = 0, corners = 0;
    GLsizei count = 0;
};

// The number is kind * Details + detail, so division and remainder give both back. A count of 0
// marks a mesh not made yet. The reference holds only until a later call makes the list grow.
const LoadedMesh& Loaded(size_t number)
{
    static std::vector<LoadedMesh> all;
    if (number >= all.size())
        all.resize(number + 1);
    LoadedMesh& mesh = all[number];
    if (mesh.count == 0)
    {
        const Mesh made = Meshes::Make(ShapeKind(number / Meshes::Details), int(number % Meshes::Details));
        mesh.count = GLsizei(made.corners.size());
        glGenBuffers(1, &mesh.points);
        glGenBuffers(1, &mesh.corners);
        glBindBuffer(GL_ARRAY_BUFFER, mesh.points);
        glBufferData(GL_ARRAY_BUFFER, made.points.size() * sizeof(MeshPoint), made.points.data(), GL_STATIC_DRAW);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, mesh.corners);
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, made.corners.size() * sizeof(uint16_t), made.corners.data(), GL_STATIC_DRAW);
    }
    return mesh;
}

// The offset counts in the buffer bound to GL_ARRAY_BUFFER at this moment, so that has to be bound
// first. Divisor 0 steps with each corner, 1 with each instance.
void Attribute(GLuint place, int floats, size_t stride, size_t offset, GLuint divisor)
{
    glEnableVertexAttribArray(place);
    glVertexAttribPointer(place, floats, GL_FLOAT, false, GLsizei(stride), reinterpret_cast<const void*>(offset));
    glVertexAttribDivisor(place, divisor);
}
} // namespace

void ShapeBatch::Fill(const std::vector<ShapeInstance>& shapes, float pixelsPerUnit, int finer)
{
    Order order;
    order.reserve(shapes.size());
    for (uint32_t i = 0; i < shapes.size(); ++i)
        order.emplace_back(shapes[i].kind * Meshes::Details + Meshes::DetailOf(shapes[i], pixelsPerUnit, finer), i);
    Load(shapes, order);
}

bool ShapeBatch::ThrowsShadow(const ShapeInstance& shape)
{
    constexpr float longEnough = 0.26f, wideEnough = 0.1f;
    const Mat4& place = shape.place;
    const Vec3 size = 2.f * Vec3(shape.size) * Vec3(glm::length(place[0]), glm::length(place[1]), glm::length(place[2]));
    const float longest = std::max({size.x, size.y, size.z}), shortest = std::min({size.x, size.y, size.z});
    // The sum without longest and shortest is the middle extent. A plate of 0.3 x 0.2 x 0.01
    // throws a shadow, a rod of 1 x 0.05 x 0.05 does not.
    return longest > longEnough && size.x + size.y + size.z - longest - shortest > wideEnough;
}

void ShapeBatch::FillDoubles(const std::vector<ShapeInstance>& shapes)
{
    // With half sizes of 0.5, 0.4 and 0.3 the limit is 0.075, so an edge of 0.1 counts as rounded.
    const auto isRounded = [](const ShapeInstance& shape) { // heads and the like, whose corners would show
        return shape.kind == Shapes::Box && shape.size.w > 0.25f * std::min({shape.size.x, shape.size.y, shape.size.z});
    };
    Order order;
    for (uint32_t i = 0; i < shapes.size(); ++i)
        if (ThrowsShadow(shapes[i]))
            order.emplace_back(shapes[i].kind * Meshes::Details + (isRounded(shapes[i]) ? 1 : Meshes::Double), i);
    Load(shapes, order);
}

void ShapeBatch::Load(const std::vector<ShapeInstance>& shapes, Order& order)
{
    runs.clear();
    if (order.empty())
        return;
    // Brings equal meshes together; within one mesh the shapes keep their given order, since the
    // index decides ties.
    std::ranges::sort(order);
    // One scratch list for all batches, kept to reuse its memory. It is free again once the upload
    // below is done.
    static std::vector<ShapeInstance> sorted;
    sorted.clear();
    for (const auto& [mesh, shape] : order)
    {
        // Meshes 3, 3, 7 give the runs {3, 0, 2} and {7, 2, 1}.
        if (runs.empty() || runs.back().mesh != mesh)
            runs.push_back({mesh, sorted.size(), 0});
        ++runs.back().count;
        ShapeInstance& loaded = sorted.emplace_back(shapes[shape]);
        const size_t detail = mesh % Meshes::Details;
        const bool isRound = loaded.kind >= Shapes::Capsule && loaded.kind < Shapes::Flat; // all of it, not its edges alone
        // An edge of 0.2 on a larger box takes 0.05 off each half size; w itself stays as it is.
        if (detail == Meshes::Double && !isRound) // inside the rounded edges, which would else stand in its shadow
            loaded.size -= Vec4(Vec3(0.25f * std::min({loaded.size.w, loaded.size.x, loaded.size.y, loaded.size.z})), 0);
        if (loaded.kind >= Shapes::Flat ||
            (!isRound && (detail == Meshes::Double || (detail == 0 && loaded.kind == Shapes::Box))))
            loaded.size.w = 0; // nothing to round
        // Turning one axis round makes the determinant positive again, so the triangles keep the
        // winding set in Renderer::Open.
        if (glm::determinant(glm::mat3(loaded.place)) < 0)
            loaded.place[0] *= -1; // mirrored shapes look the same from both sides, but not their triangles
    }
    if (!buffer)
        glGenBuffers(1, &buffer);
    glBindBuffer(GL_ARRAY_BUFFER, buffer);
    glBufferData(GL_ARRAY_BUFFER, sorted.size() * sizeof(ShapeInstance), sorted.data(), GL_STREAM_DRAW);
}

void ShapeBatch::Draw() const
{
    for (const Run& run : runs)
    {
        const LoadedMesh& mesh = Loaded(run.mesh);
        glBindBuffer(GL_ARRAY_BUFFER, mesh.points);
        Attribute(0, 3, sizeof(MeshPoint), offsetof(MeshPoint, core), 0);
        Attribute(1, 3, sizeof(MeshPoint), offsetof(MeshPoint, normal), 0);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, mesh.corners);
        glBindBuffer(GL_ARRAY_BUFFER, buffer);
        // Places 2 to 9 have to match the layout in ShapeShaders, where the matrix alone takes
        // four. OpenGL 3.3 cannot start at a later instance, so run.first goes into the offset.
        for (GLuint i = 0; i < 8; ++i) // place, size, colour, light, taper
            Attribute(2 + i, 4, sizeof(ShapeInstance), run.first * sizeof(ShapeInstance) + i * sizeof(Vec4), 1);
        glDrawElementsInstanced(GL_TRIANGLES, mesh.count, GL_UNSIGNED_SHORT, nullptr, GLsizei(run.count));
    }
}
