/*
 * Fills the page that offers one closed department, and unlocks it once the player agrees and can
 * pay. Refresh takes the department from the page's data, finds its config cell, and then has
 * three methods write the price, the preview and the bonuses from these two fields. OnBtnOk reads
 * the same fields again when the player taps, so they must still belong to the page on show. The
 * preview stage is started while the page is filled and is stopped in Hide.
 */
#include "hospital/shop/UIUnlockDepartment.h"

#include "core/LanguageMgr.h"
#include "engine/ui/Widgets.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/departments/PowerUpMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "services/CrashlyticsMgr.h"
#include "services/ThirdPartFB.h"
#include "services/ThirdPartTAEventTool.h"
#include "ui/PromptText.h"
#include "ui/UIManager.h"
#include "ui/UISkillTips.h"

static const NamedPage<UIUnlockDepartment> page;

void UIUnlockDepartment::RegisterComponents()
{
    UIBase::RegisterComponents();
    RegistBtnAndClick("bgImage/buttons/btn_ok", [this](const std::string&) { OnBtnOk(); });
    RegistBtnAndClick("bgImage/buttons/btn_cancel", [this](const std::string&) { OnBtnClose(); });
    m_txtTitle = RegistCompent<Label>("bgImage/txt_title");
    m_txtContent = RegistCompent<Label>("bgImage/txt_content");
    m_txtUnlockDesc = RegistCompent<Label>("bgImage/txt_desc");
    m_txtWarning = RegistCompent<Label>("bgImage/txt_warning");
    m_txtMoney = RegistCompent<Label>("bgImage/buttons/btn_ok/money_num");
    m_icon = RegistCompent<Image>("bgImage/img_preview/img_icon");
    m_model = RegistCompent<RawImage>("bgImage/img_preview/img_model");
    // The position in the array gives the name of the node: powers[0] belongs to power01 and
    // powers[1] to power02. The two click handlers below rely on the same order.
    for (BonusLine& line : powers)
    {
        const std::string path = "bgImage/node_power/power0" + std::to_string(&line - powers + 1);
        line.node = gameObject->Find(path);
        line.icon = RegistCompent<Image>(path + "/icon");
        line.text = RegistCompent<Label>(path + "/num");
    }
    RegistBtnAndClick(
        "bgImage/node_power/power01", [this](const std::string&) { OnBtnPower01(); }, false, false, false);
    RegistBtnAndClick(
        "bgImage/node_power/power02", [this](const std::string&) { OnBtnPower02(); }, false, false, false);
}

void UIUnlockDepartment::ShowTips(const BonusLine& line)
{
    // The tip is placed by the line's node, and its text follows from the kind that
    // ShowDepartmentPowerUp stored at the last refresh.
    UISkillTips::Explain(*line.node, PowerUpMgr::GetPowerUpDesc(line.kind));
}

void UIUnlockDepartment::Refresh()
try
{
    UIBase::Refresh();
    const DepartmentType* const department = m_pageData.As<DepartmentType>();
    // Page data of another type, or none, ends as Unkown, so the lookup below decides whether
    // there is anything to show.
    m_departmentType = department ? *department : DepartmentType::Unkown;
    m_departmentCell = DepartmentDataMgr::GetInstance().GetDepartmentCell(m_departmentType);
    // Without a cell the labels keep what they had. OnBtnOk tests the same pointer, so nothing can
    // be bought then.
    if (!m_departmentCell)
        return;
    UpdateUnlockResource();
    ShowDepartmentDetails();
    ShowDepartmentPowerUp();
}
catch (const std::exception& error)
{
    // The department's name goes into the log because the exception alone does not tell which
    // config row was being shown. The rethrow leaves the failure visible to the caller.
    CrashlyticsMgr::GetInstance().LogException(error, "m_departmentType = " + std::string(NameOf(m_departmentType)));
    throw;
}

