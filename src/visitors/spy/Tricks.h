// The spy's three tricks: he litters, smashes a machine, or talks a patient into going home.
// A tap stops him on his way, but what he has begun to throw, smash or say comes to its end.
#pragma once

#include "roles/Activity.h"
#include "visitors/spy/Spy.h"

enum class SpyTrickType : int
{
    UnKnown = -1,
    DropTrash,
    Destroy,
    Persuade
};

class Spy_TrickyState : public Activity<SpyAI>
{
public:
    explicit Spy_TrickyState(SpyAI& ai);
    void Enter() override;
    void Exit() override;

    SpyTrickType GetTrickyType() const { return m_spyTrickType; }
    void Meet(RoleBase& role); // while he looks for somebody to talk to
    static SpyTrickType GetRandTrickType();
    void DoTrickAction(SpyTrickType trick);

private:
    SpyTrickType m_spyTrickType = SpyTrickType::UnKnown;
};
