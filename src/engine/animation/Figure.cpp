/*
 * Turns a model and one pose of it into shapes for the renderer. At works out the joint matrices
 * once, and the Add methods read them to place body, props and shade. A caller sets look, hidden
 * and the two switches between At and AddTo, since At leaves them at their defaults. The figure
 * refers to its model instead of owning it, so the model data must outlive it.
 */
#include "engine/animation/Figure.h"

#include "engine/animation/Model.h"
#include "engine/animation/ModelLibrary.h"

#include <algorithm>

namespace
{
// Upright, and turned as the thing is.
Mat4 OnFloor(const Mat4& place, Vec3 at)
{
    return PlaceMatrix(at, Turn({0, YawOf(Vec3(place[2])), 0}), Vec3(1));
}

Vec4 Wearing(const Look& look, const ModelData& model, Vec4 own)
{
    // The look's alpha mixes towards its colour, so at 0.25 a quarter of it shows. Transparency
    // scales the shape's own alpha: 1 at transparency 0.4 becomes 0.6.
    const Vec3 base = look.wholeModel ? model.plain : Vec3(own);
    return {glm::mix(base, Vec3(look.colour.AsVector()), look.colour.a), own.a * (1 - look.transparency)};
}
} // namespace

Figure Figure::At(const ModelData& model, Pose pose, const Mat4& place, const ClipData* clip, Vec3 toEye)
{
    // aside is level and square to the line of sight; its length is 0 when toEye is zero or
    // vertical, and then the head stays as posed. With the eye square to the side the yaw is 24
    // and the tilt 0, with it straight ahead they are 0 and 9.
    const Vec3 aside = glm::cross(toEye, Vec3(0, 1, 0)), forward(place[2]);
    const float length = glm::length(aside) * glm::length(forward);
    if (model.isPerson && length > 0 && !(clip && clip->Find(model.joints->front().number, ClipData::Turn)))
    {
        const float towards = std::max(0.f, glm::dot(forward, glm::cross(Vec3(0, 1, 0), aside)) / length);
        pose[model.head].turn =
            Turn({0, 24 * glm::dot(forward, aside) / length, 0}) * pose[model.head].turn * Turn({-9 * towards, 0, 0});
    }
    return {model, JointMatrices(model, pose, place), toEye};
}

void Figure::AddTo(ShapeList& shapes) const
{
    for (const ModelShape& shape : model.shapes)
    {
        if (!(shape.isExtra ? showsExtras : showsBody) || hidden >> shape.joint & 1 || (shape.portraitOnly && !shapes.isCloseUp))
            continue;
        ShapeInstance drawn = shape.drawn;
        drawn.place = joints[shape.joint] * drawn.place;
        if (shape.facesEye && toEye != Vec3(0))
            drawn.place = PlaceMatrix(Vec3(drawn.place[3]), Facing(toEye), Vec3(glm::length(Vec3(drawn.place[0]))));
        if (look)
            drawn.colour = Wearing(*look, model, drawn.colour);
        // A look can push a solid shape below full alpha, so the layer is chosen after dressing.
        shapes[drawn.colour.a < 1 ? ShapeLayer::Glass : shape.layer].push_back(drawn);
    }
}

void Figure::AddHeld(ShapeList& shapes, const ClipData* clip) const
{
    for (const std::string& name : clip && clip->holds ? *clip->holds : model.holds)
        if (const ModelData* prop = ModelLibrary::Find(name))
        {
            const Mat4 hand = glm::scale(joints[model.JointOf(prop->heldBy)], Vec3(prop->heldScale));
            Figure::At(*prop, RestPose(*prop), hand, nullptr, Vec3(0)).AddTo(shapes);
        }
}

void Figure::AddShade(ShapeList& shapes, const Mat4& place) const
{
    if (!model.hasShade)
        return;
    if (!model.isPerson)
        return AddContactShade(
            shapes, glm::translate(place, Vec3(model.middle.x, 0, model.middle.y)), model.footprint, 0.4f, model.isRound);
    // It lies under the chest and fades when that rises, sinks or shrinks.
    const Mat4& chest = joints[model.chest];
    // The height factor is full up to 0.6 above the floor, half at 1.1 and gone at 1.6.
    const float height = chest[3].y - place[3].y, whole = std::min(glm::length(Vec3(chest[0])) / 2, 1.f);
    if (height > 0 && height < 1.6f)
        AddContactShade(shapes, OnFloor(place, {chest[3].x, place[3].y, chest[3].z}), {0.44f, 0.32f},
            0.42f * whole * std::min(1.6f - height, 1.f));
}

void AddContactShade(ShapeList& shapes, const Mat4& place, Vec2 footprint, float strength, bool isRound)
{
    static const Vec3 ink = Palette::Colour({"ink"});
    shapes[ShapeLayer::Shades].push_back({.place = glm::translate(place, Vec3(0, 0.015f, 0)),
        .size = {footprint.x / 2, 0.1f, footprint.y / 2, 0.1f},
        .colour = Vec4(ink, strength),
        .kind = isRound ? Shapes::Cylinder : Shapes::Box});
}
