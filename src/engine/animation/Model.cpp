/*
 * Keeps what a model looks like and turns it into shapes on demand. Show picks the shared data,
 * and DressAgain fetches it anew when level, accent or stretch change. The pose starts from what
 * the game wrote, passes through the motion if there is one, and is cached by version; Collect
 * copies it, applies groups and hidden joints and hands it to a Figure. Objects made by Joint read
 * the same cached pose and write back into kept. A change that alters the drawing must raise
 * changes or show up in Appearance, or ShapesVersion stays the same.
 */
#include "engine/animation/Model.h"

#include "engine/animation/Figure.h"
#include "engine/animation/Glint.h"
#include "engine/animation/ModelLibrary.h"
#include "engine/assets/Assets.h"
#include "engine/objects/World.h"
#include "engine/time/Clock.h"

#include <algorithm>
#include <array>
#include <numbers>

static const NamedComponent<Model> modelClass("Model");

std::shared_ptr<Look> Look::Load(const std::string& path)
{
    static std::unordered_map<std::string, std::shared_ptr<Look>> known;
    // The entry is made before the file is looked at, so a missing look is remembered as null: it
    // is reported once, and later calls return null, too.
    const auto [found, isNew] = known.try_emplace(path);
    if (isNew)
    {
        const Json& look = Assets::Document("shapes.json")["looks"][path];
        if (look.IsNull())
            Errors::Report("asset missing: " + path + ", colours stay as they are");
        else
            found->second = std::make_shared<Look>(Look{.name = path,
                .transparency = look["transparency"].Or(0.f),
                .wholeModel = look["whole"].Or(false),
                .hasRing = look["ring"].Or(false)});
    }
    return found->second;
}

// ---- Dropping in ------------------------------------------------------------------------------------------------------------

namespace
{
constexpr float FallSeconds = 0.1f, BounceSeconds = 0.35f, FallHeight = 0.9f;
constexpr float Landed = FallSeconds + BounceSeconds;

// How it is drawn some seconds after it began to fall: it lands squashed, shoots up too high and settles.
Mat4 Dropping(float seconds)
{
    if (seconds < FallSeconds)
    {
        const float left = 1 - seconds / FallSeconds;
        return glm::translate(Mat4(1), Vec3(0, FallHeight * left, 0));
    }
    // share runs from 0 to 1 over the bounce. The height starts at 0.7, peaks at 1.12 halfway
    // (0.275 s) and ends at 1, so the two halves meet without a jump.
    const float share = (seconds - FallSeconds) / BounceSeconds;
    const float height = share < 0.5f ? glm::mix(0.7f, 1.12f, std::sin(share * std::numbers::pi_v<float>))
                                      : glm::mix(1.12f, 1.f, glm::smoothstep(0.5f, 1.f, share));
    // Width squared times height is 1, which keeps the volume: at height 0.7 the width is about
    // 1.2.
    const float width = 1 / std::sqrt(height);
    return glm::scale(Mat4(1), Vec3(width, height, width));
}
} // namespace

// ---- What a model remembers -----------------------------------------------------------------------------------------------

struct Model::State
{
    // An object that stands where a joint is. What the game writes stays until a clip moves that joint.
    struct JointObject final : Placer
    {
        JointObject(State& state, SceneObject& object, std::string path) : state(state), object(object), path(std::move(path))
        {
            Bind();
            object.SetPlacer(this);
            object.MarkStale();
        }
        ~JointObject() override
        {
            // The object may be gone already; if it lives on, it must not keep a pointer to this
            // placer.
            if (object)
                object->SetPlacer(nullptr);
        }
        void Bind()
        {
            // Without data or a matching path joint stays -1, and Refresh and Written then leave
            // the object to itself.
            joint = -1;
            for (size_t i = 0; state.data && i < state.data->joints->size(); ++i)
                if ((*state.data->joints)[i].path == path)
                    joint = int(i);
        }
        const Quat& Rest() const { return (*state.data->joints)[joint].turn; }
        void Refresh(SceneObject& asked) override
        {
            if (joint < 0)
                return;
            // The pose counts turns from how the model rests as drawn, while the object shows them
            // with the joint's rest turn included. Written divides it out again.
            placed = state.CurrentPose()[joint];
            placed.turn = placed.turn * Rest();
            asked.SetLocalPlace(placed.position, placed.turn, placed.size);
        }
        void Written(SceneObject& written) override
        {
            if (joint < 0)
                return;
            // Only the parts that differ from what Refresh last placed are stored, so writing a
            // position does not freeze a turn that came from a clip.
            JointPlace& kept = state.kept[joint];
            if (written.LocalPosition() != placed.position)
                kept.position = placed.position = written.LocalPosition();
            if (written.LocalTurn() != placed.turn)
                kept.turn = (placed.turn = written.LocalTurn()) * glm::inverse(Rest());
            if (written.LocalScale() != placed.size)
                kept.size = placed.size = written.LocalScale();
            // 0 stands for no valid pose, so the next CurrentPose works it out again; this needs
            // motion versions other than 0.
            state.poseVersion = 0;
            ++state.changes;
        }
        State& state;
        Ref<SceneObject> object;
        std::string path;
        int joint = -1;
        JointPlace placed;
    };

