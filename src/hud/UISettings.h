// Sound, music, vibration, volume and language.
#pragma once

#include "ui/UIBase.h"

class Dropdown;
class Image;
class Label;
class Slider;
enum class LanguageId : int;

class UISettings : public UIBase
{
protected:
    void RegisterComponents() override;
    void RegisterEvents() override;
    void OnFirstShow() override;

private:
    void OnChangeSound();
    void OnChangeMusic();
    void OnChangeShake();
    void OnSliderValueChange(float volume);
    void OnDropdownValueChanged(int index);
    void ChangeLangToLang(LanguageId target); // asks first
    void OnCancelSwitchLang(const Payload&) { InitDropdownState(); }
    void InitButtonState();
    void InitDropdownState();

    Ref<Image> m_SoundImage, m_MusicImage, m_ShakeImage; // the knobs
    Ref<Slider> m_volSlider;
    Ref<Dropdown> m_dpLangs;
};

// Asks, in the language that is still spoken, whether to speak another.
class UIChangeLanConfirm : public UIBase
{
public:
    const char* WayOut() const override { return "btn_cancel"; }

protected:
    void RegisterComponents() override;
    void Refresh() override;
    void OnBtnClose() override;

private:
    void OnBtnConfirm();
    void UpdateChangeLanguageMsg();
    Ref<Label> m_txtInfo;
};
