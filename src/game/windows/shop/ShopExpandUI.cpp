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
#include "game/windows/widgets/TwoLabels.h"
#include "ui/extension/UIExtension.h"
#include "ui/view/OutletObjects.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

std::string TextOf(const std::string& key) { return core::Lang{key}.Value(); }

}  // namespace

void ShopExpandUI::Awake()
{
    MaskedUI::Awake();
    ui::UIExtension::AddClick(Get<engine::Button>("BtnMap"), [] {
        core::CLog::Log("打开地图");
        ui::UIModule::I().Show<ShopMapUI>();
    });
    ui::UIExtension::AddClick(Get<engine::Button>("BtnExpand"),
                              ui::UIExtension::Action::To<&ShopExpandUI::Expand>(this));
    const LevelConfig* level = LevelControl::I().CurLevelConfig();
    if (!level) return;
    const LevelConfig* next = ConfigMgr::Instance().dicLevel.Find(level->NextLevel);
    ShowShop("ShopExpandItem", level);
    ShowShop("ShopExpandItemNew", next);
    Get("BtnExpand")->SetActive(next);
    Get("Reward")->SetActive(next && !level->ExpandReward.empty());
    Get("TxtDes")->SetActive(next);
    const std::string price =
        GameDefine::GoldIcon(false) + ExtensionMethod::ToGoldString(ShopExpansion::I().ExpandPrice());
    Get<engine::Label>("TxtTip")->SetText(
        next ? engine::Format(TextOf("ShopExpandUI.ExpansionCondition"), level->ExpandLevel, price) : "");
    constexpr float kWithoutNext = 900;
    if (next)
        ShowReward(*level);
    else
        Get<engine::RectTransform>("Panel")->SetSize(engine::Axis::Vertical, kWithoutNext);
    ShowButton();
    listeners.Add<&ShopExpandUI::OnShopExpandAble>(this, GlobalEventType::ShopExpandAble);
}

/// Without a shop to show, something is still to come.
void ShopExpandUI::ShowShop(const char* item, const LevelConfig* level) const
{
    const ui::OutletObjects parts(Get(item));
    auto* icon = parts.GetComponen<engine::Image>("ImgIcon");
    auto* name = parts.GetComponen<engine::Label>("TxtName");
    if (name) name->SetText(TextOf(level ? level->ShopName : "Common.ComingSoon"));
    if (!icon) return;
    icon->SetColor(level ? glm::vec4(1) : glm::vec4(0, 0, 0, 0.5f));
    ui::UIExtension::SetTexturesSprite(icon, level ? level->ShopIcon : "Chapter1/1_qnls");
}

void ShopExpandUI::ShowReward(const LevelConfig& level) const
{
    const auto reward = engine::Split(level.ExpandReward, '_');
    if (reward.size() != 2) return;
    Get<engine::Label>("TxtReward")
        ->SetText(engine::Format("{0} x{1}", GameDefine::GetPropIcon(Number(reward[0]), false), reward[1]));
}

void ShopExpandUI::ShowButton() const
{
    SetButtonText(*this, "TxtExpand", TextOf("ShopExpandUI.Expansion"));
    SetPressable(*this, "BtnExpand", "TxtExpand", ShopExpansion::I().IsCanShopExpand());
}

void ShopExpandUI::Expand()
{
    core::CLog::Log("扩张");
    if (ShopExpansion::I().Expand()) CloseSelf();
}

}  // namespace game
