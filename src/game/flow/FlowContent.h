#pragma once

#include "engine/assets/ContentTypes.h"

namespace game {

/// Tells the packer which tables the game reads, and what it looks for in templates.
void AddFlowContent(engine::ContentTypes& types);

}  // namespace game
