/*
 * Draws one frame after another into a shared screen surface and shows it in the window. DrawFrame
 * goes through the active cameras: those that reach the screen pass through LivePicture at a scale
 * chosen by Zoom, while others collect their shapes and light them straight into a Picture. The
 * interface is painted last, over the finished world. Open has to succeed before anything is
 * drawn, since it binds the vertex array and sets the winding that the meshes rely on. The reading
 * methods copy a surface back into top-down pixels.
 */
#include "engine/render/Renderer.h"

#include "engine/Errors.h"
#include "engine/device/Device.h"
#include "engine/render/Camera.h"
#include "engine/render/LivePicture.h"
#include "engine/render/Zoom.h"
#include "engine/time/Waiting.h"
#include "engine/ui/Painter.h"

#include <epoxy/gl.h>

#include <chrono>

namespace
{
bool isOpen = false;

Surface& Screen()
{
    static Surface surface(Surface::Kind::Colour);
    return surface;
}

Pixels ReadSurface(const Surface& surface)
{
    Pixels pixels{surface.Size().x, surface.Size().y, {}};
    const size_t row = size_t(pixels.width) * 4;
    pixels.data.resize(row * pixels.height);
    glBindFramebuffer(GL_FRAMEBUFFER, surface.Frame());
    glReadPixels(0, 0, pixels.width, pixels.height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data.data());
    // Of five rows, 0 changes with 4 and 1 with 3, and the middle one stays.
    for (int i = 0; i < pixels.height / 2; ++i) // the lowest row comes first
        std::swap_ranges(pixels.data.begin() + i * row, pixels.data.begin() + (i + 1) * row, pixels.data.end() - (i + 1) * row);
    return pixels;
}

bool DrawsWithProcessor()
{
    const std::string_view driver = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    return driver.find("llvmpipe") != driver.npos || driver.find("softpipe") != driver.npos;
}

Effort NextEffort(bool viewRests)
{
    using Time = std::chrono::steady_clock;
    static Pace pace(DrawsWithProcessor());
    static Time::time_point last = Time::now();
    // With a stepped clock no time passes here, so the pace does not depend on how fast the
    // machine really runs.
    const Time::time_point now = Clock::IsStepped() ? last : Time::now();
    return Waiting::ForFrames() ? pace.Next(now - std::exchange(last, now), viewRests) : Effort();
}

void DrawToScreen(const Camera& camera)
{
    static LivePicture picture;
    static Zoom zoom;
    static Surface small(Surface::Kind::Colour);
    static std::pair<Sheet, Sheet::Part> before;
    const Quat turn = camera.Object().WorldTurn();
    const Vec3 place = camera.Object().Position();
    const glm::ivec2 whole = Screen().Size();
    Sheet sheet{turn * Vec3(1, 0, 0), turn * Vec3(0, 1, 0), turn * Vec3(0, 0, -1), camera.PixelsPerUnit()};
    // Built before the zoom replaces pixelsPerUnit, so that a change of zoom alone does not count
    // as a moved view. The exchange below keeps it for the next frame and compares it with the
    // last one.
    const std::pair wanted(sheet, sheet.Around(place, whole));
    Effort effort = NextEffort(std::exchange(before, wanted) == wanted);

    // A divisor of 1.5 turns 1920 x 1080 into 1280 x 720. Scale and IsUnderWay are asked after
    // Next, so that they belong to this same frame.
    const glm::ivec2 size(glm::round(Vec2(whole) / zoom.Next(sheet.pixelsPerUnit, effort.hurry)));
    const bool isStretched = size != whole;
    sheet.pixelsPerUnit = zoom.Scale();
    effort.isPassing = zoom.IsUnderWay();
    // The small surface has the size of the whole screen and only a corner of it is used, so a new
    // zoom step needs no other size.
    if (isStretched)
        small.Resize(whole);
    picture.Draw(
        {sheet, sheet.Around(place, size), {.toSun = glm::normalize(camera.toSun)}, effort, camera.layers, camera.background},
        isStretched ? small : Screen());
    if (isStretched)
        small.CopyTo(Screen(), {0, 0}, size, {0, 0}, whole);
}

void DrawToPicture(const Camera& camera, const Surface& into)
{
    const Quat turn = camera.Object().WorldTurn();
    // Only the proportions of ViewSize count. A camera.size of 5 at 1600 x 800 gives half extents
    // of 10 and 5.
    const Vec2 size = camera.ViewSize();
    View view{camera.Object().Position(), turn * Vec3(1, 0, 0), turn * Vec3(0, 1, 0), turn * Vec3(0, 0, -1),
        Vec2(camera.size * size.x / size.y, camera.size)};
    static ShapeList shapes;
    shapes.Clear();
    shapes.isCloseUp = true;
    for (Drawable* drawable : Drawable::All())
        if (drawable->IsActive() && camera.layers & Layers::MaskOf(drawable->Object().GetLayer()) && view.Sees(drawable->Reach()))
            drawable->Collect(shapes, view.toEye);
    // The lowest origin of a solid shape, or the height of the camera if all lie above it. It is
    // thus never above the centre of the view.
    float ground = camera.Object().Position().y;
    for (const ShapeInstance& shape : shapes[ShapeLayer::Solid])
        ground = std::min(ground, shape.place[3].y);
    // Slides the centre along the line of sight down to the ground. From height 10 to ground 0
    // with toEye.y at 0.5 that is 20 units, unless ViewDepth / 2 is less. The 0.1 keeps a level
    // view from dividing by zero.
    view.centre -= view.toEye * std::min((view.centre.y - ground) / std::max(view.toEye.y, 0.1f), ViewDepth / 2);
    DrawLitScene(
        {shapes, view, glm::normalize(camera.toSun), ground, camera.background.AsVector(), 2}, into, {0, 0}, into.Size());
}
} // namespace

