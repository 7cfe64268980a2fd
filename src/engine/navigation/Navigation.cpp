#include "engine/navigation/Navigation.h"
void Navigation::UpdateAgents() {}
