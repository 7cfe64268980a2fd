#include "engine/ui/Pointer.h"
void Pointer::Update() {}
