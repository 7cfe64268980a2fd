#include "engine/physics/Physics.h"
void Physics::UpdateTriggers() {}
