#pragma once

#include "sdk/phone/Phone.h"

namespace app {

constexpr const char* kGameName = "orvex";  ///< under which its content is packed

/// Brings up what the game stands on, the platform included.
void StartFramework(sdk::Phone::Options phone);

}  // namespace app
