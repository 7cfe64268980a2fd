// What the ghost, the spy and the death figure have in common: when they may come, where they roam, and how they feel others.
// All three make their entrance in roles/RoleMgrVisitors.cpp.
#pragma once

#include "engine/time/Clock.h"
#include "roles/RoleBase.h"

class Collider;

namespace Visitor
{
bool IsHospitalRipe(int departments, int cures); // that many are open and done, and no lesson runs
// Ends are moments of the wall clock; 0 for none.
bool IsCoolingDown(Ticks end);
void StartCoolDown(Ticks& end, int seconds); // a running one stays as it is

RoleEventBehaviour& RandomWanderPoint(); // a place for trash, a seat or a place to stroll to, whoever is there

// A sphere round the visitor, on its child of that name or on itself, that tells whose body comes in. For this life alone.
Collider& AddSense(RoleBase& visitor, const char* child, float radius, std::function<void(RoleBase&)> met);
void AddTapShape(RoleBase& visitor); // as tall as it is seen: a body ends at the neck
} // namespace Visitor
