#include "game/player/saves/ShopProgress.h"

#include <tuple>

#include "engine/base/Record.h"
#include "game/player/saves/PaidOrders.h"
#include "game/player/saves/PlayerSaveData.h"

namespace game {
namespace {

template <class T>
T Read(const net::Records& records, const char* key)
{
    const std::string* text = records.Find(key);
    return text ? engine::ReadRecord<T>(*text).value_or(T()) : T();
}

std::tuple<int, std::int64_t, std::int64_t, engine::BigInteger> ProgressOf(const net::Records& records)
{
    const auto level = Read<LevelData>(records, "LevelManager");
    const auto player = Read<PlayerSaveData>(records, "PlayerDataManager");
    std::int64_t machineLevels = 0;
    for (const KitchenwareData& machine : player.kitchenwareDatas)
        if (machine.id < GameDefine::KitchenActivityIDLine) machineLevels += machine.level;
    std::int64_t seconds = 0;
    for (const LevelGameTime& time : player.levelGameTimes)
        if (!GameDefine::IsActivity(time.levelID)) seconds += time.gameTime;
    return {GameDefine::IsActivity(level.levelId) ? level.levelBackUpId : level.levelId, machineLevels, seconds,
            engine::BigInteger::Parse(player.gold).value_or(0)};
}

}  // namespace

bool ShopProgress::IsFurther(const net::Records& device, const net::Records& server)
{
    return ProgressOf(device) > ProgressOf(server);
}

net::Records ShopProgress::KeepPurchases(const net::Records& givenUp, const net::Records& kept)
{
    constexpr const char* kOrders = "DeliveredOrdersMgr";
    const std::string *lost = givenUp.Find(kOrders), *own = kept.Find(kOrders);
    const auto others = lost ? PaidOrders::Read(*lost) : std::nullopt;
    auto orders = own ? PaidOrders::Read(*own) : std::nullopt;
    net::Records changed;
    if (others && orders && orders->Owe(*others)) changed[kOrders] = orders->Write();
    return changed;
}

}  // namespace game
