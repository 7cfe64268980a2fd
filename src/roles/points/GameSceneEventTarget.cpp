/*
 * Sorts the event points of a scene and hands them out. On creation each point below the object,
 * apart from the wait points, is filed by kind and by department; desks get a queue, and points
 * used by one at a time go into a free pool. Lookups then read the filed lists and answer null or
 * an empty list when nothing fits. Take moves a point from its pool to inUse under the holder's
 * ID, GiveBack moves it back, and Release returns all that a role holds, its places in line
 * included.
 */
#include "roles/points/GameSceneEventTarget.h"

#include "core/CSUtils.h"
#include "patients/casualty/CasualtyMgr.h"
#include "roles/RoleBase.h"
#include "roles/points/EventWaitCtrl.h"
#include "staff/desks/DeskStates.h"
#include "staff/dining/DiningMgr.h"
#include "staff/lounge/Rest.h"

static const NamedComponent<GameSceneEventTarget> gameSceneEventTarget("GameSceneEventTarget");

namespace
{
using Point = GameSceneEventTarget::Point;
using Points = GameSceneEventTarget::Points;
using Kind = SceneEventType;

// Bounds the random search, which would otherwise not end when no point passes the test.
constexpr int RandomTries = 10;
// Gives lookups that find nothing an empty list to refer to, so they can return a reference
// without adding keys to the maps.
const Points NoPoints;

// The lists keep the order of filing, so among several matches the one filed first wins.
template <class Test> Point* FirstOf(const Points& points, Test test)
{
    const auto found = std::ranges::find_if(points, [&](const Ref<Point>& point) { return test(*point); });
    return found == points.end() ? nullptr : found->Get();
}

Point* FirstUsable(const Points& points)
{
    return FirstOf(points, [](const Point& point) { return point.IsCanUseEvent(); });
}

// The points of a cure belong to the department of the point that they hang below.
DepartmentType FiledUnder(const Point& point)
{
    // Only the point on the direct parent counts. A Cure point right below a Frog desk is filed
    // under Frog whatever its own department says; without a point above, its own department
    // holds.
    constexpr Kind OfACure[] = {Kind::PrepareCure, Kind::Cure, Kind::CureMoveTarget, Kind::CureFinish, Kind::CureFinishMoney};
    const Point* const above = point.Object().Parent()->Get<Point>();
    return (above && std::ranges::count(OfACure, point.GetSceneEventType()) ? *above : point).GetDepartmentType();
}
} // namespace

// ---- When the scene wakes ------------------------------------------------------------------------------------------------

GameSceneEventTarget::GameSceneEventTarget() = default;
// The queues are held by unique_ptr, and deleting them needs their full type, which is included
// here.
GameSceneEventTarget::~GameSceneEventTarget() = default;

void GameSceneEventTarget::OnCreate()
{
    SingletonMono::OnCreate();
    // Seats for waiting are filed like other points, though their desk's queue collects them as
    // well; only the start of a line is left out.
    for (Point* point : Object().AllBelow<Point>(false))
        if (point->GetSceneEventType() != Kind::wait) // those belong to their desk
            File(*point);
    // Has to follow the filing, which fills the pool. Of five places this picks index 2, and of
    // four also index 2.
    if (HaveParking())
        m_centerParkingPlace = CanUseParking[CanUseParking.size() / 2];
    // Sorting comes last, when every point has been handed to DiningMgr by File.
    DiningMgr::GetInstance().EventBehaviourSort();
}

void GameSceneEventTarget::OnDestroy()
{
    SingletonMono::OnDestroy();
    DiningMgr::GetInstance().Cleaner();
}

void GameSceneEventTarget::File(Point& point)
{
    const Kind kind = point.GetSceneEventType();
    Points& alike = byDepartment[kind][FiledUnder(point)];
    // LastOf would hide an earlier doctor's seat, so a second one in a department is refused. The
    // check comes before the point is added to any list.
    if (!alike.empty() && (kind == Kind::DoctorSit || kind == Kind::CureDoctorSit))
        throw std::invalid_argument(
            "a second " + std::string(NameOf(kind)) + " in " + std::string(NameOf(point.GetDepartmentType())));
    alike.emplace_back(point);
    SceneEventTarget[kind].emplace_back(point);

    // A point takes just one branch here: a desk gets a queue, a shared point enters its pool, and
    // two other kinds go to their managers.
    if (kind == Kind::talk)
        AddDesk(point);
    else if (Points* const free = PoolOf(point))
        free->emplace_back(point);
    else if (kind == Kind::FindMedicine)
        FindMedicineMgr::GetInstance().AddRoleEventBehaviour(point);
    else if (kind == Kind::CasualtyCure)
        CasualtyMgr::GetInstance().AddRoleEventBehaviour(point);

    // Each picks its own.
    RestMgr::GetInstance().AddRoleEventBehaviour(point);
    DiningMgr::GetInstance().AddRoleEventBehaviour(point);
}

// ---- Places --------------------------------------------------------------------------------------------------------------

const Points& GameSceneEventTarget::Of(Kind type) const
{
    const Points* const points = SceneEventTarget.Find(type);
    return points ? *points : NoPoints;
}

