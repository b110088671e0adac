#pragma once

#include "core/data/Lang.h"
#include "engine/ui/Label.h"
#include "game/windows/widgets/AddCopy.h"
#include "ui/extension/UIExtension.h"
#include "ui/view/BaseItem.h"

namespace game {

/// The sign over a part of the store.
class ShopTitleItem : public ui::BaseItem {
public:
    void SetTitle(const std::string& text) const { title->SetText(text); }

private:
    ui::Outlet<engine::Label> title{this, "TxtTitle"};
};

/// A part of the store: its sign, and below it one cell for each thing that it sells.
class ShopSection : public ui::BaseItem {
public:
    explicit ShopSection(const char* titleKey) : titleKey(titleKey) {}
    void Dispose() override
    {
        title.Dispose();
        ui::UIExtension::Dispose(cells);
        BaseItem::Dispose();
    }

protected:
    void Awake() override
    {
        title.Bind();
        title.SetTitle(core::Lang{titleKey}.Value());
    }
    template <class Cell, class Rows>
    void AddCells(const ui::Outlet<Cell>& original, const Rows& rows)
    {
        for (const auto& [id, row] : rows) AddCopy<BaseItem, Cell>(cells, *original).SetData(row);
        original->SetActive(false);
    }

private:
    const char* titleKey;
    ui::PlacedItem<ShopTitleItem> title{this, "ShopTitleItem"};
    std::vector<std::unique_ptr<BaseItem>> cells;
};

}  // namespace game
