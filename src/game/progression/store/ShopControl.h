#pragma once

#include "game/base/tables/StoreTables.h"
#include "game/player/PlayerDataControl.h"
#include "game/progression/IShopFunctionOpen.h"
#include "game/progression/boosts/ShopBuffControl.h"

namespace game {

/// The store of packs, boxes, boosters and diamonds: what the player can have of it now.
class ShopControl : public core::ControlBase<ShopControl>, public IShopFunctionOpen {
public:
    void OnInit() override;
    void Updata(float elapsed, float realElapsed) override;
    void CheckState() { SendOpenState(ShopFunctionOpenType::Shop); }
    /// A good moment to offer the starter pack: once after each start, unless the player has it.
    void CheckStartPackState();

    /// Bought diamonds belong to the player at once, whatever the windows still show of them.
    void AddDiamond(int count) { PlayerDataControl::I().AddDiamond(count); }
    /// What a pack holds as well: "item_count" or "kind_id_quality" for a decoration.
    void ParsingConfigurationStrings(const std::vector<std::string>& content);
    static void SwitchOn(ShopPackType pack);  ///< what a pack does beside what it holds
    bool IsRestorBuy = false;                 ///< the player waits for restored purchases

    // --- the free box. There are some each day, and a wait after each.
    void StartNormalBoxColding() { RefreshNormalBoxColding(); }  ///< one was opened
    bool ShopBoxColdingState() const { return normalBoxColdingSeconds > 0; }
    /// Each second how long it still waits.
    engine::CallbackList<void(int)> ShopBoxColdingEvent{[this](auto& tell) {
        if (ShopBoxColdingState()) tell(normalBoxColdingSeconds);
    }};
    engine::CallbackList<void()> ShopBoxColdingEndEvent;

    // --- whether the player can have it now. If not, `message` may tell why.
    bool CheckShopBoxState(ShopBoxType box, std::string& message) const;
    bool CheckShopBoosterState(ShopBoosterType booster, std::string& message) const;
    bool CheckPiggyBankState(std::string& message) const;

private:
    void OnPackBePurchased(int pack, bool redelivered);
    void RefreshNormalBoxColding();

    bool starterPackOffered = false;
    int normalBoxColdingSeconds = 0;
    float sinceLastSecond = 0;
};

}  // namespace game
