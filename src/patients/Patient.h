// A patient of the hospital.
#pragma once

#include "roles/RoleBase.h"

enum class CureResultType : int
{
    Success,
    Failed,
    Death
};

class Patient : public RoleBase
{
};
