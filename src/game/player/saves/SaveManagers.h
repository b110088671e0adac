#pragma once

#include "core/saves/DataManagerBase.h"
#include "game/player/saves/PlayerSaveData.h"
#include "sdk/purchases/PurchaseRecords.h"

namespace game {

/// Wallet, shop progress and everything else of the player; reached through `PlayerDataControl`. The orders stand
/// beside what they have brought, so nothing can part them.
class PlayerDataManager : public core::DataManagerBase, public sdk::IDeliveredOrders {
public:
    static constexpr core::ModelRegister kRegister{"orvex", true};
    static void Describe(engine::TypeBuilder<PlayerDataManager>& type) { type.Name("Game.PlayerDataManager"); }

    game::PlayerSaveData PlayerSaveData;

    bool Has(const std::string& orderId) const override;
    void Add(const std::string& orderId, const std::string& productId) override;
    void Owe(const std::string& orderId) override;
    std::vector<sdk::PlatformOrder> Owed() const override;
    bool Save() override;
    const PaidOrders& Orders() const { return *PlayerSaveData.paidOrders; }

    void OnInit() override { UpdataData(); }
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

    void OnInit() override { UpdataData(); }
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

    void OnInit() override { UpdataData(); }
    void OnSave() override;
    bool CanRead(const std::string& text) const override;

protected:
    bool UpdateDataCallBack(const std::string& text) override;
};

}  // namespace game
