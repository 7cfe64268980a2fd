/*
 * Runs the page on which a department's furniture and staff are bought and improved. A tap on a
 * list row arrives as the ClickUIFurnitureItem event; its data is kept in m_uiFurLevelUpData, and
 * texts, price, bonuses and camera target are derived from it. Offer turns the row into a price
 * and one visible button, and the visibility of the buttons is what later decides whether a press
 * may buy. A purchase pays, changes the department, redraws the page and sends an update event,
 * which the page itself also hears to report it to analytics. Refresh starts a department afresh,
 * and OnClosed gives back what the page borrowed: camera, flashes, scrolling and prompt position.
 */
#include "hospital/shop/UIFurnitureLevelUp.h"

#include "core/AnimationTools.h"
#include "core/GameEvent.h"
#include "core/GameTool.h"
#include "core/LanguageMgr.h"
#include "core/MainCameraCtrl.h"
#include "core/SoundMgr.h"
#include "engine/animation/Model.h"
#include "engine/ui/Widgets.h"
#include "hospital/GameMgr.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/departments/FurnitureConfigDataMgr.h"
#include "hospital/departments/StaffConfigDataMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "hospital/shop/FurnitureItemCell.h"
#include "hospital/shop/FurnitureItemLevelUPTipMgr.h"
#include "roles/RoleBase.h"
#include "roles/RoleMgr.h"
#include "services/CrashlyticsMgr.h"
#include "services/ThirdPartTAEventTool.h"
#include "tutorial/GuideMgr.h"
#include "ui/PromptText.h"
#include "ui/UIManager.h"
#include "ui/VerticalScrollMove.h"

#include <cmath>

static const NamedPage<UIFurnitureLevelUp> page;

namespace
{
constexpr Vec2 BelowTheScreen{0, -1140};
constexpr float SlideSeconds = 0.2f;

// Whoever has the place that this row is a level of; none while it is empty.
SceneObject* FindStaff(int staffId)
{
    const auto& rows = Config::StaffConfig::getInstace();
    const Config::StaffCell* const place = rows.getCell(staffId);
    if (!place)
        return nullptr;
    // Compared by department and type, not by id, since the levels of a place are separate rows:
    // the id of another level still finds the person. An empty role gives no row and is passed
    // over.
    for (const auto& [id, role] : RoleMgr::GetInstance().GetRoles(RoleType(place->roletype)))
        if (const Config::StaffCell* const own = role ? rows.getCell(role->GetRoleData()->ConfigID) : nullptr;
            own && own->department == place->department && own->type == place->type)
            return &role->Object();
    return nullptr;
}

// New or better: a puff and a hop.
void Celebrate(SceneObject& member)
{
    AnimationTool::PlayDepartmentShowAni(member);
    if (Model* const model = member.GetBelow<Model>())
        model->DropIn();
    FurnitureItemLevelUPTipMgr::GetInstance().Follow(member);
}
} // namespace

void UIFurnitureLevelUp::RegisterComponents()
{
    // The page slides in from this offset below its resting place, so "node" must hold everything
    // that moves along.
    m_uiView->SetSlide(*RegistCompent<UiRect>("node"), BelowTheScreen, SlideSeconds);
    RegistBtnAndClick("node/btn_close", [this](const std::string&) { Leave(); });
    const std::string item = "node/top_bg/item_node/";
    for (auto& [offer, name] : {std::pair(&m_btnUnlock, "btn_unlock"), std::pair(&m_btnUpgrade, "btn_upgrade")})
    {
        offer->price = RegistCompent<Label>(item + name + "/cost/txt_price");
        offer->icon = RegistCompent<Image>(item + name + "/cost/iconbg/costimg");
        offer->button = gameObject->Find(item + name);
        // IsForSale reads these very flags, so hiding both buttons also means that nothing can be
        // bought until Offer shows one.
        offer->button->SetActive(false); // nothing is chosen yet
    }
    RegisterPurchase();
    m_unlockTxt = RegistCompent<Label>(item + "btn_unlock/txt_title");
    m_curItemIcon = RegistCompent<Image>(item + "icon_item");
    m_curItemName = RegistCompent<Label>(item + "item_name");
    m_curItemDesc = RegistCompent<Label>(item + "item_desc");
    m_curItemSkillDesc = RegistCompent<Label>(item + "item_skill_desc");
    m_departIcon = RegistCompent<Image>("node/top_bg/icon_depart");
    m_departName = RegistCompent<Label>("node/top_bg/txt_depName");
    m_ItemList = RegistCompent<VerticalScrollMove>("node/bottom_bg/item_scroll");
    RegisterBonuses();
}

