#include "engine/render/ShapeBatch.h"

#include <epoxy/gl.h>

#include <cstddef>

namespace
{
struct LoadedMesh
{
    GLuint points = 0, corners = 0;
    GLsizei count = 0;
};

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

void Attribute(GLuint place, int floats, size_t stride, size_t offset, GLuint divisor)
{
    glEnableVertexAttribArray(place);
    glVertexAttribPointer(place, floats, GL_FLOAT, false, GLsizei(stride), reinterpret_cast<const void*>(offset));
    glVertexAttribDivisor(place, divisor);
}
} // namespace

void ShapeBatch::Fill(const std::vector<ShapeInstance>& shapes, float pixelsPerUnit, int finer)
{
    std::vector<std::pair<uint16_t, uint32_t>> order; // mesh, shape
    order.reserve(shapes.size());
    for (uint32_t i = 0; i < shapes.size(); ++i)
        order.emplace_back(shapes[i].kind * Meshes::Details + Meshes::DetailOf(shapes[i], pixelsPerUnit, finer), i);
    std::ranges::sort(order);
    std::vector<ShapeInstance> sorted;
    sorted.reserve(shapes.size());
    runs.clear();
    for (const auto& [mesh, shape] : order)
    {
        if (runs.empty() || runs.back().mesh != mesh)
            runs.push_back({mesh, sorted.size(), 0});
        ++runs.back().count;
        sorted.push_back(shapes[shape]);
        if (mesh == Shapes::Box * Meshes::Details) // a plain box has no edges to round
            sorted.back().size.w = 0;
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
        for (GLuint i = 0; i < 8; ++i) // place, size, colour, light, taper
            Attribute(2 + i, 4, sizeof(ShapeInstance), run.first * sizeof(ShapeInstance) + i * sizeof(Vec4), 1);
        glDrawElementsInstanced(GL_TRIANGLES, mesh.count, GL_UNSIGNED_SHORT, nullptr, GLsizei(run.count));
    }
}
