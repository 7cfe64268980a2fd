// Something that somebody dropped.
#pragma once

#include "engine/objects/SceneObject.h"

class TrashItem : public Component
{
public:
    void Click() {}
};
