// A toy made of shapes: a person, a piece of furniture, a car. Its joints are rows of a pose, not objects.
#pragma once

#include "engine/render/Drawable.h"

#include <memory>
#include <string>
#include <vector>

class Motion;     // what its animator lets it do
struct ModelData; // shapes and joints as the asset file describes them, shared by all that look alike

// Laid over a model in place of its own colours; shared, so that all that wear it change together.
struct Look
{
    std::string name;
    Colour colour{1, 1, 1, 0}; // alpha: how much of it is mixed in; selected furniture pulses from 0 to 0.25 of white
    float transparency = 0;    // 0: solid
    bool wholeModel = false;   // true: one colour for all shapes, a pale one of its department
    bool hasRing = false;      // a ring in the department's colour lies round its footprint

    static std::shared_ptr<Look> Load(const std::string& path); // "Material/BuyFurniture"; the same for all who ask
};

class Model : public Drawable
{
public:
    Model();
    ~Model() override;

    // A person, a model or a prop of the shapes file, found by the rules for names ("shugui_02" is shugui at level 2).
    // False, and a report, when nothing fits; then nothing is drawn.
    bool Show(const std::string& name);
    const std::string& Shown() const { return shown; }
    void SetLevel(int newLevel); // what has been bought so far, 1 to 12
    int Level() const { return level; }
    void SetAccent(const std::string& colour); // a name of the palette: the colour of the department
    const std::string& Accent() const { return accent; }
    void SetStretch(Vec3 factors); // decoration alone

    void DropIn(float delay = 0);  // seconds; seen from then on, falls, and bounces. In drawing alone: it stands where it stands
    void SetVisible(bool visible); // apart from the object's activity
    bool IsVisible() const { return visible; }
    // Parts that have a switch of their own: "body", "extras" (what an illness adds), a drawn group such as "Head".
    void SetPartVisible(std::string_view part, bool shows);
    // The child switches and scales what hangs on a joint: a large head and a small one.
    void AddGroup(SceneObject& child, std::string_view joint);
    void SetLook(std::shared_ptr<const Look> newLook); // none: its own colours; shapes that are shadows keep theirs

    // An object that follows a joint, by its path from the model ("Bip001/Bip001 Pelvis/..."); made on first demand. It follows
    // the clip only where the clip moves that joint, else it keeps what the game wrote. Paths without a joint resolve, too.
    SceneObject& Joint(std::string_view path);

    Box Bounds() const; // in local units, at rest, with what its level has added and the height of a big head
    Vec2 Footprint() const;
    const ModelData* Data() const; // none until it shows something

    void CopyFrom(const Component& original, const CloneMap& copies) override;

    // The pose is worked out at most once a frame, and only when it is drawn or asked for.
    void Collect(ShapeList& shapes, Vec3 toEye) override;
    uint64_t ShapesVersion() override;
    Vec4 Reach() const override;
    bool StandsStill() const override; // what has no clips

private:
    friend class Animator;
    struct State;
    void DressAgain();
    void SetMotion(std::shared_ptr<const Motion> motion);
    void MarkMoved(); // the motion has gone on
    std::string shown, accent;
    int level = 1;
    bool visible = true;
    std::unique_ptr<State> state;
};

// A toy spectacle of small shapes: sparkles, smoke, coins. Starts afresh each time it becomes active.
class Effect : public Drawable
{
public:
    bool Show(const std::string& name);
    void Play();
    void Stop(); // nothing new begins, what is there comes to its end
    void SetSpeed(float speed);
    float Stands() const; // seconds until whoever took it gives it back; 0: for ever

    void OnEnable() override;
    void CopyFrom(const Component& original, const CloneMap& copies) override;
    void Collect(ShapeList& shapes, Vec3 toEye) override;
    uint64_t ShapesVersion() override;
    Vec4 Reach() const override;

    ~Effect() override;
    Effect();

private:
    struct State;
    std::unique_ptr<State> state;
};
