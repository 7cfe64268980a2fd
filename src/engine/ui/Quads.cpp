/*
 * Gathers quads and draws them in as few calls as their order allows. Add cuts the list into runs
 * that share a program and a texture, and Draw uploads the whole list and draws each run as
 * instances of one four-cornered strip. The corner program carries each pixel into the shape's own
 * lengths, where the pixel programs work out how much of it is covered. Colours are multiplied by
 * their opaqueness before blending. Draw needs a current graphics context and leaves the batch
 * empty.
 */
#include "engine/ui/Quads.h"

#include "engine/render/Shader.h"

#include <epoxy/gl.h>

#include <cstddef>
#include <string>

namespace
{
// The places 0 to 6 must match the calls of Attribute in Draw. Corner numbers 0 to 3 give (0,0),
// (1,0), (0,1) and (1,1), so an area at (10, 20) of size (30, 40) has its corner 3 at (40, 60).
// "pixel" is the length of one pixel in the shape's measure, which keeps soft edges one pixel wide
// at any scale. The colour runs from below at -reach.y to above at +reach.y.
const char* const Corners = R"(
    layout(location = 0) in vec4 area;  layout(location = 1) in vec4 toShape; layout(location = 2) in vec4 place;
    layout(location = 3) in vec4 shape; layout(location = 4) in vec4 above;   layout(location = 5) in vec4 below;
    layout(location = 6) in float sort;
    uniform vec2 screen;
    out vec2 at; out vec4 colour;
    flat out vec2 reach; flat out vec4 form; flat out int kind; flat out float pixel;
    void main()
    {
        vec2 corner = area.xy + area.zw * vec2(gl_VertexID & 1, gl_VertexID >> 1);
        at = mat2(toShape.xy, toShape.zw) * (corner - place.xy);
        reach = place.zw;
        form = shape;
        kind = int(sort);
        pixel = length(toShape.xy);
        colour = mix(below, above, at.y / reach.y / 2. + 0.5);
        gl_Position = vec4(corner / screen * 2. - 1., 0, 1);
    })";

// A processor works through every branch of a program for every pixel, so what is quite unlike has a program of its own.
const std::string FromBox = R"(
    in vec2 at; in vec4 colour;
    flat in vec2 reach; flat in vec4 form; flat in int kind; flat in float pixel;
    out vec4 result;

    float FromBox(float radius) // below 0 inside
    {
        vec2 q = abs(at) - reach + radius;
        return length(max(q, 0.)) + min(max(q.x, q.y), 0.) - radius;
    }
)";

// "Inside" is how much of the pixel the shape covers.
const char* const ShapePixels = R"(
    void main()
    {
        vec4 paint = vec4(colour.rgb * colour.a, colour.a);
        float inside;
        if (kind == 3)
        {
            float d = length(at) - reach.x, beforeEnd = form.y * at.y - form.z * at.x;
            inside = 0.5 + min(min(-d, d + form.x), form.y >= 0. ? min(at.x, beforeEnd) : max(at.x, beforeEnd)) / pixel;
        }
        else if (kind == 5)
            inside = 0.5 - (abs(at.x) - reach.x * (at.y / reach.y + 1.) / 2.) / pixel * 2. * reach.y / length(vec2(reach.x, 2. * reach.y));
        else
        {
            float d = FromBox(form.x);
            inside = 0.5 - d / pixel;
            if (kind == 2)
                inside = min(inside, 0.5 + (d + form.y) / pixel);
            else if (kind == 4)
                inside = 1. - smoothstep(-form.y, form.y, d);
            else if (kind == 6)
                inside = 0.5 + d / pixel;
        }
        result = paint * clamp(inside, 0., 1.);
    })";

// Here form holds two opposite corners of the part of the texture, and the middle of the shape
// reads the middle of that part. The tint is multiplied by its opaqueness, so the blending takes
// the texels as multiplied already.
const char* const PicturePixels = R"(
    uniform sampler2D picture;
    void main()
    {
        vec4 paint = texture(picture, mix(form.xy, form.zw, at / reach / 2. + 0.5)) * vec4(colour.rgb * colour.a, colour.a);
        result = paint * clamp(0.5 - FromBox(0.) / pixel, 0., 1.);
    })";

