/*
 * Builds a department on a small stage and gives the camera's picture of it to a RawImage. Show
 * clears the stage, fetches the machines, reads the places from the icons file and then adds
 * machines, things, people and ground. Machines come first because the names they note in taken
 * keep AddThings from adding the same things again. Clips are repeated through callbacks, which
 * Hide ends before it gives the figures back and destroys the props.
 */
#include "hospital/shop/DepartmentStage.h"

#include "core/AnimationTools.h"
#include "core/ResourceMgr.h"
#include "data/DepartmentConfig.h"
#include "engine/animation/Clips.h"
#include "engine/animation/Model.h"
#include "engine/animation/ModelLibrary.h"
#include "engine/animation/StageCamera.h"
#include "engine/assets/Assets.h"
#include "engine/objects/World.h"
#include "engine/time/Timers.h"
#include "engine/ui/Widgets.h"
#include "hospital/UI3DModelMgr.h"
#include "patients/PatientAnimator.h"
#include "progression/collection/IllustrateMgr.h"
#include "roles/RoleConfigDataMgr.h"
#include "staff/casualty/CasualtyNurse.h"
#include "staff/dean/Dean.h"
#include "staff/dining/Cook.h"

#include <algorithm>

namespace
{
constexpr const char* Replay = "DepartmentStage"; // who listens to the end of a clip
constexpr float PersonSize = 2, WideGround = 1.5f, WideGroundDeep = 0.5f;
constexpr const char* KissingDoctor = "Npc_35";

// A clip that ends begins again; one that goes on by itself does not notice.
void PlayForEver(Animator& animator, int action, std::function<void()> onStart = {})
{
    // The closure keeps a bare reference to the animator, so the callback must be gone before a
    // pooled figure is given back. StopPlaying does that by the same Replay key.
    const auto start = [&animator, action, onStart = std::move(onStart)]
    {
        animator.SetAction(action);
        if (onStart)
            onStart();
    };
    start();
    AnimatorExtend::AddOverCall(animator, Replay, [start](int, const std::string&) { start(); });
}

void StopPlaying(SceneObject* object)
{
    if (Animator* const animator = object ? object->Get<Animator>() : nullptr)
        AnimatorExtend::RemoveOverCall(*animator, Replay);
}

template <class Role> RoleAnimator& Employ(SceneObject& figure, int configId)
{
    // A figure from the pool may still carry the role from an earlier show, so it is added only
    // where it is missing, and Init sets it up anew each time.
    Role& role = figure.GetOrAdd<Role>();
    role.Init(-1, configId, DepartmentType::Unkown); // it works nowhere
    return *role.GetAnimator();
}

// Staff who hold something or have clips of their own are real ones; for the others an animator is enough.
RoleAnimator& Enliven(SceneObject& figure, const Config::IllusDepartRoleCell& row)
{
    switch (RoleType(row.roletype))
    {
    case RoleType::Nurse:
        return Employ<Nurse>(figure, row.role);
    case RoleType::Cook:
        return Employ<Cook>(figure, row.role);
    case RoleType::CasualtyNurse:
        return Employ<CasualtyNurse>(figure, row.role);
    case RoleType::Dean:
        return Employ<Dean>(figure, row.role);
    case RoleType::Patient:
        // Only patients need their department noted; after that they are set up like all the
        // others below.
        figure.GetOrAdd<PatientAnimator>().PatientDepartmentType = DepartmentType(row.type);
        [[fallthrough]];
    default:
        RoleAnimator& animator = figure.GetOrAdd<RoleAnimator>();
        animator.Init(nullptr);
        return animator;
    }
}
} // namespace

bool DepartmentStage::Show(DepartmentType department, RawImage& view)
{
    // This has to come before the machines are fetched, because Hide also hides what UI3DModelMgr
    // shows and would take the new ones away.
    Hide();
    auto& models = UI3DModelMgr::GetInstance();
    machines = models.ShowDepartmentCureDevice3DModel(department);
    const Json& set = Assets::Document("icons.json")["sets"][std::string(NameOf(department))];
    StageCamera* const camera = models.GetStageCamera();
    // The machines fetched above stay listed even when the answer is false, until Hide lets them
    // go.
    if (machines.empty() || set.IsNull() || !camera)
        return false;
    stage = camera->Object();
    camera->fit = set["liveFit"].Or(0.965f); // less where somebody jumps up
    // The repeats that Act starts are bound to this lifetime, so it must begin before the people
    // are added.
    shown.Begin();
    props = World::Create("props", stage.Get());
    const std::string& accent = ModelLibrary::AccentOf(std::string(NameOf(department)));
    const Vec2 size = view.Get<UiRect>()->Size();
    PlaceMachines(set);
    AddThings(set, accent);
    AddPeople(set, department);
    // A view of 800 by 500 is wide, since 800 is more than 750; one of 700 by 500 is not.
    AddGround(set, accent, size.x > 1.5f * size.y);
    // This comes after all the adding, so that it reaches everything that hangs under props by
    // then.
    props->SetLayer(Layers::Named("Role"), true);
    view.picture = camera->PictureOf(size * RootCanvas::Get()->PixelsPerUnit());
    return true;
}

