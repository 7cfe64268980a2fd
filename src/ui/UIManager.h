// Opens and closes all pages, keeps them in their layers, dims what lies behind them, and stops the scene behind full pages.
#pragma once

#include "base/TypeName.h"
#include "core/Singleton.h"
#include "ui/UIBase.h"

class RootCanvas;
class UIBgLayer;

// The root of the interface: one object for each layer, and one that takes all touches while the game is busy.
class UIRoot : public Component
{
public:
    SceneObject* Layer(PageType type) const { return Object().Find(NameOf(type)); }
    SceneObject& Locking() const { return *Object().Find("Locking"); }
    void OnCreate() override;
};

class UIManager : public Singleton<UIManager>
{
public:
    void Init() override;

    // Data is any value; the callback comes when the page is shown, before its opening animation has ended. Lost while the page's
    // template is on its way. Only pages that are needed at once are made in the call.
    template <class T> void ShowPage(EventValue pageData = {}, UIBase::Shown callback = {}, bool async = true)
    {
        ShowPage(std::string(TypeName<T>()), std::move(pageData), std::move(callback), async);
    }
    UIBase* ShowPage(const std::string& name, EventValue pageData = {}, UIBase::Shown callback = {}, bool async = true);

    // Does nothing, and never calls back, unless the page is open.
    template <class T> void Close() { Close(std::string(TypeName<T>())); }
    void Close(const std::string& name, UIBase::Closed callback = {});
    void CloseAllPages(); // but for those that belong to the scene, and the tutorial's
    void CloseTopPage();  // as by its own button, where a finger could press that
    void OnQuit();        // tells all pages

    template <class T> T* GetPage() const { return dynamic_cast<T*>(GetPage(std::string(TypeName<T>()))); }
    UIBase* GetPage(const std::string& name) const;
    template <class T> bool IsActive() const { return IsActive(std::string(TypeName<T>())); }
    bool IsActive(const std::string& name) const;
    bool IsAnyPageActive(PageType type) const;
    UIBase* GetMaxSortingOrder(PageType type, const UIBase* without = nullptr) const; // the highest open page
    static int GetShowPageMaxOrder(PageType type);                                    // its number, or 0
    SceneObject* GetWidget(const std::string& page, const std::string& widget) const;
    bool IsSceneCovered() const; // a full page lies over the hospital, or is about to
    void AddPage(UIBase& page);  // the first one of a name stays
    void DeletePage(const std::string& name);

    static void LockUI(bool isLock); // a switch, not a counter
    static bool IsLocking();
    static bool IsTouchedUI() { return Pointer::IsOverInterface(); }

    void AttachTopResGroup(const std::string& pageName);
    void DetachTopResGrop(const std::string& pageName);
    void ShowBgLayer(UIBase& page, UIBase::Closed callback = {});
    void HideBgLayer(UIBase& page, UIBase::Closed callback = {});

    UIRoot& GetUiRoot() const { return *m_uIRoot; }
    RootCanvas& GetCanvas() const;
    Vec2 GetUISize() const;

private:
    template <class T> friend struct NamedPage;
    using Make = UIBase* (*)();
    static OrderedMap<std::string, Make>& Classes();

    void CreatUIRoot();
    UIBase* Create(const std::string& name);
    void ShowStep(UIBase& page, EventValue pageData, UIBase::Shown callback);
    void FreezeOrFreeScene();
    void TellAllPages(const std::string& about, void (UIBase::*hook)());
    void OnSwitchLanguage(const Payload&);
    void OnUISetSortOrder(const Payload& payload);

    OrderedMap<std::string, UIBase*> m_allPages; // never freed: what they listen to may call them until the process ends
    OrderedMap<std::string, UIBgLayer*> m_bgLayers;
    inline static Ref<UIRoot> m_uIRoot;
};

// Makes a page known by its class's name.
template <class T> struct NamedPage
{
    NamedPage()
    {
        UIManager::Classes().Set(std::string(TypeName<T>()), []() -> UIBase* { return new T; });
    }
};
