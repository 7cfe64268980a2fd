// The numbers of a department on its page: what it is worth now, and in green what the chosen row would add.
#include "core/CSUtils.h"
#include "core/LanguageMgr.h"
#include "core/ResourceMgr.h"
#include "data/GlobalConfig.h"
#include "data/ItemConfig.h"
#include "engine/ui/Widgets.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/shop/UIFurnitureLevelUp.h"
#include "ui/UISkillTips.h"

#include <algorithm>
#include <cmath>

namespace
{
using enum PowerUpType;

// Neither may exceed 9: the widget names end in a single digit, and ShowPowerUpItemTips reads just
// the last character. Bonuses beyond these counts are not drawn.
constexpr size_t DepartmentLines = 6, ItemLines = 3;

// A chance to fail or to break counts down, which is a gain all the same.
bool IsChanceOfHarm(PowerUpType kind)
{
    return kind == SubtractFail || kind == SubtractDeviceError;
}

float GetDisplayPowerUpNum(PowerUpType kind, float amount)
{
    // Shares become percent without a sign, so -0.05 turns into 5. Other kinds keep amount and
    // sign, which lets a shorter time be subtracted in Reached.
    return IsChanceOfHarm(kind) || kind == AddClean ? std::abs(amount * 100) : amount; // in percent
}

bool IsPay(PowerUpType kind)
{
    return kind == AddDepartmentPay || kind == AddDiningPay || kind == AddPharmacyPay || kind == AddCasualtyPay;
}

// What there is without any bonus.
int SetDefaultNum(PowerUpType kind, DepartmentType department)
{
    const auto& rules = Config::GlobalConfig::getInstace();
    constexpr int Treatment = 8; // seconds in bed, on the treadmill, at the medicine shelf
    switch (kind)
    {
    // These kinds start at a full 100, to which the bonus is added.
    case AddHappy:
    case SubtractFail:
    case SubtractDeviceError:
    case AddCleanerSweepSpeed:
    case AddCleanerFixSpeed:
    case AddCleanerMoveSpeed:
    case AddGhostCount:
    case AddCookSpeed:
    case AddWaiterMoveSpeed:
    case AddStaffPhysical:
        return 100;
    case AddCureSpeed:
        // An idle department has one treatment of 8 seconds; elsewhere cure and diagnosis are
        // added up.
        return DepartmentMgr::IsIdleDepartment(department) ? Treatment : rules.CD_cure + rules.CD_diagnose;
    case AddPharmaSpeed:
        return Treatment;
    case AddMachinePay:
        return rules.Machine_income;
    case AddRoleSpeed:
        return rules.CD_poster;
    case AddTriageSpeed:
        return rules.CD_admit;
    case AddTrashMoney:
        return int(Config::TrashbonusConfig::getInstace().getCell(1)->bonus_item01);
    case AddEatSpeed:
        return rules.Dining_eatcd;
    case AddRestSpeed:
        return int(rules.Rest_CD);
    case AddCasualtyRoleSpeed:
        return rules.Emer_CD;
    case AddCasualtyCureSpeed:
        return rules.Emer_cure_cd;
    case StaffRestAddComment:
        return rules.RestAddComment;
    case StaffRestAddMoney:
        return rules.RestAddMoney;
    default:
        // Kinds not listed start from nothing, so the page shows their bonus alone.
        return 0;
    }
}

// What a department reaches with the given sum of bonuses.
float Reached(DepartmentType department, PowerUpType kind, float sum)
{
    // Pay is asked from the department as a finished amount, and the sum passed in is ignored. For
    // the rest the start value is added: 8 seconds with a sum of -2 give 6, and a SubtractFail of
    // -0.05 gives 105.
    return IsPay(kind) ? DepartmentDataMgr::GetInstance().GetDepartmentPayMoney(department)
                       : GetDisplayPowerUpNum(kind, sum) + float(SetDefaultNum(kind, department));
}

float AmountOf(PowerUpType kind, const std::vector<PowerUpData>& bonuses)
{
    const auto found = std::ranges::find(bonuses, kind, &PowerUpData::PowerUpType);
    // Absent counts as 0, so a kind that first appears at the next level is a gain in full.
    return found == bonuses.end() ? 0 : found->DataNum;
}
} // namespace

