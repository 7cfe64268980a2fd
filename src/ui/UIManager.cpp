/*
 * Creates pages by name on first use, keeps them in m_allPages and shows the same object again
 * later. ShowPage finds or makes the page, loads its template and hands over to ShowStep; Close
 * plays the hiding animation and then hides it. Both also drive the page's dimmer in m_bgLayers
 * and end in FreezeOrFreeScene, which opens or closes the still picture of the scene. Init has to
 * run before pages are shown, since it creates the root that holds the layers.
 */
#include "ui/UIManager.h"

#include "core/GameEvent.h"
#include "core/ResourceMgr.h"
#include "engine/assets/Assets.h"
#include "engine/device/Window.h"
#include "engine/ui/Dropdown.h"
#include "services/CrashlyticsMgr.h"
#include "ui/TopBar.h"
#include "ui/UIBgLayer.h"
#include "ui/UISkillTips.h"

#include <sstream>

namespace
{
constexpr int LockingOrder = 7000;            // above every layer, pointing fingers included
constexpr int AfterAllThatMayShowPages = 300; // in the late phase
constexpr const char* FrozenScene = "UICameraRenderTexture";
constexpr const char* LoadingPage = "UILoading"; // shown while there is no scene to freeze

// Walks the layout depth first and only reports; it changes nothing. A node with "Image, Button"
// is checked for "Image" and then "Button", because std::ws skips the blank after the comma.
void ReportUnknownComponents(const std::string& page, const Json& node)
{
    std::istringstream names(node["component"].Or(""));
    for (std::string name; std::getline(names >> std::ws, name, ',');)
        if (!ComponentClass::Find(name))
            Errors::Report("no class for the component " + name + " of " + page + "/" + node["name"].Or("") + ", left out");
    for (const Json& child : node["children"].Elements())
        ReportUnknownComponents(page, child);
}
} // namespace

// ---- The root -------------------------------------------------------------------------------------------------------------

void UIRoot::OnCreate()
{
    // The number of a PageType is also the sorting order of its layer, so changing the enum's
    // values restacks the interface. A type without an object in the root is skipped.
    for (const auto& [type, name] : MembersOf(PageType{}))
        if (SceneObject* layer = Layer(type))
            layer->GetOrAdd<Canvas>().SetOrder(int(type));
    Locking().GetOrAdd<Canvas>().SetOrder(LockingOrder);
}

void UIManager::Init()
{
    // Comes first, because the late timer below is owned by the root.
    CreatUIRoot();
    Timers::Late(AfterAllThatMayShowPages, Owner(m_uIRoot), UIView::UpdateAll);
    Window::ListenToBack([this] { CloseTopPage(); });
    EventBus::Register(GameEvent::SwitchLanguage, this, &UIManager::OnSwitchLanguage);
    EventBus::Register(UIEvent::UISetSortOrder, this, &UIManager::OnUISetSortOrder);
}

void UIManager::CreatUIRoot()
{
    SceneObject* const root = ResourceMgr::GetInstance().LoadPrefabFromRes("UIRoot");
    root->SetParent(nullptr);
    World::Keep(*root); // the loading page stays while the scene behind it changes
    root->SetPosition({-9999, 0, 0});
    m_uIRoot = root->GetOrAdd<UIRoot>();
}

RootCanvas& UIManager::GetCanvas() const
{
    return *m_uIRoot->Get<RootCanvas>();
}

Vec2 UIManager::GetUISize() const
{
    return m_uIRoot->Get<UiRect>()->Size();
}

void UIManager::LockUI(bool isLock)
{
    // Before the root exists, locking does nothing and IsLocking answers false.
    if (m_uIRoot)
        m_uIRoot->Locking().SetActive(isLock);
}

bool UIManager::IsLocking()
{
    return m_uIRoot && m_uIRoot->Locking().IsActiveSelf();
}

// ---- Opening --------------------------------------------------------------------------------------------------------------

OrderedMap<std::string, UIManager::Make>& UIManager::Classes()
{
    // Built on first use: the NamedPage objects of other source files register during static
    // initialisation, whose order across files is not fixed.
    static OrderedMap<std::string, Make> all;
    return all;
}

// Makes the page object and lists it before its template is loaded. A second ShowPage in the
// meantime therefore finds this page instead of making another.
UIBase* UIManager::Create(const std::string& name)
{
    const Make* make = Classes().Find(name);
    const Json& layout = Assets::Document("pages.json")["pages"][name];
    // A page without a class works as a bare UIBase; it is reported only if it has a layout that
    // is not marked plain.
    if (!make && !layout.IsNull() && !layout["plain"].Or(false))
        Errors::Report("no class for the page " + name + ", showing its bare layout");
    ReportUnknownComponents(name, layout["root"]);
    UIBase* const page = make ? (*make)() : new UIBase;
    page->Name(name);
    AddPage(*page);
    return page;
}

void UIManager::AddPage(UIBase& page)
{
    if (!m_allPages.Add(page.GetPageName(), &page))
        Errors::Report(page.GetPageName() + " 已存在");
}

