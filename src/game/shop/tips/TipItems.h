#pragma once

#include <optional>

#include "engine/base/BigInteger.h"
#include "engine/motion/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/shop/tips/OrderTip.h"
#include "ui/view/BaseItem.h"

namespace game {

// The small bubbles over things in the shop. `UITipsControl` keeps them and has them follow.

/// A ring that fills while something takes its time.
class WaitingItem : public ui::BaseItem {
public:
    void StartWaiting(float seconds, engine::Callback<void()> over);
    void SetColor(const std::optional<glm::vec4>& color);  ///< none: its own
    void VisibleImp(bool visible) override;

protected:
    void InitializeComponent() override;

private:
    ui::Outlet<engine::Image> ring{this, "ImgWaiting"};
    glm::vec4 ownColor{1};
    engine::Tween filling;
};

/// Over a machine: marks that its next level can be paid.
class KitchenwareTagItem : public ui::BaseItem {
public:
    /// It hides by its scale and keeps following its machine.
    void SetTagState(bool marked);
};

/// What a customer has ordered.
class FoodDetailItem : public ui::BaseItem {
public:
    void BindOrder(const BaseOrderData& order);
    void VisibleImp(bool visible) override;

private:
    ui::Outlet<engine::Image> icon{this, "ImgFoodIcon"};
    engine::Tween popping;
};

/// What a customer has paid, rising.
class TxtEarnItem : public ui::BaseItem {
public:
    void SetGoldEarn(const engine::BigInteger& amount);
    void SetCoinAmount(const engine::BigInteger& amount);  ///< small: coins lie side by side
    /// Rises from this place of the shop, fades, and goes back to the other bubbles.
    void PushBackSelf(const glm::vec3& place);
    void VisibleImp(bool visible) override;

private:
    void Show(const std::string& amount);

    ui::Outlet<engine::Label> text{this, "TxtEarn"};
    engine::Tween rising;
};

/// Praise for a dish that was served especially well, or at once.
class FoodTipItem : public ui::BaseItem {
public:
    enum Kind { Perfect = 1, Instant = 2 };

    /// Rises over a place of the shop and tells when it is over.
    void SetData(Kind kind, const glm::vec3& place, float delay, engine::Callback<void()> over);
    void VisibleImp(bool visible) override;

private:
    ui::Outlet<engine::CanvasGroup> group{this, "Parent"};
    ui::Outlet<> TxtPerfect{this, "TxtPerfect"}, TxtInstant{this, "TxtInstant"};
    engine::Tween rising;
};

/// What the fortune cat offers.
class FortuneCatTipItem : public ui::BaseItem {
public:
    void SetData(const std::string& amount, bool diamonds);
    bool IsAt(glm::vec2 screenPoint) const;

private:
    ui::Outlet<engine::Image> plate{this, "Plate"};
    ui::Outlet<engine::Label> text{this, "TxtEarn"};
};

/// Over an invited cat: how long it still helps, and then that one can keep it.
class CatHelperTipItem : public ui::BaseItem {
public:
    void Flash();
    bool OffersAt(glm::vec2 screenPoint) const;  ///< to keep it
    void VisibleImp(bool visible) override;

protected:
    void Awake() override;

private:
    void OnStateChange() { ShowState(); }
    void ShowState();
    void ShowTime();

    ui::Outlet<engine::Image> offer{this, "ColdingTip"}, time{this, "ImgFile"};
    ui::Outlet<> slider{this, "Slider"};
    engine::Tween blinking;
};

/// Over a bed that has to be made.
class MakeTheBedTipItem : public ui::BaseItem {
public:
    /// What a tap on it does. As long as that is nothing, taps go through to the shop.
    void SetOnClick(engine::Callback<void(MakeTheBedTipItem&)> clicked);
    void Dispose() override;

protected:
    void Awake() override;

private:
    engine::Callback<void(MakeTheBedTipItem&)> onClick;
};

}  // namespace game
