#pragma once

#include <cstdint>

namespace game {

/// While a window covers the whole shop, neither that nor what lies over it needs to be drawn. Windows may lie on one
/// another, and close in any order.
class ShopCover {
public:
    ~ShopCover() { covers -= hides; }
    void Hide(bool on);

private:
    static inline int covers = 0;                  ///< that hide the shop now
    static inline std::uint32_t shopLayers = ~0u;  ///< that its camera showed
    bool hides = false;
};

}  // namespace game
