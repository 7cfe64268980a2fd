/*
 * Checks which bodies a volume reports as entering and leaving, and what rays hit among the same
 * colliders. A Doorman on either side turns the callbacks into a head count and a text such as
 * "+person-person"; reading the text empties it, so each step sees its own events. Tests move or
 * switch things and then run frames, since a new place is noticed in a frame, while switching a
 * volume off reports the exit at once.
 */
#include "EngineTest.h"

#include "engine/physics/Physics.h"

namespace
{
class Doorman : public Component
{
public:
    // Goes below zero or stays above it if entries and exits do not pair up.
    int inside = 0;
    std::string heard;
    void OnTriggerEnter(SceneObject& other) override
    {
        ++inside;
        heard += "+" + other.Name();
    }
    void OnTriggerExit(SceneObject& other) override
    {
        --inside;
        heard += "-" + other.Name();
    }
    std::string Heard() { return std::exchange(heard, ""); }
};

class TriggersTest : public EngineTest
{
protected:
    static Collider& Make(const char* name, Vec3 at, SceneObject* parent = nullptr)
    {
        SceneObject& object = World::Create(name, parent);
        object.SetPosition(at);
        return object.Add<Collider>();
    }
    static Collider& Person(Vec3 at, SceneObject* parent = nullptr)
    {
        Collider& body = Make("person", at, parent);
        // Doubles the capsule below: its centre lies 0.6 up, its radius is 0.6 and its height 2.
        body.Object().SetLocalScale(Vec3(2));
        body.SetCapsule(Collider::Role::Body, {0, 0.3f, 0}, 0.3f, 1);
        return body;
    }
    static Collider& Door(Vec3 at)
    {
        Collider& volume = Make("door", at);
        // Sizes are full widths, so the box reaches 1 to each side.
        volume.SetBox(Collider::Role::Volume, {0, 1, 0}, {2, 1.5f, 2});
        volume.Object().Add<Doorman>();
        return volume;
    }
};
} // namespace

TEST_F(TriggersTest, BothSidesAndSubscribersHearOfEachEntryAndExitOnce)
{
    Collider& door = Door({5, 0, 0});
    door.Object().SetLocalDegrees({0, 45, 0});
    Collider& person = Person({0, 0, 0});
    Doorman &doorman = *door.Get<Doorman>(), &patient = person.Object().Add<Doorman>();
    std::string subscriber;
    door.onEnter = [&](SceneObject& who)
    {
        subscriber += "+" + who.Name();
        door.onEnter = {}; // may end itself
    };
    door.onExit = [&](SceneObject& who) { subscriber += "-" + who.Name(); };
    float entered = 0, left = 0;
    for (float x = 0; x < 10; x += 0.05f)
    {
        const int before = doorman.inside;
        person.Object().SetPosition({x, 0, 0});
        Frames(1);
        // The count before the step tells the two apart: 0 means that this step was the entry, 1
        // that it was the exit.
        if (doorman.inside != before)
            (before ? left : entered) = x;
    }
    // Turned by 45 degrees, the box points a corner at the walker: half the diagonal of a square
    // of 2 is 1.414, and the person's radius adds 0.6. So entry comes near 2.99 and exit near
    // 7.01, give or take a step of 0.05.
    const float corner = std::sqrt(2.f) + 0.6f; // the door stands askew
    EXPECT_NEAR(entered, 5 - corner, 0.06f);
    EXPECT_NEAR(left, 5 + corner, 0.06f);
    EXPECT_EQ(doorman.Heard(), "+person-person");
    EXPECT_EQ(patient.Heard(), "+door-door");
    EXPECT_EQ(subscriber, "+person-person");
}

