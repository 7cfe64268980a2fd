// Wakes the hospital, and passes on what the player taps in it.
#pragma once

#include "app/SceneBase.h"

class Payload;
enum class DepartmentType : int;

class MainScene : public SceneBase
{
public:
    void OnCreate() override;
    void OnFirstFrame() override;
    void RegisterEvents() override;
    void Init();

private:
    void OnSceneClickDown(const Payload&) {}
    void OnSceneClickUp(const Payload& payload);
    void OnSwitchLanguage(const Payload&) { InitGateTitleLanguage(); }
    void InitGateTitleLanguage();
    bool CheckGuideJump(DepartmentType type);
    void OnSceneClickNothing();
    void OnSceneClickRole(SceneObject* obj);
};
