// Draws the interface over what the cameras saw.
#pragma once

class UiPainter
{
public:
    static void Draw(); // called by the renderer alone, while the whole screen is drawn into
};