void DepartmentStage::Hide()
{
    // Ending the lifetime first keeps a repeat bound to it from starting an action on a figure
    // that is being given back.
    shown.End();
    for (const Ref<SceneObject>& machine : std::exchange(machines, {}))
        StopPlaying(machine.Get());
    // Figures hang under props, so they must leave for their pools before props is destroyed, or
    // they would go down with it. The list is emptied before the loop runs.
    for (const Ref<SceneObject>& figure : std::exchange(figures, {}))
    {
        StopPlaying(figure.Get());
        // Figures that Enliven made real staff go back through their role; those with just an
        // animator go straight to the pool.
        if (RoleBase* const role = figure->Get<RoleBase>())
            role->Recycle();
        else
            Pools::Return(figure.Get());
    }
    taken.clear();
    if (props)
        props->Destroy();
    UI3DModelMgr::GetInstance().Hide();
}

// Name, place, yaw and size, measured from the middle of the stage.
void DepartmentStage::SetPlace(SceneObject& object, const Json& place, float size) const
{
    // Entry 5 is left to the caller, because it differs: for things it is the size, for bystanders
    // the name of a clip.
    object.SetPosition(stage->ToWorld({place[1].AsFloat(), place[2].AsFloat(), place[3].AsFloat()}));
    object.SetWorldTurn(Turn({0, place[4].AsFloat(), 0}));
    object.SetLocalScale(Vec3(size));
}

void DepartmentStage::PlaceMachines(const Json& set)
{
    for (const Ref<SceneObject>& machine : machines)
    {
        // A machine stays hidden unless the set has a free place for it.
        machine->SetActive(false);
        // The name in the set need only be the beginning of the machine's name: "bed" would fit
        // "bed_3". The first fitting entry wins, since the machine is active from then on. A name
        // is given out once, so a second machine needs an entry with another name.
        for (const Json& thing : set["things"].Elements())
            if (const std::string& name = thing[0].AsText();
                !machine->IsActiveSelf() && machine->Name().starts_with(name) && std::ranges::find(taken, name) == taken.end())
            {
                taken.push_back(name);
                SetPlace(*machine, thing, thing[5].AsFloat());
                machine->SetActive(true);
            }
        if (Animator* const animator = machine->Get<Animator>())
            PlayForEver(*animator, 1,
                [machine]
                {
                    for (Effect* effect : machine->AllBelow<Effect>())
                    {
                        effect->Object().SetActive(false); // it begins anew with each cure
                        effect->Object().SetActive(true);
                    }
                });
    }
}

SceneObject* DepartmentStage::Add(const std::string& path)
{
    // Whatever is made here hangs under props, so Hide removes it without a list of its own.
    const Templates::Make* const make = Templates::Find(path);
    return make ? &(*make)(props.Get()) : nullptr;
}

void DepartmentStage::AddThings(const Json& set, const std::string& accent)
{
    for (const Json& thing : set["things"].Elements())
    {
        const std::string& name = thing[0].AsText();
        // The comparison is by name, not by entry: once a machine has taken a name, every thing of
        // that name is left out. Names without a model in the library are skipped too.
        if (std::ranges::find(taken, name) != taken.end() || ModelLibrary::KindOf(name).model.empty())
            continue;
        if (SceneObject* const added = Add(ResourceMgr::SceneOtherPath + name))
        {
            SetPlace(*added, thing, thing[5].AsFloat());
            added->Get<Model>()->SetAccent(accent);
        }
    }
}

// The department's own figures take the places in their order; the set's people fill those that stay free.
void DepartmentStage::AddPeople(const Json& set, DepartmentType department)
{
    // This is a copy, so dropping the rows without a role leaves the manager's own list alone.
    auto rows = IllustrateMgr::GetInstance().GetIllusDepartRoleCell(department);
    std::erase_if(rows, [](const Config::IllusDepartRoleCell* row) { return row->roletype == 0; });
    size_t next = 0;
    // With two rows and four places, one of them for the kissing doctor, the first two ordinary
    // places get the rows and the last gets a bystander. The doctor's place uses up no row. Rows
    // beyond the number of places are not shown.
    for (const Json& place : set[set.Has("live") ? "live" : "people"].Elements())
        if (place[0].AsText() == KissingDoctor)
            AddCureDoctorRole(place);
        else if (next < rows.size())
            AddDepartmentRole(*rows[next++], place);
        else
            AddBystander(place);
}

