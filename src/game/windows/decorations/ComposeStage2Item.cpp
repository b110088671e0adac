/*
 * Shows the pieces picked for a merge and a preview of its product. SetData hides the item when
 * nothing is picked; otherwise ShowComposeSlots fills the slots and hands the first piece to
 * ShowComposeResult, which derives the product from it alone.
 */
#include "game/windows/decorations/ComposeStage2Item.h"

#include "engine/base/Format.h"
#include "game/base/GameEffect.h"
#include "game/player/PlayerDataControl.h"
#include "game/progression/decorations/DecorationLevels.h"
#include "game/windows/decorations/DecorationComposeUI.h"
#include "game/windows/decorations/DecorationTexts.h"
#include "game/windows/widgets/TwoLabels.h"
#include "ui/extension/UIExtension.h"
#include "ui/windows/UIModule.h"

namespace game {

void ComposeStage2Item::Awake()
{
    for (auto& slot : slots) slot.Bind();
    product.Bind();
    product.SetClickState(false);
    ability.Bind();
    ui::UIExtension::AddClick(combineButton, [] { ui::UIModule::I().Show<DecorationComposeUI>(); });
}

void ComposeStage2Item::Dispose()
{
    for (DecorationItem& slot : slots) slot.Dispose();
    product.Dispose();
    ability.Dispose();
    BaseItem::Dispose();
}

void ComposeStage2Item::SetData(const std::vector<int>& picked)
{
    gameObject->SetActive(!picked.empty());
    if (!picked.empty()) ShowComposeSlots(picked);
    // Stored last, since ShowComposeSlots compares with the count before. Hiding stores 0, so the
    // next first pick glints again.
    shownCount = picked.size();
}

void ComposeStage2Item::ShowComposeSlots(const std::vector<int>& picked)
{
    // Each picked id must still be found among the player's decorations, as the result is
    // dereferenced at once.
    const DecorationData first = *PlayerDataControl::I().FindDecoration(picked[0]);
    for (std::size_t i = 0; i < slots.size(); ++i) {
        const bool isFilled = i < picked.size();
        // With one piece picked, the second and third slots show that same piece as a masked icon.
        slots[i].SetData(isFilled ? *PlayerDataControl::I().FindDecoration(picked[i]) : first);
        if (!isFilled) slots[i].ShowIconOnly();
        slots[i].SetMaskState(!isFilled);
    }
    // Going from 1 to 2 pieces glints slot 1; taking one away glints nothing. The index requires
    // that no more than three are picked.
    if (picked.size() > shownCount)
        ShowEffect(GameEffect::Glint, {.parent = slots[picked.size() - 1].gameObject.Get()});
    ShowComposeResult(first);
    combineText.SetPressable(combineButton, picked.size() == slots.size());
}

void ComposeStage2Item::ShowComposeResult(DecorationData result)
{
    // The product is one quality higher and starts again at level 1.
    const int quality = static_cast<int>(result.Quality) + 1;
    result.Quality = static_cast<DecorationQuality>(quality);
    result.Level = 1;
    product.SetData(result);
    nameText->SetText(DecorationTexts::Name(result.ID));
    const auto [from, to] = DecorationLevels::DecorationBaseAddition(result.Quality);
    additionFromText->SetText(engine::Format("+{0}%", from));
    additionToText->SetText(engine::Format("+{0}%", to));

    const auto properties = DecorationSpecialPropertyControl::PropertiesOf(result);
    // The ability gained is the one whose qualityID equals the product's quality; if there is
    // none, the empty state shows.
    const auto gained = std::ranges::find(properties, quality, &DecorationAbilityData::qualityID);
    const bool isNew = gained != properties.end();
    if (isNew) ability.SetData(*gained);
    // Must follow SetData, which ends by switching the empty state off.
    ability.SetEmptyState(!isNew);
    newMark.SetActive(isNew);
}

}  // namespace game