    struct Group
    {
        Ref<SceneObject> child;
        std::string joint;
    };

    // All that decides what is drawn, besides the place: when it is the same, so are the shapes.
    struct Appearance
    {
        uint32_t place = 0, motion = 0, changes = 0;
        float dropping = Landed;
        std::array<float, 6> look{}, groups{};
        bool operator==(const Appearance&) const = default;
    };

    const ModelData* data = nullptr;
    std::string model;
    Vec3 stretch{1};
    std::shared_ptr<const Look> look;
    std::shared_ptr<const Motion> motion;
    Pose kept, pose; // what the game wrote, and how it stands now
    uint32_t poseVersion = 0, changes = 1;
    double dropped = -Landed; // game time at which it began to fall
    bool showsBody = true, showsExtras = true;
    std::vector<std::unique_ptr<JointObject>> joints;
    std::vector<Group> groups;
    Appearance seen;
    uint64_t version = 0;

    // Clamped so that the value rests while nothing visible happens: at -1 while more than a
    // second is left to wait, at Landed after the bounce. A running value would renew the shapes
    // all the time.
    float Dropped() const { return float(std::clamp(Clock::GameTime() - dropped, -1., double(Landed))); } // seconds ago

    const Pose& CurrentPose()
    {
        // Without a motion the version is a constant 1, so kept is copied once and then again only
        // after poseVersion was set to 0.
        const uint32_t now = motion ? motion->Version() : 1;
        if (poseVersion != now)
        {
            pose = motion ? motion->PoseOf(*data, kept) : kept;
            poseVersion = now;
        }
        return pose;
    }
};

Model::Model() : state(std::make_unique<State>()) {}
Model::~Model() = default;

// ---- What it shows --------------------------------------------------------------------------------------------------------

bool Model::Show(const std::string& name)
{
    const ModelLibrary::Kind kind = ModelLibrary::KindOf(name);
    // Another model has other joints; clearing data makes DressAgain start from its rest pose and
    // bind the joint objects anew.
    if (kind.model != state->model)
        state->data = nullptr;
    state->model = kind.model;
    shown = name;
    level = kind.level;
    DressAgain();
    if (!state->data)
        Errors::Report("no model for " + name + ", nothing is drawn");
    return state->data;
}

void Model::DressAgain()
{
    const ModelData* const before = state->data;
    state->data = ModelLibrary::Find(state->model, {level, accent, state->stretch});
    ++state->changes;
    // The component stays when the level drops again, and then draws nothing for want of a star.
    if (state->data && state->data->star)
        Object().GetOrAdd<Glint>();
    // A change of level, accent or stretch keeps what the game wrote and the joint numbers, which
    // relies on the variants of a model sharing one order of joints.
    if (!state->data || before)
        return;
    state->kept = RestPose(*state->data);
    state->poseVersion = 0;
    for (const auto& joint : state->joints)
        joint->Bind();
}

void Model::SetLevel(int newLevel)
{
    level = std::clamp(newLevel, 1, ModelLibrary::Levels);
    DressAgain();
}

void Model::SetAccent(const std::string& colour)
{
    accent = colour;
    DressAgain();
}

