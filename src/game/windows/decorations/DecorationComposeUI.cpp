#include "game/windows/decorations/DecorationComposeUI.h"

#include "engine/motion/ClipPlayer.h"
#include "engine/motion/ObjectTweens.h"
#include "engine/tasks/Wait.h"
#include "game/base/FlyPropData.h"
#include "game/base/GameNames.h"
#include "game/progression/decorations/DecorationControl.h"
#include "game/windows/decorations/DecorationTexts.h"
#include "ui/extension/UIExtension.h"

namespace game {

DecorationComposeUI::DecorationComposeUI()
{
    UINode = ui::EUINode::UIPopup;
    OpenAnim = ui::EUIAnim::FadeIn;
    CloseAnim = ui::EUIAnim::FadeOut;
}

void DecorationComposeUI::Awake()
{
    ui::UIExtension::AddClick(claimButton, ui::UIExtension::Action::To<&DecorationComposeUI::CloseSelf>(this));
    for (auto& cell : cells) cell.Bind();
    revealed.SetActive(false);
    result = DecorationControl::I().DecorationCombine();
    if (!result) return CloseSelf();
    for (std::size_t i = 0; i < cells.size(); ++i) SetItemData(cells[i], result->merged[i]);
    nameText->SetText(DecorationTexts::Name(result->product.ID));
    qualityText->SetText(DecorationTexts::Quality(result->product.Quality));
    constexpr float kTurnSeconds = 5;
    engine::TweenLocalRotation(*light, {0, 0, -360}, kTurnSeconds).Looped(engine::Loops::Restart);
    PlayRevealSequence();
}

void DecorationComposeUI::Dispose()
{
    for (DecorationItem& cell : cells) cell.Dispose();
    BaseUI::Dispose();
}

void DecorationComposeUI::SetItemData(DecorationItem& cell, const DecorationData& decoration)
{
    cell.SetClickState(false);
    cell.SetData(decoration);
}

/// The first event of the window's clip is the moment.
engine::Task<> DecorationComposeUI::PlayRevealSequence()
{
    const auto* moves = gameObject->GetComponentBelow<engine::ClipPlayer>();
    const auto clip = moves ? moves->Clip() : nullptr;
    if (clip && !clip->events.empty()) co_await engine::Seconds(clip->events[0].time);
    if (!gameObject) co_return;
    revealed.SetActive(true);
    SetItemData(cells[0], result->product);
}

void DecorationComposeUI::CloseBefore()
{
    GlobalEventType::DecorationComposeSuccess.Send();
    if (!result || result->refund == 0) return;
    FlyProp({.startPos = glm::vec3(0), .propNum = result->refund, .isCredited = true});
}

}  // namespace game
