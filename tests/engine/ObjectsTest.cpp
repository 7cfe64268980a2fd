/*
 * Checks how objects live: when their hooks run, how places follow parents, what a clone copies,
 * how pools lend instances and how quitting waits for a scene in preparation. Teller components
 * write each hook into one shared text, and a test compares that text after each step. Reading the
 * story empties it, so every comparison covers just what happened since the one before.
 */
#include "EngineTest.h"

#include "engine/assets/Assets.h"

#include <atomic>
#include <thread>

namespace
{
std::string story;

class Teller : public Component
{
public:
    std::string name;
    Ref<SceneObject> friendOf;
    static void Describe(Fields<Teller>& fields) { fields("name", &Teller::name)("friendOf", &Teller::friendOf); }
    void Tell(const char* what) { story += Object().Name() + what + " "; }
    void OnCreate() override { Tell("+"); }
    void OnEnable() override { Tell("on"); }
    void OnDisable() override { Tell("off"); }
    void OnFirstFrame() override { Tell("1"); }
    void OnFrame() override { Tell("f"); }
    // Asks for itself while being destroyed: "-" tells that the component can still be reached
    // through its object, "?" that it cannot.
    void OnDestroy() override { Tell(Get<Teller>() ? "-" : "?"); }
};

class ObjectsTest : public EngineTest
{
protected:
    ObjectsTest() { story.clear(); }
    static std::string Story() { return std::exchange(story, ""); }
};
} // namespace

TEST_F(ObjectsTest, HooksRunInOrderAndEveryObjectOfASceneExistsBeforeTheFirstWakes)
{
    SceneObject* a = nullptr;
    World::Build(
        [&]
        {
            a = &World::Create("a");
            a->Add<Teller>();
            World::Create("b", a).Add<Teller>();
            World::Create("hidden", a).SetActive(false);
            a->Child(1)->Add<Teller>();
            EXPECT_EQ(Story(), "");
        });
    // Parents wake before their children. The hidden object has not even been created in the sense
    // of OnCreate; that waits until it is first switched on.
    EXPECT_EQ(Story(), "a+ aon b+ bon ");
    Frames(1);
    // Both first frames come before either ordinary frame.
    EXPECT_EQ(Story(), "a1 b1 af bf ");
    a->Child(1)->SetActive(true);
    EXPECT_EQ(Story(), "hidden+ hiddenon ");
    a->SetActive(false);
    EXPECT_EQ(Story(), "aoff boff hiddenoff ");
    a->SetActive(true);
    const Ref<SceneObject> b = a->Child(0);
    // Switching off, leaving the parent and emptying the references happen at once, while
    // OnDestroy waits for the next frame, where "b-" comes last.
    b->Destroy();
    EXPECT_EQ(Story(), "aon bon hiddenon boff ");
    EXPECT_FALSE(b);
    EXPECT_THROW(b->Name(), NoneUsed);
    EXPECT_EQ(a->Children().size(), 1u);
    Frames(1);
    EXPECT_EQ(Story(), "hidden1 af hiddenf b- ");
}

TEST_F(ObjectsTest, WorldPlaceSurvivesAChangeOfParentAndFollowsIt)
{
    SceneObject& car = World::Create("car");
    car.SetLocalScale(Vec3(2));
    car.SetLocalDegrees({0, 90, 0});
    car.SetPosition({10, 0, 0});
    SceneObject& driver = World::Create("driver");
    driver.SetPosition({10, 0, 4});
    driver.SetParent(&car);
    EXPECT_NEAR(glm::distance(driver.Position(), Vec3(10, 0, 4)), 0, 1e-4f);
    // The car is twice as large, so the driver needs half the scale to look unchanged.
    EXPECT_NEAR(driver.LocalScale().x, 0.5f, 1e-5f);
    car.SetPosition({0, 0, 0});
    EXPECT_NEAR(glm::distance(driver.Position(), Vec3(0, 0, 4)), 0, 1e-4f);
    EXPECT_NEAR(glm::distance(car.Forward(), Vec3(1, 0, 0)), 0, 1e-4f); // about y, +z goes to +x
    driver.SetParent(nullptr, SceneObject::Keep::Local);
    // Keeping local values leaves the 0.5 as it was, so in the world the driver shrinks from 1 to
    // 0.5.
    EXPECT_NEAR(driver.LocalScale().x, 0.5f, 1e-5f);
}

