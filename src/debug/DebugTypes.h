#pragma once

namespace debug {

/// Makes the windows for testers known by name.
void RegisterDebugTypes();

}  // namespace debug
