#pragma once

#include "core/messages/MessageListeners.h"
#include "engine/ui/Label.h"
#include "ui/extension/UIExtension.h"
#include "ui/view/Outlet.h"

namespace game {

/// What decides which buttons the HUD has.
struct HudLevel {
    int id = 0;
    bool isGuided = false;  ///< the first steps are done
    bool isInActivity = false;
};

/// One feature's part of the HUD: its button, badge and timers. `GameUI` has one of each.
class HudEntry : public engine::Tracked {
public:
    explicit HudEntry(ui::UIObject* hud) : hud(hud) {}
    virtual void Awake() = 0;                 ///< wires it, once the HUD is there
    virtual void ShowFor(const HudLevel&) {}  ///< a map was opened, or a feature

protected:
    ui::UIObject* const hud;  ///< whose outlets those of the entries are
    core::MessageListeners listeners;
};

}  // namespace game
