/*
 * Compares two sets of save records, and carries paid orders over from the set that is given up to
 * the one that is kept. Both work on the given texts alone, not on the running game, and a change
 * is made in a copy.
 */
#include "game/player/saves/ShopProgress.h"

#include <algorithm>

#include "engine/base/Record.h"
#include "game/player/saves/PlayerSaveData.h"

namespace game {
namespace {

constexpr const char* kPurse = "PlayerDataManager";

template <class T>
T Read(const net::Records& records, const char* key)
{
    // A missing or unreadable text gives the default record, so an empty set counts as level 1
    // with no machines.
    const std::string* text = records.Find(key);
    return text ? engine::ReadRecord<T>(*text).value_or(T()) : T();
}

// Fields are compared in the order they stand: level 12 with no machines beats level 11 with 300
// machine levels. Gold decides only if the other three are equal.
struct Progress {
    int level = 0;
    std::int64_t machineLevels = 0, seconds = 0;
    engine::BigInteger gold;
    auto operator<=>(const Progress&) const = default;
};

PaidOrders OrdersOf(const net::Records& records)
{
    const std::string* former = records.Find(kFormerOrders);
    // The list inside the player's record goes before the former one, even if it is empty.
    const auto own = Read<PlayerSaveData>(records, kPurse).paidOrders;
    return own ? *own : ReadFormerOrders(former ? *former : "");
}

Progress ProgressOf(const net::Records& records)
{
    const auto level = Read<LevelData>(records, "LevelManager");
    const auto player = Read<PlayerSaveData>(records, kPurse);
    std::int64_t machineLevels = 0;
    for (const KitchenwareData& machine : player.kitchenwareDatas)
        if (machine.id < GameDefine::KitchenActivityIDLine) machineLevels += machine.level;
    std::int64_t seconds = 0;
    for (const LevelGameTime& time : player.levelGameTimes)
        if (!GameDefine::IsActivity(time.levelID)) seconds += time.gameTime;
    // During an activity the level to come back to counts, so an activity begun from level 7 is
    // compared as 7.
    return {GameDefine::IsActivity(level.levelId) ? level.levelBackUpId : level.levelId, machineLevels, seconds,
            engine::BigInteger::Parse(player.gold).value_or(0)};
}

}  // namespace

bool ShopProgress::IsFurther(const net::Records& device, const net::Records& server, bool isPlayed)
{
    Progress here = ProgressOf(device);
    // With -1 the device loses a tie in level and machines to any server time of 0 or more.
    if (!isPlayed) here.seconds = -1;
    return here > ProgressOf(server);
}

net::Records ShopProgress::KeepPurchases(const net::Records& givenUp, const net::Records& kept)
{
    auto purse = Read<PlayerSaveData>(kept, kPurse);
    const PaidOrders known = OrdersOf(kept);
    PaidOrders orders = known;
    // Orders that `kept` knows are passed over, owed or not, and so are those without a product.
    // The others arrive marked as owed.
    for (const PaidOrder& order : OrdersOf(givenUp))
        if (!order.product.empty() && std::ranges::count(known, order.id, &PaidOrder::id) == 0)
            orders.push_back({order.id, order.product, true});
    // A list that came from the former orders is written into the record even if nothing was added
    // to it.
    if (purse.paidOrders && orders.size() == known.size()) return kept;
    purse.paidOrders = std::move(orders);
    net::Records changed = kept;
    changed[kPurse] = engine::WriteRecord(purse);
    return changed;
}

}  // namespace game
