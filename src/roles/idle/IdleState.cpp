/*
 * Walking, turning and emojis for the pastimes, passed on to the character's AI, the tweens and
 * the title manager.
 */
#include "roles/idle/IdleState.h"

#include "engine/time/Tween.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "roles/points/RoleEventBehaviour.h"

constexpr float TurnSeconds = 0.15f;

void IdleState::WalkTo(Vec3 position, Vec3 facing, std::function<void()> onArrived, bool isTurn, float arriveDistance)
{
    // A walk that is broken off calls nothing, so the next step of a pastime does not start at the
    // wrong place.
    const auto onOver = [onArrived = std::move(onArrived)](bool arrived)
    {
        if (arrived)
            onArrived();
    };
    ai.Move(position, facing, Later(onOver), isTurn, arriveDistance);
    ai.SetRoleAnimatorState(RoleAnimatorState::Ani_Move);
}

void IdleState::WalkTo(const RoleEventBehaviour& point, std::function<void()> onArrived)
{
    WalkTo(point.Pos(), point.Orientation(), std::move(onArrived));
}

void IdleState::Face(Vec3 direction) const
{
    // A direction without a horizontal part gives no heading to turn to. Dropping y keeps the
    // character upright.
    if (direction.x != 0 || direction.z != 0)
        Tweens::TurnTo(Role().Object(), Facing({direction.x, 0, direction.z}), TurnSeconds);
}

void IdleState::ShowEmoji(int emoji) const
{
    RoleTitleMgr::GetInstance().AddEmojiEvent(Role(), emoji);
}