void UIFurnitureLevelUp::RegisterBonuses()
{
    // The two panels differ in their number of lines, in where the small icon sits and in the
    // handler; the loop below treats them alike.
    struct Panel
    {
        std::vector<BonusLine>& lines;
        size_t count;
        std::string path, miniIcon;
        void (UIFurnitureLevelUp::*onClick)(const std::string& name);
    };
    for (const Panel& panel : {Panel{m_curDepartPowers, DepartmentLines, "node/top_bg/depart_power/power0", "/miniicon",
                                   &UIFurnitureLevelUp::OnBtnDepartPowerIcon},
             Panel{m_curFurPowers, ItemLines, "node/top_bg/node_power/power0", "/icon/miniicon",
                 &UIFurnitureLevelUp::OnBtnFurniturePowerIcon}})
        for (size_t i = 0; i < panel.count; ++i)
        {
            // Lines count from 1 in the names and from 0 in the vector: index 0 is "power01".
            const std::string path = panel.path + std::to_string(i + 1);
            // The values follow the order of the fields in BonusLine: node, icon, small icon,
            // text.
            panel.lines.push_back({gameObject->Find(path), RegistCompent<Image>(path + "/icon"),
                RegistCompent<Image>(path + panel.miniIcon), RegistCompent<Label>(path + "/num")});
            RegistBtnAndClick(
                path, [this, onClick = panel.onClick](const std::string& name) { (this->*onClick)(name); }, false);
        }
}

void UIFurnitureLevelUp::OnBtnDepartPowerIcon(const std::string& name)
{
    // The list is worked out again at the tap, in the same order as UpdateDepartCurNextPowerUp
    // drew it, so that line and explanation match.
    ShowPowerUpItemTips(name, m_curDepartPowers, DepartmentBonuses());
}
void UIFurnitureLevelUp::OnBtnFurniturePowerIcon(const std::string& name)
{
    ShowPowerUpItemTips(name, m_curFurPowers, ItemBonuses());
}

void UIFurnitureLevelUp::ShowPowerUpItemTips(
    const std::string& name, const std::vector<BonusLine>& lines, const std::vector<PowerUpData>& bonuses)
{
    // "power03" gives 2. A character below '1' wraps round to a huge number, which the next test
    // turns away along with lines that have no bonus.
    const size_t i = size_t(name.back() - '1'); // "power01" is the first
    if (i < bonuses.size())
        UISkillTips::Explain(*lines.at(i).node, PowerUpMgr::GetPowerUpDesc(bonuses[i].PowerUpType));
}

void UIFurnitureLevelUp::ShowBonus(const BonusLine& line, PowerUpType kind, const std::string& text)
{
    const auto miniIcon = PowerUpMgr::GetPowerUpMiniIcon(kind);
    line.node->SetActive(true);
    line.icon->SetSprite(PowerUpMgr::GetPowerUpIcon(kind));
    line.miniIcon->SetSprite(miniIcon);
    // Some kinds have no small icon; without this the line would keep an empty picture.
    line.miniIcon->Object().SetActive(miniIcon != nullptr);
    line.text->SetText(text);
}

std::string UIFurnitureLevelUp::WithGain(const std::string& reached, const std::string& unit, PowerUpType kind, float gain)
{
    // The sign is part of the template, so the number goes in without one. A gain of -2 seconds
    // reads "-2", while -0.05 on SubtractFail reads "+5", since less harm counts as more.
    return FormatText(gain > 0 || IsChanceOfHarm(kind) ? StrAddTpl : StrMinusTpl,
        {reached, unit, PowerUpMgr::Written(GetDisplayPowerUpNum(kind, std::abs(gain))), PowerUpMgr::GetPowerUpUnitName(kind)});
}

// ---- Of the department ----------------------------------------------------------------------------------------------------

std::vector<PowerUpData> UIFurnitureLevelUp::DepartmentBonuses() const
{
    std::vector<PowerUpData> bonuses = PowerUpMgr::GetInstance().GetDepartmentAllPowerUp(m_departType);
    // Ascending, so the lowest priority number comes first. Equal ones keep the order they came
    // in, and a kind without a row counts as 0.
    std::ranges::stable_sort(bonuses, {},
        [](const PowerUpData& bonus)
        {
            const Config::PowerCell* const row = PowerUpMgr::GetPowerUpConfigCell(bonus.PowerUpType);
            return row ? row->priority : 0;
        });
    return bonuses;
}

