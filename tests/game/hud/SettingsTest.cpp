/*
 * Drives the settings page through its widgets and checks what reaches the saved settings, the
 * language manager and the screen. Each test opens UISettings first; Part then finds a component
 * by page and path, and Press taps one and lets 0.6 seconds pass so that slides and popups can
 * finish.
 */
#include "game/ui/InterfaceGame.h"

#include "core/LanguageMgr.h"
#include "engine/ui/Dropdown.h"
#include "hospital/player/PlayerMgr.h"

namespace
{
class SettingsTest : public InterfaceGame
{
protected:
    // Page, node and component must all exist, since the pointers are dereferenced unchecked.
    template <class T> T& Part(const std::string& page, const std::string& path)
    {
        return *pages.GetPage(page)->Root()->Find(path)->Get<T>();
    }
    void Press(const std::string& page, const std::string& path)
    {
        Tap(Part<Button>(page, path).Object());
        Run(0.6f);
    }
    // A reference, so that a read after a press gives the present value and not an old copy.
    Setting& saved = PlayerMgr::GetInstance().GetData().setting;
};
} // namespace

TEST_F(SettingsTest, TheLanguageChangesOnlyAfterAYes)
{
    // Positions in the list, counted from 0.
    enum
    {
        English = 2,
        Japanese = 3
    };
    Open("UISettings");
    auto& languages = Part<Dropdown>("UISettings", "bgImage/dp_langs");
    EXPECT_EQ(languages.Value(), English);
    struct Case
    {
        const char* button;
        int shown;
        LanguageId spoken;
        const char* title;
    };
    // Both refusals come first, because the yes really switches the language and a later round
    // would no longer find English.
    for (const Case& c : {Case{"btn_close", English, LanguageId::English, "Settings"},
             Case{"buttons/btn_cancel", English, LanguageId::English, "Settings"},
             Case{"buttons/btn_ok", Japanese, LanguageId::Japanese, "設定"}})
    {
        SCOPED_TRACE(c.button);
        languages.SetValue(English);
        languages.SetValue(Japanese);
        Run(0.6f);
        ASSERT_TRUE(pages.IsActive("UIChangeLanConfirm"));
        EXPECT_NE(Part<Label>("UIChangeLanConfirm", "bgImage/info").Text().find("日本語"), std::string::npos);
        Press("UIChangeLanConfirm", std::string("bgImage/") + c.button);
        EXPECT_FALSE(pages.IsActive("UIChangeLanConfirm"));
        EXPECT_EQ(languages.Value(), c.shown);
        EXPECT_EQ(LanguageMgr::GetInstance().GetSystemLanguage(), c.spoken);
        EXPECT_EQ(Part<Label>("UISettings", "bgImage/deco_title").Text(), c.title);
    }
}

TEST_F(SettingsTest, ANameOnTheListWithoutALanguageChangesNothing)
{
    Open("UISettings");
    auto& languages = Part<Dropdown>("UISettings", "bgImage/dp_langs");
    const int spoken = languages.Value();
    languages.SetOptions({"简体中文", "繁體中文", "English", "日本語", "한국어", "Français"});
    // Index 5 is the sixth name, "Français". No question may come up, and the list has to return
    // to the value it had.
    languages.SetValue(5);
    Run(0.6f);
    EXPECT_FALSE(pages.IsActive("UIChangeLanConfirm"));
    EXPECT_EQ(languages.Value(), spoken);
}

TEST_F(SettingsTest, SwitchesSlideAndAreKept)
{
    Open("UISettings");
    const auto& knob = Part<Image>("UISettings", "bgImage/PlaySoundBox/CtrlBg/Checkmark");
    // Sound is on at the start, so the first press turns it off.
    for (bool isOn : {false, true, false})
    {
        Press("UISettings", "bgImage/PlaySoundBox/CtrlBg");
        EXPECT_EQ(saved.isPlaySound, isOn);
        EXPECT_EQ(knob.SpriteName(), isOn ? "h_settings_on" : "h_settings_off");
        EXPECT_EQ(knob.Object().LocalPosition().x, isOn ? 25 : -25);
    }
    EXPECT_TRUE(saved.isPlayMusic && saved.isShake);
}
