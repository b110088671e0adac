#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "engine/base/FrameworkException.h"

namespace engine {

/// Lends objects and takes them back to lend them again. It owns all of them, lent ones too.
template <class T>
class ObjectPool {
public:
    struct Actions {
        std::function<std::unique_ptr<T>()> create = [] { return std::make_unique<T>(); };
        std::function<void(T&)> take = nullptr;      ///< runs on each object before it is lent
        std::function<void(T&)> giveBack = nullptr;  ///< runs on each object that comes back
    };

    /// `room` is reserved at once; of what comes back at most `largest` objects are kept.
    explicit ObjectPool(Actions actions = {}, std::size_t room = 10, std::size_t largest = 10000)
        : actions(std::move(actions)), largest(largest)
    {
        free.reserve(room);
        lent.reserve(room);
    }

    T* Take()
    {
        std::unique_ptr<T> object;
        if (free.empty()) {
            object = actions.create();
        } else {
            object = std::move(free.back());
            free.pop_back();
        }
        T* const taken = object.get();
        lent.push_back(std::move(object));
        if (actions.take) actions.take(*taken);
        return taken;
    }

    bool IsLent(const T* object) const { return object && Place(object) != lent.end(); }

    /// Throws if the object isn't lent: given back twice, it would serve two owners.
    void Return(T* object)
    {
        const auto place = lent.begin() + (Place(object) - lent.begin());
        if (!object || place == lent.end())
            throw FrameworkException("The object is not lent by this pool, or was returned before.");
        std::unique_ptr<T> returned = std::move(*place);
        *place = std::move(lent.back());
        lent.pop_back();
        if (actions.giveBack) actions.giveBack(*returned);
        if (free.size() < largest) free.push_back(std::move(returned));
    }

    std::size_t LentCount() const { return lent.size(); }
    std::size_t FreeCount() const { return free.size(); }

private:
    auto Place(const T* object) const
    {
        return std::find_if(lent.begin(), lent.end(), [&](const auto& each) { return each.get() == object; });
    }

    Actions actions;
    std::size_t largest;
    std::vector<std::unique_ptr<T>> free;
    std::vector<std::unique_ptr<T>> lent;
};

}  // namespace engine
