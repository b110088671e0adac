/*
 * Decides when the shop can be left for the next one, and hands over the reward once that has
 * happened. InitShopExpandData reads the price and starts to watch the gold, and each change of
 * gold checks the conditions again. Expand notes the level and starts the change; Clear, called as
 * the map is left, compares that note with the level reached and pays.
 */
#include "game/shop/machines/ShopExpansion.h"

#include <utility>

#include "engine/base/Split.h"
#include "engine/base/Text.h"
#include "game/base/ConfigMgr.h"
#include "game/base/ExtensionMethod.h"
#include "game/base/GameNames.h"
#include "game/base/GameSound.h"
#include "game/base/tables/Numbers.h"
#include "game/player/LevelControl.h"
#include "game/player/PlayerDataControl.h"
#include "game/shop/machines/KitchenwareControl.h"

namespace game {

using Self = ShopExpansion;

void ShopExpansion::InitShopExpandData()
{
    constexpr int kGoldPrice = 1001;  // no `ItemId`: there these are diamonds
    const LevelConfig* level = LevelControl::I().CurLevelConfig();
    const auto price = engine::Split(level ? std::string_view(level->ExpandPrice) : "", '_');
    // The price is written as currency and amount, so "1001_500" asks for 500 gold. Any other
    // currency or shape leaves the price at 0.
    const bool costsGold = price.size() == 2 && engine::ParseInteger(price[0]) == kGoldPrice;
    expandPrice = costsGold ? ExtensionMethod::ToBigInteger(std::string(price[1])) : 0;
    GlobalEventType::ShopExpandAble.Send(false);  // unless the gold that there is says otherwise
    listeners.Add<&Self::OnGoldChange>(this, &PlayerDataControl::GoldChangeEvent);
}

void ShopExpansion::Clear()
{
    listeners.Clear();
    // The exchange empties the note as it reads it, so clearing again can't pay for the same
    // departure twice.
    const LevelConfig* left = ConfigMgr::Instance().dicLevel.Find(std::exchange(expandingFrom, 0));
    // Pays only if the next level has really been reached: after setting out from 3, the current
    // level must be 4. `left` is the old level, whose reward is due.
    if (left && LevelControl::I().CurLevelId() == left->ID + 1) AddExpandReward(Numbers(left->ExpandReward));
}

void ShopExpansion::OnGoldChange(const engine::BigInteger&)
{
    if (IsCanShopExpand()) GlobalEventType::ShopExpandAble.Send(true);
}

bool ShopExpansion::IsCanShopExpand() const
{
    const LevelControl& levels = LevelControl::I();
    return !levels.IsInActivity() && !levels.IsLastLevel() &&
           PlayerDataControl::I().CheckGoldEnoughState(expandPrice) && KitchenwareControl::I().IsAllKitchenFullLevel();
}

bool ShopExpansion::Expand()
{
    if (!IsCanShopExpand() || LevelControl::I().IsChanging()) return false;
    PlaySound(GameSound::NewShop);
    // Noted before the change of level is set off, because Clear needs the number of the shop that
    // is being left.
    expandingFrom = LevelControl::I().CurLevelId();
    LevelControl::I().Relax_LevelPass();
    return true;
}

void ShopExpansion::AddExpandReward(std::span<const int> reward)
{
    // Item and count are both needed; a shorter list gives nothing, and entries after the second
    // are ignored.
    if (reward.size() < 2) return;
    if (reward[0] == ItemId::LuxuriousKey) PlayerDataControl::I().AddBoxKey(ShopBoxType::Luxurious, reward[1]);
    if (reward[0] == ItemId::VintageKey) PlayerDataControl::I().AddBoxKey(ShopBoxType::Vintage, reward[1]);
}

}  // namespace game
