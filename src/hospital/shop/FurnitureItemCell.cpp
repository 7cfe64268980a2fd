/*
 * Fills one cell of a department's list and keeps it up to date while the page is open. The first
 * indices are places for staff, those after them are furniture. UpdateItemCell finds the row, sets
 * m_id, isOwned and the data that a tap sends, and from these come level, price mark and
 * background, so they must be set first. Later news of staff, furniture, money or a tap runs the
 * part of this that it concerns, until the page closes or the cell is destroyed.
 */
#include "hospital/shop/FurnitureItemCell.h"

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "core/ResourceMgr.h"
#include "engine/animation/Portraits.h"
#include "engine/ui/Widgets.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/FurnitureConfigDataMgr.h"
#include "hospital/departments/StaffConfigDataMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "services/CrashlyticsMgr.h"
#include "ui/ButtonCtrl.h"
#include "ui/UIManager.h"

#include <algorithm>

namespace
{
constexpr const char* NotOwned = "A6B0F5";

// Diamonds are asked for only where no coins are.
template <class Row> bool IsWithinReach(const Row* row)
{
    const PlayerMgr& player = PlayerMgr::GetInstance();
    // A price in coins decides alone: with 400 coins a row for 500 is out of reach, however many
    // diamonds there are. No row, as after the last level, is never within reach.
    return row && (row->money > 0 ? row->money <= float(player.Gold()) : row->diamond <= player.Diamond());
}

template <class Row> const Row& Existing(const Row* row)
{
    // A missing row becomes an exception, so that the callers' catch blocks can report it together
    // with the ids.
    return row ? *row : throw std::logic_error("no such row");
}
} // namespace

void SetRowIcon(Image& icon, const Config::FurnitureLevelupCell& row)
{
    Portraits::Subject own{row.model, row.level};
    // Only a piece that the department data knows has a colour of its own; otherwise the subject
    // keeps its default accent.
    if (const DepartmentDeviceData* const piece =
            DepartmentDataMgr::GetInstance().GetDepartmentDeviceData(DepartmentType(row.department), row.type))
        own.accent = piece->Accent();
    icon.SetSprite("trophy", row.img, &own);
}
void SetRowIcon(Image& icon, const Config::StaffCell& row)
{
    const Portraits::Subject own{row.model, row.level};
    icon.SetSprite("trophy", row.img, &own);
}

void FurnitureItemCell::Init(SceneObject& go)
{
    ItemCell::Init(go);
    furnitureLvUp = UIManager::GetInstance().GetPage<UIFurnitureLevelUp>();
    m_bg = GetCompent<Image>("img_bg");
    m_icon = GetCompent<Image>("img_icon");
    m_level = GetCompent<Label>("node_lv/normal/num");
    m_level2 = GetCompent<Label>("node_lv/levelUp/num");
    m_nodeLevel = go.Find("node_lv/normal");
    m_nodeLevelUp = go.Find("node_lv/levelUp");
    m_nodeAdd = go.Find("img_add");
    ButtonCtrl::GetInstance().RegistBtnAndClick(
        &go, "img_bg", [this](const std::string&) { SelectItem(); }, nullptr, false);
}

SceneObject* FurnitureItemCell::BgItem() const
{
    return m_bg ? &m_bg->Object() : nullptr;
}

void FurnitureItemCell::SelectItem() const
{
    // The cells listen to this event themselves, so the one chosen before and the new one both
    // redraw their backgrounds.
    Send<GameEvent::ClickUIFurnitureItem>(index(), uiFurnitureLevelUpData);
}

// ---- What it shows ----------------------------------------------------------------------------------------------------------

void FurnitureItemCell::updateItem(int index)
{
    ItemCell::updateItem(index);
    UpdateItemCell(index);
    RegisterEvents();
    // This reads isOwned, so it has to follow UpdateItemCell.
    UpdateItemBgSprite();
}

