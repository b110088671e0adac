#pragma once

#include <cstdint>

namespace game {

/// While a window covers the whole shop, neither that nor what lies over it needs to be drawn.
class ShopCover {
public:
    void Hide(bool on);

private:
    std::uint32_t shopLayers = 0;  ///< that its camera showed; 0 while it shows them
};

}  // namespace game
