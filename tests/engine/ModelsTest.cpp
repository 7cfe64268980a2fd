// People, furniture and effects come by the names that tables and scenes use, and move as they are told.

#include "EngineTest.h"

#include "engine/animation/Animator.h"
#include "engine/animation/Model.h"
#include "engine/animation/ModelLibrary.h"
#include "engine/animation/StageCamera.h"
#include "engine/assets/Assets.h"
#include "engine/device/Window.h"
#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"

#include <set>
#include <sstream>

class ModelsTest : public EngineTest
{
protected:
    // A path that yields nothing fails the test, yet a fresh empty object is handed back, so the
    // reference is valid and a loop over many paths goes on to report the others too.
    static SceneObject& Make(const std::string& path)
    {
        SceneObject* const made = Pools::Take(path);
        EXPECT_TRUE(made) << path;
        return made ? *made : World::Create("missing");
    }
    // The direction is a unit vector raised by 50 degrees: sin 50 = 0.766 and cos 50 = 0.643.
    // Shapes are counted in the three layers named here, so a drawable that fills none of them
    // counts as empty.
    static size_t ShapesOf(Drawable& drawable)
    {
        ShapeList shapes;
        drawable.Collect(shapes, {0, 0.766f, -0.643f});
        return shapes[ShapeLayer::Solid].size() + shapes[ShapeLayer::Glass].size() + shapes[ShapeLayer::Toys].size();
    }
    static std::string Number(int number) { return (number < 10 ? "0" : "") + std::to_string(number); }
};

TEST_F(ModelsTest, EveryNameIsSomethingToSee)
{
    std::vector<std::string> paths;
    // Splits the names at blanks and adds one path for each number in the range. With the default
    // range the loop runs once and adds no number; "picture_" with 2 to 12 gives eleven paths,
    // picture_02 to picture_12.
    const auto add = [&](const std::string& folder, const char* names, int from = 0, int to = 0)
    {
        std::istringstream words(names);
        for (std::string name; words >> name;)
            for (int i = from; i <= to; ++i)
                paths.push_back(folder + name + (to > 0 ? Number(i) : ""));
    };
    add("Prefab/Scene/",
        "Machine_ Pharmacy_ StaffRoom_wj03_ bangongzhuo_ bingchuang_ chuanghu_ diningroom_01_ diningroom_02_ "
        "diningroom_03_ diningroom_04_ gongjujian01_ gongjujian02_ gongjujian03_ gongjujian04_ guizi01_ guizi02_ guizi03_ "
        "lajitong_ lajitong02_ picture_ s01_TV_ shugui_ taideng_ tree05_ yinshuiji_ yizi_ yizi02_",
        2, 12);
    add("Prefab/Scene/", "s01_shafa_ s01_shafa02_", 2, 6);
    add("Prefab/Scene/", "miehuoqi keshi04_01 keshi05_01 keshi06_02 keshi07_01 keshi01_03 laji01 laji02 laji03 laji04");
    add("Prefab/Role/", "Npc_", 12, 35);
    add("Prefab/Role/", "Npc_", 37, 49);
    add("Prefab/Role/", "Npc_BaoJie_ Npc_QingWa_ Npc_YiSheng_", 1, 5);
    add("Prefab/Role/", "Npc_HuShi_", 1, 9);
    add("Prefab/Role/", "Npc_BingHao_02 Npc_BingHao_04 Npc_GuiHun Npc_SiShen Npc_TuiChe Ambulance");
    for (int i = 1; i <= 6; ++i)
        add("Prefab/Role/", ("Npc_KangFu_" + Number(i) + "_A Npc_KangFu_" + Number(i) + "_B").c_str());
    add("Prefab/Car/", "car_low_", 1, 12);
    add("Prefab/Prop/", "SaoBa_R BoJi_L BanShou_R XiChenQi_R XiChenQiBeiBao_Spine ZhenGuan_R ChuChanQi_L ChuChanQi_R ChuiZi_R "
                        "DaGeDa_R YaoHe_R YouXiJi_R Bi_L BiJiBen_R Book_L PanZi_R Cook_R ShaoZi_R YinLiao_R XuanZhong");
    // Guards the lists above against a lost or doubled word: 27 names with 11 levels, 2 with 5, 10
    // single pieces, 79 roles (24 + 13 + 15 + 9 + 6 + 12), 12 cars and 20 props make 428. A name
    // added above must be added here.
    EXPECT_EQ(paths.size(), 27 * 11 + 2 * 5 + 10 + 79 + 12 + 20u);
    for (const std::string& path : paths)
    {
        const SceneObject& made = Make(path);
        EXPECT_EQ(made.Name(), path.substr(path.rfind('/') + 1)); // levels and pools compare names
        size_t shapes = 0;
        for (Model* model : made.AllBelow<Model>())
            shapes += ShapesOf(*model);
        EXPECT_GT(shapes, 0u) << path;
    }

    add("Effects/", "Fx_ZhiLiao Fx_Money Fx_MoneyPickup Fx_Place Fx_Love Fx_Clean Fx_Yan Fx_HeiYan Fx_XiuLi Fx_Ui_GetBuffStar_01 "
                    "Fx_Ui_GetBuffStar_02 Fx_Die Fx_Angry Fx_XuanYun Fx_ChuiJi Fx_UnLock Fx_UnLock_1");
    // Effects joined the list after the count was checked, so they are its last 17 entries; the
    // number must follow the list above. They get 0.2 s before their shapes are counted, because
    // an effect may begin with nothing to show.
    for (size_t i = paths.size() - 17; i < paths.size(); ++i)
    {
        Effect* const effect = Make(paths[i]).Get<Effect>();
        Run(0.2f);
        EXPECT_TRUE(effect && ShapesOf(*effect) > 0) << paths[i];
    }
}

