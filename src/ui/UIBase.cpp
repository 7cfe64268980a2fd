/*
 * Carries a page through its life: set up once, then shown and closed again and again, with events
 * telling others about it. Name has to come before Init, which uses the page name and layer. Show
 * and HideTween start the animations, while EndOpening and EndClosing finish them, whether they
 * ran to the end or were cut short. The flags isOpening and isClosing let each of these act just
 * once per round, even when a callback calls back into the page. The view reports separately,
 * through OnUIViewOpened and OnUIViewClosed.
 */
#include "ui/UIBase.h"

#include "core/GameEvent.h"
#include "core/GameTool.h"
#include "engine/assets/Assets.h"
#include "ui/ButtonCtrl.h"
#include "ui/UIManager.h"

using Game::GameTool;

namespace
{
constexpr Vec3 Largest(1.15f, 1.15f, 1); // a page that opens or closes swells a little over its size
constexpr float OffScreen = 50000;
constexpr int OrderStep = 4; // leaves room for a backdrop between two pages
} // namespace

void UIBase::Name(const std::string& name)
{
    m_pageName = name;
    const Json& habits = Assets::Document("pages.json")["pages"][name];
    // A layer that is absent or unknown becomes Null, which PlaceInLayer reports and replaces with
    // Fixed.
    m_pageType = FromName<PageType>(habits["layer"].Or("")).value_or(PageType::Null);
    m_bgShadeInOut = habits["backdrop"].Or(true);
    m_bgScaleInOut = habits["scaleAnimation"].Or(true);
    m_attachResGroup = habits["topBar"].Or(false);
    m_customReadyEvent = habits["customReadyEvent"].Or(false);
}

void UIBase::Init(SceneObject& root)
{
    gameObject = root;
    transform = root.GetOrAdd<UiRect>();
    m_uiView = root.GetOrAdd<UIView>();
    m_uiView->SetCalls([this] { OnUIViewOpened(); }, [this] { OnUIViewClosed(); });
    m_uiView->HideAtOnce();
    SetParent();
    Timers::EveryFrame(Owner(root),
        [this]
        {
            // The timer runs from Init on, so this keeps Tick from running before the first show
            // and during a close.
            if (IsActive() && m_initFinish)
                Tick();
        });
    Guard("widgets of " + m_pageName, [this] { RegisterComponents(); });
    Guard("events of " + m_pageName, [this] { RegisterEvents(); });
}

// ---- Opening and closing --------------------------------------------------------------------------------------------------

bool UIBase::IsActive() const
{
    // The view can still be visible while the closing animation plays; isOpen is false by then.
    return m_uiView && m_uiView->IsVisible() && isOpen;
}

bool UIBase::IsPlayViewAni() const
{
    return m_uiView && m_uiView->IsMoving();
}

void UIBase::OnFirstShow()
{
    PointerListener& ears = gameObject->GetOrAdd<PointerListener>();
    ears.onDown = [this](const PointerEvent&) { OnTouchDown(*gameObject); };
    ears.onUp = [this](const PointerEvent&) { OnTouchUp(*gameObject); };
    ears.onLongPress = [this](const PointerEvent&) { OnLongTouch(*gameObject); };
    ears.onDragBegin = [this](const PointerEvent& event) { OnBeginDrag(event); };
    ears.onDrag = [this](const PointerEvent& event) { OnDrag(event); };
    ears.onDragEnd = [this](const PointerEvent& event) { OnEndDrag(event); };
    UpdateIphoneXAdjust();
    // An override has to call the base: without this flag Tick would not run, and the first-show
    // work would be repeated on the next show.
    m_initFinish = true;
}

void UIBase::Show(EventValue pageData, Shown callback)
{
    EndClosing();
    // Set only after EndClosing, which still sends the old data with the close and may then clear
    // it.
    m_pageData = std::move(pageData);
    // Asked after EndClosing as well, since a callback there may already have shown the page
    // again.
    const bool wasActive = IsActive();
    if (wasActive)
        Refresh();
    else
    {
        if (!m_initFinish)
            OnFirstShow();
        Canvas& canvas = gameObject->GetOrAdd<Canvas>();
        canvas.isUnseen |= !m_uiView->WasSeen(); // what it shows is not true yet
        Timers::NextFrame(Owner(gameObject),
            [this, &canvas]
            {
                canvas.isUnseen = false;
                Refresh();
            });
        m_uiView->Show();
        ShowTween();
    }
    // For a page that was closed, this runs before Refresh, and IsActive is still false inside the
    // callback.
    if (callback)
        Guard("after showing " + m_pageName, [&] { callback(*this); });
    isOpen = true;
}