void Model::SetStretch(Vec3 factors)
{
    state->stretch = factors;
    DressAgain();
}

void Model::DropIn(float delay)
{
    state->dropped = Clock::GameTime() + delay;
}

void Model::SetVisible(bool newVisible)
{
    visible = newVisible;
    ++state->changes;
}

void Model::SetPartVisible(std::string_view part, bool shows)
{
    ++state->changes;
    if (part == "body")
        state->showsBody = shows;
    else if (part == "extras")
        state->showsExtras = shows;
    else
        for (const State::Group& group : state->groups)
            if (group.child && group.child->Name() == part)
                group.child->SetActive(shows);
}

void Model::SetLook(std::shared_ptr<const Look> newLook)
{
    state->look = std::move(newLook);
    ++state->changes;
}

void Model::AddGroup(SceneObject& child, std::string_view joint)
{
    state->groups.push_back({child, std::string(joint)});
    ++state->changes;
}

Box Model::Bounds() const
{
    const ModelData* const data = state->data;
    if (!data)
        return {};
    float head = state->groups.empty() ? data->headScale : 1;
    for (const State::Group& group : state->groups)
        if (group.child && group.child->IsActiveSelf() && data->JointOf(group.joint) == data->head)
            head = group.child->LocalScale().y;
    if (head <= 1)
        return data->bounds;
    // What lies above the head's pivot grows. With the top at 1.8, the pivot at 130 hundredths and
    // a scale of 1.4, 0.5 * 0.4 = 0.2 is added; moving the middle up by half of that leaves the
    // bottom where it was.
    const float grown = (data->bounds.Max().y - (*data->joints)[size_t(data->head)].pivot.y * Hundredth) * (head - 1);
    return {data->bounds.middle + Vec3(0, grown / 2, 0), data->bounds.size + Vec3(0, grown, 0)};
}
Vec2 Model::Footprint() const
{
    return state->data ? state->data->footprint : Vec2(0);
}
const ModelData* Model::Data() const
{
    return state->data;
}

void Model::CopyFrom(const Component& original, const CloneMap& copies)
{
    const Model& other = static_cast<const Model&>(original);
    const State& from = *other.state;
    accent = other.accent;
    visible = other.visible;
    state->stretch = from.stretch;
    state->look = from.look;
    state->showsBody = from.showsBody;
    state->showsExtras = from.showsExtras;
    state->dropped = from.dropped;
    if (other.shown.empty())
        return;
    // Show takes the level from the name and resets kept to the rest pose, so both are set after
    // it. Accent and stretch come before it, as it dresses with them.
    Show(other.shown);
    SetLevel(other.level);
    state->kept = from.kept;
    // Groups and joints point at objects, so they are tied to the twins in the copy; those without
    // a twin are left out.
    for (const State::Group& group : from.groups)
        if (SceneObject* child = copies.Of(group.child.Get()))
            AddGroup(*child, group.joint);
    for (const auto& joint : from.joints)
        if (SceneObject* twin = copies.Of(joint->object.Get()))
            state->joints.push_back(std::make_unique<State::JointObject>(*state, *twin, joint->path));
}

// ---- Joints ---------------------------------------------------------------------------------------------------------------

SceneObject& Model::Joint(std::string_view path)
{
    for (const auto& joint : state->joints)
        if (joint->path == path && joint->object)
            return *joint->object;
    const size_t cut = path.rfind('/');
    // Missing objects above are made first: "Bip001/Bip001 Pelvis" makes "Bip001" and then its
    // child. For a path without a slash, npos + 1 wraps to 0 and the whole path is the name.
    SceneObject& above = cut == path.npos ? Object() : Joint(path.substr(0, cut));
    SceneObject& made = World::Create(std::string(path.substr(cut + 1)), &above);
    made.SetLayer(Object().GetLayer());
    state->joints.push_back(std::make_unique<State::JointObject>(*state, made, std::string(path)));
    return made;
}

void Model::SetMotion(std::shared_ptr<const Motion> motion)
{
    state->motion = std::move(motion);
    // The new motion may happen to have the version number of the old one, so the cached pose is
    // dropped outright.
    state->poseVersion = 0;
    MarkMoved();
}

