// Leads a new player by the hand. Until there are lessons to give, none runs and all count as finished.
#pragma once

#include "base/NamedEnum.h"
#include "core/Singleton.h"

#include <string>

// The names are keys of the saved game.
// clang-format off
#define GUIDE_TYPES(X)                                                                                                            \
    X(None, -1) X(WelcomeNew, 0) X(CleanTrash, 1) X(CuredFirstPatient, 2) X(RecruitNurse, 3) X(RandMission, 4)                    \
    X(ClickAwardCar, 5) X(UpgradeReception, 6) X(UnlockDepartCasualty, 7) X(HighRankBuff, 8) X(LowRankDeBuff, 9)                  \
    X(CatchGhost, 10) X(FixEquipment, 11) X(RecruitCleaner, 12) X(UpgradeDepart, 13) X(UnlockDepartFrog, 14)                      \
    X(UnlockDepartWard, 15) X(NewDiseases, 16) X(HidePatient, 17) X(Finish, 999)
// clang-format on
NAMED_ENUM(GuideType, GUIDE_TYPES)

enum class GuideObjType : int
{
    None = -1,
    UIWidget,
    Department,
    Patient,
    Trash,
    Ghost,
    Stretcher
};

struct GuideStepData
{
    std::string uiName; // the page that the step points at
    GuideObjType objType = GuideObjType::None;
};

class GuideMgr : public Singleton<GuideMgr>
{
public:
    void Init() override {}
    bool IsGuide() const { return m_curGuide != GuideType::None && m_curGuide != GuideType::Finish; }
    bool IsCurrentGuideType(GuideType type) const { return m_curGuide == type; }
    GuideType GetCurrentGuideType() const { return m_curGuide; }
    int GetCurrentGuideStep() const { return -1; }
    const GuideStepData* GetCurrentGuideStepData() const { return nullptr; }
    bool IsGuideFinished(GuideType) const { return true; }
    void ContinueGuide() {}
    void StartGuide(GuideType) {}
    void ResetGuideFlag() {} // no lesson counts as finished any more
    void SetCurrentGuideItem(SceneObject* item) { m_guideItem = item; }

private:
    GuideType m_curGuide = GuideType::None;
    Ref<SceneObject> m_guideItem;
};
