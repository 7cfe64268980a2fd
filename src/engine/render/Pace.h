// How much trouble the picture of the world may take, so that a slow machine keeps its thirty frames a second.
#pragma once

#include <chrono>

struct Effort
{
    bool hurry = false; // while the view changes quickly: see KeptPicture
    bool lightShadows = false;
    bool roughEdges = false; // of what moves
    bool isPassing = false;  // as the scale of a zoom is: what is kept is not worth smoothing
    bool operator==(const Effort&) const = default;
};

// Thirty frames in a row that come too late make the picture a little less fine: lighter shadows first, then rough edges of what
// moves. After a while in time the finer one is tried again. A moving view is drawn in a hurry where frames have been late, and
// where they would be: on a machine that draws with its processor.
class Pace
{
public:
    explicit Pace(bool drawsWithProcessor) : drawsWithProcessor(drawsWithProcessor) {}
    Effort Next(std::chrono::nanoseconds sinceLastFrame, bool viewRests); // moving the view costs more, but not for long

private:
    bool drawsWithProcessor;
    int settling = 0;                         // frames until the view counts as come to rest
    int late = 0, inTime = 0, patience = 300; // frames
    int stumbled = 0, hurried = 0;            // frames: late in a row, whatever the view did; still to be hurried
    int saved = 0;                            // steps
};