TEST_F(ModelsTest, FurnitureGainsWithEachLevelAndLosesNothing)
{
    // The number at the end is the level, with or without a letter after it, but some names keep
    // the number as part of the model, as kfzx_04 does, and a group leads to the model of its
    // single piece. An unknown name gives an empty model.
    EXPECT_EQ(ModelLibrary::KindOf("shugui_02").level, 2);
    EXPECT_EQ(ModelLibrary::KindOf("Machine_01e").level, 1);
    EXPECT_EQ(ModelLibrary::KindOf("kfzx_04b").model, "kfzx_04");
    EXPECT_EQ(ModelLibrary::KindOf("yizi_group").model, "yizi02");
    EXPECT_TRUE(ModelLibrary::KindOf("nothing").model.empty());
    for (const char* name : {"bangongzhuo", "yizi", "picture", "bingchuang", "StaffRoom_wj03"})
        for (int level = 2; level <= ModelLibrary::Levels; ++level)
        {
            const ModelData& now = *ModelLibrary::Find(name, {level, "rose"});
            const ModelData& before = *ModelLibrary::Find(name, {level - 1, "rose"});
            // Levels 4, 7 and 10 may differ from the one before in colour alone. The others up to
            // 11 must gain at least one shape, and level 12 may stay equal.
            const bool isRepainted = level % 3 == 1;
            EXPECT_GE(now.shapes.size(), before.shapes.size()) << name << level;
            EXPECT_TRUE(isRepainted || now.shapes.size() > before.shapes.size() || level == 12) << name << level;
        }
}

// With fewer sides a belt would sink into the chest; with sharper corners a band would stick out of the head.
TEST_F(ModelsTest, WhatPeopleWearIsAsRoundAsTheyAreAtEveryZoom)
{
    // Collects the different details that one joint's shapes of a kind are drawn with at this
    // zoom, so a set of one means that they all have equally many sides. Shapes no wider than 0.1
    // are left out.
    const auto detailsOf = [](const char* person, const char* joint, ShapeKind kind, float pixelsPerUnit)
    {
        const ModelData& model = *ModelLibrary::Find(person);
        std::set<int> details;
        // Taken by value, because the place is overwritten below and the library's model must stay
        // as it is.
        for (ModelShape shape : model.shapes)
        {
            shape.drawn.place = Mat4(2.1f); // in the middle of a jump
            if (shape.joint == model.JointOf(joint) && shape.drawn.kind == kind && shape.drawn.size.x > 0.1f)
                details.insert(Meshes::DetailOf(shape.drawn, pixelsPerUnit));
        }
        return details;
    };
    for (int pixelsPerUnit = 12; pixelsPerUnit < 130; ++pixelsPerUnit)
    {
        for (const char* striped : {"Npc_42", "Npc_43", "Npc_46", "Npc_KangFu_04_B"})
            EXPECT_EQ(detailsOf(striped, "spine", Shapes::Cylinder, pixelsPerUnit).size(), 1) << striped << pixelsPerUnit;
        const std::set<int> head = detailsOf("Npc_YiSheng_02", "head", Shapes::Box, pixelsPerUnit);
        // The set is sorted: its first entry is the coarsest box of the head, which must be above
        // 0, and its last the finest, which must be above 1.
        EXPECT_TRUE(*head.begin() > 0 && *head.rbegin() > 1) << pixelsPerUnit;
    }
}

