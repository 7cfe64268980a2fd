// A lesson: its steps in order, where their targets are, and what happens between them.
#pragma once

#include "tutorial/GuideStep.h"

#include <memory>
#include <vector>

class SceneObject;

// A lesson makes itself known by:
//     static const KnownLesson<WelcomeGuideHandler> welcome;
class BaseGuideHandler
{
public:
    virtual ~BaseGuideHandler() = default;
    GuideType Type() const { return m_type; }

    int GetCurrentGuideStep() const { return m_curGuideStep; }
    const GuideStepData* GetStepData(int step) const; // none before the first and after the last
    const GuideStepData* GetCurrentGuideStepData() const { return GetStepData(m_curGuideStep); }
    const GuideStepData* GetNextGuideStepData() const { return GetStepData(m_curGuideStep + 1); }
    const GuideStepData* GetPreGuideStepData() const { return GetStepData(m_curGuideStep - 1); }
    bool IsGuideFinished() const { return m_guideFinished || !GetNextGuideStepData(); }

    // ---- For GuideMgr; a lesson overrides what it needs -----------------------------------------------------------------------
    void Init(); // before every start; the steps are made once
    virtual void StartGuide();
    void StartNextGuideStep();
    virtual void OnFinishGuideStep(int step); // Mia and her finger leave
    virtual void EndGuide();
    virtual SceneObject* GetSceneGuideObject(const GuideStepData& step); // departments by their name, else the guide item
    SceneObject* GetUIGuideWidget(const GuideStepData& step);

    using Make = std::unique_ptr<BaseGuideHandler> (*)();
    static std::vector<Make>& Known();

protected:
    explicit BaseGuideHandler(GuideType type) : m_type(type) {}

    virtual void InitGuideSteps() = 0;
    virtual void OnStartGuideStep(int /*step*/) {}
    virtual SceneObject* GetNormalUIWidget(const std::string& uiName, const std::string& widget);
    SceneObject* GetDynamicUIWidget(const GuideStepData& step) const;
    void SkipNextStep() { ++m_curGuideStep; } // from the end of a step that goes on at once

    void RegisterTalkGuideStep(std::string talk, std::string roleAction, bool isUpRole, bool bgLayer, bool autoNext);
    void RegisterUIGuideStep(std::string uiname, std::string widget, bool isUpRole, GuideMaskType maskType, Direction fingerDir,
        std::string talking, std::string roleAction, bool leftTalkRole, bool autoNext, GuideCompleteType completeType,
        bool isArrowFinger);
    void RegisterDynamicUIGuideStep(std::string uiname, std::string widget, bool isUpRole, GuideMaskType maskType,
        Direction fingerDir, std::string talking, std::string roleAction, bool leftTalkRole, bool autoNext);
    void RegisterSceneGuideStep(GuideObjType objType, std::string objName, bool isUpRole, GuideMaskType maskType,
        Direction fingerDir, std::string talking, std::string roleAction, bool autoNext, GuideCompleteType completeType,
        bool isArrowFinger);

private:
    GuideStepData& AddStep(std::string talking, std::string roleAction, bool isUpRole, bool autoNext);
    void StartGuideStep(const GuideStepData& step);
    void ShowSceneGuide(const GuideStepData& step);

    GuideType m_type;
    std::vector<GuideStepData> m_guideSteps;
    int m_curGuideStep = 0;
    bool m_inited = false, m_guideFinished = false;
};

template <class Lesson> struct KnownLesson
{
    KnownLesson()
    {
        BaseGuideHandler::Known().push_back([]() -> std::unique_ptr<BaseGuideHandler> { return std::make_unique<Lesson>(); });
    }
};
