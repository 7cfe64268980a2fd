// What of the interface is shown, in the order in which it is drawn. Hits are looked for the other way round.
#pragma once

#include "engine/ui/Widgets.h"

#include <vector>

class Drawable;

struct Shown
{
    SceneObject* object = nullptr;
    Graphic* graphic = nullptr; // none: an effect
    Drawable* effect = nullptr;
    const Button* button = nullptr; // the one that it is, or lies on
    float alpha = 1;                // of all groups above
    bool takesHits = true;          // no group above says otherwise
    bool isClipped = false;
    Rect clip; // of all masks above, in interface units about the root's middle
    int order = 0;
};

// All that is active below the root; what is parked far outside is left out.
std::vector<Shown> ShownInOrder();
