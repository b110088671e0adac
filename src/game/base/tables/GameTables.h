#pragma once

namespace game {

/// Tells the packer which tables the game reads.
void AddGameTables();

}  // namespace game
