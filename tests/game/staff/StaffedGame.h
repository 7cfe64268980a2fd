// A hospital without cleaners, which sends its patients home at the door: its staff have time and room.
#pragma once

#include "core/GameEvent.h"
#include "game/PlayedGame.h"
#include "roles/RoleAnimator.h"
#include "roles/RoleMgr.h"
#include "staff/NurseAI.h"

class StaffedGame : public PlayedGame
{
protected:
    using enum DepartmentType;

    // Starts the game, sends the cleaners to rest and then, twice a second, pauses arrivals and
    // clears out patients. The 12 seconds let those already on their way arrive and be cleared
    // before the departments are unlocked.
    void Open(std::initializer_list<DepartmentType> departments)
    {
        Start();
        SendHome(RoleType::Cleaners);
        Timers::Every(0.5f, Owner::Process(),
            [this]
            {
                Send<GameEvent::PauseCreatePatient>();
                SendHome(RoleType::Patient);
            });
        Play(12); // whoever was on the way has come
        for (const DepartmentType department : departments)
            Unlock(department);
        Play(0.5f);
    }

    // Finds the first member of this type whose Type() equals the slot. Such a member must exist,
    // because the result is dereferenced without a check.
    static Nurse& Member(RoleType type, int slot = 1)
    {
        Ref<Nurse> found;
        for (const auto& [id, role] : RoleMgr::GetInstance().GetRoles(type))
            if (Nurse* const nurse = role->Get<Nurse>(); !found && nurse->Type() == slot)
                found = nurse;
        return *found;
    }

    static void Put(const RoleBase& role, std::string_view state) { role.GetRoleAI()->RootState().ChangeState(state); }
    // Looks for the name anywhere in the current state path, so part of a name is enough: "Sofa"
    // fits every path that contains it.
    static bool IsIn(const RoleBase& role, std::string_view state)
    {
        return role.GetRoleAI()->RootState().CurrentPath().find(state) != std::string::npos;
    }
    static bool Shows(const RoleBase& role, RoleAnimatorState clip) { return role.GetAnimator()->GetRoleAnimatorState() == clip; }
    bool PlayUntilIn(const RoleBase& role, std::string_view state, float seconds = 60)
    {
        return PlayUntil([&] { return IsIn(role, state); }, seconds);
    }

    // The payloads of an event, from now on.
    struct Heard : Living, std::vector<Payload>
    {
        explicit Heard(GameEvent event) { EventBus::Register(event, this, &Heard::Add); }
        void Add(const Payload& payload) { push_back(payload); }
    };

    // Holds a role id. The timer reads it at each tick, so a test may set it after Open.
    int admitted = -1; // the one patient who is not sent home

private:
    // Staff, known by their Nurse component, are put to rest and stay in the game, while anyone
    // else is recycled unless admitted.
    void SendHome(RoleType type) const
    {
        for (const auto& [id, role] : RoleMgr::Roles(RoleMgr::GetInstance().GetRoles(type)))
            if (Nurse* const member = role->Get<Nurse>())
                member->Rest();
            else if (id != admitted)
                role->Recycle();
    }
};
