// The numbers of a department on its page: what it is worth now, and in green what the chosen row would add.
#include "core/CSUtils.h"
#include "core/LanguageMgr.h"
#include "core/ResourceMgr.h"
#include "data/GlobalConfig.h"
#include "data/ItemConfig.h"
#include "engine/ui/Widgets.h"
#include "hospital/DepartmentDataMgr.h"
#include "hospital/DepartmentMgr.h"
#include "hospital/UIFurnitureLevelUp.h"
#include "ui/UISkillTips.h"

#include <algorithm>
#include <cmath>

namespace
{
using enum PowerUpType;

// The number of lines each panel registers. Bonuses past it have no line and are not shown, so the
// order that DepartmentBonuses gives them decides which six a department displays.
constexpr size_t DepartmentLines = 6, ItemLines = 3;

// A chance to fail or to break counts down, which is a gain all the same.
bool IsChanceOfHarm(PowerUpType kind)
{
    return kind == SubtractFail || kind == SubtractDeviceError;
}

// Fractions of these kinds become whole percents without their sign: a stored -0.05 for
// SubtractFail reads 5. Other kinds pass through unchanged and keep their sign.
float GetDisplayPowerUpNum(PowerUpType kind, float amount)
{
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
    // These kinds start from 100, so a sum of 20 for AddHappy reads 120. The times and amounts
    // below come from the rules, and a kind that is not listed starts from 0, so that its sum
    // stands alone.
    switch (kind)
    {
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
        // An idle department is counted with the fixed treatment time, any other with the cure and
        // the diagnosis together.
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
        // Relies on the trash table having a row 1. The cast drops a fraction.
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
        return 0;
    }
}

// What a department reaches with the given sum of bonuses.
float Reached(DepartmentType department, PowerUpType kind, float sum)
{
    // For the four pay kinds the sum is left out, because GetDepartmentPayMoney already has the
    // bonuses in it and adding the sum would count them twice. For the others the sum goes on top
    // of the default: with a CD_admit of 10 and a sum of -2 the line reads 8.
    return IsPay(kind) ? DepartmentDataMgr::GetInstance().GetDepartmentPayMoney(department)
                       : GetDisplayPowerUpNum(kind, sum) + float(SetDefaultNum(kind, department));
}

// The sign is written by hand and the number without one. A gain of -2 on a time reads minus 2,
// while -0.05 on a chance of harm reads plus 5, since less harm is an improvement. The colour is
// green either way.
std::string Gain(PowerUpType kind, float gain)
{
    std::string text = gain > 0 || IsChanceOfHarm(kind) ? "<color=#00ff00>+" : "<color=#00ff00>-";
    text += PowerUpMgr::Written(GetDisplayPowerUpNum(kind, std::abs(gain))) + PowerUpMgr::GetPowerUpUnitName(kind);
    return text + "</color>";
}

// Zero for a kind that is not in the list, so a bonus that first appears at the next level counts
// in full as a gain.
float AmountOf(PowerUpType kind, const std::vector<PowerUpData>& bonuses)
{
    const auto found = std::ranges::find(bonuses, kind, &PowerUpData::PowerUpType);
    return found == bonuses.end() ? 0 : found->DataNum;
}
} // namespace

// Meant to run once for a page, before the two Update methods, which go through the lines made
// here. A second run would append the same lines again.
void UIFurnitureLevelUp::RegisterBonuses()
{
    struct Panel
    {
        std::vector<BonusLine>& lines;
        size_t count;
        std::string path, miniIcon;
        std::vector<PowerUpData> (UIFurnitureLevelUp::*bonuses)() const;
    };
    // The two panels differ in where the small icon hangs: directly under the line, or under its
    // main icon.
    for (const Panel& panel : {Panel{m_curDepartPowers, DepartmentLines, "node/top_bg/depart_power/power0", "/miniicon",
                                   &UIFurnitureLevelUp::DepartmentBonuses},
             Panel{
                 m_curFurPowers, ItemLines, "node/top_bg/node_power/power0", "/icon/miniicon", &UIFurnitureLevelUp::ItemBonuses}})
        for (size_t i = 0; i < panel.count; ++i)
        {
            // The nodes are numbered from 1 behind a fixed zero, so index 0 becomes power01. This
            // holds up to nine lines.
            const std::string path = panel.path + std::to_string(i + 1);
            panel.lines.push_back({gameObject->Find(path), RegistCompent<Image>(path + "/icon"),
                RegistCompent<Image>(path + panel.miniIcon), RegistCompent<Label>(path + "/num")});
            // The handler takes copies of the node and of the method pointer. The line may move
            // when the next push_back grows the vector, and the panel is gone once the loop ends.
            RegistBtnAndClick(
                path,
                [this, i, button = panel.lines.back().node, bonuses = panel.bonuses](const std::string&)
                {
                    // Asked anew at each tap, from the same method that fills the lines, so index
                    // i means the bonus shown for the department and row chosen at that moment.
                    // The size check covers lines without a bonus.
                    const std::vector<PowerUpData> shown = (this->*bonuses)();
                    if (i < shown.size())
                        UISkillTips::Explain(*button, PowerUpMgr::GetPowerUpDesc(shown[i].PowerUpType));
                },
                false);
        }
}