void UIUnlockDepartment::UpdateUnlockResource()
{
    const bool isSecret = m_departmentType == DepartmentType::GuardRoom; // nobody knows yet what it will cost
    if (isSecret)
        m_txtMoney->SetText("?????");
    else
        TextExtension::SetMoney(m_txtMoney.Get(), m_departmentCell->money);
    SceneObject& button = *gameObject->Find("bgImage/buttons/btn_ok");
    button.Get<Image>()->SetStyle(isSecret ? "btn.stone" : "btn.green");
    button.Find("deco_label")->SetActive(!isSecret);
    button.Find("deco_label_stone")->SetActive(isSecret);
    // The comparison is strict: with a price of 500, a player with 499 gold sees the warning and
    // one with 500 does not. The secret department shows no warning, as that would say something
    // about its price.
    m_txtWarning->Object().SetActive(!isSecret && PlayerMgr::GetInstance().Gold() < m_departmentCell->money);
}

void UIUnlockDepartment::ShowDepartmentDetails()
{
    // The stage answers whether it has something to show for this department. Exactly one of model
    // and icon is then active, and the icon gets its sprite in both cases.
    const bool isOnStage = stage.Show(m_departmentType, *m_model);
    m_model->Object().SetActive(isOnStage);
    m_icon->Object().SetActive(!isOnStage);
    m_icon->SetSprite("furniture", m_departmentCell->img);
    const std::string name = DepartmentDataMgr::GetInstance().GetDepartmentName(m_departmentType);
    TextExtension::SetText(m_txtTitle.Get(), "h_unlockdep_01", name);
    TextExtension::SetText(m_txtContent.Get(), "h_unlockdep_02", name);
    TextExtension::SetText(m_txtUnlockDesc.Get(), m_departmentCell->desc02);
}

void UIUnlockDepartment::ShowDepartmentPowerUp()
{
    const auto& departments = DepartmentDataMgr::GetInstance();
    // Breaks get nothing of what raises the income of every room.
    const bool isForBreaks = m_departmentType == DepartmentType::Lounge;
    // The binding must be a reference: the kinds written here are read later by ShowTips from
    // powers itself, and a copy would lose them.
    auto& [pay, own] = powers;
    pay.kind = PowerUpType::AddDepartmentPay;
    pay.text->SetText(PowerUpMgr::Written(isForBreaks ? departments.GetDepartmentBasicPayMoney(m_departmentType)
                                                      : departments.GetDepartmentPayMoney(m_departmentType)));
    // The config holds the kind as a number. Null means that the department adds nothing by
    // itself, and the whole second line disappears; icon and text are still set, but nobody sees
    // them.
    own.kind = PowerUpType(m_departmentCell->powertype);
    own.node->SetActive(own.kind != PowerUpType::Null);
    own.icon->SetSprite(PowerUpMgr::GetPowerUpIcon(own.kind));
    own.text->SetText(PowerUpMgr::Written(m_departmentCell->powermount));
}

void UIUnlockDepartment::OnBtnOk()
{
    auto& departments = DepartmentMgr::GetInstance();
    PlayerMgr& player = PlayerMgr::GetInstance();
    if (!m_departmentCell || departments.IsDepartmentUnlock(m_departmentType)) // the second tap of two
        return;
    const int money = m_departmentCell->money, diamond = m_departmentCell->diamond;
    // This comes before the look at the purse, so a department whose price is shown as question
    // marks cannot be bought, however rich the player is.
    if (m_departmentType == DepartmentType::GuardRoom)
        return PromptText::CreatePromptText("h_tip01");
    if (player.Gold() < money || player.Diamond() < diamond)
        return PromptText::CreatePromptText("h_unlockdep_04");
    // Both balances have been compared with the price by now, so neither currency is taken unless
    // the other can be paid too. Payment and unlocking stay together in this one callback.
    player.InOneSave(
        [&]
        {
            player.ConsumeGold(money, false);
            player.ConsumeDiamond(diamond);
            departments.SetDepartmentUnlock(m_departmentType);
        });
    // The events are sent after the unlock, so refused or repeated taps, which return earlier, are
    // not counted.
    const std::string name(NameOf(m_departmentType));
    ThirdPartTAEventTool::GetInstance().UnlockDepartEvent(name);
    ThirdPartFB::UnlockDepartEvent(name);
    CloseMe();
}

void UIUnlockDepartment::Hide()
{
    UIBase::Hide();
    stage.Hide();
}
