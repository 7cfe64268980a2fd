/*
 * Holds the start page, whose bar fills by time alone and then has the scene loaded, and a plain
 * bar that shows whatever value it is given. Tick drives the first one, and Refresh resets it.
 */
#include "hud/UILoading.h"

#include "app/SceneManager.h"
#include "core/FPSMonitor.h"
#include "core/LanguageMgr.h"
#include "engine/time/Clock.h"
#include "engine/ui/Widgets.h"
#include "hospital/player/PlayerMgr.h"
#include "services/ThirdPartTAEventTool.h"
#include "ui/UIManager.h"

static const NamedPage<UILoading> loading;
static const NamedPage<UILoadingProgress> loadingProgress;

void UILoading::RegisterComponents()
{
    m_progressor = RegistCompent<Slider>("LoadingBar");
    logo_ch = gameObject->Find("img_logo_cn_jian");
    logo_tw = gameObject->Find("img_logo_cn_fan");
    logo_en = gameObject->Find("img_logo_en");
}

void UILoading::OnFirstShow()
{
    UIBase::OnFirstShow();
    if (PlayerMgr::GetInstance().IsNewPlayer())
        ThirdPartTAEventTool::GetInstance().RegisterEvent();
    ThirdPartTAEventTool::GetInstance().StartLoading();
}

void UILoading::Refresh()
{
    UIBase::Refresh();
    m_loadingFinish = false;
    m_progressor->SetValue(0);
    ShowLogo();
    // Stopped while the page is up; Hide starts it again.
    FPSMonitor::GetInstance().Stop();
}

void UILoading::ShowLogo()
{
    const LanguageId language = LanguageMgr::GetInstance().GetSystemLanguage();
    // Traditional is tested separately, so exactly one logo shows: Chinese that is not traditional
    // gets logo_ch.
    const bool isChinese = CSUtils::IsChineseLanguage(language), isTraditional = language == LanguageId::ChineseTraditional;
    logo_en->SetActive(!isChinese);
    logo_tw->SetActive(isTraditional);
    logo_ch->SetActive(isChinese && !isTraditional);
}

void UILoading::Tick()
{
    constexpr float Speed = 0.5f; // of the bar, a second
    if (m_loadingFinish)
        return;
    // At half a bar a second it takes two seconds to fill.
    m_progressor->SetValue(m_progressor->Value() + Clock::FrameTime() * Speed);
    if (m_progressor->Value() < 1)
        return;
    // Set before the load begins, so later ticks cannot request the scene again. The page closes
    // only when loading calls back.
    m_loadingFinish = true;
    SceneManager::LoadScene("test02", LoadSceneType::LoadingBar, [this] { CloseMe(); });
}

void UILoading::Hide()
{
    UIBase::Hide();
    FPSMonitor::GetInstance().Start();
}

void UILoadingProgress::RegisterComponents()
{
    m_progressor = RegistCompent<Slider>("progress");
}

void UILoadingProgress::SetValue(float value)
{
    if (m_progressor)
        m_progressor->SetValue(glm::clamp(value, 0.f, 1.f));
}
