#pragma once

#include "engine/base/Actions.h"

namespace debug {

/// Makes the windows for testers known by name.
void RegisterDebugTypes();

/// What testers do with fingers that they haven't got.
void AddDebugActions(engine::Actions& actions);

}  // namespace debug