void FurnitureItemCell::UpdateItemCell(int index)
{
    const DepartmentType department = furnitureLvUp->GetDepartmentType();
    const auto& staff = StaffConfigDataMgr::GetInstance();
    const auto& furniture = FurnitureConfigDataMgr::GetInstance();
    const int places = staff.GetDepartmentAllRoleCount(department);
    // If the lookup of a staff place fails, ItemId gives -1 and not the id of what the cell showed
    // before.
    m_id = -1;
    if (index < places)
        return UpdateStaffInfoToStaffID(staff.GetDepartmentRoleIdToIndex(department, index));
    // With three staff places, index 5 is the furniture at position 2.
    const int type = furniture.GetFurnitureConfigType(department, index - places);
    // A level below 1 counts as 1, so a piece not yet bought shows the picture and the price of
    // its first level.
    const int level = std::max(DepartmentDataMgr::GetInstance().GetDepartmentFurnitureTypeLevel(department, type), 1);
    m_id = furniture.GetDepartmentFurnitureLevelupID(department, type, level);
    // A StaffID of -1 marks the cell as furniture; the handlers for department and staff news tell
    // the two kinds apart by it.
    uiFurnitureLevelUpData = {.FurnitureType = type, .StaffID = -1, .FurnitureID = m_id};
    UpdateFurnitureInfo(m_id);
}

void FurnitureItemCell::UpdateStaffInfoToStaffID(int id)
try
{
    const auto& rows = Config::StaffConfig::getInstace();
    const Config::StaffCell& place = Existing(rows.getCell(id));
    const int hired = DepartmentDataMgr::GetInstance().GetHiredStaffID(place);
    isOwned = hired > 0;
    // Once somebody is hired, m_id is that person's row and no longer the place's. Level and next
    // price follow from it, while role and picture still come from the row of the place.
    m_id = isOwned ? hired : id;
    uiFurnitureLevelUpData = {.RoleType = RoleType(place.roletype), .StaffID = m_id, .FurnitureID = -1};
    const Config::StaffCell& row = Existing(rows.getCell(m_id));
    SetRowIcon(*m_icon, place);
    SetLevel(row.level);
    SetStaffCanBuy(row);
}
catch (const std::exception& error)
{
    CrashlyticsMgr::GetInstance().LogException(
        error, "departType = " + std::string(NameOf(furnitureLvUp->GetDepartmentType())) + "  id = " + std::to_string(id));
    // Unlike a furniture error this one goes on to the caller, so updateItem neither registers for
    // events nor draws the background.
    throw;
}

void FurnitureItemCell::UpdateFurnitureInfo(int furnitureId)
try
{
    const auto& row = Existing(Config::FurnitureLevelupConfig::getInstace().getCell(furnitureId));
    isOwned = DepartmentDataMgr::GetInstance().IsHaveDepartmentFurnitureType(furnitureLvUp->GetDepartmentType(), row.type);
    SetRowIcon(*m_icon, row);
    // The row of an unowned piece is that of level 1, but the cell shows 0.
    SetLevel(isOwned ? row.level : 0);
    SetFurnitureCanBuy(row);
}
catch (const std::exception& error) // the rest of the list is as good as ever
{
    CrashlyticsMgr::GetInstance().LogException(
        error, "furnitureId = " + std::to_string(furnitureId) + " index =  " + std::to_string(index()) +
                   " DepartmentType = " + std::string(NameOf(furnitureLvUp->GetDepartmentType())));
}

void FurnitureItemCell::SetStaffCanBuy(const Config::StaffCell& row)
{
    // For somebody hired the next level is what costs, for an empty place the row itself. At the
    // last level there is no next row, and the mark stays off.
    SetCanLevelUp(IsWithinReach(isOwned ? StaffConfigDataMgr::GetInstance().GetNextLevelStaffCell(m_id) : &row));
}
void FurnitureItemCell::SetFurnitureCanBuy(const Config::FurnitureLevelupCell& row)
{
    SetCanLevelUp(IsWithinReach(isOwned ? FurnitureConfigDataMgr::GetInstance().GetNextLevelCell(m_id) : &row));
}

