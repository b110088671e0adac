#pragma once

#include "engine/assets/ContentTypes.h"

namespace game {

/// What the packer refuses in a map.
void AddMapRules(engine::ContentTypes& types);

}  // namespace game
