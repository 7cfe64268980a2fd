// Icons and parts of figures as they are drawn: each once, about as large as it is shown.
#pragma once

#include "engine/animation/Portraits.h"
#include "engine/ui/Atlas.h"

struct SpritePicture
{
    Vec4 part{0};               // of the texture
    Vec2 corner{0}, size{1};    // of what is painted, in shares of the whole, from the lower left
    unsigned texture = 0;       // 0: nothing is painted
    std::shared_ptr<Atlas> own; // of one that is too large to share, or the album that it is in
    bool isInAlbum = false;
};

class SpritePictures
{
public:
    // "vector", "thing", "model", "person" or "set" of the icons file. "pixels": the square, or the width, that it will fill.
    // While somebody waits for the frame, only some of the small ones that are modelled get painted; the rest is put off.
    static const SpritePicture& OfRecipe(const Json& recipe, const Portraits::Subject* own, float pixels);
    static const SpritePicture& OfPart(const Json& part, Vec2 box, float scale); // of a figure
    static float AspectOf(const Json& recipe);                                   // width by height
    static void Forget(); // what was in the shared atlas; too many, altogether
    static bool AreTooMany();

    static void BeginFrame();
    static int PutOff(); // how many, in this frame: whoever keeps what it got has to ask again
};
