// Looks at the world without perspective. Screen points are pixels from the lower left.
#pragma once

#include "engine/objects/SceneObject.h"

#include <memory>

class Picture; // something to draw into, in place of the screen

class Camera : public Component
{
public:
    float size = 13; // half of the view's height, in units
    LayerMask layers = Layers::All;
    Colour background;
    Vec3 toSun{-0.5f, 0.8f, -0.33f};
    bool isMain = false;

    void SetEnabled(bool enabled);
    bool IsEnabled() const { return enabled; }
    void SetTarget(std::shared_ptr<Picture> picture); // none: the screen
    const std::shared_ptr<Picture>& Target() const { return target; }

    // By the screen, also while the camera is off or draws into a picture.
    Vec3 WorldToScreen(Vec3 point) const; // z: how far before the camera
    Vec3 ScreenToWorld(Vec3 screen) const;
    Ray ScreenRay(Vec2 screen) const;
    bool IsInView(Vec3 point) const; // on the screen, edges included
    float PixelsPerUnit() const;
    Vec2 ViewSize() const; // in pixels: of the screen or its picture

    static Camera* Main(); // none while it is off
    static const std::vector<Camera*>& All();

    Camera();
    ~Camera() override;

private:
    bool enabled = true;
    std::shared_ptr<Picture> target;
};
