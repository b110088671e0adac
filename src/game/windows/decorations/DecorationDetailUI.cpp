#include "game/windows/decorations/DecorationDetailUI.h"

#include "core/data/Lang.h"
#include "engine/base/Format.h"
#include "game/base/GameDefine.h"
#include "game/base/GameNames.h"
#include "game/player/PlayerDataControl.h"
#include "game/progression/decorations/DecorationControl.h"
#include "game/progression/decorations/DecorationLevels.h"
#include "game/windows/decorations/DecorationResetUI.h"
#include "game/windows/decorations/DecorationTexts.h"
#include "game/windows/decorations/DecorationUI.h"
#include "ui/extension/UIExtension.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

using Self = DecorationDetailUI;
using Action = ui::UIExtension::Action;

}  // namespace

DecorationWithoutPropertyDetailUI::DecorationWithoutPropertyDetailUI()
{
    UINode = ui::EUINode::UIPopup;
    OpenAnim = ui::EUIAnim::FadeIn;
    CloseAnim = ui::EUIAnim::FadeOut;
}

DecorationData DecorationWithoutPropertyDetailUI::Shown() const
{
    const auto given = GetArg<DecorationData>();
    const DecorationData* owned = PlayerDataControl::I().FindDecoration(given.piece);
    return owned ? *owned : given;
}

void DecorationWithoutPropertyDetailUI::Awake()
{
    ui::UIExtension::AddClick(closeButton, Action::To<&DecorationWithoutPropertyDetailUI::CloseSelf>(this));
    const DecorationData decoration = Shown();
    nameText->SetText(DecorationTexts::Name(decoration.ID));
    qualityText->SetText(DecorationTexts::Quality(decoration.Quality));
    cell.Bind();
    cell.SetClickState(false);
    RefreshLevelInfo();
}

void DecorationWithoutPropertyDetailUI::Dispose()
{
    cell.Dispose();
    BaseUI::Dispose();
}

void DecorationWithoutPropertyDetailUI::RefreshLevelInfo()
{
    const DecorationData decoration = Shown();
    cell.SetData(decoration, {.topLevel = true});
    const float percent = DecorationLevels::DecorationAdditional(decoration).percent;
    abilityText->SetText(DecorationTexts::Earnings(percent));
}

// --- one's own -------------------------------------------------------------------------------------------------

void DecorationDetailUI::Awake()
{
    const bool isPreview = GetArg<bool>();
    if (DecorationData* owned = PlayerDataControl::I().FindDecoration(Shown().piece)) owned->IsNew = false;
    diamonds.Bind();
    DecorationWithoutPropertyDetailUI::Awake();
    abilities = DecorationAbilityItem::List(*abilityOriginal, DecorationSpecialPropertyControl::PropertiesOf(Shown()));
    const bool isWorn = Shown().BeEquiped;
    equipButton.SetActive(!isPreview && !isWorn);
    unEquipButton.SetActive(!isPreview && isWorn);
    levelUpButton.SetActive(!isPreview);
    raiseNumText.SetActive(!isPreview);
    diamonds.gameObject->SetActive(!isPreview);
    constexpr float kWithoutButtons = 860;
    if (isPreview) panel->SetSize(engine::Axis::Vertical, kWithoutButtons);
    for (const auto* button : {&equipButton, &unEquipButton})
        ui::UIExtension::AddClick(*button, Action::To<&Self::OnEquipClick>(this));
    ui::UIExtension::AddClick(levelUpButton, Action::To<&Self::OnLevelUpClick>(this));
    ui::UIExtension::AddClick(resetButton, Action::To<&Self::OnResetClick>(this));
    listeners.Add<&Self::OnDecorationBeReset>(this, GlobalEventType::DecorationBeReset);
}

/// What was new has been looked at, and may have changed. The wardrobe shows it among its like.
void DecorationDetailUI::CloseBefore()
{
    if (auto* wardrobe = ui::UIModule::I().GetUI<DecorationUI>()) wardrobe->SelectTab(Shown().DecorationType());
}

void DecorationDetailUI::Dispose()
{
    diamonds.Dispose();
    ui::UIExtension::Dispose(abilities);
    DecorationWithoutPropertyDetailUI::Dispose();
}

void DecorationDetailUI::RefreshLevelInfo()
{
    DecorationWithoutPropertyDetailUI::RefreshLevelInfo();
    const DecorationData decoration = Shown();
    const DecorationAddition now = DecorationLevels::DecorationAdditional(decoration);
    raiseNumText->SetText(now.next ? engine::Format("+{0}%", *now.next - now.percent) : "");
    levelUpText->SetText(now.next ? engine::Format("{0}{1}", GameDefine::DiamondIcon, now.cost)
                                  : core::Lang{"Common.Max"}.Value());
    resetButton.SetActive(decoration.Level != 1 && !GetArg<bool>());
}

void DecorationDetailUI::OnLevelUpClick()
{
    using Result = DecorationControl::LevelUpResult;
    const Result result = DecorationControl::I().LevelUp(Shown().piece);
    if (result == Result::Done) return RefreshLevelInfo();
    const char* reason = result == Result::AtTop ? "Common.Max" : GameDefine::DiamondNotEnoughKey;
    GlobalEventType::AddTip.Send(core::Lang{reason}.Value());
}

void DecorationDetailUI::OnEquipClick()
{
    const DecorationData decoration = Shown();
    decoration.BeEquiped ? DecorationControl::I().UnEquipDecoration(decoration.piece)
                         : DecorationControl::I().EquipDecoration(decoration.piece);
    CloseSelf();
}

void DecorationDetailUI::OnResetClick() { ui::UIModule::I().Show<DecorationResetUI>(Shown().piece); }

}  // namespace game
