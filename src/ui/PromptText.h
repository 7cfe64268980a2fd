// A short notice that rises in the middle of the screen and fades. It takes the place of one that says the same, and pushes
// others up, as long as they stay below the top bar.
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

    bool isAboveSheet = false; // the shop has the lower half of the screen: one toast at a time, clear of it

private:
    struct Toast
    {
        Ref<SceneObject> object;
        Tween life;
        float lift = 0; // by those that came after it
        void Drop();
    };
    std::map<std::string, Toast> shown; // by their texts
};