TEST_F(ModelsTest, ClipsEndOnTimeAndTheirEndsAreTold)
{
    Animator::SetEndNumbers([](const std::string& clip) { return clip == "Npc_02_DaXiao" ? 5 : 1; });
    Animator& animator = *Make("Prefab/Role/Npc_12").Get<Animator>();
    std::string ends;
    animator.ListenToEnds([&](const std::string& clip, int number) { ends += clip + ":" + std::to_string(number) + " "; });
    // Hands over what was told since the last look and empties it, so that a later check does not
    // see an earlier end again.
    const auto ended = [&] { return std::exchange(ends, ""); };

    animator.SetAction(5); // laughs for 2.3 s
    // One frame takes up the action, then 2.3 s last 69 frames of 1/30 s: after 68 of them nothing
    // may have been told, after one more the end must be.
    Frames(1 + 68);
    EXPECT_EQ(ended(), "");
    Frames(1);
    EXPECT_EQ(ended(), "Npc_02_DaXiao:5 ");
    Run(3);
    EXPECT_EQ(ended(), "");
    EXPECT_TRUE(animator.IsFinished());
    animator.SetAction(5); // asked again it starts again
    Run(2.4f);
    EXPECT_EQ(ended(), "Npc_02_DaXiao:5 ");

    animator.SetAction(2); // every round of a walk ends
    Frames(1);
    // Three rounds end at 0.64, 1.28 and 1.92 s. The run stops at 2.02 s, well before the fourth
    // would end at 2.56 s.
    Run(0.64f * 3 + 0.1f);
    EXPECT_EQ(ended(), "Npc_02_Walk:1 Npc_02_Walk:1 Npc_02_Walk:1 ");

    animator.SetAction(5);
    Run(2);
    animator.SetAction(1); // what is left reports nothing more
    animator.SetAction(5); // and two changes within a frame change nothing
    // The laugh has run for 2 s and needs 0.3 s more, so an end within 0.4 s shows that it went on
    // and did not start anew.
    Run(0.4f);
    EXPECT_EQ(ended(), "Npc_02_DaXiao:5 ");
    animator.SetAction(6);
    Run(1);
    // Leaving a clip early must not count as its end, so the 3 s that follow stay silent.
    animator.SetAction(-1);
    Run(3);
    EXPECT_EQ(ended(), "");

    Animator& machine = *Make("Prefab/Scene/keshi04_01").Get<Animator>();
    machine.ListenToEnds([&](const std::string& clip, int) { ends += clip; });
    machine.SetAction(1);
    // Twice the speed brings a clip of 5 s to its end in 2.5 s, which is 75 frames after the one
    // that takes up the action.
    machine.SetSpeed(5 / 2.5f);
    Frames(1 + 74);
    EXPECT_EQ(ended(), "");
    Frames(1);
    EXPECT_EQ(ended(), "keshi04_01_Cure");

    std::vector<int> hits;
    Make("Effects/QiChui").GetBelow<Animator>()->ListenToEvents([&](int number) { hits.push_back(number); });
    Run(1.2f);
    EXPECT_EQ(hits, (std::vector{100, 101}));
    EXPECT_STREQ(Make("Prefab/Role/Npc_13").Get<Animator>()->Clip().c_str(), "");
}

