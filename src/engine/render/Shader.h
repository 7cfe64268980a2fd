// Small programs that the graphics side runs for each corner and each pixel.
#pragma once

#include "engine/Math.h"

#include <string_view>

class Shader
{
public:
    // The numbers of the look (light, edges ...) are constants in both texts.
    Shader(std::string_view name, std::string_view corners, std::string_view pixels);
    void Use() const;
    void Set(const char* name, const Mat4& value) const; // while it is in use
    void Set(const char* name, const glm::mat3& value) const;
    void Set(const char* name, Vec3 value) const;
    void Set(const char* name, Vec2 value) const;
    void Set(const char* name, float value) const;
    void Set(const char* name, glm::ivec2 value) const;
    void Set(const char* name, int value) const;
    void Read(const char* name, int place, unsigned texture) const; // places count from 0

private:
    int Place(const char* name) const;
    unsigned program = 0;
};
