#pragma once

namespace net {

/// Makes the player's records count and send their saves, once somebody has logged in.
void RegisterNetTypes();

}  // namespace net
