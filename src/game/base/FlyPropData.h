#pragma once

#include <optional>

#include "engine/base/BigInteger.h"
#include "engine/base/Callback.h"

namespace game {

enum class FlyPropType { None, Gold, Diamond, ActivityGold };

/// Icons that fly to a counter; the only argument of "FlyProp". Diamonds are the player's at once, gold as the icons
/// arrive.
struct FlyPropData {
    FlyPropType flyPropType = FlyPropType::Diamond;
    std::optional<glm::vec3> startPos;     ///< none: the panel over the machine that was tapped
    std::optional<glm::vec3> toalPos;      ///< none: the counter
    int propNum = 0;                       ///< small amounts
    engine::BigInteger propNumBigInteger;  ///< large ones
    int propDisplayRate = 10;              ///< what one icon stands for
    engine::Callback<void(int)> callBack;
    engine::Callback<void(const engine::BigInteger&)> callBackBigInteger;
    engine::Callback<void()> flyCompletedCallBack;
    float flyTime = 0.6f;
    float scale = 1;
    bool isBigProp = false;
    bool isSpreadOut = true;
    int flyRange = 200;
    float spreadOutTime = 0.5f;
    bool isCredited = false;  ///< the player has it already: the flight only shows
};

/// Asks the head-up display for it.
void FlyProp(const FlyPropData& flight);

}  // namespace game
