// What models are made of, read from the shapes file once and shared by all that look alike.
#pragma once

#include "engine/animation/Palette.h"
#include "engine/render/Shapes.h"

#include <optional>
#include <string>
#include <vector>

constexpr float Hundredth = 0.01f; // of a unit: what the numbers of the shapes file count

// A shape as a file describes it, in hundredths.
struct ShapeRow
{
    ShapeKind kind = Shapes::Box;
    uint8_t joint = 0, from = 1; // from: the first level that has it
    bool isExtra = false;        // what an illness adds to a person: a phone, a wand
    bool portraitOnly = false, facesEye = false;
    Vec3 at{0}, size{0}, turn{0};
    float radius = 0, alpha = 1, glow = 0, gloss = 0;
    Vec2 top{1}; // its size compared with the bottom
    Tint colour;
};

struct ModelJoint
{
    std::string name, path; // path: the names of the objects that lead to it from the model
    int number = 0;         // of its name, the same in all models: clips know joints by it
    int parent = -1;
    Vec3 pivot{0};         // in hundredths, measured like the shapes
    Vec3 at{0};            // from its parent, in units
    Quat turn{1, 0, 0, 0}; // what code reads as its turn while it rests as drawn
};
int JointNumber(std::string_view name);

struct ModelShape
{
    ShapeInstance drawn; // placed from its joint
    ShapeLayer layer = ShapeLayer::Solid;
    uint8_t joint = 0;
    bool isExtra = false, portraitOnly = false;
    bool facesEye = false; // however its model is turned
};

struct ModelData
{
    std::string name;
    bool isPerson = false, isWoman = false;
    const std::vector<ModelJoint>* joints = nullptr; // parents before their children; the first is the root
    std::vector<ModelShape> shapes;
    Box bounds; // in units, at rest
    Vec2 footprint{0}, middle{0};
    bool isRound = false, hasShade = false; // shade: the soft shadow that glues it to the floor
    int head = -1, chest = -1;              // joints of people
    float headScale = 1;
    Vec3 accent{1}, plain{1};       // plain: a piece that is not bought yet has this colour alone
    std::optional<Vec3> star;       // of the highest level
    std::vector<std::string> holds; // props that this person is seen with
    std::string heldBy;             // of a prop: the joint that it hangs on, and its size there
    float heldScale = 1;

    int JointOf(std::string_view name) const; // -1: there is none
};

ShapeRow ReadShape(const Json& shape, ShapeKind (*kindOf)(std::string_view) = Shapes::Named);
// foot: its share of the dark near the floor; edge: of the dark edge.
ModelShape MakeShape(const ShapeRow& row, Vec3 pivot, const Slots& slots, float foot, float edge);
Box BoundsOf(const ShapeRow& row); // in hundredths
