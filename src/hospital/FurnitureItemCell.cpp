/*
 * Fills one cell of a department's list, which holds the places for staff first and the furniture
 * after them. updateItem decides by index which of the two it is; UpdateStaffInfo or
 * UpdateFurnitureInfo then looks up the row, stores the data that a tap will send, and sets
 * picture, level and background. Department and chosen index are read from the UIFurnitureLevelUp
 * page, so Init must have run before a cell is updated.
 */
#include "hospital/FurnitureItemCell.h"

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "core/ResourceMgr.h"
#include "engine/animation/ModelLibrary.h"
#include "engine/animation/Portraits.h"
#include "engine/ui/Widgets.h"
#include "hospital/DepartmentDataMgr.h"
#include "hospital/FurnitureConfigDataMgr.h"
#include "hospital/PlayerMgr.h"
#include "hospital/StaffConfigDataMgr.h"
#include "ui/ButtonCtrl.h"
#include "ui/UIManager.h"

#include <algorithm>

namespace
{
constexpr const char* NotOwned = "A6B0F5";

template <class Row> void SetIcon(Image& icon, const Row& row)
{
    // Works for both tables because their rows share the fields model, level, department and img.
    // The accent colour is looked up by the department's name.
    const Portraits::Subject own{
        row.model, row.level, ModelLibrary::AccentOf(std::string(NameOf(DepartmentType(row.department))))};
    icon.SetSprite("trophy", row.img, &own);
}

// Looks at gold alone: what is paid in diamonds always counts as within reach.
template <class Row> bool IsWithinReach(const Row* row)
{
    // A null row means that there is no next level, so a finished piece never shows as affordable.
    return row && row->money <= float(PlayerMgr::GetInstance().Gold());
}
} // namespace

void SetRowIcon(Image& icon, const Config::FurnitureLevelupCell& row)
{
    SetIcon(icon, row);
}
void SetRowIcon(Image& icon, const Config::StaffCell& row)
{
    SetIcon(icon, row);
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
    // The handler holds a bare pointer to this cell, so the cell has to live as long as the button
    // can be tapped.
    ButtonCtrl::GetInstance().RegistBtnAndClick(
        &go, "img_bg", [this](const std::string&) { SelectItem(); }, nullptr, false);
}

SceneObject* FurnitureItemCell::BgItem() const
{
    return m_bg ? &m_bg->Object() : nullptr;
}

void FurnitureItemCell::SelectItem() const
{
    // Sends what the last update stored; the data is not looked up again at the tap.
    Send<GameEvent::ClickUIFurnitureItem>(index(), uiFurnitureLevelUpData);
}

void FurnitureItemCell::updateItem(int index)
{
    ItemCell::updateItem(index);
    const DepartmentType department = furnitureLvUp->GetDepartmentType();
    const auto& staff = StaffConfigDataMgr::GetInstance();
    const int places = staff.GetDepartmentAllRoleCount(department);
    // With 2 places for staff, indices 0 and 1 are staff and index 3 is furniture number 3 - 2 =
    // 1.
    if (index >= places)
        UpdateFurnitureInfo(FurnitureConfigDataMgr::GetInstance().GetFurnitureConfigType(department, index - places));
    else if (const auto* place = Config::StaffConfig::getInstace().getCell(staff.GetDepartmentRoleIdToIndex(department, index)))
        UpdateStaffInfo(*place);
}

void FurnitureItemCell::UpdateStaffInfo(const Config::StaffCell& place)
{
    const auto& staff = StaffConfigDataMgr::GetInstance();
    const int hired = DepartmentDataMgr::GetInstance().GetHiredStaffID(place);
    const bool isHired = hired > 0;
    // A filled place goes by the ID of the person hired, an empty one by the ID of the place
    // itself.
    m_id = isHired ? hired : staff.GetDepartmentRoleIdToIndex(DepartmentType(place.department), index());
    // The -1 in FurnitureID marks the data as staff; furniture puts -1 in StaffID instead.
    uiFurnitureLevelUpData = {.RoleType = RoleType(place.roletype), .StaffID = m_id, .FurnitureID = -1};
    SetRowIcon(*m_icon, place);
    SetLevel(isHired ? Config::StaffConfig::getInstace().getCell(m_id)->level : place.level);
    // For someone hired the price of the next level counts, for an empty place the price of the
    // place itself.
    SetCanLevelUp(IsWithinReach(isHired ? staff.GetNextLevelStaffCell(hired) : &place), isHired);
    UpdateItemBgSprite(isHired);
}

void FurnitureItemCell::UpdateFurnitureInfo(int type)
{
    auto& records = DepartmentDataMgr::GetInstance();
    const auto& furniture = FurnitureConfigDataMgr::GetInstance();
    const DepartmentType department = furnitureLvUp->GetDepartmentType();
    const bool isOwned = records.IsHaveDepartmentFurnitureType(department, type);
    // A piece not yet owned borrows the row of level 1 for its picture and price, while the label
    // below shows 0.
    const int level = isOwned ? records.GetDepartmentFurnitureTypeLevel(department, type) : 1;
    m_id = furniture.GetDepartmentFurnitureLevelupID(department, type, level);
    uiFurnitureLevelUpData = {.FurnitureType = type, .StaffID = -1, .FurnitureID = m_id};
    const auto* const row = Config::FurnitureLevelupConfig::getInstace().getCell(m_id);
    if (!row)
        return;
    SetRowIcon(*m_icon, *row);
    SetLevel(isOwned ? row->level : 0);
    SetCanLevelUp(IsWithinReach(isOwned ? furniture.GetNextLevelCell(m_id) : row), isOwned);
    UpdateItemBgSprite(isOwned);
}

void FurnitureItemCell::SetLevel(int level)
{
    // Both labels get the number, because SetCanLevelUp decides which of their nodes is seen.
    m_level->SetText(std::to_string(level));
    m_level2->SetText(std::to_string(level));
}

void FurnitureItemCell::SetCanLevelUp(bool can, bool isOwned)
{
    // Exactly one of the three nodes is active: the plain level if the player can't pay, the
    // level-up mark if the piece is owned, the plus sign if it is not.
    m_nodeLevel->SetActive(!can);
    m_nodeLevelUp->SetActive(can && isOwned);
    m_nodeAdd->SetActive(can && !isOwned);
}

void FurnitureItemCell::UpdateItemBgSprite(bool isOwned)
{
    const bool isChosen = index() == furnitureLvUp->GetSelectedIndex();
    // Being chosen outranks being owned, and a chosen cell keeps its full colour even if it is not
    // owned.
    m_bg->SetSprite("main", isChosen ? "h_fur_chosen" : isOwned ? "h_fur_unlock" : "h_fur_locked");
    m_icon->colour = isOwned || isChosen ? Colour{1, 1, 1, 1} : CSUtils::ColorFromHex(NotOwned);
}
