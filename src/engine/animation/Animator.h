// Moves a model by clips. One whole number, "Action", chooses the clip; when a clip ends it says so.
#pragma once

#include "engine/objects/SceneObject.h"

#include <functional>
#include <memory>
#include <string>

struct ClipData;

class Animator : public Component
{
public:
    Animator();
    ~Animator() override;

    // Looked at when the animators' turn comes: 0 now and 1 next frame restarts a clip, two changes in a frame that end at the
    // old value change nothing. -1: no clip.
    void SetAction(int value);
    int Action() const;
    void SetFlag(bool play); // of bursts on pages
    bool Flag() const;
    void SetSpeed(float speed);
    float Speed() const;
    void SetEnabled(bool enabled);
    bool IsEnabled() const;

    // One listener each; a new one replaces it. Told the name and the number of a clip at each of its ends, every round included.
    void ListenToEnds(std::function<void(const std::string& clip, int number)> listener);
    // What a clip says on its way ("100": the hammer hits), besides its end.
    void ListenToEvents(std::function<void(int number)> listener);

    const std::string& Clip() const;  // the one that runs, or empty
    float Seconds() const;            // into it
    bool IsFinished() const;          // a clip that plays once has come to its end
    float LengthOf(int action) const; // in seconds; 0 without such a clip

    void SetClipWithoutAction(const std::string& clip); // plays while "Action" names none of the model's clips

    // A pose laid over in drawing alone, whatever the animator plays ("_Broken"); empty: none.
    void SetOverlay(const std::string& clipEnding);

    void Imitate(const Animator& other); // shows, for this frame, the pose of one that moves the same model

    // The number that a clip reports at its end, by its exact name; the game's table says it. Else 1.
    static void SetEndNumbers(std::function<int(const std::string& clip)> find);

    void OnEnable() override;
    void OnDisable() override;
    void CopyFrom(const Component& original, const CloneMap& copies) override;

    static void UpdateAll(); // called by the frame alone

private:
    struct State;
    void ShowStart();
    void Update();
    void Advance(const ClipData& clip, double step);
    std::unique_ptr<State> state;
};
