#pragma once

#include <memory>

#include "core/frame/IControl.h"
#include "engine/assets/Asset.h"
#include "engine/base/BigInteger.h"
#include "game/shop/facilities/ShopFacilities.h"
#include "resources/UILoads.h"

namespace game {

struct ShopFacilityIconData {
    ShopFacilityType shopFacilityType = ShopFacilityType::None;
    std::string icon;
    static void Describe(engine::TypeBuilder<ShopFacilityIconData>& type);
};

/// The icons of one chapter.
class ShopFacilityScriptObject : public engine::Asset {
public:
    static void Describe(engine::TypeBuilder<ShopFacilityScriptObject>& type);
    std::vector<ShopFacilityIconData> shopFacilityIconDatas;
};

/// Improvements that a shop keeps, each bought once for gold. The message "ShopFacility" buys one. What was bought
/// works again each time its shop is opened.
class ShopFacilityControl : public core::ControlBase<ShopFacilityControl> {
public:
    ShopFacilityControl();
    void OnInit() override;
    void RevertCompletedShopFacility();  ///< a map was opened

    /// What this shop still offers. A row that couldn't be bought stays.
    const std::vector<ShopFacilityConfig>& PendingFacilities() const { return pendingFacilities; }
    void OpenShopFacilityWindow() const;
    engine::BigInteger GetPrice(const ShopFacilityConfig& row) const;
    bool IsAffordable(const ShopFacilityConfig& row) const;
    /// It is on offer, the gold is there, and a machine of this shop is open: the first gold is for that.
    bool CanBuy(const ShopFacilityConfig& row) const;

    // What the window shows; empty texts for an unknown kind.
    std::pair<std::string, std::string> GetDetailsDes(const ShopFacilityConfig& row) const;  ///< title, details
    std::pair<std::string, std::string> GetIconResPath(const ShopFacilityConfig& row) const;
    std::string GetShopFacilityIconResPath(ShopFacilityType type) const;

private:
    const BaseShopFacility* Find(const ShopFacilityConfig& row) const;
    void FillPendingList();
    void SendAffordability() const;
    void LoadIcons(int chapter);
    void OnShopFacility(const ShopFacilityConfig& wanted);
    void OnChapterChanged(int, int chapter);
    void OnLevelUpKitchen() { SendAffordability(); }
    void OnGoldChange(const engine::BigInteger&) { SendAffordability(); }

    std::vector<std::unique_ptr<BaseShopFacility>> facilityStrategies;
    std::vector<ShopFacilityConfig> pendingFacilities;
    std::shared_ptr<resources::LoadHandle> facilityIcons;
};

}  // namespace game
