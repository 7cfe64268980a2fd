// The lessons by name, and what one step of a lesson shows and waits for.
#pragma once

#include "base/NamedEnum.h"

#include <optional>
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
    Patient, // any person or car
    Trash,   // and coins
    Ghost,
    Stretcher
};

enum class GuideCompleteType : int
{
    TouchAny,
    TouchButton,
    ClickTarget
};

enum class GuideMaskType : int
{
    Rect,
    Circle,
    None
};

enum class Direction : int
{
    None = -1,
    Up,
    Down,
    Left,
    Right
};

struct GuideStepData
{
    std::optional<std::string> uiName; // the page pointed at; empty for a thing of the hospital, none when Mia only talks
    std::optional<std::string> widget;
    GuideObjType objType = GuideObjType::None;
    Direction fingerDir = Direction::None;
    bool IsArrowFinger = false;
    GuideMaskType maskType = GuideMaskType::None;
    GuideCompleteType completeType = GuideCompleteType::TouchAny;
    std::string talking, roleName; // keys of texts
    std::string roleAction;        // Mia's clip
    bool leftTalkRole = false;
    bool bgLayer = false;   // without a spotlight, the hospital is dimmed all the same
    bool isDynamic = false; // the page says which of its widgets is meant
    bool isUpRole = false;  // the dialogue stands at the top
    bool autoNext = false;  // else the next step waits for a page or for the camera

    bool PointsLike(const GuideStepData& other) const { return uiName == other.uiName && widget == other.widget; }
};
