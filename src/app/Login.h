// The first scene: starts the services and shows the loading page while the hospital is built.
#pragma once

#include "app/SceneBase.h"

class GameStat : public Component
{
public:
    void OnCreate() override;
    void OnFirstFrame() override;
};

class Login : public SceneBase
{
public:
    void OnCreate() override;
    void Init();
};

// A place for operations that no game ever opens.
class SurgeryScene : public SceneBase
{
public:
    void Init() {}
};

void RegisterLoginScene();
