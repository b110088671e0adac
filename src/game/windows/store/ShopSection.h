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
    void SetTitle(const std::string& text) const { Get<engine::Label>("TxtTitle")->SetText(text); }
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
        title.InstantiateNoNewItem(*Get("ShopTitleItem"));
        title.SetTitle(core::Lang{titleKey}.Value());
    }
    template <class Cell, class Rows>
    void AddCells(const char* original, const Rows& rows)
    {
        engine::SceneObject& model = *Get(original);
        for (const auto& [id, row] : rows) AddCopy<BaseItem, Cell>(cells, model).SetData(row);
        model.SetActive(false);
    }

private:
    const char* titleKey;
    ShopTitleItem title;
    std::vector<std::unique_ptr<BaseItem>> cells;
};

}  // namespace game
