// The first thing a player sees: the name of the game, and a bar that fills while the hospital is made ready.
#pragma once

#include "ui/UIBase.h"

class Image;
class Slider;

class UILoading : public UIBase
{
};

// A bar for the loading of any scene.
class UILoadingProgress : public UIBase
{
public:
    void SetValue(float value);

protected:
    void RegisterComponents() override;

private:
    Ref<Slider> m_progressor;
};
