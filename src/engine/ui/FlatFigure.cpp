/*
 * Animates a figure of named parts by computing its whole pose from the clip's name and the
 * seconds since it began. Show loads the parts from the icons file, Play sets the clip and its
 * length, and Advance moves the time on, poses, and then tells the listener of an end. Pose sets
 * visibility, scale and angle of each part anew, so nothing adds up from frame to frame. What
 * outlives a clip is the sad mouth, which lasts through idling until another kind of clip is
 * played.
 */
#include "engine/ui/FlatFigure.h"

#include "engine/assets/Assets.h"
#include "engine/objects/World.h"
#include "engine/time/Clock.h"

#include <algorithm>
#include <cmath>
#include <random>

namespace
{
constexpr float Breath = 3, BreathHeight = 0.01f;  // seconds, share of the height
constexpr float Blink = 0.12f, BlinkHeight = 0.1f; // seconds, share of the eye's height
constexpr float Syllable = 0.12f;                  // seconds until the mouth changes
constexpr float Hopping = 20, WideEyes = 1.25f, HopSeconds = 0.35f;
constexpr float Frown = 18, Trembling = 4;         // degrees
constexpr float WinkStart = 0.4f, WinkEnd = 0.75f; // seconds
constexpr float HeartRise = 120, HeartSize = 110;  // interface units

const Json& Figures()
{
    return Assets::Document("icons.json")["figures"];
}

bool IsTalk(std::string_view clip)
{
    return clip.find("jiangshu") != clip.npos || clip.find("_shuo") != clip.npos;
}
bool IsLove(std::string_view clip)
{
    return clip.starts_with("aixin");
}
bool IsFright(std::string_view clip)
{
    return clip.starts_with("chijing");
}
bool IsAnger(std::string_view clip)
{
    return clip == "zhuli_shengqi";
}
bool IsSad(std::string_view clip)
{
    return IsAnger(clip) || clip == "chijing_shuo"; // without a word it is a nice surprise
}
// A guest who does nothing has his own name for it.
bool IsIdle(std::string_view clip)
{
    return clip == "idle" || clip == "anima_idle" || Figures().Has(clip);
}

float LengthOf(std::string_view clip)
{
    // The order of the tests matters: "chijing_shuo" is both talk and fright, and gets the 2.4
    // seconds of talk. An even number of syllables lets the mouth go on alternating across rounds.
    // Zero stands for an unknown clip.
    return IsIdle(clip)     ? Breath
           : IsTalk(clip)   ? 20 * Syllable
           : IsLove(clip)   ? 1.2f
           : IsFright(clip) ? 1
           : IsAnger(clip)  ? 2
                            : 0;
}

float TimeToNextBlink()
{
    static std::minstd_rand generator; // looks draw from one of their own, or a picture would change what happens
    return std::uniform_real_distribution(2.f, 5.f)(generator);
}
} // namespace

FlatFigure::FlatFigure()
{
    takesHits = false;
}

bool FlatFigure::Show(const std::string& name)
{
    // "hushi/hushi_SkeletonData" becomes "hushi" here and "nurse" below. A name without a slash or
    // suffix passes through whole.
    std::string who = name.substr(name.rfind('/') + 1);
    who = who.substr(0, who.find("_SkeletonData"));
    if (who == "hushi")
        who = "nurse";
    else if (who == "Npc_01")
        who = "aidehua";
    const Json& figure = Figures()[who];
    if (figure.IsNull())
    {
        Errors::Report("nobody is called " + name + " among the figures, the old one stays");
        return false;
    }
    shown = who;
    // Both lists are filled side by side, since Pose looks up the file's "off" by the index of the
    // part.
    parts.clear();
    drawnHidden.clear();
    for (const Json& part : figure["parts"].Elements())
    {
        parts.push_back({part["name"].AsText()});
        drawnHidden.push_back(part["off"].Or(false));
    }
    Pose();
    return true;
}

void FlatFigure::SetUpPose()
{
    // The clip is taken away while Pose runs, so that its movement stays out of the pose, and is
    // put back with its time unchanged.
    const std::string playing = std::exchange(clip, {});
    Pose();
    clip = playing;
}

void FlatFigure::Clear()
{
    clip.clear();
}

void FlatFigure::Play(const std::string& newClip, bool loop)
{
    // What stands before the first underscore, or the whole name without one, changes the figure
    // if the file knows it; otherwise the present one stays.
    const std::string who = newClip.substr(0, newClip.find('_'));
    if (who != shown && Figures().Has(who))
        Show(who);
    clip = newClip;
    if (!IsIdle(clip)) // bad news is not forgotten once it is told
        isSad = IsSad(clip);
    loops = loop;
    seconds = 0;
    nextBlink = TimeToNextBlink();
    length = LengthOf(clip);
    // With a length of 0 the next Advance ends the clip, looped or not.
    if (length == 0)
        Errors::Report("figure " + shown + " knows no clip " + clip + ", it ends at once");
    Pose();
}

void FlatFigure::PlayThenIdle(const std::string& first)
{
    Play(first, false);
    // The name is compared because another clip may have been played meanwhile, and its end must
    // not start the idling. The listener stays after that and ignores the rounds of "idle".
    ListenToEnds(
        [this, first](const std::string& ended)
        {
            if (ended == first)
                Play("idle", true);
        });
}

