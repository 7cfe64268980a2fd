// Brings those who cannot walk. So far it only stands in its bay.
#pragma once

#include "roles/RoleBase.h"

class Ambulance : public RoleBase
{
public:
    void Init(int roleID, int configID)
    {
        RoleBase::Init(roleID, configID);
        Object().SetLocalScale(Vec3(1));
    }
};
