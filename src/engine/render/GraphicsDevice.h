#pragma once

#include <filesystem>
#include <memory>
#include <string>

#include "engine/render/RenderTexture.h"

struct SDL_Window;

namespace engine {

/// The drawing context: a window, or nothing but memory where there is no display or none is wanted. Either way the
/// frame is drawn into `Screen()`, so both show the same picture, but for its edges. One at a time.
class GraphicsDevice {
public:
    struct Options {
        std::string title;
        glm::ivec2 size{1080, 1920};  ///< of the window, or of the picture in memory
        bool window = true;           ///< false: draws in memory only
        bool mayShrink = false;       ///< the window, where the desktop has less room
        bool verticalSync = true;
    };
    explicit GraphicsDevice(const Options& options);
    ~GraphicsDevice();
    GraphicsDevice(const GraphicsDevice&) = delete;

    bool HasWindow() const { return hasWindow; }
    SDL_Window* Window() const { return window; }

    /// Whether there is time for smooth edges. They take the processor half of a frame, for which a picture in memory
    /// can wait and a player can't.
    bool CanSmoothEdges() const;

    /// The picture that is drawn each frame. It is as large as the window, but never wider than 3:4.
    RenderTexture& Screen() { return *screen; }
    /// Where the picture stands in the window, in pixels from the bottom left.
    PixelRect ScreenInWindow() const;
    /// Fits the picture to the window. True if its size has changed.
    bool FollowWindow();

    void SetVerticalSync(bool on);
    /// Shows the picture in the window.
    void Present();

private:
    glm::ivec2 WindowPixels() const;

    SDL_Window* window = nullptr;
    void* context = nullptr;
    bool hasWindow;
    std::unique_ptr<RenderTexture> screen;
};

/// Writes a picture as PNG. False if the file could not be written.
bool SavePng(const Texture& picture, const std::filesystem::path& file);

}  // namespace engine
