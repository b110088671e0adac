#pragma once

#include "core/messages/MsgDispatcher.h"
#include "game/progression/boosts/ShopBuffControl.h"
#include "game/windows/hud/HudEntry.h"

namespace game {

/// The way to the next shop, improvements and buffs: buttons whose badge says that something can be bought.
class GrowthButtons : public HudEntry {
public:
    explicit GrowthButtons(const ui::UIObject& hud);
    void ShowFor(const HudLevel& level) override;

private:
    void ShowBadge(const char* button, core::MessageArgs arguments) const;
    void OnShopExpandAble(core::MessageArgs arguments) { ShowBadge("BtnExpand", arguments); }
    void OnShopFacilityAble(core::MessageArgs arguments) { ShowBadge("BtnShopFacility", arguments); }
    void OnShopBuffAble(core::MessageArgs arguments) { ShowBadge("BtnShopBuff", arguments); }
};

/// Higher earnings for a video.
class VideoBuffEntry : public HudEntry {
public:
    explicit VideoBuffEntry(const ui::UIObject& hud);
    void ShowFor(const HudLevel& level) override;

private:
    void OfferVideo() const;
    void ShowRate() const;
    void ShowTime() const;
    void OnState(bool running, int seconds);
    void OnCountdown(int seconds);
    void OnRateChange(core::MessageArgs) { ShowRate(); }
    void OnTimeChange(core::MessageArgs) { ShowTime(); }
    void OnNoAds(core::MessageArgs) { OfferVideo(); }

    int offeredIn = 0;  ///< the shop in which it was last reported as offered
};

/// What is left of the store's two boosts.
class BoosterTimers : public HudEntry {
public:
    explicit BoosterTimers(const ui::UIObject& hud);

private:
    void OnEarn2State(int seconds);
    void OnEarn2Countdown(int seconds);
    void OnEarn5State(int seconds);
    void OnEarn5Countdown(int seconds);
};

}  // namespace game
