// The game's interface without its scenes: pages, widgets, fingers.
#pragma once

#include "GameTest.h"

#include "core/GameEvent.h"
#include "engine/ui/Pointer.h"
#include "ui/UIManager.h"

class InterfaceGame : public GameTest
{
protected:
    InterfaceGame()
    {
        Device::SetScreenSize({540, 960}); // half a pixel a unit
        Device::SetLanguage("en");
    }
    // Opens a page and waits until it stands.
    UIBase& Open(const std::string& name, EventValue data = {})
    {
        pages.ShowPage(name, std::move(data));
        Run(0.5f);
        EXPECT_TRUE(pages.IsActive(name)) << name;
        return *pages.GetPage(name);
    }
    static Vec2 PixelsOf(const SceneObject& object)
    {
        const auto corners = object.Get<UiRect>()->WorldCorners();
        return UIManager::GetInstance().GetCanvas().ToPixels((corners[0] + corners[2]) / 2.f);
    }
    static void Tap(const SceneObject& object, float heldFor = 0)
    {
        const Vec2 at = PixelsOf(object);
        Pointer::Press(0, at);
        Run(heldFor);
        Pointer::Release(0, at);
        Frames(2);
    }
    UIManager& pages = UIManager::GetInstance();
};
