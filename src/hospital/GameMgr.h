// Holds the hospital's scene together: its root, its camera, the coins that lie about.
#pragma once

#include "core/Singleton.h"
#include "engine/objects/Owner.h"

class MainCameraCtrl;

class GameMgr : public Singleton<GameMgr>
{
public:
    void Init() override;

    MainCameraCtrl* GetMainCameraCtrl() const { return mainCameraCtrl.Get(); }
    void SetMainCameraCtrl(MainCameraCtrl* controller); // by the controller itself
    SceneObject* SceneObj();                            // none outside the hospital
    SceneObject& MoneyParent();
    static int MoneyOnTheFloor(); // what its coins will pay; starts no manager: a save may come before the hospital

    void CreatePromotePatient(); // the arrival bar is full
    void AddCureMoney(int amount);
    SceneObject* ThrowMoney(Vec3 startPos, Vec3 targetPos, int money); // none for nothing
    SceneObject& ShowHammer(Vec3 pos, Callback<> beat, Callback<> beatGround);
    void Clear();

private:
    inline static Ref<SceneObject> moneyParent;
    Ref<MainCameraCtrl> mainCameraCtrl;
    Ref<SceneObject> sceneObj;
};
