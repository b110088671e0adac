/*
 * Passes counting calls on to the manager that `GameStatisticsControl` holds. Before there is one,
 * changes are dropped silently and counts read as 0. `GameValue` asks a registered function first
 * and falls back on the counts.
 */
#include "game/player/statistics/GameStatisticsExpansion.h"

#include "core/log/CLog.h"
#include "engine/base/Text.h"
#include "game/player/statistics/GameStatisticsControl.h"

namespace game::statistics {
namespace {

// Null until `OnInit` has stored the manager, so each caller tests it.
GameStatisticsManager* Counts() { return GameStatisticsControl::I().manager.Get(); }

}  // namespace

void GameStatisticsExpansion::AddEventCount(int id, std::int64_t amount)
{
    if (auto* counts = Counts()) counts->AddCount(id, amount);
}

void GameStatisticsExpansion::AddEventCount(int id, int item, std::int64_t amount)
{
    if (auto* counts = Counts()) counts->AddItemCount(id, item, amount);
}

void GameStatisticsExpansion::SetEventCount(int id, std::int64_t count)
{
    if (auto* counts = Counts()) counts->SetCount(id, count);
}

void GameStatisticsExpansion::SetEventCount(int id, int item, std::int64_t count)
{
    if (auto* counts = Counts()) counts->SetItemCount(id, item, count);
}

void GameStatisticsExpansion::ResetEventCount(int id)
{
    if (auto* counts = Counts()) counts->ResetCount(id);
}

std::int64_t GameStatisticsExpansion::EventCount(int id)
{
    const auto* counts = Counts();
    return counts ? counts->GetCount(id) : 0;
}

std::int64_t GameStatisticsExpansion::EventCount(int id, int item)
{
    const auto* counts = Counts();
    return counts ? counts->GetItemCount(id, item) : 0;
}

std::int64_t GameStatisticsExpansion::GameValue(int id, core::MessageArgs arguments)
{
    const auto& functions = GameStatisticsControl::I().valueFuncs;
    // An entry with an empty function is treated like no entry.
    if (const auto found = functions.find(id); found != functions.end() && found->second)
        return found->second(arguments);
    if (arguments.empty()) return EventCount(id);
    // Reading the argument as text lets the text "12" name item 12. Several arguments, or one that
    // is no number, make sense only to a registered function, so they end in the error and 0.
    const auto item = engine::ParseInt(arguments[0].ToText());
    if (arguments.size() == 1 && item) return EventCount(id, *item);
    core::CLog::Error("未注册GameValue函数，无法传入参数");
    return 0;
}

void GameStatisticsExpansion::RegisteredValueFunc(int id, ValueFunc function)
{
    // `[]` makes an empty function for a new id, so only the first registration finds it empty;
    // later ones are dropped silently.
    ValueFunc& present = GameStatisticsControl::I().valueFuncs[id];
    if (!present) present = std::move(function);
}

}  // namespace game::statistics
