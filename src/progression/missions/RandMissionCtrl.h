// The mission of the moment, beside the buttons of the hospital. Until there is one, its place stays free.
#pragma once

#include "engine/ui/Rect.h"

class RandMissionCtrl : public Component
{
public:
    void OnCreate() override
    {
        auto& group = GetOrAdd<Group>();
        group.alpha = 0;
        group.takesHits = false;
    }
};
