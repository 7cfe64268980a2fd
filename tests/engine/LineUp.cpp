// Draws whoever is asked for in rows, as the player sees them. Not a test: it runs when LINEUP says what to draw, for example
//   LINEUP="people.png Npc_12 Npc_22:Walk TV guizi03_12 accent=rose" build/play/test-engine --gtest_filter=*LineUp*
//   LINEUP="clips.png Npc_16:QiongBi_Walk Fx_Love frames=12 side=3" ...        clips and effects, each in a row

#include "EngineTest.h"

#include "engine/animation/Clips.h"
#include "engine/animation/Figure.h"
#include "engine/animation/ModelLibrary.h"
#include "engine/device/Device.h"
#include "engine/device/Window.h"
#include "engine/render/Renderer.h"

#include <map>
#include <sstream>

namespace
{
const Vec3 toEye(0, 0.766f, -0.643f); // the game's camera

// Finds the model by name, takes its pose at a share of the clip's length, and adds figure and
// shade to the shapes. An unknown name fails the test but leaves only this function, so the others
// are still drawn.
void AddFigure(ShapeList& shapes, const std::string& name, const std::string& ending, float share, Vec3 at, int level,
    const std::string& accent)
{
    const ModelLibrary::Kind kind = ModelLibrary::KindOf(name);
    // The level asked for can raise the one in the name, not lower it.
    const ModelData* const data = ModelLibrary::Find(kind.model, {std::max(level, kind.level), accent});
    ASSERT_TRUE(data) << name;
    const ClipData* const clip = ending.empty() ? nullptr : Clips::Ending(*data, ending);
    const Mat4 place = PlaceMatrix(at, Turn({0, 180, 0}), Vec3(data->isPerson ? 2 : 1));
    Pose pose = PoseAt(*data, clip, clip ? share * clip->length : 0, RestPose(*data));
    // Done on the finished pose, so the clip can't overwrite it.
    if (data->headScale != 1)
        pose[data->JointOf("head")].size *= data->headScale;
    const Figure figure = Figure::At(*data, pose, place, clip, toEye);
    figure.AddTo(shapes);
    figure.AddShade(shapes, place);
}
} // namespace

TEST_F(EngineTest, LineUp)
{
    const char* const wish = std::getenv("LINEUP");
    if (!wish)
        GTEST_SKIP() << "LINEUP names nobody";
    std::istringstream words(wish);
    std::string file, word, accent = "coral";
    std::vector<std::string> names;
    std::map<std::string, float> numbers = {{"frames", 1}, {"side", 2.2f}, {"level", 1}};
    words >> file;
    // A word without "=" is a name; of the rest, accent stays text and all others must be numbers,
    // or stof throws.
    while (words >> word)
        if (const size_t equals = word.find('='); equals == word.npos)
            names.push_back(word);
        else if (word.starts_with("accent"))
            accent = word.substr(equals + 1);
        else
            numbers[word.substr(0, equals)] = std::stof(word.substr(equals + 1));

    const int frames = int(numbers["frames"]), count = int(names.size()) * frames;
    // Several frames give each name its own row: 2 names with 12 frames make 12 columns and 2
    // rows. Single figures stand up to eight in a row.
    const int columns = frames > 1 ? frames : std::min(count, 8), rows = (count + columns - 1) / columns;
    const float side = numbers["side"];
    Renderer::Portrait portrait{
        .toEye = toEye, .toSun = {-0.5f, 0.8f, -0.33f}, .halfHeight = rows * side / 2, .background = Colour::FromHex("#FFF8EC")};
    for (int i = 0; i < count; ++i)
    {
        const std::string name = names[i / frames].substr(0, names[i / frames].find(':'));
        // Without a colon the name is the whole word, and the clip stays empty for the rest pose.
        const std::string clip = name.size() < names[i / frames].size() ? names[i / frames].substr(name.size() + 1) : "";
        // Columns are centred on zero. The camera looks down at a slant, which shortens the ground
        // by toEye.y; dividing by it keeps the rows one side apart in the picture.
        const Vec3 at(((i % columns) + 0.5f - columns / 2.f) * side, 0, (rows / 2.f - 0.82f - i / columns) * side / toEye.y);
        // Twelve frames show 0 to 11/12 of the clip; its very end is left out.
        AddFigure(portrait.shapes, name, clip, float(i % frames) / frames, at, int(numbers["level"]), accent);
    }
    ASSERT_TRUE(Window::OpenHidden({16, 16}) && Renderer::Open());
    // 49 pixels a unit: eight columns of 2.2 give a width of 862.
    Picture picture(int(columns * side * 49), int(rows * side * 49));
    Renderer::DrawPortrait(portrait, picture);
    EXPECT_TRUE(Renderer::Read(picture).WritePng(file));
}
