/*
 * Turns a requested state into the number of a clip, brings out the props that go with it and
 * passes on the end of the clip. SetStage starts the clip first and records the state afterwards,
 * so the Play methods still see the state being left, while their callbacks, which come later,
 * compare against the new one and give up if it has changed. Without a role there are clips but no
 * props, and without an animator a timer stands in for the clip's end.
 */
#include "roles/RoleAnimator.h"

#include "core/AnimationTools.h"
#include "core/CSUtils.h"
#include "roles/RoleBase.h"

using enum RoleAnimatorState;
namespace Clip = RoleAnimatorType;

namespace
{
// States that are one clip and no more. Those in no row and no rule below are acted out by other kinds of characters.
// clang-format off
constexpr std::pair<RoleAnimatorState, int> PlainClips[] = {
    {Ani_Move, Clip::Walk},             {Ani_Idle, Clip::Idle},             {Ani_Talk, Clip::Talk},
    {Ani_DefaultSit, Clip::Sit},        {Ani_Impatient, Clip::Impatient},   {Ani_Yawn, Clip::Yawn},
    {Ani_Scratched, Clip::Scratched},   {Ani_Terrify, Clip::Terrify},       {Ani_Risus, Clip::Risus},
    {Ani_Excited, Clip::Excited},       {Ani_Doubt, Clip::Doubt},           {Ani_BuyCoke, Clip::BuyCoke},
    {Ani_Drink, Clip::Drink},           {Ani_ThrowCoke, Clip::ThrowCoke},   {Ani_Run, Clip::Run},
    {Ani_OpenDoor, Clip::OpenDoor},     {Ani_CloseDoor, Clip::CloseDOOR},   {Ani_KISS, Clip::Kiss},
    {Ani_Wash, Clip::Wash},             {Ani_Toilet, Clip::Toilet},         {Ani_ToiletPee, Clip::ToiletPee},
    {Ani_Wipe, Clip::CleaningWipe},     {Ani_Take, Clip::CleaningTake},     {Ani_GiveBack, Clip::CleaningGiveBack},
    {Ani_Sweep, Clip::CleaningSweep},   {Ani_DrinkWater, Clip::DrinkWater}, {Ani_Fix, Clip::Fix},
    {Ani_OutPocket, Clip::OutPocket},   {Ani_CatchGhost, Clip::CatchGhost}, {Ani_Operate, Clip::Operate},
    {Ani_HoldHead, Clip::HoldHead},     {Ani_Eat, Clip::Zuo_ChiFan},        {Ani_Daoqian, Clip::DaoQian},
    {Ani_Book, Clip::Dean_Book},        {Ani_Shout, Clip::Dean_Shout},      {Ani_SitCallPhone, Clip::Dean_CallPhone},
    {Ani_ChaoJia, Clip::ChaoJia},       {Ani_JieDai, Clip::JieDai},         {Ani_DoctorSitTalk, Clip::Zuo_LiaoTian},
    {Null, Clip::None},                 {Ani_DoctorSitDoubt, Clip::Zuo_SiKao},
};
// clang-format on
} // namespace

void RoleAnimator::Init(RoleBase* role)
{
    roleBase = role;
    animator = Get<Animator>();
    if (animator)
        animator->SetEnabled(true);
}

void RoleAnimator::SetStage(RoleAnimatorState state, Callback<> onDone)
{
    // Has to come before roleAnimatorState is overwritten: both sleeping states choose their clip
    // by the state being left.
    Play(state, std::move(onDone));
    if (roleBase)
    {
        // Each call shows or puts away, so the prop of the state before disappears without anybody
        // remembering what it was.
        roleBase->ShowSpoon(state == Ani_Eat);
        roleBase->ShowSwitch(state == Ani_PlayGame);
        roleBase->ShowBook(state == Ani_Book);
        roleBase->ShowPhone(state == Ani_SitCallPhone);
    }
    roleAnimatorState = state;
    SetCokeShow();
    SetSpeed(1);
    // These four handle pen and note themselves. Ani_InPocket, for one, keeps them in the hands
    // until its clip ends, and Ani_DoctorSitNote has already shown them in Play.
    if (state != Ani_InPocket && state != Ani_OutPocket && state != Ani_Notebook && state != Ani_DoctorSitNote)
        ShowPenNote(false);
}

void RoleAnimator::Play(RoleAnimatorState state, Callback<> onDone)
{
    switch (state)
    {
    case Ani_Sit:
        return PlaySit(onDone);
    case Ani_InPocket:
        return SetInteger(Clip::InPocket, Owned(this,
                                              [=, this]
                                              {
                                                  ShowPenNote(false);
                                                  onDone();
                                              }));
    case Ani_Notebook:
        return PlayNotebook(onDone);
    case Ani_Sleep:
        return PlaySleep(onDone);
    case Ani_SleepSide:
        return PlaySleepSide(onDone);
    case Ani_PlayGame:
        return PlayGame(onDone);
    case Ani_SitRest:
        return PlayInTurn(Clip::Zuo_DaHaQian, Clip::Zuo_DaXiao, Ani_SitRest, onDone);
    case Ani_DoctorSitNote:
        SetInteger(Clip::Zuo_JiLu, onDone);
        return ShowPenNote(true);
    default:
        // A state that is in no row starts no clip and its onDone is dropped, though SetStage
        // still records it as the current one.
        for (const auto& [plain, clip] : PlainClips)
            if (plain == state)
                return SetInteger(clip, onDone);
    }
}

