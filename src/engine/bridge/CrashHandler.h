#pragma once

#include <string>

namespace engine {

/// From now on a crash of the program leaves a report file in this folder ("crash-<start time>.txt") before it ends the
/// program as it would have. Switched on once; later calls change nothing.
void EnableCrashReports(const std::string& folder);

}  // namespace engine
