// A person of the pages, drawn flat in named parts, who breathes, blinks, talks and shows feelings.
#pragma once

#include "engine/ui/Widgets.h"

class FlatFigure : public Graphic
{
public:
    FlatFigure();

    // A figure of the icons file ("nurse"), or a name under which tables know one ("hushi/hushi_SkeletonData"). Of guests the
    // clip tells who it is. False, and a report, when there is nobody of this name; then the old one stays.
    bool Show(const std::string& name);
    const std::string& Shown() const { return shown; }

    void SetUpPose(); // as it was drawn, at the start of nothing
    void Clear();     // no clip plays; the pose stays
    // From its start. Talking, loving, frightened, angry: the clip's name tells; an unknown one is reported and ends at once.
    // Whoever idles after bad news keeps the corners of the mouth down.
    void Play(const std::string& clip, bool loop);
    void PlayThenIdle(const std::string& first);     // that one once; it takes the place of whoever listened to the ends
    const std::string& Clip() const { return clip; } // the one that plays, or empty
    // Told its name each time a clip ends, every round included. One call; a new one replaces it.
    void ListenToEnds(std::function<void(const std::string& clip)> call) { onEnd = std::move(call); }

    struct Part // turned and scaled about its own middle
    {
        std::string name;
        bool isShown = true;
        Vec2 scale{1};
        float degrees = 0;
    };
    const std::vector<Part>& Parts() const { return parts; } // in the order of the file
    float Stretch() const { return stretch; }                // of its height, from its foot
    float Hop() const { return hop; }                        // of the 400 x 460 that it was drawn in, upwards

    void Advance(float passed); // seconds; for a page that is seen while the game's time stands still
    void OnFrame() override;
    void CopyFrom(const Component& original, const CloneMap& copies) override;

private:
    void Pose();
    void ShowHeart(float share);
    std::string shown, clip;
    std::vector<Part> parts;
    std::vector<bool> drawnHidden; // as the file says
    float stretch = 1, hop = 0;
    float seconds = 0, length = 0, nextBlink = 2;
    bool loops = false, isSad = false;
    std::function<void(const std::string&)> onEnd;
};
