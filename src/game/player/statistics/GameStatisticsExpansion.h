#pragma once

#include <cstdint>
#include <string>

#include "core/messages/MsgDispatcher.h"

namespace game::statistics {

/// How the rest of the game counts, and asks for what was counted, by the ids of `StatisticsEvent`. Until the
/// statistics have started nothing is counted.
class GameStatisticsExpansion {
public:
    static void AddEventCount(int id, std::int64_t amount);
    static void AddEventCount(int id, int item, std::int64_t amount);
    static void SetEventCount(int id, std::int64_t count);
    static void SetEventCount(int id, int item, std::int64_t count);
    static void ResetEventCount(int id);
    static std::int64_t EventCount(int id);
    static std::int64_t EventCount(int id, int item);

    /// What the id's function gives; without one the count, of the item if one is given.
    static std::int64_t GameValue(int id, core::MessageArgs arguments = {});
    using ValueFunc = engine::Callback<std::int64_t(core::MessageArgs arguments)>;
    /// The first function of an id stays.
    static void RegisteredValueFunc(int id, ValueFunc function);

    /// The message that tells of the id's changes. Short enough to need no memory of its own.
    static std::string MessageKey(int id) { return std::to_string(id); }
};

}  // namespace game::statistics
