#include "engine/render/Renderer.h"

#include "engine/Errors.h"
#include "engine/device/Device.h"
#include "engine/render/Camera.h"
#include "engine/render/Drawable.h"
#include "engine/render/WorldPainter.h"
#include "engine/ui/Painter.h"

#include <epoxy/gl.h>

namespace
{
bool isOpen = false;

Surface& Screen()
{
    static Surface surface(Surface::Kind::ColourAndDepth);
    return surface;
}

// Drawn twice as large and halved: smooth edges.
void PaintSmooth(const WorldPainter::Scene& scene, const Surface& into, glm::ivec2 corner, glm::ivec2 size)
{
    static Surface large(Surface::Kind::ColourAndDepth);
    large.Resize(2 * size);
    WorldPainter::Paint(scene, large);
    large.CopyTo(into.Frame(), {0, 0}, 2 * size, corner, size);
}

Pixels ReadSurface(const Surface& surface)
{
    Pixels pixels{surface.Size().x, surface.Size().y, {}};
    const size_t row = size_t(pixels.width) * 4;
    pixels.data.resize(row * pixels.height);
    glBindFramebuffer(GL_FRAMEBUFFER, surface.Frame());
    glReadPixels(0, 0, pixels.width, pixels.height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data.data());
    for (int i = 0; i < pixels.height / 2; ++i) // the lowest row comes first
        std::swap_ranges(pixels.data.begin() + i * row, pixels.data.begin() + (i + 1) * row, pixels.data.end() - (i + 1) * row);
    return pixels;
}

void DrawCamera(const Camera& camera, const Surface& into)
{
    const SceneObject& object = camera.Object();
    const glm::quat turn = object.WorldTurn();
    const Vec3 toEye = -object.Forward();
    ShapeList shapes;
    shapes.isCloseUp = camera.Target() != nullptr;
    for (Drawable* drawable : Drawable::All())
        if (drawable->IsActive() && camera.layers & Layers::MaskOf(drawable->Object().GetLayer()))
            drawable->Collect(shapes, toEye);
    const Rect rect = camera.ViewRect();
    const float distance = glm::clamp(object.Position().y / std::max(toEye.y, 0.1f), 0.f, 100.f);
    const View view{object.Position() - toEye * distance, turn * Vec3(1, 0, 0), turn * Vec3(0, 1, 0), toEye,
        Vec2(camera.size * rect.size.x / rect.size.y, camera.size)};
    PaintSmooth({shapes, view, glm::normalize(camera.toSun), camera.background.AsVector(), 0, shapes.isCloseUp ? 2 : 0}, into,
        glm::ivec2(rect.min), glm::ivec2(rect.size));
}
} // namespace

bool Renderer::Open()
{
    if (epoxy_gl_version() < 33)
    {
        Errors::Report("OpenGL 3.3 is needed to draw, here is " + std::to_string(epoxy_gl_version() / 10.f).substr(0, 3));
        return false;
    }
    GLuint arrays;
    glGenVertexArrays(1, &arrays);
    glBindVertexArray(arrays);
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

void Renderer::Want() { isWanted = true; }
bool Renderer::IsWanted() { return isWanted; }

void Renderer::DrawFrame()
{
    isWanted = false;
    Surface::FreeUnused();
    Screen().Resize(glm::ivec2(Device::ScreenSize()));
    Screen().Begin();
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    for (const Camera* camera : Camera::All())
        if (camera->IsEnabled() && camera->IsActive())
        {
            if (const auto& picture = camera->Target())
                picture->surface->Resize({picture->width, picture->height});
            DrawCamera(*camera, camera->Target() ? *camera->Target()->surface : Screen());
        }
    Screen().Begin();
    UiPainter::Draw();
    Screen().CopyTo(0, {0, 0}, Screen().Size(), {0, 0}, Screen().Size());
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
    View view = View::From(portrait.toEye, Vec3(0), Vec2(portrait.halfHeight * size.x / size.y, portrait.halfHeight));
    view.centre = view.right * portrait.middle.x + view.up * portrait.middle.y;
    into.surface->Resize(size);
    PaintSmooth({portrait.shapes, view, glm::normalize(portrait.toSun), portrait.background.AsVector(), 0, 2}, *into.surface,
        {0, 0}, size);
}

std::shared_ptr<Picture> Renderer::StillOfScreen()
{
    const glm::ivec2 half = Screen().Size() / 2;
    const auto still = std::make_shared<Picture>(half.x, half.y);
    still->surface->Resize(half);
    Screen().CopyTo(still->surface->Frame(), {0, 0}, half * 2, {0, 0}, half);
    return still;
}
