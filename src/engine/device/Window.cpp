#include "engine/device/Window.h"

#include "engine/Errors.h"
#include "engine/audio/Sound.h"
#include "engine/device/Device.h"
#include "engine/objects/World.h"
#include "engine/render/Renderer.h"
#include "engine/ui/Pointer.h"

#include <SDL2/SDL.h>
#include <malloc.h>

#include <algorithm>

namespace
{
constexpr glm::ivec2 Smallest(180, 320);

SDL_Window* window = nullptr;
SDL_GLContext context = nullptr;
bool isClosing = false, isAway = false, needsPicture = false;
std::function<void()> onBack;

// In the middle of what task bars leave free. A frame tells its size only once it is shown, so there is room for any.
SDL_Rect FittedToDisplay(glm::ivec2 size)
{
    constexpr int FrameRoom = 80;
    SDL_Rect free{};
    if (SDL_GetDisplayUsableBounds(0, &free) != 0)
        return {SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y};
    const Vec2 room = Vec2(glm::ivec2(free.w, free.h) - FrameRoom) / Vec2(size);
    size = glm::max(glm::ivec2(glm::round(Vec2(size) * std::min({room.x, room.y, 1.f}))), Smallest);
    return {free.x + (free.w - size.x) / 2, free.y + (free.h - size.y) / 2, size.x, size.y};
}

bool OpenAny(const std::string& title, glm::ivec2 size, bool shrinksToFit, Uint32 flags)
{
    // Without this a machine that draws with its processor gives memory back and asks for it again in every frame.
    mallopt(M_TRIM_THRESHOLD, 1 << 30);
    mallopt(M_MMAP_THRESHOLD, 2 << 20); // but for whole pictures, which seldom come and go
    if (SDL_InitSubSystem(SDL_INIT_VIDEO))
        return false;
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0); // the world has its own
    const SDL_Rect place =
        shrinksToFit ? FittedToDisplay(size) : SDL_Rect{SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y};
    window = SDL_CreateWindow(title.c_str(), place.x, place.y, place.w, place.h, SDL_WINDOW_OPENGL | flags);
    context = window ? SDL_GL_CreateContext(window) : nullptr;
    if (window && !context)
    {
        SDL_GL_ResetAttributes(); // any older one: the renderer then says what is here
        context = SDL_GL_CreateContext(window);
    }
    return context;
}

Vec2 ToPixels(float x, float y) // SDL counts from the upper left, perhaps in larger units
{
    int width = 1, height = 1;
    SDL_GetWindowSize(window, &width, &height);
    const Vec2 screen = Device::ScreenSize();
    return {x / width * screen.x, screen.y - y / height * screen.y};
}

Vec2 MousePixels()
{
    int x = 0, y = 0;
    SDL_GetMouseState(&x, &y);
    return ToPixels(float(x), float(y));
}

void TellSize()
{
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(window, &width, &height);
    if (width > 0 && height > 0 && Vec2(width, height) != Device::ScreenSize())
        Device::SetScreenSize({width, height});
}

// Fingers are numbered by when they came: a second one is 1, and the next alone is 0 again.
constexpr SDL_FingerID NoFinger = -1;
std::array<SDL_FingerID, 10> fingers = []
{
    std::array<SDL_FingerID, 10> none;
    none.fill(NoFinger);
    return none;
}();

int FingerOf(SDL_FingerID id)
{
    auto known = std::ranges::find(fingers, id);
    if (known == fingers.end())
        known = std::ranges::find(fingers, NoFinger);
    if (known == fingers.end())
        known = fingers.end() - 1;
    *known = id;
    return int(known - fingers.begin());
}

// The mouse button that was held when the player left. SDL does not hear of it when it is let go over another window, takes it
// for held when it is pressed again, and tells nobody.
enum class LostButton
{
    None,
    Held,
    LetGo
} lostButton = LostButton::None;

void PressUnheard(Vec2 pixels)
{
    if (std::exchange(lostButton, LostButton::None) == LostButton::LetGo)
        Pointer::Press(0, pixels);
}

void WatchLostButton(bool isDown)
{
    if (lostButton == LostButton::Held && !isDown)
        lostButton = LostButton::LetGo;
    else if (lostButton == LostButton::LetGo && isDown && !isAway && SDL_GetMouseFocus() == window)
        PressUnheard(MousePixels());
}

void LoseFingers()
{
    for (int finger = 0; finger < int(fingers.size()); ++finger)
        Pointer::Lose(finger); // the mouse is the first
    fingers.fill(NoFinger);
    if (SDL_GetMouseState(nullptr, nullptr) & SDL_BUTTON_LMASK)
        lostButton = LostButton::Held;
}

// Losing the keys and being minimised are one absence.
void SetAway(bool away)
{
    if (away == isAway)
        return;
    isAway = away;
    Errors::Note(away ? "the player has left" : "the player is back");
    if (away)
    {
        LoseFingers();
        World::TellPause(true);
    }
    Sounds::SetInBackground(away);
    if (!away)
        World::TellFocus(true);
}

void HandleWindow(const SDL_WindowEvent& event)
{
    switch (event.event)
    {
    case SDL_WINDOWEVENT_EXPOSED:
    case SDL_WINDOWEVENT_SIZE_CHANGED:
        needsPicture = true;
        return TellSize();
    case SDL_WINDOWEVENT_FOCUS_LOST:
    case SDL_WINDOWEVENT_MINIMIZED:
        return SetAway(true);
    case SDL_WINDOWEVENT_FOCUS_GAINED:
        return SetAway(false);
    }
}

