/*
 * Merges equal pieces, meaning the same id and quality, into one of the next quality.
 * NewDecorationCompose lists what could be merged; UpdateComposeData then collects the player's
 * picks, and DecorationCombine consumes them once kPieces are there. The first pick decides what
 * the others must equal. Picks are kept as piece numbers and looked up anew when needed.
 */
#include "game/progression/decorations/DecorationMerge.h"

#include <algorithm>

#include "core/log/CLog.h"
#include "game/base/Contains.h"
#include "game/base/GameNames.h"
#include "game/base/LogColors.h"
#include "game/player/PlayerDataControl.h"
#include "game/progression/decorations/DecorationLevels.h"

namespace game {
namespace {

bool AreEqual(const DecorationData& a, const DecorationData& b) { return a.ID == b.ID && a.Quality == b.Quality; }

}  // namespace

std::vector<DecorationData> DecorationMerge::NewDecorationCompose(const std::vector<DecorationData>& source)
{
    std::vector<const DecorationData*> sorted;
    // The highest quality is left out, as there is none above it to merge into.
    for (const DecorationData& each : source)
        if (each.Quality != DecorationQuality::LegendPlus2) sorted.push_back(&each);
    // Sorting brings equal pieces side by side, which the search for runs below needs. Better
    // qualities come first, and equal pieces keep their order in the source.
    std::stable_sort(sorted.begin(), sorted.end(), [](const DecorationData* a, const DecorationData* b) {
        return std::pair(a->Quality, a->ID) > std::pair(b->Quality, b->ID);
    });
    std::vector<DecorationData> offered;
    for (auto first = sorted.begin(); first != sorted.end();) {
        const auto end = std::find_if(first, sorted.end(), [&](auto* each) { return !AreEqual(*each, **first); });
        // A run is offered whole or not at all: if kPieces were 3, four equal pieces would all be
        // listed and two would not.
        if (end - first >= kPieces)
            std::transform(first, end, std::back_inserter(offered), [](auto* each) { return *each; });
        first = end;
    }
    return offered;
}

void DecorationMerge::SetComposing(bool on)
{
    if (std::exchange(isComposing, on) != on) core::CLog::LogByColor(kRed, on ? "打开装饰物合成" : "关闭装饰物合成");
    // Picks are dropped on entering and on leaving the mode, and also if it is set to what it was.
    picked.clear();
}

bool DecorationMerge::IsPicked(const DecorationData& decoration) const { return Contains(picked, decoration.piece); }

bool DecorationMerge::IsFitCurrentComposeData(const DecorationData& decoration) const
{
    // Checked before the limit, so that a picked piece can still be taken back when the selection
    // is full.
    if (IsPicked(decoration)) return true;
    if (decoration.Quality == DecorationQuality::LegendPlus2 || picked.size() == kPieces) return false;
    const DecorationData* first = picked.empty() ? nullptr : PlayerDataControl::I().FindDecoration(picked[0]);
    return !first || AreEqual(*first, decoration);
}

void DecorationMerge::UpdateComposeData(int piece)
{
    const DecorationData* decoration = PlayerDataControl::I().FindDecoration(piece);
    if (!decoration || !IsFitCurrentComposeData(*decoration)) return;
    if (!IsPicked(*decoration))
        picked.push_back(piece);
    else if (picked[0] == piece)
        picked.clear();
    else
        std::erase(picked, piece);
    GlobalEventType::DecorationCompose.Send();
}

std::optional<DecorationMerge::Result> DecorationMerge::DecorationCombine()
{
    if (picked.size() != kPieces) return std::nullopt;
    PlayerDataControl& player = PlayerDataControl::I();
    Result result;
    bool isWorn = false;
    // The selection is emptied before the pieces are removed, so it does not hold numbers of
    // pieces that are gone.
    for (const int piece : std::exchange(picked, {})) {
        // A copy, since the record is removed at the end of this pass and is still needed for the
        // result.
        const DecorationData merged = *player.FindDecoration(piece);
        result.merged.push_back(merged);
        result.refund += DecorationLevels::GetDecorationConsume(merged.Quality, merged.Level);
        isWorn = isWorn || merged.BeEquiped;
        player.RemoveDecorationData(piece);
    }
    // At once, so that no save falls between; the counters show it when the diamonds have flown there.
    if (result.refund > 0) player.AddDiamond(result.refund, true, false);
    const DecorationData& first = result.merged[0];
    // There is a next quality, because IsFitCurrentComposeData lets no piece of the highest one be
    // picked.
    const auto better = static_cast<DecorationQuality>(static_cast<int>(first.Quality) + 1);
    // The product is worn if one of the merged pieces was. It has their id and so their kind, and
    // takes the place that was just vacated. Its level starts at 1, as the diamonds spent on
    // theirs were refunded.
    const int product = player.AddDecorationData({.ID = first.ID, .Quality = better, .Level = 1, .BeEquiped = isWorn});
    result.product = *player.FindDecoration(product);
    return result;
}

}  // namespace game
