#pragma once

#include "game/base/tables/SettingTables.h"

namespace game {

/// The ids of buffs in tables and saves.
enum class ShopBuffType {
    None = 0,
    GoldTip = 1001,
    FortuneCatRewardDiamond = 1002,
    VideoAddition = 1003,
    VideoAdditionTime = 1004,
    OfflineAddition = 1005,
    AcceptOrderAddition = 1006
};
constexpr engine::Numbered EnumNames(ShopBuffType) { return {}; }

/// What a buff does: a factor or seconds. Those that bring something now and then have a chance in percent, and what it
/// brings.
struct BuffAddition {
    float value = 0;
    float reward = 0;
};

/// A buff with levels. Before the first one it gives what is usual.
class BaseShopBuff {
public:
    explicit BaseShopBuff(game::ShopBuffType type) : ShopBuffType(type) {}
    virtual ~BaseShopBuff() = default;

    void Init();
    void Handle();  ///< the player's level counts from now on
    void Reset() { now = usual; }
    BuffAddition GetAddition() const { return now; }
    void SetAddition(BuffAddition addition) { now = addition; }

    const game::ShopBuffType ShopBuffType;

protected:
    virtual BuffAddition Usual(const SettingConfig& settings) const = 0;
    virtual BuffAddition Raised(float addition) const = 0;
    virtual void Announce() const {}

    BuffAddition usual;
    BuffAddition now;
};

/// Guests leave coins.
class ShopBuffGoldTipAddition final : public BaseShopBuff {
public:
    ShopBuffGoldTipAddition() : BaseShopBuff(game::ShopBuffType::GoldTip) {}

private:
    BuffAddition Usual(const SettingConfig& settings) const override { return {0, settings.GoldTipEarn}; }
    BuffAddition Raised(float addition) const override { return {addition, usual.reward}; }
    void Announce() const override;
};

/// The fortune cat brings diamonds.
class FortuneCatRewardDiamondAddition final : public BaseShopBuff {
public:
    FortuneCatRewardDiamondAddition() : BaseShopBuff(game::ShopBuffType::FortuneCatRewardDiamond) {}

private:
    BuffAddition Usual(const SettingConfig& settings) const override;
    BuffAddition Raised(float addition) const override { return {addition, usual.reward}; }
    void Announce() const override;
};

/// How much more the shop earns after a video.
class ShopBuffVideoAddition final : public BaseShopBuff {
public:
    ShopBuffVideoAddition() : BaseShopBuff(game::ShopBuffType::VideoAddition) {}

private:
    BuffAddition Usual(const SettingConfig& settings) const override;
    BuffAddition Raised(float addition) const override { return {usual.value * addition}; }
    void Announce() const override;
};

/// For how many seconds it does so.
class ShopBuffVideoAdditionTime final : public BaseShopBuff {
public:
    ShopBuffVideoAdditionTime() : BaseShopBuff(game::ShopBuffType::VideoAdditionTime) {}

private:
    BuffAddition Usual(const SettingConfig& settings) const override;
    BuffAddition Raised(float addition) const override;
    void Announce() const override;
};

/// What is earned while nobody plays.
class ShopBuffOfflineAddition final : public BaseShopBuff {
public:
    ShopBuffOfflineAddition() : BaseShopBuff(game::ShopBuffType::OfflineAddition) {}

private:
    BuffAddition Usual(const SettingConfig&) const override { return {1}; }
    BuffAddition Raised(float addition) const override { return {addition}; }
    void Announce() const override;
};

/// The seconds that it takes to order.
class ShopBuffAcceptOrderAddition final : public BaseShopBuff {
public:
    ShopBuffAcceptOrderAddition() : BaseShopBuff(game::ShopBuffType::AcceptOrderAddition) {}

private:
    BuffAddition Usual(const SettingConfig& settings) const override { return {settings.AcceptOrderTime}; }
    BuffAddition Raised(float addition) const override { return {usual.value / addition}; }
    void Announce() const override;
};

}  // namespace game
