#include "engine/animation/Animator.h"
void Animator::UpdateAll() {}
