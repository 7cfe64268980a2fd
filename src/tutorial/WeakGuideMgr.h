// Points at a button when the player has not known for a while what to do.
#pragma once

#include "core/Singleton.h"
#include "tutorial/GuideStep.h"

class Payload;
enum class MissionType : int;

enum class WeakGuideType : int
{
    Unknown,
    SidePanel,
    Promotion,
    MissionBtn,
    TrophyBtn,
    SpeedUpBtn,
    RandMission
};

class WeakGuideMgr : public Singleton<WeakGuideMgr>
{
public:
    void Init() override;
    void RegisterWeakObject(WeakGuideType type, SceneObject* widget) { m_weakGuideDict.Add(type, widget); } // the first stays

    void PlayWeakGuide(SceneObject* widget, Direction dir);
    void CloseWeakGuide(const SceneObject* widget);
    void CloseWeakGuide(); // all of them, and the count begins anew
    bool IsWeakGuideShow() const;
    // On the page of missions: at a box of this list, if it is the next thing to be taken there.
    void IsShowMissionsBoxGuide(MissionType type, SceneObject* box, const std::string& boxId);

private:
    void UpdateWeakGuideFingers();
    bool IsPlayerIdle() const;
    bool Hint(WeakGuideType type, Direction dir); // false for a widget that is not to be seen
    void OnPlayerActs(const Payload&);

    float m_clickButtonElapse = 0; // idle seconds
    bool m_hasExpandGuide = false; // the side panel was pointed at since the player last did something
    OrderedMap<WeakGuideType, Ref<SceneObject>> m_weakGuideDict;
};
