/*
 * Shows the current shop beside the next one, with the price, condition and reward of moving on.
 * Awake does nearly all the work once, from the current level and the one its NextLevel names.
 * Without a next level the second place turns into a "coming soon" picture and the parts about
 * expanding are hidden. After that only the expand button changes, when ShopExpandAble arrives.
 */
#include "game/windows/shop/ShopExpandUI.h"

#include "core/data/Lang.h"
#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "engine/base/Split.h"
#include "game/base/ConfigMgr.h"
#include "game/base/ExtensionMethod.h"
#include "game/base/GameNames.h"
#include "game/base/tables/Numbers.h"
#include "game/player/LevelControl.h"
#include "game/shop/machines/ShopExpansion.h"
#include "game/windows/shop/ShopMapUI.h"
#include "ui/extension/UIExtension.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

std::string TextOf(const std::string& key) { return core::Lang{key}.Value(); }

}  // namespace

void ShopExpandItem::SetData(const LevelConfig* level) const
{
    nameText->SetText(TextOf(level ? level->ShopName : "Common.ComingSoon"));
    // Half-transparent black turns the picture into a shadow when there is no level to show.
    icon->SetColor(level ? glm::vec4(1) : glm::vec4(0, 0, 0, 0.5f));
    ui::UIExtension::SetTexturesSprite(icon, level ? level->ShopIcon : "Chapter1/1_qnls");
}

// --- the window ------------------------------------------------------------------------------------------------

void ShopExpandUI::Awake()
{
    MaskedUI::Awake();
    ui::UIExtension::AddClick(mapButton, [] {
        core::CLog::Log("打开地图");
        ui::UIModule::I().Show<ShopMapUI>();
    });
    ui::UIExtension::AddClick(expandButton, ui::UIExtension::Action::To<&ShopExpandUI::Expand>(this));
    const LevelConfig* level = LevelControl::I().CurLevelConfig();
    // Without a current level the two clicks above still work, but nothing is filled in and no
    // event is heard.
    if (!level) return;
    // Null after the last level; everything below that depends on a next shop tests this pointer.
    const LevelConfig* nextLevel = ConfigMgr::Instance().dicLevel.Find(level->NextLevel);
    here.Bind();
    here.SetData(level);
    next.Bind();
    next.SetData(nextLevel);
    expandButton.SetActive(nextLevel);
    reward.SetActive(nextLevel && !level->ExpandReward.empty());
    desText.SetActive(nextLevel);
    const std::string price =
        GameDefine::GoldIcon(false) + ExtensionMethod::ToGoldString(ShopExpansion::I().ExpandPrice());
    tipText->SetText(nextLevel ? engine::Format(TextOf("ShopExpandUI.ExpansionCondition"), level->ExpandLevel, price)
                               : "");
    // Height of the panel once the reward and the description are hidden.
    constexpr float kWithoutNext = 900;
    if (nextLevel)
        ShowReward(*level);
    else
        panel->SetSize(engine::Axis::Vertical, kWithoutNext);
    ShowButton();
    listeners.Add<&ShopExpandUI::OnShopExpandAble>(this, GlobalEventType::ShopExpandAble);
}

void ShopExpandUI::ShowReward(const LevelConfig& level) const
{
    const auto reward = engine::Split(level.ExpandReward, '_');
    // "3_20" gives the icon of prop 3 and "x20". Text without exactly two parts, such as an empty
    // reward, leaves the label as it is.
    if (reward.size() != 2) return;
    rewardText->SetText(engine::Format("{0} x{1}", GameDefine::GetPropIcon(Number(reward[0]), false), reward[1]));
}

void ShopExpandUI::ShowButton() const
{
    expandText.SetText(TextOf("ShopExpandUI.Expansion"));
    expandText.SetPressable(expandButton, ShopExpansion::I().IsCanShopExpand());
}

void ShopExpandUI::Expand()
{
    core::CLog::Log("扩张");
    // The window closes only if the expansion went through; otherwise it stays open for another
    // try.
    if (ShopExpansion::I().Expand()) CloseSelf();
}

}  // namespace game
