/*
 * Splits the drawables into those that stand still and those that move, by how long their version
 * has stayed the same. Constructor and destructor keep the list that Update walks in each call;
 * Update fills standing, moving and changes, and ShapesOf collects shapes when somebody asks for
 * them. What is remembered between calls lies in each drawable's Sight.
 */
#include "engine/render/Cast.h"

#include "engine/objects/World.h"

namespace
{
constexpr int MostPatience = 1800; // frames

std::vector<Drawable*>& List()
{
    static std::vector<Drawable*> all;
    return all;
}

std::vector<Vec4>& Gone() // what stood still and was destroyed since somebody looked
{
    static std::vector<Vec4> balls;
    return balls;
}
} // namespace

Drawable::Drawable() : sight(std::make_unique<Sight>())
{
    List().push_back(this);
}

Drawable::~Drawable()
{
    std::erase(List(), this);
    if (sight->stands)
        Gone().push_back(sight->ball);
}

const std::vector<Drawable*>& Drawable::All()
{
    return List();
}

void Cast::Update(LayerMask layers)
{
    const bool isNewScene = scene != Scenes::ActiveName();
    scene = Scenes::ActiveName();
    standing.clear();
    moving.clear();
    // Takes the balls and leaves an empty list, so a destroyed drawable is reported once.
    changes = std::exchange(Gone(), {});
    for (Drawable* drawable : List())
    {
        Drawable::Sight& sight = *drawable->sight;
        const bool isSeen = drawable->IsActive() && layers & Layers::MaskOf(drawable->Object().GetLayer());
        const uint64_t version = isSeen ? drawable->ShapesVersion() : 0;
        const bool isSame = isSeen && version == sight.version;
        const auto change = [&](bool stands)
        {
            sight.stands = stands;
            changes.push_back(sight.ball);
        };
        // Has to come before the ball is renewed below: what must be drawn again is the place
        // where it stood.
        if (sight.stands && !isSame)
        {
            change(false);
            // Each relapse makes the wait longer: 2, 16, 128, 1024 and then 1800 frames.
            sight.patience = std::min(8 * sight.patience, MostPatience);
        }
        if (!isSeen)
        {
            sight.version = 0;
            continue;
        }
        // With a patience of 2 it stands in the second frame after its last change.
        sight.stillFor = isSame ? sight.stillFor + 1 : 0;
        if (!isSame)
        {
            sight.version = version;
            sight.ball = drawable->Reach();
            sight.isCollected = false;
        }
        if (!sight.stands && (sight.stillFor >= sight.patience || (isNewScene && drawable->StandsStill())))
            change(true);
        (sight.stands ? standing : moving).push_back(drawable);
    }
}

const ShapeList& Cast::ShapesOf(Drawable& drawable, Vec3 toEye)
{
    Drawable::Sight& sight = *drawable.sight;
    // Turning the eye also calls for new shapes, even if the version is the same.
    if (!sight.isCollected || sight.toEye != toEye)
    {
        sight.shapes.Clear();
        Guard("shapes of " + drawable.Object().Name(), [&] { drawable.Collect(sight.shapes, toEye); });
        sight.isCollected = true;
        sight.toEye = toEye;
        for (const auto& layer : sight.shapes.layers)
            for (const ShapeInstance& shape : layer) // it may reach further than it thinks
                sight.ball.w = std::max(sight.ball.w, glm::distance(Vec3(sight.ball), Vec3(shape.place[3])) + RadiusOf(shape));
    }
    return sight.shapes;
}
