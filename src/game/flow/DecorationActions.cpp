/*
 * Carries out text commands that give, wear, draw and print decorations. Each command reads its
 * arguments by position through NumberAt, with a default for what is left out, and then works on
 * the player's data or on the controls for decorations. Wrong input is logged as an error and
 * changes nothing.
 */
#include "game/flow/DecorationActions.h"

#include <algorithm>
#include <map>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "game/base/ConfigMgr.h"
#include "game/base/tables/Numbers.h"
#include "game/player/PlayerDataControl.h"
#include "game/progression/decorations/DecorationControl.h"
#include "game/progression/decorations/DecorationDrops.h"
#include "game/progression/decorations/DecorationSpecialPropertyControl.h"

namespace game {
namespace {

using Arguments = std::vector<std::string>;

int NumberAt(const Arguments& arguments, std::size_t index, int otherwise = 0)
{
    return index < arguments.size() ? Number(arguments[index], otherwise) : otherwise;
}

std::optional<ShopBoxType> BoxKind(const Arguments& arguments)
{
    // The number is compared with the enum's ends before the cast. A missing argument counts as 0
    // and is refused too.
    const int kind = NumberAt(arguments, 0);
    if (kind >= static_cast<int>(ShopBoxType::Normal) && kind <= static_cast<int>(ShopBoxType::Luxurious))
        return static_cast<ShopBoxType>(kind);
    engine::Log::Error("boxes are 1001, 1002 and 1003");
    return std::nullopt;
}

void TakeAllOff()
{
    // Clears the flags in the player's own records, hence the reference, and has the control catch
    // up once at the end.
    for (DecorationData& decoration : PlayerDataControl::I().DecorationDatas()) decoration.BeEquiped = false;
    DecorationControl::I().UpdateWorn();
}

}  // namespace

void GainPieces(const Arguments& arguments)
{
    PlayerDataControl& player = PlayerDataControl::I();
    if (!arguments.empty() && arguments[0] == "any") {
        // "any 3" gives three random pieces, "any" alone gives one.
        for (int i = 0; i < NumberAt(arguments, 1, 1); ++i)
            player.AddDecorationData(DecorationDrops::GM_RandomDecoration());
        return;
    }
    const int id = NumberAt(arguments, 0), quality = NumberAt(arguments, 1);
    // Ids that are multiples of 1000 are refused even if the table has them.
    const bool isPiece = id % 1000 != 0 && ConfigMgr::Instance().dicDecoration.Contains(id);
    if (!isPiece || quality < 1 || quality > static_cast<int>(DecorationQuality::LegendPlus2))
        return engine::Log::Error("piece: there is none with id {} and quality {}", id, quality);
    // The arguments are id, quality, level and count: "1005 4 2 3" adds piece 1005 with quality 4
    // and level 2 three times. Level and count are 1 if left out.
    for (int i = 0; i < NumberAt(arguments, 3, 1); ++i)
        player.AddDecorationData(
            {.ID = id, .Quality = static_cast<DecorationQuality>(quality), .Level = NumberAt(arguments, 2, 1)});
}

void WearPiece(const Arguments& arguments)
{
    if (!arguments.empty() && arguments[0] == "none") return TakeAllOff();
    const int id = NumberAt(arguments, 0);
    const DecorationData* best = nullptr;
    // Pairs compare quality first and level second, so quality 4 at level 1 beats quality 3 at
    // level 9. Among equals the first one stays.
    for (const DecorationData& each : PlayerDataControl::I().DecorationDatas())
        if (each.ID == id && (!best || std::pair(each.Quality, each.Level) > std::pair(best->Quality, best->Level)))
            best = &each;
    best ? DecorationControl::I().EquipDecoration(best->piece) : engine::Log::Error("wear: nobody owns piece {}", id);
}

void GainKeys(const Arguments& arguments)
{
    if (const auto box = BoxKind(arguments)) PlayerDataControl::I().AddBoxKey(*box, NumberAt(arguments, 1, 1));
}

void OpenBox(const Arguments& arguments)
{
    const auto box = BoxKind(arguments);
    // Without a valid box nothing is drawn, and BoxKind has already logged why.
    const auto drawn = box ? DecorationDrops::ProduceDecoration(*box) : std::nullopt;
    if (drawn) engine::Log::Info("box {}: {}", arguments[0], drawn->ToText());
}

// Samples the odds: it asks only for qualities and gives the player nothing. withoutLegend goes
// into every draw of the run.
void DrawBoxes(const Arguments& arguments)
{
    const auto box = BoxKind(arguments);
    const int count = NumberAt(arguments, 1, 1);
    std::map<DecorationQuality, int> drawn;
    int withoutLegend = 0, wait = 0, longestWait = 0;
    for (int i = 0; box && i < count; ++i) {
        const DecorationQuality quality = DecorationDrops::DrawQuality(*box, withoutLegend);
        ++drawn[quality];
        // Counts the draws up to and including a legend. With legends at draws 3 and 8 of 10, the
        // waits are 3 and 5 and the unfinished one is 2, so 5 is logged. Only Legend itself resets
        // the wait, not the qualities above it.
        longestWait = std::max(longestWait, ++wait);
        if (quality == DecorationQuality::Legend) wait = 0;
    }
    // Qualities that never came up have no entry and aren't logged. With a count of 0 the map is
    // empty, so nothing is divided by it.
    for (const auto& [quality, times] : drawn)
        engine::Log::Info("boxes: quality {}: {:.1f} %", static_cast<int>(quality), 100.0 * times / count);
    if (box) engine::Log::Info("boxes: at most {} for a legend", longestWait);
}

void PrintDecorations()
{
    std::string worn, properties;
    // Each entry brings its own leading comma, so both lists can follow the totals directly and
    // leave no trace when empty.
    for (const DecorationData& decoration : PlayerDataControl::I().DecorationDatas())
        if (decoration.BeEquiped) worn += ", " + decoration.ToText();
    for (const auto& [type, layers] : DecorationSpecialPropertyControl::I().Layers())
        properties += engine::Format(", {0} {1}", type, layers);
    engine::Log::Info("state: {} decorations, +{} %{}{}", PlayerDataControl::I().DecorationDatas().size(),
                      DecorationControl::I().DecorationAllAdditional(), worn, properties);
}

}  // namespace game
