// Turns surfaces, texts, icons and figures of one object into quads, wherever it stands and however it is turned.
#pragma once

#include "engine/ui/Quads.h"
#include "engine/ui/Styles.h"

namespace Portraits
{
struct Subject;
}
struct SpritePicture;
struct TextLayout;

struct FilledShare // what is drawn of a bar, from the left, and of rings, clockwise from the top
{
    float bar = 1, ring = 1;
};

class Brush
{
public:
    struct Place // leads from the object's units to pixels
    {
        glm::mat2 axes{1};
        Vec2 origin{0};
        bool operator==(const Place&) const = default;
    };
    // "clip" and "unit" (of one interface unit while nothing is scaled) in pixels.
    Brush(std::vector<Quad>& into, const Place& place, const Rect& clip, float unit);

    // "sinks": how far a button is pressed down, into its lowest layer.
    void Surface(
        const std::vector<UiStyle::Layer>& layers, Rect room, const Colour& tint, FilledShare filled = {}, float sinks = 0);
    // Everything but a hole, which has a bright edge.
    void Spotlight(const Rect& room, const Colour& dark, const Rect& hole, bool isRound);
    void Sprite(const Json& recipe, const Portraits::Subject* own, const Rect& room, const Colour& tint, FilledShare filled = {});
    // Scaled and turned (against the clock) about the middle of what is painted.
    void Picture(const SpritePicture& picture, const Rect& room, const Colour& tint, Vec2 scale = Vec2(1), float degrees = 0);
    struct Ink
    {
        Colour letters, outline, shadow;
        float outlineWidth = 0, shadowDown = 0;
    };
    void Text(const TextLayout& text, const Ink& ink, int letters);

private:
    Quad* Add(Quad::Kind kind, const Rect& box, float beyond); // beyond its edges, in units; none outside of what is seen
    Quad* Shape(Quad::Kind kind, const Rect& box, float beyond, const UiPaint& paint, const Colour& tint, const Vec4& form);
    void CastShadow(const UiStyle::Layer& layer, const Rect& box, float radius, const Colour& tint);
    void AddTail(const UiStyle::Layer& layer, const Rect& box, float x, const Colour& tint);
    void AddRing(const UiStyle::Layer& layer, const Rect& box, float share, const Colour& tint);
    // Within a box ("sides" and "ends" from its edges, in pixels) the last quad is plain, or need not be drawn.
    void Simplify(const Rect& box, float sides, float ends, bool isPlain);
    void Split(const Rect& part, std::optional<Quad::Kind> inside, Quad::Kind around); // the last quad, along whole pixels
    void Letters(const TextLayout& text, int letters, float outline, Vec2 moved, const Colour* colour, const Colour& own);

    std::vector<Quad>& quads;
    Place place;
    glm::mat2 back;
    Rect clip;
    float unit;
    bool isStill; // upright and as large as it was made: letters stand on whole pixels
};
