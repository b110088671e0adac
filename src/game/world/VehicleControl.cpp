#include "game/world/VehicleControl.h"

namespace game {

void VehicleControl::Clear() {}

}  // namespace game
