/*
 * Turns hospital events into gains and losses of two scores held by PlayerMgr, hygiene (clean) and
 * praise (happy). Init subscribes the handlers and starts a one-second timer; the handlers then
 * read their amounts and chances from the global config. A cure is also judged by the hygiene of
 * that moment. Two Drain counters take a repeated toll: the one for lying trash gets its pace from
 * trash events, the one for broken machines is set anew on every timer call.
 */
#include "staff/scores/CleanHappyMgr.h"

#include "core/CSUtils.h"
#include "core/GameDefine.h"
#include "core/GameEvent.h"
#include "data/GlobalConfig.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/departments/PowerUpMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "patients/Patient.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "roles/points/GameSceneEventTarget.h"
#include "staff/scores/TrashMgr.h"

namespace
{
const Config::GlobalConfig& Rules()
{
    return Config::GlobalConfig::getInstace();
}

// The bound is a percentage: 100 or more always succeeds, a negative one never does.
bool Roll(int bound)
{
    return CSUtils::RandomInt(0, 100) <= bound;
}

// The sign in the config does not matter: 5 and -5 both take 5 away.
void LosePraise(int amount)
{
    PlayerMgr::GetInstance().MinusHappy(std::abs(amount), 0);
}

void LoseHygiene(int amount)
{
    PlayerMgr::GetInstance().MinusClean(std::abs(amount), 0);
}

void MaybePraise(int chance, int amount, DepartmentType department)
{
    if (Roll(chance))
        PlayerMgr::GetInstance().AddHappy(amount, department);
}

// With limits of 80 and 40 and a normal gain of 5, hygiene 90 may double it to 10, hygiene 60
// gives 5 without a roll, and hygiene 30 may give the bad amount instead. A failed roll falls back
// to the normal gain.
int PraiseForACure(int hygiene)
{
    if (hygiene >= Rules().Hygienism_comment_goodlimit && Roll(Rules().Hygienism_comment_goodmount))
        return Rules().Comment_cure_successplus * 2;
    if (hygiene <= Rules().Hygienism_comment_badlimit && Roll(Rules().Hygienism_comment_badrate))
        return Rules().Hygienism_comment_badmount;
    return Rules().Comment_cure_successplus;
}
} // namespace

void CleanHappyMgr::Init()
{
    EventBus::Register(GameEvent::CurePatient, this, &CleanHappyMgr::OnCurePatient);
    EventBus::Register(GameEvent::DropTrash, this, &CleanHappyMgr::OnDropTrash);
    EventBus::Register(GameEvent::CleanTrash, this, &CleanHappyMgr::OnCleanTrash);
    EventBus::Register(GameEvent::WipeFinish, this, &CleanHappyMgr::OnWipeFinish);
    EventBus::Register(GameEvent::FinishToilet, this, &CleanHappyMgr::OnFinishToilet);
    EventBus::Register(GameEvent::FinishSitting, this, &CleanHappyMgr::OnFinishSitting);
    EventBus::Register(GameEvent::FinishDrinkCoKe, this, &CleanHappyMgr::OnFinishDrinkCoKe);
    EventBus::Register(GameEvent::ChatRoleQuit, this, &CleanHappyMgr::OnChatRoleQuit);
    EventBus::Register(GameEvent::StartDepartQueue, this, &CleanHappyMgr::OnStartDepartQueue);
    // Drain counts calls, not time, so its intervals are seconds only as long as this period stays
    // 1.
    Timers::Every(1, Owner::Process(), [this] { TimerUpdate(); });
    ResetTrashCleanInteral();
}

// ---- Cures ---------------------------------------------------------------------------------------------------------------

void CleanHappyMgr::OnCurePatient(const Payload& payload)
{
    const Patient* const patient = payload.Object<Patient>(0);
    const CureResultType* const result = payload.Get<CureResultType>(1);
    if (!patient || !result)
        return;
    if (*result == CureResultType::Success)
        OnCurePatientSuccess(patient->GetRoleData()->BelongDepartmentType, payload.Object<Patient>(2));
    else
        LosePraise(*result == CureResultType::Death ? Rules().Comment_cure_deathreduce : Rules().Comment_cure_failreduce);
}

void CleanHappyMgr::OnCurePatientSuccess(DepartmentType department, const Patient* cured)
{
    PlayerMgr& player = PlayerMgr::GetInstance();
    const int praise = PraiseForACure(player.GetData().clean);
    // The bad amount may be negative, and then it is a loss. Otherwise AddHappy runs whether or
    // not there is a cured patient; only the effect over the head needs one, and it shows what was
    // really gained.
    if (praise < 0)
        LosePraise(praise);
    else if (const int gained = player.AddHappy(praise, department); cured)
        RoleTitleMgr::GetInstance().AddGoodRateEffect(*cured, gained);
    // The fraction is cut off, so a power-up of 2.8 adds 2.
    if (const float hygiene = PowerUpMgr::GetInstance().GetDepartmentPowerUp(department, PowerUpType::AddClean); hygiene > 0)
        player.AddClean(int(hygiene));
}