void UIBase::ShowTween()
{
    EndOpening();
    isOpening = true;
    SceneObject* const closeButton = CloseButton();
    if (closeButton)
    {
        Tweens::Stop(*closeButton); // it may still be leaving
        closeButton->SetLocalScale(Vec3(0));
    }
    // Without the animation OnOpened runs right here, while Show has not returned yet.
    if (!m_bgScaleInOut)
        return EndOpening();
    gameObject->SetLocalScale(Vec3(0, 0, 1));
    gameObject->SetLocalPosition({OffScreen, 0, 0}); // until it has a size to be seen at
    Sequence grow{Owner(gameObject)};
    grow.Then(Tweens::ScaleTo(*gameObject, Largest, 0.12f).SetEase(Ease::InOutSine));
    grow.Then(Tweens::ScaleTo(*gameObject, Vec3(1), 0.16f).SetEase(Ease::InOutSine));
    animation = grow.Start().OnComplete(
        [this, closeButton]
        {
            EndOpening();
            if (closeButton)
                GameTool::PlayScaleAnimale(*closeButton, 1.2f, 0.2f, 0.1f);
        });
}

// Also when a close or another show cuts the animation short: nobody hears of a close who has not heard of the opening.
void UIBase::EndOpening()
{
    if (!isOpening)
        return;
    // Cleared before OnOpened is called: a listener may close the page at once, and HideTween
    // would come back here.
    isOpening = false;
    animation.Stop();
    // An animation that was cut short leaves the page at some size between zero and Largest.
    gameObject->SetLocalScale(Vec3(1));
    Guard("opening " + m_pageName, [this] { OnOpened(); });
}

void UIBase::HideTween(Closed callback)
{
    EndOpening();
    isOpen = false;
    isClosing = true;
    onHidden = std::move(callback);
    // Such a page is completely closed, callback and OnClosed included, before this method
    // returns.
    if (!m_bgScaleInOut)
        return EndClosing();
    Sequence shrink{Owner(gameObject)};
    shrink.Then(Tweens::ScaleTo(*gameObject, Largest, 0.08f).SetEase(Ease::InSine));
    shrink.Then(Tweens::ScaleTo(*gameObject, Vec3(0, 0, 1), 0.17f).SetEase(Ease::InOutSine));
    animation = shrink.Start().OnComplete([this] { EndClosing(); });
    if (SceneObject* closeButton = CloseButton())
        GameTool::PlayScaleAnimale(*closeButton, 0, 0.15f, 0.15f);
}

// A show in the middle of a close, from the close's own callback too, first brings that close to its end.
void UIBase::EndClosing()
{
    if (!isClosing)
        return;
    animation.Stop();
    // Taken out before it is called, so that a show from inside it, which leads back here, does
    // not call it twice.
    if (const Closed callback = std::exchange(onHidden, {}))
        Guard("after closing " + m_pageName, callback);
    // When the callback has shown the page again, that inner call has already ended this close and
    // run OnClosed.
    if (!std::exchange(isClosing, false))
        return;
    Guard("closing " + m_pageName, [this] { OnClosed(); });
    // The data is cleared only after OnClosed, which sends it with ClosePage.
    if (m_bgScaleInOut && !isOpen) // it may have been opened again
        m_pageData = {};
}

void UIBase::Hide()
{
    m_uiView->Hide();
}

void UIBase::CloseMe(Closed callback)
{
    UIManager::GetInstance().Close(m_pageName, std::move(callback));
}

void UIBase::CloseWith(EventValue answer)
{
    // Has to be in place before the close begins, because OnClosed passes on whatever m_pageData
    // holds then.
    m_pageData = std::move(answer);
    CloseMe();
}

void UIBase::HideBgLayer()
{
    UIManager::GetInstance().HideBgLayer(*this);
}

