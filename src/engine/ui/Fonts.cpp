/*
 * Loads the faces of one font collection and turns text into glyphs and glyphs into pixels. Each
 * face is opened twice from the same bytes, by HarfBuzz for shaping and by FreeType for drawing,
 * under the same index. Shape yields glyph numbers that Draw understands only with the same face.
 * The typeface is loaded at first use; its stroker, its sizes and the shaping buffer are shared by
 * all calls without a lock, so calls must not overlap.
 */
#include "engine/ui/Fonts.h"

#include "engine/Errors.h"

#include <hb-ot.h>

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H

#include <algorithm>
#include <array>
#include <cstdlib>
#include <filesystem>

namespace
{
constexpr const char* FileName = "NotoSansCJK-Bold.ttc";
constexpr std::array<std::string_view, 4> FaceNames{"JP", "KR", "SC", "TC"}; // in the order of the file
int faceInUse = 2;

// The first match wins. In each folder the direct path is tried before the search through
// everything below it; an empty result means that there is no such file.
std::string FindFile()
{
    const char* const home = std::getenv("HOME");
    const std::string own = home ? home : "";
    for (const std::string& folder : {std::string("/usr/share/fonts/opentype/noto"), std::string("/usr/share/fonts"),
             std::string("/usr/local/share/fonts"), own + "/.local/share/fonts", own + "/.fonts"})
    {
        // With an error code given, a missing folder ends the search in it instead of throwing.
        std::error_code none; // a folder that is not there has no fonts
        if (const auto file = std::filesystem::path(folder) / FileName; std::filesystem::exists(file, none))
            return file;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, none))
            if (entry.path().filename() == FileName)
                return entry.path();
    }
    return "";
}

struct Face
{
    FT_Face drawing = nullptr;
    hb_font_t* shaping = nullptr;
    float size = 0; // that drawing is set to
};

struct Typeface // kept for the whole process
{
    FT_Library library = nullptr;
    FT_Stroker stroker = nullptr;
    std::array<Face, FaceNames.size()> faces;

    Typeface()
    {
        const std::string file = FindFile();
        // FreeType reads from these bytes without copying them, so the blob has to live as long as
        // the faces and is not released.
        hb_blob_t* const blob = hb_blob_create_from_file(file.c_str());
        unsigned length = 0;
        const auto* const bytes = reinterpret_cast<const FT_Byte*>(hb_blob_get_data(blob, &length));
        FT_Init_FreeType(&library);
        FT_Stroker_New(library, &stroker);
        // FreeType returns 0 for success, hence the negation below. Without a file the length is 0
        // and every face stays null.
        for (size_t i = 0; i < faces.size() && length > 0; ++i)
            if (!FT_New_Memory_Face(library, bytes, length, FT_Long(i), &faces[i].drawing))
            {
                faces[i].shaping = hb_font_create(hb_face_create(blob, unsigned(i)));
                hb_ot_font_set_funcs(faces[i].shaping);
            }
        // The last face speaks for all: it is also missing when the file holds fewer than four.
        if (!faces.back().shaping)
            Errors::Report(length > 0 ? "font damaged: " + file + ", no text is shown"
                                      : std::string("font missing: ") + FileName + " (package fonts-noto-cjk), no text is shown");
    }
};

Typeface& TheTypeface()
{
    static Typeface typeface;
    return typeface;
}
} // namespace

int Fonts::FaceOf(const std::string& font)
{
    const auto found = std::ranges::find(FaceNames, font == "Font/krFonts" ? "KR" : std::string_view(font));
    // An unknown name gives the face in use, so SetFaceInUse with such a name changes nothing.
    // "Font/krFonts" counts as "KR", which is 1.
    return found == FaceNames.end() ? faceInUse : int(found - FaceNames.begin());
}

void Fonts::SetFaceInUse(const std::string& face)
{
    faceInUse = FaceOf(face);
}

bool Fonts::Has(char32_t letter, int face)
{
    const FT_Face drawing = TheTypeface().faces[size_t(face)].drawing;
    // Index 0 is the glyph for letters that the font lacks.
    return drawing && FT_Get_Char_Index(drawing, letter) != 0;
}

