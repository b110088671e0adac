#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/Type.h"

namespace game::statistics {

// What is saved of the counts. Fields are named and ordered as in the file.

struct StatisticsItemData {
    int eventId = 0;  ///< an item, a product, an activity
    std::int64_t count = 0;
    static void Describe(engine::TypeBuilder<StatisticsItemData>& type)
    {
        type.Name("Game.StatisticsItemData")
            .Field<&StatisticsItemData::eventId>("eventId")
            .Field<&StatisticsItemData::count>("count");
    }
};

struct GameStatisticsData {
    int StatisticsEvent = 0;
    std::int64_t count = 0;  ///< on its own, not the sum of the items
    std::vector<StatisticsItemData> items;
    static void Describe(engine::TypeBuilder<GameStatisticsData>& type)
    {
        type.Name("Game.GameStatisticsData")
            .Field<&GameStatisticsData::StatisticsEvent>("StatisticsEvent")
            .Field<&GameStatisticsData::count>("count")
            .Field<&GameStatisticsData::items>("items");
    }
};

/// Times are milliseconds as `core::TimeHelper` counts them.
struct GameStatisticsJsonData {
    std::int64_t firstStartTimeStamp = 0;
    std::int64_t lastRefreshTimeStamp = 0;  ///< when the last day began; 0 for a new player
    std::vector<GameStatisticsData> datas;
    static void Describe(engine::TypeBuilder<GameStatisticsJsonData>& type)
    {
        type.Name("Game.GameStatisticsJsonData")
            .Field<&GameStatisticsJsonData::firstStartTimeStamp>("firstStartTimeStamp")
            .Field<&GameStatisticsJsonData::lastRefreshTimeStamp>("lastRefreshTimeStamp")
            .Field<&GameStatisticsJsonData::datas>("datas");
    }
};

}  // namespace game::statistics
