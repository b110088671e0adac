#pragma once

#include <memory>
#include <vector>

#include "core/frame/IControl.h"
#include "game/progression/IShopFunctionOpen.h"
#include "game/progression/boosts/ShopBuffs.h"
#include "game/progression/boosts/TimedBoost.h"

namespace game {

/// Boosts of the store, by the ids of its table.
enum class ShopBoosterType { None = 0, EarnRightNow = 1001, Earn2 = 1002, Earn5 = 1003 };

/// What raises the shop's earnings: buffs, whose levels cost diamonds, and boosts that run for a while. One boost
/// follows a video, two come from the store; all that run multiply each other.
class ShopBuffControl : public core::ControlBase<ShopBuffControl>, public IShopFunctionOpen {
public:
    ShopBuffControl();
    void OnInit() override;
    void OnDispose() override;
    void AutoHandleAddition();  ///< the levels that the player has bought count
    void CheckState();          ///< a map was opened

    // --- buffs. "ShopBuffLevelUp" buys a level.
    /// Nothing for a type without a buff.
    BuffAddition GetAddition(ShopBuffType type) const;
    float EarnsBuffRate() const { return GetAddition(ShopBuffType::VideoAddition).value; }
    int EarnsBuffTime() const { return static_cast<int>(GetAddition(ShopBuffType::VideoAdditionTime).value); }
    float AcceptOrderTime() const { return GetAddition(ShopBuffType::AcceptOrderAddition).value; }  ///< seconds
    bool IsUnlocked(int buffId) const;  ///< by the one before it
    bool CanLevelUp(int buffId) const;
    void GMSetAddition(ShopBuffType type, BuffAddition addition);
    void GMClearAllBuff();

    // --- what multiplies every price
    float Earns2AdditionForever() const { return isDoubledForever ? 2 : 1; }
    float Earns2Addition() const { return earn2.IsRunning() ? 2 : 1; }
    float Earns5Addition() const { return earn5.IsRunning() ? 5 : 1; }
    bool IsInEarnsBuff() const { return earnsBuff.IsRunning(); }

    // --- boosts
    void AddNewEarnsBuff();  ///< a video was seen
    void AddEarnTime(ShopBoosterType booster);

    TimedBoost earn2, earn5;  ///< from the store
    TimedBoost earnsBuff;     ///< for a video
    /// The video's state; over: what the next one brings.
    engine::CallbackList<void(bool running, int seconds)> NormalBuffEvent{[this](auto& tell) {
        if (earnsBuff.IsRunning()) tell(true, earnsBuff.Left());
    }};
    engine::CallbackList<void(int)>& EarnsBuffEvent() { return earnsBuff.countdown; }

private:
    BaseShopBuff* Find(ShopBuffType type) const;
    void OnEarnsBuffState(int seconds);
    void OnShopBuffLevelUp(int id, int cost);
    void OnUnlockEarns2AdditionForever();
    void OnDiamondChange(int) { SendAffordability(); }
    void SendAffordability() const;

    std::vector<std::unique_ptr<BaseShopBuff>> buffs;
    int earn2Second = 0, earn5Second = 0;  ///< that one booster brings
    bool isDoubledForever = false;
};

}  // namespace game
