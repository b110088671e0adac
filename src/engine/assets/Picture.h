#pragma once

#include <memory>
#include <string_view>

#include "engine/assets/BundleFile.h"
#include "engine/assets/Sprite.h"

namespace engine {

// How bundles store pictures: a few facts, then the picture file.

constexpr int kLargestPicture = 4096;  ///< pixels a side: every graphics chip takes textures of this size

std::string WriteTexture(std::string_view picture, float pixelsPerUnit);
std::shared_ptr<Asset> ReadTexture(const StoredAsset& stored);

struct StoredSprite {
    std::string name;
    PixelRect place;
    glm::vec2 pivot{0.5f};
    glm::vec4 border{0};
};
std::string WriteAtlas(std::string_view picture, float pixelsPerUnit, const std::vector<StoredSprite>& sprites);
std::shared_ptr<Asset> ReadAtlas(const StoredAsset& stored);
/// The pixels of either, for the two above. Any thread.
std::shared_ptr<void> DecodePicture(const StoredAsset& stored);

}  // namespace engine
