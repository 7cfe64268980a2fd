/*
 * Paints a scene in two passes that share the same filled batches. The first draws the solid
 * shapes from the sun into a depth map, the second draws the layers from the eye and looks up that
 * map. Opaque layers come first and write depths; shades and glass are blended over them
 * afterwards. Shaders, batches and the map are statics made at first use and kept between calls.
 */
#include "engine/render/WorldPainter.h"

#include "engine/assets/Assets.h"
#include "engine/render/Shader.h"
#include "engine/render/ShapeShaders.h"

#include <epoxy/gl.h>

namespace
{
constexpr float SunDepth = 60, ViewDepth = 100; // units before and behind the middle of the view

const Shader& ForShapes()
{
    static const Shader shader("shapes", ShapeShaders::corners, ShapeShaders::pixels);
    return shader;
}
const Shader& ForShades()
{
    static const Shader shader("shades", ShapeShaders::shadeCorners, ShapeShaders::shadePixels);
    return shader;
}
const Shader& ForSun()
{
    static const Shader shader("sun", ShapeShaders::sunCorners, ShapeShaders::sunPixels);
    return shader;
}

// What the sun must see so that every piece of floor in view knows its shadow.
View SunOver(const View& view, Vec3 toSun)
{
    View sun = View::From(toSun, view.centre, Vec2(1));
    const Vec3 along = view.right * view.half.x;
    // The stretch of floor that fills half the height of the view. If the flat part of up has
    // length 0.5 and half.y is 10, it is 20 units long. The 0.04 keeps it finite when the view
    // runs level with the floor.
    const Vec3 away = Vec3(view.up.x, 0, view.up.z) *
                      (view.half.y / std::max(glm::dot(Vec2(view.up.x, view.up.z), Vec2(view.up.x, view.up.z)), 0.04f));
    // Adding the absolute shares of both stretches on each axis of the sun encloses all four
    // corners of the floor in view, with 2 units to spare.
    sun.half = Vec2(std::abs(glm::dot(sun.right, along)) + std::abs(glm::dot(sun.right, away)),
                   std::abs(glm::dot(sun.up, along)) + std::abs(glm::dot(sun.up, away))) +
               2.f;
    return sun;
}
} // namespace

void WorldPainter::Paint(const Scene& scene, const Surface& into)
{
    static Surface shadows(Surface::Kind::Depth);
    static ShapeBatch batches[5], casters;
    const int shadowSize = int(Assets::Document("shapes.json")["look"]["shadowMap"].Or(2048.f));
    const float blur = Assets::Document("shapes.json")["look"]["shadowBlur"].Or(1.8f) / shadowSize;
    const float pixelsPerUnit = into.Size().y / scene.view.half.y / 4;
    for (int layer = 0; layer < 5; ++layer)
        batches[layer].Fill(scene.shapes.layers[layer], pixelsPerUnit, scene.finer);

    glEnable(GL_DEPTH_TEST);
    glEnable(GL_CULL_FACE);
    glFrontFace(GL_CW); // the world is left-handed
    // Has to come before the clearing below, as glClear leaves depths alone while the mask is off.
    glDepthMask(true);
    glDisable(GL_BLEND);

    const View sun = SunOver(scene.view, scene.toSun);
    const Mat4 sunClip = sun.ToClip(SunDepth);
    shadows.Resize(glm::ivec2(shadowSize));
    shadows.Begin();
    glClear(GL_DEPTH_BUFFER_BIT);
    glEnable(GL_POLYGON_OFFSET_FILL);
    // Pushes the stored depths a little away from the sun, so that a lit face does not shade
    // itself.
    glPolygonOffset(1.5f, 2);
    ForSun().Use();
    ForSun().Set("view", sunClip);
    batches[size_t(ShapeLayer::Solid)].Draw();
    glDisable(GL_POLYGON_OFFSET_FILL);

    into.Begin();
    glClearColor(scene.background.r * scene.background.a, scene.background.g * scene.background.a,
        scene.background.b * scene.background.a, scene.background.a);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    // Alpha has its own factors so that it adds up to the true cover: half-clear glass over an
    // empty background leaves 0.5, where the factors of the colours would leave 0.25.
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    const Mat4 clip = scene.view.ToClip(ViewDepth);
    const auto useShapes = [&]
    {
        const Shader& shader = ForShapes();
        shader.Use();
        shader.Set("view", clip);
        shader.Set("sunView", sunClip);
        shader.Set("ground", scene.ground);
        shader.Set("toEye", scene.view.toEye);
        shader.Set("toSun", scene.toSun);
        shader.Set("blur", blur);
        glActiveTexture(GL_TEXTURE0);
        glBindTexture(GL_TEXTURE_2D, shadows.Depths());
    };
    useShapes();
    for (const ShapeLayer layer : {ShapeLayer::Floors, ShapeLayer::Solid, ShapeLayer::Toys})
        batches[size_t(layer)].Draw();
    glEnable(GL_BLEND);
    // See-through shapes are still hidden by solid ones, but do not hide each other.
    glDepthMask(false);
    ForShades().Use();
    ForShades().Set("view", clip);
    batches[size_t(ShapeLayer::Shades)].Draw();
    // The shades have put their own shader in place, so that of the shapes must be set again.
    useShapes();
    batches[size_t(ShapeLayer::Glass)].Draw();
    glDepthMask(true);
    glDisable(GL_BLEND);
}
