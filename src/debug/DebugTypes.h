#pragma once

#include "engine/base/Actions.h"

namespace debug {

/// Makes the windows for testers known by name.
void RegisterDebugTypes();

/// What testers do with two fingers or a wheel.
void AddDebugActions(engine::Actions& actions);

}  // namespace debug
