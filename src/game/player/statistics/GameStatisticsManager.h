#pragma once

#include <initializer_list>

#include "core/saves/DataManagerBase.h"
#include "engine/base/OrderedMap.h"
#include "game/player/statistics/GameStatisticsData.h"
#include "game/player/statistics/GameStatisticsOffNetStrategy.h"

namespace game::statistics {

/// The counts, kept as a save record. Each change is announced on the `CommonMsgDispatcher` under the id's text, with
/// what was added (int64), the item if there is one, and the text itself.
class GameStatisticsManager : public core::DataManagerBase {
public:
    std::string DataKey() const override { return "CommonGameModuleGameStatisticsManager"; }
    void OnInit() override { strategy.InitData(); }
    void OnSave() override;
    void OnRelease() override { strategy.Release(); }
    bool CanRead(const std::string& text) const override;

    void AddCount(int id, std::int64_t amount);
    void AddItemCount(int id, int item, std::int64_t amount);
    void SetCount(int id, std::int64_t count);
    /// Item 0 of an id that was never counted is the id itself.
    void SetItemCount(int id, int item, std::int64_t count);
    void ResetCount(int id);  ///< with its items
    std::int64_t GetCount(int id) const;
    /// An id that isn't split answers with its own count.
    std::int64_t GetItemCount(int id, int item) const;

    GameStatisticsJsonData data;  ///< but for the counts

protected:
    bool UpdateDataCallBack(const std::string& text) override;

private:
    GameStatisticsData& EntryOf(int id);
    std::int64_t& ItemOf(int id, int item);
    static void Announce(int id, std::initializer_list<engine::Value> change);

    engine::OrderedMap<int, GameStatisticsData> counts;
    bool isLoaded = false;
    GameStatisticsOffNetStrategy strategy{*this};
};

}  // namespace game::statistics
