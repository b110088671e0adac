#pragma once

#include <map>

#include "engine/motion/Tween.h"
#include "game/base/FlyPropData.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// Flies rewards to their counters. The amount is paid out in parts, as the icons arrive.
class FlyPropUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<FlyPropUI>& type)
    {
        type.Name("Game.UI.Hud.FlyPropUI").Base<ui::BaseUI>();
    }
    FlyPropUI() { UINode = ui::EUINode::UITip; }
    void Dispose() override;

    /// Everything that is on its way arrives at once.
    void Clear();

protected:
    void Awake() override;

private:
    struct Flock {
        ui::Outlet<> original, parent;
        std::vector<engine::Ref<engine::SceneObject>> idle;
    };
    void OnFlyProp(const FlyPropData& data) { Fly(data); }
    void OnCompleteAll() { Clear(); }
    void Fly(FlyPropData data);
    void SendIcon(const FlyPropData& data, int number, engine::Callback<void()> arrived);
    engine::SceneObject* TakeIcon(FlyPropType type);

    Flock& FlockOf(FlyPropType type)
    {
        return type == FlyPropType::Gold ? gold : type == FlyPropType::Diamond ? diamonds : activityGold;
    }

    Flock gold{{this, "GoldItem"}, {this, "GoldParent"}, {}};
    Flock diamonds{{this, "DiamondItem"}, {this, "DiamondParent"}, {}};
    Flock activityGold{{this, "ActivityGoldItem"}, {this, "ActivityGoldParent"}, {}};
    std::vector<engine::Tween> flights;
};

}  // namespace game
