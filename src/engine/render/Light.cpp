/*
 * Draws shapes lit by a sun, with shadows read from a depth map. A SunMap is first drawn from the
 * sun's side with a view such as Over gives; its other methods work with the view of that last
 * drawing. DrawLit then hands the map and the light to the shaders through Use and draws layer by
 * layer, opaque ones before blended ones. DrawLitScene runs the whole chain for a single scene, at
 * double size, and halves the result.
 */
#include "engine/render/Light.h"

#include "engine/render/ShapeShaders.h"

#include <epoxy/gl.h>

namespace
{
constexpr float SunDepth = 60;          // units before and behind the middle of what the sun sees
constexpr float ShadowBlur = 0.03f;     // units
constexpr float ShadowDistance = 0.05f; // units before a surface, where its shadow is read

void Use(const Shader& shader, const View& view, glm::ivec2 size, const Light& light)
{
    const Mat4 toWorld = FromPixels(view, size);
    shader.Use();
    shader.Set("view", view.ToClip(ViewDepth));
    shader.Set("toWorld", toWorld);
    shader.Set("toEye", view.toEye);
    shader.Set("toSun", light.toSun);
    shader.Set("toGloss", glm::normalize(light.toSun + view.toEye));
    shader.Set("ground", light.ground);
    // Leads from a pixel and its depth through the world into the shadow map in one step.
    const Mat4 toShadows = light.shadows->FromWorld();
    shader.Set("toShadows", toShadows * toWorld);
    shader.Set("aside", ShadowDistance * glm::mat3(toShadows));
    shader.Set("blur", light.shadows->Blur());
    shader.Read("shadows", 0, light.shadows->Depths());
    if (!light.movingShadows)
        return;
    // As both maps look along the same axes, scale and offset are enough, and the shader needs no
    // second matrix.
    const Mat4 fromOther = light.movingShadows->FromWorld() * glm::inverse(toShadows); // the same sun: no turn between them
    shader.Set("movingScale", Vec3(fromOther[0][0], fromOther[1][1], fromOther[2][2]));
    shader.Set("movingOffset", Vec3(fromOther[3]));
    shader.Set("movingBlur", light.movingShadows->Blur());
    shader.Read("movingShadows", 1, light.movingShadows->Depths());
}
} // namespace

View SunMap::Over(const View& view, Vec3 toSun, float ground, float margin)
{
    // Seen almost from the side, what stands in the middle of the view is far before the floor there.
    const Vec3 floor = view.centre + view.toEye * ((ground - view.centre.y) / std::max(view.toEye.y, 0.5f));
    View sun = View::From(toSun, floor, Vec2(1));
    const Vec2 away(view.up.x, view.up.z);
    // How far half the view's height stretches over the floor. If up has a length of 0.5 along the
    // floor, 10 units become 20. The 0.04 limits the stretch to five times.
    const Vec2 far = away * view.half.y / std::max(glm::dot(away, away), 0.04f);
    const Vec3 side = view.right * view.half.x, depth(far.x, 0, far.y);
    // The stretch of floor is a slanted shape for the sun, so the shares of both its directions
    // are added up to get a box that holds it.
    sun.half = glm::abs(Vec2(glm::dot(sun.right, side), glm::dot(sun.up, side))) +
               glm::abs(Vec2(glm::dot(sun.right, depth), glm::dot(sun.up, depth))) + margin;
    return sun;
}

void SunMap::Draw(const View& sunView, const ShapeBatch& casters, int size)
{
    view = sunView;
    surface.Resize(glm::ivec2(size));
    DrawCasters(casters);
}

Vec2 SunMap::PlaceOf(Vec3 point) const
{
    return {glm::dot(view.right, point - view.centre), glm::dot(view.up, point - view.centre)};
}

