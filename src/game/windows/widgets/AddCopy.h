#pragma once

#include <memory>
#include <vector>

#include "ui/view/BaseItem.h"

namespace game {

/// One more item in the list: the view of a copy of the original, which stands beside it or below another parent.
template <class Base, class Item = Base>
Item& AddCopy(std::vector<std::unique_ptr<Base>>& items, const engine::SceneObject& original,
              engine::SceneObject* parent = nullptr)
{
    auto item = std::make_unique<Item>();
    item->Instantiate(original, parent ? *parent : *original.Parent());
    Item& added = *item;
    items.push_back(std::move(item));
    return added;
}

}  // namespace game
