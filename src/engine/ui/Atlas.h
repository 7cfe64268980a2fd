// One large picture in which many small ones find a place, so that a whole page is drawn at once.
#pragma once

#include "engine/Math.h"

#include <memory>
#include <optional>
#include <vector>

class Atlas
{
public:
    static Atlas& Shared(); // of all letters and flat icons
    // When something found no place, everything is thrown out and drawn again. True: what was found before is worth nothing now.
    static bool MakeRoom();

    explicit Atlas(glm::ivec2 size);
    ~Atlas();
    Atlas(const Atlas&) = delete;
    Atlas& operator=(const Atlas&) = delete;

    std::optional<glm::ivec2> Place(glm::ivec2 size);                         // its corner; none when all is taken
    void Write(glm::ivec2 corner, glm::ivec2 size, const void* pixels) const; // colours multiplied with their alpha
    void CopyFrom(unsigned otherFrame, glm::ivec2 otherSize, glm::ivec2 corner, glm::ivec2 size) const; // smoothed when smaller
    Vec4 Part(glm::ivec2 corner, glm::ivec2 size) const; // u and v of two opposite corners
    unsigned Texture() const { return texture; }

private:
    struct Shelf
    {
        int bottom, height, used;
    };
    void Clear(glm::ivec2 newSize);

    glm::ivec2 size{0};
    bool isFull = false;
    std::vector<Shelf> shelves;
    unsigned texture = 0, frame = 0;
};
