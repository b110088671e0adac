#pragma once

#include "game/base/tables/LevelTables.h"
#include "game/base/tables/SettingTables.h"

namespace game {

/// The levels of a machine in a shop: those of its table, scaled, and further ones up to the highest.
std::vector<KitchenLevelUpConfig> LevelsInShop(std::vector<KitchenLevelUpConfig> rows, const KitchenwareConfig& machine,
                                               const LevelConfig& shop, int highest, const SettingConfig& settings);

}  // namespace game