TEST_F(ObjectsTest, ACloneCopiesFieldsAndPointsAtItsOwnChildren)
{
    SceneObject& original = World::Create("a");
    SceneObject& child = World::Create("child", &original);
    SceneObject& stranger = World::Create("stranger");
    Teller& first = original.Add<Teller>();
    first.name = "text";
    first.friendOf = child;
    child.Add<Teller>().friendOf = stranger;
    SceneObject& copy = original.Clone();
    EXPECT_EQ(copy.Get<Teller>()->name, "text");
    // A reference into the copied tree is turned to the counterpart in the copy; one that leads
    // out of it, like the stranger, stays as it was.
    EXPECT_EQ(copy.Get<Teller>()->friendOf, copy.Child(0));
    EXPECT_EQ(copy.Child(0)->Get<Teller>()->friendOf, &stranger);
}

TEST_F(ObjectsTest, PoolsKeepTheirInstancesAndSurviveTheOriginal)
{
    Templates::AddSource(
        [](const std::string& path) -> Templates::Make
        {
            // An empty function tells that this source does not know the path.
            if (path != "Prefab/Prop/broom")
                return {};
            return [](SceneObject* parent) -> SceneObject& { return World::Create("broom", parent); };
        });
    SceneObject* broom = Pools::Take("Prefab/Prop/broom");
    ASSERT_TRUE(broom);
    broom->SetLocalScale(Vec3(3));
    broom->SetPosition({1, 2, 3});
    broom->SetName("renamed");
    const Ref<SceneObject> copy = broom->Clone(nullptr);
    Pools::Return(copy.Get()); // a copy belongs to no pool
    EXPECT_FALSE(copy);
    Pools::Return(broom);
    Pools::Return(broom); // twice is harmless
    EXPECT_FALSE(broom->IsActive());
    EXPECT_EQ(broom->Position(), Vec3(1, 2, 3));
    EXPECT_EQ(Pools::Take("Prefab/Prop/broom"), broom);
    EXPECT_EQ(broom->LocalScale(), Vec3(3));
    // The broom is out again, so a new one must be made. Had the second return put it into the
    // pool twice, the same broom would come back here.
    EXPECT_NE(Pools::Take("Prefab/Prop/broom"), broom);

    SceneObject& cell = World::Create("cell");
    SceneObject* first = Pools::Take(cell);
    cell.Destroy();
    Frames(1);
    Pools::Return(first);
    SceneObject& sameName = World::Create("cell");
    // The pool outlives the object it was made from and is found again by the name "cell".
    EXPECT_EQ(Pools::Take(sameName), first);

    ExpectErrors(1); // once, however often it is asked for
    EXPECT_EQ(Pools::Take("Prefab/nothing"), nullptr);
    EXPECT_EQ(Pools::Take("Prefab/nothing"), nullptr);
}

TEST_F(ObjectsTest, WhoQuitsWhileASceneIsPreparedLeavesNobodyAtWork)
{
    // Written on another thread, hence atomic; static, so that the lambda reaches it without a
    // capture. Preparing takes 50 ms, so quitting must wait for it to find the flag set.
    static std::atomic<bool> isPrepared = false;
    const auto prepare = []
    {
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
        isPrepared = true;
    };
    Scenes::Register("slow", {prepare, {}});
    Scenes::Load("slow");
    World::TellQuit();
    EXPECT_TRUE(isPrepared);
}
