#pragma once

#include "engine/assets/ContentTypes.h"

namespace engine {

/// What the engine knows how to load: its components, its kinds of assets and its shorthands.
void AddEngineContent(ContentTypes& types);

}  // namespace engine
