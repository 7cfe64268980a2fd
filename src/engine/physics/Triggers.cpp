// Bodies enter volumes and leave them again. Each side hears of it once.
#include "engine/physics/Placed.h"

#include <algorithm>
#include <array>

using Placed = Collider::Placed;

std::vector<Placed*> Placed::all;

namespace
{
// Volumes by the squares of floor that they touch, so that a step asks only those nearby.
constexpr float SquareSize = 4;
// Has to be a power of two, since the squares are picked with & (Side - 1). 32 squares of 4 units
// make the pattern repeat after 128 units: things at x 2 and x 130 share a square, which costs one
// more test in Meet but gives no false contact.
constexpr int Side = 32; // squares; beyond them the pattern repeats
std::array<std::vector<Placed*>, Side * Side> squares;
bool volumesChanged = false;

// From x -3 to 5 the numbers run from 4095 to 4097, which are the columns 31, 0 and 1.
template <class Call> void ForEachSquare(const Placed& placed, Call call)
{
    const auto number = [](float place) { return int(place / SquareSize + 4096); }; // above zero, where cutting is rounding down
    // Held to Side squares each way, so that something wider than the pattern does not get the
    // same square twice.
    const int x1 = number(placed.low.x), x2 = std::min(number(placed.high.x), x1 + Side - 1);
    const int z1 = number(placed.low.z), z2 = std::min(number(placed.high.z), z1 + Side - 1);
    for (int z = z1; z <= z2; ++z)
        for (int x = x1; x <= x2; ++x)
            call(squares[(z & (Side - 1)) * Side + (x & (Side - 1))]);
}

// Built anew as a whole. It has to run before squares are read again once a volume has moved or
// gone, as they hold plain pointers.
void ArrangeVolumes()
{
    for (auto& square : squares)
        square.clear();
    for (Placed* each : Placed::all)
        if (each->form.role == ColliderRole::Volume)
            ForEachSquare(*each, [each](std::vector<Placed*>& square) { square.push_back(each); });
    volumesChanged = false;
}

// Vectors times box.axes gives their parts along the box's own axes, so the box can be treated as
// upright. The distance to a box has a single valley along a line, so the sign of the slope tells
// which half to keep. A shape without a middle line, half.y 0, is settled by the first try.
bool IsRoundInBox(const Placed& round, const Placed& box)
{
    // Halves the middle line of the round shape towards where it is nearest to the box.
    const Vec3 middle = (round.middle - box.middle) * box.axes, up = Vec3(0, round.half.y, 0) * box.axes;
    float low = -1, high = 1;
    for (int i = 0; i < 12; ++i)
    {
        const float at = (low + high) / 2;
        const Vec3 point = middle + up * at, out = point - glm::clamp(point, -box.half, box.half);
        if (glm::dot(out, out) <= round.radius * round.radius)
            return true;
        const float slope = glm::dot(out, up);
        // No point of the line is nearer than this one, and it was too far away.
        if (slope == 0)
            return false;
        (slope > 0 ? high : low) = at;
    }
    return false;
}

bool Overlap(const Placed& a, const Placed& b)
{
    if (a.low.x > b.high.x || b.low.x > a.high.x || a.low.z > b.high.z || b.low.z > a.high.z || a.low.y > b.high.y ||
        b.low.y > a.high.y)
        return false;
    if (a.IsBox())
        return b.IsBox() || IsRoundInBox(b, a); // two boxes: by their bounds alone
    if (b.IsBox())
        return IsRoundInBox(a, b);
    // Two upright round shapes: sideways the middles count, upwards just the gap between their
    // middle lines. With middles 3 apart in height and half.y 1 each, a gap of 1 is left, which
    // radii of 0.5 and 0.5 just bridge.
    Vec3 apart = glm::abs(a.middle - b.middle);
    apart.y = std::max(apart.y - a.half.y - b.half.y, 0.f);
    return glm::dot(apart, apart) <= (a.radius + b.radius) * (a.radius + b.radius);
}

// The order of the arguments matters: with the body first it is false.
bool Meet(const Placed& volume, const Placed& body)
{
    return volume.form.role == ColliderRole::Volume && body.form.role == ColliderRole::Body && Overlap(volume, body) &&
           !volume.collider.Object().IsBelow(body.collider.Object()); // nobody enters a volume of his own
}

auto Find(Placed& one, const Placed& other)
{
    return std::ranges::find(one.contacts, &other, &Placed::Contact::other);
}

void Tell(const Placed& told, const Placed& other, bool enters)
{
    SceneObject &object = told.collider.Object(), &who = other.collider.Object();
    const std::string context = who.Name() + (enters ? " enters " : " leaves ") + object.Name();
    if (const auto subscriber = enters ? told.collider.onEnter : told.collider.onExit) // a copy: it may replace itself
        Guard(context, [&] { subscriber(who); });
    // By index, and with the size asked anew, since a notice may add components while the loop
    // runs.
    for (size_t i = 0; i < object.Components().size(); ++i)
        if (Component& component = *object.Components()[i]; component.Class().hooks & HookTrigger)
            Guard(context, [&] { enters ? component.OnTriggerEnter(who) : component.OnTriggerExit(who); });
}

// The pair was noted before any notice of this step went out, so everything is checked again here.
void Enter(Placed& volume, Placed& body)
{
    for (Placed* each : {&volume, &body}) // an earlier notice may have switched it off or moved it
    {
        if (!each->collider.IsEnabled() || std::ranges::find(Placed::all, each) == Placed::all.end())
            return;
        each->Refresh();
    }
    // The same pair can be noted more than once, by the body and by the volume if both changed, or
    // through several squares. The later ones end here.
    if (Find(volume, body) != volume.contacts.end() || !Meet(volume, body))
        return;
    // Both sides know of the contact before anyone is told, so that a notice which switches one of
    // them off can undo it completely.
    volume.contacts.push_back({&body});
    body.contacts.push_back({&volume});
    // Looked up anew for each side, because the first notice may already have ended the contact.
    // Then the second side hears neither of the entry nor of the exit.
    for (const auto& [told, other] : {std::pair(&volume, &body), std::pair(&body, &volume)})
        if (const auto contact = Find(*told, *other); contact != told->contacts.end())
        {
            // Set before the notice: if that ends the contact, the exit is still told.
            contact->isTold = true;
            Tell(*told, *other, true);
        }
}

// Forgets the contact on both sides before telling either. For a pair that has parted already both
// answers are false and nothing is told, so a pair may stand in the leaving list twice.
void Leave(Placed& one, Placed& other)
{
    const auto forget = [](Placed& from, const Placed& whom)
    {
        const auto contact = Find(from, whom);
        if (contact == from.contacts.end())
            return false;
        const bool wasTold = contact->isTold;
        from.contacts.erase(contact);
        return wasTold;
    };
    const bool oneHears = forget(one, other), otherHears = forget(other, one);
    if (oneHears)
        Tell(one, other, false);
    if (otherHears)
        Tell(other, one, false);
}
} // namespace

