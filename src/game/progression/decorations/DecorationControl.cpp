/*
 * Keeps the worn flags and levels of the player's pieces and derives from them the percentage on
 * prices. The pieces live in the player's data; this class holds just the computed sum and the tip
 * flag, which have to be refreshed after a change. Changes to what is worn end in UpdateWorn,
 * which recomputes and then tells the cats; level changes recompute the sum alone. Merging is done
 * by DecorationMerge, and DecorationCombine adds the refresh that follows it.
 */
#include "game/progression/decorations/DecorationControl.h"

#include <algorithm>

#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "game/base/ConfigMgr.h"
#include "game/base/GameNames.h"
#include "game/base/LogColors.h"
#include "game/player/PlayerDataControl.h"
#include "game/player/ReportControl.h"
#include "game/progression/decorations/DecorationLevels.h"
#include "game/progression/decorations/DecorationSpecialPropertyControl.h"

namespace game {
namespace {

using Self = DecorationControl;

std::vector<DecorationData>& Owned() { return PlayerDataControl::I().DecorationDatas(); }

/// Its level counts as the top one.
bool IsAboveTop(const DecorationData& decoration)
{
    const int top = DecorationLevels::GetDecorationMaxLevel(decoration.Quality);
    // A quality without a level table has a top of 0; no level counts as too high there.
    return top > 0 && decoration.Level > top;
}

}  // namespace

void DecorationControl::OnInit()
{
    if (const auto& settings = ConfigMgr::Instance().settingConfig) OpenLevel = settings->DecorationUnlockLevel;
    // The level is reported but not corrected; DecorationLevels clamps it whenever it computes the
    // addition.
    if (std::ranges::any_of(Owned(), &IsAboveTop)) core::CLog::Error("当前等级大于配置中最大等级");
    UpdateDecorationAllAdditional();
    CheckDecorationTip();
    listeners.Add<&Self::OnAddNewDecoration>(this, GlobalEventType::AddNewDecoration);
}

// --- the worn ones ---------------------------------------------------------------------------------------------

DecorationData DecorationControl::FindEquipedDecporation(DecorationType kind)
{
    for (const DecorationData& decoration : Owned())
        if (decoration.BeEquiped && decoration.DecorationType() == kind) return decoration;
    // The bare look has the kind's number times 1000 as its id, so a kind of value 2 gives 2000.
    // RandomId in DecorationDrops skips these ids, so they are not drawn as pieces.
    return {.ID = static_cast<int>(kind) * 1000, .Level = 1};
}

std::vector<DecorationData> DecorationControl::Worn()
{
    return {FindEquipedDecporation(DecorationType::Cloth), FindEquipedDecporation(DecorationType::Hat),
            FindEquipedDecporation(DecorationType::Handhold)};
}

void DecorationControl::EquipDecoration(int piece)
{
    const DecorationData* chosen = PlayerDataControl::I().FindDecoration(piece);
    if (!chosen) return;
    // One pass puts the chosen piece on and takes the others of its kind off, which keeps at most
    // one worn. The comparison is by address: of two pieces with the same id just the chosen one
    // is worn. This relies on FindDecoration pointing into the owned list.
    for (DecorationData& decoration : Owned())
        if (decoration.DecorationType() == chosen->DecorationType()) decoration.BeEquiped = &decoration == chosen;
    ReportControl::Report_item_use(chosen->ID, ReportType::Decoration, static_cast<int>(chosen->Quality));
    UpdateWorn();
}

void DecorationControl::UnEquipDecoration(int piece)
{
    DecorationData* worn = PlayerDataControl::I().FindDecoration(piece);
    if (!worn) return;
    worn->BeEquiped = false;
    UpdateWorn();
}

// The sum is updated before the cats are told, so a listener of ChangeDecorationEvent reads the
// new percentage. The three kinds are told even if one changed; DecorationChange ignores a
// repeated hat or held thing.
void DecorationControl::UpdateWorn()
{
    DecorationSpecialPropertyControl::I().UpdateSpecialProperties();
    UpdateDecorationAllAdditional();
    for (const DecorationData& piece : Worn()) ChangeDecorationEvent(piece.DecorationType(), piece.ID);
}

float DecorationControl::GetDecorationAllAdditional(const std::vector<DecorationData>& decorations)
{
    // Percentages are added and not compounded: pieces of 5 and 3 bring 8.
    float sum = 0;
    for (const DecorationData& decoration : decorations)
        sum += DecorationLevels::DecorationAdditional(decoration).percent;
    return sum;
}

void DecorationControl::UpdateDecorationAllAdditional()
{
    std::vector<DecorationData> worn;
    std::copy_if(Owned().begin(), Owned().end(), std::back_inserter(worn), [](auto& each) { return each.BeEquiped; });
    // The new sum is stored before the event goes out, since listeners may read
    // DecorationAllAdditional at once.
    additional = GetDecorationAllAdditional(worn);
    GlobalEventType::DecorationAdditionUpdate.Send();
    core::CLog::LogByColor(kRed, engine::Format("装饰收益加成更新：{0}", additional));
}

// --- levels and merges -----------------------------------------------------------------------------------------

DecorationControl::LevelUpResult DecorationControl::LevelUp(int piece)
{
    PlayerDataControl& player = PlayerDataControl::I();
    DecorationData* decoration = player.FindDecoration(piece);
    // Taken by value before the level rises, so that the cost below is still that of the step
    // being paid for. An unknown piece gets an empty addition, which has no next and therefore
    // ends as AtTop.
    const DecorationAddition now =
        decoration ? DecorationLevels::DecorationAdditional(*decoration) : DecorationAddition();
    if (!now.next) return LevelUpResult::AtTop;
    if (!player.CheckDiamondEnoughState(now.cost)) return LevelUpResult::TooFewDiamonds;
    const int level = ++decoration->Level, id = decoration->ID;  // first, since the purse tells everybody
    player.ReduceDiamond(now.cost);
    ReportControl::Report_develop_levelup(std::to_string(id), level, ReportType::Decoration);
    core::CLog::Log(engine::Format("装饰物升级消耗钻石：{0}升到{1}级", now.cost, level));
    UpdateDecorationAllAdditional();
    return LevelUpResult::Done;
}

int DecorationControl::ResetLevel(int piece)
{
    DecorationData* decoration = PlayerDataControl::I().FindDecoration(piece);
    if (!decoration) return 0;
    // The refund has to be computed before the level is set back, as level 1 has cost nothing. A
    // piece at level 3 returns the costs of rows 1 and 2.
    const int refund = DecorationLevels::GetDecorationConsume(decoration->Quality, decoration->Level);
    decoration->Level = 1;
    PlayerDataControl::I().AddDiamond(refund, true, false);
    core::CLog::Log(engine::Format("装饰物重置返还已升级钻石数量：{0}", refund));
    UpdateDecorationAllAdditional();
    GlobalEventType::DecorationBeReset.Send();
    return refund;
}

std::optional<DecorationMerge::Result> DecorationControl::DecorationCombine()
{
    auto result = merge.DecorationCombine();
    // The merged pieces are gone and one of them may have been worn, so the sum and the cats are
    // refreshed after a successful merge.
    if (result) UpdateWorn();
    return result;
}

// --- marks -----------------------------------------------------------------------------------------------------

void DecorationControl::CheckDecorationTip()
{
    // One new piece is enough; the search for mergeable groups runs if there is none.
    hasDecorationTip = std::any_of(Owned().begin(), Owned().end(), [](auto& each) { return each.IsNew; }) ||
                       !DecorationMerge::NewDecorationCompose(Owned()).empty();
    DecorationTipEvent(hasDecorationTip);
}

std::set<DecorationType> DecorationControl::DecorationTipsType() const
{
    std::set<DecorationType> kinds;
    // Being a set, the result names a kind once, however many of its pieces are new or can be
    // merged.
    if (merge.IsComposing())
        for (const DecorationData& decoration : DecorationMerge::NewDecorationCompose(Owned()))
            kinds.insert(decoration.DecorationType());
    else
        for (const DecorationData& decoration : Owned())
            if (decoration.IsNew) kinds.insert(decoration.DecorationType());
    return kinds;
}

}  // namespace game
