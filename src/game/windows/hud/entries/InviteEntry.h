#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/windows/hud/HudEntry.h"

namespace game {

/// Leads to the cats who would like to help, and to the offer of keeping the one who does: a tap on it asks, too.
class InviteEntry : public HudEntry {
public:
    using HudEntry::HudEntry;
    void Awake() override;
    void ShowFor(const HudLevel& level) override;

private:
    void OnTap();
    void OnHelperTap();
    void OnStateChange() { ShowState(); }
    void ShowState() const;
    void OnTick(int left);

    ui::Outlet<engine::Button> inviteButton{hud, "BtnInvite"};
    ui::Outlet<> inviteAble{hud, "ImgInviteAble"}, inviting{hud, "ImgInviting"}, inviteTip{hud, "InviteTip"};
    ui::Outlet<engine::Label> inviteTimeText{hud, "TxtInviteTime"};
};

}  // namespace game
