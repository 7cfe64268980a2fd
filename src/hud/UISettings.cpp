/*
 * Lets the player switch sound, music and shaking, set the volume and choose a language. A switch
 * writes straight into the player's settings and then slides its knob to match. A language is not
 * changed at once: the choice opens a second page with the target as its data, and that page
 * either switches the language or sends CancelSwitchLang, for which the settings page listens.
 */
#include "hud/UISettings.h"

#include "core/GameEvent.h"
#include "core/LanguageMgr.h"
#include "core/ResourceMgr.h"
#include "core/SoundMgr.h"
#include "engine/ui/Dropdown.h"
#include "hospital/player/PlayerMgr.h"
#include "ui/UIManager.h"

#include <algorithm>

static const NamedPage<UISettings> settings;
static const NamedPage<UIChangeLanConfirm> changeLanConfirm;

namespace
{
constexpr float KnobWay = 25; // to the right when on, to the left when off

// In the order of the page's list.
constexpr LanguageId Languages[] = {
    LanguageId::ChineseSimplified, LanguageId::ChineseTraditional, LanguageId::English, LanguageId::Japanese, LanguageId::Korean};

// The knob's parent is the track behind it and must have an Image of its own, since its style
// changes along with the knob.
void ShowState(Image& knob, bool isOn)
{
    knob.SetSprite("main", isOn ? "h_settings_on" : "h_settings_off");
    knob.Object().Parent()->Get<Image>()->SetStyle(isOn ? "switch.on" : "switch");
}

void Place(Image& knob, bool isOn)
{
    const Vec3 at = knob.Object().LocalPosition();
    knob.Object().SetLocalPosition({isOn ? KnobWay : -KnobWay, at.y, at.z});
    ShowState(knob, isOn);
}

// isOn is the new state. The knob is first set to the opposite end, so a tap in the middle of a
// slide still gets the full way, from -25 to 25 or back. Without the stop, the older tween could
// still pull at the knob and show its own state at the end.
void Slide(Image& knob, bool isOn)
{
    const float end = isOn ? KnobWay : -KnobWay;
    Tweens::Stop(knob.Object()); // of the tap before
    Place(knob, !isOn);
    Tweens::LocalMoveTo(knob.Object(), Tweens::Axis::X, end, 0.2f)
        .SetEase(Ease::Linear)
        .OnComplete([&knob, isOn] { ShowState(knob, isOn); });
}

// A reference, so that the switches change the player's data itself and not a copy.
Setting& Chosen()
{
    return PlayerMgr::GetInstance().GetData().setting;
}
} // namespace

void UISettings::RegisterComponents()
{
    UIBase::RegisterComponents();
    m_SoundImage = RegistCompent<Image>("bgImage/PlaySoundBox/CtrlBg/Checkmark");
    m_MusicImage = RegistCompent<Image>("bgImage/PlayMusicBox/CtrlBg/Checkmark");
    m_ShakeImage = RegistCompent<Image>("bgImage/ShakeBox/CtrlBg/Checkmark");
    RegistBtnAndClick(
        "bgImage/PlaySoundBox/CtrlBg", [this](const std::string&) { OnChangeSound(); }, false);
    RegistBtnAndClick(
        "bgImage/PlayMusicBox/CtrlBg", [this](const std::string&) { OnChangeMusic(); }, false);
    RegistBtnAndClick(
        "bgImage/ShakeBox/CtrlBg", [this](const std::string&) { OnChangeShake(); }, false);

    m_volSlider = RegistCompent<Slider>("bgImage/VolumeBox/CtrlBg/vol_slider");
    m_dpLangs = RegistCompent<Dropdown>("bgImage/dp_langs");
    m_dpLangs->SetOnChange([this](int index) { OnDropdownValueChanged(index); });
    m_volSlider->SetOnChange([this](float volume) { OnSliderValueChange(volume); });
    // There may be no SoundMgr; then the slider keeps the value it has.
    if (const SoundMgr* sounds = SoundMgr::Inst())
        m_volSlider->SetValue(sounds->GetVolume());
}

void UISettings::RegisterEvents()
{
    EventBus::Register(GameEvent::CancelSwitchLang, this, &UISettings::OnCancelSwitchLang);
}

