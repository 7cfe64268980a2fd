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

    // Where the next ones begin. Beside a page that has the lower half of the screen there is room for one at a time.
    enum class Place
    {
        Middle,
        BelowTopBar,
        AboveSheet // right above that page, since something else has the top
    };
    Place place = Place::Middle;

private:
    struct Toast
    {
        Ref<SceneObject> object;
        Tween life;
        float start = 0, lift = 0; // where it began to rise; how far those that came after it pushed it up
        void Drop();
    };
    std::map<std::string, Toast> shown; // by their texts
};
