#include "hospital/shop/DepartmentStage.h"

#include "core/AnimationTools.h"
#include "core/ResourceMgr.h"
#include "core/UI3DModelMgr.h"
#include "engine/animation/Clips.h"
#include "engine/animation/Model.h"
#include "engine/animation/ModelLibrary.h"
#include "engine/animation/StageCamera.h"
#include "engine/assets/Assets.h"
#include "engine/objects/World.h"
#include "engine/time/Timers.h"
#include "engine/ui/Widgets.h"

#include <algorithm>

namespace
{
constexpr const char* Replay = "DepartmentStage"; // who listens to the end of a clip
constexpr float PersonSize = 2, WideGround = 1.5f, WideGroundDeep = 0.5f;
constexpr const char* KissingDoctor = "Npc_35";

// A clip that ends begins again; one that goes on by itself does not notice.
void PlayForEver(Animator& animator, int action, std::function<void()> onStart = {})
{
    const auto start = [&animator, action, onStart = std::move(onStart)]
    {
        animator.SetAction(action);
        if (onStart)
            onStart();
    };
    start();
    AnimatorExtend::AddOverCall(animator, Replay, [start](int, const std::string&) { start(); });
}
} // namespace

bool DepartmentStage::Show(DepartmentType department, RawImage& view)
{
    Hide();
    auto& models = UI3DModelMgr::GetInstance();
    machines = models.ShowDepartmentCureDevice3DModel(department);
    const Json& set = Assets::Document("icons.json")["sets"][std::string(NameOf(department))];
    StageCamera* const camera = models.GetStageCamera();
    if (machines.empty() || set.IsNull() || !camera)
        return false;
    stage = camera->Object();
    props = World::Create("props", stage.Get());
    const std::string& accent = ModelLibrary::AccentOf(std::string(NameOf(department)));
    const Vec2 size = view.Get<UiRect>()->Size();
    PlaceMachines(set);
    AddThings(set, accent);
    AddPeople(set);
    AddGround(set, accent, size.x > 1.5f * size.y);
    props->SetLayer(Layers::Named("Role"), true);
    view.picture = camera->PictureOf(size * RootCanvas::Get()->PixelsPerUnit());
    return true;
}

void DepartmentStage::Hide()
{
    for (const Ref<SceneObject>& machine : machines)
        if (Animator* const animator = machine ? machine->Get<Animator>() : nullptr)
            AnimatorExtend::RemoveOverCall(*animator, Replay);
    machines.clear();
    taken.clear();
    if (props)
        props->Destroy();
    UI3DModelMgr::GetInstance().Hide();
}

// Name, place, yaw and size, measured from the middle of the stage.
void DepartmentStage::SetPlace(SceneObject& object, const Json& place, float size) const
{
    object.SetPosition(stage->ToWorld({place[1].AsFloat(), place[2].AsFloat(), place[3].AsFloat()}));
    object.SetWorldTurn(Turn({0, place[4].AsFloat(), 0}));
    object.SetLocalScale(Vec3(size));
}

void DepartmentStage::PlaceMachines(const Json& set)
{
    for (const Ref<SceneObject>& machine : machines)
    {
        machine->SetActive(false);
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
    const Templates::Make* const make = Templates::Find(path);
    return make ? &(*make)(props.Get()) : nullptr;
}

void DepartmentStage::AddThings(const Json& set, const std::string& accent)
{
    for (const Json& thing : set["things"].Elements())
    {
        const std::string& name = thing[0].AsText();
        if (std::ranges::find(taken, name) != taken.end() || ModelLibrary::KindOf(name).model.empty())
            continue;
        if (SceneObject* const added = Add(ResourceMgr::SceneOtherPath + name))
        {
            SetPlace(*added, thing, thing[5].AsFloat());
            added->Get<Model>()->SetAccent(accent);
        }
    }
}

void DepartmentStage::AddPeople(const Json& set)
{
    for (const Json& person : set["people"].Elements())
    {
        const std::string& name = person[0].AsText();
        SceneObject* const added = Add(ResourceMgr::RoleResPath + name);
        const ClipData* const clip = Clips::Named(person[5].AsText());
        Animator* const animator = added ? added->Get<Animator>() : nullptr;
        if (!animator || !clip)
            continue;
        SetPlace(*added, person, PersonSize);
        SceneObject* const heart = name == KissingDoctor ? Add(ResourceMgr::EffectPath + std::string("Fx_Love")) : nullptr;
        if (!heart)
        {
            PlayForEver(*animator, clip->action);
            continue;
        }
        heart->SetPosition(added->ToWorld({0, 0.75f, 0.25f}));
        heart->SetActive(false);
        PlayForEver(*animator, clip->action,
            [heart]
            {
                Timers::After(0.3f, Owner(heart), [heart] { heart->SetActive(true); });
                Timers::After(1.3f, Owner(heart), [heart] { heart->SetActive(false); });
            });
    }
}

void DepartmentStage::AddGround(const Json& set, const std::string& accent, bool isWide)
{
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
            plant->SetLocalPosition({side * radius, 0, 0.1f * radius * deep});
            plant->SetLocalDegrees({0, 180, 0});
            plant->SetLocalScale(Vec3(size));
            plant->Get<Model>()->SetAccent(accent);
        }
}
