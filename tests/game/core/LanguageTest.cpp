/*
 * Checks how the language is chosen from the device's locale and then kept in the player's data,
 * how labels follow a switch, and how texts and prices are put into them. The saved value is held
 * by reference, so a test can both set it and see what the manager wrote.
 */
#include "GameTest.h"

#include "core/GameEvent.h"
#include "core/LanguageMgr.h"
#include "engine/ui/Widgets.h"
#include "hospital/player/PlayerMgr.h"

class LanguageTest : public GameTest
{
protected:
    int& saved = PlayerMgr::GetInstance().GetData().curLanguage;
    LanguageMgr& languages = LanguageMgr::GetInstance();
};

using enum LanguageId;

TEST_F(LanguageTest, IsDecidedOnceByDeviceAndCountry)
{
    struct Case
    {
        const char* locale;
        LanguageId language;
    };
    // A known language decides first; for others, such as French, the country does: "fr_JP" gives
    // Japanese. Chinese without a country becomes traditional.
    for (const Case& one : {Case{"en_US.UTF-8", English}, Case{"ja_JP", Japanese}, Case{"zh_CN", ChineseSimplified},
             Case{"zh_TW.UTF-8", ChineseTraditional}, Case{"zh", ChineseTraditional}, Case{"fr_FR", English},
             Case{"fr_MO", English}, Case{"fr_JP", Japanese}, Case{"ms_SG", ChineseSimplified}, Case{"C", English}})
    {
        Device::SetLanguage(one.locale);
        // Both the saved choice and the manager's own must be forgotten, or the previous case
        // would answer for this one.
        saved = int(Unknown);
        languages.SetSystemLanguage(Unknown);
        EXPECT_EQ(languages.GetSystemLanguage(), one.language) << one.locale;
        EXPECT_EQ(saved, int(one.language));
        Device::SetLanguage("ko_KR");
        EXPECT_EQ(languages.GetSystemLanguage(), one.language) << "the saved choice wins";
    }
    for (const int odd : {6, 30, -5})
    {
        // Numbers that cannot be used as a choice fall back to traditional Chinese instead of
        // failing.
        saved = odd;
        EXPECT_EQ(languages.GetSystemLanguage(), ChineseTraditional);
    }
}

TEST_F(LanguageTest, TextsFollowALanguageSwitch)
{
    saved = int(English);
    Label& own = World::Create("own").Add<Label>();
    auto& keeper = own.Object().Add<TextLocalization>();
    keeper.m_Localization = "qm_yes";
    own.Object().SetActive(false); // fields first, then it wakes
    own.Object().SetActive(true);
    Frames(1);
    const std::string english = own.Text();
    EXPECT_EQ(english, languages.GetLanguageText("qm_yes", English));
    LocalizationMgr::SwitchLanguage(Korean);
    EXPECT_EQ(own.Text(), languages.GetLanguageText("qm_yes", Korean));
    EXPECT_EQ(languages.GetLanguageText(" qm_yes"), " qm_yes"); // not trimmed here
    EXPECT_EQ(languages.GetLanguageText(""), "");

    TextExtension::SetText(&own, " qm_yes ");
    EXPECT_EQ(own.Text(), languages.GetLanguageText("qm_yes"));
    // One argument fills all places marked {0}; {1} has no argument and stays as it is.
    TextExtension::SetText(&own, "{0} of {0}, {1}", "1", false);
    EXPECT_EQ(own.Text(), "1 of 1, {1}");
    ExpectErrors(1);
    TextExtension::SetText(&own, "a { broken", "1", false);
    EXPECT_EQ(own.Text(), "a { broken");
}

TEST_F(LanguageTest, WhatCannotBePaidIsRed)
{
    PlayerMgr::GetInstance().GetData().gold = 1234;
    Label& price = World::Create("price").Add<Label>();
    // Exactly what the player owns can still be paid; one more turns the price red.
    TextExtension::SetMoney(&price, 1234);
    EXPECT_EQ(price.Text(), "1,234");
    TextExtension::SetMoney(&price, 1235);
    EXPECT_EQ(price.Text(), "<color=#ff0000ff>1,235</color>");
}
