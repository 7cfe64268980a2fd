// Draws whoever is asked for in rows, as the player sees them. Build it with "tools/build play line-up", then for example
//   build/play/line-up people.png Npc_12 Npc_22:_Walk TV guizi03_12 accent=rose
//   build/play/line-up clips.png Npc_16:QiongBi_Walk Fx_Love frames=12 side=3     clips and effects, each in a row
//   build/play/line-up icons.png trophy/ furniture/machine004 side=200            pictures of the pages: an atlas or a single one

#include "engine/animation/EffectData.h"
#include "engine/animation/Figure.h"
#include "engine/animation/ModelLibrary.h"
#include "engine/animation/Portraits.h"
#include "engine/assets/Assets.h"
#include "engine/device/Window.h"

#include <map>
#include <span>

namespace
{
// A direction of nearly unit length, since 0.766² + 0.643² is about 1. Portrait, figures and
// effects all take this same value, and DrawWorld divides by its height to space the rows.
const Vec3 toEye(0, 0.766f, -0.643f); // the game's camera

void Require(bool holds, const std::string& otherwise)
{
    if (!holds)
        throw std::runtime_error(otherwise);
}

// Read has to run before either Draw method: it fills the fields and opens the renderer that both
// draw with.
struct LineUp
{
    // Words without "=" become names. Apart from the accent, each option lands in numbers, so
    // "yaw" is there only when it was asked for.
    std::string file, accent = "coral";
    std::vector<std::string> names;
    std::map<std::string, float> numbers = {{"frames", 1}, {"side", 2.2f}, {"level", 1}};

    // Takes the words after the program's own name. The count is checked before words[0] is
    // touched, and a number that std::stof can't parse throws.
    void Read(std::span<char*> words)
    {
        Require(words.size() > 1, "usage: line-up PICTURE NAME[:CLIP]... [frames=N] [side=N] [level=N] [yaw=N] [accent=NAME]");
        file = words[0];
        for (const std::string word : words.subspan(1))
            if (const size_t equals = word.find('='); equals == word.npos)
                names.push_back(word);
            else if (word.starts_with("accent"))
                accent = word.substr(equals + 1);
            else
                numbers[word.substr(0, equals)] = std::stof(word.substr(equals + 1));
        Require(Window::OpenHidden({16, 16}) && Renderer::Open(), "nothing to draw with");
    }

    void AddEffect(ShapeList& shapes, const EffectData& effect, float share, Vec3 at)
    {
        // The largest lift wins whatever the order of the parts: one at y = -1 raises the whole
        // effect to at least 1.2.
        for (const EffectPart& part : effect.parts) // what plays round a head stays above the floor
            at.y = std::max(at.y, 0.2f - part.at.y);
        // An effect with no duration of its own is sampled over two seconds, so share 0.5 shows it
        // at 1 second.
        const float seconds = share * (effect.stands > 0 ? effect.stands : 2);
        effect.AddTo(shapes, PlaceMatrix(at, Turn({0, 180, 0}), Vec3(1 / effect.scale)), seconds, 1, toEye);
    }

    // On what its clip was made for.
    void AddFigure(ShapeList& shapes, const std::string& name, const std::string& ending, float share, Vec3 at)
    {
        const ModelLibrary::Kind kind = ModelLibrary::KindOf(name);
        // The level asked for can only raise the one that the name itself carries.
        const ModelData* const data = ModelLibrary::Find(kind.model, {std::max(int(numbers["level"]), kind.level), accent});
        Require(data, "no model is called " + name);
        const ClipData* const clip = ending.empty() ? Clips::ForAction(*data, data->isPerson) : Clips::Ending(*data, ending);
        if (clip)
            if (const Json& on = Assets::Document("clips.json")["clips"][clip->name]["on"]; !on.IsNull())
            {
                // The furniture is drawn by the same method, shifted by the seat's x and z but
                // left at floor height, while the figure takes only the seat's y. "-" stands in
                // for a missing clip because an empty ending would pick the default action.
                const Vec3 seat = Vec3(on["at"][0].AsFloat(), on["at"][1].AsFloat(), on["at"][2].AsFloat()) * Hundredth;
                AddFigure(shapes, on["model"].AsText(), on["clip"].Or("-"), share, at + Vec3(seat.x, 0, seat.z));
                at.y = seat.y;
            }
        // Lifts the model until its lowest point touches the floor: a minimum of -0.4 gives y =
        // 0.4. This replaces a seat height set above.
        if (data->footprint.x == 0 && !data->isPerson)
            at.y = -data->bounds.Min().y;
        const Mat4 place =
            PlaceMatrix(at, Turn({0, numbers.contains("yaw") ? numbers["yaw"] : 180, 0}), Vec3(data->isPerson ? 2 : 1));
        // Without a clip the time is 0 and the rest pose is passed in. The head is resized before
        // Figure::At reads the pose.
        Pose pose = PoseAt(*data, clip, clip ? share * clip->length : 0, RestPose(*data));
        if (data->headScale != 1)
            pose[data->head].size *= data->headScale;
        const Figure figure = Figure::At(*data, pose, place, clip, toEye);
        figure.AddTo(shapes);
        figure.AddHeld(shapes, clip);
        figure.AddShade(shapes, place);
    }

