/*
 * Keeps a list of the cameras that exist, from which Main picks, and converts between world and
 * screen. WorldToScreen turns a point into the camera's own axes and scales it by PixelsPerUnit;
 * ScreenToWorld takes the same steps backwards, and ScreenRay and IsInView build on these two.
 */
#include "engine/render/Camera.h"

#include "engine/device/Device.h"
#include "engine/render/Renderer.h"

#include <algorithm>

namespace
{
std::vector<Camera*>& Cameras()
{
    static std::vector<Camera*> all;
    return all;
}
} // namespace

Camera::Camera()
{
    Cameras().push_back(this);
}
Camera::~Camera()
{
    std::erase(Cameras(), this);
}
const std::vector<Camera*>& Camera::All()
{
    return Cameras();
}

void Camera::SetEnabled(bool newEnabled)
{
    enabled = newEnabled;
}
void Camera::SetTarget(std::shared_ptr<Picture> picture)
{
    target = std::move(picture);
}

// With several candidates the one constructed first wins.
Camera* Camera::Main()
{
    for (Camera* camera : Cameras())
        if (camera->isMain && camera->enabled && camera->IsActive())
            return camera;
    return nullptr;
}

Vec2 Camera::ViewSize() const
{
    return target ? Vec2(target->width, target->height) : Device::ScreenSize();
}
float Camera::PixelsPerUnit() const
{
    // A screen 780 pixels high with size 13 shows 26 units, so 30 pixels for each.
    return Device::ScreenSize().y / (2 * size);
}

Vec3 Camera::WorldToScreen(Vec3 point) const
{
    const Vec3 seen = glm::inverse(Object().WorldTurn()) * (point - Object().Position());
    return Vec3(Device::ScreenSize() / 2.f + Vec2(seen) * PixelsPerUnit(), seen.z);
}

Vec3 Camera::ScreenToWorld(Vec3 screen) const
{
    return Object().Position() +
           Object().WorldTurn() * Vec3((Vec2(screen) - Device::ScreenSize() / 2.f) / PixelsPerUnit(), screen.z);
}

Ray Camera::ScreenRay(Vec2 screen) const
{
    return {ScreenToWorld(Vec3(screen, 0)), Object().Forward()};
}
bool Camera::IsInView(Vec3 point) const
{
    return Rect{Vec2(0), Device::ScreenSize()}.Contains(Vec2(WorldToScreen(point)));
}
