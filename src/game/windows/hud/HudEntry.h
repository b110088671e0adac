#pragma once

#include "core/messages/MessageListeners.h"
#include "engine/ui/Label.h"
#include "ui/extension/UIExtension.h"
#include "ui/view/UIObject.h"

namespace game {

/// What decides which buttons the HUD has.
struct HudLevel {
    int id = 0;
    bool isGuided = false;  ///< the first steps are done
    bool isInActivity = false;
};

/// One feature's part of the HUD: its button, badge and timers. `GameUI` keeps one of each.
class HudEntry : public engine::Tracked {
public:
    explicit HudEntry(const ui::UIObject& hud) : hud(hud) {}
    virtual void ShowFor(const HudLevel&) {}  ///< a map was opened, or a feature

protected:
    void Show(const char* outlet, bool shown) const
    {
        if (engine::SceneObject* object = hud.Get(outlet)) object->SetActive(shown);
    }
    void SetText(const char* outlet, const std::string& text) const
    {
        if (auto* label = hud.Get<engine::Label>(outlet)) label->SetText(text);
    }
    void OnClick(const char* button, ui::UIExtension::Action clicked) const
    {
        ui::UIExtension::AddClick(hud.Get<engine::Button>(button), std::move(clicked));
    }

    const ui::UIObject& hud;
    core::MessageListeners listeners;
};

}  // namespace game
