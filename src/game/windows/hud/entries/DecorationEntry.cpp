#include "game/windows/hud/entries/DecorationEntry.h"

#include "game/progression/decorations/DecorationControl.h"
#include "game/windows/decorations/DecorationUI.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

using TipHandler = DecorationControl::TipHandler;

}  // namespace

DecorationEntry::DecorationEntry(const ui::UIObject& hud) : HudEntry(hud)
{
    OnClick("BtnDecoration", [] { ui::UIModule::I().Show<DecorationUI>(); });
    DecorationControl::I().RegisterDecorationTipEvent(TipHandler::To<&DecorationEntry::OnTip>(this));
}

DecorationEntry::~DecorationEntry()
{
    if (DecorationControl::Exists())
        DecorationControl::I().UnRegisterDecorationTipEvent(TipHandler::To<&DecorationEntry::OnTip>(this));
}

void DecorationEntry::ShowFor(const HudLevel& level)
{
    Show("BtnDecoration", level.isGuided && DecorationControl::I().IsOpen());
}

}  // namespace game