void Handle(const SDL_Event& event)
{
    const bool isTouch =
        event.type == SDL_MOUSEMOTION ? event.motion.which == SDL_TOUCH_MOUSEID : event.button.which == SDL_TOUCH_MOUSEID;
    const auto finger = [&] { return FingerOf(event.tfinger.fingerId); };
    const auto touched = [&]
    {
        const Vec2 screen = Device::ScreenSize();
        return Vec2(event.tfinger.x * screen.x, (1 - event.tfinger.y) * screen.y);
    };
    switch (event.type)
    {
    case SDL_QUIT:
        isClosing = true;
        return;
    case SDL_WINDOWEVENT:
        return HandleWindow(event.window);
    case SDL_KEYDOWN:
        if (const SDL_Keycode key = event.key.keysym.sym; onBack && (key == SDLK_ESCAPE || key == SDLK_AC_BACK))
            Guard("going back", onBack);
        return;
    case SDL_MOUSEBUTTONDOWN:
        if (event.button.button == SDL_BUTTON_LEFT && !isTouch)
            Pointer::Press(0, ToPixels(event.button.x, event.button.y));
        return;
    case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT && !isTouch)
        {
            const Vec2 pixels = ToPixels(event.button.x, event.button.y);
            if (isAway)
                lostButton = LostButton::None; // heard of after all
            else
                PressUnheard(pixels); // the click was too short to be watched
            Pointer::Release(0, pixels);
        }
        return;
    case SDL_MOUSEMOTION:
        if (!isTouch)
            Pointer::Move(0, ToPixels(event.motion.x, event.motion.y));
        return;
    case SDL_MOUSEWHEEL:
        return Pointer::Wheel(MousePixels(), event.wheel.preciseY * (event.wheel.direction == SDL_MOUSEWHEEL_FLIPPED ? -1 : 1));
    case SDL_FINGERDOWN:
        return Pointer::Press(finger(), touched());
    case SDL_FINGERMOTION:
        return Pointer::Move(finger(), touched());
    case SDL_FINGERUP:
        Pointer::Release(finger(), touched());
        fingers[finger()] = NoFinger;
        return;
    }
}
} // namespace

bool Window::Open(const std::string& title, glm::ivec2 size, bool shrinksToFit)
{
    SDL_SetHint(SDL_HINT_APP_NAME, title.c_str());
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0"); // the desktop keeps its shadows
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");           // the click that brings the player back counts
    const bool isOpen = OpenAny(title, size, shrinksToFit, SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    const std::string error = SDL_GetError(), driver = isOpen ? SDL_GetCurrentVideoDriver() : "";
    const bool isSeen = driver != "offscreen" && driver != "dummy"; // chosen where there is no display
    if (!isOpen || (!isSeen && !std::getenv("SDL_VIDEODRIVER")))
    {
        Errors::Report("no window can be opened (" + (isOpen ? "there is no display" : error) + "); --headless runs without one");
        return false;
    }
    SDL_SetWindowMinimumSize(window, Smallest.x, Smallest.y);
    TellSize();
    return true;
}

void Window::SetIcon(Pixels icon)
{
    for (size_t i = 0; i < icon.data.size(); ++i)
        if (const int alpha = icon.data[i | 3]; i % 4 != 3 && alpha > 0)
            icon.data[i] = uint8_t(std::min(icon.data[i] * 255 / alpha, 255));
    SDL_Surface* const surface =
        SDL_CreateRGBSurfaceWithFormatFrom(icon.data.data(), icon.width, icon.height, 32, icon.width * 4, SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(window, surface);
    SDL_FreeSurface(surface);
}

bool Window::OpenHidden(glm::ivec2 size)
{
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    if (!OpenAny("", {16, 16}, false, SDL_WINDOW_HIDDEN))
    {
        Errors::Report(std::string("nothing can be drawn: ") + SDL_GetError());
        return false;
    }
    Device::SetScreenSize(size);
    return true;
}

void Window::HandleEvents()
{
    // Asked first: if the game is to hear that the button is up, that is then among the events.
    const bool isWatching = lostButton != LostButton::None,
               isDown = isWatching && SDL_GetGlobalMouseState(nullptr, nullptr) & SDL_BUTTON_LMASK;
    SDL_PumpEvents(); // SDL_PollEvent finds none right after a wait
    SDL_Event event;
    while (SDL_PeepEvents(&event, 1, SDL_GETEVENT, SDL_FIRSTEVENT, SDL_LASTEVENT) > 0)
        Handle(event);
    if (isWatching)
        WatchLostButton(isDown);
}

void Window::WaitForEvents()
{
    constexpr int Milliseconds = 250; // then somebody looks whether a signal has come
    SDL_WaitEventTimeout(nullptr, Milliseconds);
}

bool Window::NeedsPicture()
{
    return needsPicture;
}
bool Window::IsClosing()
{
    return isClosing;
}
void Window::ListenToBack(std::function<void()> call)
{
    onBack = std::move(call);
}
bool Window::IsAway()
{
    return isAway;
}
void Window::Show()
{
    needsPicture = false;
    SDL_GL_SwapWindow(window);
}

void Window::Close()
{
    if (context)
        SDL_GL_DeleteContext(context);
    if (window)
        SDL_DestroyWindow(window);
    context = nullptr;
    window = nullptr;
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}
