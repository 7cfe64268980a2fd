// What a department offers: furniture and staff to buy and to improve.
#pragma once

#include "base/GameEnums.h"
#include "core/MoneyData.h"
#include "hospital/departments/PowerUpMgr.h"
#include "ui/UIBase.h"

class Image;
class Label;
class VerticalScrollMove;

// A row of the list, as its cell knows it.
struct UIFurnitureLevelUpData
{
    int FurnitureType = 0;
    ::RoleType RoleType{};
    int StaffID = 0;     // whoever has the place, or its first level; -1 for furniture
    int FurnitureID = 0; // the level that stands there, or the first; -1 for staff
};

// Places for staff come first in the list, then furniture. The page's data is the department.
class UIFurnitureLevelUp : public UIBase
{
public:
    DepartmentType GetDepartmentType() const { return m_departType; }
    int GetSelectedIndex() const { return m_curIndex; }

    // ---- For lessons ------------------------------------------------------------------------------------------------------
    SceneObject* GetGuideWidget(GuideType guide, int step) override; // one of the cells
    std::string GetGuideItemCellName() const;                        // of the furniture in the cell that was last pointed at
    bool CanBuy() const;                                             // what is chosen, with the money there is
    const std::string& GetCurrnetItemName() const;                   // as it stands on the page
    const std::string& GetCurrnetDepartName() const;

protected:
    void RegisterComponents() override;
    void RegisterEvents() override;
    void Refresh() override;
    void OnOpened() override;
    void OnClosed() override;
    void OnTouchUp(SceneObject&) override { Leave(); }

private:
    // What there is, its unit, the gain, its unit.
    static constexpr const char* StrAddTpl = "{0}{1}<color=#00ff00>+{2}{3}</color>";
    static constexpr const char* StrMinusTpl = "{0}{1}<color=#00ff00>-{2}{3}</color>";

    struct Price
    {
        int Money = 0, Diamond = 0;
        MoneyType Currency() const { return Money > 0 ? MoneyType::Money : MoneyType::Diamond; }
        int Amount() const { return Money > 0 ? Money : Diamond; }
    };
    // The same offer on either of two buttons: one for what is new, one for the next level.
    struct PurchaseButton
    {
        Ref<SceneObject> button;
        Ref<Label> price;
        Ref<Image> icon;
    };
    struct BonusLine
    {
        Ref<SceneObject> node;
        Ref<Image> icon, miniIcon;
        Ref<Label> text;
    };

    void RegisterPurchase();
    void Leave();

    // ---- The chosen row ---------------------------------------------------------------------------------------------------
    void OnClickUIFurnitureItem(const Payload& payload);
    void ShowSelected();
    void UpdateStaffInfo(int staffId);
    void UpdateFurnitureInfo(int furnitureId);
    template <class Row> void Offer(const Row* next, bool isOwned, const char* title);
    void LookAtSelected();
    void LookAt(SceneObject& target);
    void LookAtNewcomer(const SceneObject& member);
    void ReleaseCamera();
    void OnMoneyChanged(const Payload&);
    void UpdatePrices();

    // ---- Buying -----------------------------------------------------------------------------------------------------------
    bool IsForSale() const;
    void OnBtnUnLockOrUpgrade();
    void UnLockOrUpgradeStaff();
    void UnLockOrUpgradeFurniture();
    void ShowSuccess();
    void CloseAfterLesson();
    void OnDepartmentUpdate(const Payload& payload);
    void OnStaffUpdate(const Payload& payload);

    // ---- Bonuses; see UIFurnitureLevelUpBonuses.cpp -----------------------------------------------------------------------
    void RegisterBonuses();
    void UpdateDepartInfo();
    void UpdateDepartCurNextPowerUp();
    void UpdatePowerUpInfo();
    void UpdateItemPowerUpInfo(const BonusLine& line, const PowerUpData& next, float now) const;
    std::vector<PowerUpData> DepartmentBonuses() const; // the most important first
    std::vector<PowerUpData> ItemBonuses() const;
    std::vector<PowerUpData> SelectedBonuses(bool nextLevel, bool onlyNextLevel = false) const;
    static void ShowBonus(const BonusLine& line, PowerUpType kind, const std::string& text);
    static std::string WithGain(const std::string& reached, const std::string& unit, PowerUpType kind, float gain);
    void OnBtnDepartPowerIcon(const std::string& name);
    void OnBtnFurniturePowerIcon(const std::string& name);
    static void ShowPowerUpItemTips(
        const std::string& name, const std::vector<BonusLine>& lines, const std::vector<PowerUpData>& bonuses);

    PurchaseButton m_btnUnlock, m_btnUpgrade;
    Ref<Label> m_unlockTxt, m_departName, m_curItemName, m_curItemDesc, m_curItemSkillDesc;
    Ref<Image> m_departIcon, m_curItemIcon;
    std::vector<BonusLine> m_curDepartPowers, m_curFurPowers;
    Ref<VerticalScrollMove> m_ItemList;

    DepartmentType m_departType{};
    UIFurnitureLevelUpData m_uiFurLevelUpData; // of the chosen row
    int m_curIndex = -1;
    Price m_unlockMoney;           // of what the chosen row offers
    Ref<SceneObject> m_lookTarget; // what the camera shall show
    Ref<SceneObject> m_newcomerPlace;
    int m_guideItemId = -1; // key of what the cell shows that a lesson pointed at
};
