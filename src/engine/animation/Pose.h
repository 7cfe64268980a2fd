// How a model stands at a moment of its clip.
#pragma once

#include "engine/animation/Clips.h"
#include "engine/animation/ModelData.h"

struct JointPlace // measured from its parent
{
    Vec3 position{0};
    Quat turn{1, 0, 0, 0};
    Vec3 size{1};
    Mat4 Matrix() const { return PlaceMatrix(position, turn, size); }
};
using Pose = std::vector<JointPlace>; // one for each joint of a model

Pose RestPose(const ModelData& model);
// Joints that the clip does not move stand as in the pose given.
Pose PoseAt(const ModelData& model, const ClipData* clip, float seconds, const Pose& otherwise);
std::vector<Mat4> JointMatrices(const ModelData& model, const Pose& pose, const Mat4& place);

// What moves a model: its clip, for a moment those that it comes from, and one laid over them.
class Motion
{
public:
    void Start(const ClipData* newClip, bool eases);
    void SetTime(float newSeconds, float passed); // seconds into the clip, and how long ago it was set before
    void SetOverlay(const ClipData* clip);
    void PassOverlay(float passed);

    const ClipData* Playing() const { return clip; }
    float Seconds() const { return seconds; }
    uint32_t Version() const { return version; } // grows whenever the pose changes
    Pose PoseOf(const ModelData& model, const Pose& otherwise) const;

private:
    struct Step // a clip that was left, and how far the pose had turned to it by then
    {
        const ClipData* clip;
        float seconds, share;
    };
    float Share() const; // how far the pose has turned to the clip that plays
    std::vector<Step> left;
    const ClipData *clip = nullptr, *overlay = nullptr;
    float seconds = 0, age = 1, overlaySeconds = 0;
    uint32_t version = 1;
};
