/*
 * Paints icons and parts of figures at the width they are asked for and remembers them by the
 * address of their source, then by width. Outlines are drawn to pixels, while modelled recipes are
 * rendered as portraits; Settle finds either a place in the shared atlas, an album or an atlas of
 * its own. BeginFrame has to come before the requests of a frame, as it restarts the time allowed
 * for painting and the count that PutOff gives. Forget drops pictures, and with them the
 * references handed out earlier.
 */
#include "engine/ui/SpritePictures.h"

#include "engine/assets/Assets.h"
#include "engine/render/Surface.h"
#include "engine/time/Waiting.h"
#include "engine/ui/VectorPicture.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <chrono>
#include <map>

namespace
{
constexpr int MostShared = 400; // pixels
constexpr glm::ivec2 AlbumSize(1024);
constexpr int MostAlbums = 8;
constexpr float LargestToy = 256, LargestSet = 400;
constexpr float Reuse = 1.2f; // how much larger than needed a picture may be

using Time = std::chrono::steady_clock;
constexpr std::chrono::milliseconds PaintingInAFrame(12);
Time::duration painting{}; // in this frame
int putOff = 0;
bool mayPutOff = false;

using BySize = std::map<int, SpritePicture>;                      // by pixels
using Source = std::pair<const Json*, const Portraits::Subject*>; // both stay where they are
std::map<Source, BySize>& Known()
{
    // Nodes of a map do not move, so a returned reference outlasts the adding of other pictures.
    static auto* const known = new std::map<Source, BySize>;
    return *known;
}

// Modelled icons are too dear to be thrown out with the letters. When their album is full, another one is begun.
struct Albums
{
    std::shared_ptr<Atlas> last;
    int count = 0;

    static Albums& All()
    {
        static auto* const albums = new Albums;
        return *albums;
    }
    std::optional<glm::ivec2> Place(glm::ivec2 size)
    {
        if (const auto corner = last ? last->Place(size) : std::nullopt)
            return corner;
        // The full album lives on through the pictures that share it; only the newest one is
        // searched for room.
        last = std::make_shared<Atlas>(AlbumSize);
        ++count;
        return last->Place(size);
    }
};

// Finds a place for a picture of this size and has it painted there.
template <class Paint> void Settle(SpritePicture& picture, glm::ivec2 size, Paint paint)
{
    if (size.x <= 0 || size.y <= 0)
        return;
    // Must come before a place is looked for, as atlas() picks the own atlas if there is one. A
    // picture of 401 by 300 already gets its own.
    if (std::max(size.x, size.y) > MostShared)
        picture.own = std::make_shared<Atlas>(size + 1);
    const auto atlas = [&]() -> Atlas& { return picture.own ? *picture.own : Atlas::Shared(); };
    const auto corner = picture.isInAlbum ? Albums::All().Place(size) : atlas().Place(size);
    // Without a place the texture stays 0, which means that nothing is painted.
    if (!corner)
        return;
    // Only after Place, which may have begun a new album, and before the painting, since atlas()
    // would otherwise lead to the shared one.
    if (picture.isInAlbum)
        picture.own = Albums::All().last;
    paint(atlas(), *corner);
    picture.part = atlas().Part(*corner, size);
    picture.texture = atlas().Texture();
}

SpritePicture FromOutlines(std::span<const Json> parts, Vec2 box, float scale)
{
    SpritePicture picture;
    const VectorPicture drawn = VectorPicture::Draw(parts, box, scale);
    // From pixels to shares of the whole: if the box is 64 pixels wide and the ink starts at 16
    // and is 32 wide, corner is 0.25 and size 0.5.
    picture.corner = Vec2(drawn.corner) / (box * scale);
    picture.size = Vec2(drawn.size) / (box * scale);
    Settle(picture, drawn.size,
        [&](const Atlas& atlas, glm::ivec2 corner) { atlas.Write(corner, drawn.size, drawn.pixels.data()); });
    return picture;
}
} // namespace

float SpritePictures::AspectOf(const Json& recipe)
{
    const Json& icons = Assets::Document("icons.json");
    if (const Json& box = icons["vectors"][recipe["vector"].Or("")]["box"]; !box.IsNull())
        return box[0].AsFloat() / box[1].AsFloat();
    return icons["things"][recipe["thing"].Or("")]["aspect"].Or(icons["sets"][recipe["set"].Or("")]["aspect"].Or(1.f));
}

