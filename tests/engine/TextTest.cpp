// Texts break where a reader of each language expects it, and shrink until they fit.

#include "EngineTest.h"

#include "engine/ui/SceneText.h"
#include "engine/ui/TextLayout.h"

class TextTest : public EngineTest
{
protected:
    TextTest() : label(World::Create("text").Add<Label>()) {}

    // The letters of each line, without blanks, with "|" between the lines.
    std::string Lines(Vec2 room)
    {
        std::string lines;
        float y = 0;
        for (const auto& letter : (layout = TextLayout::Of(label, {Vec2(0), room})).letters)
        {
            // A new line shows by its pen height alone, so two breaks in a row would give a single
            // bar.
            if (!lines.empty() && letter.pen.y != y)
                lines += '|';
            y = letter.pen.y;
            // A letter's number counts characters, while the text is UTF-8 bytes. Bytes of the
            // form 10xxxxxx continue a character and are skipped: in "治癒30", letter 1 begins at
            // byte 3.
            size_t at = 0;
            for (size_t i = 0; i < letter.number; ++i)
                do
                    ++at;
                while ((label.Text()[at] & 0xC0) == 0x80);
            do
                lines += label.Text()[at++];
            while ((label.Text()[at] & 0xC0) == 0x80);
        }
        return lines;
    }

    Label& label;
    TextLayout layout;
};

TEST_F(TextTest, LinesBreakWhereTheLanguageAllows)
{
    const struct
    {
        const char *font, *text;
        float widthInLetters;
        const char* lines;
    } cases[] = {
        {"SC", "Cure 20 Anime-addiction patients", 9, "Cure20|Anime-addiction|patients"},
        {"SC", "要解锁科室吗？今天免费。", 6, "要解锁科室|吗？今天免|费。"},
        {"TC", "治癒30位病人，謝謝", 6, "治癒30位病|人，謝謝"},
        {"JP", "クエストー、今日。", 4, "クエス|トー、今|日。"},
        {"KR", "병원에 오신 것을 환영합니다", 7, "병원에오신것을|환영합니다"},
        {"SC", "one\ntwo", 20, "one|two"},
    };
    // Otherwise a smaller size could spare a break, and the table would depend on it.
    label.shrinks = false;
    for (const auto& row : cases)
    {
        label.SetFont(row.font);
        label.SetText(row.text);
        // The width is given in full-width letters. With 6, "要解锁科室吗" would fit, but "？" may not
        // begin a line, so "吗" goes down with it.
        EXPECT_EQ(Lines({row.widthInLetters * label.Style().size, 1000}), row.lines) << row.text;
    }
}

TEST_F(TextTest, LettersShrinkUntilTheyFitAndNoFurther)
{
    label.SetStyle("btn"); // 44, at least 28
    label.SetText("Receive");
    const float width = label.PreferredWidth();
    // A height of 60 has room for one line at 44. Three quarters of the width then ask for 44 *
    // 0.75 = 33, and 0.45 would ask for 19.8, which is below the 28 allowed.
    Lines({width + 1, 60});
    EXPECT_EQ(layout.size, 44);
    EXPECT_EQ(Lines({width * 0.75f, 60}), "Receive");
    EXPECT_EQ(layout.size, 33);
    EXPECT_EQ(Lines({width * 0.45f, 60}), "Recei|ve"); // a word longer than its line is torn at last
    EXPECT_EQ(layout.size, 28);
}

TEST_F(TextTest, LettersShrinkRatherThanLeaveTheEndOfAWordAlone)
{
    label.SetStyle("btn");
    label.SetFont("JP");
    const Vec2 room(14 * label.Style().size + 1, 1000);
    // The room holds 14 letters. The first text has 15, so it shrinks a little instead of leaving
    // "す" alone; the second leaves five for the next line and breaks; the third has a break of its
    // own and keeps its size.
    for (const auto& [text, lines] : {std::pair{"アニメ中毒の患者をみんなで治す", "アニメ中毒の患者をみんなで治す"},
             {"アニメ中毒の患者をみんなで治してあげる", "アニメ中毒の患者をみんなで治|してあげる"},
             {"アニメ中毒の患者をみんなで治\nす", "アニメ中毒の患者をみんなで治|す"}})
    {
        label.SetText(text);
        EXPECT_EQ(Lines(room), lines);
    }
    EXPECT_EQ(layout.size, 44); // a line that was meant stays
}

TEST_F(TextTest, TagsColourLettersAndTakeNoRoom)
{
    label.SetText("<color=#ff0000>ab</color>c");
    EXPECT_EQ(label.LetterCount(), 3);
    layout = TextLayout::Of(label, {Vec2(0), Vec2(500)});
    EXPECT_EQ(layout.letters[1].colour, (Colour{1, 0, 0, 1}));
    EXPECT_EQ(layout.letters[2].colour, std::nullopt);
    label.colourTags = false;
    // With tags off, their 15 and 8 characters count as letters beside "abc".
    EXPECT_EQ(label.LetterCount(), 26);
}

TEST_F(TextTest, LettersInTheWorldStandUprightAndFitTheirBoard)
{
    SceneText& text = World::Create("sign").Add<SceneText>();
    text.height = 1;
    // Far too narrow for three letters of height 1, so they have to shrink.
    text.widest = 0.3f;
    text.SetText("TTT");
    float bar = 0, highest = 0, widest = 0; // of the letter's upper stroke
    for (const ShapeInstance& shape : text.Shapes().layers[size_t(ShapeLayer::Toys)])
    {
        highest = std::max(highest, shape.place[3].y);
        widest = std::max(widest, shape.size.x);
        // The widest shape is the bar of a T. Were the letters upside down, it would not be the
        // highest one.
        bar = shape.size.x == widest ? shape.place[3].y : bar;
        // size.x is half a width, so the limit is half of 0.3.
        EXPECT_LE(std::abs(shape.place[3].x) + shape.size.x, 0.15f);
    }
    EXPECT_GT(widest, 0);
    EXPECT_EQ(bar, highest);
}
