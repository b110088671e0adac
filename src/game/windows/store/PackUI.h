#pragma once

#include "engine/ui/Label.h"
#include "game/base/tables/StoreTables.h"
#include "game/windows/decorations/DecorationItem.h"
#include "ui/extension/UIExtension.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// Offers one pack for money: what it holds and what it costs. It closes once the pack is bought.
class PackUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<PackUI>& type) { type.Name("Game.UI.Store.PackUI").Base<ui::BaseUI>(); }
    void Dispose() override;

protected:
    explicit PackUI(std::string_view closeOutlet = "BtnClose") : closeButton(this, closeOutlet)
    {
        UINode = ui::EUINode::UIPopup;
    }
    void Wire(ui::UIExtension::Action buy);
    void ShowContent(const std::vector<std::string>& content, float scale = 1);
    void OnBought() { CloseSelf(); }

    ui::Outlet<engine::Label> desText{this, "TxtDes"};  ///< the price, or how much less it is

private:
    ui::Outlet<engine::Button> closeButton, buyButton{this, "BtnBuy"};
    ui::Outlet<> row{this, "PackContent"};
    ui::Outlet<DecorationItem> original{this, "DecorationItem"};
    std::vector<std::unique_ptr<DecorationItem>> cells;
};

/// Every video's reward at a tap.
class RemoveADPackUI : public PackUI {
public:
    static void Describe(engine::TypeBuilder<RemoveADPackUI>& type)
    {
        type.Name("Game.UI.Store.RemoveADPackUI").Base<PackUI>();
    }

protected:
    void Awake() override;
};

/// No advertisements between the shops. Opened with the argument true, it is followed by one.
class RemoveISADPackUI : public PackUI {
public:
    static void Describe(engine::TypeBuilder<RemoveISADPackUI>& type)
    {
        type.Name("Game.UI.Store.RemoveISADPackUI").Base<PackUI>();
    }
    RemoveISADPackUI() : PackUI("BtnCancel") {}

protected:
    void Awake() override;
};

/// A first pack at a low price. Its page in the store opens it with the argument 1.
class StarterPackUI : public PackUI {
public:
    static void Describe(engine::TypeBuilder<StarterPackUI>& type)
    {
        type.Name("Game.UI.Store.StarterPackUI").Base<PackUI>();
    }

protected:
    void Awake() override;

private:
    void OnPackBePurchased(int pack, bool redelivered);
};

/// A gift that is sold for some time only.
class SummerPackUI : public PackUI {
public:
    static void Describe(engine::TypeBuilder<SummerPackUI>& type)
    {
        type.Name("Game.UI.Store.SummerPackUI").Base<PackUI>();
    }

protected:
    void Awake() override;

private:
    void ShowTime() const;
    void OnSecond() { ShowTime(); }
    void OnEnd() { CloseSelf(); }
    void OnLimitedPackPurchase(int, bool) { CloseSelf(); }

    ui::Outlet<> clock{this, "Time"};
    ui::Outlet<engine::Label> priceText{this, "TxtPrice"}, timerText{this, "txtTimer"};
};

}  // namespace game