// Fills the area without measuring any distance, so its edges are not softened. Half opaque red
// leaves as (0.5, 0, 0, 0.5).
const char* const PlainPixels = R"(
    in vec4 colour;
    out vec4 result;
    void main() { result = vec4(colour.rgb * colour.a, colour.a); })";

// Reads from the buffer bound at the time of the call. Four bytes are a colour and arrive as 0 to
// 1; the single byte of the kind must stay a whole number, so 3 arrives as 3. The divisor makes a
// value advance once a quad instead of once a corner.
void Attribute(GLuint place, int count, GLenum kind, size_t offset)
{
    glEnableVertexAttribArray(place);
    glVertexAttribPointer(
        place, count, kind, kind == GL_UNSIGNED_BYTE && count == 4, sizeof(Quad), reinterpret_cast<void*>(offset));
    glVertexAttribDivisor(place, 1);
}
} // namespace

Quad::Paint Quad::Pack(const Colour& colour)
{
    const Vec4 bytes = glm::round(glm::clamp(colour.AsVector(), 0.f, 1.f) * 255.f);
    return {static_cast<unsigned char>(bytes.r), static_cast<unsigned char>(bytes.g), static_cast<unsigned char>(bytes.b),
        static_cast<unsigned char>(bytes.a)};
}

void QuadBatch::Add(const std::vector<Quad>& more)
{
    for (const Quad& quad : more)
    {
        const bool isPlain = quad.kind == Quad::Plain;
        // Only neighbours are joined, since later quads must blend over earlier ones. Shapes with
        // the textures 0, 0, 5, 0 make three runs, which start at 0, 2 and 3.
        if (runs.empty() || runs.back().isPlain != isPlain || runs.back().texture != quad.texture)
            runs.push_back({quads.size(), isPlain, quad.texture});
        quads.push_back(quad);
    }
}

void QuadBatch::Draw(Vec2 screen)
{
    // Built at the first call, when a context must exist, and kept for all batches.
    static const Shader plain("plain surfaces", Corners, PlainPixels), shapes("shapes of pages", Corners, FromBox + ShapePixels),
        pictures("pictures of pages", Corners, FromBox + PicturePixels);
    static const GLuint buffer = []
    {
        GLuint made = 0;
        glGenBuffers(1, &made);
        return made;
    }();
    for (const Shader* program : {&plain, &shapes, &pictures})
    {
        // A uniform belongs to its program, so each of the three needs the screen size, which may
        // have changed since the last call.
        program->Use();
        program->Set("screen", screen);
    }
    // Order alone decides what covers what.
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glActiveTexture(GL_TEXTURE0);
    glBindBuffer(GL_ARRAY_BUFFER, buffer);
    glBufferData(GL_ARRAY_BUFFER, quads.size() * sizeof(Quad), quads.data(), GL_STREAM_DRAW);
    for (size_t i = 0; i < runs.size(); ++i)
    {
        const size_t start = runs[i].first * sizeof(Quad), end = i + 1 < runs.size() ? runs[i + 1].first : quads.size();
        // Instances are counted from 0 in each call, so the attributes are moved to the first quad
        // of the run instead.
        Attribute(0, 4, GL_FLOAT, start + offsetof(Quad, area));
        Attribute(1, 4, GL_FLOAT, start + offsetof(Quad, toShape));
        // Reads four numbers, middle and half together, so the two must stay neighbours in Quad.
        Attribute(2, 4, GL_FLOAT, start + offsetof(Quad, middle));
        Attribute(3, 4, GL_FLOAT, start + offsetof(Quad, form));
        Attribute(4, 4, GL_UNSIGNED_BYTE, start + offsetof(Quad, top));
        Attribute(5, 4, GL_UNSIGNED_BYTE, start + offsetof(Quad, bottom));
        Attribute(6, 1, GL_UNSIGNED_BYTE, start + offsetof(Quad, kind));
        (runs[i].isPlain ? plain : runs[i].texture ? pictures : shapes).Use();
        if (runs[i].texture)
            glBindTexture(GL_TEXTURE_2D, runs[i].texture);
        glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, GLsizei(end - runs[i].first));
    }
    glDisable(GL_BLEND);
    quads.clear();
    runs.clear();
}