void FurnitureItemCell::SetLevel(int level)
{
    // Both labels get the number, because SetCanLevelUp decides which of their nodes is seen.
    m_level->SetText(std::to_string(level));
    m_level2->SetText(std::to_string(level));
}

void FurnitureItemCell::SetCanLevelUp(bool can)
{
    // Exactly one of the three nodes is on: the plain level if the player cannot pay, the level-up
    // mark if he can and owns it, the plus if he can and does not.
    m_nodeLevel->SetActive(!can);
    m_nodeLevelUp->SetActive(can && isOwned);
    m_nodeAdd->SetActive(can && !isOwned);
}

void FurnitureItemCell::UpdateItemBgSprite()
{
    const bool isChosen = index() == furnitureLvUp->GetSelectedIndex();
    // Being chosen goes before being owned, so a chosen piece has its full colour even when it is
    // not bought yet.
    m_bg->SetSprite("main", isChosen ? "h_fur_chosen" : isOwned ? "h_fur_unlock" : "h_fur_locked");
    m_icon->colour = isOwned || isChosen ? Colour{1, 1, 1, 1} : CSUtils::ColorFromHex(NotOwned);
}

// ---- News -------------------------------------------------------------------------------------------------------------------

void FurnitureItemCell::RegisterEvents()
{
    // updateItem comes here at every refresh; the flag lets only the first call register, and
    // UnRegisterEvents may likewise be called twice.
    if (!std::exchange(m_regEventOK, true))
        Listen(true);
}

void FurnitureItemCell::UnRegisterEvents()
{
    if (std::exchange(m_regEventOK, false))
        Listen(false);
}

void FurnitureItemCell::Listen(bool listens)
{
    // One list serves both directions, so an event added below is also unregistered.
    const auto to = [&](auto event, void (FurnitureItemCell::*method)(const Payload&))
    { listens ? EventBus::Register(event, this, method) : EventBus::Unregister(event, this, method); };
    to(UIEvent::ClosePage, &FurnitureItemCell::OnClosePage);
    to(GameEvent::ClickUIFurnitureItem, &FurnitureItemCell::OnClickUIFurnitureItem);
    to(GameEvent::DepartmentUpdate, &FurnitureItemCell::OnDepartmentUpdate);
    to(GameEvent::StaffUpdate, &FurnitureItemCell::OnStaffUpdate);
    to(GameEvent::GoldChanged, &FurnitureItemCell::OnGoldChanged);
    to(GameEvent::DiamondChanged, &FurnitureItemCell::OnGoldChanged);
}

void FurnitureItemCell::OnClosePage(const Payload& payload)
{
    if (payload.Get<std::string>(0, "") == furnitureLvUp->GetPageName())
        UnRegisterEvents(); // the next visit has cells of its own
}

void FurnitureItemCell::OnDepartmentUpdate(const Payload& payload)
{
    if (payload.Get(0, DepartmentType::Unkown) == furnitureLvUp->GetDepartmentType() && uiFurnitureLevelUpData.StaffID == -1 &&
        payload.Get(1, 0) == uiFurnitureLevelUpData.FurnitureType)
        updateItem(index());
}

void FurnitureItemCell::OnStaffUpdate(const Payload& payload)
{
    const auto& rows = Config::StaffConfig::getInstace();
    // Hiring and levelling change the id of the row, so the news is matched by role and place
    // instead.
    const Config::StaffCell *const changed = rows.getCell(payload.Get(1, -1)), *const own = rows.getCell(m_id);
    if (payload.Get(0, DepartmentType::Unkown) == furnitureLvUp->GetDepartmentType() && uiFurnitureLevelUpData.StaffID != -1 &&
        changed && own && changed->roletype == own->roletype && changed->type == own->type)
        updateItem(index());
}

void FurnitureItemCell::OnGoldChanged(const Payload&)
{
    // Money changes neither the choice nor what is owned, so the background is left as it is.
    // Cells that are not active are skipped.
    if (gameObject() && gameObject()->IsActive())
        UpdateItemCell(index());
}
