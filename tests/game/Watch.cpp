#include "game/Watch.h"

#include "engine/assets/Assets.h"
#include "engine/time/Clock.h"
#include "roles/RoleAI.h"
#include "roles/RoleMgr.h"
#include "roles/RoleNavMeshAgent.h"
#include "tutorial/GuideMgr.h"

#include <gtest/gtest.h>

namespace
{
// Seconds.
constexpr double BetweenLooks = 2;
constexpr double LongestStandOnAWalk = 20;
constexpr double LongestStand = 300;  // in one state on one spot: before a broken machine, until somebody has time to repair it
constexpr double LongestVisit = 1800; // of patients and vehicles

// Who may stand for ever by the rules.
bool MayStand(const RoleBase& role, const std::string& state)
{
    const RoleType type = role.GetRoleType();
    return type == RoleType::AwardCar || (type != RoleType::Patient && state.find("Work") != state.npos);
}

bool IsVisiting(const RoleBase& role)
{
    const RoleType type = role.GetRoleType();
    return type == RoleType::Patient || type == RoleType::Ambulance || type == RoleType::Stretcher;
}

int CountBelow(const SceneObject& object)
{
    int count = 1;
    for (const SceneObject* child : object.Children())
        count += CountBelow(*child);
    return count;
}
} // namespace

std::string Watch::Describe(const RoleBase& role)
{
    std::ostringstream text;
    text << NameOf(role.GetRoleType()) << " " << role.GetID() << " of " << NameOf(role.GetRoleData()->BelongDepartmentType)
         << " in " << role.GetRoleAI()->RootState().CurrentPath() << " at (" << role.Position().x << ", " << role.Position().z
         << ")";
    return text.str();
}

void Watch::Fail(const std::string& subject, const std::string& complaint)
{
    if (failed.insert(subject).second)
        ADD_FAILURE() << "after " << int(Clock::GameTime()) << " s: " << complaint;
}

void Watch::Frame()
{
    if (GuideMgr::GetInstance().IsGuide())
        return;
    now += Clock::FrameTime();
    if (now - lastLook < BetweenLooks)
        return;
    lastLook = now;
    LookAtEverybody();
    LookForGrowth();
}

void Watch::LookAtEverybody()
{
    const RoleMgr& roles = RoleMgr::GetInstance();
    std::erase_if(everybody, [&](const auto& seen) { return !roles.GetRole(seen.first); });
    for (const auto& [id, role] : roles.GetAllRoles())
        if (role)
            LookAt(*role,
                everybody.try_emplace(id, Seen{.first = now, .inState = now, .atPlace = now, .onItsWay = now}).first->second);
        else
            Fail(std::to_string(id), "role " + std::to_string(id) + " was destroyed without leaving");
}

void Watch::LookAt(const RoleBase& role, Seen& seen)
{
    const std::string state = role.GetRoleAI()->RootState().CurrentPath();
    if (std::exchange(seen.state, state) != state)
        seen.inState = now;
    if (FlatDistance(std::exchange(seen.place, role.Position()), role.Position()) > 0.01f)
        seen.atPlace = now;

    const double standing = now - std::max(seen.inState, seen.atPlace);
    if (!role.GetNavMeshAgent()->IsOnItsWay())
        seen.onItsWay = now;
    const auto fail = [&](const char* complaint) { Fail(std::to_string(role.GetID()), Describe(role) + complaint); };
    if (std::min(standing, now - seen.onItsWay) > LongestStandOnAWalk)
        fail(" is on its way and does not move");
    else if (standing > LongestStand && !MayStand(role, state))
        fail(" has stood there for minutes");
    else if (now - seen.first > LongestVisit && IsVisiting(role))
        fail(" never leaves");
}

// A hospital grows, but not by itself: what has risen in each of five quarters of an hour, and by much, is a leak.
void Watch::LookForGrowth()
{
    if (now - lastCount < 60)
        return;
    lastCount = now;
    Counts& latest = counts.emplace_back(Counts{int(everybody.size()), 0, Timers::Count(), EventBus::Count()});
    for (const SceneObject* root : World::Roots())
        latest.objects += root == &Pools::Root() ? 0 : CountBelow(*root);

    constexpr size_t Quarter = 15, Quarters = 5;
    if (counts.size() < Quarter * Quarters)
        return;
    constexpr int EachBringsAtMost = 20;
    const int newcomers = std::max(latest.roles - (counts.end() - Quarter * Quarters)->roles, 0);
    for (const auto& [name, count] :
        {std::pair{"objects", &Counts::objects}, {"timers", &Counts::timers}, {"handlers", &Counts::handlers}})
    {
        std::vector<int> least;
        for (auto begin = counts.end() - Quarter * Quarters; begin != counts.end(); begin += Quarter)
            least.push_back(*std::ranges::min_element(begin, begin + Quarter, {}, count).*count);
        const int allowed = least.front() / 4 + EachBringsAtMost * newcomers;
        if (std::ranges::adjacent_find(least, std::greater_equal()) == least.end() && least.back() - least.front() > allowed)
            Fail(name, std::string(name) + " keep growing: from " + std::to_string(least.front()) + " to " +
                           std::to_string(least.back()));
    }
}
