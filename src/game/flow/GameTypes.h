#pragma once

#include "engine/assets/ContentTypes.h"

namespace game {

/// The components, kinds of assets and tables that this layer adds to the content.
void AddGameContent(engine::ContentTypes& types);
/// Makes the game's windows and save records known. Once, at start-up.
void RegisterGameTypes();

}  // namespace game
