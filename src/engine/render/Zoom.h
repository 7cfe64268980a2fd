// At a new scale everything has to be drawn anew. In a hurry a zoom makes one scale serve for several frames, whose pictures are
// drawn a little too small and then stretched.
#pragma once

class Zoom
{
public:
    // Pixels for each unit. Once for every frame; returns how much the picture is to be stretched, 1 or more.
    float Next(float wantedScale, bool hurry);
    float Scale() const { return scale; }          // to draw at
    bool IsUnderWay() const { return isUnderWay; } // and in a hurry

private:
    float scale = 1, wantedBefore = 1;
    float speedBefore = 0; // share by which the wanted scale changed in a frame
    bool isUnderWay = false;
};
