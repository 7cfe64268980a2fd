/*
 * Brings the scene in line with what DepartmentDataMgr records: which departments are open, which
 * furniture stands in them and at what level. Roots, volumes, masks and doors are registered by
 * department and looked up here; a department may lack some of them, and the lookups then give
 * null. Purchases change the record first and the scene afterwards, because the scene is worked
 * out from the record. The flash and cure device methods make copies of furniture for pages,
 * leaving the originals in place.
 */
#include "hospital/departments/DepartmentMgr.h"

#include "core/AnimationTools.h"
#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "core/ResourceMgr.h"
#include "engine/animation/Animator.h"
#include "engine/animation/Model.h"
#include "hospital/GameMgr.h"
#include "hospital/departments/DepartmentBehaviour.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/DepartmentFlash.h"
#include "hospital/departments/DepartmentLock.h"
#include "hospital/departments/DepartmentTransformMono.h"
#include "hospital/player/PlayerMgr.h"
#include "hospital/shop/FurnitureItemLevelUPTipMgr.h"
#include "hospital/shop/UIFurnitureLevelUp.h"
#include "hospital/shop/UIUnlockDepartment.h"
#include "patients/Patient.h"
#include "roles/DoorCtrl.h"
#include "roles/RoleMgr.h"
#include "roles/points/GameSceneEventTarget.h"
#include "services/ThirdPartTAEventTool.h"
#include "staff/desks/Doctor.h"
#include "tutorial/GuideMgr.h"
#include "ui/UIManager.h"

#include <algorithm>
#include <cmath>

using enum DepartmentType;

void DepartmentMgr::Init()
{
    EventBus::Register(GameEvent::ClickRepairBtn, this, &DepartmentMgr::OnClickRepairBtn);
}

// ---- Start of the scene --------------------------------------------------------------------------------------------------

void DepartmentMgr::InitDepartmentTransform()
{
    const SceneObject* const scene = GameMgr::GetInstance().SceneObj();
    for (const auto& [key, row] : Config::SceneInfoConfig::getInstace().AllData)
    {
        const auto department = DepartmentType(row.department);
        // Points into the config table, so that table must outlive this map.
        departmentSceneInfoCells.Set(department, &row);
        const std::vector<std::string> paths = CSUtils::Str2StringArray(row.ObjName, ',');
        for (const std::string& path : paths)
        {
            SceneObject* const object = scene ? scene->Find(path) : nullptr;
            if (!object)
            {
                Errors::Report(std::string(NameOf(department)) + " has no " + path + " in the scene, it does without");
                continue;
            }
            DepartmentDataMgr::GetInstance().AddDepartmentTransform(department, *object);
            // Compares addresses, not text: only the first entry of the list can become the root.
            // If that one is missing from the scene, no later object takes its part.
            if (&path != &paths.front())
                continue;
            auto& root = object->GetOrAdd<DepartmentTransformMono>();
            root.MDepartmentType = department;
            root.Init();
        }
    }
}

// Goes by the registered masks, so a department without a mask is left as the scene has it.
void DepartmentMgr::UpdataAllDepartmentUnlock()
{
    for (const auto& [department, mask] : departmentLockMaskDictionary)
        DepartmentUnLock(department, DepartmentCanUnlock(department));
}

void DepartmentMgr::AllDepartmentInit()
{
    for (const DepartmentType department : Unlocked())
        UpdateDepartmentDevice(department);
}

void DepartmentMgr::Clear()
{
    departmentTransformDic.Clear();
    departmentBehaviourDic.Clear();
    departmentLockMaskDictionary.Clear();
    // No valid count is negative; this makes GetUnlockedCureDepartmentList collect its list anew
    // when it is next asked.
    unLockDepartmentCount = -1;
}

// ---- What belongs to a department ----------------------------------------------------------------------------------------

void DepartmentMgr::AddDepartmentMono(DepartmentTransformMono& root)
{
    if (GetDepartmentByType(root.MDepartmentType))
        Errors::Report(std::string(NameOf(root.MDepartmentType)) + " is in the scene twice, the first one stays");
    else
        departmentTransformDic.Set(root.MDepartmentType, root);
}

void DepartmentMgr::RegisterDepartmentBehaviour(DepartmentType department, DepartmentBehaviour& volume)
{
    departmentBehaviourDic.Set(department, volume);
}
void DepartmentMgr::RegisterDepartmentLockMask(DepartmentType department, DepartmentLock& mask)
{
    departmentLockMaskDictionary.Set(department, mask);
}
void DepartmentMgr::RegisterDepartmentDoor(DepartmentType department, DoorCtrl& door)
{
    departmentDoorDic[department].push_back(door);
}

