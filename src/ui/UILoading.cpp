/*
 * Registers both loading pages and moves the progress bar.
 */
#include "ui/UILoading.h"

#include "engine/ui/Widgets.h"
#include "ui/UIManager.h"

static const NamedPage<UILoading> loading;
static const NamedPage<UILoadingProgress> loadingProgress;

void UILoadingProgress::RegisterComponents()
{
    m_progressor = RegistCompent<Slider>("progress");
}

void UILoadingProgress::SetValue(float value)
{
    // Without a slider the value is dropped; 1.2 fills the bar as 1.
    if (m_progressor)
        m_progressor->SetValue(glm::clamp(value, 0.f, 1.f));
}
