// Leads a new player by the hand, one lesson at a time.
#pragma once

#include "core/Singleton.h"
#include "engine/objects/Owner.h"
#include "tutorial/GuideStep.h"

class BaseGuideHandler;
class Payload;

// A step is either shown, or it is done and the lesson is parked: the next one waits for a page or for the camera.
class GuideMgr : public Singleton<GuideMgr>
{
public:
    void Init() override;

    bool IsGuide() const { return m_curGuide != GuideType::None && m_curGuide != GuideType::Finish; }
    bool IsGuideComing() const { return m_approach.Token() || m_firstCure.Token(); } // the camera leads to it
    bool IsCurrentGuideType(GuideType type) const { return m_curGuide == type; }
    GuideType GetCurrentGuideType() const { return m_curGuide; }
    int GetCurrentGuideStep() const; // -1 without a lesson
    const GuideStepData* GetCurrentGuideStepData() const;
    bool IsGuideFinished(GuideType type) const;        // all are while lessons are switched off
    void ResetGuideFlag();                             // no lesson counts as finished any more
    bool AllowsTapOn(const SceneObject* object) const; // of the hospital: during a lesson, its target alone
    SceneObject* TargetAt(Vec2 pixels) const;          // the thing of the hospital that is lit there, or pointed at from there

    void StartGuide(GuideType type);     // refused when it is finished, and while another runs
    void LeadOnFrom(GuideType finished); // to the lesson that follows it
    void ContinueGuide();
    // The camera goes to the place as soon as it is free. There the lesson starts, or the player gets the camera back.
    void StartGuideAt(SceneObject& place, GuideType type);
    // The same for the next step. Without a place it starts at once.
    void ContinueGuideAt(SceneObject* place, bool isZoomIn = false, bool autoReset = true);

    void SetCurrentGuideItem(SceneObject* item) { m_guideItem = item; }
    SceneObject* GetCurrentGuideItem() const { return m_guideItem.Get(); }

    // ---- For the lessons, their dialogue and its spotlight ------------------------------------------------------------------
    static bool IsSceneObj(GuideObjType type) { return type != GuideObjType::None && type != GuideObjType::UIWidget; }
    static LayerMask GetLayerMask(GuideObjType type); // no layer for what cannot be tapped through the spotlight
    BaseGuideHandler* GetGuideHandler(GuideType type) const;
    BaseGuideHandler* GetCurrentGuideHandler() const { return GetGuideHandler(m_curGuide); }
    const GuideStepData* GetPreGuideStepData() const;
    const GuideStepData* GetNextGuideStepData() const;
    SceneObject* GetGuideWidget(const GuideStepData& step) const;
    SceneObject* GetCurrentGuideTarget() const;
    SceneObject* GetPreGuideTarget() const; // the widget of the step before
    GuideCompleteType GetCurrentGuideStepCompleteType() const;
    bool IsGuideFinished() const; // the running one has no step left
    bool IsParked() const { return m_waitingNextGuide; }
    const Lifetime& Parking() const { return m_parking; } // until the next step starts
    void WarnOfMissingTarget() const;
    void AwaitFirstCure(); // the player only watches, until its lesson starts or it is plain that it will not

private:
    void OnStartGuide(const Payload&);
    void OnEndGuide(const Payload&);
    void OnStartGuideStep(const Payload&);
    void OnEndGuideStep(const Payload&);
    void OnSceneClickUp(const Payload& payload);
    void OnClickBtn(const Payload&);
    void OnClickPlotDialog(const Payload&);
    void OnPageReady(const Payload& payload);
    void OnGuidePatientGetDownWait(const Payload& payload);
    void OnGuideStretcherStartWait(const Payload&);
    void OnCurePatient(const Payload&);
    void OnRemoveGhost(const Payload&);
    const GuideStepData* ShownStep() const { return m_waitingNextGuide ? nullptr : GetCurrentGuideStepData(); }
    void CompleteStep();
    void SetWaitTarget();
    void CheckGuideJump();
    void CountCureAfterUpgradeDepart();

    // ---- There is always a way forward; see GuideMgrWayForward.cpp ------------------------------------------------------------
    void BeginWatch();
    void CloseStrayPages() const;
    void KeepTargetInView() const;
    void LimitParking();
    void AwaitFirstCureFor(float seconds);
    void CancelApproach();

    OrderedMap<GuideType, std::shared_ptr<BaseGuideHandler>> m_guideHandlerDict;
    GuideType m_curGuide = GuideType::None;
    std::string m_watchTarget; // the page that a parked lesson waits for, or the name of the thing
    Ref<SceneObject> m_guideItem;
    bool m_finishUpgradeDepartGuide = false;
    int m_cureCountAfterUpgradeDepartGuide = 0;
    bool m_waitingNextGuide = false;

    Lifetime m_lesson, m_parking;
    Lifetime m_approach; // the camera is on its way to where a lesson shall start
    Lifetime m_firstCure;
};
