#include "core/MainCameraCtrl.h"

#include "core/GameEvent.h"
#include "core/SceneClickControl.h"
#include "engine/device/Device.h"
#include "engine/render/Renderer.h"
#include "engine/time/Clock.h"
#include "engine/time/Timers.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Rect.h"
#include "hospital/GameMgr.h"
#include "patients/Patient.h"
#include "roles/RoleBase.h"
#include "tutorial/GuideMgr.h"
#include "ui/UIManager.h"

static const NamedComponent<MainCameraCtrl> mainCameraCtrl("MainCameraCtrl");

namespace
{
constexpr float LongestRay = 1000;
constexpr int MostPushes = 4;   // of one corner; a grazing ray must not push for ever
constexpr float TapStep = 0.3f; // what a finger that taps may pull the view in a frame

Vec3 Flat(Vec3 v)
{
    return {v.x, 0, v.z};
}

Vec3 OnTheGround(const Ray& ray)
{
    return ray.origin - ray.direction * (ray.origin.y / ray.direction.y);
}

std::vector<Touch> Fingers() // on the screen now
{
    std::vector<Touch> fingers = Pointer::Touches();
    std::erase_if(fingers, [](const Touch& touch) { return touch.phase == Touch::Phase::Ended; });
    return fingers;
}

} // namespace

void MainCameraCtrl::Describe(Fields<MainCameraCtrl>& fields)
{
    fields("CameraRange", &MainCameraCtrl::CameraRange)("CameraRange2", &MainCameraCtrl::CameraRange2);
}

int MainCameraCtrl::touchCount()
{
    return int(Fingers().size());
}

void MainCameraCtrl::OnCreate()
{
    mainCamera = Get<Camera>();
    mainCamera->layers &= ~Layers::Mask({"UI"});
    GameMgr::GetInstance().SetMainCameraCtrl(this);
    MainCameraMgr::GetInstance().MainCamera = mainCamera;
    EventBus::Register(GameEvent::CurePatient, this, &MainCameraCtrl::OnCurePatient);
}

void MainCameraCtrl::OnFirstFrame()
{
    FitToScreen();
    Device::ListenToScreenSize(
        [self = Ref<MainCameraCtrl>(this)]
        {
            if (self)
                self->FitToScreen();
        });
    Timers::Late(100, Owner(this),
        [this]
        {
            const auto fingers = Fingers();
            m_hasPinched |= IsPinch();
            const bool free = CameraDefault() && !GuideMgr::GetInstance().IsGuide();
            if (fingers.size() == 2 && free)
                StartScaleCamera();
            if (free && Pointer::WheelThisFrame() != 0)
                ZoomByWheel();
            if (fingers.size() != 2 && startScaleDelta != 0 && CameraDefault())
                StopScaleCamera(); // the other finger may be lifted a frame later: it drags nothing yet
            else if (fingers.size() == 1 && !UIManager::IsTouchedUI())
                MoveCamera(fingers.front());
            if (fingers.empty())
            {
                EndDrag();
                StopMoveCamera();
            }
            if (std::ranges::all_of(fingers, [](const Touch& finger) { return finger.phase == Touch::Phase::Began; }))
                m_hasPinched = false; // whoever did is gone, though the next finger may be there already
            // Nothing can be pressed until it arrives, so few pictures a second must not make the way longer.
            for (int steps = std::max(int(std::lround(Clock::FrameTime() * Clock::FramesPerSecond)), 1); steps > 0; --steps)
            {
                if (CameraLookAt())
                    LookAtTranfrom();
                if (CameraRecover())
                    RecoverCamera();
            }
        });
}

// ---- Drag and glide -------------------------------------------------------------------------------------------------------

void MainCameraCtrl::MoveCamera(const Touch& finger)
{
    const Vec3 point = ScreenToPoint(finger.at);
    if (!std::exchange(m_isTouchDown, true))
        SceneClickDownCheck(finger.at);
    if (GuideMgr::GetInstance().IsGuide() || !CameraDefault())
    {
        inertia = Vec3(0);
        inertiaTime = 0;
        return;
    }
    inertiaTime = 0;
    if (startPos == Vec3(0))
    {
        startPos = Flat(point);
        return;
    }
    if (finger.moved == Vec2(0))
        return;
    inertia = startPos - Flat(point); // pulls the point under the finger back to where it was taken
    MoveBy(inertia);
    CameraCheck();
    Send<SceneEvent::MoveScene>();
}

