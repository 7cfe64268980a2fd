// Pictures of a reward that spring out of one place and hover, until somebody sends them on their way.
#pragma once

#include "engine/ui/Widgets.h"

// Runs while the animator beside it is on and told to play, each time from the start: place, turn and size of every picture.
class ImageBurst : public Component
{
public:
    std::string name; // in the effects file
    void OnLateFrame() override;
    static void Describe(Fields<ImageBurst>& fields) { fields("name", &ImageBurst::name); }

private:
    float seconds = -1;
};
