#include "game/base/FlyPropData.h"

#include "core/messages/MsgDispatcher.h"
#include "game/base/GameNames.h"

namespace game {

void FlyProp(const FlyPropData& flight) { core::MsgDispatcher::SendMessage(GlobalEventType::FlyProp, flight); }

}  // namespace game
