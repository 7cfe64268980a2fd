// Turns for as long as it is seen: the rays behind a reward, the wheel of somebody who waits.
#pragma once

#include "engine/objects/SceneObject.h"

class Spinner : public Component
{
public:
    float seconds = 5; // for a full turn, clockwise

    void OnFrame() override;
    static void Describe(Fields<Spinner>& fields) { fields("seconds", &Spinner::seconds); }

private:
    float share = 0;
};
