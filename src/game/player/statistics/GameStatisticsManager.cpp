/*
 * Holds the counts by id, loads and saves them as one record, and announces their changes. Loading
 * moves the record's list into `counts`, and saving builds it again from there. A change is made
 * first and announced after, with the difference, so a listener that asks already gets the new
 * count.
 */
#include "game/player/statistics/GameStatisticsManager.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Record.h"
#include "game/player/statistics/CommonMsgDispatcher.h"
#include "game/player/statistics/GameStatisticsExpansion.h"
#include "game/player/statistics/StatisticsEvent.h"

namespace game::statistics {

// --- the record ------------------------------------------------------------------------------------------------

static std::optional<GameStatisticsJsonData> Read(const std::string& text)
{
    return engine::ReadRecord<GameStatisticsJsonData>(text, {.mustBeOwn = true});
}

bool GameStatisticsManager::CanRead(const std::string& text) const { return Read(text).has_value(); }

bool GameStatisticsManager::UpdateDataCallBack(const std::string& text)
{
    const bool isNew = text.empty();
    auto read = isNew ? std::optional(GameStatisticsJsonData()) : Read(text);
    if (!read) return false;
    counts.clear();
    // The exchange empties the list before `data` is copied from the record. `OnSave` starts from
    // `data` and appends the counts, so entries left in it would be written twice.
    for (GameStatisticsData& entry : std::exchange(read->datas, {})) counts.Add(entry.StatisticsEvent, entry);
    data = *read;
    // Set before listeners run, so a save started by one of them isn't turned away.
    isLoaded = true;
    try {
        strategy.OnLoaded(isNew);
        CommonMsgDispatcher::SendMessage(GlobalEventType::CommonModule_StatisticsData_Refresh);
    } catch (...) {  // a listener's fault: the record is good
        engine::Log::Exception(DataKey(), std::current_exception());
    }
    return true;
}

void GameStatisticsManager::OnSave()
{
    if (!isLoaded) return;  // the server hasn't answered yet
    GameStatisticsJsonData saved = data;
    // An entry with neither a count nor items reads as 0 just like a missing one, so it isn't
    // written.
    for (const auto& [id, entry] : counts)
        if (entry.count != 0 || !entry.items.empty()) saved.datas.push_back(entry);
    SaveLocalData(engine::WriteRecord(saved));
}

// --- the counts ------------------------------------------------------------------------------------------------

GameStatisticsData& GameStatisticsManager::EntryOf(int id)
{
    // `[]` adds a missing entry, which is why the getters use `Find`. The id is set here because
    // saving and loading take it from the entry.
    GameStatisticsData& entry = counts[id];
    entry.StatisticsEvent = id;
    return entry;
}

std::int64_t& GameStatisticsManager::ItemOf(int id, int item)
{
    auto& items = EntryOf(id).items;
    const auto found = std::ranges::find(items, item, &StatisticsItemData::eventId);
    // The reference holds only until another item is added, which may move the list.
    return found != items.end() ? found->count : items.emplace_back(StatisticsItemData{item}).count;
}

void GameStatisticsManager::Announce(int id, std::initializer_list<engine::Value> change)
{
    // Listeners get the change, then the item if there is one, then the name: adding 2 to item 3
    // of id 5 sends 2, 3, "5".
    CommonMsgDispatcher::SendMessageGetKey(GameStatisticsExpansion::MessageKey(id), {change.begin(), change.size()});
}

void GameStatisticsManager::AddCount(int id, std::int64_t amount)
{
    EntryOf(id).count += amount;
    Announce(id, {amount});
}

void GameStatisticsManager::AddItemCount(int id, int item, std::int64_t amount)
{
    ItemOf(id, item) += amount;
    Announce(id, {amount, item});
}

void GameStatisticsManager::SetCount(int id, std::int64_t count)
{
    const std::int64_t before = GetCount(id);
    // An equal count makes no entry, but the message still goes out, with 0. Going from 4 to 10
    // sends 6.
    if (count != before) EntryOf(id).count = count;
    Announce(id, {count - before});
}

void GameStatisticsManager::SetItemCount(int id, int item, std::int64_t count)
{
    // Item 0 of an id without an entry sets the id's own count; once there is an entry, it is an
    // item like the others.
    std::int64_t& place = item == 0 && !counts.Contains(id) ? EntryOf(id).count : ItemOf(id, item);
    const std::int64_t before = std::exchange(place, count);
    Announce(id, {count - before, item});
}

void GameStatisticsManager::ResetCount(int id)
{
    // Read before the removal, which also takes the items. Only the id's own count is announced: 7
    // sends -7.
    const std::int64_t before = GetCount(id);
    counts.Remove(id);
    Announce(id, {-before});
}

std::int64_t GameStatisticsManager::GetCount(int id) const
{
    const GameStatisticsData* entry = counts.Find(id);
    return entry ? entry->count : 0;
}

std::int64_t GameStatisticsManager::GetItemCount(int id, int item) const
{
    const GameStatisticsData* entry = counts.Find(id);
    // As long as an id has no items, its own count answers for each item. With a count of 9, item
    // 3 gives 9; once item 4 alone is there, item 3 gives 0.
    if (!entry || entry->items.empty()) return GetCount(id);
    const auto found = std::ranges::find(entry->items, item, &StatisticsItemData::eventId);
    return found != entry->items.end() ? found->count : 0;
}

}  // namespace game::statistics
