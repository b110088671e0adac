#pragma once

#include <string>
#include <utility>

#include "game/base/tables/LevelTables.h"

namespace game {

/// Kinds that have an icon of their own in each chapter.
enum class ShopFacilityType { None, Customer, Waiter, Island, VehicleSpeed };
std::span<const engine::EnumEntry> EnumNames(ShopFacilityType);

/// What one kind of facility does. Its number stands at the head of the row's condition, its parameters after it.
class BaseShopFacility {
public:
    using Texts = std::pair<std::string, std::string>;

    explicit BaseShopFacility(int id) : ID(id) {}
    virtual ~BaseShopFacility() = default;

    /// Title and details.
    virtual Texts GetDetailInfos(const ShopFacilityConfig& row) const = 0;
    /// The icon, and a small one on top; either may be empty. For the row's first parameter, and how many parts its
    /// condition has.
    virtual Texts GetIconRes(int value, int partCount) const = 0;
    /// It was bought, or its shop was opened again.
    virtual void Upgrade(const ShopFacilityConfig& row, bool isRestore) const = 0;

    const int ID;
};

/// "100000_role_count": more staff or guests.
class ShopFacilityAddMember final : public BaseShopFacility {
public:
    ShopFacilityAddMember() : BaseShopFacility(100000) {}
    Texts GetDetailInfos(const ShopFacilityConfig& row) const override;
    Texts GetIconRes(int value, int partCount) const override;
    void Upgrade(const ShopFacilityConfig& row, bool isRestore) const override;
};

/// "100001_role_factor": they walk faster.
class ShopFacilitySpeedUp final : public BaseShopFacility {
public:
    ShopFacilitySpeedUp() : BaseShopFacility(100001) {}
    Texts GetDetailInfos(const ShopFacilityConfig& row) const override;
    Texts GetIconRes(int, int) const override { return {"ShopFacility/yidongsudu", ""}; }
    void Upgrade(const ShopFacilityConfig& row, bool isRestore) const override;
};

/// "100002_machine": it serves in half the time.
class ShopFacilityReduceTime final : public BaseShopFacility {
public:
    ShopFacilityReduceTime() : BaseShopFacility(100002) {}
    Texts GetDetailInfos(const ShopFacilityConfig& row) const override;
    Texts GetIconRes(int value, int partCount) const override;
    void Upgrade(const ShopFacilityConfig& row, bool isRestore) const override;
};

/// "100003_machine_multiplier", or for all machines "100003_multiplier": their food costs more.
class ShopFacilityRaisePrice final : public BaseShopFacility {
public:
    ShopFacilityRaisePrice() : BaseShopFacility(100003) {}
    Texts GetDetailInfos(const ShopFacilityConfig& row) const override;
    Texts GetIconRes(int value, int partCount) const override;
    void Upgrade(const ShopFacilityConfig& row, bool isRestore) const override;
};

/// "100005_count": more islands in the activity.
class ShopFacilityAddIsland final : public BaseShopFacility {
public:
    ShopFacilityAddIsland() : BaseShopFacility(100005) {}
    Texts GetDetailInfos(const ShopFacilityConfig& row) const override;
    Texts GetIconRes(int value, int partCount) const override;
    void Upgrade(const ShopFacilityConfig& row, bool isRestore) const override;
};

/// "100006_factor": what carries the activity's guests is faster.
class ShopFacilityVehicleSpeedUp final : public BaseShopFacility {
public:
    ShopFacilityVehicleSpeedUp() : BaseShopFacility(100006) {}
    Texts GetDetailInfos(const ShopFacilityConfig& row) const override;
    Texts GetIconRes(int value, int partCount) const override;
    void Upgrade(const ShopFacilityConfig& row, bool isRestore) const override;
};

}  // namespace game
