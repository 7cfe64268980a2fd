// Fingers that show the player where to tap.
#pragma once

#include "core/Singleton.h"
#include "tutorial/GuideStep.h"

class Payload;

// They go by the names of their targets: two targets of one name share a finger.
class GuideFingerMgr : public Singleton<GuideFingerMgr>
{
public:
    void Init() override;

    // It points in this direction, again and again until it is stopped. Nothing changes for a target that has one.
    void ShowFinger(SceneObject* target, Direction dir, bool isUIObj, bool isArrowImg);
    void StopFinger(const SceneObject* target);
    bool StopFinger(const std::string& targetName); // false when it has none
    void StopAllFingers();

    bool IsFingerActive(const SceneObject* target) const { return GetFingerObjByTransform(target); }
    SceneObject* GetFingerObjByTransform(const SceneObject* target) const;
    bool IsOnFinger(const SceneObject* target, Vec2 pixels) const;

private:
    SceneObject& TakeFinger();
    void OnOpenPage(const Payload& payload);

    std::vector<Ref<SceneObject>> m_fingerPool;
    OrderedMap<std::string, Ref<SceneObject>> m_fingerDict;
    int m_index = 0; // in the name of the next one that is made
};
