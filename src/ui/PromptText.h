// A short notice that rises in the middle of the screen and fades. It takes the place of one that says the same, and pushes
// others up.
#pragma once

#include "core/Singleton.h"
#include "engine/time/Tween.h"

#include <map>
#include <string>

class PromptText : public Singleton<PromptText>
{
public:
    void Init() override {}
    static void CreatePromptText(const std::string& text); // a key, or a text as it shall stand

    bool keepsHigh = false; // while a page has the middle of the screen: toasts rise below the top bar

private:
    struct Toast
    {
        Ref<SceneObject> object;
        Tween life;
        float lift = 0; // by those that came after it
    };
    std::map<std::string, Toast> shown; // by their texts
};
