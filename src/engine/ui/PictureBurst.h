// Pictures that spring out of a reward before each flies to its place.
#pragma once

#include "engine/objects/SceneObject.h"

class PictureBurst : public Component
{
public:
    explicit PictureBurst(const Json& pictures) : pictures(pictures) {} // name → [second, x, y, turn, size], in interface units
    void OnEnable() override;
    void OnFrame() override;

private:
    void Place();
    const Json& pictures;
    float seconds = 0;
    bool wasPlaying = false;
};