void UIFurnitureLevelUp::ShowBonus(const BonusLine& line, PowerUpType kind, const std::string& text)
{
    const auto miniIcon = PowerUpMgr::GetPowerUpMiniIcon(kind);
    line.node->SetActive(true);
    line.icon->SetSprite(PowerUpMgr::GetPowerUpIcon(kind));
    line.miniIcon->SetSprite(miniIcon);
    // Lines are used again for other kinds, so the small icon has to be switched both off and on.
    line.miniIcon->Object().SetActive(miniIcon != nullptr);
    line.text->SetText(text);
}

// ---- Of the department ----------------------------------------------------------------------------------------------------

std::vector<PowerUpData> UIFurnitureLevelUp::DepartmentBonuses() const
{
    std::vector<PowerUpData> bonuses = PowerUpMgr::GetInstance().GetDepartmentAllPowerUp(m_departType);
    // Lowest priority number first, and equal ones keep the order they came in. A kind without a
    // config row counts as 0: priorities 2, none and 1 come out as none, 1, 2.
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

    // With both flags set the amounts are what the next level adds by itself, so they serve as
    // gains directly. UpdatePowerUpInfo has to subtract instead.
    const std::vector<PowerUpData> bonuses = DepartmentBonuses(), gains = SelectedBonuses(true, true);
    for (size_t i = 0; i < m_curDepartPowers.size(); ++i)
    {
        const BonusLine& line = m_curDepartPowers[i];
        // Hidden first and shown again by ShowBonus, so nothing is left over from a department
        // with more bonuses.
        line.node->SetActive(false);
        if (i >= bonuses.size())
            continue;
        const auto [kind, sum] = bonuses[i];
        const std::string reached = PowerUpMgr::Written(Reached(m_departType, kind, sum));
        const float gain = AmountOf(kind, gains);
        // Gain ends with the unit, so the unit is written here only when there is no gain. A gain
        // of a kind the department has no bonus of yet gets no line here.
        ShowBonus(line, kind, reached + (gain != 0 ? Gain(kind, gain) : PowerUpMgr::GetPowerUpUnitName(kind)));
    }
}

// ---- Of the chosen row ----------------------------------------------------------------------------------------------------

std::vector<PowerUpData> UIFurnitureLevelUp::SelectedBonuses(bool nextLevel, bool onlyNextLevel) const
{
    const auto& bonuses = PowerUpMgr::GetInstance();
    const auto& [type, role, staff, furniture] = m_uiFurLevelUpData;
    // A furniture of -1 marks a row of staff. Furniture is looked up by its type, not by this id.
    return furniture == -1 ? bonuses.GetStaffPowerUpData(m_departType, staff, nextLevel, onlyNextLevel)
                           : bonuses.GetFurniturePowerUp(m_departType, type, nextLevel, onlyNextLevel);
}

// After the next level; at the last one what there is.
std::vector<PowerUpData> UIFurnitureLevelUp::ItemBonuses() const
{
    const std::vector<PowerUpData> next = SelectedBonuses(true);
    return next.empty() ? SelectedBonuses(false) : next;
}

void UIFurnitureLevelUp::UpdatePowerUpInfo()
{
    constexpr float SmallestGain = 0.001f;
    // At the last level both lists are the same, so each gain is 0 and no green text appears.
    const std::vector<PowerUpData> now = SelectedBonuses(false), next = ItemBonuses();
    for (size_t i = 0; i < m_curFurPowers.size(); ++i)
    {
        const BonusLine& line = m_curFurPowers[i];
        line.node->SetActive(false);
        if (i >= next.size())
            continue;
        const PowerUpType kind = next[i].PowerUpType;
        // Matched by kind and not by index, as the two lists may differ. With 0.10 now and 0.15
        // next the gain is 0.05.
        const float gain = PowerUpMgr::Rounded(next[i].DataNum - AmountOf(kind, now));
        // The subtraction can leave a tiny remainder in floats, which must not show up as a gain.
        const bool isGain = std::abs(gain) > SmallestGain;
        // The total of the whole department, not the share of this row; only the green part is
        // about the row.
        const float reached = Reached(m_departType, kind, PowerUpMgr::GetInstance().GetDepartmentPowerUp(m_departType, kind));
        // AddAllCureSpeed has no default, so before the first such bonus the total is 0 and the
        // gain is written alone.
        const std::string before = isGain && kind == AddAllCureSpeed && PowerUpMgr::Rounded(reached) == 0
                                       ? ""
                                       : PowerUpMgr::Written(reached) + PowerUpMgr::GetPowerUpUnitName(kind);
        ShowBonus(line, kind, before + (isGain ? Gain(kind, gain) : ""));
    }
}
