/*
 * Turns descriptions in a document into effects, and an effect at a given second into shapes.
 * Effects::Find reads an effect on first demand and keeps it under its full name. AddTo works out
 * the age of each toy, and AddToy derives place, size and colour from that age and from Chance.
 * Nothing is remembered between frames, so the same seconds and seed give the same picture.
 */
#include "engine/animation/EffectData.h"

#include "engine/Errors.h"
#include "engine/animation/Figure.h"
#include "engine/animation/ModelLibrary.h"
#include "engine/assets/Assets.h"

#include <algorithm>
#include <map>

namespace
{
Vec3 ReadVector(const Json& list)
{
    return list.IsNull() ? Vec3(0) : Vec3(list[0].AsFloat(), list[1].AsFloat(), list[2].AsFloat());
}

EffectPart ReadPart(const Json& json, const Slots& slots)
{
    EffectPart part;
    if (json.Has("model"))
        part.model = ModelLibrary::Find(json["model"].AsText());
    else
        part.kind = Shapes::Named(json["s"].AsText());
    if (json.Has("clip"))
        part.clip = Clips::Named(json["clip"].AsText());
    part.hasAnimator = json["animator"].Or(false);
    part.count = json["n"].Or(1);
    part.every = json["every"].Or(0.f);
    part.after = json["after"].Or(0.f);
    part.life = json["life"].Or(part.life);
    part.again = json["again"].Or(part.again);
    // A single number serves as both smallest and largest, so such toys do not vary in size.
    part.size = json["z"].IsList() ? Vec2(json["z"][0].AsFloat(), json["z"][1].AsFloat()) : Vec2(json["z"].AsFloat());
    part.growth = json["k"].Or(1.f);
    part.shrinking = json["off"].Or(0.3f);
    part.at = ReadVector(json["p"]);
    part.aside = ReadVector(json["box"]);
    part.way = ReadVector(json["go"]);
    part.turn = ReadVector(json["t"]);
    part.ring = json["ring"].Or(0.f);
    part.tall = json["tall"].Or(0.f);
    part.away = json["away"].Or(0.f);
    part.up = json["up"].Or(0.f);
    part.round = json["round"].Or(0.f);
    part.spin = json["spin"].Or(0.f);
    part.isUpright = json["upright"].Or(false);
    for (const Json& colour : json["c"].Elements())
        part.colours.push_back(slots.Colour(Palette::ReadTint(colour)));
    if (json.Has("c2"))
        part.lastColour = slots.Colour(Palette::ReadTint(json["c2"]));
    part.glow = json["e"].Or(0.f);
    part.shade = json["shade"].Or(0.f);
    return part;
}

EffectData ReadEffect(const std::string& name, const Json& json, std::string_view accent)
{
    Slots slots;
    // The slots must be filled before the parts are read, as their colours are looked up there.
    slots.Set("accent", {accent});
    slots.Set("deep", {ModelLibrary::DeepOf(accent)});
    EffectData effect{.name = name, .stands = json["stands"].Or(0.f), .scale = json["scale"].Or(1.f)};
    effect.isOfPages = json.Has("images");
    for (const Json& part : json["parts"].Elements())
    {
        const EffectPart& read = effect.parts.emplace_back(ReadPart(part, slots));
        // The lengths are added as if all offsets pointed the same way, a generous radius that
        // needs no tracing of the paths. Models get 1 more.
        const float far = glm::length(read.at) + glm::length(read.aside) + glm::length(read.way) + read.ring + read.tall +
                          read.away + read.up + std::max(read.size.x, read.size.y) * std::max(read.growth, 1.f);
        effect.reach = std::max(effect.reach, far * effect.scale + (read.model ? 1 : 0));
    }
    return effect;
}

// The same for the same toy, however often it is drawn.
float Chance(uint32_t seed, int toy, int draw)
{
    uint32_t mixed = seed * 0x9E3779B9u + uint32_t(toy) * 0x85EBCA6Bu + uint32_t(draw) * 0xC2B2AE35u;
    mixed = (mixed ^ mixed >> 15) * 0x2C1B3C6Du;
    mixed = (mixed ^ mixed >> 12) * 0x297A2D39u;
    // The upper 24 bits, which a float holds exactly, give a number from 0 to just below 1.
    return float((mixed ^ mixed >> 15) >> 8) / float(1 << 24);
}

void AddModel(ShapeList& shapes, const EffectPart& part, Vec3 at, float size, float age, Vec3 toEye)
{
    // People stay upright and only turn about y towards the eye; other models keep their own turn
    // and spin about x.
    const Vec3 turn = part.model->isPerson ? Vec3(0, YawOf(toEye), 0) : part.turn + Vec3(part.spin * age, 0, 0);
    const Mat4 place = PlaceMatrix(at, Turn(turn), Vec3(size));
    const Pose pose = PoseAt(*part.model, part.clip, age, RestPose(*part.model));
    const Figure figure = Figure::At(*part.model, pose, place, part.clip, toEye);
    figure.AddTo(shapes);
    // With a shade of its own, the part gets it in AddToy instead.
    if (part.shade == 0)
        figure.AddShade(shapes, place);
}

void AddToy(ShapeList& shapes, const EffectPart& part, int toy, const Mat4& place, float age, uint32_t seed, Vec3 toEye)
{
    // Each trait draws under its own number; two that shared one would vary together.
    const auto chance = [&](int draw) { return Chance(seed, toy, draw); };
    // A toy that lives without end keeps share 0, so it neither moves along its way nor shrinks.
    const float share = part.life < 1e9f ? age / part.life : 0, left = 1 - share; // share: how much of its life is over
    // Toys are spread evenly: of 4, the second stands at 90 degrees, before the circling is added.
    const float angle = glm::radians(360.f * toy / part.count + part.round * age);
    const Vec3 out = part.isUpright ? Vec3(std::sin(angle), std::cos(angle), 0) : Vec3(std::sin(angle), 0, std::cos(angle));
    // Toys that circle keep to one exact ring; those that do not are scattered between 0.7 and 1
    // of it.
    const float ring = part.ring * (part.round != 0 ? 1 : glm::mix(0.7f, 1.f, chance(1)));
    // The rise is an arc: 0 at birth, the full "up" at half the life (4 * 0.5 * 0.5 = 1), and 0
    // again at the end.
    const float high = part.tall * chance(2) + part.up * 4 * share * left;
    const Vec3 aside = part.aside * (2.f * Vec3(chance(3), chance(4), chance(5)) - 1.f);
    // Flying outward is quick at first: three quarters of "away" are covered at half the life.
    const Vec3 way = part.way * share + out * (ring + part.away * (1 - left * left)) + Vec3(0, high, 0);
    const Vec3 at(place * Vec4(part.at + aside + way, 1));
    // With shrinking 0.3 a toy keeps its size until 0.3 of its life is left; with 0.15 left it has
    // half.
    const float whole = glm::length(Vec3(place[0])) * std::min(1.f, left / part.shrinking);
    const float grown = std::min(1.f, age / 0.1f) * glm::mix(1.f, part.growth, share);

    if (part.model)
    {
        // A model with a clip appears at full size, as its movement is to be seen from the start,
        // but it still shrinks at the end.
        AddModel(shapes, part, at, part.size.x * whole * (part.clip ? 1 : grown), age, toEye);
        if (part.shade > 0 && at.y < 1)
            AddContactShade(shapes, PlaceMatrix({at.x, 0, at.z}, Quat(1, 0, 0, 0), Vec3(1)),
                Vec2(0.6f * part.shade * glm::length(Vec3(place[0]))), 0.35f, true);
        return;
    }
    const bool isBall = part.kind == Shapes::Ball;
    const float askew = part.turn.z + glm::mix(-15.f, 15.f, chance(6)) + part.spin * age;
    // Toys take the colours in turn, so a part drawn as plain shapes needs at least one.
    const Vec3 colour = part.colours[toy % part.colours.size()];
    const float half = glm::mix(part.size.x, part.size.y, chance(7)) * whole * grown / 2;
    shapes[ShapeLayer::Toys].push_back(
        {.place = PlaceMatrix(at, isBall ? Quat(1, 0, 0, 0) : Facing(toEye) * Turn({0, 0, askew}), Vec3(1)),
            .size = {half, half, isBall ? half : 0.12f * half, isBall ? 1e9f : 0},
            .colour = Vec4(glm::mix(colour, part.lastColour.value_or(colour), share), 1),
            .light = {part.glow, 0, isBall ? 0.5f : 0, 0},
            .kind = part.kind});
}
} // namespace

