// One large picture in which many small ones find a place, so that a whole page is drawn at once.
#pragma once

#include "engine/Math.h"

#include <memory>
#include <optional>
#include <vector>

class Atlas
{
public:
    enum class Kind
    {
        Coverage, // a byte for each pixel
        Colours   // multiplied with their alpha
    };
    Atlas(Kind kind, glm::ivec2 size);
    ~Atlas();
    Atlas(const Atlas&) = delete;
    Atlas& operator=(const Atlas&) = delete;

    std::optional<glm::ivec2> Place(glm::ivec2 size);                         // its corner; none when all is taken
    void Write(glm::ivec2 corner, glm::ivec2 size, const void* pixels) const; // rows in the order of their v
    void CopyFrom(unsigned frame, glm::ivec2 corner, glm::ivec2 size) const;
    Vec4 Part(glm::ivec2 corner, glm::ivec2 size) const; // u and v of two opposite corners
    void Clear();
    unsigned Texture() const { return texture; }

private:
    struct Shelf
    {
        int bottom, height, used;
    };
    Kind kind;
    glm::ivec2 size;
    std::vector<Shelf> shelves;
    unsigned texture = 0;
};
