#pragma once

#include "engine/base/Actions.h"

namespace debug {

/// Lets testers log in at an account server and fetch files.
void AddNetActions(engine::Actions& actions);

}  // namespace debug
