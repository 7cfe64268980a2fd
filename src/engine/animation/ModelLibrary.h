// Finds models by the names that scenes, tables and templates use, and dresses them for a level and a department.
#pragma once

#include "engine/animation/ModelData.h"

namespace ModelLibrary
{
constexpr int Levels = 12;

struct Kind
{
    std::string model; // empty: nothing has such a name
    int level = 1;
};
// Furniture takes the model with the longest matching beginning; "_" and two digits after it are its level.
Kind KindOf(const std::string& name);

struct Dress
{
    int level = 1;
    std::string accent = {}; // a colour of the palette
    Vec3 stretch{1};
};
// None for an unknown model. The same data for everybody who asks for the same.
const ModelData* Find(const std::string& model, const Dress& dress = {});

bool IsPerson(const std::string& model);
const std::string& AccentOf(const std::string& department); // teal for unknown ones
std::string_view DeepOf(std::string_view accent);           // the dark, rich colour that goes with it
} // namespace ModelLibrary
