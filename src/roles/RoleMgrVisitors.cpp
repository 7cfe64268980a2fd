// Those who mean the hospital harm make their entrance.

#include "core/GameEvent.h"
#include "roles/RoleConfigDataMgr.h"
#include "roles/RoleMgr.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "roles/points/GameSceneEventTarget.h"
#include "roles/points/PatientBirthCtrl.h"
#include "staff/cleaners/Cleaner.h"
#include "visitors/death/Death.h"
#include "visitors/ghost/Ghost.h"
#include "visitors/ghost/GhostMgr.h"
#include "visitors/spy/Spy.h"

Ghost* RoleMgr::CreateGhost(Vec3 position)
{
    const int configId = RoleConfigDataMgr::GetInstance().GetPatientGhostID();
    Ghost* const ghost = Take<Ghost>(configId, RoleType::Ghost);
    if (!ghost)
        return nullptr;
    ghost->Init(roleID++, configId);
    ghost->Object().SetPosition(position);
    // Placed and registered before its AI starts, and announced after that, so whoever hears
    // CreateGhost gets a ghost that can be found by type and is already running. GhostMgr is told
    // last, so during the event it has not yet been given this ghost.
    Register(*ghost, RoleType::Ghost);
    ghost->StartAI();
    Send<GameEvent::CreateGhost>(ghost);
    GhostMgr::GetInstance().AddGhost(*ghost);
    return ghost;
}

Spy* RoleMgr::CreateSpy()
{
    const int configId = RoleConfigDataMgr::GetInstance().GetSpyID();
    Spy* const spy = Bring<Spy>(configId, RoleType::Spy, patientBirthCtrl().GetPatientBirthEvent());
    if (!spy)
        return nullptr;
    // The bar is added before the event goes out, so a listener meets a spy that already has one.
    RoleTitleMgr::GetInstance().AddSpyHpBar(*spy);
    Send<GameEvent::CreateSpy>(spy);
    return spy;
}

Death* RoleMgr::CreateDeath()
{
    const int configId = RoleConfigDataMgr::GetInstance().GetDeathGodID();
    // Unlike CreateAmbulance, this asks for the scene's points without checking that they are
    // there, so it may be called only while a scene has them.
    const auto* const point = GameSceneEventTarget::GetInstance()->GetRandomSceneEventPos(SceneEventType::DeathAppear);
    Death* const death = Bring<Death>(configId, RoleType::Death, point);
    if (death)
        Send<GameEvent::CreateDeath>(death);
    return death;
}

Cleaner* RoleMgr::GetCatchingGhostCleaner() const
{
    Cleaner* cleaner = nullptr;
    for (const auto& [id, role] : GetRoles(RoleType::Cleaners))
        if (cleaner = static_cast<Cleaner*>(role.Get()); cleaner->IsCatchingGhost())
            break;
    return cleaner;
}
