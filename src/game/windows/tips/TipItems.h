#pragma once

#include "engine/base/BigInteger.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/shop/Order.h"
#include "ui/view/BaseItem.h"

namespace game {

// The small bubbles over things in the shop. `UITipsControl` keeps them and has them follow.

/// A ring that fills while something takes its time.
class WaitingItem : public ui::BaseItem {
public:
    static void Describe(engine::TypeBuilder<WaitingItem>& type)
    {
        type.Name("Game.UI.Tip.WaitingItem").Base<BaseItem>();
    }
    void StartWaiting(float seconds, engine::Callback<void()> over);
    void VisibleImp(bool visible) override;

protected:
    void InitializeComponent() override;

private:
    engine::Ref<engine::Image> ring;
    engine::Tween filling;
};

/// Over a machine: marks that its next level can be paid.
class KitchenwareTagItem : public ui::BaseItem {
public:
    static void Describe(engine::TypeBuilder<KitchenwareTagItem>& type)
    {
        type.Name("Game.UI.Tip.KitchenwareTagItem").Base<BaseItem>();
    }
    /// It hides by its scale and keeps following its machine.
    void SetTagState(bool marked);
};

/// What a customer has ordered.
class FoodDetailItem : public ui::BaseItem {
public:
    static void Describe(engine::TypeBuilder<FoodDetailItem>& type)
    {
        type.Name("Game.UI.Tip.FoodDetailItem").Base<BaseItem>();
    }
    void BindOrder(const BaseOrderData& order);

protected:
    void InitializeComponent() override;

private:
    engine::Ref<engine::Image> icon;
};

/// What a customer has paid, rising.
class TxtEarnItem : public ui::BaseItem {
public:
    static void Describe(engine::TypeBuilder<TxtEarnItem>& type)
    {
        type.Name("Game.UI.Tip.TxtEarnItem").Base<BaseItem>();
    }
    void SetGoldEarn(const engine::BigInteger& amount);
    void Rise(engine::Callback<void()> over);

protected:
    void InitializeComponent() override;

private:
    engine::Ref<engine::Label> text;
};

}  // namespace game
