#pragma once

#include "ui/view/Outlet.h"

namespace ui {

/// A part of a window with code of its own, such as the cell of a list. It owns its scene object.
class BaseItem : public UIObject {
public:
    static void Describe(engine::TypeBuilder<BaseItem>& type) { type.Name("GameFrame.UI.BaseItem").Base<UIObject>(); }

    /// Becomes the view of a copy of the template.
    void Instantiate(const engine::SceneObject& original, engine::SceneObject& parent)
    {
        initGameObject(engine::SceneObject::Copy(original, {.parent = &parent}));
    }
    void Instantiate(const IUIoutlet& outlet, engine::SceneObject& parent)
    {
        Instantiate(outlet.MgameObject(), parent);
    }
    /// Becomes the view of an object that stands already.
    void InstantiateNoNewItem(engine::SceneObject& view) { initGameObject(view); }

    virtual void Refresh() {}  ///< draws its data anew
    void Dispose() override
    {
        engine::Destroy(gameObject.Get());
        UIObject::Dispose();
    }
};

/// An item that stands in the template of its window already.
///
///     ui::PlacedItem<GoldItem> gold{this, "GoldItem"};
template <class Item>
class PlacedItem final : public Item {
public:
    PlacedItem(UIObject* window, std::string_view name) : place(window, name) {}
    void Bind()
    {
        if (place) this->InstantiateNoNewItem(*place);
    }

private:
    Outlet<Item> place;
};

}  // namespace ui
