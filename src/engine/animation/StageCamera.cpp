/*
 * Draws the models below this object into a picture, with a camera that is made when the picture
 * is first asked for. PictureOf makes the camera and sizes its target; from then on OnLateFrame
 * looks each frame whether other models stand there and, if so, lets Frame fit the view around
 * them. Both share the number in framed, where 0 asks for a new fit.
 */
#include "engine/animation/StageCamera.h"

#include "engine/animation/Model.h"
#include "engine/objects/World.h"
#include "engine/render/Renderer.h"

static const NamedComponent<StageCamera> stageCamera("StageCamera");

namespace
{
constexpr float Distance = 100; // how far the camera stands away; without perspective it does not show
}

void StageCamera::Describe(Fields<StageCamera>& fields)
{
    fields("tilt", &StageCamera::tilt)("fit", &StageCamera::fit)("layers", &StageCamera::layers);
}

Camera& StageCamera::Eye()
{
    if (!eye)
    {
        eye = World::Create("eye", &Object()).Add<Camera>();
        eye->background = {0, 0, 0, 0};
        eye->toSun = {-0.42f, 0.72f, -0.62f}; // more from the front than in the world
        eye->layers = 0;
        // The layer names are read only here, so a later change to them does not reach a camera
        // that exists.
        for (const std::string& layer : layers)
            eye->layers |= Layers::MaskOf(Layers::Named(layer));
    }
    return *eye;
}

const std::shared_ptr<Picture>& StageCamera::PictureOf(Vec2 pixels)
{
    const auto& picture = Eye().Target();
    if (!picture || picture->width != int(pixels.x) || picture->height != int(pixels.y))
    {
        eye->SetTarget(std::make_shared<Picture>(int(pixels.x), int(pixels.y)));
        // The fit depends on the proportions of the picture, so a new size needs a new one.
        framed = 0;
    }
    return picture;
}

void StageCamera::OnLateFrame()
{
    if (!eye)
        return;
    const std::vector<Model*> models = Object().AllBelow<Model>(false);
    // Mixes the models' numbers in their order. Starting at 1 keeps an empty stage apart from the
    // 0 that asks for a fit. A model that merely moves does not change the sum.
    uint64_t standing = 1;
    for (const Model* model : models)
        standing = standing * 31 + model->Object().Number();
    if (standing == framed)
        return;
    framed = standing;
    Frame(models);
}

void StageCamera::Frame(const std::vector<Model*>& models)
{
    const Quat turn = Turn({tilt, 0, 0});
    const Vec3 up = turn * Vec3(0, 1, 0), middle = Object().Position();
    Vec2 least(1e9f), most(-1e9f);
    for (const Model* model : models)
        for (int corner = 0; corner < 8; ++corner)
        {
            const Box box = model->Bounds();
            // Each bit of the corner picks a side: 5 is binary 101, so x and z get +0.5 and y gets
            // -0.5.
            const Vec3 side(corner & 1 ? 0.5f : -0.5f, corner & 2 ? 0.5f : -0.5f, corner & 4 ? 0.5f : -0.5f);
            const Vec3 point = model->Object().ToWorld(box.middle + side * box.size) - middle;
            // The tilt turns about the x axis alone, so x is already the sideways measure in the
            // picture and only the height needs projecting.
            least = glm::min(least, Vec2(point.x, glm::dot(point, up)));
            most = glm::max(most, Vec2(point.x, glm::dot(point, up)));
        }
    if (models.empty())
        return;
    const Vec2 half = (most - least) / 2.f, view = eye->ViewSize();
    // Size is half the height that is seen, so the half width is converted to a height first. With
    // a view of 200 by 400, half.x 1 and half.y 1.5, the width needs 2 and wins; a fit of 0.95
    // makes it about 2.1.
    eye->size = std::max(half.y, half.x * view.y / view.x) / fit;
    eye->Object().SetWorldTurn(turn);
    eye->Object().SetPosition(
        middle + Vec3((least.x + most.x) / 2, 0, 0) + up * ((least.y + most.y) / 2) - turn * Vec3(0, 0, Distance));
}
