// The chest that fills while the game is played. Until there is something in it, it does not show.
#pragma once

#include "engine/ui/Rect.h"

class TimeTuresure : public Component
{
public:
    void OnCreate() override
    {
        auto& group = GetOrAdd<Group>();
        group.alpha = 0;
        group.takesHits = false;
    }
};