namespace
{
template <class Part> Part* Of(DepartmentType department, const OrderedMap<DepartmentType, Ref<Part>>& parts)
{
    const Ref<Part>* const part = parts.Find(department);
    return part ? part->Get() : nullptr;
}
} // namespace

DepartmentTransformMono* DepartmentMgr::GetDepartmentByType(DepartmentType department) const
{
    return Of(department, departmentTransformDic);
}
DepartmentBehaviour* DepartmentMgr::GetDepartmentBehaviour(DepartmentType department) const
{
    return Of(department, departmentBehaviourDic);
}
DepartmentLock* DepartmentMgr::GetDepartmentLock(DepartmentType department) const
{
    return Of(department, departmentLockMaskDictionary);
}

// Gives the object of the registered DepartmentBehaviour, not the root that GetDepartmentByType
// finds; null without a volume.
SceneObject* DepartmentMgr::GetDepartmentTransform(DepartmentType department) const
{
    const DepartmentBehaviour* const volume = GetDepartmentBehaviour(department);
    return volume ? &volume->Object() : nullptr;
}

const Config::SceneInfoCell* DepartmentMgr::GetDepartmentSceneInfoCell(DepartmentType department) const
{
    const Config::SceneInfoCell* const* const row = departmentSceneInfoCells.Find(department);
    return row ? *row : nullptr;
}

std::shared_ptr<const SpriteData> DepartmentMgr::GetDepartmentSprite(DepartmentType department) const
{
    const Config::DepartmentCell* const row = DepartmentDataMgr::GetInstance().GetDepartmentCell(department);
    return row ? ResourceMgr::GetInstance().LoadSprite(AtlasType::trophy, row->icon) : nullptr;
}

// ---- Locked and open -----------------------------------------------------------------------------------------------------

void DepartmentMgr::ShowDepartmentClickPopup(SceneObject&, DepartmentType department)
{
    // With no current step every click passes. During a step only one that aims at a department
    // lets the page open.
    const GuideStepData* const step = GuideMgr::GetInstance().GetCurrentGuideStepData();
    if (step && step->objType != GuideObjType::Department)
        return; // the lesson wants something else
    if (IsDepartmentUnlock(department))
        UIManager::GetInstance().ShowPage<UIFurnitureLevelUp>(department);
    else
        UIManager::GetInstance().ShowPage<UIUnlockDepartment>(department);
}

bool DepartmentMgr::IsDepartmentUnlock(DepartmentType department) const
{
    return DepartmentDataMgr::GetInstance().GetDepartmentUnlock(department);
}

// Both prices must be covered. At 500 gold and 20 diamonds, a player with 500 and 20 gets
// CanUnLock, one with 500 and 19 gets Lock. A diamond price of -1 means not for sale and stays
// Lock however rich the player is.
DepartmentLockType DepartmentMgr::DepartmentCanUnlock(DepartmentType department) const
{
    if (IsDepartmentUnlock(department))
        return DepartmentLockType::UnLock;
    const auto& records = DepartmentDataMgr::GetInstance();
    const PlayerMgr& player = PlayerMgr::GetInstance();
    const int diamonds = records.GetDepartmentUnlockDiamond(department);
    const bool payable =
        player.Gold() >= records.GetDepartmentUnlockMoney(department) && diamonds >= 0 && diamonds <= player.Diamond();
    return payable ? DepartmentLockType::CanUnLock : DepartmentLockType::Lock;
}

// Changes the scene alone: mask, root and doors move together, and the record is not touched. It
// needs both a mask and a root; if either is missing, the doors are left alone too.
void DepartmentMgr::DepartmentUnLock(DepartmentType department, DepartmentLockType type)
{
    DepartmentLock* const mask = GetDepartmentLock(department);
    DepartmentTransformMono* const root = GetDepartmentByType(department);
    if (!mask || !root || type == DepartmentLockType::Null)
        return; // it is always open
    mask->SetDepartmentLockType(type);
    const bool isOpen = type == DepartmentLockType::UnLock;
    if (isOpen)
        root->Unlock();
    else
        root->Lock();
    SetDoorActive(department, isOpen);
}

void DepartmentMgr::SetDoorActive(DepartmentType department, bool isActive)
{
    if (const auto* const doors = departmentDoorDic.Find(department))
        for (const Ref<DoorCtrl>& door : *doors)
            door->Object().SetActive(isActive);
}

