#pragma once

#include "core/messages/MsgDispatcher.h"
#include "game/base/GameNames.h"
#include "game/player/LevelControl.h"

namespace game {

enum class ShopFunctionOpenType { Publicity, BuffAddition, Shop, Activity, Invite };

/// A feature that opens with a level.
class IShopFunctionOpen {
public:
    virtual ~IShopFunctionOpen() = default;
    bool IsOpen() const { return LevelControl::I().CurLevelId() >= OpenLevel; }

    int OpenLevel = 0;

protected:
    void SendOpenState(ShopFunctionOpenType type) const
    {
        core::MsgDispatcher::SendMessage(GlobalEventType::ShopFunctionOpenState, type, IsOpen());
    }
};

}  // namespace game