void EffectData::AddTo(ShapeList& shapes, const Mat4& place, float seconds, uint32_t seed, Vec3 toEye, float stopped) const
{
    const Mat4 sized = glm::scale(place, Vec3(scale));
    for (const EffectPart& part : parts)
        for (int i = 0; i < part.count && !part.hasAnimator; ++i)
        {
            // With "after" 1 and "every" 0.5 the third toy begins at second 2. Its age falls back
            // to 0 each time "again" has passed.
            const float begun = seconds - part.after - i * part.every, age = std::fmod(begun, part.again);
            // An endless toy goes at once when the effect is stopped; others finish the round they
            // are in. With "again" 2 and a stop at 5, the round begun at 4 is still drawn, the one
            // begun at 6 is not.
            const bool isOver = part.life == 1e9f ? stopped < seconds : seconds - age > stopped;
            if (begun >= 0 && age < part.life && !isOver)
                AddToy(shapes, part, i, sized, age, seed, toEye);
        }
}

const EffectData* Effects::Find(const std::string& name)
{
    // Effects keep pointers to these entries; a map leaves them in place when others are added.
    static std::map<std::string, EffectData> known;
    const auto found = known.find(name);
    if (found != known.end())
        return &found->second;
    const size_t colon = name.find(':');
    const std::string accent = colon == name.npos ? "coral" : name.substr(colon + 1);
    const Json& json = Assets::Document("effects.json")[name.substr(0, colon)];
    if (json.IsNull())
        return nullptr;
    EffectData read;
    Guard("effect " + name, [&] { read = ReadEffect(name, json, accent); });
    return &known.emplace(name, std::move(read)).first->second;
}
