#pragma once

namespace net {

/// Lets the player's records count and send their saves, once somebody has logged in, and missing bundles be fetched.
void RegisterNetTypes();

}  // namespace net