SceneObject* DepartmentStage::TakeFigure(int id, RoleType kind, const Json& place)
{
    const std::string path = RoleConfigDataMgr::GetInstance().ConfigIDToResPath(id, kind);
    // Each kind brings components of its own, which nobody else must find on it.
    SceneObject* const figure = path.empty() ? nullptr : Pools::Take(path, props.Get(), "stage " + std::string(NameOf(kind)));
    if (!figure)
        return nullptr;
    // Only what is listed here is given back by Hide, so every figure from the pool has to pass
    // through this method.
    figures.emplace_back(figure);
    SetPlace(*figure, place, PersonSize);
    return figure;
}

void DepartmentStage::AddDepartmentRole(const Config::IllusDepartRoleCell& row, const Json& place)
{
    using enum DepartmentType;
    // In these departments the action is started once, without a callback; in the others it is
    // started again and again.
    constexpr DepartmentType actOnce[] = {Poor, Frog, Zombie, Recovery, Toilet, Lounge, Dining};
    if (SceneObject* const figure = TakeFigure(row.role, RoleType(row.roletype), place))
        Act(Enliven(*figure, row), RoleAnimatorState(row.roleaction), !std::ranges::count(actOnce, DepartmentType(row.type)));
}

void DepartmentStage::Act(RoleAnimator& figure, RoleAnimatorState action, bool repeats)
{
    // The callback calls Act again with the same action, and that call hands over the next
    // callback. It refers to the figure directly, which is why it is bound to the shown lifetime.
    // The layer is set anew in each round.
    figure.SetStage(action, repeats ? Owned(shown, [this, &figure, action] { Act(figure, action, true); }) : Callback<>());
    figure.Object().SetLayer(Layers::Named("Role"), true); // with what it has taken into its hands
}

void DepartmentStage::AddCureDoctorRole(const Json& place)
{
    // The doctor is the one of the Frog department, whichever department is on the stage.
    const int id = RoleConfigDataMgr::GetInstance().GetCureDoctorID(DepartmentType::Frog);
    SceneObject* const doctor = TakeFigure(id, RoleType::CureDoctor, place);
    SceneObject* const heart = Add(ResourceMgr::EffectPath + std::string("Fx_Love"));
    // If only one of the two could be made, nothing is lost: the doctor is already listed in
    // figures, and the heart hangs under props.
    if (!doctor || !heart)
        return;
    // The point is measured from the doctor, so he must already stand in his place, which
    // TakeFigure has seen to.
    heart->SetPosition(doctor->ToWorld({0, 0.75f, 0.25f}));
    heart->SetActive(false);
    PlayForEver(*doctor->Get<Animator>(), RoleAnimatorType::Kiss,
        [heart]
        {
            // The heart shows from 0.3 to 1.3 seconds after each start of the clip, thus for one
            // second per round. Both timers belong to the heart.
            Timers::After(0.3f, Owner(heart), [heart] { heart->SetActive(true); });
            Timers::After(1.3f, Owner(heart), [heart] { heart->SetActive(false); });
        });
}

void DepartmentStage::AddBystander(const Json& person)
{
    SceneObject* const added = Add(ResourceMgr::RoleResPath + person[0].AsText());
    // Bystanders bring the name of their clip as entry 5. They are not pooled and go when props is
    // destroyed.
    const ClipData* const clip = Clips::Named(person[5].AsText());
    if (!added || !clip)
        return;
    SetPlace(*added, person, PersonSize);
    PlayForEver(*added->Get<Animator>(), clip->action);
}

void DepartmentStage::AddGround(const Json& set, const std::string& accent, bool isWide)
{
    // With r = 2 a wide view gets a radius of 3 and a depth of 3 * 0.5 = 1.5. Otherwise the radius
    // stays 2 and the depth is 2 * 0.86 = 1.72, unless the set names its own "deep".
    const float radius = set["r"].AsFloat() * (isWide ? WideGround : 1), deep = isWide ? WideGroundDeep : set["deep"].Or(0.86f);
    Model& ground = World::Create("ground", props.Get()).Add<Model>();
    ground.Show("stage ground");
    ground.SetAccent(accent);
    ground.SetStretch({radius, 1, radius * deep});
    if (!isWide)
        return;
    struct Plant
    {
        const char* name;
        float side, size;
    };
    for (const auto& [name, side, size] : {Plant{"tree05", -0.82f, 1.05f}, Plant{"zs_01", 0.83f, 1.1f}})
        if (SceneObject* const plant = Add(ResourceMgr::SceneOtherPath + std::string(name)))
        {
            // Side is a share of the radius: at radius 3 and depth factor 0.5 the tree stands at x
            // = -2.46 and z = 0.15.
            plant->SetLocalPosition({side * radius, 0, 0.1f * radius * deep});
            plant->SetLocalDegrees({0, 180, 0});
            plant->SetLocalScale(Vec3(size));
            plant->Get<Model>()->SetAccent(accent);
        }
}
