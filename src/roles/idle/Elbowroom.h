// Where one can stop without standing in somebody else.
#pragma once

#include "engine/objects/SceneObject.h"

class RoleBase;
class RoleEventBehaviour;

namespace Elbowroom
{
bool IsOpenBetween(Vec3 one, Vec3 other);                     // no wall and no corner
Vec3 PlaceOf(const RoleBase& role, const RoleBase& beholder); // where it stands or goes to; if it comes to chat, where it is
bool IsFree(Vec3 place, const RoleBase& newcomer);            // nobody else has it, and nobody waits in line there
Vec3 Near(Vec3 place, const RoleBase& newcomer);              // that place if it is free, else one beside it

const RoleEventBehaviour* SeatOf(const RoleBase& role);              // whose middle it is in, also while it sits down
Vec3 Before(const RoleEventBehaviour& seat, const RoleBase& sitter); // a hop away, and not into whoever stands there
} // namespace Elbowroom
