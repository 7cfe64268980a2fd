/*
 * Plays bursts of icons that fly to a target, several at once if need be. Refresh takes a cell
 * from the pool or copies a new one; Play resets it and lets it spring, FlyAll sends its icons off
 * in turn, and OnArrived counts them until Return puts the cell back. A cell is in exactly one of
 * the two lists once Refresh has taken it.
 */
#include "ui/UIMoneyEffect.h"

#include "core/GameTool.h"
#include "core/ResourceMgr.h"
#include "engine/animation/Animator.h"
#include "engine/ui/ImageBurst.h"
#include "ui/UIManager.h"

static const NamedPage<UIMoneyEffect> page;

void UIMoneyEffect::RegisterComponents()
{
    uIHuoBiTra = gameObject->Find("UIHuoBi");
    // Stays inactive, as it serves only as the pattern for copies.
    uIHuoBiTra->SetActive(false);
    moneySprite = ResourceMgr::GetInstance().LoadSprite(AtlasType::main, "h_money01");
    diamondSprite = ResourceMgr::GetInstance().LoadSprite(AtlasType::main, "h_diamond");
}

void UIMoneyEffect::Refresh()
{
    UIBase::Refresh();
    const MoneyEffectData* const data = m_pageData.As<MoneyEffectData>();
    if (!data)
        return;
    MoneyEffectCell& burst = TakeBurst();
    burst.Object().SetActive(true);
    moneyEffectrRunningList.emplace_back(burst);
    // The data is copied, since another Refresh may replace m_pageData before the next frame.
    Timers::NextFrame(Owner(gameObject), [this, &burst, copy = *data] { burst.Play(*this, copy); });
}

// Hands out the cell that has been idle longest. It is then in neither list, so the caller must
// add it to the running ones.
MoneyEffectCell& UIMoneyEffect::TakeBurst()
{
    if (!moneyEffectCellPool.empty())
    {
        MoneyEffectCell& idle = *moneyEffectCellPool.front();
        moneyEffectCellPool.erase(moneyEffectCellPool.begin());
        return idle;
    }
    SceneObject& made = *ResourceMgr::GetInstance().Instantiate(*uIHuoBiTra);
    MoneyEffectCell::SetParent(made, gameObject.Get(), true, true);
    made.SetLocalPosition({0, 99999, 0}); // out of sight until it plays
    made.GetOrAdd<ImageBurst>().name = "UIHuoBi";
    return made.GetOrAdd<MoneyEffectCell>();
}

void UIMoneyEffect::Return(MoneyEffectCell& burst)
{
    burst.Object().SetActive(false);
    std::erase_if(moneyEffectrRunningList, [&](const auto& running) { return running == &burst; });
    moneyEffectCellPool.emplace_back(burst);
}

void MoneyEffectCell::Play(UIMoneyEffect& owner, const MoneyEffectData& data)
{
    constexpr float SpringSeconds = 0.6f;
    uiMoneyEffect = &owner;
    m_TargetPosition = data.target;
    m_CurPlayCount = 0;
    Object().SetLocalPosition(Vec3(0));
    for (SceneObject* icon : Object().Children())
    {
        // Needed for reused cells, whose icons OnArrived has shrunk to 0.
        icon->SetLocalScale(Vec3(1));
        if (data.type != MoneyType::Physic)
            icon->Get<Image>()->SetSprite(data.type == MoneyType::Money ? owner.MoneySprite() : owner.DiamondSprite());
    }
    Animator& spring = *Get<Animator>();
    spring.SetEnabled(true);
    spring.SetFlag(true);
    Timers::After(SpringSeconds, Owner(Object()),
        [this, &spring]
        {
            // The animator is switched off before the icons fly, so that it does not move them
            // against the tweens.
            spring.SetFlag(false);
            spring.SetEnabled(false);
            FlyAll();
        });
}

void MoneyEffectCell::SetParent(SceneObject& child, SceneObject* parent, bool resetPosition, bool resetScale)
{
    child.SetParent(parent, SceneObject::Keep::Local);
    child.SetLocalDegrees(Vec3(0));
    if (resetPosition)
        child.SetLocalPosition(Vec3(0));
    if (resetScale)
        child.SetLocalScale(Vec3(1));
}

void MoneyEffectCell::FlyAll()
{
    constexpr float SecondsBetween = 0.05f;
    Routine flight{Owner(this)};
    // The icons leave 0.05 s apart: the third sets off after about 0.10 s and, with 0.18 s of
    // flight, lands at about 0.28 s.
    for (SceneObject* icon : Object().Children())
        flight.Do([this, icon] { Fly(*icon); }).WaitSeconds(SecondsBetween);
    flight.Start();
}

void MoneyEffectCell::Fly(SceneObject& icon)
{
    icon.SetLocalScale(Vec3(0.5f));
    // Keeps the icon's own depth, as the target has only x and y.
    Tweens::MoveTo(icon, Vec3(m_TargetPosition, icon.Position().z), 0.18f)
        .SetEase(Ease::InSine)
        .OnComplete([this, &icon] { OnArrived(icon); });
}

void MoneyEffectCell::OnArrived(SceneObject& icon)
{
    icon.SetLocalScale(Vec3(0));
    ShakePhone::ShakeLight();
    // With ten icons the ninth arrival starts the wait, and the tenth lands about 0.05 s later,
    // well within 0.54 s. The test is for equality, so a burst is returned once; it counts on at
    // least two icons.
    if (++m_CurPlayCount + 1 == int(Object().Children().size())) // the last one lands while it waits
        Timers::After(0.54f, Owner(Object()), [this] { uiMoneyEffect->Return(*this); });
}