// Anew for each row: a press that has not ended yet was meant for the row before, and is forgotten.
void UIFurnitureLevelUp::RegisterPurchase()
{
    // Both buttons share one handler: the data of the chosen row, not the button pressed, decides
    // what is bought.
    for (const char* button : {"btn_unlock", "btn_upgrade"})
        RegistBtnAndClick(
            std::string("node/top_bg/item_node/") + button, [this](const std::string&) { OnBtnUnLockOrUpgrade(); }, true, false,
            false);
}

void UIFurnitureLevelUp::RegisterEvents()
{
    EventBus::Register(GameEvent::ClickUIFurnitureItem, this, &UIFurnitureLevelUp::OnClickUIFurnitureItem);
    // The page sends this event and the next one itself after a purchase. Their handlers report to
    // analytics and do not redraw, as the buying methods have done that by then.
    EventBus::Register(GameEvent::DepartmentUpdate, this, &UIFurnitureLevelUp::OnDepartmentUpdate);
    EventBus::Register(GameEvent::StaffUpdate, this, &UIFurnitureLevelUp::OnStaffUpdate);
    EventBus::Register(GameEvent::GoldChanged, this, &UIFurnitureLevelUp::OnMoneyChanged);
    EventBus::Register(GameEvent::DiamondChanged, this, &UIFurnitureLevelUp::OnMoneyChanged);
}

// ---- Opening and closing --------------------------------------------------------------------------------------------------

void UIFurnitureLevelUp::Refresh()
{
    UIBase::Refresh();
    // Without a department in the page data the page keeps what it showed before.
    const DepartmentType* const department = m_pageData.As<DepartmentType>();
    if (!department)
        return;
    // Has to come before the assignment below, which forgets the department whose flashes are
    // still on.
    if (*department != m_departType) // tapped while the page was open
        DepartmentMgr::GetInstance().HideAllFlash(m_departType);
    m_departType = *department;
    const bool isBelowMia = GuideMgr::GetInstance().IsGuide(); // for as long as it is open: a lesson that starts closes it
    PromptText::GetInstance().place = isBelowMia ? PromptText::Place::AboveSheet : PromptText::Place::BelowTopBar;
    // No row has this index. If it kept the 0 of the former department, the new department's first
    // row would pass for the one already shown, and OnClickUIFurnitureItem would skip it.
    m_curIndex = -1;
    m_ItemList->RemoveAllItems();
    // One row for each place for staff and one for each type of furniture: 2 places and 5 types
    // make 7 rows, with the staff in the first 2.
    m_ItemList->InitListData<FurnitureItemCell>(
        StaffConfigDataMgr::GetInstance().GetDepartmentAllRoleCount(m_departType) +
        int(FurnitureConfigDataMgr::GetInstance().FurnitureConfigAllTypes(m_departType).size()));
    // With an empty list there is no first cell, the cast gives null and nothing gets chosen.
    if (const auto* first = dynamic_cast<FurnitureItemCell*>(m_ItemList->GetFirstItem()))
        first->SelectItem();
}

void UIFurnitureLevelUp::OnOpened()
{
    UIBase::OnOpened();
    // Undone in OnClosed, so that the next visit without a lesson can scroll again.
    if (GuideMgr::GetInstance().IsGuide()) // the row in the spotlight must stay there
        m_ItemList->EnableScroll(false);
}

void UIFurnitureLevelUp::OnClosed()
{
    m_curIndex = -1;
    // Uses m_departType, which still names the department on show; Refresh replaces it at the next
    // opening.
    DepartmentMgr::GetInstance().HideAllFlash(m_departType);
    m_ItemList->EnableScroll(true);
    PromptText::GetInstance().place = PromptText::Place::Middle;
    // Does nothing while the camera is still on its way; then the callback in LookAt releases it
    // on arrival, because the page is closed by that time.
    ReleaseCamera();
    UIBase::OnClosed();
}

// Not while a lesson points at something here.
void UIFurnitureLevelUp::Leave()
{
    // Serves the close button and a touch outside. CloseAfterLesson calls CloseMe directly, since
    // it must close the page even though the step may name it.
    const GuideStepData* const step = GuideMgr::GetInstance().GetCurrentGuideStepData();
    if (!step || step->uiName != GetPageName())
        CloseMe();
}

// ---- The chosen row -------------------------------------------------------------------------------------------------------

