#pragma once

#include "engine/assets/ContentTypes.h"
#include "engine/base/Actions.h"

namespace debug {

/// Makes the windows for testers known by name.
void RegisterDebugTypes();

/// What testers do with fingers that they haven't got.
void AddDebugContent(engine::ContentTypes& types);
void AddDebugActions(engine::Actions& actions);

}  // namespace debug