void Model::MarkMoved()
{
    for (const auto& joint : state->joints)
        if (joint->object)
            joint->object->MarkStale();
}

// ---- Drawing --------------------------------------------------------------------------------------------------------------

uint64_t Model::ShapesVersion()
{
    State::Appearance now{
        Object().PlaceVersion(), state->motion ? state->motion->Version() : 0, state->changes, state->Dropped(), {}, {}};
    // A look is shared and changes without telling the models that wear it, so its values are
    // compared. The last 1 tells a look of zeros from no look.
    if (const Look* look = state->look.get())
        now.look = {look->colour.r, look->colour.g, look->colour.b, look->colour.a, look->transparency, 1};
    // An inactive group counts as 0, so switching it changes the appearance as scaling does; the
    // array holds the first six groups.
    for (size_t i = 0; i < std::min(state->groups.size(), now.groups.size()); ++i)
        if (const SceneObject* child = state->groups[i].child.Get())
            now.groups[i] = child->IsActive() ? child->LocalScale().x : 0;
    if (now != state->seen)
    {
        state->seen = now;
        ++state->version;
    }
    return state->version;
}

void Model::Collect(ShapeList& shapes, Vec3 toEye)
{
    const ModelData* const data = state->data;
    const float dropped = state->Dropped();
    if (!visible || !data || dropped < 0)
        return;
    // A copy, since the scales below would otherwise pile up in the cached pose.
    Pose pose = state->CurrentPose();
    uint32_t hidden = 0;
    if (state->groups.empty() && data->headScale != 1)
        pose[data->head].size *= data->headScale;
    // Hiding has a loop of its own: when a large and a small head share a joint, the active one
    // must clear the bit whatever their order.
    for (const State::Group& group : state->groups)
        hidden |= 1u << data->JointOf(group.joint);
    for (const State::Group& group : state->groups)
        if (const SceneObject* child = group.child.Get(); child && child->IsActive())
        {
            const int joint = data->JointOf(group.joint);
            pose[joint].size *= child->LocalScale();
            hidden &= ~(1u << joint);
        }
    // Parents stand before their children, so one pass carries a hidden joint down the whole
    // chain. The mask has room for joints 0 to 31.
    for (size_t i = 0; i < pose.size(); ++i)
        if (const int parent = (*data->joints)[i].parent; parent >= 0 && hidden >> parent & 1)
            hidden |= 1u << i;

    const Mat4& place = Object().WorldMatrix();
    // The fall moves the body alone; the ring uses the plain place and stays on the floor.
    const Mat4 body = dropped < Landed ? place * Dropping(dropped) : place;
    Figure figure = Figure::At(*data, std::move(pose), body, state->motion ? state->motion->Playing() : nullptr, toEye);
    figure.look = state->look.get();
    figure.hidden = hidden;
    figure.showsBody = state->showsBody;
    figure.showsExtras = state->showsExtras;
    figure.AddTo(shapes);
    if (state->showsBody && !(state->look && state->look->transparency > 0)) // it would show through
        figure.AddShade(shapes, place);
    if (state->look && state->look->hasRing && data->footprint.x > 0) // what hangs has none
    {
        const Vec2 half = data->footprint * 0.65f + 0.15f;
        shapes[ShapeLayer::Toys].push_back({.place = glm::translate(place, Vec3(data->middle.x, 0.03f, data->middle.y)),
            .size = {half.x, 0.045f, half.y, 0.045f},
            .colour = Vec4(state->look->wholeModel ? data->plain : data->accent, 1),
            .light = {0.4f, 0, 0, 0},
            .kind = Shapes::Ring});
    }
}

bool Model::StandsStill() const
{
    return !state->motion;
}

Vec4 Model::Reach() const
{
    if (!state->data)
        return Vec4(Object().Position(), 0);
    // Half the diagonal would just enclose the resting box; three quarters and 0.2 more leave room
    // for movement. A diagonal of 2 at scale 1 gives a radius of 1.7.
    const Box& box = state->data->bounds;
    const Vec3 scale = Object().WorldScale();
    const float most = std::max({scale.x, scale.y, scale.z}); // clips lift and stretch
    return {Object().ToWorld(box.middle), most * (0.75f * glm::length(box.size) + 0.2f)};
}
