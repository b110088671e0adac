#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/progression/boosts/ShopBuffControl.h"
#include "game/windows/hud/HudEntry.h"
#include "sdk/ads/UIVideoBtn.h"

namespace game {

/// The way to the next shop, improvements and buffs: buttons whose badge says that something can be bought.
class GrowthButtons : public HudEntry {
public:
    using HudEntry::HudEntry;
    void Awake() override;
    void ShowFor(const HudLevel& level) override;

private:
    static void ShowBadge(const engine::Ref<engine::Button>& button, bool able);
    void OnShopExpandAble(bool able) { ShowBadge(expandButton, able); }
    void OnShopFacilityAble(bool able) { ShowBadge(shopFacilityButton, able); }
    void OnShopBuffAble(bool able) { ShowBadge(shopBuffButton, able); }

    ui::Outlet<engine::Button> expandButton{hud, "BtnExpand"}, shopFacilityButton{hud, "BtnShopFacility"},
        shopBuffButton{hud, "BtnShopBuff"};
};

/// Higher earnings for a video.
class VideoBuffEntry : public HudEntry {
public:
    using HudEntry::HudEntry;
    void Awake() override;
    void ShowFor(const HudLevel& level) override;

private:
    void OfferVideo() const;
    void ShowRate() const;
    void ShowTime() const;
    void OnState(bool running, int seconds);
    void OnCountdown(int seconds);
    void OnRateChange() { ShowRate(); }
    void OnTimeChange() { ShowTime(); }
    void OnNoAds() { OfferVideo(); }

    ui::Outlet<sdk::UIVideoBtn> buffVideoButton{hud, "BtnBuffVideo"};
    ui::Outlet<> buffColding{hud, "BuffColding"};
    ui::Outlet<engine::Label> buffRateText{hud, "TxtBuffRate"}, buffTimeText{hud, "TxtBuffTime"},
        buffColdTimeText{hud, "TxtBuffColdTime"};
    int offeredIn = 0;  ///< the shop in which it was last reported as offered
};

/// What is left of the store's two boosts.
class BoosterTimers : public HudEntry {
public:
    using HudEntry::HudEntry;
    void Awake() override;

private:
    void OnEarn2State(int seconds);
    void OnEarn2Countdown(int seconds);
    void OnEarn5State(int seconds);
    void OnEarn5Countdown(int seconds);

    ui::Outlet<> buff2Colding{hud, "Buff2Colding"}, buff5Colding{hud, "Buff5Colding"};
    ui::Outlet<engine::Label> buff2ColdTimeText{hud, "TxtBuff2ColdTime"}, buff5ColdTimeText{hud, "TxtBuff5ColdTime"};
};

}  // namespace game
