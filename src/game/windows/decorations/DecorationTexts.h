#pragma once

#include "game/base/GameDefine.h"

namespace game {

/// What the wardrobe's windows write alike. Without a row: nothing.
struct DecorationTexts {
    static std::string Name(int id);
    static std::string Quality(DecorationQuality quality);  ///< in its colour
    static std::string Earnings(float percent);
};

}  // namespace game
