/*
 * Draws random pieces, for boxes and for other uses. ProduceDecoration is the path of a box: Pay
 * takes the price, DrawQuality picks the quality, RandomId picks the look, and the piece is stored
 * with the player before GiftControl shows it. Look and quality are drawn independently, and the
 * box affects just the quality. The two other drawing methods return a piece without storing it.
 */
#include "game/progression/decorations/DecorationDrops.h"

#include <algorithm>

#include "core/log/CLog.h"
#include "core/utils/RandomHelper.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/base/Split.h"
#include "engine/base/Text.h"
#include "game/base/ConfigMgr.h"
#include "game/base/tables/Numbers.h"
#include "game/player/PlayerDataControl.h"
#include "game/player/TimeUtil.h"
#include "game/progression/decorations/DecorationLevels.h"
#include "game/progression/store/GiftControl.h"

namespace game {
namespace {

using core::RandomHelper;

/// Any piece of a kind, or of all; the first id of each kind stands for wearing nothing.
int RandomId(DecorationType kind = DecorationType::None)
{
    std::vector<int> ids;
    // Ids hold the kind in their thousands: 1003 belongs to kind 1, while 1000 is its bare look
    // and is skipped. Without a match the result is 0.
    for (const auto& [id, row] : ConfigMgr::Instance().dicDecoration)
        if (id % 1000 != 0 && (kind == DecorationType::None || id / 1000 == static_cast<int>(kind))) ids.push_back(id);
    return ids.empty() ? 0 : RandomHelper::Random(ids);
}

bool PayDiamonds(ShopBoxType box)
{
    const ShopSuitcasesConfig* row = ConfigMgr::Instance().dicShopSuitcases.Find(static_cast<int>(box));
    PlayerDataControl& player = PlayerDataControl::I();
    // A box without a row cannot be bought. Nothing is deducted unless the whole price is there.
    if (!row || !player.CheckDiamondEnoughState(row->DiamondConsumeNum)) return false;
    player.ReduceDiamond(row->DiamondConsumeNum);
    return true;
}

bool Pay(ShopBoxType box)
{
    // A normal box costs nothing, so its opening time and count are recorded instead. For the
    // others a key goes before diamonds.
    PlayerDataControl& player = PlayerDataControl::I();
    if (box == ShopBoxType::Normal) {
        player.ShopBoxData().OpenNormalBoxTick = TimeUtil::GetTimeTicks();
        ++player.ShopBoxData().OpenNormalBoxTimes;
        return true;
    }
    if (!player.HasBoxKey(box)) return PayDiamonds(box);
    player.ReduceBoxKey(box);
    return true;
}

DecorationQuality ByChance(ShopBoxType box)
{
    // This is 2 to the power of -32, which brings a 32-bit draw into the range from 0 to just
    // below 1.
    constexpr double kBelowOne = 1.0 / 4294967296.0;
    double left = engine::Random::Shared().Next() * kBelowOne;
    const auto tiers = DecorationDrops::GetTierChanceByShopBoxType(box);
    // The draw is used up tier by tier. With chances 0.7, 0.25 and 0.05, a draw of 0.8 leaves 0.1
    // after the first and falls below 0 at the second, which wins.
    for (const auto& [quality, chance] : tiers)
        if ((left -= chance) < 0) return quality;
    return tiers.empty() ? DecorationQuality::Normal : tiers.back().quality;  // it takes what rounding leaves
}

}  // namespace

std::vector<DecorationDrops::TierChance> DecorationDrops::GetTierChanceByShopBoxType(ShopBoxType box)
{
    if (box == ShopBoxType::Normal) return {{DecorationQuality::Normal, 1}};
    const auto& settings = *ConfigMgr::Instance().settingConfig;
    std::vector<TierChance> tiers;
    for (const std::string& text :
         box == ShopBoxType::Vintage ? settings.VintageBoxTierAppearChance : settings.LuxuriousBoxTierAppearChance) {
        // An entry is a quality number and a chance joined by an underscore, as in "2_0.25". A
        // chance that cannot be parsed counts as 0.
        const auto parts = engine::Split(text, '_');
        tiers.push_back(
            {static_cast<DecorationQuality>(Number(parts.front())), engine::ParseFloat(parts.back()).value_or(0)});
    }
    return tiers;
}

DecorationQuality DecorationDrops::DrawQuality(ShopBoxType box, int& withoutLegend)
{
    // The box being opened is counted before the check. With a limit of 10, nine boxes without a
    // legend leave 9; the tenth makes it 10 and is a legend.
    if (box == ShopBoxType::Luxurious) ++withoutLegend;
    const bool isDue = withoutLegend >= ConfigMgr::Instance().settingConfig->LuxuriousBoxEpicTimes;
    const DecorationQuality quality =
        box == ShopBoxType::Luxurious && isDue ? DecorationQuality::Legend : ByChance(box);
    // A legend from another kind of box starts the count anew as well.
    if (quality == DecorationQuality::Legend) withoutLegend = 0;
    return quality;
}

std::optional<DecorationData> DecorationDrops::ProduceDecoration(ShopBoxType box)
{
    if (!Pay(box)) {
        core::CLog::Log(engine::Format("box {0}: neither a key nor enough diamonds", static_cast<int>(box)));
        return std::nullopt;
    }
    PlayerDataControl& player = PlayerDataControl::I();
    const DecorationQuality quality = DrawQuality(box, player.ShopBoxData().OpenLuxuriousBoxTimes);
    // The piece is read back from the player's data, so the copy returned is the one that was
    // stored there.
    const DecorationData piece =
        *player.FindDecoration(player.AddDecorationData({.ID = RandomId(), .Quality = quality, .Level = 1}));
    GiftControl::I().ShowBox(piece, box);
    return piece;
}

DecorationData DecorationDrops::RandomDecorationByType(DecorationType kind, bool& higherGiven)
{
    const auto [bestQuality, bestLevel] = PlayerDataControl::I().GetMaxDecorationQualityAndLevel();
    const int top = std::min(bestQuality + 1, static_cast<int>(DecorationQuality::LegendPlus2));
    const int low = std::max(bestQuality - 1, 1);
    // A best quality of 3 gives bounds of 2 and 4, and of 2 and 3 once higherGiven is set. With a
    // best of 0 both bounds are 1, and the inner max keeps the upper one from sinking below the
    // lower.
    const int quality = RandomHelper::Random(low, higherGiven ? std::max(top - 1, low) : top);
    higherGiven = higherGiven || quality == top;

    DecorationData piece{.ID = RandomId(kind), .Quality = static_cast<DecorationQuality>(quality)};
    const int cap = DecorationLevels::GetDecorationMaxLevel(piece.Quality);
    // The level stays within 3 of the player's best and within the table: a best of 6 with a cap
    // of 5 gives 3 to 5, a best of 2 gives 1 to 5.
    piece.Level = RandomHelper::Random(std::max(std::min(cap, bestLevel - 3), 1), std::min(cap, bestLevel + 3));
    return piece;
}

DecorationData DecorationDrops::GM_RandomDecoration()
{
    constexpr int kHighest = 4;
    // The level is drawn without regard to the table of the quality; DecorationAdditional clamps
    // one that lies above its end.
    return {.ID = RandomId(),
            .Quality = static_cast<DecorationQuality>(RandomHelper::Random(1, kHighest)),
            .Level = RandomHelper::Random(1, kHighest),
            .IsNew = true};
}

}  // namespace game
