#include "game/windows/decorations/DecorationEarnDetailUI.h"

#include "game/progression/decorations/DecorationControl.h"
#include "game/windows/decorations/DecorationTexts.h"
#include "ui/extension/UIExtension.h"

namespace game {

void DecorationEarnDetailUI::Awake()
{
    ui::UIExtension::AddClick(closeButton, ui::UIExtension::Action::To<&DecorationEarnDetailUI::CloseSelf>(this));
    const float percent = DecorationControl::I().DecorationAllAdditional();
    abilityText->SetText(DecorationTexts::Earnings(percent));
    abilities =
        DecorationAbilityItem::List(*original, DecorationSpecialPropertyControl::GetDecorationSpecialProperties());
    noExtra.SetActive(abilities.empty());
}

void DecorationEarnDetailUI::Dispose()
{
    ui::UIExtension::Dispose(abilities);
    BaseUI::Dispose();
}

}  // namespace game
