/*
 * Lets a coin lie until a tap or a timer collects it. Both ways meet in GetMoney, which works out
 * the worth, puts the coin back for reuse and shows the gain. Being disabled cancels the timer, so
 * it cannot collect the coin in its next use.
 */
#include "patients/PatientMoneyItem.h"

#include "core/AnimationTools.h"
#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "core/GameTool.h"
#include "core/ResourceMgr.h"
#include "core/SoundMgr.h"
#include "hospital/GameMgr.h"
#include "progression/offers/GameEventMgr.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "tutorial/GuideMgr.h"

namespace
{
constexpr float LyingSeconds = 10;

void TryToPlayGoldSound(Vec3 place)
{
    if (CSUtils::CameraCanLookPos(place))
        SoundMgr::Play(SoundName::collectcoin);
}
} // namespace

void PatientMoneyItem::OnEnable()
{
    waiting = Timers::After(LyingSeconds, Owner(this),
        [this]
        {
            // The timer is not started again, so a coin held by the lesson then waits for a tap.
            if (GuideMgr::GetInstance().GetCurrentGuideTarget() != &Object()) // the lesson on the first coin wants a tap
                GetMoney();
        });
    GetOrAdd<Collider>().SetBox(Collider::Role::Target, {0, 0.1f, 0}, {2, 0, 2});
}

void PatientMoneyItem::Click()
{
    if (!IsActive())
        return;
    GetMoney();
    ShakePhone::ShakeLight();
}

int PatientMoneyItem::Worth() const
{
    // Doubling comes before halving, so both together give 15 back as 15; halving alone gives 7.
    // The wider type keeps the doubling from overflowing.
    int64_t amount = Money;
    if (GameEventMgr::GetInstance().IsDoubleRevenues())
        amount *= 2;
    if (GameEventMgr::GetInstance().IsReduceRevenues())
        amount /= 2;
    return CSUtils::Saturated(amount);
}

void PatientMoneyItem::GetMoney()
{
    // Worth is read before Money is cleared, and the place before the coin is recycled.
    const int amount = Worth();
    Money = 0;
    const Vec3 place = Object().Position();
    ResourceMgr::GetInstance().Recycle(&Object());
    RoleTitleMgr::GetInstance().AddMoenyTitle(place, amount, GameEvent::CurePatient);
    AnimationTool::PlayEffect(EffectName::Fx_MoneyPickup, place, 1, &GameMgr::GetInstance().MoneyParent());
    TryToPlayGoldSound(place);
}
