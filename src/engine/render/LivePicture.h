// What the main camera shows: the kept picture of all that stands still, with whatever moves drawn over it and throwing its
// shadow on it. Only those parts of the screen are worked on where something moves.
#pragma once

#include "engine/render/KeptPicture.h"

class LivePicture
{
public:
    struct Effort
    {
        bool hurry = false; // while the view changes quickly: see KeptPicture
        bool lightShadows = false;
        bool roughEdges = false; // of what moves
    };
    void Draw(const Sheet& sheet, const Sheet::Part& seen, LayerMask layers, Colour background, const Light& light, Effort effort,
        const Surface& into, glm::ivec2 corner);

private:
    void Gather(const View& view, const Sheet& sheet, const Sheet::Part& seen, const Light& light);
    void Add(const ShapeInstance& shape, ShapeLayer layer, const Sheet& sheet, const Sheet::Part& seen, const Light& light);
    void MarkCells(const Sheet::Part& seen, const Sheet::Part& part, int mark);
    template <class Wanted> void DrawCells(Wanted wanted);
    void UpdateStillShadows(const View& view, const Light& light);

    Cast cast;
    KeptPicture kept;
    ShapeList shapes;
    ShapeBatches batches;
    ShapeBatch casters;
    SunMap stillShadows{Surface::Kind::PlainShadow}, movingShadows;
    Surface live{Surface::Kind::ColourAndDepth}; // of its own: whoever shared it would wait for it
    glm::ivec2 cellCount{0};
    std::vector<int> cells;
    unsigned buffer = 0;
};
