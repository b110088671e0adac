#pragma once

#include <set>
#include <string>

namespace engine {

/// What the drawing context says of itself. Without one all is empty.
struct GraphicsInfo {
    std::string vendor, name, version;
    int textureSize = 0;  ///< largest side, in pixels
    int cubemapSize = 0;
    int targets = 0;  ///< pictures that one drawing can go to
    int samples = 0;
    int uniformAlignment = 0;
    std::set<std::string, std::less<>> extensions;

    bool Has(std::string_view extension) const { return extensions.contains(extension); }
    /// Whether the processor draws, for want of a graphics card.
    bool DrawsWithProcessor() const;
    explicit operator bool() const { return !version.empty(); }

    static GraphicsInfo Read();
};

}  // namespace engine
