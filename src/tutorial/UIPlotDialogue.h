// Mia and what she says, over the hospital and over every page.
#pragma once

#include "tutorial/GuideStep.h"
#include "ui/UIBase.h"

class GuideMask;
class Image;
class Label;
class TypeWriter;

// The figure who speaks.
class SkeletalTalkRole : public Component
{
public:
    using Completed = std::function<void(const std::string& clip)>;

    void PlayGuideAnimation(std::string name); // once, then she stands and breathes
    void PlayAnimation(const std::string& name, bool loop, Completed onComplete);
    void PlayAnimationOnce(const std::string& name, Completed onComplete) { PlayAnimation(name, false, std::move(onComplete)); }
    void PlayLoopAnimation(const std::string& name) { PlayAnimation(name, true, {}); }
    void SetVisible(bool visible) { Object().SetActive(visible); }

private:
    Completed m_cb;
    int m_talkIndex = 0; // of the way in which she talks next
    bool m_isListening = false;
};

class UIPlotDialogue : public UIBase
{
public:
    bool IsShowingStep() const { return m_step; }
    const GuideMask* Spotlight() const; // none while she only talks
    bool OffersTarget() const;          // there is a spotlight, and a press in it would do something
    void ResetGuideMask();
    void HideGuideMask(); // the step is done
    void StopArrowMovement();

protected:
    void RegisterComponents() override;
    void Refresh() override;
    void OnOpened() override;
    void OnClosed() override;
    void OnTouchUp(SceneObject&) override;

private:
    void ShowGuideDialog();
    void TypeLine(const std::string& key);
    void PlaceSpeaker(const GuideStepData& step);
    void PlaceBox(const GuideStepData& step);
    void PutBox(Vec2 place);
    void FollowTarget();

    Ref<UiRect> m_imgArrow, m_baseNode, m_roleNode;
    Ref<SkeletalTalkRole> m_skeletalRole;
    Ref<Label> m_roleName;
    Ref<TypeWriter> m_typeWriter;
    Ref<GuideMask> m_guideMask;
    Vec2 m_leftRolePos{0};
    float m_roleScale = 1;
    bool m_isLeft = true;
    Vec2 m_lineSize{0}, m_lineRest{0};
    Vec2 m_arrowRest{0}, m_arrowShift{0};
    Tween m_arrowMove;

    const GuideStepData* m_step = nullptr; // until it is done
    Ref<SceneObject> m_target;
};