// Looks a state up in a kind's own table. When it is found, the clip starts and the state is
// recorded, but props and speed stay as they are; when it is not, nothing has changed and the
// caller can hand the state on to SetStage.
bool RoleAnimator::PlayOwn(std::span<const OwnClip> clips, RoleAnimatorState state, const Callback<>& onDone)
{
    const auto own = std::ranges::find(clips, state, &OwnClip::first);
    if (own == clips.end())
        return false;
    SetInteger(own->second, onDone);
    roleAnimatorState = state;
    return true;
}

void RoleAnimator::PlaySit(Callback<> onDone)
{
    // A draw of 50 still gives Sit2, and 51 gives Sit.
    SetInteger(CSUtils::RandomInt(0, 100) <= 50 ? Clip::Sit2 : Clip::Sit, std::move(onDone));
}

void RoleAnimator::PlaySleep(Callback<> onDone)
{
    // From Ani_SleepSide the sleeper plays SleepTurnBack (58) and settles in SleepBase (53). From
    // elsewhere it lies down in a pose at random: a draw of 1 gives 53, a draw of 2 gives 54. This
    // relies on the poses following SleepBase without a gap.
    if (roleAnimatorState == Ani_SleepSide)
        return PlayInTurn(Clip::SleepTurnBack, Clip::SleepBase, Ani_Sleep, std::move(onDone));
    SetInteger(Clip::SleepBase + CSUtils::RandomInt(1, 4) - 1, std::move(onDone));
}

void RoleAnimator::PlaySleepSide(Callback<> onDone)
{
    // Asked again while on its side, it turns over and ends on its side once more; the first time
    // it goes straight there.
    if (roleAnimatorState == Ani_SleepSide)
        return PlayInTurn(Clip::SleepTurn, Clip::SleepSide, Ani_SleepSide, std::move(onDone));
    SetInteger(Clip::SleepSide, std::move(onDone));
}

// The end of the first clip is told to nobody: onDone goes with the second. If another state is
// asked for in between, the second clip is not started and onDone is not called.
void RoleAnimator::PlayInTurn(int first, int second, RoleAnimatorState state, Callback<> onDone)
{
    const auto goOn = [=, this]
    {
        if (roleAnimatorState == state)
            SetInteger(second, onDone);
    };
    SetInteger(first, Owned(this, goOn));
}

void RoleAnimator::PlayNotebook(Callback<> onDone)
{
    // A pen already in the hand means that the pocket was searched before, so it writes at once.
    if (roleBase && roleBase->IsHaveOrActivePen())
        return SetInteger(Clip::Notebook, std::move(onDone));
    const auto write = [=, this]
    {
        if (roleAnimatorState != Ani_Notebook) // called away while it searched its pocket
            return;
        ShowPenNote(true);
        SetInteger(Clip::Notebook, onDone);
    };
    // Pen and note appear when this clip ends, and onDone waits for the writing clip after it.
    SetInteger(Clip::OutPocket, Owned(this, write));
}

// Plays, cheers, and plays again, until something else is asked for.
void RoleAnimator::PlayGame(Callback<> onDone)
{
    // Goes through SetStage without a callback, so the caller hears of the first round alone and
    // not of the repeats.
    const auto again = [this]
    {
        if (roleAnimatorState == Ani_PlayGame)
            SetStage(Ani_PlayGame);
    };
    const auto cheer = [=, this]
    {
        // Called before the state is checked, because the caller may use it to ask for something
        // else; then there is no cheer and the loop ends.
        onDone();
        if (roleAnimatorState == Ani_PlayGame)
            SetInteger(Clip::Zuo_NaHan, Owned(this, again));
    };
    SetInteger(Clip::Zuo_DaYouXi, Owned(this, cheer));
}

void RoleAnimator::ShowPenNote(bool show)
{
    if (roleBase)
        show ? roleBase->ShowPenNote() : roleBase->HidePenNote();
}

void RoleAnimator::SetInteger(int actionID, Callback<> onDone)
{
    if (animator)
        AnimatorExtend::SetInteger(*animator, actionID, onDone ? std::function<void()>(std::move(onDone)) : nullptr);
    else if (onDone) // or whatever it is doing would never end
        Timers::After(AnimatorExtend::ClipFallback, this, std::move(onDone));
}

void RoleAnimator::SetSpeed(float speed)
{
    if (animator)
        animator->SetSpeed(speed);
}

void RoleAnimator::SetCokeShow()
{
    if (!roleBase)
        return;
    // CokeObj makes a can when there is none, so it is asked only if one is to be shown or one
    // exists that may have to be hidden.
    const bool hasCan = roleBase->GetRoleData()->RoleCokeState() != RoleCokeStateType::NoHave;
    if (SceneObject* const can = hasCan || !roleBase->CokeObjIsNull() ? roleBase->CokeObj() : nullptr)
        can->SetActive(hasCan);
}
