/*
 * Runs the collection book: three tabs over a scrolling page, with lists of patient and department
 * cards. Tabs and page changes both end in SetIllustrateType, which keeps the two in step. Cards
 * hold only an index and an id, and ask IllustrateMgr at each update whether they are collected or
 * new. A click on a collected card opens its details, drops its id from the new ones and sends an
 * event that redraws the open book.
 */
#include "progression/collection/UIIllustrate.h"

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "core/LanguageMgr.h"
#include "core/ResourceMgr.h"
#include "data/PatientConfig.h"
#include "engine/ui/Widgets.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "progression/RedDotMgr.h"
#include "progression/collection/UIIllustrateDetails.h"
#include "roles/RoleConfigDataMgr.h"
#include "ui/ButtonCtrl.h"
#include "ui/PromptText.h"
#include "ui/ScrollPage.h"
#include "ui/UIManager.h"
#include "ui/VerticalScrollMove.h"

static const NamedPage<UIIllustrate> page;

namespace
{
constexpr float DefaultHeigh = 120, SelectHeigh = 160; // of a tab

// Those that are open first.
std::vector<DepartmentType> SortedDepartments()
{
    DepartmentDataMgr& departments = DepartmentDataMgr::GetInstance();
    std::vector<DepartmentType> all = departments.GetAllDepartmentTypes();
    // False sorts before true, so open departments lead, and within each group the enum value
    // decides. With 2 and 5 open and 1 closed the order is 2, 5, 1.
    std::ranges::sort(all, {}, [&](DepartmentType type) { return std::pair(!departments.GetDepartmentUnlock(type), type); });
    return all;
}
} // namespace

// ---- The book ---------------------------------------------------------------------------------------------------------------

void UIIllustrate::RegisterComponents()
{
    UIBase::RegisterComponents();
    m_scrollPage = RegistCompent<ScrollPage>("bgImage/scroll_page");
    m_scrollPage->PageChangeAction = [this] { SetIllustrateType(IllustrateType(m_scrollPage->GetCurrentPageIndex())); };
    m_PatientList = RegistCompent<VerticalScrollMove>("bgImage/scroll_page/Viewport/Content/achieve_scroll");
    // The department list is a copy of the patient list, placed under the same parent, so the
    // patient list has to be registered first.
    m_DepartmentList = m_PatientList->Object().Clone(m_PatientList->Object().Parent()).Get<VerticalScrollMove>();
    // The names must stand in the order of IllustrateType, because the position serves as array
    // index, page number and enum value alike. Each callback captures its own copy of tab.
    for (size_t tab = 0; const char* name : {"btn_Patient", "btn_Staff", "btn_Department"})
    {
        tabs[tab] = RegistBtnAndClick(
            std::string("bgImage/title/") + name, [this, tab](const std::string&) { SetIllustrateType(IllustrateType(tab)); });
        ++tab;
    }
}

void UIIllustrate::RegisterEvents()
{
    EventBus::Register(GameEvent::UpdateRedDotState, this, &UIIllustrate::OnUpdateRedDotState);
}

void UIIllustrate::OnFirstShow()
{
    UIBase::OnFirstShow();
    // The lists are filled once, on the first show; later updates only redraw the cards.
    m_PatientList->InitListData<IllustratePatientCell>(RoleConfigDataMgr::GetInstance().GetAbnormalPatientConfigCount());
    m_DepartmentList->InitListData<IllustrateDepartmentCell>(int(SortedDepartments().size()));
}

void UIIllustrate::Refresh()
{
    UIBase::Refresh();
    UpdateLists();
    // Null holds only until a tab has been chosen, so a book opened again keeps the tab it was
    // left on.
    if (illustrateType == IllustrateType::Null)
        SetIllustrateType(IllustrateType::Patient);
}

void UIIllustrate::SetIllustrateType(IllustrateType type)
{
    illustrateType = type;
    m_scrollPage->ChangePage(int(type));
    for (size_t tab = 0; tab < tabs.size(); ++tab)
    {
        const bool isChosen = IllustrateType(tab) == type;
        // The chosen tab cannot be clicked again and stands taller, 160 against 120; its width is
        // left alone.
        tabs[tab]->SetInteractable(!isChosen);
        UiRect& rect = *tabs[tab]->Get<UiRect>();
        rect.SetSize({rect.Size().x, isChosen ? SelectHeigh : DefaultHeigh});
    }
}

// The lists never grow, so they stay where the reader has scrolled them.
void UIIllustrate::UpdateLists()
{
    // The patients are sorted anew before the redraw, because cards fetch their id by index from
    // that order.
    RoleConfigDataMgr::GetInstance().ResortAbnormalPatientList();
    m_PatientList->UpdateAllShow();
    m_DepartmentList->UpdateAllShow();
    for (size_t tab = 0; tab < tabs.size(); ++tab)
        tabs[tab]->Object().Find("img_dot")->SetActive(
            IllustrateMgr::GetInstance().ContainsIllustrateTypeRedDot(IllustrateType(tab)));
}

