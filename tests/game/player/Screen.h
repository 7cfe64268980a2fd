// What a player sees, and where a finger would have to go for it. Nothing here changes the game.
#pragma once

#include "base/GameEnums.h"
#include "engine/objects/SceneObject.h"

#include <optional>
#include <string>
#include <vector>

namespace Screen
{
// ---- Pages --------------------------------------------------------------------------------------------------------------------

std::string TopPage(); // what lies over the hospital and its buttons; empty when nothing does
// All of this name that a page shows; in a list also those that are scrolled a little out of sight.
std::vector<SceneObject*> Shown(const std::string& page, std::string_view name);
std::vector<std::string> Texts(const std::string& page);
std::vector<SceneObject*> Buttons();                         // all that can be pressed now, whoever's they are
std::vector<SceneObject*> ButtonsOverThings();               // over trash, cars and broken machines
std::optional<Vec2> PlaceToPress(const SceneObject* button); // none while it is hidden, grey or covered

// ---- The hospital -------------------------------------------------------------------------------------------------------------

bool IsOpenGround(Vec2 pixels); // on the screen, and no widget lies before it
Vec2 PixelsOf(Vec3 place);
std::vector<DepartmentType> Rooms();
Vec3 MiddleOf(DepartmentType room);
bool HasPadlock(DepartmentType room);
bool HasHoppingPadlock(DepartmentType room); // in view

// In view, in pixels.
std::vector<Vec2> Coins();
std::vector<Vec2> Trash();
std::vector<Vec2> Figures(RoleType type);
} // namespace Screen
