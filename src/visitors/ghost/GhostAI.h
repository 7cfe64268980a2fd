// What a ghost does: it roams and laughs, frightens whom it meets, flees from the vacuum, and faints under the hammer.
#pragma once

#include "roles/RoleAI.h"
#include "visitors/ghost/Ghost.h"

class GhostAI : public RoleAI
{
public:
    void Init(RoleBase& role) override;
    void StartAI() override;
    void ClickRole() override;
    Ghost& GetGhost() const { return static_cast<Ghost&>(*m_role); }

private:
    void StartGhostAI();
    void OnScareSphere(RoleBase& role);
    void OnCatchSphere(RoleBase& role);
};
