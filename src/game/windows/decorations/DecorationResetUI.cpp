#include "game/windows/decorations/DecorationResetUI.h"

#include "game/base/FlyPropData.h"
#include "game/player/PlayerDataControl.h"
#include "game/progression/decorations/DecorationControl.h"
#include "game/progression/decorations/DecorationLevels.h"
#include "ui/extension/UIExtension.h"

namespace game {
namespace {

using Action = ui::UIExtension::Action;

}  // namespace

void DecorationResetUI::Awake()
{
    ui::UIExtension::AddClick(closeButton, Action::To<&DecorationResetUI::CloseSelf>(this));
    ui::UIExtension::AddClick(resetButton, Action::To<&DecorationResetUI::OnResetClick>(this));
    diamonds.Bind();
    now.Bind();
    then.Bind();
    refund.Bind();
    const DecorationData* decoration = PlayerDataControl::I().FindDecoration(GetArg<int>());
    if (!decoration) return CloseSelf();
    for (auto* cell : {&now, &then}) cell->SetClickState(false);
    now.SetData(*decoration);
    then.SetData({.ID = decoration->ID, .Quality = decoration->Quality, .Level = 1}, {.marks = true});
    refund.SetDiamondData(DecorationLevels::GetDecorationConsume(decoration->Quality, decoration->Level));
}

void DecorationResetUI::Dispose()
{
    diamonds.Dispose();
    for (auto* cell : {&now, &then, &refund}) cell->Dispose();
    BaseUI::Dispose();
}

void DecorationResetUI::OnResetClick()
{
    FlyProp({.startPos = glm::vec3(0),
             .toalPos = diamonds.GetIconPos(),
             .propNum = DecorationControl::I().ResetLevel(GetArg<int>()),
             .isCredited = true});
    CloseSelf();
}

}  // namespace game
