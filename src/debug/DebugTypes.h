#pragma once

#include "engine/assets/ContentTypes.h"
#include "engine/base/Actions.h"

namespace debug {

/// Makes the windows for testers known by name.
void RegisterDebugTypes();

/// What the templates of these windows have to hold.
void AddDebugContent(engine::ContentTypes& types);
/// What testers do with fingers that they haven't got, and in the net.
void AddDebugActions(engine::Actions& actions);

}  // namespace debug