    void DrawWorld()
    {
        // With several frames each name fills one row, otherwise rows hold up to 8. Ten names at
        // one frame give 8 columns and (10 + 7) / 8 = 2 rows.
        const int frames = int(numbers["frames"]), count = int(names.size()) * frames;
        const int columns = frames > 1 ? frames : std::min(count, 8), rows = (count + columns - 1) / columns;
        const float side = numbers["side"];
        Renderer::Portrait portrait{.toEye = toEye, .toSun = {-0.5f, 0.8f, -0.33f}, .halfHeight = rows * side / 2};
        portrait.shapes[ShapeLayer::Floors].push_back({.place = PlaceMatrix({0, -0.01f, 0}, Quat(1, 0, 0, 0), Vec3(1)),
            .size = {99, 0.01f, 99, 0},
            .colour = Vec4(Palette::Colour({"milk"}), 1),
            .light = Vec4(0),
            .kind = Shapes::Flat});
        for (int i = 0; i < count; ++i)
        {
            // Neighbouring cells share a name: with frames=12, cell 13 is the second name's frame
            // 1. A wish without a colon is all name.
            const std::string &wish = names[i / frames], name = wish.substr(0, wish.find(':'));
            // Seen at a slant, floor depth shrinks by toEye.y, so dividing by it keeps rows one
            // side apart in the picture. At side 2.2 that is about 2.87 along z.
            const Vec3 at((i % columns + 0.5f - columns / 2.f) * side, 0, (rows / 2.f - 0.82f - i / columns) * side / toEye.y);
            if (const EffectData* effect = Effects::Find(name))
                AddEffect(portrait.shapes, *effect, (i % frames + 0.5f) / frames, at);
            else
                AddFigure(portrait.shapes, name, name.size() < wish.size() ? wish.substr(name.size() + 1) : "",
                    float(i % frames) / frames, at);
        }
        // 49 pixels to a unit, matching halfHeight: two rows of 2.2 make 4.4 units, or 215 pixels.
        Picture picture(int(columns * side * 49), int(rows * side * 49));
        Renderer::DrawPortrait(portrait, picture);
        Require(Renderer::Read(picture).WritePng(file), file + " cannot be written");
    }

    void DrawIcons()
    {
        std::vector<const Json*> recipes;
        for (const std::string& name : names)
        {
            // A name ending in the slash takes the whole atlas, otherwise just the icon that
            // follows it. Recipes that make no portrait are dropped here, so the drawing loop can
            // dereference the result.
            const size_t slash = name.find('/');
            const Json& atlas = Assets::Document("icons.json")["atlases"][name.substr(0, slash)];
            for (const auto& [icon, recipe] : atlas.Items())
                if ((slash + 1 == name.size() || icon == name.substr(slash + 1)) && Portraits::Make(recipe))
                    recipes.push_back(&recipe);
        }
        // Values up to 3, such as the default 2.2 meant for DrawWorld, fall back to 96 pixels,
        // which gives 12 columns. side=200 gives 6.
        const int side = int(numbers["side"] > 3 ? numbers["side"] : 96), columns = 1200 / side;
        const int rows = (int(recipes.size()) + columns - 1) / columns;
        Pixels sheet{columns * side, rows * side, std::vector<unsigned char>(size_t(columns * side) * rows * side * 4, 255)};
        for (size_t i = 0; i < recipes.size(); ++i)
        {
            Picture picture(side, side);
            Renderer::DrawPortrait(*Portraits::Make(*recipes[i]), picture);
            const Pixels icon = Renderer::Read(picture);
            for (int at = 0; at < side * side * 4; ++at)
            {
                // at | 3 is the alpha byte of the same pixel, and x counts bytes, not pixels.
                // Adding 255 - alpha lays the colour over white: 100 at alpha 128 becomes 227, and
                // alpha itself always ends at 255.
                const int alpha = icon.data[at | 3], x = int(i % columns) * side * 4 + at % (side * 4);
                const int y = int(i / columns) * side + at / (side * 4);
                sheet.data[size_t(y) * sheet.width * 4 + x] = (unsigned char)(std::min(255, icon.data[at] + 255 - alpha));
            }
        }
        Require(sheet.WritePng(file), file + " cannot be written");
    }
};
} // namespace

// The first name alone decides between icons and world, for the whole picture. All the work runs
// inside Guard, whose result becomes the exit code.
int main(int count, char** words)
{
    const auto draw = [&]
    {
        LineUp lineUp;
        lineUp.Read({words + 1, words + count});
        if (!lineUp.names.empty() && lineUp.names.front().find('/') != std::string::npos)
            lineUp.DrawIcons();
        else
            lineUp.DrawWorld();
    };
    return Guard("line-up", draw) ? 0 : 1;
}
