// The window that the game is seen in, or a place to draw where nobody looks.
#pragma once

#include "engine/Math.h"

#include <functional>
#include <string>

struct Pixels;

namespace Window
{
// False, and a report that says what to do, without a display. Everything can then be drawn; see Renderer.
bool Open(const std::string& title, glm::ivec2 size, bool shrinksToFit); // the display, with its frame and in its shape
void SetIcon(Pixels icon);                                               // its colours multiplied with their alpha
bool OpenHidden(glm::ivec2 size);                                        // no display needed
bool IsClosing();                                                        // the player or the system wants the game to end

// Fingers, wheel, size, attention. While the game is in the background nothing else should run.
void HandleEvents();
bool IsAway();
void WaitForEvents();                          // a moment at most
bool NeedsPicture();                           // it was uncovered or has another size since the last one
void ListenToBack(std::function<void()> call); // Escape, and the back button of a phone
void Show();                                   // what was drawn last
void Close();
} // namespace Window