// A door counts who is inside: one exit too few, and it stays open for good.
TEST_F(TriggersTest, WhoeverIsSwitchedOffPooledOrDestroyedInsideLeaves)
{
    Collider& door = Door({0, 0, 0});
    Doorman& doorman = *door.Get<Doorman>();
    // One way to vanish inside the door and the way back. What cannot be undone has no way back,
    // and its round ends after the exit.
    struct Change
    {
        const char* what;
        std::function<void(Collider&)> off, on;
    };
    const Change changes[] = {
        {"object", [](Collider& c) { c.Object().SetActive(false); }, [](Collider& c) { c.Object().SetActive(true); }},
        {"parent", [](Collider& c) { c.Object().Parent()->SetActive(false); },
            [](Collider& c) { c.Object().Parent()->SetActive(true); }},
        {"collider", [](Collider& c) { c.SetEnabled(false); }, [](Collider& c) { c.SetEnabled(true); }},
        {"role", [](Collider& c) { c.role = Collider::Role::Target; }, [](Collider& c) { c.role = Collider::Role::Body; }},
        {"component", [](Collider& c) { c.Object().Remove(c); }, {}},
        {"destroyed", [](Collider& c) { c.Object().Destroy(); }, {}},
        {"volume", [&](Collider&) { door.Object().SetActive(false); }, [&](Collider&) { door.Object().SetActive(true); }},
        {"volume, within a frame",
            [&](Collider&)
            {
                door.SetEnabled(false);
                // Looks without emptying, as the check after the frames must find this same exit,
                // and no second one from the switching that follows.
                EXPECT_EQ(doorman.heard, "-person");
                door.SetEnabled(true);
                door.SetEnabled(false);
            },
            [&](Collider&) { door.SetEnabled(true); }},
    };
    for (const Change& change : changes)
    {
        // The room is there for the rows and the last step that act on a parent.
        Collider& person = Person({0, 0, 0}, &World::Create("room"));
        Frames(2);
        EXPECT_EQ(doorman.Heard(), "+person") << change.what;
        change.off(person);
        Frames(2);
        EXPECT_EQ(doorman.Heard(), "-person") << change.what;
        if (!change.on)
            continue;
        change.on(person);
        Frames(2);
        EXPECT_EQ(doorman.Heard(), "+person") << change.what;
        person.Object().Parent()->Destroy();
        // No frame runs in between: destroying the parent reports the exit itself.
        EXPECT_EQ(doorman.Heard(), "-person") << change.what;
    }
    EXPECT_EQ(doorman.inside, 0);
}

TEST_F(TriggersTest, AVolumeThatGrowsOrMovesReportsOnlyWhoIsNew)
{
    Collider& ghost = Make("ghost", {0, 0, 0});
    // Set through the fields as data would set them, not by SetSphere.
    ReadFields(ghost, Json::Parse(R"({"role": "Volume", "shape": "Sphere", "radius": 0.2})"));
    Doorman& heard = ghost.Object().Add<Doorman>();
    Collider& near = Person({0.7f, 0, 0});
    near.Object().SetName("near");
    Person({5, 0, 0}).Object().SetName("far");
    Make("coin", {0, 0, 0}).SetBox(Collider::Role::Target, {0, 0.1f, 0}, {2, 0, 2});
    Frames(2);
    // The person's surface begins at 0.7 - 0.6 = 0.1, within the radius of 0.2. The coin lies in
    // the middle of the ghost, but a Target is not reported.
    EXPECT_EQ(heard.Heard(), "+near");
    // The radius becomes 1.8, still short of the far one, whose surface begins at 4.4. Whoever was
    // inside must not enter again.
    ghost.Object().SetLocalScale(Vec3(9));
    Frames(2);
    EXPECT_EQ(heard.Heard(), "");
    // 0.6 * 9 = 5.4 reaches the far one.
    ghost.radius = 0.6f;
    Frames(2);
    EXPECT_EQ(heard.Heard(), "+far");
    // The sphere now begins at 5.1: far, which reaches to 5.6, stays in, and near, which ends at
    // 1.3, is out.
    ghost.Object().SetPosition({10.5f, 0, 0});
    Frames(2);
    EXPECT_EQ(heard.Heard(), "-near");
    near.Object().Add<Collider>().SetSphere(Collider::Role::Volume, {0, 0, 0}, 1); // nobody enters a volume of his own
    Doorman& own = near.Object().Add<Doorman>();
    // Ghost and far are both out of reach, so an entry could come only from near itself.
    Frames(2);
    EXPECT_EQ(own.Heard(), "");
}

