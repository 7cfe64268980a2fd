// What the main camera shows: the kept picture of all that stands still, with whatever moves drawn over it and throwing its
// shadow on it. Only those parts of the screen are worked on where something moves.
#pragma once

#include "engine/render/KeptPicture.h"

class LivePicture
{
public:
    struct Moment
    {
        Sheet sheet;
        Sheet::Part seen;
        Light light;
        Effort effort;
        LayerMask layers;
        Colour background;
    };
    void Draw(const Moment& moment, const Surface& into); // from its lower left corner, as large as what is seen

private:
    void Gather(const Moment& now);
    void Add(const ShapeInstance& shape, ShapeLayer layer, const Moment& now);
    void MarkCells(Vec2 least, Vec2 most, const Moment& now, int mark); // units of the sheet
    template <class Wanted> void DrawCells(Wanted wanted);

    const ShapeBatch& StandingIn(const View& sunView);
    void DrawShadows(const Moment& now);
    void DrawStill(const Moment& now);
    void DrawMoving(const Moment& now, const Surface& into);

    Cast cast;
    KeptPicture kept;
    View view;
    ShapeList shapes;
    ShapeBatches batches;
    ShapeBatch casters;
    SunMap stillShadows{Surface::Kind::PlainShadow}, movingShadows;
    glm::ivec2 cellCount{0};
    std::vector<int> cells;
    unsigned buffer = 0;
};
