#pragma once

#include "core/saves/DataManagerBase.h"
#include "game/player/saves/PaidOrders.h"
#include "game/player/saves/PlayerSaveData.h"

namespace game {

/// Wallet, shop progress and everything else of the player; reached through `PlayerDataControl`.
class PlayerDataManager : public core::DataManagerBase {
public:
    static constexpr core::ModelRegister kRegister{"orvex", true};
    static void Describe(engine::TypeBuilder<PlayerDataManager>& type) { type.Name("Game.PlayerDataManager"); }

    game::PlayerSaveData PlayerSaveData;

    void OnInit() override { UpdataData(false); }
    void OnSave() override;
    bool CanRead(const std::string& text) const override;

protected:
    bool UpdateDataCallBack(const std::string& text) override;

private:
    bool BeginAnew();
};

/// The level that is being played.
class LevelManager : public core::DataManagerBase {
public:
    static constexpr core::ModelRegister kRegister{"orvex", true};
    static void Describe(engine::TypeBuilder<LevelManager>& type) { type.Name("Game.LevelManager"); }

    game::LevelData LevelData;

    void OnInit() override { UpdataData(false); }
    void OnSave() override;
    bool CanRead(const std::string& text) const override;

protected:
    bool UpdateDataCallBack(const std::string& text) override;
};

/// Bought map passes, and the rewards taken from them.
class MapPassMgr : public core::DataManagerBase {
public:
    static constexpr core::ModelRegister kRegister{"orvex", true};
    static void Describe(engine::TypeBuilder<MapPassMgr>& type) { type.Name("Game.MapPassMgr"); }

    MapPassData data;

    void OnInit() override { UpdataData(true); }
    void OnSave() override;
    bool CanRead(const std::string& text) const override;

protected:
    bool UpdateDataCallBack(const std::string& text) override;
};

/// The shop's last orders whose goods the player has. It is saved together with the purses, so that no crash can part
/// an order from its goods.
class DeliveredOrdersMgr : public core::DataManagerBase, public sdk::IDeliveredOrders {
public:
    static constexpr core::ModelRegister kRegister{"orvex", true};
    static void Describe(engine::TypeBuilder<DeliveredOrdersMgr>& type) { type.Name("Game.DeliveredOrdersMgr"); }

    bool Has(const std::string& orderId) const override { return orders.Has(orderId); }
    void Add(const std::string& orderId, const std::string& productId) override { orders.Add(orderId, productId); }
    void Remove(const std::string& orderId) override { orders.Remove(orderId); }
    std::vector<sdk::PlatformOrder> Owed() const override { return orders.Owed(); }
    bool Save() override;

    void OnInit() override { UpdataData(false); }
    void OnSave() override;
    bool CanRead(const std::string& text) const override;

protected:
    bool UpdateDataCallBack(const std::string& text) override;

private:
    PaidOrders orders;
};

}  // namespace game
