#pragma once

#include <functional>

#include "ui/windows/BaseUI.h"

namespace ui {

class UIUtils {
public:
    /// Ends when the time is over; at once for none, and for animations that only the window knows.
    static engine::Task<> ObjectAnim(engine::Ref<engine::SceneObject> target, EUIAnim animation, float seconds);

    /// Shows the data in the items that there are, hides the items that are left, and asks for a new one for each piece
    /// of data that has none. The caller keeps the list.
    template <class Items, class Data>
    static void RefreshList(Items& items, const std::vector<Data>& data,
                            const std::function<void(typename Items::value_type&, const Data&)>& fill,
                            const std::function<void(const Data&)>& create)
    {
        std::size_t next = 0;
        for (auto& item : items) {
            const bool used = next < data.size();
            if (used && fill) fill(item, data[next]);
            item->gameObject->SetActive(used);
            ++next;
        }
        for (; next < data.size() && create; ++next) create(data[next]);
    }
};

}  // namespace ui
