// Shows a page what stands on a small stage far above the world.
#pragma once

#include "engine/objects/SceneObject.h"
#include "engine/render/Camera.h"

class Model;

class StageCamera : public Component
{
public:
    float tilt = 16, fit = 0.95f;    // how far it looks down, in degrees; the share of the picture that is filled
    std::vector<std::string> layers; // that it sees

    // What the page shows. Nothing is drawn before a page has asked; a new size makes a new picture.
    const std::shared_ptr<Picture>& PictureOf(Vec2 pixels);

    static void Describe(Fields<StageCamera>& fields);
    void OnLateFrame() override;

private:
    Camera& Eye();
    void Frame(const std::vector<Model*>& models);
    Ref<Camera> eye;
    uint64_t framed = 0; // who stood there when the view was last fitted
};
