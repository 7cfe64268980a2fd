// Where things of the world lie on the screen and on the pages, and what can be done to them from anywhere.

#include "core/CSUtils.h"

#include "engine/assets/Assets.h"
#include "engine/device/Device.h"
#include "engine/render/Camera.h"
#include "engine/time/Tween.h"
#include "engine/ui/Rect.h"

#include <cmath>

bool CSUtils::IsTabletDevice()
{
    // Height over width of an upright screen: 1536 by 2048 gives 1.33 and counts as a tablet, 1080
    // by 1920 gives 1.78 and does not.
    return Device::ScreenSize().y / Device::ScreenSize().x <= 1.5f;
}
std::string CSUtils::AndroidGetCountry()
{
    return Device::Country();
}
std::string CSUtils::GetStreamingAssets()
{
    return Assets::File("tables");
}

Vec2 CSUtils::Convert3DWorldPosToScreenPos(Vec3 worldPos)
{
    const Camera* camera = Camera::Main();
    // The depth is dropped. Without a main camera the answer is zero, which a caller can't tell
    // from a real corner of the screen.
    return camera ? Vec2(camera->WorldToScreen(worldPos)) : Vec2(0);
}

Vec2 CSUtils::Convert3DWorldPosToUIPos(Vec3 worldPos)
{
    const RootCanvas* root = RootCanvas::Get();
    if (!root || !Camera::Main())
        return Vec2(0);
    // Two steps: pixels become canvas coordinates, then coordinates local to the root's own
    // rectangle.
    return root->Object().Get<UiRect>()->ToLocal(root->FromPixels(Convert3DWorldPosToScreenPos(worldPos)));
}

bool CSUtils::CameraCanLookPos(Vec3 worldPos)
{
    const Camera* camera = Camera::Main();
    return camera && camera->IsInView(worldPos);
}

CSUtils::Corners CSUtils::GetBoxColliderVertexPositions(const Collider& box)
{
    const Vec3 c = box.centre, h = box.size / 2.f;
    // The four corners of the bottom face, in order around it, so 0 and 2 lie opposite each other,
    // as do 1 and 3. GetBoxColliderDiagonalTo2DCamera relies on this order.
    Corners corners = {
        c + Vec3(h.x, -h.y, h.z), c + Vec3(-h.x, -h.y, h.z), c + Vec3(-h.x, -h.y, -h.z), c + Vec3(h.x, -h.y, -h.z)};
    for (Vec3& corner : corners)
        corner = box.Object().ToWorld(corner);
    return corners;
}

namespace
{
// Without a root canvas the corners come back as they were, still in world space.
CSUtils::Corners OntoInterface(CSUtils::Corners corners)
{
    const RootCanvas* root = RootCanvas::Get();
    if (root)
        for (Vec3& corner : corners)
            corner = root->FromPixels(CSUtils::Convert3DWorldPosToScreenPos(corner));
    return corners;
}
} // namespace

CSUtils::Corners CSUtils::GetBoxColliderVertex2DCameraPositions(const Collider& box)
{
    return OntoInterface(GetBoxColliderVertexPositions(box));
}

CSUtils::Corners CSUtils::GetSphereColliderVertex2DCameraPositions(const Collider& sphere)
{
    const Vec3 c = sphere.centre;
    const float r = sphere.radius / 2; // half the radius: the spotlight is meant to be narrow
    // A square above the centre, level in the object's own space: a radius of 2 puts each corner 1
    // away from the centre along every axis.
    Corners corners = {c + Vec3(r, r, r), c + Vec3(-r, r, r), c + Vec3(-r, r, -r), c + Vec3(r, r, -r)};
    for (Vec3& corner : corners)
        corner = sphere.Object().ToWorld(corner);
    return OntoInterface(corners);
}

float CSUtils::GetBoxColliderDiagonalTo2DCamera(const Collider& box)
{
    const Corners corners = GetBoxColliderVertexPositions(box);
    const auto distance = [&](int a, int b)
    { return glm::distance(Convert3DWorldPosToUIPos(corners[size_t(a)]), Convert3DWorldPosToUIPos(corners[size_t(b)])); };
    // Perspective can draw the two diagonals at different lengths, so both are measured and the
    // longer one counts.
    return std::max(distance(0, 2), distance(1, 3));
}

std::vector<Vec3> CSUtils::GetBeizerList(int segmentNum, Vec3 startPoint, Vec3 controlPoint, Vec3 endPoint)
{
    std::vector<Vec3> points;
    // Counting from 1 leaves out the start point and includes the end: 4 segments give t = 0.25,
    // 0.5, 0.75 and 1. Zero segments give an empty list.
    for (int i = 1; i <= segmentNum; ++i)
        points.push_back(CalculateCubicBezierPoint(float(i) / float(segmentNum), startPoint, controlPoint, endPoint));
    return points;
}

Vec3 CSUtils::CalculateCubicBezierPoint(float t, Vec3 p0, Vec3 p1, Vec3 p2)
{
    // One control point makes this a quadratic curve. The weights add up to 1: at t = 0.5 they are
    // 0.25, 0.5 and 0.25.
    return (1 - t) * (1 - t) * p0 + 2 * (1 - t) * t * p1 + t * t * p2;
}

Vec3 CSUtils::GetRandomPos(Vec3 pos, float radius)
{
    const float angle = glm::radians(float(RandomInt(0, 360)));
    // Moves along x and z alone, so the height of the given position is kept.
    return pos + Vec3(std::sin(angle), 0, std::cos(angle)) * RandomFloat(0, radius);
}

float CSUtils::GetDOLocalRotateTime(const Quat& orientation, const Quat& targetOrientation, float speed)
{
    // A quaternion and its negative are the same turn, hence the absolute value. Rounding may lift
    // the product slightly above 1, where acos would give NaN.
    const float alike = std::min(std::abs(glm::dot(orientation, targetOrientation)), 1.f);
    // The product is the cosine of half the angle, so it is doubled: 0.7071 gives 45, then 90
    // degrees, which takes 0.5 at a speed of 180 degrees per unit of time.
    return glm::degrees(2 * std::acos(alike)) / speed;
}

// ---- Objects --------------------------------------------------------------------------------------------------------------

void CSUtils::KillAllTween(SceneObject* object)
{
    if (object)
        Tweens::StopBelow(*object);
}

void CSUtils::Destroy(SceneObject* object)
{
    if (object)
        object->Destroy(); // which ends the tweens of all below it
}

void CSUtils::Destroy(Component* component)
{
    if (component)
        component->Object().Remove(*component);
}

void CSUtils::ClearAllChild(SceneObject* transform)
{
    // Walks a copy of the list, since destroying a child may change the original during the loop.
    if (transform)
        for (SceneObject* child : std::vector(transform->Children()))
            child->Destroy();
}

SceneObject& CSUtils::GameObjectCopyData(SceneObject& copy, const SceneObject& target)
{
    // Only local values are copied, not the parent, so both objects coincide only under parents
    // that are placed alike.
    copy.SetLocalPosition(target.LocalPosition());
    copy.SetLocalTurn(target.LocalTurn());
    copy.SetLocalScale(target.LocalScale());
    return copy;
}