const Points& GameSceneEventTarget::Of(Kind type, DepartmentType department) const
{
    // Both steps use Find, so asking for an unknown kind or department leaves the map as it was.
    const auto* const departments = byDepartment.Find(type);
    const Points* const points = departments ? departments->Find(department) : nullptr;
    return points ? *points : NoPoints;
}

Point* GameSceneEventTarget::LastOf(Kind type, DepartmentType department) const
{
    // If several points share a kind and department, the one filed last answers for them.
    const Points& points = Of(type, department);
    return points.empty() ? nullptr : points.back().Get();
}

Point* GameSceneEventTarget::GetRandomSceneEventPos(Kind type, const Point* exclude, bool ignoreIsCan) const
{
    const Points& points = Of(type);
    // With a single point there is no choice, so it is returned even if it is the excluded one or
    // cannot be used.
    if (points.size() <= 1)
        return points.empty() ? nullptr : points.front().Get();
    Point* picked = nullptr;
    // After ten draws without a match the last draw is returned as it is, so the result may still
    // be the excluded point or one that is not usable. Null comes only from an empty list.
    for (int tries = 0; tries < RandomTries; ++tries)
    {
        picked = CSUtils::RandomListItem(points).Get();
        if (picked != exclude && (ignoreIsCan || picked->IsCanUseEvent()))
            break;
    }
    return picked;
}

Point* GameSceneEventTarget::GetSceneEventToIndex(Kind type, int index) const
{
    return FirstOf(Of(type), [=](const Point& point) { return point.Index() == index; });
}

Point* GameSceneEventTarget::GetShowRecycleEvent(const Point& point)
{
    // Only the first child is looked at; null if there is none or if it carries no point.
    const SceneObject* const child = point.Object().Child(0);
    return child ? child->Get<Point>() : nullptr;
}

Point* GameSceneEventTarget::GetTalkDepartmentEvent(DepartmentType department) const
{
    // The first desk filed, and so the same one whose queue DepartmentQueue takes when no number
    // is given.
    return FirstOf(Of(Kind::talk), [=](const Point& desk) { return desk.GetDepartmentType() == department; });
}

Point* GameSceneEventTarget::GetPrepareCureEventBehaviour(DepartmentType department) const
{
    return LastOf(Kind::PrepareCure, department);
}

Point* GameSceneEventTarget::GetCureEventBehaviour(DepartmentType department) const
{
    return LastOf(Kind::Cure, department);
}

Point* GameSceneEventTarget::GetCureMoveTargetEventBehaviour(DepartmentType department) const
{
    return LastOf(Kind::CureMoveTarget, department);
}

Point* GameSceneEventTarget::GetCureFinishEventBehaviour(DepartmentType department) const
{
    return LastOf(Kind::CureFinish, department);
}

Point* GameSceneEventTarget::GetCureFinishMoneyEventBehaviour(DepartmentType department) const
{
    return LastOf(Kind::CureFinishMoney, department);
}

Point* GameSceneEventTarget::GetDepartmentNursEvent(DepartmentType department, int index) const
{
    const Points& points = Of(Kind::NurseIdle, department);
    Point* found = nullptr;
    // A lone point serves whatever index is asked for. With points 1 and 2, index 2 gives the
    // second and index 3 gives null; if two share an index, the later one wins.
    for (const Ref<Point>& point : points)
        if (points.size() == 1 || point->Index() == index)
            found = point.Get();
    return found;
}

Point* GameSceneEventTarget::GetDepartmentNursWorkbenchEvent(DepartmentType department) const
{
    return LastOf(Kind::NurseWorkbench, department);
}

Point* GameSceneEventTarget::GetDepartmentDoctorEvent(DepartmentType department) const
{
    // File refuses a second one, so the last is also the only one.
    return LastOf(Kind::DoctorSit, department);
}

Point* GameSceneEventTarget::GetDepartmentCureDoctorEvent(DepartmentType department) const
{
    return LastOf(Kind::CureDoctorSit, department);
}

const Points& GameSceneEventTarget::GetDepartmentFixEventBehaviours(DepartmentType department) const
{
    return Of(Kind::DepartmentDeviceFix, department);
}

const Points& GameSceneEventTarget::GetDepartmentErrorEffectEventBehaviours(DepartmentType department) const
{
    return Of(Kind::DepartmentErrorEffect, department);
}

// ---- What one uses at a time ---------------------------------------------------------------------------------------------

Points* GameSceneEventTarget::PoolOf(const Point& point)
{
    // File, Take and GiveBack all find the pool through this method, so a point returns to the
    // pool it came from. Any sex other than Man leads to the women's pools.
    const bool forMen = point.RoleSex() == RoleSex::Man;
    switch (point.GetSceneEventType())
    {
    case Kind::carParking:
        return &CanUseParking;
    case Kind::PublicSit:
        return &CanUseSeat;
    case Kind::Trash:
        return &CanUseTrash;
    case Kind::Drinking:
        return &CanUseDrinking;
    case Kind::Wash:
        return forMen ? &CanUseManWash : &CanUseWomanWash;
    case Kind::ToiletShit:
    case Kind::ToiletPee:
        return forMen ? &CanUseManToilet : &CanUseWomanToilet;
    default:
        return nullptr;
    }
}

