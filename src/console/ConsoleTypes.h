#pragma once

#include "engine/assets/ContentTypes.h"
#include "engine/base/Actions.h"

namespace console {

/// Lets scenes bring the console.
void AddConsoleContent(engine::ContentTypes& types);

/// What testers ask of the console, and what helps them to find out how the program stands.
void AddConsoleActions(engine::Actions& actions);

}  // namespace console
