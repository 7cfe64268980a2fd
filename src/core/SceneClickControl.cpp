/*
 * A press stores its position and is announced at once; a release over an object counts as a tap
 * only near that stored position, so the press has to be reported first.
 */
#include "core/SceneClickControl.h"

#include "core/GameEvent.h"
#include "engine/device/Device.h"

void SceneClickControl::CheckClickDown(SceneObject* obj, Vec2 mousePos)
{
    m_clickDowmPos = mousePos;
    obj ? Send<SceneEvent::ClickDown>(obj) : Send<SceneEvent::ClickDown>();
}

bool SceneClickControl::CheckClickUp(SceneObject* obj, Vec2 mousePos)
{
    if (!canSceneClick)
        return false;
    if (!obj)
    {
        Send<SceneEvent::ClickUp>();
        return false;
    }
    if (!CheckItemClickByName(*obj) || !ClickUpNotMove(mousePos))
        return false;
    Send<SceneEvent::ClickUp>(obj);
    return true;
}

bool SceneClickControl::ClickUpNotMove(Vec2 mousePos) const
{
    return glm::distance(mousePos, m_clickDowmPos) < LongestSlide();
}

float SceneClickControl::LongestSlide()
{
    // On a screen 1920 pixels high, a release less than 40 pixels away is still a tap.
    return Device::ScreenSize().y / 48;
}
