/*
 * Works out how each joint of a model stands and turns that into matrices. PoseAt lays one clip
 * over a given pose; Motion keeps the clips it is leaving and blends them into the one that plays,
 * and PoseOf lays the overlay on last. JointMatrices then chains the joints to their parents.
 * Start, SetTime and the overlay calls change the state and raise the version, while PoseOf only
 * reads it.
 */
#include "engine/animation/Pose.h"

#include <algorithm>

namespace
{
constexpr float EaseSeconds = 0.12f; // from clip to clip, or people twitch
constexpr size_t MostLeft = 3;       // clips that are still remembered meanwhile
} // namespace

Pose RestPose(const ModelData& model)
{
    Pose pose(model.joints->size());
    for (size_t i = 0; i < pose.size(); ++i)
        pose[i].position = (*model.joints)[i].at;
    return pose;
}

Pose PoseAt(const ModelData& model, const ClipData* clip, float seconds, const Pose& otherwise)
{
    Pose pose = otherwise;
    if (!clip)
        return pose;
    const float share = clip->ShareAt(seconds);
    for (size_t i = 0; i < pose.size(); ++i)
    {
        const ModelJoint& joint = (*model.joints)[i];
        if (const ClipData::Track* track = clip->Find(joint.number, ClipData::Turn))
            pose[i].turn = Turn(ClipData::Sample(*track, share));
        // The sampled place is an offset from the joint's own place, whereas a sampled turn or
        // size replaces the old value.
        if (const ClipData::Track* track = clip->Find(joint.number, ClipData::Place))
            pose[i].position = joint.at + ClipData::Sample(*track, share) * Hundredth;
        if (const ClipData::Track* track = clip->Find(joint.number, ClipData::Size))
            pose[i].size = ClipData::Sample(*track, share);
    }
    return pose;
}

std::vector<Mat4> JointMatrices(const ModelData& model, const Pose& pose, const Mat4& place)
{
    std::vector<Mat4> matrices(pose.size());
    for (size_t i = 0; i < pose.size(); ++i)
    {
        // A parent must stand before its children in the list, because its finished matrix is read
        // here.
        const int parent = (*model.joints)[i].parent;
        matrices[i] = (parent < 0 ? place : matrices[parent]) * pose[i].Matrix();
    }
    return matrices;
}

float Motion::Share() const
{
    return std::min(age / EaseSeconds, 1.f);
}

void Motion::Start(const ClipData* newClip, bool eases)
{
    // Once the last easing is over, older steps no longer show, so only the clip being left now is
    // kept, with share 1.
    if (!eases || Share() == 1)
        left.clear();
    if (eases)
        left.push_back({clip, seconds, Share()});
    if (left.size() > MostLeft)
        left.erase(left.begin());
    clip = newClip;
    seconds = 0;
    age = eases ? 0 : EaseSeconds;
    ++version;
}

void Motion::SetTime(float newSeconds, float passed)
{
    // Asked before age grows, so that the call which completes the easing still raises the
    // version.
    const bool isEasing = Share() < 1;
    age += passed;
    if (newSeconds == seconds && !isEasing)
        return;
    seconds = newSeconds;
    ++version;
}

void Motion::SetOverlay(const ClipData* newOverlay)
{
    overlay = newOverlay;
    overlaySeconds = 0;
    ++version;
}

void Motion::PassOverlay(float passed)
{
    if (!overlay)
        return;
    overlaySeconds += passed;
    ++version;
}

Pose Motion::PoseOf(const ModelData& model, const Pose& otherwise) const
{
    const auto turnTo = [](Pose& from, const Pose& to, float share)
    {
        for (size_t i = 0; i < from.size(); ++i)
        {
            from[i].position = glm::mix(from[i].position, to[i].position, share);
            from[i].turn = glm::slerp(from[i].turn, to[i].turn, share); // as rotations, not angle by angle
            from[i].size = glm::mix(from[i].size, to[i].size, share);
        }
    };
    Pose pose = PoseAt(model, clip, seconds, otherwise);
    if (const float share = Share(); share < 1)
    {
        Pose before = otherwise;
        // Replays the steps from oldest to newest. With shares 1 and 0.5 the pose is all of the
        // first clip, then halfway to the second; 0.06 s into the new clip, it goes half the
        // remaining way to that.
        for (const Step& step : left)
            turnTo(before, PoseAt(model, step.clip, step.seconds, otherwise), step.share);
        turnTo(before, pose, share);
        pose = std::move(before);
    }
    return PoseAt(model, overlay, overlaySeconds, pose);
}
