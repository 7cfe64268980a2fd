// Turns the world and the pages into pictures.
#pragma once

#include "engine/render/Shapes.h"

#include <memory>
#include <string>
#include <vector>

class Surface;

// A picture to draw into and to show on a page. Its colours are multiplied with their alpha.
class Picture
{
public:
    Picture(int width, int height);
    ~Picture();
    const int width, height;

private:
    friend class Renderer;
    friend class SpritePictures;
    friend class UiPainter;
    unsigned Texture() const; // 0 until something was drawn
    std::unique_ptr<Surface> surface;
};

struct Pixels // rows from the top, red green blue alpha
{
    int width = 0, height = 0;
    std::vector<unsigned char> data;
    bool WritePng(const std::string& file) const;
};

class Renderer
{
public:
    static bool Open(); // needs a context of OpenGL 3.3; false, and a report, without one
    static bool IsOpen();
    static void DrawFrame(); // every camera into its picture or the screen, then the interface
    static void ShowAgain(); // the last frame; drawn anew only for another size of the screen
    static void Want();      // this very frame will be needed later, also in runs that draw none
    static bool IsWanted();
    static Pixels ReadScreen(); // what the last frame showed
    static Pixels Read(const Picture& picture);
    // Something drawn once: shapes seen from a direction, with a clear background.
    struct Portrait
    {
        ShapeList shapes;
        Vec3 toEye{0, 0, -1}, toSun{0, 1, 0};
        Vec2 middle{0}; // of the view, right and up
        float halfHeight = 1;
        Colour background{0, 0, 0, 0};
    };
    static void DrawPortrait(const Portrait& portrait, Picture& into);
};
