#pragma once

#include <deque>
#include <map>

#include "core/frame/IControl.h"
#include "core/messages/MsgDispatcher.h"
#include "engine/base/BigInteger.h"
#include "game/shop/Order.h"
#include "ui/view/BaseItem.h"

namespace game {

class HudTipUI;
class KitchenwareTagItem;

/// The kinds of bubbles; the numbers travel with messages.
enum class UITipType { Waiting = 0, KitchenwareInfo = 1, OrderInfo = 2, EarnsInfo = 3 };

/// Lends the bubbles over things in the shop, and has each follow its thing on the screen. A bubble that was hidden
/// stops following. Without their layer there are none, and nothing else changes.
class UITipsControl : public core::ControlBase<UITipsControl> {
public:
    void OnInit() override;
    void Updata(float elapsed, float realElapsed) override;
    void OnDispose() override;
    void Clear();
    /// Opens the layer and makes the usual number of bubbles ahead, a few frames apart.
    engine::Task<> PreLoad();

    void WaitingMakeFood(engine::SceneObject& over, float seconds);
    void WaitingAcceptOrder(engine::SceneObject& over);
    KitchenwareTagItem* KitchenwareTag(engine::SceneObject& over, glm::vec2 offset);
    /// Shows what was paid; the player has it from then on.
    void ShowTxtTipAtPos(const glm::vec3& place, const engine::BigInteger& amount);
    /// The item follows this from now on.
    void ChangeBind(ui::BaseItem& item, engine::SceneObject& over, glm::vec2 offset);

private:
    struct Binding {
        engine::Ref<ui::BaseItem> item;
        engine::Ref<engine::SceneObject> over;
        glm::vec2 offset;
    };
    struct Stock {
        std::deque<std::unique_ptr<ui::BaseItem>> free;
        std::vector<std::unique_ptr<ui::BaseItem>> used;
    };

    template <class T>
    T* GetTipItem(UITipType type)
    {
        return static_cast<T*>(TakeItem(type));
    }
    ui::BaseItem* TakeItem(UITipType type);
    void PushBackTipItem(UITipType type, ui::BaseItem& item);
    void Bind(ui::BaseItem& item, engine::SceneObject& over, glm::vec2 offset);
    static void Place(const Binding& binding);
    void OnBindFoodOrder(core::MessageArgs arguments);
    void OnOrderOver(core::MessageArgs arguments);

    engine::Ref<HudTipUI> hudTipUI;
    std::map<UITipType, Stock> stocks;
    std::vector<Binding> bindings;
    std::map<int, engine::Ref<ui::BaseItem>> orderTips;  ///< by the order
};

}  // namespace game