TEST_F(ModelsTest, JointsFollowTheirClipElseTheyStayAsTheGameLeftThem)
{
    const std::string chest = "Bip001/Bip001 Pelvis/Bip001 Spine/Bip001 Spine1";
    SceneObject& person = Make("Prefab/Role/Npc_12");
    person.SetLocalScale(Vec3(2));
    SceneObject& hand =
        person.Get<Model>()->Joint(chest + "/Bip001 Neck/Bip001 L Clavicle/Bip001 L UpperArm/Bip001 L Forearm/Bip001 L Hand");
    // This is a place in the world, so the person's scale of 2 is already in it.
    EXPECT_NEAR(glm::distance(hand.Position(), Vec3(-0.31f, 0.56f, 0)), 0, 1e-4f);
    // The joints on the way to the hand can be found by their path as well.
    EXPECT_EQ(person.Find(chest)->Name(), "Bip001 Spine1");
    const Vec3 still = hand.Position();
    person.Get<Animator>()->SetAction(2);
    Run(0.3f);
    EXPECT_GT(glm::distance(hand.Position(), still), 0.05f);

    SceneObject& car = Make("Prefab/Car/car_low_03");
    SceneObject& wheel = *car.Find("Wheel_FL");
    wheel.SetLocalDegrees({90, 0, 0});
    car.Get<Animator>()->SetAction(1); // bounces, which turns no wheel
    Run(0.3f);
    EXPECT_NEAR(wheel.LocalDegrees().x, 90, 0.01f);
    EXPECT_NEAR(Make("Prefab/Role/Ambulance").Find("men_L")->LocalDegrees().y, 180, 0.01f);

    SceneObject& copy = car.Clone();
    copy.SetPosition({5, 0, 0});
    copy.Find("Wheel_FL")->SetLocalDegrees({45, 0, 0});
    EXPECT_NEAR(wheel.LocalDegrees().x, 90, 0.01f);
    // The wheel sits 0.825 to the side of the car's middle, so with the copy at x = 5 it must be
    // at 4.175.
    EXPECT_NEAR(copy.Find("Wheel_FL")->Position().x, 5 - 0.825f, 1e-4f);
    car.Destroy();
    person.Destroy();
    // Destruction is completed in a frame. Only after it can the test tell whether the copy has
    // joints of its own or leaned on those of the car.
    Frames(1);
    EXPECT_NEAR(copy.Find("Wheel_FL")->LocalDegrees().x, 45, 0.01f);
}

TEST_F(ModelsTest, WhatStandsStillKeepsItsVersion)
{
    SceneObject& bed = Make("Prefab/Scene/bingchuang_03");
    Model& model = *bed.Get<Model>();
    SceneObject& patient = Make("Prefab/Role/Npc_18");
    const size_t whole = ShapesOf(*patient.Get<Model>());
    const uint64_t before = model.ShapesVersion();
    // Collecting the shapes is reading: it must not count as a change, or whatever relies on the
    // version would be renewed in vain.
    ShapesOf(model);
    Run(1);
    EXPECT_EQ(model.ShapesVersion(), before);
    bed.SetPosition({1, 0, 0});
    EXPECT_NE(model.ShapesVersion(), before);

    Model& body = *patient.Get<Model>();
    patient.Find("HeadMax")->SetActive(false);
    // The head holds nearly half of the shapes: of 60, fewer than 35 may be left without it.
    EXPECT_LT(ShapesOf(body), whole / 2 + 5);
    patient.Find("Head")->SetActive(true);
    // HeadMax is still off here, so Head alone must bring the count back to what it was.
    EXPECT_EQ(ShapesOf(body), whole);
    body.SetPartVisible("body", false);
    // Hiding the body takes the head with it, although Head is still active.
    EXPECT_EQ(ShapesOf(body), 0u);
}

TEST_F(ModelsTest, APageSeesWhoStandsOnItsStage)
{
    ASSERT_TRUE(Window::OpenHidden({90, 160}) && Renderer::Open());
    SceneObject& stage = Make("Prefab/3DModel");
    stage.SetPosition({0, 9999, 0});
    SceneObject& figure = Make("Prefab/Role/Npc_23");
    // The figure takes its place from the stage, far above the rest of the world, so its local
    // values are kept and then set to stand at the stage's own origin, turned by 90 degrees.
    figure.SetParent(stage.Find("ModelCamera/Model"), SceneObject::Keep::Local);
    figure.SetLocalPlace(Vec3(0), Turn({0, 90, 0}), Vec3(1));
    figure.SetLayer(Layers::Named("Role"), true);
    figure.Get<Animator>()->SetAction(29);
    const auto picture = stage.GetBelow<StageCamera>()->PictureOf({424, 394});
    Frames(30);
    World::Frame(Renderer::DrawFrame);
    const Pixels pixels = Renderer::Read(*picture);
    KeepPicture(pixels, "stage");
    const auto alpha = [&](int x, int y) { return pixels.data[(size_t(y) * pixels.width + x) * 4 + 3]; };
    // Half of 424 by 394 is the point (212, 197), where the figure must cover the ground fully.
    // The corner must stay clear, so that a page can show through around the figure.
    EXPECT_EQ(alpha(212, 197), 255);
    EXPECT_EQ(alpha(5, 5), 0);
}
