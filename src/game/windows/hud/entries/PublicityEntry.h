#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/progression/boosts/ShopPublicityControl.h"
#include "game/windows/hud/HudEntry.h"

namespace game {

/// Leads to the choice of a dish to promote. While one is promoted, and during the rest after it, a tap tells how long.
class PublicityEntry : public HudEntry {
public:
    using HudEntry::HudEntry;
    void Awake() override;
    void ShowFor(const HudLevel& level) override;

private:
    enum class PublicityEntryState { None, Publicity, Cold };

    void OnTap();
    void Tell(const std::string& text);
    void CloseNotice();
    void SetState(PublicityEntryState now);
    void OnStart(int foodId, int seconds);
    void OnTick(int seconds);
    void OnCoolStart(int seconds);
    void OnCoolTick(int seconds);
    void OnEnd();

    ui::Outlet<engine::Button> publicityButton{hud, "BtnPublicity"};
    ui::Outlet<> publicityNormal{hud, "PublicityNormal"}, publicity{hud, "Publicity"},
        publicityColding{hud, "PublicityColding"}, noticeText{hud, "txtNotice"};
    ui::Outlet<engine::Label> promoteTimeText{hud, "TxtPromoteTime"}, coldTimeText{hud, "TxtColdTime"};
    ui::Outlet<engine::Image> foodIcon{hud, "ImgFoodIcon"};
    PublicityEntryState state = PublicityEntryState::None;
    std::string coldTime;  ///< as it shows
    bool isNoticeOpen = false;
};

}  // namespace game
