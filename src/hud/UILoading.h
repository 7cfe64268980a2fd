// The first thing a player sees: the name of the game, and a bar that fills before the hospital opens.
#pragma once

#include "ui/UIBase.h"

class Slider;

class UILoading : public UIBase
{
public:
    void Hide() override;

protected:
    void RegisterComponents() override;
    void OnFirstShow() override;
    void Refresh() override;
    void Tick() override;

private:
    void ShowLogo();
    Ref<Slider> m_progressor;
    Ref<SceneObject> logo_ch, logo_tw, logo_en;
    bool m_loadingFinish = false;
};

// A bar for the loading of any scene.
class UILoadingProgress : public UIBase
{
public:
    void SetValue(float value); // 0 to 1

protected:
    void RegisterComponents() override;

private:
    Ref<Slider> m_progressor;
};