// Returns the page only if this call created it and async is false. A page that was already known
// is shown again, but the result is still nullptr.
UIBase* UIManager::ShowPage(const std::string& name, EventValue pageData, UIBase::Shown callback, bool async)
{
    CrashlyticsMgr::GetInstance().ShowPage(name);
    if (UIBase* page = GetPage(name))
    {
        ShowStep(*page, std::move(pageData), std::move(callback));
        return nullptr;
    }
    // A name with neither class nor template stops here, before Create would list a page for it.
    if (!Classes().Contains(name) && !Templates::Find(PagePath::UiPage + name)) // which has reported it
        return nullptr;
    UIBase* const page = Create(name);
    // Holds its own copies of data and callback, since an asynchronous load may run it after
    // ShowPage has returned. The page must be given its root by Init before ShowStep, which turns
    // away pages without one.
    const auto bind = [=, this, data = std::move(pageData), call = std::move(callback)](SceneObject& root)
    {
        page->Init(root);
        ShowStep(*page, data, call);
    };
    if (async)
        ResourceMgr::GetInstance().LoadPrefabFromResObservable(page->GetAssetPath(), bind);
    else if (SceneObject* root = ResourceMgr::GetInstance().LoadPrefabFromRes(page->GetAssetPath()))
        bind(*root);
    return async ? nullptr : page;
}

void UIManager::ShowStep(UIBase& page, EventValue pageData, UIBase::Shown callback)
{
    // The template is still on its way; the page will be shown with the data of the call that
    // started the load.
    if (!page.Root())
        return;
    Errors::Note("page shown: " + page.GetPageName());
    page.Show(std::move(pageData), std::move(callback));
    if (page.IsBgShadeInOut())
        ShowBgLayer(page);
    // Has to follow Show, because the check asks whether the page is open.
    FreezeOrFreeScene();
}

// ---- Closing --------------------------------------------------------------------------------------------------------------

void UIManager::Close(const std::string& name, UIBase::Closed callback)
{
    UIBase* const page = GetPage(name);
    if (!page || !page->IsActive())
        return;
    // Starts together with the page's own closing animation, so both fade at the same time.
    if (page->IsBgShadeInOut())
        HideBgLayer(*page);
    // The page is hidden, and the caller told, only when the animation reports its end.
    page->HideTween(
        [page, callback = std::move(callback)]
        {
            page->Hide();
            Errors::Note("page closed: " + page->GetPageName());
            if (callback)
                callback();
        });
    // Does not wait in the callback above, so the scene is checked without regard to the
    // animation's end.
    FreezeOrFreeScene();
}

void UIManager::CloseAllPages()
{
    std::vector<UIBase*> open; // closing one may open another
    for (const auto& [name, page] : m_allPages)
        open.push_back(page);
    for (UIBase* page : open)
        if (const PageType type = page->GetPageType();
            type != PageType::Scene && type != PageType::Holding && type != PageType::Guide)
            Close(page->GetPageName());
}

// One press of the back key closes one thing: an open dropdown first, then the skill tips, then
// the highest page. That page is not closed directly; its way-out button is clicked, so whatever
// the button does besides closing happens too.
void UIManager::CloseTopPage()
{
    if (Dropdown::CloseOpen())
        return;
    if (IsActive<UISkillTips>()) // it has no button: any touch ends it
        return Close<UISkillTips>();
    const UIBase* top = nullptr;
    // With equal orders the page later in the list wins: of 10, 20 and 20 it is the last. The top
    // bar is left out, as it is attached to other pages.
    for (const auto& [name, page] : m_allPages)
        if (page->IsActive() && name != TopBar::PageName && (!top || page->GetSortingOrder() >= top->GetSortingOrder()))
            top = page;
    SceneObject* const wayOut = top ? top->GetWidget(top->WayOut()) : nullptr;
    Button* const button = wayOut ? wayOut->Get<Button>() : nullptr;
    if (!button)
        return;
    // The mean of two opposite corners is the button's middle: (100, 40) and (180, 80) give (140,
    // 60). What lies under that point decides whether the click goes through.
    const auto corners = wayOut->Get<UiRect>()->WorldCorners();
    const SceneObject* hit = Pointer::HitAt(GetCanvas().ToPixels((corners[0] + corners[2]) / 2.f));
    if (hit && hit->IsBelow(*wayOut)) // else a lesson or a camera on its way keeps the player from it
        button->Click();
}

void UIManager::DeletePage(const std::string& name)
{
    // Only takes the page off the list. The object is not freed, and its dimmer stays in
    // m_bgLayers for the next page of that name.
    if (!m_allPages.Remove(name))
        Errors::Report(name + " 不存在");
}

// ---- What is open ---------------------------------------------------------------------------------------------------------

UIBase* UIManager::GetPage(const std::string& name) const
{
    UIBase* const* found = m_allPages.Find(name);
    return found ? *found : nullptr;
}

