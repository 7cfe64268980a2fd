// A hundred people who have nothing wrong with them: they walk about the hospital, sit on its benches and talk.
#pragma once

#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "engine/time/Timers.h"

#include <random>

// Alternates between walking and resting: GoOn picks a place and sets off, the check given to
// Timers::Late notices the arrival and calls Rest, and the timer set by Rest calls GoOn again.
class Visitor : public Component
{
public:
    int walks = 0, rests = 0;

    void OnFirstFrame() override
    {
        agent = GetOrAdd<NavAgent>();
        // Five speeds from 1.5 to 2, so that people do not walk in step: object number 7 leaves 2,
        // which gives 1.5 + 0.5 * 2 / 4 = 1.75.
        agent->speed = 1.5f + 0.5f * float(Object().Number() % 5) / 4;
        agent->acceleration = 20;
        agent->areaMask = ~Navigation::MaskOf({"Not Walkable", "parking"});
        GetOrAdd<Collider>().SetCapsule(Collider::Role::Body, {0, 0.3f, 0}, 0.3f, 1);
        GoOn();
        Timers::Late(0, Owner(this),
            [this]
            {
                // Rest clears isWalking, so someone who stays near his destination is not sent to
                // rest again.
                if (isWalking && FlatDistance(Object().Position(), agent->Destination()) < 0.15f)
                    Rest();
            });
    }

private:
    static constexpr int Walk = 2, Sit = 10, Talk = 23;

    void GoOn()
    {
        const Json& places = Assets::Document("hospital.json")["points"];
        // Draws until a point of a fitting kind comes up, so the document must hold at least one.
        // The pointer leads into the document, and Rest reads yaw and kind through it later.
        for (place = nullptr; !place;)
        {
            const Json& point = places[Chance() % places.Count()];
            if (const std::string kind = point["kind"].Or(""); kind == "PublicSit" || kind == "stroll" || kind == "wait")
                place = &point;
        }
        const Json& at = (*place)["at"];
        agent->SetEnabled(true);
        isWalking = agent->SetDestination({at[0].AsFloat(), at[1].AsFloat(), at[2].AsFloat()});
        Get<Animator>()->SetAction(Walk);
        ++walks;
    }
    void Rest()
    {
        isWalking = false;
        ++rests;
        // The agent is off while the person rests in the pose and turn of the place; GoOn switches
        // it on again before it sets a destination.
        agent->SetEnabled(false);
        Object().SetWorldTurn(Turn({0, (*place)["yaw"].AsFloat(), 0}));
        Get<Animator>()->SetAction((*place)["kind"].AsText() == "PublicSit" ? Sit : Talk);
        // Rests for 3 to 7.9 seconds; a draw that leaves 27 gives 5.7.
        Timers::After(3 + float(Chance() % 50) / 10, Owner(this), [this] { GoOn(); });
    }
    static unsigned Chance()
    {
        // One generator for all visitors, with the default seed, so its numbers come in the same
        // order in each run.
        static std::minstd_rand chance;
        return unsigned(chance());
    }

    const Json* place = nullptr;
    Ref<NavAgent> agent;
    bool isWalking = false;
};

inline std::vector<Visitor*> InviteCrowd(int count, Box where)
{
    static const std::vector<std::string> looks = []
    {
        std::vector<std::string> all;
        for (const auto& [name, look] : Assets::Document("shapes.json")["people"].Items())
            if (name != "Npc_GuiHun" && name != "Npc_SiShen")
                all.push_back(name);
        return all;
    }();
    std::vector<Visitor*> crowd;
    std::minstd_rand chance;
    // Points without allowed ground nearby are drawn again and do not count, so the box must
    // contain some ground to stand on.
    while (int(crowd.size()) < count)
    {
        // Picks a point on the floor of the box: a draw of 250 lies a quarter of the way along its
        // side, and the height stays that of Min.
        Vec3 at = where.Min() + where.size * Vec3(float(chance() % 1000) / 1000, 0, float(chance() % 1000) / 1000);
        if (!Navigation::Nearest(at, 0.5f, ~Navigation::MaskOf({"Not Walkable", "parking", "road"}), at))
            continue;
        SceneObject& person = *Pools::Take("Prefab/Role/" + looks[crowd.size() % looks.size()]);
        person.SetLocalScale(Vec3(2));
        person.SetPosition(at);
        crowd.push_back(&person.Add<Visitor>());
    }
    return crowd;
}
