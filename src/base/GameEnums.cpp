/*
 * Checks while compiling that names and values of the enumerations convert both ways.
 */
#include "base/GameEnums.h"

// Null is written "NULL" in text, unlike its enumerator, while Casualty is written as it stands.
// The build stops if either conversion changes.
static_assert(NameOf(PowerUpType::Null) == "NULL" && FromName<DepartmentType>("Casualty") == DepartmentType::Casualty);
