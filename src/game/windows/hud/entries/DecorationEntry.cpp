/*
 * Shows the decoration button once the first steps are done and decorations are open, and leads
 * from it to their window; the tip event is handled by OnTip.
 */
#include "game/windows/hud/entries/DecorationEntry.h"

#include "game/progression/decorations/DecorationControl.h"
#include "game/windows/decorations/DecorationUI.h"
#include "ui/windows/UIModule.h"

namespace game {

void DecorationEntry::Awake()
{
    ui::UIExtension::AddClick(decorationButton, [] { ui::UIModule::I().Show<DecorationUI>(); });
    listeners.Add<&DecorationEntry::OnTip>(this, &DecorationControl::DecorationTipEvent);
}

void DecorationEntry::ShowFor(const HudLevel& level)
{
    decorationButton.SetActive(level.isGuided && DecorationControl::I().IsOpen());
}

}  // namespace game