void DepartmentMgr::SetDepartmentUnlock(DepartmentType department)
{
    if (IsDepartmentUnlock(department))
        return; // a second time would raise its free staff for nothing
    // The record comes first, since IsDepartmentUnlock reads it and the steps below fill the room
    // from what is recorded. Mask and doors follow, then staff and furniture, and the news goes
    // out once the room is complete.
    DepartmentDataMgr::GetInstance().SetDepartmentUnlock(department);
    DepartmentUnLock(department, DepartmentLockType::UnLock);
    // A doctor is created only where the scene event target has a cure doctor event for this
    // department.
    if (GameSceneEventTarget::GetInstance()->GetDepartmentCureDoctorEvent(department))
        RoleMgr::GetInstance().CreateCureDoctor(department);
    SetDefaultStaff(department);
    UpdateDepartmentDevice(department);
    if (DepartmentTransformMono* const root = GetDepartmentByType(department))
        root->PlayUnlockAni();
    if (department == Dining)
        Send<GameEvent::UpdateAreaMask>();
    if (department == Casualty)
        RoleMgr::GetInstance().CreateAmbulance(true);
    ThirdPartTAEventTool::GetInstance().SetUserData(UserDataType::unlockDepartCount, GetUnlockedCureDepartmentCount());
    Send<GameEvent::UnlockDepartment>(department);
    PlayerMgr::GetInstance().SaveData(); // with all that others made of the news
}

std::vector<DepartmentType> DepartmentMgr::Unlocked() const
{
    // This is a copy, so dropping the closed departments from it does not disturb the records.
    std::vector<DepartmentType> departments = DepartmentDataMgr::GetInstance().GetAllDepartmentTypes();
    std::erase_if(departments, [&](DepartmentType department) { return !IsDepartmentUnlock(department); });
    return departments;
}

int DepartmentMgr::GetTotalDepartmentCount() const
{
    return int(DepartmentDataMgr::GetInstance().GetAllDepartmentTypes().size());
}

// Returns a list that is kept between calls. Once it has an entry it is reused as it is, so a
// newly opened department appears only after UpdataDepartmentUnlockCount or Clear; an empty list
// is collected again on each call. The reference shows later refreshes, so copy the list if it
// must not change.
const std::vector<DepartmentType>& DepartmentMgr::GetUnlockedCureDepartmentList() const
{
    if (unLockDepartmentCount <= 0)
    {
        m_unlockCureDepartmentList = Unlocked();
        std::erase_if(m_unlockCureDepartmentList, [](DepartmentType department) { return !IsCureDepartment(department); });
        unLockDepartmentCount = int(m_unlockCureDepartmentList.size());
    }
    return m_unlockCureDepartmentList;
}

void DepartmentMgr::UpdataDepartmentUnlockCount()
{
    unLockDepartmentCount = -1;
    GetUnlockedCureDepartmentList();
}

// GuardRoom does not count, so it may stay closed. With no departments in the scene the answer is
// true.
bool DepartmentMgr::IsAllDepartmentsUnlocked() const
{
    return std::ranges::all_of(DepartmentDataMgr::GetInstance().GetAllDepartmentTypes(),
        [&](DepartmentType department) { return department == GuardRoom || IsDepartmentUnlock(department); });
}

bool DepartmentMgr::IsIdleDepartment(DepartmentType department)
{
    return department == Ward || department == Recovery || department == Pharmacy;
}

bool DepartmentMgr::IsCureFinishChangePatientModel(DepartmentType department)
{
    return department == Poor || department == CosPlay || department == Frog || department == Zombie;
}

float DepartmentMgr::GetDepartmentPayMoney(DepartmentType department) const
{
    return DepartmentDataMgr::GetInstance().GetDepartmentPayMoney(department);
}

int DepartmentMgr::GetAllUnlockDepartsAverageCurePayMoney() const
{
    const int curing = GetUnlockedCureDepartmentCount();
    // Nothing to average yet, and the division below needs a count above zero.
    if (curing == 0)
        return 0;
    float sum = 0;
    for (const DepartmentType department : Unlocked())
        sum += GetDepartmentPayMoney(department);
    // Rounded down, so 250 shared by 3 gives 83. The detour through 64 bits leaves it to Saturated
    // to fit a large result into an int.
    return CSUtils::Saturated(int64_t(std::floor(sum / float(curing))));
}

// ---- Furniture -----------------------------------------------------------------------------------------------------------

