/*
 * Draws the effect "glint" at the star point of the model on the same object, and nothing while
 * the model has no star.
 */
#include "engine/animation/Glint.h"

#include "engine/animation/EffectData.h"
#include "engine/animation/Model.h"
#include "engine/time/Clock.h"

void Glint::Collect(ShapeList& shapes, Vec3 toEye)
{
    const Model* const model = Get<Model>();
    if (const EffectData* effect = Effects::Find("glint"); effect && model && model->Data() && model->Data()->star)
        effect->AddTo(shapes, glm::translate(Object().WorldMatrix(), *model->Data()->star), float(Clock::GameTime()),
            uint32_t(Object().Number()), toEye);
}

uint64_t Glint::ShapesVersion()
{
    // Changes once a frame of game time, so the sparks stand still with that clock.
    return uint64_t(Clock::GameTime() * Clock::FramesPerSecond);
}

Vec4 Glint::Reach() const
{
    return {Object().Position() + Vec3(0, 1, 0), 2};
}