void UIFurnitureLevelUp::OnClickUIFurnitureItem(const Payload& payload)
{
    const int index = payload.Get<int>(0, -1);
    const auto* const chosen = payload.Get<UIFurnitureLevelUpData>(1);
    if (!chosen || !IsOpen()) // nothing that could be bought, or a tap on the page as it slides away
        return;
    // Taken over before the test for the same row: if the chosen row reports itself again with a
    // new level, the next purchase goes by the new ids, though the page is not redrawn.
    m_uiFurLevelUpData = *chosen;
    if (index == m_curIndex)
        return;
    // Set before ShowSelected, as a failure in UpdateStaffInfo writes this index into its report.
    m_curIndex = index;
    RegisterPurchase();
    ShowSelected();
    LookAtSelected();
}

void UIFurnitureLevelUp::ShowSelected()
{
    // -1 marks a row for staff, whose StaffID is then the valid key.
    if (m_uiFurLevelUpData.FurnitureID == -1)
        UpdateStaffInfo(m_uiFurLevelUpData.StaffID);
    else
        UpdateFurnitureInfo(m_uiFurLevelUpData.FurnitureID);
    UpdatePowerUpInfo();
    // Needed for a new row of the same department too, since the green gains beside the
    // department's numbers belong to the chosen row.
    UpdateDepartInfo();
}

// Either button, with what the row costs; none for what cannot get better.
template <class Row> void UIFurnitureLevelUp::Offer(const Row* next, bool isOwned, const char* title)
{
    // At most one button is shown: "unlock" for what is not owned, "upgrade" for what is. Without
    // a next level both vanish, which ends the sale.
    m_btnUnlock.button->SetActive(next && !isOwned);
    m_btnUpgrade.button->SetActive(next && isOwned);
    TextExtension::SetText(m_unlockTxt.Get(), title);
    // At the last level the former price stays in m_unlockMoney, but with both buttons hidden
    // IsForSale turns a purchase down before it is read.
    if (next)
        m_unlockMoney = {int(std::ceil(next->money)), next->diamond};
    UpdatePrices();
}

void UIFurnitureLevelUp::UpdateStaffInfo(int staffId)
try
{
    const auto& staff = StaffConfigDataMgr::GetInstance();
    const Config::StaffCell* const row = Config::StaffConfig::getInstace().getCell(staffId);
    if (!row)
        throw std::logic_error("no such staff row");
    const auto role = RoleType(row->roletype);
    const bool isHired = DepartmentDataMgr::GetInstance().IsUnlockStaff(staffId);
    std::string name = staff.GetJobTitle(role), description = staff.GetJobDesc(role);
    if (isHired) // a person by now
    {
        const auto text = [](const std::string& key) { return LanguageMgr::GetInstance().GetLanguageText(key); };
        // Name and description come from the first level's row, so they stay the same as the
        // person rises; the skill text further down is that of the current level.
        const Config::StaffCell& first = *staff.GetFirstStaffCell(m_departType, role, row->type);
        name = text(first.name) + " · " + text(staff.GetJob(role));
        description = first.desc01;
    }
    SetRowIcon(*m_curItemIcon, *row);
    TextExtension::SetText(m_curItemName.Get(), name);
    TextExtension::SetText(m_curItemDesc.Get(), description);
    TextExtension::SetText(m_curItemSkillDesc.Get(), row->desc02);
    // A place still empty offers the row itself. A hired person offers the level after it, which
    // is null at the last one.
    Offer(isHired ? staff.GetNextLevelStaffCell(staffId) : row, isHired, "h_hire_02");
}
catch (const std::exception& error)
{
    // The message alone would not tell which row failed, so the whole choice goes along, with
    // department and index.
    Json chosen;
    chosen.Set("FurnitureType", m_uiFurLevelUpData.FurnitureType);
    chosen.Set("RoleType", int(m_uiFurLevelUpData.RoleType));
    chosen.Set("StaffID", m_uiFurLevelUpData.StaffID);
    chosen.Set("FurnitureID", m_uiFurLevelUpData.FurnitureID);
    CrashlyticsMgr::GetInstance().LogException(
        error, "staffId = " + std::to_string(staffId) + " m_departType = " + std::string(NameOf(m_departType)) +
                   " index = " + std::to_string(m_curIndex) + " m_uiFurLevelUpData = " + chosen.Write());
    // Passed on, so that the caller stops here: ShowSelected does not go on to bonuses with a
    // half-filled page.
    throw;
}

