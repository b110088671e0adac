#pragma once

#include "engine/base/Actions.h"

namespace media {

/// Makes the layer's modules known by name, and the layer to the core. Once, at start-up.
void RegisterMediaTypes();

/// Tells the packer which tables this layer reads.
void AddMediaTables();

/// Plays sounds and shows effects by their numbers.
void AddMediaActions(engine::Actions& actions);

}  // namespace media
