// A still picture of the hospital behind full-screen pages, so that it need not be drawn again and again.
#pragma once

#include "ui/UIBase.h"

class MainCameraCtrl;
class RawImage;

class UICameraRenderTexture : public UIBase
{
public:
    void Hide() override;

protected:
    void RegisterComponents() override;
    void RegisterEvents() override;
    void Refresh() override;

private:
    void Freeze();
    Ref<RawImage> rawImage;
};