bool Renderer::Open()
{
    // The version comes as ten times major plus minor, so 21 is reported as 2.1.
    if (epoxy_gl_version() < 33)
    {
        Errors::Report("OpenGL 3.3 is needed to draw, here is " + std::to_string(epoxy_gl_version() / 10.f).substr(0, 3));
        return false;
    }
    // A core context needs a bound vertex array for attributes and draws. This one stays bound
    // from here on.
    GLuint arrays;
    glGenVertexArrays(1, &arrays);
    glBindVertexArray(arrays);
    glFrontFace(GL_CW); // the world is left-handed
    return isOpen = true;
}

bool Renderer::IsOpen()
{
    return isOpen;
}

namespace
{
bool isWanted = false;
} // namespace

void Renderer::Want()
{
    isWanted = true;
}
bool Renderer::IsWanted()
{
    return isWanted;
}

void Renderer::DrawFrame()
{
    // Cleared before drawing, so that a Want() made during this frame still stands after it.
    isWanted = false;
    Surface::FreeUnused();
    Screen().Resize(glm::ivec2(Device::ScreenSize()));
    Screen().Begin();
    static Colour background = Colour::FromHex("#3FB9EA"); // the loading page's sky; stays while the camera is off behind a page
    if (const Camera* main = Camera::Main())
        background = main->background;
    glClearColor(background.r, background.g, background.b, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    for (const Camera* camera : Camera::All())
        if (camera->IsEnabled() && camera->IsActive())
        {
            const std::shared_ptr<Picture>& picture = camera->Target();
            if (picture)
                picture->surface->Resize({picture->width, picture->height});
            if (picture && !camera->isMain)
                DrawToPicture(*camera, *picture->surface);
            else
                DrawToScreen(*camera);
            if (picture && camera->isMain) // a still of the world, which is on the screen in any case
                Screen().CopyTo(*picture->surface, {0, 0}, Screen().Size(), {0, 0}, picture->surface->Size());
        }
    // Cameras may have drawn into other surfaces, so the screen is made the target again before
    // the interface.
    Screen().Begin();
    UiPainter::Draw();
    Screen().ShowInWindow();
}

void Renderer::ShowAgain()
{
    Screen().Size() == glm::ivec2(Device::ScreenSize()) ? Screen().ShowInWindow() : DrawFrame();
}

Pixels Renderer::ReadScreen()
{
    return ReadSurface(Screen());
}
Pixels Renderer::Read(const Picture& picture)
{
    return ReadSurface(*picture.surface);
}

void Renderer::DrawPortrait(const Portrait& portrait, Picture& into)
{
    const glm::ivec2 size(into.width, into.height);
    // The view starts at the origin and is then moved along its own axes, so middle counts in the
    // picture's right and up, not in the world's. A halfHeight of 1 at 200 x 100 shows 2 units to
    // either side.
    View view = View::From(portrait.toEye, Vec3(0), Vec2(portrait.halfHeight * size.x / size.y, portrait.halfHeight));
    view.centre = view.right * portrait.middle.x + view.up * portrait.middle.y;
    into.surface->Resize(size);
    DrawLitScene({portrait.shapes, view, glm::normalize(portrait.toSun), 0, portrait.background.AsVector(), 2}, *into.surface,
        {0, 0}, size);
}
