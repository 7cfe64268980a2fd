// Every page of the page file can be drawn with its samples. With PAGE_PICTURES set to a folder, pictures of them are written
// there, as wide as PAGE_WIDTH; PAGE chooses one.

#include "EngineTest.h"

#include "engine/assets/Assets.h"
#include "engine/device/Device.h"
#include "engine/device/Window.h"
#include "engine/render/Renderer.h"
#include "engine/time/Waiting.h"
#include "engine/ui/Atlas.h"
#include "engine/ui/FlatFigure.h"
#include "engine/ui/SpritePictures.h"

#include <cstdlib>

class PagesTest : public EngineTest
{
protected:
    // The window and the interface must have the same size, 540 by 960 unless told otherwise. A
    // failed ASSERT here keeps the test itself from running, so the tests can use the root without
    // asking.
    void SetUp() override
    {
        const int width = std::atoi(Setting("PAGE_WIDTH", "540").c_str());
        ASSERT_TRUE(Window::OpenHidden({width, width * 16 / 9}) && Renderer::Open());
        Device::SetScreenSize(Vec2(width, width * 16 / 9));
        root = Pools::Take("UIRoot");
        ASSERT_TRUE(root);
    }
    static void Draw(const std::string& name)
    {
        World::Frame(Renderer::DrawFrame);
        if (const std::string folder = Setting("PAGE_PICTURES", ""); !folder.empty())
            Renderer::ReadScreen().WritePng(folder + "/" + name + ".png");
    }
    // A variable that is set but empty gives the empty text and not the other value.
    static std::string Setting(const char* name, const char* otherwise)
    {
        const char* const value = std::getenv(name);
        return value ? value : otherwise;
    }
    // Lists get full of copies of their cell.
    static void Fill(const Json& node, const SceneObject& object)
    {
        for (size_t i = 0; i < node["children"].Count(); ++i)
            Fill(node["children"][i], *object.Child(i));
        if (const SceneObject* cell = object.Find("cell"))
        {
            const int columns = node["cols"].AsInt();
            const Vec2 pitch = cell->Get<UiRect>()->Size() + Vec2(node["spacing"][0].AsFloat(), node["spacing"][1].AsFloat());
            // Ten rows are laid out, in steps of the cell's size plus its spacing, centred across
            // and going down from the top. With 3 columns the steps across are -1, 0 and 1, and
            // the first rows lie at -0.5 and -1.5.
            for (int i = 0; i < 10 * columns; ++i)
            {
                SceneObject& copy = cell->Clone(object.Find("Viewport/Content"));
                copy.SetActive(true);
                copy.Get<UiRect>()->SetAnchoredPosition(
                    Vec2(float(i % columns) - float(columns - 1) / 2, -0.5f - float(i / columns)) * pitch);
            }
        }
    }

    SceneObject* root = nullptr;
};

TEST_F(PagesTest, EveryPageIsDrawn)
{
    const std::string only = Setting("PAGE", "");
    for (const auto& [name, page] : Assets::Document("pages.json")["pages"].Items())
    {
        // A page without the entry "system" counts as an ordinary one.
        if (page["system"].Or(false) || (!only.empty() && name != only))
            continue;
        SceneObject* const object = Pools::Take("UIPage/" + name, root->Find(page["layer"].AsText()));
        ASSERT_TRUE(object) << name;
        object->SetActive(true);
        Fill(page["root"], *object);
        Draw(name);
        // Otherwise the next page would be drawn together with this one.
        object->Destroy();
    }
}

TEST_F(PagesTest, EverySpriteAndFigureIsDrawn)
{
    constexpr float Cell = 66;
    constexpr int Columns = 16;
    const Json& icons = Assets::Document("icons.json");
    int count = 0;
    const auto add = [&](const std::string& name) -> SceneObject&
    {
        SceneObject& object = World::Create(name, root->Find("Normal"));
        UiRect& rect = object.Add<UiRect>();
        rect.SetAnchors({0, 1}, {0, 1});
        rect.SetPivot({0, 1});
        rect.SetSize(Vec2(Cell - 4));
        // Counted from the upper left corner, with y going up, hence the minus. The division of
        // whole numbers drops the rest: number 17 lands in column 1 and row -1, at (66, -66). Each
        // picture is 4 units smaller than its cell, which keeps neighbours apart.
        rect.SetAnchoredPosition(Vec2(float(count % Columns), float(-count / Columns)) * Cell);
        ++count;
        return object;
    };
    for (const auto& [atlas, sprites] : icons["atlases"].Items())
        for (const auto& [name, recipe] : sprites.Items())
            EXPECT_TRUE(add(name).Add<Image>().SetSprite(atlas, name)) << atlas << "/" << name;
    for (const auto& [name, figure] : icons["figures"].Items())
        EXPECT_TRUE(add(name).Add<FlatFigure>().Show(name)) << name;
    Waiting::isPretended = true; // they come a few in each frame
    // Draws at least once, and again until no picture is put off any longer; reading the screen
    // earlier would find empty cells.
    do
        Draw("sprites");
    while (SpritePictures::PutOff() > 0);

    // Something is seen in each cell.
    const Pixels pixels = Renderer::ReadScreen();
    // Turns interface units into pixels, since the window may have another width than the
    // interface.
    const float cell = Cell * float(pixels.width) / InterfaceWidth;
    for (int i = 0; i < count; ++i)
    {
        int most = 0;
        // The rows of the picture count from the top, like the rows of cells. The brightest green
        // value in the cell stands for whether something was drawn.
        for (int y = int(float(i / Columns) * cell); y < int(float(i / Columns + 1) * cell); ++y)
            for (int x = int(float(i % Columns) * cell); x < int(float(i % Columns + 1) * cell); ++x)
                most = std::max(most, int(pixels.data[size_t(y * pixels.width + x) * 4 + 1]));
        EXPECT_GT(most, 50) << root->Find("Normal")->Child(size_t(i))->Name();
    }
}

// Letters and icons share one large picture, which an evening of Japanese pages fills.
TEST_F(PagesTest, NoLetterIsMissingInTheFrameInWhichTheirRoomRunsOut)
{
    SceneObject& object = World::Create("text", root->Find("Normal"));
    object.Add<UiRect>().SetSize({600, 200});
    Label& label = object.Add<Label>();
    label.SetText("Sunny");
    // Takes the room before the label is first drawn, so its letters find none and room has to be
    // made within that very frame.
    ASSERT_TRUE(Atlas::Shared().Place({2047, 511})); // all of it
    Draw("full");
    const Pixels whenFull = Renderer::ReadScreen();
    Draw("afterwards");
    // A letter left out of the first frame would appear in the second, and the two pictures would
    // differ.
    EXPECT_TRUE(whenFull.data == Renderer::ReadScreen().data);
}
