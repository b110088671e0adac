#pragma once

namespace app {

constexpr const char* kGameName = "orvex";  ///< under which its content is packed

/// Brings up what the game stands on.
void StartFramework();

}  // namespace app
