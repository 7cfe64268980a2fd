// Offers a department that is still closed: what it does, what it earns, what it costs.
#pragma once

#include "base/GameEnums.h"
#include "hospital/shop/DepartmentStage.h"
#include "ui/UIBase.h"

class Image;
class Label;

namespace Config
{
struct DepartmentCell;
}

// The page's data is the department.
class UIUnlockDepartment : public UIBase
{
public:
    void Hide() override;

protected:
    void RegisterComponents() override;
    void Refresh() override;

private:
    struct BonusLine
    {
        Ref<SceneObject> node;
        Ref<Image> icon;
        Ref<Label> text;
        PowerUpType kind = PowerUpType::Null;
    };
    void UpdateUnlockResource();
    void ShowDepartmentDetails();
    void ShowDepartmentPowerUp();
    void OnBtnOk();
    void OnBtnClose() { CloseMe(); }
    void OnBtnPower01() { ShowTips(powers[0]); }
    void OnBtnPower02() { ShowTips(powers[1]); }
    static void ShowTips(const BonusLine& line);

    Ref<Label> m_txtTitle, m_txtContent, m_txtUnlockDesc, m_txtWarning, m_txtMoney;
    Ref<Image> m_icon;     // where there is nothing for the stage
    Ref<RawImage> m_model; // the stage
    DepartmentStage stage;
    BonusLine powers[2]; // what a cure pays, and what the department adds by itself
    DepartmentType m_departmentType{};
    const Config::DepartmentCell* m_departmentCell = nullptr;
};
