/*
 * Reads colours, paints, styles of boxes and styles of text from the page file. Find and FindText
 * go through FindIn, which reads a style at its first use, with all its colours resolved, and
 * keeps it for good. The pointers they give therefore stay valid; null means that there is no such
 * style. ColourOf and PaintOf remember nothing and look the name up at each call.
 */
#include "engine/ui/Styles.h"

#include "engine/Errors.h"
#include "engine/assets/Assets.h"

#include <unordered_map>

namespace
{
const Json& Pages()
{
    return Assets::Document("pages.json");
}

UiStyle::Layer LayerOf(const Json& json)
{
    UiStyle::Layer layer;
    const std::string shape = json["shape"].Or("box");
    // A missing or unknown shape becomes a box.
    layer.shape = shape == "circle" ? UiStyle::Shape::Circle : shape == "ring" ? UiStyle::Shape::Ring : UiStyle::Shape::Box;
    if (const Json& inset = json["in"]; !inset.IsNull())
        layer.inset = {inset[0].AsFloat(), inset[1].AsFloat(), inset[2].AsFloat(), inset[3].AsFloat()};
    layer.height = json["h"].Or(0.f);
    layer.radius = json["r"].Or(0.f);
    layer.thickness = json["w"].Or(0.f);
    // Without a fill the layer keeps its default paint; the same goes for the other optional parts
    // below.
    if (json.Has("fill"))
        layer.fill = Styles::PaintOf(json["fill"]);
    if (const Json& border = json["line"]; !border.IsNull())
    {
        // A line is a list of its width and its colour.
        layer.border = border[0].AsFloat();
        layer.borderColour = Styles::ColourOf(border[1].AsText());
    }
    if (const Json& shadow = json["shadow"]; !shadow.IsNull())
        layer.shadow = {shadow[0].AsFloat(), shadow[1].AsFloat(), Styles::ColourOf(shadow[2].AsText())};
    if (const Json& tail = json["tail"]; !tail.IsNull())
        layer.tail = {tail[0].AsFloat(), tail[1].AsFloat(), tail[2].AsFloat(), tail[3].Or("") == "top"};
    return layer;
}

UiStyle StyleOf(const Json& json)
{
    UiStyle style;
    for (const Json& layer : json["layers"].Elements())
        style.layers.push_back(LayerOf(layer));
    for (const Json& layer : json["off"].Elements())
        style.off.push_back(LayerOf(layer));
    return style;
}

UiTextStyle TextStyleOf(const Json& json)
{
    UiTextStyle style;
    style.size = json["size"].AsFloat();
    // Without a "min" the smallest size is the size itself.
    style.smallest = json["min"].Or(style.size);
    style.lineHeight = json["line"].Or(style.lineHeight);
    style.colour = Styles::ColourOf(json["color"].AsText());
    if (const Json& outline = json["outline"]; !outline.IsNull())
    {
        style.outlineWidth = outline[0].AsFloat();
        style.outline = Styles::ColourOf(outline[1].AsText());
    }
    if (const Json& shadow = json["drop"]; !shadow.IsNull())
    {
        style.shadowDown = shadow[0].AsFloat();
        style.shadow = Styles::ColourOf(shadow[1].AsText());
    }
    if (const Json& plate = json["plate"]; !plate.IsNull())
        style.plate = {LayerOf(plate), {plate["pad"][0].AsFloat(), plate["pad"][1].AsFloat()}};
    return style;
}

// Read once; a style that is not there or is damaged is reported once and remembered as none.
template <class Style> const Style* FindIn(const char* table, const std::string& name, Style (*read)(const Json&))
{
    // One table for each type of style, with the name alone as key. So a type must always be used
    // with the same table of the file, or equal names would be mixed up.
    static std::unordered_map<std::string, std::optional<Style>> known;
    const auto [found, isNew] = known.try_emplace(name);
    if (isNew)
    {
        const Json& json = Pages()[table][name];
        if (json.IsNull())
            Errors::Report("no style " + name + " among the " + table + " of the page file");
        else
            Guard("style " + name, [&, &style = found->second] { style = read(json); });
    }
    // Points into the map, whose elements stay in place as it grows; nothing is ever erased.
    return found->second ? &*found->second : nullptr;
}
} // namespace

Colour Styles::ColourOf(const std::string& name)
{
    // The part after "@" is the opacity in percent: "gold@50" is the colour "gold" with an alpha
    // of 0.5.
    const size_t at = name.find('@');
    const std::string plain = name.substr(0, at);
    // A name is looked up once and must lead to a hex value: neither another name nor an "@" is
    // resolved inside the table.
    const Colour colour = Colour::FromHex(plain.starts_with('#') ? plain : Pages()["colors"][plain].AsText());
    return at == name.npos ? colour : colour.WithAlpha(float(std::atoi(name.c_str() + at + 1)) / 100);
}

UiPaint Styles::PaintOf(const Json& json)
{
    if (json.IsList())
        return {ColourOf(json[0].AsText()), ColourOf(json[1].AsText())};
    const Colour colour = ColourOf(json.AsText());
    // A single colour fills both ends of the paint, so it looks even.
    return {colour, colour};
}

const UiStyle* Styles::Find(const std::string& name)
{
    return FindIn<UiStyle>("styles", name, StyleOf);
}

const UiTextStyle* Styles::FindText(const std::string& name)
{
    return FindIn<UiTextStyle>("textStyles", name, TextStyleOf);
}
