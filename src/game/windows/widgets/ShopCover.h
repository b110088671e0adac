#pragma once

#include <cstdint>
#include <utility>

namespace game {

/// While a window covers the whole shop, neither that nor what lies over it needs to be drawn. Windows may lie on one
/// another, and close in any order.
class ShopCover {
public:
    ~ShopCover() { End(); }
    void Hide(bool on);
    /// The window has gone, perhaps with the whole game: there is nothing to show again.
    void End() { covers -= std::exchange(hides, false); }

private:
    static inline int covers = 0;                  ///< that hide the shop now
    static inline std::uint32_t shopLayers = ~0u;  ///< that its camera showed
    bool hides = false;
};

}  // namespace game
