/*
 * Clicks buttons on open pages and checks who hears of it, how often and in what order. The
 * fixture keeps one running text: the callback given to ButtonCtrl adds the button's name, the
 * ClickBtn event adds it again with "!", and Story() hands the text over and empties it, so a
 * comparison covers just what happened since the last one. A click may count only after its
 * bounce, so game time must pass before comparing.
 */
#include "InterfaceGame.h"

#include "core/LanguageMgr.h"
#include "engine/ui/Widgets.h"
#include "ui/ButtonCtrl.h"
#include "ui/UIConfirm.h"
#include "ui/UISkillTips.h"

namespace
{
// Two buttons of a page and what they do: "a", then "a!" when the rest of the game has heard of the click.
class ButtonsTest : public InterfaceGame
{
protected:
    // The members are built before this body runs, so the page stands and story is ready before
    // the first event can arrive.
    ButtonsTest() { EventBus::Register(UIEvent::ClickBtn, this, &ButtonsTest::OnClick); }
    void OnClick(const Payload& payload) { story += payload.Get<std::string>(0, "") + "! "; }
    Button& Listen(const char* name, bool bounces = true)
    {
        SceneObject& object = *page.Root()->Find(std::string("bgImage/buttons/") + name);
        return *ButtonCtrl::GetInstance().RegistBtnAndClick(
            &object, "", [this](const std::string& button) { story += button + " "; }, &page, bounces);
    }
    std::string Story() { return std::exchange(story, ""); }
    UIBase& page = Open("UIGetBuff");
    std::string story;
};
} // namespace

TEST_F(ButtonsTest, OneClickAndOneBounceAtATime)
{
    struct Case
    {
        int frames; // between the two clicks
        bool bounces;
        const char* story;
    };
    Button& first = Listen("btn_claim");
    // After 2 frames the second click is lost, bouncing or not. After 4 a bouncing one is still
    // lost, but one without a bounce gets through and is told first, as btn_claim is still
    // bouncing. After 6 both count, in the order of the clicks.
    for (const Case& c : {Case{2, true, "btn_claim btn_claim! "}, Case{2, false, "btn_claim btn_claim! "},
             Case{4, true, "btn_claim btn_claim! "}, Case{4, false, "btn_double btn_double! btn_claim btn_claim! "},
             Case{6, true, "btn_claim btn_claim! btn_double btn_double! "}})
    {
        // Registered anew for each case, because bounces is set at registration. The stories name
        // btn_double once per click, so a new registration must replace the old one.
        Button& second = Listen("btn_double", c.bounces);
        Run(1);
        first.Click();
        EXPECT_EQ(Story(), ""); // only when it has bounced
        Frames(c.frames);
        second.Click();
        Run(0.3f);
        EXPECT_EQ(Story(), c.story) << c.frames << " frames, bounces: " << c.bounces;
        EXPECT_EQ(first.Object().LocalScale(), Vec3(1));
    }
}

TEST_F(ButtonsTest, NoClickOnAPageThatCloses)
{
    Button& button = Listen("btn_claim");
    button.Click();
    page.CloseMe(); // while it bounces
    Run(0.1f);
    button.Click();
    Run(1);
    // Covers both clicks: the one whose bounce the closing cut short and the one made while the
    // page was going.
    EXPECT_EQ(Story(), "");
}

TEST_F(ButtonsTest, OneBrokenOrVanishedButtonLeavesTheOthersWorking)
{
    Button &broken = Listen("btn_claim"), &other = Listen("btn_double");
    ButtonCtrl::GetInstance().RegistBtnAndClick(
        &broken.Object(), "", [](const std::string&) { throw std::runtime_error("out of order"); });
    // One error for two clicks: the second never reaches the throwing callback, since its button
    // is destroyed during the bounce.
    ExpectErrors(1);
    broken.Click();
    Run(0.5f);
    EXPECT_EQ(Story(), "");
    broken.Click();
    Frames(1);
    broken.Object().Destroy(); // in the middle of its bounce
    Run(0.5f);
    other.Click();
    Run(0.5f);
    EXPECT_EQ(Story(), "btn_double btn_double! ");
}

TEST_F(ButtonsTest, SomeClicksStayBetweenPlayerAndPage)
{
    const SceneObject& button = *Open("UISurgeryMain").GetWidget("btn_close");
    button.Get<Button>()->Click();
    Run(1);
    EXPECT_FALSE(pages.IsActive("UISurgeryMain"));
    EXPECT_EQ(Story(), "");
}

TEST_F(ButtonsTest, AQuestionHasOneAnswer)
{
    // Kept across the cases. Each expects a different answer, so one left over from the case
    // before can't pass.
    ConfirmType answer = ConfirmType::Invalid;
    const auto listen = [&](ConfirmType given) { answer = given; };
    struct Case
    {
        StConfirmParam question;
        const char *button, *label;
        ConfirmType answer;
        bool canRefuse;
    };
    // The second case swaps the label keys, so "qm_no" must stand on the OK button, while
    // btn_cancel still answers Cancel: the answer follows the button, not its text.
    for (const Case& c : {Case{{"a", "b", listen}, "btn_ok", "qm_yes", ConfirmType::OK, true},
             Case{{"a", "b", "qm_no", "qm_yes", listen}, "btn_cancel", "qm_no", ConfirmType::Cancel, true},
             Case{{"", "b", UIConfirmType::ConfirmTips, listen}, "btn_close", "qm_yes", ConfirmType::Close, false}})
    {
        const UIBase& dialog = Open("UIConfirm", c.question);
        EXPECT_EQ(dialog.GetWidget("btn_cancel")->IsActive(), c.canRefuse);
        EXPECT_EQ(dialog.GetWidget("txt_ok")->Get<Label>()->Text(), LanguageMgr::GetInstance().GetLanguageText(c.label));
        Run(0.2f); // the close button comes last
        dialog.GetWidget(c.button)->Get<Button>()->Click();
        Run(1);
        EXPECT_EQ(answer, c.answer);
        EXPECT_FALSE(pages.IsActive("UIConfirm"));
    }
}

TEST_F(ButtonsTest, AFingerMayTakeItsTimeAndEscapePressesTheWayOut)
{
    Button& button = Listen("btn_claim");
    Tap(button.Object(), 1);
    Run(0.5f);
    EXPECT_EQ(Story(), "btn_claim btn_claim! ");
    pages.CloseTopPage(); // it has no way out of that kind
    Run(1);
    EXPECT_TRUE(page.IsActive());
    page.CloseMe();

    Open("UISettings");
    UISkillTips::Explain(button.Object(), "h_icon_desc01");
    Run(1);
    pages.CloseTopPage();
    Run(1);
    EXPECT_TRUE(!pages.IsActive("UISkillTips") && pages.IsActive("UISettings")); // the tip alone

    Open("UIChangeLanConfirm", LanguageId::Japanese);
    pages.CloseTopPage();
    Run(1);
    // The event alone, as the fixture's callback isn't registered on this button. Closing the tip
    // before has added nothing.
    EXPECT_EQ(Story(), "btn_cancel! ");
    EXPECT_TRUE(pages.IsActive("UISettings"));
    pages.LockUI(true);
    pages.CloseTopPage();
    Run(1);
    EXPECT_TRUE(pages.IsActive("UISettings")); // not while the game is busy
    pages.LockUI(false);
    pages.CloseTopPage();
    Run(1);
    EXPECT_FALSE(pages.IsActive("UISettings"));
}
