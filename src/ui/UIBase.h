// A page of the interface: made when it is first asked for, kept for the whole run, shown and closed by its name.
#pragma once

#include "base/NamedEnum.h"
#include "base/OrderedMap.h"
#include "engine/events/EventBus.h"
#include "engine/time/Tween.h"
#include "engine/ui/Pointer.h"
#include "ui/UIView.h"

#include <functional>
#include <string>

class Button;
enum class GuideType : int;

// The layers, from the back to the front. The number is the order of the first page in a layer.
#define PAGE_TYPES(X)                                                                                                            \
    X(Scene, 1) X(Holding, 1000) X(Normal, 2000) X(Fixed, 3000) X(PopUp, 4000) X(TextTips, 5000) X(Guide, 6000) X(Null, 6001)
NAMED_ENUM(PageType, PAGE_TYPES)

struct PagePath
{
    static constexpr const char* UiPage = "UIPage/";
};

// Derived pages look up their widgets in RegisterComponents, listen to events from RegisterEvents on, and show what is true now
// in Refresh. Layer and habits stand with the page's template in assets/pages.json. A page's name is that of its class:
//     static const NamedPage<UISettings> page;
class UIBase
{
public:
    using Shown = std::function<void(UIBase&)>;
    using Closed = std::function<void()>;
    using Click = std::function<void(const std::string& name)>; // of the button's object

    virtual ~UIBase() = default;
    UIBase(const UIBase&) = delete;
    UIBase& operator=(const UIBase&) = delete;

    // ---- For everybody ----------------------------------------------------------------------------------------------------
    void CloseMe(Closed callback = {});
    void CloseWith(EventValue answer); // takes the place of its data, for whoever hears of the close
    bool IsActive() const;             // seen, not only on its way
    bool IsPlayViewAni() const;
    int GetSortingOrder() const;
    const std::string& GetPageName() const { return m_pageName; }
    PageType GetPageType() const { return m_pageType; }
    std::string GetAssetPath() const { return PagePath::UiPage + m_pageName; }
    bool IsBgShadeInOut() const { return m_bgShadeInOut; }
    void EnableBgShadeInOut(bool enable) { m_bgShadeInOut = enable; }
    bool IsAttachTopResGroup() const { return m_attachResGroup; }
    void HideBgLayer();
    void AddToWidgetsDict(SceneObject& widget);            // so that others find it by its object's name
    SceneObject* GetWidget(const std::string& name) const; // the first one added under that name
    virtual SceneObject* GetGuideWidget(GuideType, int /*step*/) { return nullptr; } // what a lesson points at
    virtual const char* WayOut() const { return "btn_close"; }                       // the button that Escape stands for

    // ---- For UIManager ----------------------------------------------------------------------------------------------------
    void Init(SceneObject& root);
    void Show(EventValue pageData, Shown callback);
    void HideTween(Closed callback);                       // the callback comes before OnClosed
    bool IsOpen() const { return isOpen; }                 // from each show until a close begins
    bool IsClosing() const { return isClosing; }           // from there until it is gone
    SceneObject* Root() const { return gameObject.Get(); } // none until its template has arrived
    virtual void Hide();
    virtual void OnLocalize() {}            // on all pages, open or not
    virtual void OnQuit() { EndClosing(); } // the same, before the last save: what the player is owed is paid now

protected:
    UIBase() = default;

    // ---- To be overridden; call the base too where it does something ------------------------------------------------------
    virtual void RegisterComponents(); // once; the base looks after bgImage/btn_close
    virtual void RegisterEvents() {}   // once, after it
    virtual void OnFirstShow();
    virtual void Refresh() { SetOrder(); } // in the frame after a show; at once when the page is open already
    virtual void UpdateIphoneXAdjust() {}
    virtual void OnOpened();       // after the opening animation
    virtual void OnClosed();       // after the closing one
    virtual void OnUIViewOpened(); // the view has arrived
    virtual void OnUIViewClosed();
    virtual void OnBtnClose() { CloseMe(); }  // bgImage/btn_close
    virtual void Tick() {}                    // each frame while it is seen
    virtual void OnTouchDown(SceneObject&) {} // of what no widget on the page takes itself
    virtual void OnTouchUp(SceneObject&) {}
    virtual void OnLongTouch(SceneObject&) {}
    virtual void OnBeginDrag(const PointerEvent&) {}
    virtual void OnDrag(const PointerEvent&) {}
    virtual void OnEndDrag(const PointerEvent&) {}
    virtual void SetOrder(); // above all open pages of its layer
    virtual void SetParent();

    // ---- Widgets, by their path below the root. None for a path that does not exist ----------------------------------------
    template <class T> T* RegistCompent(const std::string& path)
    {
        SceneObject* found = Registered(path);
        return found ? found->Get<T>() : nullptr;
    }
    template <class T> T* AddCompentInChildren(const std::string& path)
    {
        SceneObject* found = Registered(path);
        return found ? &found->Add<T>() : nullptr;
    }
    Button* RegistBtnAndClick(
        const std::string& path, Click onClick, bool isScaleAnim = true, bool sync = false, bool enableSound = true);
    Button* RegistViewBtnAndClick(const std::string& path, Click onClick); // without a bounce, and no lesson hears of the click

    Ref<SceneObject> gameObject;
    Ref<UiRect> transform;
    Ref<UIView> m_uiView;
    EventValue m_pageData; // of the latest show
    bool m_bgShadeInOut = true, m_bgScaleInOut = true, m_attachResGroup = false;
    bool m_customReadyEvent = false; // UIViewOpened and UIViewClosed follow the view instead of the animation
    PageType m_pageType = PageType::Normal;

private:
    friend class UIManager;
    void Name(const std::string& name); // and its habits
    SceneObject* Registered(const std::string& path);
    SceneObject* CloseButton() const;
    void ShowTween();
    void EndOpening();
    void EndClosing();

    std::string m_pageName;
    OrderedMap<std::string, Ref<SceneObject>> m_widgetsDict;
    bool m_initFinish = false, isOpen = false;
    bool isOpening = false, isClosing = false;
    Tween animation;
    Closed onHidden;
};

// Puts a page or its backdrop into its layer, so that it fills it.
void PlaceInLayer(SceneObject& root, PageType layer);
