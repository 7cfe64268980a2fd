/*
 * Keeps a map from each ghost's id to its hunter's id, or to Nobody, and answers both "whose" and
 * "which is free" with the same search.
 */
#include "visitors/ghost/GhostMgr.h"

#include "roles/RoleMgr.h"
#include "staff/cleaners/Cleaner.h"
#include "visitors/ghost/Ghost.h"

void GhostMgr::AddGhost(const Ghost& ghost)
{
    ghostDictionary.Set(ghost.GetID(), Nobody);
}

void GhostMgr::RemoGhost(const RoleBase& ghost)
{
    ghostDictionary.Remove(ghost.GetID());
}

Ghost* GhostMgr::ClaimedBy(int cleanerID) const
{
    for (const auto& [ghost, hunter] : ghostDictionary)
        if (hunter == cleanerID)
            return static_cast<Ghost*>(RoleMgr::GetInstance().GetRole(ghost));
    return nullptr;
}

Ghost* GhostMgr::GetCleanerCaughtGhost(const Cleaner& cleaner) const
{
    return ClaimedBy(cleaner.GetID());
}

// Asking twice gives the same ghost, so a cleaner never holds two claims. With ghosts 7 and 8
// free, two cleaners get one each and a third gets null.
Ghost* GhostMgr::GetNoCleanerCaughtGhost(const Cleaner& cleaner)
{
    if (Ghost* const own = GetCleanerCaughtGhost(cleaner))
        return own;
    Ghost* const free = ClaimedBy(Nobody);
    if (free)
        ghostDictionary.Set(free->GetID(), cleaner.GetID());
    return free;
}

void GhostMgr::CleanerwWaiveCaughtGhost(const Cleaner& cleaner)
{
    if (const Ghost* const own = GetCleanerCaughtGhost(cleaner))
        ghostDictionary.Set(own->GetID(), Nobody);
}
