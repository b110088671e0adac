#pragma once

#include "engine/assets/ContentTypes.h"
#include "engine/base/Actions.h"

namespace ui {

/// Makes the layer's modules known by name, and the layer to the core. Once, at start-up.
void RegisterUITypes();

/// The components and shorthands that this layer adds to templates.
void AddUIContent(engine::ContentTypes& types);

/// Opens windows and changes the language by name.
void AddUIActions(engine::Actions& actions);

}  // namespace ui
