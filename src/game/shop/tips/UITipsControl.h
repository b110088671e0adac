#pragma once

#include <array>
#include <deque>
#include <map>
#include <optional>

#include "core/frame/IControl.h"
#include "engine/base/BigInteger.h"
#include "game/shop/floor/Bed.h"
#include "game/shop/floor/Table.h"
#include "game/shop/tips/OrderTip.h"
#include "ui/view/BaseItem.h"

namespace game {

class CatHelperTipItem;
class FortuneCatTipItem;
class HudTipUI;
class KitchenwareTagItem;
class TxtEarnItem;

/// The kinds of bubbles; the numbers travel with messages.
enum class UITipType {
    Waiting = 0,
    KitchenwareInfo = 1,
    OrderInfo = 2,
    EarnsInfo = 3,
    FortuneCatInfo = 4,
    CatHelperTipInfo = 5,
    MakeTheBedTipInfo = 6
};
constexpr engine::Numbered EnumNames(UITipType) { return {}; }
inline constexpr core::Message<UITipType, BindTipData> BindTip{"BindFoodOrder"};

/// Lends the bubbles over things in the shop, and has each follow its thing on the screen. A bubble that was hidden
/// stops following. Without their layer there are none, and nothing else changes.
///
/// Offsets are in units of the canvas.
class UITipsControl : public core::ControlBase<UITipsControl>, public Countdowns {
public:
    enum class InviteCatHelperTipState { Flash, Show, Hide };
    friend constexpr engine::Numbered EnumNames(InviteCatHelperTipState) { return {}; }
    /// The sign of the invited friend flashes or hides, or is shown over it.
    static constexpr core::Message<InviteCatHelperTipState> InviteCatHelperTip{"InviteCatHelperTip"};
    static constexpr core::Message<InviteCatHelperTipState, engine::Ref<engine::SceneObject>> ShowCatHelperTip{
        "InviteCatHelperTip"};

    void OnInit() override;
    void OnDispose() override;
    void Updata(float elapsed, float realElapsed) override;
    void Clear();
    /// Opens the layer and makes the usual number of bubbles ahead, a few frames apart.
    engine::Task<> PreLoad();

    // A countdown that goes back by itself. Without a colour it has its own, without an offset it stands over heads.
    void WaitingMakeFood(engine::SceneObject& over, float seconds, std::optional<glm::vec4> color = {},
                         std::optional<glm::vec2> offset = {});
    void WaitingMakeFoodNoOffset(engine::SceneObject& over, float seconds, std::optional<glm::vec4> color = {}) override
    {
        WaitingMakeFood(over, seconds, color, glm::vec2(0));
    }
    void WaitingAcceptOrder(engine::SceneObject& over);

    // For the caller to fill, and to give back.
    KitchenwareTagItem* KitchenwareTag(engine::SceneObject& over, glm::vec2 offset);
    TxtEarnItem* TxtEarnTip(engine::SceneObject& over, glm::vec2 offset);
    FortuneCatTipItem* FortuneCatTip(engine::SceneObject& over, glm::vec2 offset);
    void PushBackTipItem(UITipType type, ui::BaseItem& item);

    /// Whether the invited friend's sign offers at this point of the screen that one can keep it.
    bool OffersHelperAt(glm::vec2 screenPoint) const;
    /// Shows what was paid; the player has it from then on.
    void ShowTxtTipAtPos(const glm::vec3& place, const engine::BigInteger& amount);
    /// The item follows this from now on.
    void ChangeBind(ui::BaseItem& item, engine::SceneObject& over, glm::vec2 offset);
    void UnRegisterUIBind(const ui::BaseItem& item);
    std::size_t PooledCount() const;

private:
    struct Binding {
        engine::Ref<ui::BaseItem> item;
        engine::Ref<engine::SceneObject> over;
        glm::vec2 offset;
        bool staysOnScreen = false;  ///< sideways
        std::optional<glm::vec3> seenAt;
        glm::vec2 point{0};  ///< where that shows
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
    template <class T>
    T* LendOver(engine::SceneObject& over, UITipType type, glm::vec2 offset);
    ui::BaseItem* TakeItem(UITipType type);
    void Bind(const Binding& binding);
    static void Place(Binding& binding);
    void OnBindFoodOrder(UITipType type, const BindTipData& order);
    void OnOrderOver(int, int order);
    void OnBedState(TableChair::TableChairState state, TableChair* seat);
    void OnCatHelperTip(InviteCatHelperTipState state);
    void OnShowCatHelperTip(InviteCatHelperTipState, engine::Ref<engine::SceneObject> cat);

    engine::Ref<HudTipUI> hudTipUI;
    std::map<UITipType, Stock> stocks;
    std::vector<Binding> bindings;
    std::array<glm::vec2, 4> view{};  ///< where some fixed places show: while they stand still, the cameras do
    std::multimap<int, engine::Ref<ui::BaseItem>> orderTips;  ///< by the order
    std::map<const TableChair*, engine::Ref<ui::BaseItem>> makeTheBedTips;
    engine::Ref<CatHelperTipItem> catHelperTip;
};

}  // namespace game
