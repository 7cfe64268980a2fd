// A short notice that rises in the middle of the screen and fades.
#pragma once

#include "core/Singleton.h"
#include "engine/Math.h"

#include <string>

class PromptText : public Singleton<PromptText>
{
public:
    void Init() override {}
    static void CreatePromptText(const std::string& text); // a key, or a text as it shall stand
};