bool UIManager::IsActive(const std::string& name) const
{
    const UIBase* page = GetPage(name);
    return page && page->IsActive();
}

bool UIManager::IsAnyPageActive(PageType type) const
{
    return GetMaxSortingOrder(type) != nullptr;
}

// Looks at active pages of one type only. With equal orders the first in the list stays, unlike in
// CloseTopPage; without lets a caller leave one page out of the comparison.
UIBase* UIManager::GetMaxSortingOrder(PageType type, const UIBase* without) const
{
    UIBase* highest = nullptr;
    for (const auto& [name, page] : m_allPages)
        if (page->GetPageType() == type && page != without && page->IsActive() &&
            (!highest || page->GetSortingOrder() > highest->GetSortingOrder()))
            highest = page;
    return highest;
}

int UIManager::GetShowPageMaxOrder(PageType type)
{
    const UIBase* highest = GetInstance().GetMaxSortingOrder(type);
    // Never below 0: a highest page at -5 gives 0, the same as no page at all.
    return highest ? std::max(highest->GetSortingOrder(), 0) : 0;
}

SceneObject* UIManager::GetWidget(const std::string& page, const std::string& widget) const
{
    const UIBase* found = GetPage(page);
    return found ? found->GetWidget(widget) : nullptr;
}

// ---- What belongs to a page -----------------------------------------------------------------------------------------------

void UIManager::AttachTopResGroup(const std::string& pageName)
{
    // The bar is attached in the callback because it may have to be loaded first. The cast to a
    // reference throws if the page of that name is not a TopBar.
    ShowPage(TopBar::PageName, {}, [pageName](UIBase& page) { dynamic_cast<TopBar&>(page).AttachToPage(pageName); });
}

void UIManager::DetachTopResGrop(const std::string& pageName)
{
    if (auto* bar = dynamic_cast<TopBar*>(GetPage(TopBar::PageName)))
        bar->DetachFromPage(pageName);
}

void UIManager::ShowBgLayer(UIBase& page, UIBase::Closed callback)
{
    // A reference to the slot in the map, so the assignment below stores the new dimmer. If the
    // prefab fails to load, the slot stays null and the next call tries again; readers of
    // m_bgLayers must therefore test the pointer as well.
    UIBgLayer*& layer = m_bgLayers[page.GetPageName()];
    if (!layer)
    {
        SceneObject* const root = ResourceMgr::GetInstance().LoadPrefabFromRes(PagePath::UiPage + std::string("UIBgLayer"));
        if (!root)
            return;
        layer = new UIBgLayer(*root, page.GetPageType());
    }
    layer->Show(std::move(callback));
}

void UIManager::HideBgLayer(UIBase& page, UIBase::Closed callback)
{
    UIBgLayer* const* layer = m_bgLayers.Find(page.GetPageName());
    if (!layer || !*layer)
        return;
    (*layer)->Hide();
    // Called at once, while the dimmer is still fading, whereas ShowBgLayer passes its callback on
    // to the end of the fade. Without a dimmer it is not called.
    if (callback)
        callback();
}

void UIManager::OnUISetSortOrder(const Payload& payload)
{
    // The event carries the page's name and then its new order; if either is absent or of another
    // type, nothing changes.
    const std::string* page = payload.Get<std::string>(0);
    const int* order = payload.Get<int>(1);
    UIBgLayer* const* layer = page && order ? m_bgLayers.Find(*page) : nullptr;
    // Two below the page, so the dimmer stays behind it: a page at 2010 puts it at 2008.
    if (layer && *layer)
        (*layer)->SetOrder(*order - 2);
}

bool UIManager::IsSceneCovered() const
{
    // The still picture must not count as a cover itself, or it would keep itself open; only pages
    // of type Normal count, and of those not the loading page.
    for (const auto& [name, page] : m_allPages)
        if (page->GetPageType() == PageType::Normal && page->IsOpen() && name != LoadingPage)
            return true;
    return false;
}

// What comes too early for the still picture's own page is made good when that page refreshes itself.
void UIManager::FreezeOrFreeScene()
{
    // Showing or closing the still picture leads back here through ShowStep and Close. The IsOpen
    // test ends that round once the picture is open.
    const UIBase* still = GetPage(FrozenScene);
    if (!IsSceneCovered())
        Close(FrozenScene);
    else if (!still || !still->IsOpen())
        ShowPage(FrozenScene);
}

void UIManager::OnSwitchLanguage(const Payload&)
{
    TellAllPages("language", &UIBase::OnLocalize);
}

void UIManager::OnQuit()
{
    TellAllPages("end", &UIBase::OnQuit);
}

void UIManager::TellAllPages(const std::string& about, void (UIBase::*hook)())
{
    // Copied first, because a hook may open or delete pages and so change m_allPages during the
    // walk.
    std::vector<UIBase*> pages;
    for (const auto& [name, page] : m_allPages)
        pages.push_back(page);
    for (UIBase* page : pages)
        Guard(about + " of " + page->GetPageName(), [&] { (page->*hook)(); });
}
