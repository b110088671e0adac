#pragma once

#include "engine/base/Actions.h"

namespace debug {

/// Makes the windows for testers known by name.
void RegisterDebugTypes();

/// Taps, drags and pinches out of a script.
void AddDebugActions(engine::Actions& actions);

}  // namespace debug
