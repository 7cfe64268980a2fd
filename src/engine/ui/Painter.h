// Draws the interface over what the cameras saw.
#pragma once

class Picture;

class UiPainter
{
public:
    static void Draw();                                // called by the renderer alone, while the whole screen is drawn into
    static unsigned TextureOf(const Picture& picture); // 0 until something was drawn
};
