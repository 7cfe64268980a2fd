// Whenever a cleaner has nothing to do he looks for the most urgent job: a broken machine, a ghost, trash.
#pragma once

#include "staff/NurseAI.h"
#include "staff/cleaners/Cleaner.h"

class CleanerAI : public NurseAI
{
public:
    void Init(RoleBase& role) override;
    void ChangeThink() override;
    bool IsThinkState() const override;
    bool SubtractPhysical(int num) override; // however tired, he ends his job first

    bool IsFixState() const;
    bool IsCatchingGhost() const;
    bool IsCanCatchGhost() const;
    Cleaner& GetCleaner() const { return static_cast<Cleaner&>(GetNurse()); }
    CleanerData& GetCleanerData() const { return GetCleaner().GetCleanerData(); }

private:
    void StateInit() override;
    void StartNurseAI() override;
    void OnCreateGhost(const Payload&);
};

using CleanerState = RoleState<CleanerAI>;