Point* GameSceneEventTarget::Take(Point* point, const RoleBase* holder)
{
    // Null passes straight through, so callers may hand over the result of a search that found
    // nothing.
    if (!point)
        return nullptr;
    // The point must be of a kind that PoolOf knows, for its answer is used here without a check.
    std::erase(*PoolOf(*point), point);
    // Without a holder the entry is kept under Nobody, so Release does not find it by a role's ID
    // and it has to be given back by its point.
    inUse.push_back({point, holder ? holder->GetID() : Holding::Nobody});
    return point;
}

void GameSceneEventTarget::GiveBack(Point* point)
{
    // Only a point that was in use goes back, so giving it back twice does not put it in the pool
    // twice. It joins at the end: after taking and returning the first of 1, 2, 3 the order is 2,
    // 3, 1.
    if (point && std::erase_if(inUse, [=](const Holding& held) { return held.point == point; }))
        PoolOf(*point)->emplace_back(point);
}

bool GameSceneEventTarget::HaveSeat() const
{
    return FirstUsable(CanUseSeat);
}

Point* GameSceneEventTarget::GetUseSeat(const RoleBase* holder)
{
    // Unusable seats are sifted out of a copy; they stay in the pool, where they can be chosen
    // once they are usable again.
    Points usable = CanUseSeat;
    std::erase_if(usable, [](const Ref<Point>& seat) { return !seat->IsCanUseEvent(); });
    return Take(CSUtils::RandomListItem(usable).Get(), holder);
}

bool GameSceneEventTarget::IsHaveDrinking() const
{
    return FirstUsable(CanUseDrinking);
}

Point* GameSceneEventTarget::GetUseDrinking(const RoleBase* holder)
{
    // Uses the same test as IsHaveDrinking, so one that was announced is found as long as nothing
    // changes in between.
    return Take(FirstUsable(CanUseDrinking), holder);
}

static const Points& ForSex(RoleSex sex, const Points& men, const Points& women)
{
    // A sex that is neither Man nor Woman gets the empty list, so nothing is free for it.
    return sex == RoleSex::Man ? men : sex == RoleSex::Woman ? women : NoPoints;
}

bool GameSceneEventTarget::HaveToilet(RoleSex sex) const
{
    return FirstUsable(ForSex(sex, CanUseManToilet, CanUseWomanToilet));
}

Point* GameSceneEventTarget::GetUseToilet(RoleSex sex, const RoleBase* holder)
{
    return Take(FirstUsable(ForSex(sex, CanUseManToilet, CanUseWomanToilet)), holder);
}

bool GameSceneEventTarget::HaveWash(RoleSex sex) const
{
    // Unlike a toilet, a washing place counts as soon as it is free, without asking whether it can
    // be used; GetUseWash picks by the same rule.
    return !ForSex(sex, CanUseManWash, CanUseWomanWash).empty();
}

Point* GameSceneEventTarget::GetUseWash(RoleSex sex, const RoleBase* holder)
{
    return Take(CSUtils::RandomListItem(ForSex(sex, CanUseManWash, CanUseWomanWash)).Get(), holder);
}

Point* GameSceneEventTarget::GetUseTrash()
{
    // No holder is recorded, so the spot stays in use until it is given back by its point.
    return Take(CSUtils::RandomListItem(CanUseTrash).Get());
}

Points GameSceneEventTarget::GetGuideUseTrash(int num)
{
    Points spots;
    // Each turn takes one spot out of the pool, which moves the next to the front. If five are
    // wanted and three are free, three come back; zero or less gives an empty list.
    while (int(spots.size()) < num && IsHaveTrash())
        spots.emplace_back(Take(CanUseTrash.front().Get()));
    return spots;
}

Point* GameSceneEventTarget::GetUseParking(const RoleBase* holder)
{
    // Taken from the front, so places go in the order of the pool, and one that was given back
    // comes up again after the others.
    return HaveParking() ? Take(CanUseParking.front().Get(), holder) : nullptr;
}

// ---- Who has what --------------------------------------------------------------------------------------------------------

void GameSceneEventTarget::Release(const RoleBase& role)
{
    QueueRemoveRole(role);
    // Walks over a copy because GiveBack erases from inUse, which would upset a loop over the list
    // itself.
    for (const Holding& held : std::vector(inUse))
        if (held.roleID == role.GetID())
            GiveBack(held.point.Get());
}

std::vector<Holding> GameSceneEventTarget::Holdings() const
{
    // Starts with the points taken from the pools, among them those held by Nobody. The seats at
    // the desks are added from their queues, which keep them apart from inUse and report only the
    // occupied ones.
    std::vector<Holding> all = inUse;
    for (const auto& [department, queues] : DepartmentWaitInfos)
        for (const auto& queue : queues)
            std::ranges::copy(queue->Holdings(), std::back_inserter(all));
    return all;
}