void UIFurnitureLevelUp::UpdateFurnitureInfo(int furnitureId)
{
    const auto* const row = Config::FurnitureLevelupConfig::getInstace().getCell(furnitureId);
    if (!row)
        throw std::logic_error("no furniture row " + std::to_string(furnitureId) + " for " + std::string(NameOf(m_departType)));
    // Asked by type, not by row id: having the type at whatever level makes this an upgrade.
    const bool isOwned = DepartmentDataMgr::GetInstance().IsHaveDepartmentFurnitureType(m_departType, row->type);
    const auto* const next = isOwned ? FurnitureConfigDataMgr::GetInstance().GetNextLevelCell(furnitureId) : row;
    SetRowIcon(*m_curItemIcon, next ? *next : *row); // what the player would get
    // The texts describe the row passed in, while the icon above already shows the next level if
    // there is one.
    TextExtension::SetText(m_curItemName.Get(), row->name);
    TextExtension::SetText(m_curItemDesc.Get(), row->desc01);
    TextExtension::SetText(m_curItemSkillDesc.Get(), row->desc02);
    Offer(next, isOwned, "h_dec_desc_01");
}

void UIFurnitureLevelUp::LookAtSelected()
{
    auto& departments = DepartmentMgr::GetInstance();
    const int type = m_uiFurLevelUpData.FurnitureType;
    const bool isFurniture = m_uiFurLevelUpData.FurnitureID != -1;
    // Staff, and furniture that has no object in the scene, fall back to the department as a
    // whole.
    SceneObject* target = isFurniture ? departments.GetFurnitureTransform(m_departType, type) : nullptr;
    if (!target)
        target = departments.GetDepartmentTransform(m_departType);
    if (!target)
        return;
    LookAt(*target);
    // Comes before the new flash, or the one of the row chosen before would stay on beside it.
    departments.HideAllFlash(m_departType);
    if (!isFurniture)
    {
        // While the place is empty nobody is found, and the view of the department is all there is
        // to show.
        if (SceneObject* const member = FindStaff(m_uiFurLevelUpData.StaffID))
            FurnitureItemLevelUPTipMgr::GetInstance().Follow(*member);
    }
    else if (DepartmentDataMgr::GetInstance().IsHaveDepartmentFurnitureType(m_departType, type))
        departments.ShowFurnitureLevelUpFlash(m_departType, type);
    else
        departments.ShowBuyFurnitureFlash(m_departType, type);
}

// At the place, for the newcomer may go to work at once, and the camera would follow.
void UIFurnitureLevelUp::LookAtNewcomer(const SceneObject& member)
{
    // Made at the first newcomer and moved for later ones. A fixed point is needed, as the camera
    // would go along with a member who walks off.
    if (!m_newcomerPlace)
        m_newcomerPlace = World::Create("newcomer_place");
    m_newcomerPlace->SetPosition(member.Position());
    LookAt(*m_newcomerPlace);
}

// Nobody waits for the camera: it takes one way at a time, and when it arrives it goes on to what is chosen by then.
void UIFurnitureLevelUp::LookAt(SceneObject& target)
{
    // Noted even if the camera is busy or missing, for the callback below compares it on arrival.
    m_lookTarget = target;
    MainCameraCtrl* const camera = GameMgr::GetInstance().GetMainCameraCtrl();
    if (!camera)
        return;
    const bool wasLocked = UIManager::IsLocking();
    // Keeps the target of this flight by value, while m_lookTarget may change during it. If A is
    // on its way and B and then C are tapped, the arrival finds C instead of A and goes straight
    // to C.
    const auto goOn = [this, camera, seen = m_lookTarget]
    {
        // OnClosed could not release the camera while it had a target, so this makes up for it.
        if (!IsOpen())
            ReleaseCamera();
        else if (!camera->HasLookTarget() && m_lookTarget && m_lookTarget != seen)
            LookAt(*m_lookTarget);
    };
    // The timer belongs to the camera, not to the page, because the release is still due when the
    // page has closed. Waiting a frame lets the camera finish its arrival before HasLookTarget is
    // asked.
    camera->CameraZoomLookAt(target, [camera, goOn] { Timers::NextFrame(Owner(camera), goOn); });
    // Puts the lock back as it was before the zoom, so the player can choose another row during
    // the flight, while a lock held by somebody else stays.
    UIManager::LockUI(wasLocked);
}

