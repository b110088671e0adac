#pragma once

#include <cstdint>

namespace game {

/// While a window covers the whole shop, neither that nor what lies over it needs to be drawn.
class ShopCover {
public:
    void Hide(bool on);

private:
    bool hides = false;
    std::uint32_t shopLayers = ~0u;  ///< that its camera showed
};

}  // namespace game
