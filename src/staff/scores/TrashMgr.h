// What lies about in the hospital: who litters, where it falls, and what is found in it.
#pragma once

#include "core/Singleton.h"
#include "engine/objects/Owner.h"
#include "staff/scores/TrashItem.h"

class Payload;
class RoleAI;
class RoleEventBehaviour;

// A spot is taken from the registry before the throw, and goes back there when its trash is cleaned away.
class TrashMgr : public Singleton<TrashMgr>
{
public:
    void Init() override;

    // ---- Littering -------------------------------------------------------------------------------------------------------
    RoleEventBehaviour* RandomDropTrash(const RoleBase* dropper = nullptr); // now and then a spot, taken already
    TrashItem* DropTrash(const RoleBase* role, RoleEventBehaviour& spot);   // none where something lies
    // Throws at the spot that it holds. At the end of the clip the piece counts and gets its button, whatever came between.
    void Litter(RoleAI& dropper, Callback<> thrown);
    void ReleaseSpot(RoleEventBehaviour* spot); // whoever took it lets go: it is free again unless something lies there

    // ---- What lies -------------------------------------------------------------------------------------------------------
    int GetTrashCount() const { return int(m_trashDict.Count()); }
    bool IsLying(const TrashItem& item) const { return SpotOf(item); }
    TrashItem* GetTrashItem(const RoleEventBehaviour* spot) const;
    TrashItem* GetFirstTrashItem() const;
    int GetNoCleanerTrashCount() const; // 0 while a lesson needs the trash for the player
    RoleEventBehaviour* GetNoCleanerTrashRoleEventBehaviour() const;

    // ---- For TrashItem ---------------------------------------------------------------------------------------------------
    void RecycleTrash(const TrashItem& item);
    void GetReward(const TrashItem& item);

private:
    RoleEventBehaviour* SpotOf(const TrashItem& item) const;
    SceneObject& TrashParent();
    int MaxRate();
    void OnGuideCreateTrash(const Payload&);

    OrderedMap<RoleEventBehaviour*, Ref<TrashItem>> m_trashDict;
    int m_maxRate = 0;
    Ref<SceneObject> m_trashParent;
};
