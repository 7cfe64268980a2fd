/*
 * Turns a label's text into placed glyphs. Read takes out the colour tags and decodes the letters,
 * Paragraphs shapes them and breaks them into lines for a given width, and TextLayout::Of repeats
 * the breaking at smaller sizes until the lines fit or the size may not shrink further, then gives
 * the glyphs their pens. Widths are kept in shares of the letters' size, so one shaping serves
 * every size that is tried. The label's own measuring methods use the same steps, at the full size
 * of its style.
 */
#include "engine/ui/TextLayout.h"

#include "base/Letters.h"
#include "engine/ui/Fonts.h"

#include <algorithm>

namespace
{
constexpr float MiddleOfLetters = 0.41f; // above the foot of a line, by the letters' size

// ---- What is written ------------------------------------------------------------------------------------------------------

struct Writing
{
    std::u32string letters;                                        // without tags
    std::vector<std::pair<size_t, std::optional<Colour>>> colours; // from this letter on
    std::optional<Colour> ColourAt(size_t letter) const
    {
        // Steps back from the first change after this letter, so of several changes at one letter
        // the last wins. With red from 2 and none from 5, letter 1 has no colour, 4 is red and 5
        // has none again.
        const auto after = std::ranges::upper_bound(colours, letter, {}, &std::pair<size_t, std::optional<Colour>>::first);
        return after == colours.begin() ? std::nullopt : std::prev(after)->second;
    }
};

Writing Read(const Label& label)
{
    constexpr std::string_view Begin = "<color=", End = "</color>";
    Writing writing;
    std::string_view rest = label.Text();
    while (!rest.empty())
    {
        // An opening tag without its ">" gives npos and is then shown letter by letter like other
        // text.
        const size_t close = label.colourTags && rest.starts_with(Begin) ? rest.find('>') : rest.npos;
        if (close != rest.npos)
        {
            writing.colours.emplace_back(
                writing.letters.size(), Colour::FromHex(rest.substr(Begin.size(), close - Begin.size())));
            rest.remove_prefix(close + 1);
        }
        else if (label.colourTags && rest.starts_with(End))
        {
            // Tags do not nest: a closing one goes back to no colour, not to the colour of the tag
            // before it.
            writing.colours.emplace_back(writing.letters.size(), std::nullopt);
            rest.remove_prefix(End.size());
        }
        else
            writing.letters += NextLetter(rest);
    }
    return writing;
}

// ---- Lines ----------------------------------------------------------------------------------------------------------------

// Written without blanks: a line may end after each letter. Korean is not.
bool IsChineseOrJapanese(char32_t letter)
{
    // Hangul syllables, 0xAC00 to 0xD7A3, fall between the first two ranges, so Korean text breaks
    // at its blanks.
    return (letter >= 0x2E80 && letter < 0xA000) || (letter >= 0xF900 && letter < 0xFB00) ||
           (letter >= 0xFF00 && letter < 0xFFF0);
}

bool MayBreakBetween(char32_t before, char32_t after)
{
    constexpr std::u32string_view NeverFirst = U"、。！？ー，：；）」』】》…,.!?:;)%", NeverLast = U"（「『【《(";
    // A blank stays at the end of the line above, where LineOf leaves it out of the width; no line
    // made by wrapping starts with one.
    if (after == ' ')
        return false;
    return before == ' ' || ((IsChineseOrJapanese(before) || IsChineseOrJapanese(after)) &&
                                NeverFirst.find(after) == NeverFirst.npos && NeverLast.find(before) == NeverLast.npos);
}

struct Line
{
    size_t first = 0, end = 0; // of its glyphs
    float width = 0;           // in shares of the letters' size, like every width here
};

// Shapes the text once and breaks it as often as needed. It keeps a reference to the letters, so
// they must outlive it.
class Paragraphs
{
public:
    Paragraphs(const std::u32string& letters, int face) : letters(letters)
    {
        // "<=" lets an empty text, or one that ends in a line break, still give an empty
        // paragraph. Break makes at least one line of each paragraph, so its result is never
        // empty.
        for (size_t start = 0; start <= letters.size();)
        {
            const size_t end = std::min(letters.find(U'\n', start), letters.size());
            const size_t first = glyphs.size();
            for (Fonts::Glyph glyph : Fonts::Shape(std::u32string_view(letters).substr(start, end - start), face))
            {
                // Shape counts from the start of the piece it was given; from here on the number
                // is that of the letter in the whole text.
                glyph.letter += start;
                glyphs.push_back(glyph);
            }
            paragraphs.emplace_back(first, glyphs.size());
            start = end + 1;
        }
    }

    // Sets "torn" when a word was longer than a line.
    std::vector<Line> Break(float width, bool* torn = nullptr) const
    {
        // Greedy: glyphs are added until one passes the width, then the line ends at the last
        // place where it may. "start" is the first glyph of the open line, "mayEnd" that last
        // place; equal, they mean that none was found yet.
        std::vector<Line> lines;
        for (const auto& [first, end] : paragraphs)
        {
            size_t start = first, mayEnd = first;
            float pen = 0;
            for (size_t i = first; i < end; ++i)
            {
                if (i > start && MayBreakBetween(LetterOf(i - 1), LetterOf(i)))
                    mayEnd = i;
                // A blank may stand beyond the width, as it is not drawn, and the first glyph of a
                // line stays however wide it is, or the line would be empty.
                if (pen + glyphs[i].advance > width && i > start && LetterOf(i) != ' ')
                {
                    if (mayEnd == start)
                    {
                        mayEnd = i;
                        if (torn)
                            *torn = true;
                    }
                    lines.push_back(LineOf(start, mayEnd));
                    start = mayEnd;
                    // The glyphs between the break and this one have moved to the new line, so its
                    // pen starts behind them.
                    pen = LineOf(start, i).width;
                }
                pen += glyphs[i].advance;
            }
            lines.push_back(LineOf(start, end));
        }
        return lines;
    }

