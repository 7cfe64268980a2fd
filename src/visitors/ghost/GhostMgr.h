// Knows all ghosts, and which cleaner is after which, so that no two hunt the same.
#pragma once

#include "core/Singleton.h"

class Cleaner;
class Ghost;
class RoleBase;

class GhostMgr : public Singleton<GhostMgr>
{
public:
    void Init() override {}
    void AddGhost(const Ghost& ghost);
    void RemoGhost(const RoleBase& ghost);
    void Clear() { ghostDictionary.Clear(); }

    bool IsNoCleanerCaughtGhost() const { return ClaimedBy(Nobody); } // one is unclaimed
    bool GhostActive(const Cleaner& cleaner) const { return GetCleanerCaughtGhost(cleaner); }
    Ghost* GetCleanerCaughtGhost(const Cleaner& cleaner) const;
    Ghost* GetNoCleanerCaughtGhost(const Cleaner& cleaner); // his own, else the first unclaimed, which is his from now on
    void CleanerwWaiveCaughtGhost(const Cleaner& cleaner);

private:
    static constexpr int Nobody = -1;
    Ghost* ClaimedBy(int cleanerID) const;

    OrderedMap<int, int> ghostDictionary; // role ids: of the ghost, of its hunter
};