const SpritePicture& SpritePictures::OfRecipe(const Json& recipe, const Portraits::Subject* own, float pixels)
{
    const float aspect = AspectOf(recipe);
    const bool isVector = recipe.Has("vector");
    // Square modelled pictures have an upper limit: a thing asked for at 600 is painted at 256.
    // Other shapes and outlines get the full width.
    if (!isVector && aspect == 1)
        pixels = std::min(pixels, recipe.Has("set") ? LargestSet : LargestToy);
    const int width = std::max(1, int(std::ceil(pixels)));
    BySize& sizes = Known()[{&recipe, own}];
    // The smallest one that is large enough, unless it is far too large: for 100 pixels one of 115
    // will do, one of 125 will not.
    if (const auto found = sizes.lower_bound(width); found != sizes.end() && float(found->first) <= float(width) * Reuse)
        return found->second;

    // The time is compared before painting, so the first picture of a frame is always painted,
    // however long it takes.
    if (!isVector && width <= MostShared && mayPutOff && painting > PaintingInAFrame)
    {
        static const SpritePicture nothing;
        ++putOff;
        // Until then the largest known one stands in. Nothing is entered for this width, so a
        // later request tries again.
        return sizes.empty() ? nothing : sizes.rbegin()->second;
    }

    const Time::time_point start = Time::now();
    // Entered before it is painted: a width whose painting fails is found empty next time and not
    // tried again.
    SpritePicture& picture = sizes[width];
    Guard("picture of a sprite",
        [&]
        {
            if (isVector)
            {
                const Json& vector = Assets::Document("icons.json")["vectors"][recipe["vector"].AsText()];
                const Vec2 box(vector["box"][0].AsFloat(), vector["box"][1].AsFloat());
                picture = FromOutlines(vector["parts"].Elements(), box, float(width) / box.x);
            }
            else if (const auto portrait = Portraits::Make(recipe, own, aspect))
            {
                const glm::ivec2 size(width, std::lround(float(width) / aspect));
                // Rendered at double size and brought down while copying: 300 by 200 is drawn as
                // 600 by 400.
                const glm::ivec2 fine = size.x > MostShared ? size : 2 * size; // what is small must be smooth
                Picture drawn(fine.x, fine.y);
                Renderer::DrawPortrait(*portrait, drawn);
                // Settle reads this to choose between album and atlas, so it has to be set first.
                picture.isInAlbum = std::max(size.x, size.y) <= MostShared;
                Settle(picture, size,
                    [&](const Atlas& atlas, glm::ivec2 corner) { atlas.CopyFrom(drawn.surface->Frame(), fine, corner, size); });
            }
        });
    // Outlines use up the time as well, though they are never put off themselves.
    painting += Time::now() - start;
    return picture;
}

const SpritePicture& SpritePictures::OfPart(const Json& part, Vec2 box, float scale)
{
    BySize& sizes = Known()[{&part, nullptr}];
    const int width = int(std::ceil(box.x * scale));
    const auto [found, isNew] = sizes.try_emplace(width);
    // The scale is fitted to whole pixels, so the picture matches the width it is stored under: a
    // box of 80 at 1.01 gives 81 pixels and a scale of 1.0125. No larger width is reused here.
    if (isNew)
        Guard("part of a figure", [&] { found->second = FromOutlines({&part, 1}, box, float(width) / box.x); });
    return found->second;
}

void SpritePictures::BeginFrame()
{
    painting = {};
    putOff = 0;
    // Asked once, so the rule stays the same for the whole frame unless Forget lifts it.
    mayPutOff = Waiting::ForFrames();
}

int SpritePictures::PutOff()
{
    return putOff;
}

bool SpritePictures::AreTooMany()
{
    return Albums::All().count > MostAlbums;
}

void SpritePictures::Forget()
{
    if (!AreTooMany())
    {
        // Modelled pictures in albums stay; those in the shared atlas or in one of their own go.
        for (auto& [source, sizes] : Known())
            std::erase_if(sizes, [](const auto& entry) { return !entry.second.isInAlbum; });
        return;
    }
    Known().clear();
    // The count starts at 0 again. An album is freed once no copy of a picture holds it any more.
    Albums::All() = {};
    // Until the next BeginFrame everything asked for is painted at once, whatever it takes.
    mayPutOff = false; // what was on the screen must not blink
}