void UIBase::OnOpened()
{
    if (m_attachResGroup)
        UIManager::GetInstance().AttachTopResGroup(m_pageName);
    Send<UIEvent::OpenPage>(m_pageName);
    // UIViewOpened comes from one of two places: here after the animation, or from OnUIViewOpened
    // when m_customReadyEvent is set. The closing event is split the same way.
    if (!m_customReadyEvent)
        Send<UIEvent::UIViewOpened>(m_pageName);
}

void UIBase::OnClosed()
{
    if (m_attachResGroup)
        UIManager::GetInstance().DetachTopResGrop(m_pageName);
    Send<UIEvent::ClosePage>(m_pageName, m_pageData);
    if (!m_customReadyEvent)
        Send<UIEvent::UIViewClosed>(m_pageName);
}

void UIBase::OnUIViewOpened()
{
    // Brings the page back from OffScreen, where ShowTween put it; pages without the scale
    // animation were never moved.
    if (m_bgScaleInOut)
        Timers::EndOfFrame(Owner(gameObject), [this] { gameObject->SetLocalPosition(Vec3(0)); });
    if (m_customReadyEvent)
        Send<UIEvent::UIViewOpened>(m_pageName);
}

void UIBase::OnUIViewClosed()
{
    if (m_customReadyEvent)
        Send<UIEvent::UIViewClosed>(m_pageName);
}

// ---- Place ----------------------------------------------------------------------------------------------------------------

int UIBase::GetSortingOrder() const
{
    const Canvas* canvas = gameObject ? gameObject->Get<Canvas>() : nullptr;
    return canvas ? canvas->Order() : 0;
}

void UIBase::SetOrder()
{
    const UIBase* highest = UIManager::GetInstance().GetMaxSortingOrder(m_pageType, this);
    const int below = highest ? highest->GetSortingOrder() : 0;
    // An order of 0 means there is nothing to stand above. The first page in Normal gets 2000, one
    // opened above it 2004, the next 2008.
    const int order = below ? below + OrderStep : int(m_pageType);
    gameObject->GetOrAdd<Canvas>().SetOrder(order);
    Send<UIEvent::UISetSortOrder>(m_pageName, order);
}

void UIBase::SetParent()
{
    PlaceInLayer(*gameObject, m_pageType);
}

void PlaceInLayer(SceneObject& root, PageType layer)
{
    if (layer == PageType::Null)
    {
        Errors::Report(" pageOrderType = Null");
        layer = PageType::Fixed;
    }
    root.SetParent(UIManager::GetInstance().GetUiRoot().Layer(layer));
    // Scale and stretch are relative to the parent, so they are set after the page has moved into
    // its layer.
    root.SetLocalScale(Vec3(1));
    root.GetOrAdd<UiRect>().Stretch();
    root.SetLayer(Layers::Named("UI"));
}

// ---- Widgets --------------------------------------------------------------------------------------------------------------

SceneObject* UIBase::Registered(const std::string& path)
{
    SceneObject* found = gameObject ? gameObject->Find(path) : nullptr;
    // Entered under the object's own name, not its path, so GetWidget finds it without knowing
    // where on the page it sits.
    if (found)
        AddToWidgetsDict(*found);
    return found;
}

void UIBase::AddToWidgetsDict(SceneObject& widget)
{
    m_widgetsDict.Add(widget.Name(), widget);
}

SceneObject* UIBase::GetWidget(const std::string& name) const
{
    const Ref<SceneObject>* found = m_widgetsDict.Find(name);
    return found ? found->Get() : nullptr;
}

void UIBase::RegisterComponents()
{
    // A page may do without this button. The click goes through the virtual OnBtnClose, so a
    // derived page can change what closing means.
    if (CloseButton())
        RegistBtnAndClick("bgImage/btn_close", [this](const std::string&) { OnBtnClose(); });
}

SceneObject* UIBase::CloseButton() const
{
    return gameObject->Find("bgImage/btn_close");
}

Button* UIBase::RegistBtnAndClick(const std::string& path, Click onClick, bool isScaleAnim, bool sync, bool enableSound)
{
    return ButtonCtrl::GetInstance().RegistBtnAndClick(
        gameObject.Get(), path, std::move(onClick), this, isScaleAnim, sync, enableSound);
}

Button* UIBase::RegistViewBtnAndClick(const std::string& path, Click onClick)
{
    return ButtonCtrl::GetInstance().RegistViewBtnAndClick(gameObject.Get(), path, std::move(onClick), *this);
}
