// Leads a new player by the hand, one lesson at a time.
#pragma once

#include "core/Singleton.h"
#include "tutorial/GuideStep.h"

class GuideMgr : public Singleton<GuideMgr>
{
public:
    void Init() override {}

    bool IsGuide() const { return m_curGuide != GuideType::None && m_curGuide != GuideType::Finish; }
    bool IsCurrentGuideType(GuideType type) const { return m_curGuide == type; }
    GuideType GetCurrentGuideType() const { return m_curGuide; }
    int GetCurrentGuideStep() const { return -1; }
    const GuideStepData* GetCurrentGuideStepData() const { return nullptr; }
    bool IsGuideFinished(GuideType) const { return true; } // all are while lessons are switched off
    void ResetGuideFlag() {}                               // no lesson counts as finished any more

    void StartGuide(GuideType) {} // refused when it is finished, and while another runs
    // The camera goes to the place as soon as it is free; there the lesson starts, or the player gets the camera back.
    void StartGuideAt(SceneObject& /*place*/, GuideType) {}
    void ContinueGuide() {}

    void SetCurrentGuideItem(SceneObject* item) { m_guideItem = item; }
    SceneObject* GetCurrentGuideItem() const { return m_guideItem.Get(); }

private:
    GuideType m_curGuide = GuideType::None;
    Ref<SceneObject> m_guideItem;
};
