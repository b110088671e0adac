#pragma once

#include <unordered_map>

#include "game/player/statistics/GameStatisticsExpansion.h"
#include "game/player/statistics/GameStatisticsManager.h"

namespace game::statistics {

/// Counts what the player does, over the lifetime of the install and today. Once started it follows the game's messages
/// by itself; others use `GameStatisticsExpansion`.
class GameStatisticsControl : public engine::Tracked {
public:
    static GameStatisticsControl& I();

    /// Once per run, when the save records are there. `initOver` is called once the counts are loaded.
    void OnInit(engine::Callback<void()> initOver);
    void OnLoaded() { std::exchange(initOver, {})(); }
    void Dispose();  ///< called when the framework shuts down

    engine::Ref<GameStatisticsManager> manager;  ///< the pool's
    std::unordered_map<int, GameStatisticsExpansion::ValueFunc> valueFuncs;

private:
    engine::Callback<void()> initOver;
};

}  // namespace game::statistics
