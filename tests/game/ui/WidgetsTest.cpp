/*
 * Drives single widgets through time and compares what they show with what they were told. Lists
 * and the pager are taken from pages of the game, typed texts, bar and counter are put onto a bare
 * object by Widget(), and toasts are read from the layer they hang in. Run and Frames move the
 * game on between an order and its check, so the numbers expected depend on the time played just
 * before. Several tests give a new order while the last one is still running, or from inside its
 * callback.
 */
#include "InterfaceGame.h"

#include "core/CSUtils.h"
#include "core/LanguageMgr.h"
#include "engine/ui/Widgets.h"
#include "hospital/player/PlayerMgr.h"
#include "ui/PromptText.h"
#include "ui/RunningNumText.h"
#include "ui/ScrollPage.h"
#include "ui/TweenSlider.h"
#include "ui/TypeWriter.h"
#include "ui/TyperText.h"
#include "ui/VerticalScrollMove.h"

namespace
{
class WidgetsTest : public InterfaceGame
{
protected:
    SceneObject& Widget(const char* name)
    {
        SceneObject& object = World::Create(name, pages.GetUiRoot().Layer(PageType::Normal));
        object.Add<UiRect>().SetSize({400, 60});
        return object;
    }
};

// Its text tells which row the cell was last filled for, so a cell that is reused without being
// filled again gives itself away.
struct Entry : ItemCell
{
    void updateItem(int index) override
    {
        ItemCell::updateItem(index);
        text = "row " + std::to_string(index);
    }
    std::string text;
};
} // namespace

// Whatever the fingers do, each place in view shows its own row, as if all rows were there.
TEST_F(WidgetsTest, AListThatIsFlungAboutNeverShowsAGap)
{
    struct Case
    {
        const char *page, *path;
        int columns;
    };
    for (const Case& c : {Case{"UITrophy", "bgImage/achieve_scroll", 1},
             Case{"UIIllustrate", "bgImage/scroll_page/Viewport/Content/achieve_scroll", 3}})
    {
        SceneObject& object = *Open(c.page).Root()->Find(c.path);
        VerticalScrollMove& list = *object.Get<VerticalScrollMove>();
        ScrollView& scroll = *object.Get<ScrollView>();
        const float view = object.Get<UiRect>()->Size().y;
        // A long list, a short one, an empty one, and a long one straight after the empty one. In
        // three columns 998 also leaves the last row incomplete: 332 full rows and two entries.
        for (int count : {1000, 7, 0, 998})
        {
            list.RemoveAllItems();
            list.InitListData<Entry>(count);
            // Rounded up, so that an incomplete last row counts: 7 entries in three columns take
            // (7 + 2) / 3 = 3 rows.
            const int rows = (count + c.columns - 1) / c.columns;
            // An empty list has no row to measure; the 1 only keeps the division below valid.
            const float pitch = rows ? list.GetGridHeight() / float(rows) : 1;
            // However long the data, the list keeps no more than what fits into the view and two
            // more, so it has to reuse them while it scrolls.
            EXPECT_LE(list.GetCount(), int(view / pitch) + 2);
            for (int fling = 0; fling < 300 && rows; ++fling)
            {
                const float way = std::max(list.GetGridHeight() - view, 0.f);
                // Jumps up to nine rows at once, and up to 100 units past either end, where a
                // finger can pull the list too.
                scroll.SetOffset(std::clamp(scroll.Offset() + CSUtils::RandomFloat(-9, 9) * pitch, -100.f, way + 100));
                Frames(1);
                // Read again after the frame, because the view may have moved on its own since the
                // offset was set.
                const float offset = scroll.Offset();
                for (int index = 0; index < count; ++index)
                {
                    // The upper edge of the row, measured down from the top of the view. Rows
                    // wholly outside need not have a cell.
                    const float top = pitch * float(index / c.columns) - offset;
                    if (top + pitch <= 0 || top >= view)
                        continue;
                    auto* entry = dynamic_cast<Entry*>(list.GetItemByIndex(index));
                    ASSERT_TRUE(entry) << "row " << index << " is missing at " << offset;
                    ASSERT_TRUE(entry->gameObject()->IsActive());
                    ASSERT_EQ(entry->text, "row " + std::to_string(index));
                    // Positions grow upwards, hence the minus, and a cell is placed by its middle.
                    // Index 4 in three columns lies in row 1, so its middle is 1.5 pitches down.
                    ASSERT_NEAR(-entry->rectTransform()->AnchoredPosition().y, pitch * (float(index / c.columns) + 0.5f), 0.1f);
                }
            }
        }
        pages.Close(c.page);
        Run(0.5f);
    }
}

