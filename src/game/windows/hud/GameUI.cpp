#include "game/windows/hud/GameUI.h"

#include "core/data/Lang.h"
#include "game/base/GameNames.h"
#include "game/player/LevelControl.h"
#include "game/progression/guides/GuideControl.h"

namespace game {

void GameUI::InitializeComponent() { BtnExpand = Get<engine::Button>("BtnExpand"); }

void GameUI::Awake()
{
    if (engine::SceneObject* place = Get("GoldItem")) gold.InstantiateNoNewItem(*place);
    if (engine::SceneObject* place = Get("DiamondItem")) diamonds.InstantiateNoNewItem(*place);
    if (BtnExpand) BtnExpand->onClick.Add(engine::Callback<void()>::To<&GameUI::OnExpandClick>(this));
    listeners.Add<&GameUI::OnShopExpandAble>(this, GlobalEventType::ShopExpandAble);
    listeners.Add<&GameUI::OnSceneLoaded>(this, GlobalEventType::SceneLoaded);
    BtnSortByCurLevel();
}

void GameUI::Dispose()
{
    gold.Dispose();
    diamonds.Dispose();
    BaseUI::Dispose();
}

void GameUI::BtnSortByCurLevel()
{
    const bool expands = GuideControl::I().BaseGuideCompleted() && !LevelControl::I().IsInActivity();
    if (BtnExpand) BtnExpand->GetObject().SetActive(expands);
}

/// The badge is the button's first child.
void GameUI::OnShopExpandAble(core::MessageArgs arguments)
{
    if (BtnExpand && BtnExpand->GetObject().ChildCount() > 0)
        BtnExpand->GetObject().Child(0).SetActive(arguments[0].Get<bool>());
}

void GameUI::OnExpandClick()
{
    core::MsgDispatcher::SendMessage(GlobalEventType::AddTip, core::Lang{"Common.ComingSoon"}.Value());
}

}  // namespace game
