#pragma once

#include <optional>

#include "engine/ui/RectTransform.h"
#include "ui/view/BaseItem.h"

namespace ui {

class DynamicList;
class DynamicRenderItem;

/// What a list asks of the owner of its data.
class IDynamicListProvider : public engine::Tracked {
public:
    virtual int GetListCount() const = 0;
    virtual std::unique_ptr<DynamicRenderItem> CreateRenderItem() = 0;

    engine::Ref<DynamicList> _dynamicList;  ///< that shows the data
};

/// The view of a cell. It shows one item after the other, as the list scrolls.
class DynamicBaseItem : public BaseItem {
public:
    virtual void OnCreate(IDynamicListProvider& provider) = 0;  ///< once, before it has a scene object
    virtual void OnRenderer(int index) = 0;                     ///< shows this item
    void Dispose() override { UIObject::Dispose(); }            ///< the scene object belongs to the pool
};

/// For views that want to know when their list goes while they show an item.
class IDynamicHidden {
public:
    virtual ~IDynamicHidden() = default;
    virtual void OnHidden() = 0;
};

/// For views whose items can be selected. `OnRenderer` shows them as not selected; `OnSelect` follows if they are.
class IDynamicRenderSelect {
public:
    virtual ~IDynamicRenderSelect() = default;
    virtual void OnSelect() = 0;
    virtual void OnDeSelect() = 0;
};

/// The place of an item in the content, whose top left corner is (0, 0). Down a vertical list y falls; in a horizontal
/// one x is the right edge, and y grows downward.
struct DynamicItemRect {
    engine::Rect rect;
    int Index = 0;
};

/// A cell of a list, and the item that it shows at present.
class DynamicRenderItem {
public:
    virtual ~DynamicRenderItem() = default;
    virtual void Render()
    {
        if (itemRect) baseItem->OnRenderer(itemRect->Index);
    }

    engine::Ref<engine::SceneObject> gameObject;
    std::unique_ptr<DynamicBaseItem> baseItem;
    std::optional<DynamicItemRect> itemRect;  ///< nothing while the cell is free
};

}  // namespace ui