// What the finger did in the frame of its release: a quick drag on a slow machine is all in there.
void MainCameraCtrl::EndDrag()
{
    const std::vector<Touch>& touches = Pointer::Touches();
    if (!m_isTouchDown || touches.size() != 1 || touches.front().isLost)
        return;
    const Touch& finger = touches.front();
    const Vec3 pace = inertia;
    if (glm::length(pace) < TapStep && SceneClickControl::GetInstance().ClickUpNotMove(finger.at))
        return; // a tap may slide a little
    if (Pointer::HitAt(finger.at - finger.moved))
        return; // it has left the hospital before, or a page has opened under it
    MoveCamera(finger);
    if (glm::length(inertia) < glm::length(pace)) // that frame was cut short
        inertia = pace;
}

void MainCameraCtrl::StopMoveCamera()
{
    if (std::exchange(m_isTouchDown, false) && inertiaTime < 0.3f && glm::length(inertia) < TapStep)
    {
        const std::vector<Touch>& touches = Pointer::Touches();
        const bool isTap = !m_hasPinched && !touches.empty() && !touches.front().isLost;
        if (isTap)
            SceneClickUpCheck(touches.front().at); // where it was lifted: the mouse may be further on already
        inertia = startPos = Vec3(0);
        inertiaTime = 0;
    }
    if (GuideMgr::GetInstance().IsGuide() || !CameraDefault() || inertia == Vec3(0))
        return;
    startPos = Vec3(0);
    inertiaTime += Clock::FrameTime() * 3;
    if (inertiaTime >= 1 || glm::length(inertia) < 0.01f)
    {
        inertia = Vec3(0);
        inertiaTime = 0;
        return;
    }
    MoveBy(Flat(inertia * (1 - inertiaTime)));
    if (CameraCheck())
    {
        inertia = Vec3(0);
        inertiaTime = 0;
    }
    Send<SceneEvent::MoveScene>();
}

// ---- Pinch and wheel ------------------------------------------------------------------------------------------------------

// A wide window comes closer, so that it never sees more than the hospital's width.
float MainCameraCtrl::Fitted(float size) const
{
    constexpr float Margin = 0.1f; // a corner exactly on the edge might miss it
    const Vec2 screen = Device::ScreenSize();
    return CameraRange ? std::min(size, (CameraRange->WorldBounds().size.x / 2 - Margin) * screen.y / screen.x) : size;
}

void MainCameraCtrl::SetSize(float size)
{
    mainCamera->size = Fitted(glm::clamp(size, CamSizeMin, CamSizeMax));
}

void MainCameraCtrl::FitToScreen()
{
    SetSize(mainCamera->size);
    if (CameraDefault())
        CameraCheck();
    Send<SceneEvent::ScaleScene>();
}

// Neither the number of fingers nor their way makes a pinch: two thumbs may collect coins in turn, and all fingers tremble.
bool MainCameraCtrl::IsPinch()
{
    int together = 0;
    float distance = 0;
    for (const Touch& touch : Pointer::Touches())
        if (touch.phase != Touch::Phase::Began) // the other one may be lifted in this very frame
        {
            ++together;
            distance += glm::distance(touch.at, touch.pressedAt);
        }
    return together > 1 && distance > SceneClickControl::LongestSlide();
}

void MainCameraCtrl::StartScaleCamera()
{
    const auto fingers = Fingers();
    const float distance = glm::distance(ScreenToPoint(fingers[0].at), ScreenToPoint(fingers[1].at));
    if (startScaleDelta == 0)
        startScaleDelta = distance;
    else
    {
        SetSize(mainCamera->size - (distance - startScaleDelta));
        CameraCheck();
        Send<SceneEvent::ScaleScene>();
    }
    inertia = startPos = Vec3(0);
    inertiaTime = 0;
}