std::vector<Fonts::Glyph> Fonts::Shape(std::u32string_view text, int face)
{
    hb_font_t* const font = TheTypeface().faces[size_t(face)].shaping;
    if (!font || text.empty())
        return {};
    static hb_buffer_t* const buffer = hb_buffer_create();
    hb_buffer_clear_contents(buffer);
    hb_buffer_add_utf32(buffer, reinterpret_cast<const uint32_t*>(text.data()), int(text.size()), 0, int(text.size()));
    hb_buffer_guess_segment_properties(buffer);
    // Set after the guess, so that it overrules a direction guessed from the script.
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    hb_shape(font, buffer, nullptr, 0);

    unsigned count = 0;
    const hb_glyph_info_t* const infos = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* const places = hb_buffer_get_glyph_positions(buffer, &count);
    int unit = 0;
    // The scale is by default the font's units per em, so the divisions below give shares of the
    // letter size: 500 of 1000 becomes 0.5.
    hb_font_get_scale(font, &unit, &unit);
    std::vector<Glyph> glyphs;
    glyphs.reserve(count);
    // After shaping, "codepoint" holds the glyph's number. Letters without a glyph are dropped
    // together with their advance and leave no gap. The cluster is the index of the letter in the
    // text.
    for (unsigned i = 0; i < count; ++i)
        if (infos[i].codepoint != 0)
            glyphs.push_back({infos[i].codepoint, infos[i].cluster, float(places[i].x_advance) / unit,
                Vec2(places[i].x_offset, places[i].y_offset) / float(unit)});
    return glyphs;
}

Fonts::Coverage Fonts::Draw(uint32_t number, int face, float size, float outline, float shift)
{
    constexpr float Part = 64; // of a pixel: what the library counts in
    Face& from = TheTypeface().faces[size_t(face)];
    // Each face remembers its size, so a run of glyphs of one size sets it once. A size of 20 is
    // passed as 1280.
    if (from.size != size)
        FT_Set_Char_Size(from.drawing, 0, FT_F26Dot6(size * Part), 0, 0);
    from.size = size;

    Coverage coverage;
    FT_Glyph glyph = nullptr;
    // Either call returns nonzero on failure, and the coverage then stays empty. The second takes
    // a copy out of the face's slot, which the stroker can replace.
    if (FT_Load_Glyph(from.drawing, number, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT) ||
        FT_Get_Glyph(from.drawing->glyph, &glyph))
        return coverage;
    if (outline > 0)
    {
        // The width is a radius: the stroke reaches this far to either side of the contour. An
        // outline of 2 pixels is passed as 128.
        FT_Stroker_Set(TheTypeface().stroker, FT_Fixed(outline * Part), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Glyph_Stroke(&glyph, TheTypeface().stroker, true);
    }
    // Moves the glyph by a part of a pixel before it is drawn: 0.25 becomes 16.
    FT_Vector pen{FT_Pos(shift * Part), 0};
    // On success the outline is freed and the glyph is the bitmap; on failure it stays what it
    // was. Either way it is released at the end.
    if (!FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, &pen, true))
    {
        const auto* const drawn = reinterpret_cast<FT_BitmapGlyph>(glyph);
        coverage.size = {drawn->bitmap.width, drawn->bitmap.rows};
        // The lower left corner, measured from the pen on the baseline. A top of 18 with 20 rows
        // puts the lower edge at -2.
        coverage.corner = {drawn->left, drawn->top - coverage.size.y};
        // The bitmap begins with its top row, the coverage with its lowest. Rows are copied one by
        // one because the pitch may be wider than the row.
        for (int row = coverage.size.y - 1; row >= 0; --row)
        {
            const unsigned char* const start = drawn->bitmap.buffer + row * drawn->bitmap.pitch;
            coverage.pixels.insert(coverage.pixels.end(), start, start + coverage.size.x);
        }
    }
    FT_Done_Glyph(glyph);
    return coverage;
}
