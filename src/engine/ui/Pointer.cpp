#include "engine/ui/Pointer.h"
void Pointer::Update() {}
void Pointer::Press(int, Vec2) {}
void Pointer::Move(int, Vec2) {}
void Pointer::Release(int, Vec2) {}
void Pointer::Wheel(Vec2, float) {}
