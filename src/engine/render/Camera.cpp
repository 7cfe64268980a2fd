#include "engine/render/Camera.h"

#include "engine/device/Device.h"
#include "engine/render/Renderer.h"

#include <algorithm>

namespace
{
constexpr float WidestView = 1.6f; // times its height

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

Camera* Camera::Main()
{
    for (Camera* camera : Cameras())
        if (camera->isMain && camera->enabled && camera->IsActive())
            return camera;
    return nullptr;
}

Rect Camera::ViewRect() const
{
    const Vec2 screen = Device::ScreenSize(), size(std::min(screen.x, std::round(WidestView * screen.y)), screen.y);
    return {glm::floor((screen - size) / 2.f), size};
}

Vec2 Camera::ViewSize() const
{
    return target ? Vec2(target->width, target->height) : ViewRect().size;
}
float Camera::PixelsPerUnit() const
{
    return ViewRect().size.y / (2 * size);
}

Vec3 Camera::WorldToScreen(Vec3 point) const
{
    const Vec3 seen = glm::inverse(Object().WorldTurn()) * (point - Object().Position());
    return Vec3(ViewRect().Middle() + Vec2(seen) * PixelsPerUnit(), seen.z);
}

Vec3 Camera::ScreenToWorld(Vec3 screen) const
{
    return Object().Position() + Object().WorldTurn() * Vec3((Vec2(screen) - ViewRect().Middle()) / PixelsPerUnit(), screen.z);
}

Ray Camera::ScreenRay(Vec2 screen) const
{
    return {ScreenToWorld(Vec3(screen, 0)), Object().Forward()};
}
bool Camera::IsInView(Vec3 point) const
{
    return ViewRect().Contains(Vec2(WorldToScreen(point)));
}