void UIIllustrate::OnUpdateRedDotState(const Payload& payload)
{
    // A closed book ignores the event, as Refresh updates the lists anyway. An event without a
    // kind yields Unkonwn and is ignored too.
    if (IsOpen() && payload.Get(0, RedDotType::Unkonwn) == RedDotType::Illustrate)
        UpdateLists();
}

// ---- A patient's card -------------------------------------------------------------------------------------------------------

void IllustratePatientCell::Init(SceneObject& go)
{
    ItemCell::Init(go);
    m_icon = GetCompent<Image>("img_icon");
    m_txtDesc = GetCompent<Label>("txt_desc");
    m_redDot = go.Find("img_dot");
    lockIcon = go.Find("img_unlock");
    ButtonCtrl::GetInstance().RegistBtnAndClick(&go, "btn_item", Owned(this, [this](const std::string&) { OnBtnClickMe(); }));
}

void IllustratePatientCell::updateItem(int index)
{
    // The base comes first, because UpdateItemCell takes no index and reads m_index instead.
    ItemCell::updateItem(index);
    UpdateItemCell();
}

void IllustratePatientCell::UpdateItemCell()
{
    // Show reads configID to choose between name and hint, so it has to be set before that call.
    configID = RoleConfigDataMgr::GetInstance().GetAbnormalPatientConfigID(m_index);
    const Config::PatientCell& row = *Config::PatientConfig::getInstace().getCell(configID);
    Show(ResourceMgr::GetInstance().LoadSprite(AtlasType::roles, row.icon), row.name);
}

void IllustratePatientCell::Show(std::shared_ptr<const SpriteData> picture, const std::string& name)
{
    IllustrateMgr& book = IllustrateMgr::GetInstance();
    const bool isCollected = book.IsHaveIllustrate(configID);
    // The picture is set before its native size is taken, since that size comes from the picture.
    m_icon->SetSprite(std::move(picture));
    m_icon->SetNativeSize();
    TextExtension::SetText(m_txtDesc.Get(), isCollected ? name : "h_tip04");
    m_txtDesc->colour = Styles::ColourOf(isCollected ? "ink" : "ink3");
    // The object named img_unlock marks what is not collected yet, so it is hidden once the card
    // is.
    lockIcon->SetActive(!isCollected);
    m_redDot->SetActive(std::ranges::count(book.NewIllustrateIdList(), CSUtils::Str2Int(configID)) > 0);
}

void IllustratePatientCell::OnBtnClickMe()
{
    IllustrateMgr& book = IllustrateMgr::GetInstance();
    const int id = CSUtils::Str2Int(configID);
    // A card that is not collected gives only a short prompt; no details open and no dot changes.
    if (!book.IsHaveIllustrate(id))
        return PromptText::CreatePromptText("h_tip02");
    OpenUIIllustrateDetails();
    // The id is removed before the event goes out, because the book and the red dot on its button
    // both recount from that list. Sent earlier, the event would leave the dot lit.
    book.RemoveIllustrateDot(id);
    Send<GameEvent::UpdateRedDotState>(RedDotType::Illustrate, id, false);
}

void IllustratePatientCell::OpenUIIllustrateDetails()
{
    IllustrateMgr::GetInstance().ShowPatientDetails(configID);
}

// ---- A department's card ----------------------------------------------------------------------------------------------------

void IllustrateDepartmentCell::UpdateItemCell()
{
    // The order is worked out anew for each card, so after a department opens the same index can
    // show another one. An index past the end makes at() throw.
    const Config::DepartmentCell* const row =
        DepartmentDataMgr::GetInstance().GetDepartmentCell(SortedDepartments().at(size_t(m_index)));
    // The sorted list gives a row but not its key, so the key is searched for in the table; the
    // base class needs it for the collected check and the dot.
    configID = CSUtils::GetFirstIdWithValue(Config::DepartmentConfig::getInstace().AllData, row);
    Show(ResourceMgr::GetInstance().LoadSprite(AtlasType::furniture, row->img), row->name);
}

void IllustrateDepartmentCell::OpenUIIllustrateDetails()
{
    const Config::DepartmentCell& row = *Config::DepartmentConfig::getInstace().getCell(configID);
    // The picture is passed along and the role stays Unkonwn, as a department has no role.
    UIManager::GetInstance().ShowPage<UIIllustrateDepartmentDetails>(IllustrateInfo{row.name, row.desc, row.img, configID});
}
