// A place for staff or a piece of furniture in the list of a department: its picture, its level, and whether the player could pay
// for the next one.
#pragma once

#include "hospital/UIFurnitureLevelUp.h"
#include "ui/ItemCell.h"

namespace Config
{
struct FurnitureLevelupCell;
struct StaffCell;
} // namespace Config

class FurnitureItemCell : public ItemCell
{
public:
    void Init(SceneObject& go) override;
    void updateItem(int index) override;
    void SelectItem() const; // as by a tap
    SceneObject* BgItem() const;
    int ItemId() const { return m_id; } // key in the staff or the furniture table

private:
    void UpdateStaffInfo(const Config::StaffCell& place);
    void UpdateFurnitureInfo(int type);
    void SetLevel(int level);
    void SetCanLevelUp(bool can, bool isOwned);
    void UpdateItemBgSprite(bool isOwned);

    UIFurnitureLevelUp* furnitureLvUp = nullptr;
    UIFurnitureLevelUpData uiFurnitureLevelUpData;
    int m_id = -1;
    Ref<Image> m_bg, m_icon;
    Ref<Label> m_level, m_level2;
    Ref<SceneObject> m_nodeLevel, m_nodeLevelUp, m_nodeAdd;
};

// The very piece at the level of the row, in its department's colour; the very person.
void SetRowIcon(Image& icon, const Config::FurnitureLevelupCell& row);
void SetRowIcon(Image& icon, const Config::StaffCell& row);
