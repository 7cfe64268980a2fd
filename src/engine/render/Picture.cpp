/*
 * Writes pixel rows to a PNG file, and gives each Picture a colour surface of its own, whose
 * colour texture other render code shows.
 */
#include "engine/render/Renderer.h"

#include "engine/Errors.h"
#include "engine/render/Surface.h"

#include <png.h>

bool Pixels::WritePng(const std::string& file) const
{
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = png_uint_32(width);
    image.height = png_uint_32(height);
    image.format = PNG_FORMAT_RGBA;
    // Rows are packed, so a stride of width * 4 means 400 for 100 pixels. Empty data never reaches
    // the library.
    if (!data.empty() && png_image_write_to_file(&image, file.c_str(), 0, data.data(), width * 4, nullptr))
        return true;
    Errors::Report("picture " + file + " not written: " + (data.empty() ? "nothing was drawn" : image.message));
    return false;
}

Picture::Picture(int width, int height) : width(width), height(height), surface(std::make_unique<Surface>(Surface::Kind::Colour))
{
}
Picture::~Picture() = default;
unsigned Picture::Texture() const
{
    return surface->Colours();
}