TEST_F(WidgetsTest, AListGoesWhereItIsSent)
{
    SceneObject& object = *Open("UITrophy").Root()->Find("bgImage/achieve_scroll");
    VerticalScrollMove& list = *object.Get<VerticalScrollMove>();
    list.InitListData<Entry>(100);
    const float view = object.Get<UiRect>()->Size().y, pitch = list.GetGridHeight() / 100, end = list.GetGridHeight() - view;
    const auto offset = [&]
    {
        Frames(1);
        return object.Get<ScrollView>()->Offset();
    };
    list.ScrollToBottom();
    EXPECT_NEAR(offset(), end, 0.1f);
    list.MakeItemScrollToCenter(*list.GetItemByIndex(95));
    // The middle of row 95 is at 95.5 pitches; taking off half a view centres it, unless the list
    // ends before that.
    EXPECT_NEAR(offset(), std::min(95.5f * pitch - view / 2, end), 0.1f);
    // Given an index instead of a cell, the list leaves one row above the wanted one: 40 leads to
    // 39 pitches. Index 0 has no row above it and stays at 0.
    list.MakeItemScrollToCenter(40);
    EXPECT_NEAR(offset(), 39 * pitch, 0.1f);
    list.setSelect(*list.GetItemByIndex(41));
    EXPECT_EQ(list.getCurSelectedIndex(), 41);
    list.MakeItemScrollToCenter(0);
    EXPECT_EQ(offset(), 0);
}

TEST_F(WidgetsTest, ADragTurnsOnePageOverOrNone)
{
    SceneObject& object = *Open("UIIllustrate").Root()->Find("bgImage/scroll_page");
    ScrollView& scroll = *object.Get<ScrollView>();
    ScrollPage& pager = *object.Get<ScrollPage>();
    SceneObject& content = scroll.Content()->Object();
    // With four pages the resting positions are 0, 1/3, 2/3 and 1.
    while (content.Children().size() < 4)
        content.Child(0)->Clone(&content);
    Run(0.5f);
    struct Case
    {
        float drag; // in parts of the whole way
        int page;
    };
    // Each drag starts where the last one came to rest. 0.2 is enough to turn a page and -0.02 is
    // not; 0.9 from page 2 goes past the end and stops at 3, where a further drag changes nothing.
    for (const Case& c : {Case{0.2f, 1}, Case{0.2f, 2}, Case{-0.02f, 2}, Case{0.9f, 3}, Case{0.3f, 3}, Case{-0.3f, 2}})
    {
        pager.Handle(PointerKind::DragBegin, {});
        scroll.SetPosition(scroll.Position() + c.drag);
        Frames(3); // stays with the finger
        pager.Handle(PointerKind::DragEnd, {});
        Run(3);
        EXPECT_EQ(pager.GetCurrentPageIndex(), c.page);
        EXPECT_NEAR(scroll.Position(), float(c.page) / 3, 0.001f);
    }
    int changes = 0;
    pager.PageChangeAction = [&] { ++changes; };
    // Held at page 0, which is one change. LastPage() asks for the page before, finds none and
    // reports nothing.
    pager.ChangePage(-5);
    pager.LastPage(); // there is none
    EXPECT_EQ(pager.GetCurrentPageIndex(), 0);
    EXPECT_EQ(changes, 1);
    // With false the pager jumps: one frame later it is at the last page, to which 99 is cut down.
    pager.ChangePage(99, false);
    Frames(1);
    EXPECT_EQ(scroll.Position(), 1);
}

