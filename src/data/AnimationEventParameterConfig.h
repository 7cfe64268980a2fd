// The value of the animators' parameter "Action" under which each clip plays; the key is the clip's name.
#pragma once

#include "data/Table.h"

namespace Config
{
struct AnimationEventParameterCell
{
    int parameter;
};

class AnimationEventParameterConfig : public Table<AnimationEventParameterConfig, AnimationEventParameterCell>
{
public:
    void InitData();
};
} // namespace Config