// A patient that gets a gown in the doorway is another object from then on.
TEST_F(TriggersTest, WhoeverIsReplacedOnEnteringIsCountedRight)
{
    Doorman& doorman = *Door({0, 0, 0}).Get<Doorman>();
    Collider& patient = Person({0, 0, 0});
    SceneObject* inGown = nullptr;
    patient.onEnter = [&](SceneObject&)
    {
        // The body is switched off in the middle of its own entry, so the count must come back to
        // 0. The newcomer was not there when the frame began to look and is counted in the next
        // one.
        patient.Object().SetActive(false);
        inGown = &Person({0, 0, 0}).Object();
    };
    Frames(1);
    EXPECT_EQ(doorman.inside, 0);
    Frames(1);
    EXPECT_EQ(doorman.inside, 1);
    inGown->SetPosition({5, 0, 0});
    Frames(1);
    EXPECT_EQ(doorman.inside, 0);

    ExpectErrors(1); // costs one callback: the door still hears
    // The error is thrown on the patient's side, and the door's count must rise all the same.
    patient.onEnter = [](SceneObject&) { throw std::runtime_error("nobody knows this patient"); };
    patient.Object().SetActive(true);
    Frames(1);
    EXPECT_EQ(doorman.inside, 1);
}

TEST_F(TriggersTest, RaysFindTheNearestOnTheirLayersAndNothingThatTheyStartIn)
{
    const auto at = [](Vec3 origin, Vec3 target) { return Ray{origin, glm::normalize(target - origin)}; };
    const Vec3 eye(0, 20, -15);
    Collider& coin = Make("coin", {3, 0, 1});
    // Covers x from 2 to 4 and z from 0 to 2 at height 0.1, so a ray at x 3.9 hits and one at 4.1
    // misses.
    coin.SetBox(Collider::Role::Target, {0, 0.1f, 0}, {2, 0, 2}); // no thickness
    coin.Object().SetLayer(Layers::Named("Money"));
    Collider& room = Make("room", {0, 0, 0});
    room.SetBox(Collider::Role::Volume, {0, 1, 0}, {10, 2, 10});
    room.Object().SetLayer(Layers::Named("Department"));
    const LayerMask money = Layers::Mask({"Money"});

    Physics::Hit hit = Physics::Cast(at(eye, {3.9f, 0.1f, 1.9f}), money);
    ASSERT_EQ(hit.object, &coin.Object());
    EXPECT_LT(glm::distance(hit.point, Vec3(3.9f, 0.1f, 1.9f)), 1e-4f);
    EXPECT_FALSE(Physics::Cast(at(eye, {4.1f, 0.1f, 1}), money));
    // The coin is about 25.7 away, beyond the reach of 20.
    EXPECT_FALSE(Physics::Cast(at(eye, {3, 0.1f, 1}), money, 20));
    EXPECT_EQ(Physics::Cast(at(eye, {3, 0.1f, 1})).object, &room.Object()); // it lies before the coin
    EXPECT_EQ(Physics::Cast(at({3, 1, 0}, {3, 0, 1})).object, &coin.Object()) << "from inside the room";
    room.Object().SetActive(false);
    // What is switched off does not stand in the way, and CastAt does not find it either.
    EXPECT_EQ(Physics::Cast(at(eye, {3, 0.1f, 1})).object, &coin.Object());
    EXPECT_FALSE(Physics::CastAt(at(eye, {0, 0, 0}), room));

    Collider& person = Person({-5, 0, 0}); // 0.6 wide to each side, from -0.4 to 1.6 high
    // Gives the whole point; the checks take the coordinate along which the ray runs.
    const auto height = [&](Vec3 from, Vec3 to) { return Physics::CastAt(at(from, to), person).point; };
    EXPECT_NEAR(height({-5, 9, 0}, {-5, 0, 0}).y, 1.6f, 1e-3f);
    EXPECT_NEAR(height({-9, 0.6f, 0}, {0, 0.6f, 0}).x, -5.6f, 1e-3f);
    // The top is round, with its centre at height 1. At 1.5 it is only 0.33 wide to each side, so
    // a ray 0.5 beside the middle passes; a box would stop it.
    EXPECT_FALSE(Physics::CastAt(at({-9, 1.5f, 0.5f}, {0, 1.5f, 0.5f}), person)) << "past its shoulder";
    EXPECT_FALSE(Physics::CastAt(at({-5, 0.6f, 0}, {0, 0.6f, 0}), person));

    const Collider& range = Make("range", {0, 5, 0});
    // Fresh colliders are boxes of size 1 around their object. Height 5.2 lies between 4.5 and 5.5
    // and stays; the other two are cut to the faces.
    EXPECT_EQ(range.NearestPoint({3, 5.2f, -9}), Vec3(0.5f, 5.2f, -0.5f));
}