    // Where a line may end in the middle of a word, a few letters below a long line look like a mistake.
    bool EndsInScrap(const std::vector<Line>& lines) const
    {
        constexpr float MostLetters = 3.1f, MostOfLineAbove = 0.3f;
        const Line& last = lines.back();
        return last.first > paragraphs.back().first && IsChineseOrJapanese(LetterOf(last.first)) &&
               last.width < std::min(MostLetters, MostOfLineAbove * lines[lines.size() - 2].width);
    }

    const std::u32string& letters;
    std::vector<Fonts::Glyph> glyphs;

private:
    char32_t LetterOf(size_t glyph) const { return letters[glyphs[glyph].letter]; }
    Line LineOf(size_t first, size_t end) const // blanks at its end take no room
    {
        Line line{first, end};
        while (end > first && LetterOf(end - 1) == ' ')
            --end;
        for (size_t i = first; i < end; ++i)
            line.width += glyphs[i].advance;
        return line;
    }
    std::vector<std::pair<size_t, size_t>> paragraphs;
};

constexpr float Endless = 1e6f;

float WidestOf(const std::vector<Line>& lines)
{
    return lines.empty() ? 0 : std::ranges::max(lines, {}, &Line::width).width;
}
} // namespace

TextLayout TextLayout::Of(const Label& label, const Rect& room)
{
    const UiTextStyle& style = label.Style();
    const Writing writing = Read(label);
    const int face = Fonts::FaceOf(label.Font());
    const Paragraphs text(writing.letters, face);
    // At least one unit each way, so a rectangle smaller than its icon's room gives no negative
    // width.
    const Vec2 space = glm::max(room.size - Vec2(label.room, 0), Vec2(1));

    TextLayout layout{.face = face};
    std::vector<Line> lines;
    // Each size breaks anew, because smaller letters put more on a line: 320 units hold 10 shares
    // at size 32 and 16 at size 20. Sizes go down by 1 and the last one tried is not below the
    // smallest; its lines are used even if they do not fit.
    for (layout.size = style.size;; layout.size -= 1)
    {
        bool torn = false;
        lines = text.Break(label.wraps ? space.x / layout.size : Endless, &torn);
        // The first line counts with the letters' size alone, the others with the full line
        // height: three lines of size 30 at 1.2 need (1 + 2.4) * 30 = 102 units, though their
        // extent is 108.
        const bool fits = !torn && !text.EndsInScrap(lines) && WidestOf(lines) * layout.size <= space.x &&
                          (1 + style.lineHeight * float(lines.size() - 1)) * layout.size <= space.y;
        if (fits || !label.shrinks || layout.size - 1 < style.smallest)
            break;
    }

    const float lineHeight = style.lineHeight * layout.size;
    const float height = lineHeight * float(lines.size());
    // y grows upwards, so the rows are counted down from here.
    const float top = label.top ? room.Max().y : room.Middle().y + height / 2;
    const float left = room.min.x + label.room;
    float lowest = Endless;
    for (size_t row = 0; row < lines.size(); ++row)
    {
        const float spare = space.x - lines[row].width * layout.size;
        // The pen stands on the foot of the letters. At size 30 and a line height of 36 the first
        // row's is 18 + 12.3 = 30.3 below the top, which puts the middle of the letters in the
        // middle of the row.
        Vec2 pen(left + (label.align == Label::Align::Left       ? 0
                            : label.align == Label::Align::Right ? spare
                                                                 : spare / 2),
            top - lineHeight * (float(row) + 0.5f) - MiddleOfLetters * layout.size);
        lowest = std::min(lowest, pen.x);
        for (size_t i = lines[row].first; i < lines[row].end; ++i)
        {
            const Fonts::Glyph& glyph = text.glyphs[i];
            // Blanks get no entry but still move the pen, so the number of entries can be smaller
            // than LetterCount.
            if (writing.letters[glyph.letter] != ' ')
                layout.letters.push_back(
                    {glyph.number, glyph.letter, pen + glyph.offset * layout.size, writing.ColourAt(glyph.letter)});
            pen.x += glyph.advance * layout.size;
        }
    }
    layout.extent = {{lowest, top - height}, {WidestOf(lines) * layout.size, height}};
    return layout;
}

// ---- How much room a text takes -------------------------------------------------------------------------------------------

int Label::LetterCount() const
{
    return int(Read(*this).letters.size());
}

// Line breaks in the text still count here: the widest of its lines decides.
float Label::PreferredWidth() const
{
    const Writing writing = Read(*this);
    return room + WidestOf(Paragraphs(writing.letters, Fonts::FaceOf(font)).Break(Endless)) * Style().size;
}

// The width is divided by the size because Break counts in shares of it. Shrinking is not
// considered, so a label that shrinks may end up lower than this.
float Label::PreferredHeight() const
{
    const Writing writing = Read(*this);
    const float width = wraps ? (GetOrAdd<UiRect>().Size().x - room) / Style().size : Endless;
    return float(Paragraphs(writing.letters, Fonts::FaceOf(font)).Break(width).size()) * Style().lineHeight * Style().size;
}
