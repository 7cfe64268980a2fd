// The words in which lessons are written, so that a step reads as one line.
#pragma once

#include "core/GameEvent.h"
#include "core/MainCameraCtrl.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "hospital/shop/UIFurnitureLevelUp.h"
#include "tutorial/BaseGuideHandler.h"
#include "tutorial/GuideMgr.h"
#include "ui/UIManager.h"

// Each word below registers one step, and the order of the calls gives the step its number.
// Lessons compare these numbers in OnFinishGuideStep, so a word that registered two steps would
// shift all that follow.
class Script : public BaseGuideHandler
{
protected:
    using BaseGuideHandler::BaseGuideHandler;
    using enum GuideCompleteType;

    // The flags have names because the register functions take several bools in a row: OnLeft and
    // GoesOn are both true, and the compiler would not notice if they changed places.
    static constexpr const char *Talks = "jiangshu", *Beams = "aixin_shuohua", *Frowns = "zhuli_shengqi", *Gasps = "chijing_shuo";
    static constexpr bool AtTop = true, AtBottom = false; // the dialogue
    static constexpr bool OnLeft = true, OnRight = false; // Mia
    static constexpr bool GoesOn = true, Parks = false;   // once the step is done
    static constexpr bool Arrow = true, Hand = false;
    static constexpr const char* Shop = "UIFurnitureLevelUp";

    // ---- Steps ------------------------------------------------------------------------------------------------------------
    void Say(std::string line, const char* mood, bool autoNext = GoesOn, bool isUp = AtBottom)
    {
        // A line without a target: neither an object nor a widget is named, so it suits moments
        // when there is nothing to point at.
        RegisterTalkGuideStep(std::move(line), mood, isUp, false, autoNext);
    }
    // Differs from Tap in how it is completed: TouchAny here, ClickTarget there. The caller also
    // picks arrow or hand, while Tap always has the hand.
    void Show(GuideObjType kind, const char* name, const char* line, const char* mood, bool isArrow, bool autoNext = GoesOn)
    {
        RegisterSceneGuideStep(
            kind, name, AtBottom, GuideMaskType::Circle, Direction::Down, line, mood, autoNext, TouchAny, isArrow);
    }
    // The counterpart of Show for a widget on a page, which must be open when the step needs it.
    // Like Show it is completed by TouchAny, so the widget need not be a button.
    void Explain(const char* page, const char* widget, const char* line, const char* mood, bool isLeft, bool autoNext)
    {
        RegisterUIGuideStep(
            page, widget, AtBottom, GuideMaskType::Rect, Direction::Up, line, mood, isLeft, autoNext, TouchAny, Hand);
    }
    // Name and line are taken by value so that text built at run time, such as the alarm in the
    // lesson on repairs, can be moved into the step.
    void Tap(GuideObjType kind, std::string name, std::string line, const char* mood, bool autoNext)
    {
        RegisterSceneGuideStep(kind, std::move(name), AtBottom, GuideMaskType::Circle, Direction::Down, std::move(line), mood,
            autoNext, ClickTarget, Hand);
    }
    // Always parks: what follows a tap on a room usually depends on what that tap opens, so the
    // lesson must be continued from elsewhere, for example with ContinueGuideAt. The kind
    // Department lets overrides of GetSceneGuideObject leave these steps to the base class.
    void TapRoom(DepartmentType department, std::string line, const char* mood = Talks)
    {
        Tap(GuideObjType::Department, std::string(NameOf(department)), std::move(line), mood, Parks);
    }
    // For real buttons: only TouchButton completes it, and the dialogue is at the top, where
    // Explain has it at the bottom.
    void Press(const char* page, const char* widget, Direction dir, const char* line, bool isLeft, bool autoNext = GoesOn)
    {
        RegisterUIGuideStep(page, widget, AtTop, GuideMaskType::Rect, dir, line, Talks, isLeft, autoNext, TouchButton, Hand);
    }
    // Registered as dynamic, since the row to point at is known only once the shop is open.
    void ChooseInShop(const char* line) // the shop knows which row
    {
        RegisterDynamicUIGuideStep(Shop, "img_bg", AtTop, GuideMaskType::Rect, Direction::Down, line, Talks, OnRight, GoesOn);
    }
    void Buy(const char* line, bool isLeft, bool autoNext = GoesOn) // or upgrade: the two buttons share their place
    {
        Press(Shop, "btn_unlock", Direction::Down, line, isLeft, autoNext);
    }
    void Unlock(const char* line) { Press("UIUnlockDepartment", "btn_ok", Direction::Up, line, OnLeft); }

    // ---- Between them -----------------------------------------------------------------------------------------------------
    // From the end of the step before a purchase: what cannot be paid is neither asked for nor praised.
    void SkipIfTooDear(int steps)
    {
        // A shop that is not open counts as too dear, just like one that cannot sell.
        const auto* const shop = UIManager::GetInstance().GetPage<UIFurnitureLevelUp>();
        if (shop && shop->CanBuy())
            return;
        for (; steps > 0; --steps)
            SkipNextStep();
        // Looks at what comes after the skipped steps. In the lesson on repairs, one skip after
        // step 2 passes Buy, and the next is a spoken line without a page, so the shop closes. If
        // the next step pointed into the shop, it would stay open.
        if (const GuideStepData* const next = GetNextGuideStepData(); !next || next->uiName != Shop)
            UIManager::GetInstance().Close(Shop);
    }
    static GuideMgr& Guide() { return GuideMgr::GetInstance(); }
    static void Grant(int gold) { PlayerMgr::GetInstance().AddGold(gold); }
    // Adds the whole sum and does not fill up to it: with a limit of 2000, a player with 1999 ends
    // with 3999, and one with 2000 keeps 2000.
    static void GrantIfPoorerThan(int gold)
    {
        if (PlayerMgr::GetInstance().Gold() < gold)
            Grant(gold);
    }
    // Does nothing without a controller, so lessons may call it at their end in any case.
    static void RecoverCamera()
    {
        if (MainCameraCtrl* const camera = MainCameraMgr::GetInstance().Controller())
            camera->CameraRecoverState();
    }
    // Carries a null through instead of dereferencing it, so the result of a search can be passed
    // in directly.
    template <class Thing> static SceneObject* ObjectOf(Thing* thing) { return thing ? &thing->Object() : nullptr; }
};

// Mia stays from one line to the next, and her finger until the next step points elsewhere.
class UnbrokenScript : public Script
{
protected:
    using Script::Script;
    // Empty so that the inherited work at the end of a step is left out. A subclass that overrides
    // this must not call Script's version, or it loses just that.
    void OnFinishGuideStep(int) override {}
};