TEST_F(WidgetsTest, TextsAreTypedLetterByLetterWithoutTheirTags)
{
    PlayerMgr::GetInstance().GetData().curLanguage = int(LanguageId::Japanese);
    SceneObject& object = Widget("speech");
    Label& label = object.Add<Label>();
    TypeWriter& writer = object.Add<TypeWriter>();
    std::string story;
    // At twenty letters a second 0.2 seconds show four, and those are the four before the "!". The
    // tags in between are not counted. The fifth is due at 0.25, so the text has ended when 0.3
    // seconds are over.
    writer.StartTyper("いま<color=#ff0000ff>すぐ</color>!",
        [&]
        {
            // The next text is begun from inside the callback of the first, so the writer must be
            // ready for a new order by the time it calls back.
            story += "first ";
            writer.StartTyper("abc", [&] { story += "second "; });
        });
    Run(0.2f); // twenty letters a second
    EXPECT_EQ(label.ShownLetters(), 4);
    Run(0.1f);
    EXPECT_EQ(story, "first ");
    // A new text ends the running one, whose callback is called at once and not lost.
    writer.StartTyper("xyz", [&] { story += "third "; });
    EXPECT_EQ(story, "first second ");
    // Stopping calls the callback as well, but once: the second stop finds nothing running.
    // Afterwards the label is no longer limited, which reads as -1, and shows the whole text.
    writer.StopTyper();
    writer.StopTyper();
    EXPECT_EQ(story, "first second third ");
    EXPECT_EQ(label.ShownLetters(), -1);
    EXPECT_EQ(label.Text(), "xyz");
}

TEST_F(WidgetsTest, OneLetterInEachFrameAtMost)
{
    SceneObject& object = Widget("speech");
    Label& label = object.Add<Label>();
    TyperText& writer = object.Add<TyperText>();
    int ended = 0;
    const auto end = [&] { ++ended; };
    writer.StartTyper("abcdef", end);
    Run(0.1f);
    EXPECT_EQ(label.ShownLetters(), 3);
    writer.StopTyper(); // and nobody hears of it
    EXPECT_EQ(label.ShownLetters(), -1);
    // The end of this text accounts for the single call counted below, because stopping the first
    // one dropped its callback, unlike in TypeWriter.
    writer.StartTyper("abc", end);
    Run(1);
    EXPECT_EQ(label.ShownLetters(), -1);
    EXPECT_EQ(ended, 1);
}

TEST_F(WidgetsTest, BarsStartAgainFromTheirOwnEnd)
{
    SceneObject& object = Widget("bar");
    Slider& slider = object.Add<Slider>();
    TweenSlider& bar = object.Add<TweenSlider>();
    int rounds = 0;
    // Captures itself by reference in order to start the next round, so it has to outlive the
    // rounds it starts.
    const std::function<void()> again = [&]
    {
        ++rounds;
        slider.SetValue(0);
        bar.SetValue(1, again, 1);
    };
    bar.SetValue(1, again, 1);
    Run(0.5f);
    EXPECT_NEAR(slider.Value(), 0.5f, 0.05f);
    // Together with the half second above this makes 3.25 seconds: three rounds of one second are
    // over and the fourth is under way.
    Run(2.75f);
    EXPECT_EQ(rounds, 3);
    bar.SetValue(0.25f); // ends the running round
    Run(2);
    EXPECT_EQ(rounds, 3);
    EXPECT_EQ(slider.Value(), 0.25f);
    // At 5 pictures a second a single frame lasts as long as the whole move of 0.2 seconds. The
    // bar must still stop exactly at its value and not beside it.
    for (const int pictures : {30, 7, 5})
        for (const float share : {0.4f, 0.98f, 0.13f})
        {
            DrawAt(pictures);
            bar.SetValue(share, {}, 0.2f);
            Run(0.5f);
            EXPECT_EQ(slider.Value(), share) << pictures;
        }
}