// The smallest part of the map that holds those balls which the sun sees, or none if it sees none.
std::optional<View> SunMap::PartWith(const std::vector<Vec4>& balls) const
{
    constexpr float Margin = 0.25f; // units: more than a pixel of any map
    Vec2 least(INFINITY), most(-INFINITY);
    for (const Vec4 ball : balls)
        if (view.Sees(ball))
        {
            least = glm::min(least, PlaceOf(Vec3(ball)) - ball.w);
            most = glm::max(most, PlaceOf(Vec3(ball)) + ball.w);
        }
    if (least.x > most.x)
        return std::nullopt;
    const Vec2 middle = (least + most) / 2.f;
    View part = view;
    // Moves just across the sun's direction, so depths in the part and in the whole map still
    // agree.
    part.centre += view.right * middle.x + view.up * middle.y;
    part.half = most - middle + Margin;
    return part;
}

void SunMap::DrawAgain(const View& part, const ShapeBatch& casters) const
{
    // From units beside the map's middle to pixels: with half 20 and 1024 pixels, 10 units aside
    // is pixel 768.
    const auto pixel = [&](Vec2 offset)
    { return ((PlaceOf(part.centre) + offset) / view.half + 1.f) / 2.f * Vec2(surface.Size()); };
    const glm::ivec2 from(glm::ceil(pixel(-part.half))), end(glm::floor(pixel(part.half))); // beyond it casters are missing
    // The scissor also limits the glClear in DrawCasters, so the rest of the map keeps its depths.
    glScissor(from.x, from.y, end.x - from.x, end.y - from.y);
    glEnable(GL_SCISSOR_TEST);
    DrawCasters(casters);
    glDisable(GL_SCISSOR_TEST);
}

void SunMap::DrawCasters(const ShapeBatch& casters) const
{
    surface.Begin();
    glEnable(GL_DEPTH_TEST);
    glEnable(GL_CULL_FACE);
    glDisable(GL_BLEND);
    // Must come before glClear, which leaves the depths alone while writing them is off.
    glDepthMask(true);
    glClear(GL_DEPTH_BUFFER_BIT);
    // Pushes the casters a little away from the sun, so that lit surfaces do not shade themselves.
    glEnable(GL_POLYGON_OFFSET_FILL);
    glPolygonOffset(1.5f, 2);
    const Shader& shader = ShapeShaders::ForSun();
    shader.Use();
    shader.Set("view", view.ToClip(SunDepth));
    casters.Draw();
    glDisable(GL_POLYGON_OFFSET_FILL);
}

// False before the first drawing. With half 20, a view 3 units aside that reaches 10 fits, as 13
// is less than 20.
bool SunMap::Covers(const View& sunView) const
{
    const Vec2 reach = glm::abs(PlaceOf(sunView.centre)) + sunView.half;
    return surface.Depths() && reach.x < view.half.x && reach.y < view.half.y;
}

// Clip space runs from -1 to 1, textures and depths from 0 to 1: halve, then add a half.
Mat4 SunMap::FromWorld() const
{
    Mat4 half(0.5f);
    half[3] = Vec4(0.5f, 0.5f, 0.5f, 1);
    return half * view.ToClip(SunDepth);
}

// As a share of the map's mean width, so the blur stays equally wide in the world whatever the map
// covers.
float SunMap::Blur() const
{
    return ShadowBlur / (view.half.x + view.half.y);
}

// Slides the ball along the sun's direction down to the ground. With toSun (0.6, 0.8, 0), a ball 4
// units up moves 3 sideways, and radius 1 grows to 1.25, since slanting light stretches a shadow.
// Needs a sun above the horizon; a ball below the ground stays where it is.
Vec4 ShadowOf(Vec4 ball, const Light& light)
{
    const float height = std::max(ball.y - light.ground, 0.f);
    return Vec4(Vec3(ball) - light.toSun * (height / light.toSun.y), ball.w / light.toSun.y);
}

