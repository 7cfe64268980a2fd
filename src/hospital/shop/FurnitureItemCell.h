// A place for staff or a piece of furniture in the list of a department: its picture, its level, and whether the player could pay
// for the next one.
#pragma once

#include "hospital/shop/UIFurnitureLevelUp.h"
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
    virtual void UpdateItemCell(int index); // all but the look of what is chosen
    void BeforeDestory() override { UnRegisterEvents(); }
    void SelectItem() const; // as by a tap
    SceneObject* BgItem() const;
    int ItemId() const { return m_id; } // key in the staff or the furniture table

private:
    // ---- News that concern it, while the page is open ----------------------------------------------------------------------
    void RegisterEvents();
    void UnRegisterEvents();
    void Listen(bool listens);
    void OnClosePage(const Payload& payload);
    void OnClickUIFurnitureItem(const Payload&) { UpdateItemBgSprite(); }
    void OnDepartmentUpdate(const Payload& payload);
    void OnStaffUpdate(const Payload& payload);
    void OnGoldChanged(const Payload&);

    // ---- What it shows -----------------------------------------------------------------------------------------------------
    void UpdateStaffInfoToStaffID(int id);
    void UpdateFurnitureInfo(int furnitureId);
    void SetStaffCanBuy(const Config::StaffCell& row);
    void SetFurnitureCanBuy(const Config::FurnitureLevelupCell& row);
    void SetLevel(int level);
    void SetCanLevelUp(bool can);
    void UpdateItemBgSprite();

    UIFurnitureLevelUp* furnitureLvUp = nullptr;
    UIFurnitureLevelUpData uiFurnitureLevelUpData;
    int m_id = -1;
    bool isOwned = false, m_regEventOK = false;
    Ref<Image> m_bg, m_icon;
    Ref<Label> m_level, m_level2;
    Ref<SceneObject> m_nodeLevel, m_nodeLevelUp, m_nodeAdd;
};

// The very piece at the level of the row, in the colour that it has in the hospital; the very person.
void SetRowIcon(Image& icon, const Config::FurnitureLevelupCell& row);
void SetRowIcon(Image& icon, const Config::StaffCell& row);
