#pragma once

#include <deque>

#include "core/frame/IControl.h"
#include "game/player/saves/PlayerSaveData.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// Shows the player what a box or a pack has brought, one after the other. It waits until the window of the one before
/// has closed, and while a shop is being left. All of it belongs to the player already.
class GiftControl : public core::ControlBase<GiftControl> {
public:
    void OnInit() override;
    void Updata(float elapsed, float realElapsed) override;

    void ShowBox(const DecorationData& piece, ShopBoxType box);
    bool IsOnItsWay() const;  ///< something will show in a moment

private:
    struct Gift {
        ui::UIArgs shown;
        int diamonds = 0;  ///< that fly to their counter afterwards
    };
    void OnPackBePurchased(int pack, bool redelivered);
    void OnLimitedPackPurchase(int pack, bool redelivered);
    void Add(engine::Value pack, const std::vector<std::string>& content);

    std::deque<Gift> waiting;
};

}  // namespace game
