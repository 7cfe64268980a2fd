// The player's view of the hospital: drag, pinch or wheel, and moves by itself to whatever shall be seen.
#pragma once

#include "core/Singleton.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"

#include <functional>

class MainCameraCtrl;
class Payload;
struct Touch;

enum class CameraState : int
{
    Default,
    LookAT,
    ZoomInLookAT,
    ZoomOutLookAT,
    Recover
};

class MainCameraMgr : public Singleton<MainCameraMgr>
{
public:
    void Init() override {}
    MainCameraCtrl* Controller() const; // none outside the hospital
    Ref<Camera> MainCamera;
};

class MainCameraCtrl : public Component
{
public:
    // Every corner of the view stays within the first; the second, around it, catches those that left.
    Ref<Collider> CameraRange, CameraRange2;

    // Ignored, with its callback, while it is on its way to another target. It follows a target that it is not told to drop.
    void CameraLookAtTransform(
        SceneObject& lookTransform, bool isZoomIn, std::function<void()> MoveFinsh = {}, bool autoResetLookTrans = true);
    void CameraZoomLookAt(SceneObject& transform, std::function<void()> moveFinsh = {})
    {
        CameraLookAtTransform(transform, true, std::move(moveFinsh), true);
    }
    void CameraRecoverState() { SetCameraState(CameraState::Recover); }
    void SetCameraState(CameraState state) { cameraState = state; }
    bool HasLookTarget() const { return bool(lookAtTransform); }

    // For the still picture behind full-screen pages.
    std::shared_ptr<Picture> GetRenderTexture();
    void CameraOpenRenderTexture();
    void CameraCloseRenderTexture() { mainCamera->SetTarget(nullptr); }
    void OpenCamera(bool open) { mainCamera->SetEnabled(open); }

    bool CameraDefault() const { return cameraState == CameraState::Default; }
    bool CameraLookAt() const { return !CameraDefault() && !CameraRecover(); }
    bool CameraRecover() const { return cameraState == CameraState::Recover; }
    static int touchCount();

    static void Describe(Fields<MainCameraCtrl>& fields);
    void OnCreate() override;
    void OnFirstFrame() override;

private:
    void StartScaleCamera();
    void StopScaleCamera();
    static bool IsPinch();
    void ZoomByWheel();
    void MoveCamera(const Touch& finger);
    void EndDrag();
    void StopMoveCamera();
    bool Approach(Vec3 way);
    static Vec2 LookPoint(); // where on the screen the target comes to stand
    void LookAtTranfrom();
    void RecoverCamera();
    void DropLookTarget();
    bool CameraCheck();
    void SceneClickDownCheck(Vec2 pointer);
    void SceneClickUpCheck(Vec2 pointer);
    void OnCurePatient(const Payload& payload);
    float Fitted(float size) const;
    void SetSize(float size);
    void FitToScreen();
    Vec3 ScreenToPoint(Vec2 screen) const { return mainCamera->ScreenToWorld(Vec3(screen, 0)); }
    void MoveBy(Vec3 step) { Object().SetPosition(Object().Position() + step); }

    static constexpr float CamSizeMax = 17, CamDefaultSize = 13, CamSizeMin = 10;
    Ref<Camera> mainCamera;
    float inertiaTime = 0;
    float startScaleDelta = 0; // 0: no pinch
    Vec3 inertia{0};           // the last step of a drag, then the speed of the glide
    Vec3 startPos{0};          // the point of the ground that sticks to the finger; zero: none
    bool m_isTouchDown = false;
    bool m_hasPinched = false; // so the last finger to be lifted taps nothing
    Ref<SceneObject> lookAtTransform;
    CameraState cameraState = CameraState::Default;
    std::function<void()> CameraLookAtMoveFinish;
    std::shared_ptr<Picture> renderTexture;
    bool m_autoResetLookTrans = true;
};