// Pixels and a depth from 0 to 1 become clip space first: of 200 pixels, number 50 lands at -0.5.
Mat4 FromPixels(const View& view, glm::ivec2 size)
{
    Mat4 toClip(1);
    toClip[0][0] = 2.f / size.x;
    toClip[1][1] = 2.f / size.y;
    toClip[2][2] = 2;
    toClip[3] = Vec4(-1, -1, -1, 1);
    return glm::inverse(view.ToClip(ViewDepth)) * toClip;
}

void DrawLit(const ShapeBatches& shapes, const View& view, glm::ivec2 size, const Light& light, bool withGlass)
{
    const int variant = (light.sunInAlpha ? ShapeShaders::SunInAlpha : 0) | (light.movingShadows ? ShapeShaders::TwoShadows : 0) |
                        (light.light ? ShapeShaders::LightShadows : 0);
    glEnable(GL_DEPTH_TEST);
    glEnable(GL_CULL_FACE);
    glDisable(GL_BLEND);
    if (!shapes[ShapeLayer::Floors].IsEmpty())
    {
        Use(ShapeShaders::ForShapes(variant | ShapeShaders::Tiled), view, size, light);
        shapes[ShapeLayer::Floors].Draw();
    }
    Use(ShapeShaders::ForShapes(variant), view, size, light);
    shapes[ShapeLayer::Solid].Draw();
    shapes[ShapeLayer::Toys].Draw();

    glEnable(GL_BLEND);
    // Shades are tested against the depths but do not write any, so they leave no trace for what
    // is drawn later.
    glDepthMask(false);
    // When the alpha holds the sun's share, a shade must not add its own alpha to it but just dims
    // what is there.
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, light.sunInAlpha ? GL_ZERO : GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    const Shader& shades = ShapeShaders::ForShades();
    shades.Use();
    shades.Set("view", view.ToClip(ViewDepth));
    shades.Set("share", light.sunInAlpha ? ShapeShaders::KeptShare : 1);
    shapes[ShapeLayer::Shades].Draw();
    if (withGlass && !shapes[ShapeLayer::Glass].IsEmpty())
    {
        Use(ShapeShaders::ForShapes(variant), view, size, light);
        glDepthMask(true); // depth first: no pane shows through another, and no furniture its own inside
        glColorMask(false, false, false, false);
        shapes[ShapeLayer::Glass].Draw();
        glColorMask(true, true, true, true);
        // The nearest panes have written exactly these depths in the first pass; GL_LESS would
        // reject them now.
        glDepthFunc(GL_LEQUAL);
        shapes[ShapeLayer::Glass].Draw();
        glDepthFunc(GL_LESS);
    }
    // Depth writing and blending go back to how the opaque layers need them.
    glDepthMask(true);
    glDisable(GL_BLEND);
}

void DrawLitScene(const LitScene& scene, const Surface& into, glm::ivec2 corner, glm::ivec2 size)
{
    static ShapeBatches batches;
    static ShapeBatch casters;
    static SunMap shadows;
    const Surface& large = Surface::Shared(2 * size); // halving it smooths every edge
    // Half as many pixels per unit as the final picture has: 400 pixels for a half height of 5 are
    // 40 per unit, and the casters get 20.
    casters.Fill(scene.shapes[ShapeLayer::Solid], size.y / scene.view.half.y / 4);
    shadows.Draw(SunMap::Over(scene.view, scene.toSun, scene.ground), casters, 1024);
    batches.Fill(scene.shapes, size.y / scene.view.half.y / 2, scene.finer);
    // The colour is multiplied by its alpha beforehand, which lets the halving mix edges with a
    // transparent background correctly.
    large.BeginCorner(2 * size, scene.background * Vec4(Vec3(scene.background.a), 1));
    DrawLit(batches, scene.view, 2 * size, {.toSun = scene.toSun, .ground = scene.ground, .shadows = &shadows});
    large.CopyTo(into, {0, 0}, 2 * size, corner, size);
}
