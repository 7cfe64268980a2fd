/*
 * Opens and closes pages through UIManager and checks their order, their stacking and what they
 * report. PagesTest subscribes to four page events and appends one word for each to a string,
 * where the callbacks handed to ShowPage and Close put their words too. Story() returns that
 * string and empties it, so an expectation covers what happened since the previous read. Frames
 * and Run let time pass in between, and the steps of a test build on the state left by the steps
 * before.
 */
#include "InterfaceGame.h"

#include "engine/assets/Assets.h"
#include "engine/ui/Widgets.h"
#include "progression/offers/UIGameEvent.h"

namespace
{
// Writes down what pages tell the rest of the game.
class PagesTest : public InterfaceGame
{
protected:
    PagesTest()
    {
        EventBus::Register(UIEvent::OpenPage, this, &PagesTest::OnOpen);
        EventBus::Register(UIEvent::UIViewOpened, this, &PagesTest::OnViewOpen);
        EventBus::Register(UIEvent::ClosePage, this, &PagesTest::OnClose);
        EventBus::Register(UIEvent::UIViewClosed, this, &PagesTest::OnViewClose);
    }
    void Add(const std::string& word) { story += (story.empty() ? "" : " ") + word; }
    void Hear(const Payload& payload, const std::string& word)
    {
        const auto name = payload.Get<std::string>(0, "");
        if (name != "UICameraRenderTexture" && name != "UIRoleTitle") // they come by themselves
            Add(word);
    }
    void OnOpen(const Payload& payload) { Hear(payload, "open"); }
    void OnViewOpen(const Payload& payload) { Hear(payload, "seen"); }
    // The second value of the event is the data of the last request that was accepted. "close3"
    // therefore proves that showing an open page again replaced the 1 it was opened with, and that
    // the lost request with 2 left no trace.
    void OnClose(const Payload& payload) { Hear(payload, "close" + std::to_string(payload.Get<int>(1, 0))); } // its data
    void OnViewClose(const Payload& payload) { Hear(payload, "gone"); }
    void Show(const std::string& name, int data)
    {
        pages.ShowPage(name, data, [this](UIBase&) { Add("shown"); });
    }
    void Close(const std::string& name)
    {
        pages.Close(name, [this] { Add("closed"); });
    }
    std::string Story() { return std::exchange(story, ""); }
    std::string story;
};
} // namespace

TEST_F(InterfaceGame, EveryPageOpensAndCloses)
{
    // A page without a "system" entry counts as an ordinary one and is tried.
    for (const auto& [name, page] : Assets::Document("pages.json")["pages"].Items())
        if (!page["system"].Or(false) && name != "UITipText" && name != "UIPlotDialogue") // Mia stays for lessons alone
        {
            Open(name, name == "UIGameEvent" ? EventValue(Offer{2}) : EventValue()); // without an offer it leaves by itself
            pages.Close(name);
            Run(0.5f);
            EXPECT_FALSE(pages.IsActive(name)) << name;
        }
    EXPECT_FALSE(pages.IsActive("UICameraRenderTexture"));
}

TEST_F(PagesTest, WhatAPageTellsAndWhen)
{
    // The flag picks the expected order. UIHelp grows and shrinks, so its events come later than
    // the request; UITrophyRewards does neither and tells everything at once.
    for (const auto& [name, scales] : {std::pair{"UIHelp", true}, std::pair{"UITrophyRewards", false}})
    {
        SCOPED_TRACE(name);
        Show(name, 1);
        EXPECT_EQ(Story(), ""); // its template is on the way
        Show(name, 2);          // and until then requests are lost
        Run(0.2f);
        // A growing page runs the callback first and sends its events when it has grown, here
        // between 0.2 and 0.5 seconds. The other sends its events first and runs the callback
        // last.
        EXPECT_EQ(Story(), scales ? "shown" : "open seen shown");
        Run(0.3f);
        EXPECT_EQ(Story(), scales ? "open seen" : "");

        Show(name, 3); // open already
        EXPECT_EQ(Story(), "shown");

        Close(name);
        Close(name); // closing already
        // Two calls of Close give one "closed", so the callback of the second is dropped.
        EXPECT_EQ(Story(), scales ? "" : "closed close3 gone");
        Run(0.4f);
        EXPECT_EQ(Story(), scales ? "closed close3 gone" : "");
        EXPECT_FALSE(pages.IsActive(name));

        // The first Close comes before the page exists and does nothing, hence a single "closed"
        // in the story below. For the growing page ShowPage with 5 arrives while it shrinks: the
        // close is completed at once with data 4, then a new opening begins.
        Show(name, 4);
        Close(name); // not seen yet
        Frames(2);
        Close(name); // still growing: its opening is told first
        Run(0.1f);
        Show(name, 5); // which ends the close
        Run(0.5f);
        EXPECT_EQ(Story(),
            scales ? "shown open seen closed close4 gone shown open seen" : "open seen shown closed close4 gone open seen shown");
        EXPECT_TRUE(pages.IsActive(name));
        // Alone in its layer again, the page is back at the base order of its type; reopening does
        // not push it ever higher.
        EXPECT_EQ(pages.GetPage(name)->GetSortingOrder(), int(pages.GetPage(name)->GetPageType()));

        // This callback adds no word of its own, so "closed" is absent. The close still reports 5,
        // because 6 is requested from inside it.
        pages.Close(name, [&] { Show(name, 6); }); // shown again by its own close
        Run(0.6f);
        EXPECT_EQ(Story(), scales ? "close5 gone shown open seen" : "close5 gone open seen shown");
        Close(name);
        Run(0.5f);
        EXPECT_FALSE(pages.IsActive(name));
        // Drops the words of the last close, so that the next page starts with an empty story.
        Story();
    }
}

TEST_F(InterfaceGame, TheLatestPageLiesOnTopAndDimsWhatIsBelow)
{
    // Finds the dark sheet that belongs to a page: it lies in the same layer, exactly two orders
    // below. The -1 for "none" can't be mistaken for an alpha.
    const auto dimmer = [this](const UIBase& page)
    {
        for (const SceneObject* child : pages.GetUiRoot().Layer(page.GetPageType())->Children())
            if (child->Name() == "UIBgLayer" && child->Get<Canvas>()->Order() == page.GetSortingOrder() - 2)
                return child->Get<Image>()->colour.a;
        return -1.f;
    };
    const UIBase &help = Open("UIHelp"), &project = Open("UIProject");
    EXPECT_EQ(help.GetSortingOrder(), 2000);
    EXPECT_EQ(project.GetSortingOrder(), 2004);
    EXPECT_FLOAT_EQ(dimmer(project), 200 / 255.f);
    // Showing an open page again lifts it over the newest one, 2004 + 4 = 2008, instead of giving
    // it back its old 2000.
    Open("UIHelp");
    EXPECT_EQ(help.GetSortingOrder(), 2008);
    EXPECT_EQ(UIManager::GetShowPageMaxOrder(PageType::Normal), 2008);

    Open("UIMainMenu");
    Open("UIGetBuff");
    pages.CloseAllPages();
    Run(0.5f);
    EXPECT_FALSE(pages.IsAnyPageActive(PageType::Normal) || pages.IsAnyPageActive(PageType::PopUp));
    EXPECT_TRUE(pages.IsActive("UIMainMenu"));
    EXPECT_FALSE(pages.IsActive("UICameraRenderTexture"));
}

TEST_F(InterfaceGame, AMisspeltNameIsNoPage)
{
    ExpectErrors(1);
    pages.ShowPage("UISetings");
    Run(0.5f);
    EXPECT_FALSE(pages.GetPage("UISetings"));
}
