#pragma once

#include <memory>
#include <vector>

#include "engine/render/SolidPart.h"
#include "engine/render/SolidRenderer.h"

namespace engine {

/// All solid parts of the scene. Those that have rested for a while are merged, as long as they rest.
class SolidScene {
public:
    void Add(SolidPart& part) { parts.push_back(&part); }
    void Remove(SolidPart& part);

    /// Once for each frame that is drawn, before the cameras.
    void Advance();
    /// Draws the layers of the mask. Only for the view of the screen is it worth merging.
    void Draw(const View& view, std::uint32_t layerMask, bool onScreen);
    bool HasAny(std::uint32_t layerMask) const;

    SolidRenderer renderer;

private:
    static bool Rests(const SolidPart& part);
    bool IsWorthMerging(std::uint32_t layerMask) const;
    void Merge(const View& view, std::uint32_t layerMask);

    std::vector<SolidPart*> parts;
    std::size_t gone = 0;  ///< where the last one stood that was removed
    std::vector<SolidShape> moving;
    std::unique_ptr<MergedSolids> merged;
    std::uint32_t mergedLayers = 0;
    bool outdated = false;
};

}  // namespace engine
