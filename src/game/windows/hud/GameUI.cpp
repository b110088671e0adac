#include "game/windows/hud/GameUI.h"

#include "core/data/Lang.h"
#include "game/flow/GameNames.h"

namespace game {
namespace {

using Handler = core::MsgDispatcher::EventHandler;

}  // namespace

void GameUI::InitializeComponent() { BtnExpand = Get<engine::Button>("BtnExpand"); }

void GameUI::Awake()
{
    if (engine::SceneObject* place = Get("GoldItem")) gold.InstantiateNoNewItem(*place);
    if (engine::SceneObject* place = Get("DiamondItem")) diamonds.InstantiateNoNewItem(*place);
    if (BtnExpand) BtnExpand->onClick.Add(engine::Callback<void()>::To<&GameUI::OnExpandClick>(this));
    core::MsgDispatcher::AddEventListener(GlobalEventType::ShopExpandAble,
                                          Handler::To<&GameUI::OnShopExpandAble>(this));
}

GameUI::~GameUI()
{
    core::MsgDispatcher::RemoveEventListener(GlobalEventType::ShopExpandAble,
                                             Handler::To<&GameUI::OnShopExpandAble>(this));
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
