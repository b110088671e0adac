/*
 * Builds chances, picks from a range and sets of different numbers on one inclusive draw,
 * Random(min, max), whose ends the arithmetic of the others relies on.
 */
#include "core/utils/RandomHelper.h"

#include <fmt/format.h>

#include "core/log/CLog.h"
#include "engine/base/Random.h"

namespace core {

// Range leaves out its upper end, hence the 1 added; max must be below the largest int.
int RandomHelper::Random(int min, int max) { return engine::Random::Shared().Range(min, max + 1); }

int RandomHelper::RandomInRange(std::span<const int> range)
{
    if (range.empty()) throw engine::FrameworkException("There is nothing to choose from.");
    return range.size() == 1 ? range[0] : Random(range[0], range[1]);
}

// At 30 the draws 0 to 29 succeed; 0 never does, 100 always.
bool RandomHelper::RandomPercent(int percent) { return Random(0, 99) < percent; }

std::optional<std::vector<int>> RandomHelper::Randoms(int count, int min, int max)
{
    // Widened first, since the distance between two ints may not fit an int.
    const std::int64_t span = std::int64_t{max} - min;
    if (span < count) {
        CLog::GFDefaultLog(fmt::format("随机次数[{}]大于区间值[{}]", count, span));
        return std::nullopt;
    }
    if (span < 0) {
        CLog::GFDefaultLog(fmt::format("随机区间值错误[{}]小于[{}]", max, min));
        return std::nullopt;
    }
    std::vector<int> candidates(static_cast<std::size_t>(span));
    std::iota(candidates.begin(), candidates.end(), min);
    std::vector<int> numbers;
    for (; count > 0; --count) {
        const auto chosen = candidates.begin() + Random(0, static_cast<int>(candidates.size()) - 1);
        numbers.push_back(*chosen);
        // Taking the number out keeps it from being drawn twice.
        candidates.erase(chosen);
    }
    return numbers;
}

}  // namespace core
