#pragma once

#include "core/messages/Message.h"
#include "game/player/LevelControl.h"

namespace game {

enum class ShopFunctionOpenType { Publicity, BuffAddition, Shop, Activity, Invite };
constexpr engine::Numbered EnumNames(ShopFunctionOpenType) { return {}; }
inline constexpr core::Message<ShopFunctionOpenType, bool> ShopFunctionOpenState{"ShopFunctionOpenState"};
inline constexpr core::Message<> ShopFunctionsChange{"ShopFunctionOpenState"};  ///< any of them may have opened

/// A feature that opens with a level.
class IShopFunctionOpen {
public:
    virtual ~IShopFunctionOpen() = default;
    bool IsOpen() const { return LevelControl::I().CurLevelId() >= OpenLevel; }

    int OpenLevel = 0;

protected:
    void SendOpenState(ShopFunctionOpenType type) const { ShopFunctionOpenState.Send(type, IsOpen()); }
};

}  // namespace game