void MainCameraCtrl::StopScaleCamera()
{
    inertia = startPos = Vec3(0);
    inertiaTime = startScaleDelta = 0;
}

void MainCameraCtrl::ZoomByWheel() // at the pointer: what lies under it stays there
{
    const Vec2 pointer = Pointer::Position();
    const Vec3 before = OnTheGround(mainCamera->ScreenRay(pointer));
    SetSize(mainCamera->size * std::pow(0.92f, Pointer::WheelThisFrame()));
    MoveBy(Flat(before - OnTheGround(mainCamera->ScreenRay(pointer))));
    CameraCheck();
    Send<SceneEvent::ScaleScene>();
}

// Pushes the view back until every corner sees the hospital. True when it had to move.
bool MainCameraCtrl::CameraCheck()
{
    if (!CameraRange || !CameraRange2)
        return false;
    const Vec2 screen = Device::ScreenSize();
    bool moved = false;
    for (const Vec2 corner : {Vec2(0), Vec2(screen.x, 0), Vec2(0, screen.y), screen})
        for (int push = 0; push < MostPushes; ++push)
        {
            const Ray ray = mainCamera->ScreenRay(corner);
            if (Physics::CastAt(ray, *CameraRange, LongestRay))
                break;
            const Physics::Hit caught = Physics::CastAt(ray, *CameraRange2, LongestRay);
            if (!caught)
                break;
            const Vec3 step = CameraRange->NearestPoint(caught.point) - caught.point;
            MoveBy(step);
            moved = true;
            if (glm::length(step) < 0.0001f)
                break;
        }
    return moved;
}

// ---- Looking at something -------------------------------------------------------------------------------------------------

void MainCameraCtrl::CameraLookAtTransform(
    SceneObject& lookTransform, bool isZoomIn, std::function<void()> MoveFinsh, bool autoResetLookTrans)
{
    if (lookAtTransform)
        return;
    lookAtTransform = lookTransform;
    CameraLookAtMoveFinish = std::move(MoveFinsh);
    m_autoResetLookTrans = autoResetLookTrans;
    UIManager::LockUI(true);
    cameraState = isZoomIn ? CameraState::ZoomInLookAT : CameraState::LookAT;
}

// A target dropped or gone on the way: its callback never comes, and the player's fingers must be free again.
void MainCameraCtrl::DropLookTarget()
{
    lookAtTransform = nullptr;
    if (std::exchange(CameraLookAtMoveFinish, nullptr))
        UIManager::LockUI(false);
}

// One step of the way. True when nothing is left of it.
bool MainCameraCtrl::Approach(Vec3 way)
{
    const float distance = glm::length(way), step = std::min(std::max(0.2f, 0.25f * distance), distance);
    if (step <= 0.005f)
        return true;
    MoveBy(way / distance * step);
    return false;
}

// Above the middle: pages rise from below. In a lesson also below what Mia says at the top, however tall the window is.
Vec2 MainCameraCtrl::LookPoint()
{
    constexpr float BelowMia = 320; // units above the middle
    const glm::ivec2 screen(Device::ScreenSize());
    const int height = screen.y * 2 / 3;
    if (!GuideMgr::GetInstance().IsGuide())
        return {screen.x / 2, height};
    return {screen.x / 2, std::min(height, screen.y / 2 + int(BelowMia * RootCanvas::Get()->PixelsPerUnit()))};
}

void MainCameraCtrl::LookAtTranfrom()
{
    if (!lookAtTransform)
        return DropLookTarget();
    if (cameraState != CameraState::LookAT)
        mainCamera->size =
            glm::mix(mainCamera->size, Fitted(cameraState == CameraState::ZoomInLookAT ? CamSizeMin : CamDefaultSize), 0.2f);

    const Physics::Hit ground = Physics::Cast(mainCamera->ScreenRay(LookPoint()), Layers::Mask({"CameraLook"}), LongestRay);
    if (!ground) // out of sight of everything: back first, and whoever asked may ask again
    {
        DropLookTarget();
        return CameraRecoverState();
    }
    if (!Approach(Flat(lookAtTransform->Position() - ground.point)))
        return;

    if (const auto finish = CameraLookAtMoveFinish)
    {
        Guard("arrival of the camera", finish);
        CameraLookAtMoveFinish = nullptr;
        UIManager::LockUI(false);
    }
    if (m_autoResetLookTrans)
        lookAtTransform = nullptr;
}

