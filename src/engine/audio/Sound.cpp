#include "engine/audio/Sound.h"
void Sounds::Update() {}