void UIFurnitureLevelUp::ReleaseCamera()
{
    // Called on closing and again on arrival; whichever finds the camera without a target does the
    // work.
    MainCameraCtrl* const camera = GameMgr::GetInstance().GetMainCameraCtrl();
    if (camera && !camera->HasLookTarget()) // somebody else has sent it on its way
        camera->CameraRecoverState();
}

void UIFurnitureLevelUp::OnMoneyChanged(const Payload&)
{
    if (IsOpen())
        UpdatePrices();
}

void UIFurnitureLevelUp::UpdatePrices()
{
    // Both buttons get the same price, so it does not matter which one Offer has shown.
    for (const PurchaseButton* offer : {&m_btnUnlock, &m_btnUpgrade})
    {
        TextExtension::SetMoney(offer->price.Get(), m_unlockMoney.Currency(), m_unlockMoney.Amount());
        TextExtension::SetMoneyIcon(offer->icon.Get(), m_unlockMoney.Currency());
    }
}

// ---- Buying ---------------------------------------------------------------------------------------------------------------

bool UIFurnitureLevelUp::IsForSale() const
{
    return m_btnUnlock.button->IsActiveSelf() || m_btnUpgrade.button->IsActiveSelf();
}

bool UIFurnitureLevelUp::CanBuy() const
{
    const PlayerMgr& player = PlayerMgr::GetInstance();
    const bool isInDiamonds = m_unlockMoney.Currency() == MoneyType::Diamond;
    // Having exactly the price is enough: 300 gold buys for 300, 299 does not. An offer with
    // neither money nor diamonds counts as 0 diamonds.
    return IsForSale() && m_unlockMoney.Amount() <= (isInDiamonds ? player.Diamond() : player.Gold());
}

void UIFurnitureLevelUp::OnBtnUnLockOrUpgrade()
{
    // A press can come after the one before it has reached the last level and hidden both buttons.
    if (!IsForSale()) // any more
        return;
    PlayerMgr& player = PlayerMgr::GetInstance();
    const bool isInDiamonds = m_unlockMoney.Currency() == MoneyType::Diamond;
    const int amount = m_unlockMoney.Amount();
    bool isPaid = false;
    // Payment and goods share one save, so neither is stored without the other. The lambda has to
    // run before the call returns, as isPaid is read right after it.
    player.InOneSave(
        [&]
        {
            isPaid = isInDiamonds ? player.ConsumeDiamond(amount) : player.ConsumeGold(amount, true);
            // Rows for furniture carry StaffID -1, so a positive id means staff. Nothing is handed
            // over unless the payment went through.
            if (isPaid)
                m_uiFurLevelUpData.StaffID <= 0 ? UnLockOrUpgradeFurniture() : UnLockOrUpgradeStaff();
        });
    if (SoundMgr* const sounds = SoundMgr::Inst())
        sounds->PlaySound(isPaid ? SoundName::merge_gun : SoundName::button);
    ShakePhone::ShakeLight();
    CloseAfterLesson();
}

void UIFurnitureLevelUp::UnLockOrUpgradeStaff()
{
    // Asked before the hiring, which would make the answer false in either case.
    const bool isNew = !DepartmentDataMgr::GetInstance().IsUnlockStaff(m_uiFurLevelUpData.StaffID);
    // The id that comes back is the row the member has now, and the lines below go by it rather
    // than by the id that was chosen.
    const int hired = DepartmentMgr::GetInstance().DepartmentRoleTypeSetWork(m_departType, m_uiFurLevelUpData.StaffID);
    if (SceneObject* const member = FindStaff(hired))
    {
        Celebrate(*member);
        if (isNew)
            LookAtNewcomer(*member);
    }
    UpdateStaffInfo(hired);
    UpdatePowerUpInfo();
    // Sent once the page shows the new state. OnStaffUpdate reads the id from the second value.
    Send<GameEvent::StaffUpdate>(m_departType, hired);
    ShowSuccess();
}

void UIFurnitureLevelUp::UnLockOrUpgradeFurniture()
{
    // Kept as copies, for the choice may be another one by the next frame, and the timer below
    // compares the two.
    const DepartmentType department = m_departType;
    const int type = m_uiFurLevelUpData.FurnitureType;
    DepartmentMgr::GetInstance().DepartmentBuyDevice(department, type);
    // Read after the purchase: 1 for a new piece, 2 after its first upgrade. The level then leads
    // to the row that the page has to show.
    const int level = DepartmentDataMgr::GetInstance().GetDepartmentFurnitureTypeLevel(department, type);
    UpdateFurnitureInfo(FurnitureConfigDataMgr::GetInstance().GetDepartmentFurnitureLevelupID(department, type, level));
    UpdatePowerUpInfo();
    ShowSuccess();
    // Put off by a frame so that the new piece is in its place before the camera and the flash
    // look for it. Dropped if the page is gone or another row was chosen.
    Timers::NextFrame(Owner(gameObject),
        [this, department, type]
        {
            const bool isStillChosen = department == m_departType && type == m_uiFurLevelUpData.FurnitureType;
            if (IsActive() && isStillChosen)
                LookAtSelected(); // the camera may have been on its way to the old piece
        });
    // The level travels as the third value, by which OnDepartmentUpdate tells a new piece from a
    // better one.
    Send<GameEvent::DepartmentUpdate>(department, type, level);
}