namespace
{
// Runs the call on each piece by reference, so it may change the piece; a department without
// furniture is passed over. The call must not add or remove pieces, because the loop runs over the
// stored vector itself.
template <class Call> void ForFurniture(DepartmentType department, Call call)
{
    if (auto* const furniture = DepartmentDataMgr::GetInstance().GetDepartmentDeviceData(department))
        for (DepartmentDeviceData& piece : *furniture)
            call(piece);
}
} // namespace

// The price has been taken by whoever calls. The purchase raises the recorded level by one, and
// the update finds the piece that lags behind it and animates that one.
void DepartmentMgr::DepartmentBuyDevice(DepartmentType department, int type)
{
    DepartmentDataMgr::GetInstance().BuyDepartmentDevice(department, type);
    UpdateDepartmentDevice(department);
}

void DepartmentMgr::UpdateDepartmentDevice(DepartmentType department)
{
    auto& records = DepartmentDataMgr::GetInstance();
    // While the scene is not awake, furniture takes its recorded state without any animation.
    const bool isWatched = RoleMgr::GetInstance().IsSceneAwake();
    ForFurniture(department,
        [&](DepartmentDeviceData& piece)
        {
            SceneObject* const device = piece.GetDepartmentDevice();
            if (!device)
                return;
            const bool isOwned = IsHaveDepartmentFurniture(department, piece.DeviceType());
            // Level 0 stands for not owned. SetLevel ignores it, as a piece starts at level 1 and
            // never goes back; the piece is only switched off.
            const int level = isOwned ? records.GetDepartmentFurnitureTypeLevel(department, piece.DeviceType()) : 0;
            // New means bought just now. Level 1 counts if the piece was not active before; a
            // higher level counts if it is one step ahead, such as 3 over a shown 2. A recorded 4
            // over a shown 1 is caught up without animation, and level 0 never matches.
            const bool isNew = level == 1 ? !device->IsActive() : level == piece.Level() + 1;
            if (isNew)
                piece.HideFlash(); // it shows what was
            if (isNew && isWatched)
                AnimationTool::PlayDepartmentShowAni(*device);
            piece.SetLevel(level);
            // Asked for again, because SetLevel may have destroyed the object behind the earlier
            // pointer and put another in its place.
            piece.GetDepartmentDevice()->SetActive(isOwned);
            // Comes after SetLevel, so that the models of the new level are the ones that drop.
            if (isNew && isWatched)
                piece.DropIn();
        });
}

bool DepartmentMgr::IsHaveDepartmentFurniture(DepartmentType department, int type) const
{
    return DepartmentDataMgr::GetInstance().IsHaveDepartmentFurnitureType(department, type);
}

SceneObject* DepartmentMgr::GetFurnitureTransform(DepartmentType department, int type) const
{
    const DepartmentDeviceData* const piece = DepartmentDataMgr::GetInstance().GetDepartmentDeviceData(department, type);
    return piece ? piece->GetDepartmentDevice() : nullptr;
}

bool DepartmentMgr::IsAnyDepartmentCanUpgrade() const
{
    auto& records = DepartmentDataMgr::GetInstance();
    return std::ranges::any_of(
        records.GetAllDepartmentTypes(), [&](DepartmentType department) { return records.IsDepartmentCanUpgrade(department); });
}

DepartmentType DepartmentMgr::GetRandomCanUpgradeDepartment() const
{
    return CSUtils::RandomListItem(DepartmentDataMgr::GetInstance().GetCanLevelUpDepartmentTypes());
}

// Does not stop at the first match: if several pieces share the type, they all light up.
void DepartmentMgr::ShowBuyFurnitureFlash(DepartmentType department, int type)
{
    ForFurniture(department,
        [=](DepartmentDeviceData& piece)
        {
            if (piece.DeviceType() == type)
                piece.ShowBuyFlash();
        });
}

void DepartmentMgr::ShowFurnitureLevelUpFlash(DepartmentType department, int type)
{
    ForFurniture(department,
        [=](DepartmentDeviceData& piece)
        {
            if (piece.DeviceType() == type)
                piece.ShowLevelUpFlash();
        });
}

void DepartmentMgr::HideBuyFurnitureFlash(DepartmentType department)
{
    ForFurniture(department, [](DepartmentDeviceData& piece) { piece.HideBuyFlash(); });
}

void DepartmentMgr::HideFurnitureLevelUpFlash(DepartmentType department)
{
    ForFurniture(department, [](DepartmentDeviceData& piece) { piece.HideLevelUpFlash(); });
}

