#include "ui/UICameraRenderTexture.h"

#include "core/MainCameraCtrl.h"
#include "engine/device/Device.h"
#include "engine/ui/Widgets.h"
#include "ui/UIManager.h"

static const NamedPage<UICameraRenderTexture> page;

void UICameraRenderTexture::RegisterComponents()
{
    rawImage = RegistCompent<RawImage>("bgImage");
    rawImage->Object().SetActive(false);
}

void UICameraRenderTexture::RegisterEvents()
{
    const auto drawAgain = [this]
    {
        if (IsActive())
            Refresh();
    };
    Device::ListenToScreenSize([this, drawAgain] { Timers::NextFrame(Owner(gameObject), drawAgain); });
}

void UICameraRenderTexture::Refresh()
{
    SetOrder();
    gameObject->Get<Canvas>()->SetOrder(0); // behind what hangs over the heads
    MainCameraCtrl* const camera = MainCameraMgr::GetInstance().Controller();
    if (!UIManager::GetInstance().IsSceneCovered())
        return CloseMe(); // the page that it was opened for has gone meanwhile
    if (!camera)
        return;
    // The camera draws this frame into the picture, and the page shows the picture already, or the screen would flash.
    camera->OpenCamera(true);
    camera->CameraOpenRenderTexture();
    rawImage->picture = camera->GetRenderTexture();
    rawImage->Object().SetActive(true);
    Timers::NextFrame(Owner(gameObject), [this] { Freeze(); });
}

// The camera goes back to the screen whatever has happened in between; only a page that is still open switches it off.
void UICameraRenderTexture::Freeze()
{
    MainCameraCtrl* const camera = MainCameraMgr::GetInstance().Controller();
    if (!camera)
        return;
    camera->CameraCloseRenderTexture();
    camera->OpenCamera(!IsActive());
}

void UICameraRenderTexture::Hide()
{
    UIBase::Hide();
    rawImage->Object().SetActive(false);
    if (MainCameraCtrl* camera = MainCameraMgr::GetInstance().Controller())
    {
        camera->CameraCloseRenderTexture();
        camera->OpenCamera(true);
    }
}
