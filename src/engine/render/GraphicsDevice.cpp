/*
 * Sets up SDL and an OpenGL ES 3 context, with a visible window or in memory, and owns the picture
 * that each frame is drawn into. `FollowWindow` keeps that picture as large as `ScreenInWindow`
 * allows, and `Present` copies it to the same place in the window. The constructor's order
 * matters: video, attributes, window, context, and only then anything that lives on the GPU.
 * `SavePng` writes a texture to a file.
 */
#include "engine/render/GraphicsDevice.h"

#include <SDL.h>
#include <SDL_image.h>

#include <algorithm>
#include <stdexcept>

#include "engine/base/Log.h"
#include "engine/render/Gl.h"
#include "engine/render/GraphicsInfo.h"

#if __has_feature(address_sanitizer)
#include <dlfcn.h>
#include <link.h>
#endif

namespace engine {
namespace {

[[noreturn]] void Fail(const char* what) { throw std::runtime_error(std::string(what) + ": " + SDL_GetError()); }

/// A window where there is a display and one is wanted, else SDL's driver that draws in memory.
bool StartVideo(bool wantWindow)
{
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");  // else a program that asks SDL for no events can't be ended
    if (wantWindow && SDL_InitSubSystem(SDL_INIT_VIDEO) == 0) {
        // SDL may itself settle on the driver without a display; that counts as success here but
        // not as a window.
        if (SDL_GetCurrentVideoDriver() != std::string_view("offscreen")) return true;
        Log::Warning("no display: drawing in memory");
        return false;
    }
    // This priority outranks a driver named in the environment.
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Fail("no drawing context");
    return false;
}

/// As large as the desktop has room for, in the same shape.
glm::ivec2 FitDesktop(glm::ivec2 size)
{
    SDL_Rect room;
    if (SDL_GetDisplayUsableBounds(0, &room) != 0) return size;
    constexpr float kWithoutFrame = 0.95f;  // the rest is for the window's title
    const glm::vec2 scale = glm::vec2(room.w, room.h) * kWithoutFrame / glm::vec2(size);
    // The smaller scale keeps the shape, and the 1 keeps it from growing. On a free area of 1920 x
    // 1080, a size of 1080 x 1920 is scaled by 1026 / 1920 and becomes 577 x 1026.
    return glm::vec2(size) * std::min({scale.x, scale.y, 1.0f});
}

/// Drivers keep a few things for ever. The leak check takes them for lost once their module is unloaded.
void KeepDriverLoaded()
{
#if __has_feature(address_sanitizer)
    const auto keep = [](dl_phdr_info* module, std::size_t, void*) {
        // `RTLD_NOLOAD` opens only what is loaded already, and `RTLD_NODELETE` then pins it. So
        // this must run once the context has brought in the driver.
        dlopen(module->dlpi_name, RTLD_NOLOAD | RTLD_NODELETE | RTLD_LAZY);
        return 0;
    };
    dl_iterate_phdr(keep, nullptr);
#endif
}

}  // namespace

GraphicsDevice::GraphicsDevice(const Options& options)
{
    SDL_SetMainReady();
    hasWindow = StartVideo(options.window);
    // SDL reads these attributes when it makes the window and the context, so they come before
    // both.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    // The window needs no depth, as it only receives the finished picture.
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);

    const glm::ivec2 size = hasWindow && options.mayShrink ? FitDesktop(options.size) : options.size;
    const auto flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    window =
        SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y, flags);
    if (!window) Fail("no window");
    context = SDL_GL_CreateContext(window);
    if (!context) Fail("no OpenGL ES 3");
    KeepDriverLoaded();
    // Before the first GPU object, which would otherwise read as absent.
    GpuObject::ContextMade();
    SetVerticalSync(options.verticalSync);
    // The size is only a start; `FollowWindow` sets the real one.
    screen = std::make_unique<RenderTexture>(1, 1);
    FollowWindow();
}

GraphicsDevice::~GraphicsDevice()
{
    // The picture goes while its context still stands, so that its objects are deleted. After
    // `ContextGone` those left elsewhere make no more calls to OpenGL.
    screen.reset();
    GpuObject::ContextGone();
    if (context) SDL_GL_DeleteContext(context);
    if (window) SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

bool GraphicsDevice::CanSmoothEdges() const { return !hasWindow || !GraphicsInfo::Read().DrawsWithProcessor(); }

glm::ivec2 GraphicsDevice::WindowPixels() const
{
    glm::ivec2 size;
    SDL_GL_GetDrawableSize(window, &size.x, &size.y);
    // Guards against an empty window, for which no picture could be made.
    return glm::max(size, 1);
}

PixelRect GraphicsDevice::ScreenInWindow() const
{
    const glm::ivec2 size = WindowPixels();
    // A window of 1920 x 1080 gets a picture 810 wide with 555 free on its left; one of 1080 x
    // 1920 is filled, as 1440 would be more than it has. The inner `max` matters at a height of 1,
    // where 3 / 4 rounds to 0.
    const int width = std::min(size.x, std::max(size.y * 3 / 4, 1));
    return {(size.x - width) / 2, 0, width, size.y};
}

bool GraphicsDevice::FollowWindow()
{
    const PixelRect place = ScreenInWindow();
    if (screen->Width() == place.width && screen->Height() == place.height) return false;
    screen->Resize(place.width, place.height);
    return true;
}

void GraphicsDevice::SetVerticalSync(bool on) { SDL_GL_SetSwapInterval(on && hasWindow ? 1 : 0); }

void GraphicsDevice::Present()
{
    if (!hasWindow) return;
    const glm::ivec2 size = WindowPixels();
    const PixelRect place = ScreenInWindow();
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glClearColor(0, 0, 0, 1);
    // Only a picture narrower than the window leaves bars to blacken.
    if (place.width < size.x) glClear(GL_COLOR_BUFFER_BIT);
    screen->CopyToWindow(place);
    SDL_GL_SwapWindow(window);
}

bool SavePng(const Texture& picture, const std::filesystem::path& file)
{
    const int width = picture.Width(), height = picture.Height();
    // The rows below count on four bytes for each pixel.
    if (picture.PixelFormat() != Texture::Format::Color) return false;
    std::vector<std::uint8_t> bytes = picture.Read({0, 0, width, height});
    const std::size_t row = std::size_t(width) * 4;
    // With an odd height the middle row stays: of 5 rows, 0 and 4 change places, then 1 and 3.
    for (int y = 0; y < height / 2; ++y)  // files begin at the top
        std::swap_ranges(&bytes[y * row], &bytes[y * row] + row, &bytes[(height - 1 - y) * row]);
    // The surface borrows `bytes` without copying, so they must outlive it.
    SDL_Surface* surface =
        SDL_CreateRGBSurfaceWithFormatFrom(bytes.data(), width, height, 32, int(row), SDL_PIXELFORMAT_RGBA32);
    const bool saved = surface && IMG_SavePNG(surface, file.c_str()) == 0;
    SDL_FreeSurface(surface);
    return saved;
}

}  // namespace engine