void MainCameraCtrl::RecoverCamera()
{
    const float old = mainCamera->size, normal = Fitted(CamDefaultSize);
    mainCamera->size = glm::mix(old, normal, 0.2f);

    // A look may have led beyond the range: the next drag would throw the view back in one frame.
    const Vec3 place = Object().Position();
    CameraCheck();
    const Vec3 wayBack = Object().Position() - place;
    Object().SetPosition(place);
    if (Approach(wayBack) && std::abs(old - normal) <= 0.005f)
        cameraState = CameraState::Default;
    DropLookTarget();
}

void MainCameraCtrl::OnCurePatient(const Payload& payload)
{
    const Patient* patient = payload.Object<Patient>(0);
    const auto* result = payload.Get<CureResultType>(1);
    if (patient && result && *result == CureResultType::Success && lookAtTransform == &patient->Object())
        DropLookTarget();
}

std::shared_ptr<Picture> MainCameraCtrl::GetRenderTexture()
{
    const glm::ivec2 half = glm::ivec2(Device::ScreenSize()) / 2;
    if (!renderTexture || half != glm::ivec2(renderTexture->width, renderTexture->height)) // the window may have another size now
        renderTexture = std::make_shared<Picture>(half.x, half.y);
    return renderTexture;
}

void MainCameraCtrl::CameraOpenRenderTexture()
{
    mainCamera->SetTarget(GetRenderTexture());
    Renderer::Want();
}

// ---- Taps -----------------------------------------------------------------------------------------------------------------

void MainCameraCtrl::SceneClickDownCheck(Vec2 pointer)
{
    const Camera* camera = Camera::Main();
    if (UIManager::IsLocking() || !camera)
        return;
    SceneClickControl::GetInstance().CheckClickDown(Physics::Cast(camera->ScreenRay(pointer)).object, pointer);
}

namespace
{
// People are tapped only where nothing else lies; ghosts, the spy and the death figure always.
bool IsOrdinaryRole(const SceneObject& object)
{
    const RoleBase* role = object.Get<RoleBase>();
    if (!role && object.Parent())
        role = object.Parent()->Get<RoleBase>();
    if (!role)
        return false;
    const RoleType type = role->GetRoleData()->GetRoleType();
    return type != RoleType::Ghost && type != RoleType::Spy && type != RoleType::Death;
}
} // namespace

void MainCameraCtrl::SceneClickUpCheck(Vec2 pointer)
{
    const Camera* camera = Camera::Main();
    if (UIManager::IsLocking() || !camera)
        return;
    const Ray ray = camera->ScreenRay(pointer);
    // Rooms have their turn later: their boxes are higher than whoever is inside.
    const LayerMask canClickLayer = ~Layers::Mask({"DoorBox", "Ghost", "Department", "CameraLook"});
    if (SceneObject* const lit = GuideMgr::GetInstance().TargetAt(pointer)) // whatever lies on it
    {
        SceneClickControl::GetInstance().CheckClickUp(lit, pointer);
        return;
    }
    SceneObject* object = Physics::Cast(ray, Layers::Mask({"Money"}), 500).object;
    if (!object) // also behind the very patient that it is after
        object = Physics::Cast(ray, Layers::Mask({"Visitor"}), 999).object;
    if (!object)
        object = Physics::Cast(ray, canClickLayer, 999).object;
    SceneObject* const setAside = object && IsOrdinaryRole(*object) ? object : nullptr;
    if (setAside)
        object = nullptr;
    if (!object)
        object = Physics::Cast(ray, Layers::Mask({"Department"}), 500).object;
    if (!object)
        object = setAside;
    SceneClickControl::GetInstance().CheckClickUp(object, pointer);
}

MainCameraCtrl* MainCameraMgr::Controller() const
{
    return MainCamera ? MainCamera->Get<MainCameraCtrl>() : nullptr;
}
