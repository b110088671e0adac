#pragma once

#include "engine/assets/ContentTypes.h"

namespace game {

/// What the packer refuses in a map, alone and together with the tables of its level.
void AddMapRules(engine::ContentTypes& types);

}  // namespace game
