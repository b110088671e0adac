#pragma once

#include "core/messages/MessageListeners.h"
#include "engine/base/DateTime.h"

namespace game::statistics {

class GameStatisticsManager;

/// Feeds the counts with what the game's messages, the clock and the days bring, and says how they are read.
class GameStatisticsOffNetStrategy : public engine::Tracked {
public:
    explicit GameStatisticsOffNetStrategy(GameStatisticsManager& manager) : manager(manager) {}

    void InitData();  ///< begins to listen, and loads the counts
    void OnLoaded(bool isNew);
    void Release();

private:
    void OnShowInterst();
    void OnAdsPlayCallBack(bool seen);
    void OnItemChange(int item, std::int64_t change);
    void OnProductReset(int product);
    void OnPlacelessReward(int product, int amount);
    void OnProductReward(int product, int amount, int place);
    void OnActivityLunch(core::MessageArgs activity);

    void UpdateDate();  ///< every frame
    std::int64_t LastDay();
    void OnDailyRefresh(std::int64_t midnight);
    void RegisterValueFuncs();

    GameStatisticsManager& manager;
    core::MessageListeners listeners;
    float sinceTick = 0;
    engine::DateTime::Parts lastTick{};
};

}  // namespace game::statistics
