// When ambulances and badly parked cars come.

#include "roles/RoleMgr.h"

Ambulance* RoleMgr::CreateAmbulance(bool)
{
    return nullptr;
}

void RoleMgr::TryCreateAwardCar(bool) {}