void Placed::LeaveAll()
{
    volumesChanged = true; // the squares may still know this one
    // Takes the last one until none is left, rather than looping over the list, which Leave
    // shortens and notices may change.
    while (!contacts.empty())
        Leave(*contacts.back().other, *this);
}

// First notes who leaves and who enters, and tells them afterwards, because notices may change the
// lists that are walked here.
void Physics::UpdateTriggers()
{
    static std::vector<Placed*> changed; // these keep their memory
    static std::vector<std::pair<Placed*, Placed*>> entering, leaving;
    changed.clear();
    entering.clear();
    leaving.clear();

    for (Placed* each : Placed::all)
    {
        each->Refresh();
        if (!each->hasChanged)
            continue;
        each->hasChanged = false;
        // A target meets nobody, but one that still has contacts had another role before and must
        // leave them.
        if (each->form.role != ColliderRole::Target || !each->contacts.empty())
            changed.push_back(each);
        volumesChanged |= each->form.role == ColliderRole::Volume;
    }
    if (volumesChanged)
        ArrangeVolumes();

    const auto compare = [](Placed& volume, Placed& body)
    {
        if (Find(body, volume) == body.contacts.end() && Meet(volume, body))
            entering.emplace_back(&volume, &body);
    };
    for (Placed* each : changed)
    {
        // A contact does not say which side is the volume, so both orders are tried.
        for (const auto& contact : each->contacts)
            if (!Meet(*each, *contact.other) && !Meet(*contact.other, *each))
                leaving.emplace_back(contact.other, each);
        // A changed body asks the squares it touches. A changed volume has to go through everyone,
        // as bodies are not kept in squares.
        if (each->form.role == ColliderRole::Body)
            ForEachSquare(*each,
                [&](const std::vector<Placed*>& square)
                {
                    for (Placed* volume : square)
                        compare(*volume, *each);
                });
        else
            for (Placed* body : Placed::all)
                compare(*each, *body);
    }
    // Exits come before entries, so a body that crosses from one volume into another has left the
    // first when it enters the second.
    for (const auto& [one, other] : leaving)
        Leave(*one, *other);
    for (const auto& [volume, body] : entering)
        Enter(*volume, *body);
}
