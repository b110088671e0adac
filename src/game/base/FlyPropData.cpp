/*
 * Passes the flight on to those who listen for GlobalEventType::FlyProp.
 */
#include "game/base/FlyPropData.h"

#include "game/base/GameNames.h"

namespace game {

void FlyProp(const FlyPropData& flight) { GlobalEventType::FlyProp.Send(flight); }

}  // namespace game
