/*
 * Serves the hospital scene as a whole: it finds the root, creates promoted patients, pays for
 * cures and throws coins. Coins and hammers hang below one shared parent, and MoneyOnTheFloor adds
 * up the coins found there. Clear passes the call on to the managers of titles, roles and
 * departments.
 */
#include "hospital/GameMgr.h"

#include "core/CSUtils.h"
#include "core/GameDefine.h"
#include "core/GameEvent.h"
#include "core/MainCameraCtrl.h"
#include "core/ResourceMgr.h"
#include "engine/time/Tween.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "patients/Patient.h"
#include "patients/PatientMoneyItem.h"
#include "progression/HistoryMgr.h"
#include "roles/RoleMgr.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "staff/scores/CleanHappyMgr.h"
#include "tutorial/GuideMgr.h"
#include "visitors/BeatHammerItem.h"

void GameMgr::Init()
{
    // The results are dropped on purpose: asking for the instances is enough to have these
    // managers exist from now on.
    RoleTitleMgr::GetInstance();
    DepartmentDataMgr::GetInstance();
    CleanHappyMgr::GetInstance();
}

SceneObject* GameMgr::SceneObj()
{
    if (!sceneObj) // the camera asks for this manager before the hospital stands
        sceneObj = World::Find("scene1");
    return sceneObj.Get();
}

void GameMgr::SetMainCameraCtrl(MainCameraCtrl* controller)
{
    mainCameraCtrl = controller;
}

SceneObject& GameMgr::MoneyParent()
{
    if (!moneyParent)
        moneyParent = World::Create("MoneyParent");
    return *moneyParent;
}

int GameMgr::MoneyOnTheFloor()
{
    int money = 0;
    // Reads the static parent directly instead of calling MoneyParent, which would create it;
    // without a parent the sum is 0.
    if (moneyParent)
        for (const PatientMoneyItem* coin : moneyParent->AllBelow<PatientMoneyItem>(false))
            money = CSUtils::AddSaturated(money, coin->Worth());
    return money;
}

void GameMgr::CreatePromotePatient()
{
    Patient* patient = nullptr;
    // Only the very first patient, and only with the guide switched on, is followed by the camera
    // and becomes the item the guide points at.
    if (HistoryMgr::GetInstance().GetHistoryCount(HistoryType::CreatePatient) == 0 && GameDefine::EnableGuideStep)
    {
        patient = RoleMgr::GetInstance().CreateCameraFollowPatient();
        if (patient)
            GuideMgr::GetInstance().SetCurrentGuideItem(&patient->Object());
    }
    else
        patient = RoleMgr::GetInstance().ClickCreatePatient();
    if (patient) // none while no department has room
        Send<GameEvent::PromotePatient>(patient->GetRoleData()->BelongDepartmentType, patient->GetRoleData()->ConfigID);
}

void GameMgr::AddCureMoney(int amount)
{
    // The gold is added before the event goes out, so listeners already find the new sum.
    PlayerMgr::GetInstance().AddGold(amount);
    Send<GameEvent::GetCureReward>(amount);
}

SceneObject* GameMgr::ThrowMoney(Vec3 startPos, Vec3 targetPos, int money)
{
    if (money <= 0)
        return nullptr;
    const Vec3 end = CSUtils::GetRandomPos(targetPos, 0.7f);
    const Vec3 begin = startPos + Vec3(0, 1, 0);
    // With begin at (0, 1, 0) and end at (4, 0, 0), half the difference is (-2, 0.5, 0) and the
    // control point lies at (-2, 1.5, 0): behind the start and a little higher.
    const Vec3 control = begin + (begin - end) / 2.f; // a little back first, away from where it falls
    SceneObject* const coin = ResourceMgr::GetInstance().LoadEffect(EffectName::Fx_Money);
    if (!coin)
        return nullptr;
    coin->SetPosition(begin);
    coin->SetParent(&MoneyParent());
    coin->SetLocalScale(Vec3(1));
    CSUtils::KillAllTween(coin); // one that is used again must not fly the way of its last life
    Tweens::Path(*coin, CSUtils::GetBeizerList(5, begin, control, end), 0.4f).SetEase(Ease::OutSine);
    // A coin that is used again may still carry this component, so it is looked for before one is
    // added, and its old amount is overwritten.
    coin->GetOrAdd<PatientMoneyItem>().Money = money;
    coin->SetLayer(Layers::Named("Money"));
    return coin;
}

SceneObject& GameMgr::ShowHammer(Vec3 pos, Callback<> beat, Callback<> beatGround)
{
    // Unlike coins, a hammer is created anew for each call and doesn't come from ResourceMgr.
    SceneObject& hammer = World::Create("hammer");
    hammer.SetPosition(pos);
    hammer.SetParent(&MoneyParent());
    hammer.SetLocalScale(Vec3(1));
    hammer.SetLayer(Layers::Named("Money"));
    auto& item = hammer.GetOrAdd<BeatHammerItem>();
    item.SetBeatCallBack(std::move(beat));
    item.SetBeatGroundCallBack(std::move(beatGround));
    return hammer;
}

void GameMgr::Clear()
{
    RoleTitleMgr::GetInstance().Clear();
    RoleMgr::GetInstance().Clear();
    DepartmentMgr::GetInstance().Clear();
    DepartmentDataMgr::GetInstance().Clear();
}