void UIFurnitureLevelUp::UpdateDepartInfo()
{
    m_departIcon->SetSprite(DepartmentMgr::GetInstance().GetDepartmentSprite(m_departType));
    TextExtension::SetText(m_departName.Get(), DepartmentDataMgr::GetInstance().GetDepartmentName(m_departType));
    UpdateDepartCurNextPowerUp();
}

void UIFurnitureLevelUp::UpdateDepartCurNextPowerUp()
{
    // The second list holds just what the next level adds, not the sum after it, so its amounts
    // can be shown as gains directly.
    const std::vector<PowerUpData> bonuses = DepartmentBonuses(), gains = SelectedBonuses(true, true);
    for (size_t i = 0; i < m_curDepartPowers.size(); ++i)
    {
        const BonusLine& line = m_curDepartPowers[i];
        // Hidden first, or lines left from a department with more bonuses would stay.
        line.node->SetActive(false);
        if (i >= bonuses.size())
            continue;
        const auto [kind, sum] = bonuses[i];
        const std::string reached = PowerUpMgr::Written(Reached(m_departType, kind, sum));
        const float gain = AmountOf(kind, gains);
        // The unit is written once, at the end: with a gain WithGain puts it after the green
        // number, so the first part gets none.
        ShowBonus(line, kind, gain != 0 ? WithGain(reached, "", kind, gain) : reached + PowerUpMgr::GetPowerUpUnitName(kind));
    }
}

// ---- Of the chosen row ----------------------------------------------------------------------------------------------------

std::vector<PowerUpData> UIFurnitureLevelUp::SelectedBonuses(bool nextLevel, bool onlyNextLevel) const
{
    const auto& bonuses = PowerUpMgr::GetInstance();
    // Bound by position: a field added to UIFurnitureLevelUpData or moved there has to be followed
    // here.
    const auto& [type, role, staff, furniture] = m_uiFurLevelUpData;
    return furniture == -1 ? bonuses.GetStaffPowerUpData(m_departType, staff, nextLevel, onlyNextLevel)
                           : bonuses.GetFurniturePowerUp(m_departType, type, nextLevel, onlyNextLevel);
}

// After the next level; at the last one what there is.
std::vector<PowerUpData> UIFurnitureLevelUp::ItemBonuses() const
{
    const std::vector<PowerUpData> next = SelectedBonuses(true);
    // At the last level this equals the present bonuses, so UpdatePowerUpInfo finds gains of 0 and
    // shows plain values.
    return next.empty() ? SelectedBonuses(false) : next;
}

void UIFurnitureLevelUp::UpdatePowerUpInfo()
{
    // The lines follow the kinds of the next level, and the present amounts are looked up by kind,
    // so the two lists need not have the same order or length.
    const std::vector<PowerUpData> now = SelectedBonuses(false), next = ItemBonuses();
    for (size_t i = 0; i < m_curFurPowers.size(); ++i)
    {
        m_curFurPowers[i].node->SetActive(false);
        if (i < next.size())
            UpdateItemPowerUpInfo(m_curFurPowers[i], next[i], AmountOf(next[i].PowerUpType, now));
    }
}

void UIFurnitureLevelUp::UpdateItemPowerUpInfo(const BonusLine& line, const PowerUpData& next, float now) const
{
    constexpr float SmallestGain = 0.001f;
    const PowerUpType kind = next.PowerUpType;
    // With 0.15 now and 0.2 next, the gain is 0.05.
    const float gain = PowerUpMgr::Rounded(next.DataNum - now);
    // The number in front is what the department as a whole reaches, not the share of this row;
    // the gain behind it is the row's own.
    const float total = Reached(m_departType, kind, PowerUpMgr::GetInstance().GetDepartmentPowerUp(m_departType, kind));
    const std::string reached = PowerUpMgr::Written(total), unit = PowerUpMgr::GetPowerUpUnitName(kind);
    // Differences of floats are seldom exactly 0, so a tiny remainder counts as no gain and no
    // green part appears.
    if (std::abs(gain) <= SmallestGain)
        ShowBonus(line, kind, reached + unit);
    else if (kind == AddAllCureSpeed && PowerUpMgr::Rounded(total) == 0)
        ShowBonus(line, kind, WithGain("", "", kind, gain));
    else
        ShowBonus(line, kind, WithGain(reached, unit, kind, gain));
}