void UIFurnitureLevelUp::ShowSuccess()
{
    UpdateDepartInfo();
    Game::GameTool::PlayScaleAnimale(m_curItemIcon->Object(), 1.15f, 0.08f, 0.12f);
    PromptText::CreatePromptText(FormatText(LanguageMgr::GetInstance().GetLanguageText("h_tip08"),
        {DepartmentDataMgr::GetInstance().GetDepartmentName(m_departType)}));
}

// Whether or not anything was bought.
void UIFurnitureLevelUp::CloseAfterLesson()
{
    const GuideMgr& guide = GuideMgr::GetInstance();
    if (!guide.IsGuide())
        return;
    const int step = guide.GetCurrentGuideStep();
    const GuideType lesson = guide.GetCurrentGuideType();
    // Two lessons go on upon this page: UpgradeDepart until step 5 and RecruitNurse until step 6.
    // During other lessons the first press closes it.
    const bool staysOpen = (lesson == GuideType::UpgradeDepart && step != 5) || (lesson == GuideType::RecruitNurse && step != 6);
    if (!staysOpen)
        CloseMe();
}

void UIFurnitureLevelUp::OnDepartmentUpdate(const Payload& payload)
{
    auto& analytics = ThirdPartTAEventTool::GetInstance();
    // Level 1 means just bought; a higher or absent level counts as an upgrade.
    if (payload.Get<int>(2, 0) == 1)
        analytics.UnlockFurnitureEvent();
    else
        analytics.UpgradeFurnitureEvent();
}

void UIFurnitureLevelUp::OnStaffUpdate(const Payload& payload)
{
    const int id = payload.Get<int>(1, 0);
    const Config::StaffCell* const row = Config::StaffConfig::getInstace().getCell(id);
    auto& analytics = ThirdPartTAEventTool::GetInstance();
    // Like furniture, a member at level 1 is new. An id without a row is reported as an upgrade.
    if (row && row->level == 1)
        analytics.RecruitStaffEvent(std::to_string(id));
    else
        analytics.UpgradeStaffEvent(std::to_string(id));
}

// ---- For lessons ----------------------------------------------------------------------------------------------------------

SceneObject* UIFurnitureLevelUp::GetGuideWidget(GuideType guide, int step)
{
    // The numbers below are fixed positions in the list, so a change in the order of rows or in
    // the number of places for staff would move a lesson's pointer to another cell.
    int row = -1;
    switch (guide)
    {
    case GuideType::UnlockDepartCasualty:
    case GuideType::FixEquipment:
        row = 1;
        break;
    case GuideType::RecruitNurse:
        // The first two steps point at one row and the later ones at another.
        row = step == 0 || step == 1 ? 1 : 5;
        break;
    case GuideType::UpgradeDepart:
    case GuideType::UpgradeReception:
        row = 3;
        break;
    default:
        break;
    }
    const auto* const cell = dynamic_cast<FurnitureItemCell*>(m_ItemList->GetItemByIndex(row));
    // Remembered for GetGuideItemCellName, which therefore speaks of the cell asked for last.
    // Without a cell, -1 wipes out the former one.
    m_guideItemId = cell ? cell->ItemId() : -1;
    return cell ? cell->BgItem() : nullptr;
}

std::string UIFurnitureLevelUp::GetGuideItemCellName() const
{
    const auto* const row = Config::FurnitureLevelupConfig::getInstace().getCell(m_guideItemId);
    return row ? LanguageMgr::GetInstance().GetLanguageText(row->name) : "";
}

const std::string& UIFurnitureLevelUp::GetCurrnetItemName() const
{
    // A reference into the label, not a copy: it follows the text when another row is chosen.
    return m_curItemName->Text();
}
const std::string& UIFurnitureLevelUp::GetCurrnetDepartName() const
{
    return m_departName->Text();
}
