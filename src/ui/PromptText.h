// A short notice that rises in the middle of the screen and fades. Several at once lie over each other.
#pragma once

#include "core/Singleton.h"

#include <string>

class PromptText : public Singleton<PromptText>
{
public:
    void Init() override {}
    static void CreatePromptText(const std::string& text); // a key, or a text as it shall stand
};