// ---- Trash and wiping ----------------------------------------------------------------------------------------------------

void CleanHappyMgr::OnDropTrash(const Payload&)
{
    LoseHygiene(Rules().Hygienism_trash_reducemount);
    ResetTrashCleanInteral();
}

void CleanHappyMgr::OnCleanTrash(const Payload&)
{
    PlayerMgr::GetInstance().AddClean(Rules().Hygienism_trash_clean);
    // TrashItem::Click takes the piece off the map before it sends the event, so the count read
    // here is already the lower one.
    ResetTrashCleanInteral();
}

void CleanHappyMgr::OnWipeFinish(const Payload&)
{
    PlayerMgr::GetInstance().AddClean(Rules().Hygienism_trash_actionmount);
}

// ---- Small pleasures, and a long line ------------------------------------------------------------------------------------

void CleanHappyMgr::OnFinishToilet(const Payload&)
{
    MaybePraise(Rules().Comment_action_toilet_plusrate, Rules().Comment_action_toilet_plusmount, DepartmentType::Toilet);
}

void CleanHappyMgr::OnFinishSitting(const Payload&)
{
    MaybePraise(Rules().Comment_action_sit_plusrate, Rules().Comment_action_sit_plusmount, DepartmentType::Reception);
}

void CleanHappyMgr::OnFinishDrinkCoKe(const Payload&)
{
    MaybePraise(Rules().Comment_action_drink_plusrate, Rules().Comment_action_drink_plusmount, DepartmentType::Reception);
}

void CleanHappyMgr::OnChatRoleQuit(const Payload& payload)
{
    // A payload without the flag counts as a broken-off chat and earns nothing.
    if (const bool isBreak = payload.Get(2, true); !isBreak)
        MaybePraise(Rules().Comment_action_talk_plusrate, Rules().Comment_action_talk_plusmount, DepartmentType::Reception);
}

void CleanHappyMgr::OnStartDepartQueue(const Payload& payload)
{
    // Tested for equality, so the loss can come when the line reaches this length, not again for
    // each patient who makes it longer.
    if (payload.Get(1, -1) == GameDefine::MaxIdleQueueLenght && Roll(Rules().Comment_action_reducerate))
        LosePraise(Rules().Comment_action_reducemount);
}

// ---- What goes on costing ------------------------------------------------------------------------------------------------

void CleanHappyMgr::Drain::SetInterval(int seconds)
{
    // The count survives a change of pace. After 25 calls at interval 30, a change to 20 makes the
    // very next Tick due, as 26 is not below 20.
    interval = seconds;
    if (interval == 0)
        count = 0;
}

bool CleanHappyMgr::Drain::Tick()
{
    // A stopped drain does not count. With interval 3 the first two calls return false and the
    // third returns true and starts over.
    if (interval == 0 || ++count < interval)
        return false;
    count = 0;
    return true;
}

void CleanHappyMgr::ResetTrashCleanInteral()
{
    const int lying = TrashMgr::GetInstance().GetTrashCount();
    // More trash costs more often: with a base time of 30, 4 pieces give 26 seconds. The floor of
    // 1 keeps a large heap from reaching 0, which would stop the drain.
    trashDrain.SetInterval(lying == 0 ? 0 : std::max(Rules().Hygienism_trash_reducetime - lying, 1));
}

void CleanHappyMgr::TimerUpdate()
{
    if (trashDrain.Tick())
        LoseHygiene(Rules().Hygienism_trash_reducetimemount);
    const GameSceneEventTarget* const places = GameSceneEventTarget::GetInstance();
    const std::vector<DepartmentType> broken = DepartmentMgr::GetInstance().GetDeviceErrorDepeartmentList();
    // Safe to repeat each second because SetInterval keeps the count; once nothing is broken, the
    // 0 clears it.
    equipDrain.SetInterval(broken.empty() ? 0 : Rules().Department_leaptime);
    // Tick comes first, so a due toll is used up even when there is no registry of places to ask.
    if (!equipDrain.Tick() || !places)
        return;
    // Only broken departments with somebody waiting cost praise, and each such entry costs the
    // full amount.
    for (const DepartmentType department : broken)
        if (places->WaitQueueLength(department) > 0)
            LosePraise(Rules().Department_comment_reduce);
}
