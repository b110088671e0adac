#pragma once

#include <algorithm>
#include <numeric>
#include <optional>
#include <span>
#include <utility>
#include <vector>

#include "engine/base/FrameworkException.h"
#include "engine/base/Type.h"

namespace core {

/// Something that is drawn the more often the greater its weight.
class RandomObject {
public:
    int Weight = 0;
};

class AdvertEntity : public RandomObject {
public:
    int index = 0;
};

/// The game's random choices. All draw from the one generator that `--seed` sets. Main thread only.
class RandomHelper {
public:
    static int Random(int min, int max);  ///< both ends included; `min` if the range is reversed
    /// Between the first two numbers; a single one is the answer itself.
    static int RandomInRange(std::span<const int> range);
    static bool RandomPercent(int percent);

    /// Any element. Throws for an empty list.
    template <class T>
    static const T& Random(const std::vector<T>& list)
    {
        return OneOf(std::span(list));
    }
    template <class E>
    static E RandomEnum()
    {
        return static_cast<E>(OneOf(engine::EnumEntries<E>()).value);
    }

    /// Different numbers from `min` to `max` − 1; none if there are too few.
    static std::optional<std::vector<int>> Randoms(int count, int min, int max);

    /// Elements from different places. Without `copyFirst` the list is left with gaps filled from its end.
    template <class T>
    static std::vector<T> RandomGetNum(std::vector<T>& list, int count, bool copyFirst)
    {
        if (copyFirst) {
            std::vector<T> copy = list;
            return RandomGetNum(copy, count, false);
        }
        std::vector<T> chosen;
        int last = static_cast<int>(list.size()) - 1;
        for (; count > 0 && last >= 0; --count, --last) {
            const auto index = static_cast<std::size_t>(Random(0, last));
            chosen.push_back(list[index]);
            list[index] = list[static_cast<std::size_t>(last)];
        }
        return chosen;
    }

    /// Each element from the third on changes places with an earlier one.
    template <class T>
    static void Shuffle(std::vector<T>& list)
    {
        for (std::size_t i = list.size(); i-- > 2;)
            std::swap(list[i], list[static_cast<std::size_t>(Random(0, static_cast<int>(i) - 1))]);
    }

    /// One element, or null for an empty list.
    template <class T>
    static const T* GetRandomWeight(const std::vector<T>& list)
    {
        if (list.empty()) return nullptr;
        int draw = Random(0, TotalWeight(list, 0) - 1);
        for (const T& element : list)
            if ((draw -= element.Weight) < 0) return &element;
        return &list.front();
    }
    /// Different elements; all of them in their order if that many are asked for. None for more than there are.
    template <class T>
    static std::vector<const T*> GetRandomWeight(const std::vector<T>& list, int count)
    {
        std::vector<const T*> chosen;
        if (count <= 0 || static_cast<std::size_t>(count) > list.size()) return chosen;
        std::vector<std::pair<int, const T*>> keys;
        const int span = TotalWeight(list, 1);
        for (const T& element : list) keys.emplace_back(element.Weight + Random(1, span), &element);
        if (static_cast<std::size_t>(count) < list.size())
            std::stable_sort(keys.begin(), keys.end(), [](const auto& a, const auto& b) { return a.first > b.first; });
        for (int i = 0; i < count; ++i) chosen.push_back(keys[static_cast<std::size_t>(i)].second);
        return chosen;
    }

private:
    template <class T>
    static T& OneOf(std::span<T> list)
    {
        if (list.empty()) throw engine::FrameworkException("There is nothing to choose from.");
        return list[static_cast<std::size_t>(Random(0, static_cast<int>(list.size()) - 1))];
    }
    template <class T>
    static int TotalWeight(const std::vector<T>& list, int extra)
    {
        return std::accumulate(list.begin(), list.end(), 0,
                               [&](int sum, const T& element) { return sum + element.Weight + extra; });
    }
};

}  // namespace core