void DepartmentMgr::HideAllFlash(DepartmentType department)
{
    HideBuyFurnitureFlash(department);
    HideFurnitureLevelUpFlash(department);
    // ShowFlash moves this marker over chosen furniture other than the machine, so it has to go
    // when the flashes do.
    FurnitureItemLevelUPTipMgr::GetInstance().Hide();
}

// Makes the highlighted twin beside the furniture, under the same parent, and returns it inactive;
// ShowFlash switches it on. The twin has models but no effects, and all its models share one look,
// so a change of that look's alpha shows on the whole piece.
SceneObject& DepartmentMgr::CopyFurniture(const SceneObject& furniture, const std::string& material)
{
    SceneObject& copy = furniture.Clone(furniture.Parent());
    copy.SetName(furniture.Name() + " highlight"); // whoever looks for the furniture must not find this
    // Kept off until DepartmentFlash has its look, because OnEnable starts no pulse without one.
    copy.SetActive(false);
    for (Effect* effect : copy.AllBelow<Effect>())
        effect->Object().Destroy();
    const std::shared_ptr<Look> look = Look::Load(material);
    for (Model* model : copy.AllBelow<Model>())
    {
        // The furniture may be hidden through its models at this moment, and the clone would be
        // invisible too.
        model->SetVisible(true);
        model->SetLook(look);
    }
    DepartmentFlash& flash = copy.Add<DepartmentFlash>();
    flash.look = look;
    // Null for furniture without an Animator; the copy then only pulses and does not follow any
    // movement.
    flash.machine = furniture.Get<Animator>();
    return copy;
}

// ---- The machine ---------------------------------------------------------------------------------------------------------

SceneObject* DepartmentMgr::GetDepartmentCureDevice(DepartmentType department) const
{
    const DepartmentTransformMono* const root = GetDepartmentByType(department);
    const Config::DepartmentCell* const row = DepartmentDataMgr::GetInstance().GetDepartmentCell(department);
    return root && row && !row->cureDevice.empty() ? root->Object().Find(row->cureDevice) : nullptr;
}

// Copies the machine, or several, for a page. If cureDevice leads to an object, the matching
// furniture piece is copied, so the copy has its level and accent; an object that is no furniture
// is instantiated plainly. Otherwise the field is read as furniture types: "3,5" gives copies of
// types 3 and 5, and types without a piece are left out.
std::vector<SceneObject*> DepartmentMgr::CreateDepartmentCureDevice(DepartmentType department) const
{
    std::vector<SceneObject*> copies;
    if (const SceneObject* const device = GetDepartmentCureDevice(department))
    {
        ForFurniture(department,
            [&](const DepartmentDeviceData& piece)
            {
                if (piece.GetDepartmentDevice() == device)
                    copies.push_back(piece.Copy());
            });
        if (copies.empty()) // a desk that cannot be bought
            copies.push_back(ResourceMgr::GetInstance().Instantiate(*device));
    }
    else if (const Config::DepartmentCell* const row = DepartmentDataMgr::GetInstance().GetDepartmentCell(department))
        for (const std::string& type : CSUtils::Str2StringArray(row->cureDevice, ','))
            if (std::ranges::all_of(type, ::isdigit))
                if (const auto* piece =
                        DepartmentDataMgr::GetInstance().GetDepartmentDeviceData(department, CSUtils::Str2Int(type)))
                    copies.push_back(piece->Copy());
    // Copies that could not be made are dropped, so callers get no null entries, though the list
    // itself may be empty.
    std::erase(copies, nullptr);
    return copies;
}

// The root plays the animation and receives the action; without a root the action is not called
// from here. In Frog the doctor, if there is one, starts curing as well, whether or not a root
// exists.
void DepartmentMgr::DepartmentPlayCureAni(DepartmentType department, float speed, std::function<void()> action)
{
    if (DepartmentTransformMono* const root = GetDepartmentByType(department))
        root->PlayCureAni(speed, std::move(action));
    if (CureDoctor* const doctor = department == Frog ? RoleMgr::GetInstance().GetDepartmentTypeCureDoctor(Frog) : nullptr)
        doctor->StartCure();
}

void DepartmentMgr::DepartmentStopCureAni(DepartmentType department)
{
    if (DepartmentTransformMono* const root = GetDepartmentByType(department))
        root->StopCureAni();
}

void DepartmentMgr::AddCurePatient(DepartmentType department, const Patient& patient)
{
    // Keeps the ID and not the patient, so the entry does not depend on how long the patient stays
    // in the scene.
    departmentCureRole.Set(department, patient.GetID());
}