TEST_F(WidgetsTest, CountersEndOnTheLatestNumber)
{
    SceneObject& object = Widget("gold");
    Label& label = object.Add<Label>();
    RunningNumText& counter = object.Add<RunningNumText>();
    counter.SetNumber(2000);
    Run(0.1f);
    EXPECT_NE(label.Text(), MoneyData(2000).GetUnitFormat()); // rolls there
    Run(0.2f);
    // Two frames are too few for a roll to finish, so each number interrupts the last, upwards and
    // downwards. Only the final 900 may remain.
    for (int number : {1500, 2000, 1234567, 900}) // quicker than it can roll
    {
        counter.SetNumber(number);
        Frames(2);
    }
    Run(0.3f);
    EXPECT_EQ(label.Text(), "900");
    // Interrupted rolls must not leave the label enlarged or shrunk.
    EXPECT_EQ(object.LocalScale(), Vec3(1));
}

TEST_F(WidgetsTest, ToastsRiseAndGo)
{
    // Joins the texts in the order of the layer's children, so one string shows which toasts exist
    // and how they follow each other.
    const auto toasts = [this]
    {
        std::string texts;
        for (const SceneObject* toast : pages.GetUiRoot().Layer(PageType::TextTips)->Children())
            texts += toast->GetBelow<Label>()->Text() + "|";
        return texts;
    };
    for (int round = 0; round < 2; ++round) // the second time from the pool
    {
        PromptText::CreatePromptText("Gold x 1,234K"); // gives way to its repetition
        Run(0.5f);
        // The blanks around it are cut off and what is left is looked up as a key. The repeated
        // gold text then appears once, behind this one, since its first toast was removed.
        PromptText::CreatePromptText(" h_tip01 ");
        PromptText::CreatePromptText("Gold x 1,234K");
        EXPECT_EQ(toasts(), LanguageMgr::GetInstance().GetLanguageText("h_tip01") + "|Gold x 1,234K|");
        Run(1.5f);
        const SceneObject& toast = *pages.GetUiRoot().Layer(PageType::TextTips)->Child(0);
        EXPECT_EQ(toast.LocalPosition(), Vec3(0, 150, 0));
        EXPECT_EQ(toast.GetBelow<Label>()->colour.a, 1);
        // The toasts are now 2.6 seconds old and still there; at 2.8 they are gone.
        Run(1.1f);
        EXPECT_NE(toasts(), "");
        Run(0.2f);
        EXPECT_EQ(toasts(), "");
    }
}

// However many come at once. While the shop is open they leave the room above it to what was bought, and its last one makes way
// when the shop has closed.
TEST_F(WidgetsTest, ToastsStayBelowTheTopBar)
{
    Open("UIMainMenu");
    const float bar = PixelsOf(*pages.GetWidget("UIMoneyGroup", "happy_bg")).y;
    using enum PromptText::Place;
    // Seven toasts are made in a round, in frames 0, 12 and so on to 72. After 170 frames the last
    // one has ended; after 90 it is 18 frames old and still hangs there when the next round moves
    // the place to the middle.
    constexpr int Ended = 170, OneIsLeft = 90;
    for (const auto& [place, frames] : {std::pair(BelowTopBar, Ended), {BelowTopBar, OneIsLeft}, {Middle, Ended}})
    {
        PromptText::GetInstance().place = place;
        for (int i = 0; i < frames; ++i)
        {
            if (i % 12 == 0 && i < 80)
                PromptText::CreatePromptText("Gold x " + std::to_string(i));
            Frames(1);
            const auto& toasts = pages.GetUiRoot().Layer(PageType::TextTips)->Children();
            EXPECT_TRUE(place == Middle || toasts.size() <= 1);
            // Pixels count upwards, so a smaller y is lower on the screen. The toasts have to keep
            // 50 pixels clear of the bar, in the middle as well.
            for (const SceneObject* toast : toasts)
                EXPECT_LT(PixelsOf(toast->GetBelow<Label>()->Object()).y, bar - 50);
        }
    }
}