void FlatFigure::OnFrame()
{
    Advance(Clock::FrameTime());
}

void FlatFigure::Advance(float passed)
{
    if (clip.empty())
        return;
    seconds += passed;
    const bool ends = seconds >= length;
    // Kept for the listener, since the clip may be cleared before the call.
    const std::string ended = clip;
    if (ends && loops && length > 0)
    {
        // The overshoot is kept: 3.02 seconds of a 3 second breath go on at 0.02. The next blink
        // moves back by the same length, so its wait is not changed.
        seconds -= length;
        nextBlink -= length;
    }
    // Posed while the clip is still set, so that its last moment is shown; for a loving clip this
    // hides the heart.
    Pose();
    if (!ends)
        return;
    // Cleared before the call, or a clip that the listener starts would be wiped out.
    if (!loops || length == 0)
        clip.clear();
    // A copy, because the listener may replace itself through ListenToEnds.
    if (const auto call = onEnd) // it often plays the next one
        call(ended);
}

// ---- What moves -----------------------------------------------------------------------------------------------------------

void FlatFigure::Pose()
{
    const bool idles = IsIdle(clip), opensMouth = IsTalk(clip) && int(seconds / Syllable) % 2 == 1;
    const bool isAngry = IsAnger(clip), isAfraid = IsFright(clip);
    // A figure without a "wink_r" part does not wink, or its right eye would vanish with nothing
    // in its place.
    const bool winks = IsLove(clip) && !loops && seconds >= WinkStart && seconds < WinkEnd &&
                       std::ranges::count(parts, "wink_r", &Part::name) > 0;
    // A blink due at 3 lasts until 3.12; the first pose after that draws the next one, 2 to 5
    // seconds on.
    if (seconds > nextBlink + Blink)
        nextBlink = seconds + TimeToNextBlink();
    const bool blinks = idles && seconds >= nextBlink;
    // Goes from 1 up to 1.01 at half a breath and back, so rounds join without a jump.
    stretch = idles ? 1 + BreathHeight * (1 - std::cos(seconds / Breath * 6.2831853f)) / 2 : 1;
    // Half a sine wave: up to 20 at 0.175 seconds and down again at 0.35.
    hop = isAfraid && seconds < HopSeconds ? Hopping * std::sin(seconds / HopSeconds * 3.1415927f) : 0;
    for (size_t i = 0; i < parts.size(); ++i)
    {
        Part& part = parts[i];
        const std::string_view name = part.name;
        const bool isEye = name.starts_with("eye_"), isShine = name.starts_with("shine_");
        const bool isOnEye = isShine || name.starts_with("lash_");
        // A blinking eye is only pressed flat, but shine and lashes must go, as they would stand
        // out from it. A wink takes away all of the right eye.
        const bool isGone = (blinks && isOnEye) || (winks && (isEye || isOnEye) && name.ends_with("_r"));
        part.isShown = (winks && name == "wink_r") || (!drawnHidden[i] && !isGone);
        part.scale = Vec2(1);
        part.degrees = 0;
        if (isEye && blinks)
            part.scale.y = BlinkHeight;
        if ((isEye || isShine) && isAfraid)
            part.scale = Vec2(WideEyes);
        // Both mouths are flipped from what the file says, so one takes the place of the other.
        if (opensMouth && (name == "mouth" || name == "mouth_open"))
            part.isShown = !part.isShown;
        if (isSad && name == "mouth")
            part.degrees = 180;
        if (isAngry && name.starts_with("brow_"))
        {
            part.isShown = true;
            // The brows turn in opposite directions, each by 14 to 22 degrees.
            part.degrees = (name == "brow_l" ? -1 : 1) * (Frown + Trembling * std::sin(seconds * 40));
        }
    }
    // A share of 1 hides the heart, which is what every other clip needs.
    ShowHeart(IsLove(clip) ? seconds / length : 1);
}

// It rises beside the face and fades.
void FlatFigure::ShowHeart(float share)
{
    SceneObject* heart = Object().Find("heart");
    // Made when first needed and then kept, only switched on and off.
    if (!heart && share < 1)
    {
        heart = &World::Create("heart", &Object());
        heart->Add<UiRect>().SetSize(Vec2(HeartSize));
        Image& image = heart->Add<Image>();
        image.takesHits = false;
        image.SetSprite("main", "h_fur_heart");
    }
    if (!heart)
        return;
    heart->SetActive(share < 1);
    heart->Get<UiRect>()->SetAnchoredPosition({Get<UiRect>()->Size().x / 2, HeartRise * share});
    // The cube keeps it strong for long: at half the way it is 60 units up and still has an alpha
    // of 0.875.
    heart->Get<Image>()->SetAlpha(1 - share * share * share);
}

void FlatFigure::CopyFrom(const Component& original, const CloneMap& copies)
{
    Graphic::CopyFrom(original, copies);
    const auto& from = static_cast<const FlatFigure&>(original);
    // The copy builds its own parts from the name and starts the clip from its beginning. The
    // listener is not taken along.
    if (!from.shown.empty())
        Show(from.shown);
    if (!from.clip.empty())
        Play(from.clip, from.loops);
}
