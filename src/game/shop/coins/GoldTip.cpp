/*
 * Shows a coin and the amount it is worth, with a text borrowed from UITipsControl. SetData starts
 * it with an amount and a place, AddGold raises the amount, and OnDisabled gives the text back.
 */
#include "game/shop/coins/GoldTip.h"

#include "game/player/LevelControl.h"
#include "game/shop/tips/TipItems.h"
#include "game/shop/tips/UITipsControl.h"

namespace game {

void GoldTip::Describe(engine::TypeBuilder<GoldTip>& type)
{
    type.Name("Game.GoldTip").Base<engine::Component>().Field<&GoldTip::normalGoldTip>("normalGoldTip");
    type.Field<&GoldTip::activityGoldTip>("activityGoldTip");
}

void GoldTip::SetData(const engine::BigInteger& amount, const glm::vec3& position)
{
    constexpr glm::vec3 kAboveTheTable{0, 2.5f, 0};
    constexpr glm::vec2 kTextOffset{0, -50};
    foodPrice = amount;
    // Moved before the text is requested, since the text is tied to this object.
    GetTransform().SetPosition(position + kAboveTheTable);
    text = UITipsControl::I().TxtEarnTip(GetObject(), kTextOffset);
    if (text) text->SetCoinAmount(foodPrice);
    const bool inActivity = LevelControl::I().IsInActivity();
    if (normalGoldTip) normalGoldTip->SetActive(!inActivity);
    if (activityGoldTip) activityGoldTip->SetActive(inActivity);
}

void GoldTip::AddGold(const engine::BigInteger& amount)
{
    // The amount grows even without a text: 20 and 30 more pay 50.
    foodPrice += amount;
    if (text) text->SetCoinAmount(foodPrice);
}

/// It went back to the pool.
void GoldTip::OnDisabled()
{
    // Emptied before the text goes back, so a second call does nothing and a reused coin doesn't
    // hold on to the old text.
    if (const auto own = std::exchange(text, nullptr)) own->PushBackSelf(GetTransform().Position());
}

}  // namespace game
