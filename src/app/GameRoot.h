// The object that stays from the first moment to the last: it loads the player's game and saves it when the player leaves.
#pragma once

#include "engine/objects/SceneObject.h"

class GameRoot : public Component
{
public:
    static GameRoot* Inst(); // found in the running scene at the first request
    SceneObject* RootObject() const { return _rootObject.Get(); }

    void OnCreate() override;
    void OnFocus(bool focused) override;
    void OnPause(bool paused) override;
    void OnQuit() override;

private:
    static void ComeBack();
    static void Leave();
    inline static Ref<GameRoot> _instance;
    Ref<SceneObject> _rootObject;
};
