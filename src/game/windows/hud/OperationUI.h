#pragma once

#include "game/windows/hud/KitchenwareItems.h"
#include "game/windows/widgets/TouchImage.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// The surface between the player's finger and the shop, with what shows over the machine that was tapped.
class OperationUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<OperationUI>& type)
    {
        type.Name("Game.UI.Hud.OperationUI").Base<ui::BaseUI>();
    }
    void Dispose() override;

    void RegisterAllOperationEvent(TouchImage::Handler down, TouchImage::Handler drag, TouchImage::Handler up);
    void HideAllInfoItem();
    void HideKitchenwareInfoItem() { info.SetVisible(false); }
    glm::vec3 GetDiamondPos() const { return info.GetDimaondPos(); }
    /// The button over the machine that was tapped, if it can be pressed.
    const engine::Button* OpenButton() const;
    void ShowTip(OperationTipType type);

protected:
    void Awake() override;
    void Refresh() override;

private:
    void OnPointerUp(const engine::PointerEvent& event);
    void OnPreLevelUp(KitchenwareState state, engine::SceneObject* anchor, const KitchenLevelInfo& level);
    void OnAddMachine() { ShowTip(OperationTipType::AddMachine); }
    void OnAddStar() { ShowTip(OperationTipType::AddRevenue); }
    void OnGamePause(bool paused);
    struct Room {
        float bottom, top;
    };
    /// What the buttons of the head-up display leave free above and below this part.
    Room RoomFor(const engine::RectTransform& part) const;
    void PlacePanel();
    engine::Task<> FollowMachine();
    KitchenwareTipItem& AddTip();

    ui::Outlet<TouchImage> touch{this, "TouchImage"};
    ui::PlacedItem<UnlockItem> unlock{this, "UnlockItem"};
    ui::PlacedItem<KitchenwareInfoItem> info{this, "KitchenwareInfoItem"};
    ui::Outlet<KitchenwareTipItem> tipOriginal{this, "KitchenwareTipItem"};
    engine::Ref<engine::SceneObject> machine;
    std::vector<std::unique_ptr<KitchenwareTipItem>> tips;
    double showTime = 0;
};

}  // namespace game
