/*
 * Registers the component under its text name during static initialisation.
 */
#include "hospital/DepartmentBehaviour.h"

static const NamedComponent<DepartmentBehaviour> departmentBehaviour("DepartmentBehaviour");
