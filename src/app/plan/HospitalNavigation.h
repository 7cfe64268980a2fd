// Where people and cars can go in the hospital and its yard.
#pragma once

#include "engine/assets/Json.h"
#include "engine/navigation/Navigation.h"

// Reads "assets/hospital.json": its areas in their order, then walls and solid things cut out. May run in the background.
Navigation::Plan HospitalNavigation(const Json& hospital);
