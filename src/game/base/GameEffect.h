#pragma once

#include "media/effects/EffectModule.h"

namespace game {

/// The effects that the code shows, numbered as in "EffectConfig". Machines name others in their table.
enum class GameEffect { Stars = 3, Sleep = 5, Glint = 11, Gleam = 14 };

inline void ShowEffect(GameEffect effect, media::EffectPlace place)
{
    media::EffectModule::I().Show(static_cast<int>(effect), std::move(place));
}

}  // namespace game