void UISettings::OnFirstShow()
{
    UIBase::OnFirstShow();
    InitButtonState();
    InitDropdownState();
}

// ---- Switches -------------------------------------------------------------------------------------------------------------

void UISettings::InitButtonState()
{
    // Placed and not slid: Slide would begin at the opposite end and look like a tap.
    Place(*m_SoundImage, Chosen().isPlaySound);
    Place(*m_MusicImage, Chosen().isPlayMusic);
    Place(*m_ShakeImage, Chosen().isShake);
}

void UISettings::OnChangeSound()
{
    // The assignment flips the stored value and hands the new one to Slide.
    Slide(*m_SoundImage, Chosen().isPlaySound = !Chosen().isPlaySound);
}

void UISettings::OnChangeMusic()
{
    const bool isOn = Chosen().isPlayMusic = !Chosen().isPlayMusic;
    Slide(*m_MusicImage, isOn);
    // Music may be playing right now, so it has to start or stop with the switch; without a
    // SoundMgr the setting is flipped all the same.
    if (SoundMgr* sounds = SoundMgr::Inst())
        isOn ? sounds->PlayBgMusic() : sounds->StopMusic();
}

void UISettings::OnChangeShake()
{
    Slide(*m_ShakeImage, Chosen().isShake = !Chosen().isShake);
}

void UISettings::OnSliderValueChange(float volume)
{
    if (SoundMgr* sounds = SoundMgr::Inst())
        sounds->SetVolume(volume);
}

// ---- Language -------------------------------------------------------------------------------------------------------------

void UISettings::InitDropdownState()
{
    // The place in Languages is the index in the list: English is third, so 2. A language that is
    // not among them leaves the list as it stands.
    const auto* current = std::ranges::find(Languages, LanguageMgr::GetInstance().GetSystemLanguage());
    if (current != std::end(Languages))
        m_dpLangs->SetValue(int(current - Languages));
}

void UISettings::OnDropdownValueChanged(int index)
{
    // With five languages, index 5 and above have no entry to read, so the list goes back to the
    // present language.
    if (index >= std::ssize(Languages)) // the page's list is longer
        return InitDropdownState();
    ChangeLangToLang(Languages[index]);
}

void UISettings::ChangeLangToLang(LanguageId target)
{
    // Choosing the present language asks nothing, so a list that is merely put back opens no page.
    // The target travels as page data and is read there as a LanguageId, so the type must stay the
    // same on both sides.
    if (target != LanguageMgr::GetInstance().GetSystemLanguage())
        UIManager::GetInstance().ShowPage<UIChangeLanConfirm>(target);
}

void UIChangeLanConfirm::RegisterComponents()
{
    UIBase::RegisterComponents();
    m_txtInfo = RegistCompent<Label>("bgImage/info");
    RegistBtnAndClick("bgImage/buttons/btn_ok", [this](const std::string&) { OnBtnConfirm(); });
    RegistBtnAndClick("bgImage/buttons/btn_cancel", [this](const std::string&) { OnBtnClose(); });
}

void UIChangeLanConfirm::Refresh()
{
    UIBase::Refresh();
    UpdateChangeLanguageMsg();
}

// Names the other language as those who speak it do.
void UIChangeLanConfirm::UpdateChangeLanguageMsg()
{
    // Null if the page was opened without a language; the text then stays as it was.
    const LanguageId* target = m_pageData.As<LanguageId>();
    if (!target)
        return;
    LanguageMgr& texts = LanguageMgr::GetInstance();
    m_txtInfo->SetText(FormatText(texts.GetLanguageText("qm_settings03"), {texts.GetLanguageText("qm_settings04", *target)}));
}

void UIChangeLanConfirm::OnBtnConfirm()
{
    // The pointer leads into this page's own data, so it is used before the page closes.
    if (const LanguageId* target = m_pageData.As<LanguageId>())
        LocalizationMgr::SwitchLanguage(*target);
    CloseMe();
}

void UIChangeLanConfirm::OnBtnClose()
{
    // The list on the settings page already shows the language that was refused, so that page has
    // to hear of it.
    Send<GameEvent::CancelSwitchLang>("");
    CloseMe();
}
