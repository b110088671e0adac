/*
 * Sells boosts for diamonds: one kind pays out gold at once, the others add time with higher
 * earnings. SetData copies the table row into the cell, and Buy works from that copy. ShopControl
 * has to agree before anything happens; then the effect is applied and the diamonds are taken. The
 * gold on show and the gold paid both come from GetOfflineReward with the same number of seconds.
 */
#include "game/windows/store/BoostersItem.h"

#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "engine/tasks/Wait.h"
#include "game/base/ConfigMgr.h"
#include "game/base/ExtensionMethod.h"
#include "game/base/FlyPropData.h"
#include "game/base/GameDefine.h"
#include "game/base/GameNames.h"
#include "game/player/LevelControl.h"
#include "game/player/TimeUtil.h"
#include "game/progression/store/ShopControl.h"
#include "game/shop/machines/OfflineReward.h"

namespace game {
namespace {

/// What the shop would earn in so many seconds. Each second anew, since boosts begin and end.
engine::Task<> ShowEarnings(engine::Label& label, int seconds)
{
    const float iconSize = label.FontSize() + 10;
    // The wait stands in the step of the loop, so the first text appears at once and the next ones
    // follow a second apart.
    for (;; co_await engine::Seconds(1))
        label.SetText(engine::Format("<size={0}>{1}</size>{2}", iconSize,
                                     GameDefine::GoldIcon(LevelControl::I().IsInActivity()),
                                     ExtensionMethod::ToGoldString(OfflineReward::I().GetOfflineReward(seconds))));
}

}  // namespace

void BoostersItem::Awake()
{
    ShopSection::Awake();
    AddCells(original, ConfigMgr::Instance().dicShopBoosters);
}

void ShopBoosterItem::Awake()
{
    ui::UIExtension::AddClick(buyButton, ui::UIExtension::Action::To<&ShopBoosterItem::Buy>(this));
}

void ShopBoosterItem::SetData(const ShopBoostersConfig& row)
{
    constexpr int kGoldNow = 1;
    booster = row;
    title->SetText(engine::Format(core::Lang{row.LangKey}.Value(), row.EarnsRate));
    // The kind of text depends on Type, while Buy decides by ID, so the table must keep the two in
    // line.
    if (row.Type == kGoldNow)
        ShowEarnings(*desText, row.EarnsTime);
    else
        desText->SetText(TimeUtil::ParseTimeSceondNoPadding(row.EarnsTime));
    ui::UIExtension::SetSprite(icon, row.ProductResName, "ShopUI", true);
    consumeText->SetText(engine::Format("{0}{1}", GameDefine::DiamondIcon, row.DiamondConsumeNum));
}

void ShopBoosterItem::Buy()
{
    const auto type = static_cast<ShopBoosterType>(booster.ID);
    std::string reason;
    // The check fills in the reason, which the player sees as a tip. Nothing has been given or
    // charged by then.
    if (!ShopControl::I().CheckShopBoosterState(type, reason)) return GlobalEventType::AddTip.Send(reason);
    // The ID is taken as the enum value, so the IDs in the table must match ShopBoosterType.
    type == ShopBoosterType::EarnRightNow ? EarnRightNow() : ShopBuffControl::I().AddEarnTime(type);
    core::CLog::Log(engine::Format("消耗钻石数量：{0}", booster.DiamondConsumeNum));
    // Nothing here compares the price with the diamonds owned; the check above has to come first.
    PlayerDataControl::I().ReduceDiamond(booster.DiamondConsumeNum);
}

/// It is paid at once; the flight only shows it.
void ShopBoosterItem::EarnRightNow() const
{
    // Worked out once, so that the gold added, logged and flown is the same amount even if
    // earnings change meanwhile.
    const engine::BigInteger gold = OfflineReward::I().GetOfflineReward(booster.EarnsTime);
    PlayerDataControl::I().AddGold(gold);
    core::CLog::Log(engine::Format("立刻获得{0}收益", gold));
    FlyProp({.flyPropType = FlyPropType::Gold,
             .startPos = gameObject->transform.Position(),
             .propNumBigInteger = gold,
             .scale = 0.8f,
             .isBigProp = true,
             .isCredited = true});
}

}  // namespace game
