// Lets a character act out what it is asked to: each state is a clip of its animator, with the props that belong to it.
#pragma once

#include "base/GameEnums.h"
#include "engine/objects/Owner.h"
#include "engine/objects/SceneObject.h"

#include <span>

class Animator;
class RoleBase;

// The values of an animator's "Action", one for each clip of people.
// clang-format off
namespace RoleAnimatorType
{
enum : int
{
    None = -1,
    Idle = 1, Walk, Impatient, Yawn, Risus, Scratched, Terrify, Excited, Doubt,
    Sit = 10, Sit2, BuyCoke, Drink, ThrowCoke, OCDIdle, PoorIdle, OCDWalk, PoorWalk, BigHeadIdle,
    PhoneIdle = 20, BigHeadWalk, PhoneWalk, Talk, BigHeadCure, PoorCure, PhoneCure, OCDCure, CosCure, CosIdle1,
    CosIdle2 = 30, OpenDoor, CloseDOOR, Toilet, Run, Kiss, ForgIdle, ForgWalk, ZombieIdle, ZombieWalk,
    ZombieTalk = 40, Wash, CleaningWipe, CleaningTake, CleaningGiveBack, CleaningSweep, ToiletPee, DrinkWater, Fix, InPocket,
    OutPocket = 50, Notebook, KungfuWalk, SleepBase, SleepPose1, SleepPose2, SleepPose3, SleepTurn, SleepTurnBack, SleepSide,
    Die = 60, ForgDie, CatchGhost, Operate, HoldHead, BeiYaJie, ChaoJia, AiDa_Jiao, DaJia_Jiao, AiDa_Quan,
    DaJia_Quan = 70, YaJie, TeGong_DaDianHua, TeGong_GuanCha, TeGong_QiaoDa, TeGong_QuanShuo, TeGong_Walk, Tuiche1, Tuiche2,
    Casualty_Cure_Idle = 79, Casualty_Cure_Walk, Casualty_Cure_DaZhen, Casualty_Cure_ChuChan, Tremble, CaHan, CaZhuoZi, DuanCai,
    FangCai = 87, PengRen, Zuo_ChiFan, Zuo_DaHaQian, Zuo_DaXiao, Zuo_DaYouXi, Zuo_NaHan, DaoQian, Dean_CallPhone, Dean_Book,
    Dean_Shout = 97, TeGong_Shouji, TeGong_Run, JieDai, Zuo_JiLu, Zuo_LiaoTian, Zuo_SiKao, JiangShiTiao
};
}
// clang-format on

class RoleAnimator : public Component
{
public:
    virtual void Init(RoleBase* role); // none: a figure on the stage of a page, which has no props
    // Told once, when the clip ends, or after 5.5 seconds. Kinds play their own states and hand the rest to this one.
    virtual void SetStage(RoleAnimatorState state, Callback<> onDone = {});

    void SetInteger(int actionID, Callback<> onDone = {});
    void SetSpeed(float speed); // each request sets it back to 1
    void SetCokeShow();
    void Recycle() { SetStage(RoleAnimatorState::Ani_Idle); }
    RoleAnimatorState GetRoleAnimatorState() const { return roleAnimatorState; } // the last one asked for

protected:
    using OwnClip = std::pair<RoleAnimatorState, int>;
    bool PlayOwn(std::span<const OwnClip> clips, RoleAnimatorState state, const Callback<>& onDone); // false: not among them
    void PlaySit(Callback<> onDone);                                                                 // one of two ways
    // Both look at the state before them: a sleeper turns over first.
    void PlaySleep(Callback<> onDone);
    void PlaySleepSide(Callback<> onDone);

    Ref<Animator> animator;
    RoleBase* roleBase = nullptr;
    RoleAnimatorState roleAnimatorState = RoleAnimatorState::Null;

private:
    void Play(RoleAnimatorState state, Callback<> onDone);
    void PlayInTurn(int first, int second, RoleAnimatorState state, Callback<> onDone); // the second if it is still that state
    void PlayNotebook(Callback<> onDone);
    void PlayGame(Callback<> onDone);
    void ShowPenNote(bool show);
};
