#pragma once

#include <algorithm>
#include <iterator>
#include <vector>

#include "core/pools/ReferencePool.h"

namespace core {

/// What the records of all timers begin with.
struct TimerBase {
    int id = 0;
    bool removed = false;
};

/// The timers of one kind, oldest first. Handlers may add and remove timers while the list is walked: nobody meets a
/// removed one any more, and a new one only after the next `Settle`.
template <class Timer>
class TimerList {
public:
    Timer& Add(int id)
    {
        waiting.push_back(ReferencePool::Acquire<Timer>());
        waiting.back()->id = id;
        return *waiting.back();
    }

    /// Also one that still waits. False if there is none.
    bool Remove(int id)
    {
        if (Timer* timer = Find(id)) {
            ++removedCount;
            return timer->removed = true;
        }
        return std::erase_if(waiting, [&](const auto& timer) { return timer->id == id; }) > 0;
    }

    void Settle()
    {
        if (std::exchange(removedCount, 0) > 0) std::erase_if(timers, [](const auto& timer) { return timer->removed; });
        timers.insert(timers.end(), std::make_move_iterator(waiting.begin()), std::make_move_iterator(waiting.end()));
        waiting.clear();
    }

    Timer* Find(int id) const  ///< none if it waits or was removed
    {
        const auto place = std::lower_bound(timers.begin(), timers.end(), id,
                                            [](const auto& timer, int id) { return timer->id < id; });
        return place != timers.end() && (*place)->id == id && !(*place)->removed ? place->get() : nullptr;
    }

    template <class Visit>
    void Each(Visit visit) const
    {
        for (const auto& timer : timers)
            if (!timer->removed) visit(*timer);
    }

    std::size_t ActiveCount() const { return timers.size() - removedCount; }
    bool Empty() const { return ActiveCount() == 0 && waiting.empty(); }
    void Clear()
    {
        timers.clear();
        waiting.clear();
        removedCount = 0;
    }

private:
    std::vector<ReferencePool::Lent<Timer>> timers, waiting;
    std::size_t removedCount = 0;
};

}  // namespace core
