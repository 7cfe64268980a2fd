/*
 * Picks places to stand by testing the walkable floor and the other characters. Near tries the
 * wanted place, then places around it at growing distance, and takes the first that passes both
 * IsFree and IsOpenBetween. Before does something similar for one leaving a seat, but looks at
 * where the others are rather than where they are going. Nothing is reserved, so an answer holds
 * just for the moment of the call.
 */
#include "roles/idle/Elbowroom.h"

#include "engine/navigation/Navigation.h"
#include "roles/RoleBase.h"
#include "roles/RoleMgr.h"
#include "roles/RoleNavMeshAgent.h"
#include "roles/points/GameSceneEventTarget.h"

#include <algorithm>

namespace
{
constexpr float Apart = 1.2f;          // from one head to the next
constexpr float FromALine = 0.5f;      // from where people wait, sit and work
constexpr float FromWhatStands = 0.3f; // the ways keep this far from whatever stands about
} // namespace

bool Elbowroom::IsOpenBetween(Vec3 one, Vec3 other)
{
    // Probes run from 1/16 of the way to its end, so the start itself is not tested. Over a way of
    // 1.6 they lie 0.1 apart.
    constexpr int Looks = 16;
    const AreaMask floor = ~Navigation::MaskOf({"Not Walkable"});
    for (int look = 1; look <= Looks; ++look)
        if (Vec3 way; !Navigation::Nearest(glm::mix(one, other, float(look) / Looks), FromWhatStands, floor, way))
            return false;
    return true;
}

// The goal counts rather than the position, so that two walkers do not pick the same place. One
// coming to chat with the beholder has its goal close to the beholder and would otherwise block
// the places there.
Vec3 Elbowroom::PlaceOf(const RoleBase& role, const RoleBase& beholder)
{
    constexpr float StepsSinceItLooked = 0.9f;
    const Vec3 goal = role.GetNavMeshAgent()->Goal();
    const bool isOnItsWayToBeholder =
        role.GetRoleData()->ChatRole == &beholder && FlatDistance(goal, beholder.Position()) < StepsSinceItLooked;
    return isOnItsWayToBeholder ? role.Position() : goal;
}

bool Elbowroom::IsFree(Vec3 place, const RoleBase& newcomer)
{
    if (Vec3 line; Navigation::Nearest(place, FromALine, Navigation::MaskOf({"waiting"}), line))
        return false;
    const auto isInTheWay = [&](const auto& entry)
    {
        const Ref<RoleBase>& other = entry.second;
        return other && other != &newcomer && FlatDistance(PlaceOf(*other, newcomer), place) < Apart;
    };
    return std::ranges::none_of(RoleMgr::GetInstance().GetAllRoles(), isInTheWay);
}

Vec3 Elbowroom::Near(Vec3 place, const RoleBase& newcomer)
{
    if (IsFree(place, newcomer))
        return place;
    // Points from the place towards the newcomer, so the first try lies on the side it comes from.
    const Vec3 side = Facing(newcomer.Position() - place) * Vec3(0, 0, 1);
    // Distances are multiples of Apart: 1.2, 1.8, 2.4 and 3. If all 32 tries fail, the newcomer
    // stays where it is.
    for (const float away : {1.f, 1.5f, 2.f, 2.5f})
        for (const float turn : {0.f, 45.f, -45.f, 90.f, -90.f, 135.f, -135.f, 180.f})
        {
            const Vec3 beside = place + Turn({0, turn, 0}) * side * (Apart * away);
            if (IsFree(beside, newcomer) && IsOpenBetween(place, beside))
                return beside;
        }
    return newcomer.Position();
}

const RoleEventBehaviour* Elbowroom::SeatOf(const RoleBase& role)
{
    constexpr float HalfASeat = 0.5f;
    GameSceneEventTarget& places = *GameSceneEventTarget::GetInstance();
    for (const SceneEventType kind : {SceneEventType::sitWait, SceneEventType::PublicSit, SceneEventType::ToiletShit})
        for (const Ref<RoleEventBehaviour>& seat : *places.GetSceneEventPos(kind))
            if (FlatDistance(seat->Pos(), role.Position()) < HalfASeat && seat->IsCanUseEvent())
                return seat.Get();
    return nullptr;
}

Vec3 Elbowroom::Before(const RoleEventBehaviour& seat, const RoleBase& sitter)
{
    constexpr float Hop = 1, InTheWay = 0.7f;
    const auto isTaken = [&](Vec3 place)
    {
        const auto isThere = [&](const auto& entry)
        {
            const Ref<RoleBase>& other = entry.second;
            return other && other != &sitter && FlatDistance(other->Position(), place) < InTheWay;
        };
        return std::ranges::any_of(RoleMgr::GetInstance().GetAllRoles(), isThere);
    };
    const Vec3 ahead = seat.Pos() + seat.Orientation() * Hop;
    // The first try is the spot straight ahead, where IsOpenBetween merely tests that spot. If all
    // three fail, the spot ahead is returned although it may be taken.
    for (const float turn : {0.f, 50.f, -50.f})
        if (const Vec3 place = seat.Pos() + Turn({0, turn, 0}) * seat.Orientation() * Hop;
            !isTaken(place) && IsOpenBetween(ahead, place))
            return place;
    return ahead;
}
