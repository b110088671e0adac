#include "game/windows/tips/TipItems.h"

#include "engine/motion/ObjectTweens.h"
#include "game/flow/ExtensionMethod.h"
#include "game/flow/GameDefine.h"
#include "game/progression/KitchenwareControl.h"
#include "ui/extension/UIExtension.h"

namespace game {
// --- waiting ---------------------------------------------------------------------------------------------------

void WaitingItem::InitializeComponent() { ring = Get<engine::Image>("ImgWaiting"); }

void WaitingItem::StartWaiting(float seconds, engine::Callback<void()> over)
{
    SetVisible(true);
    filling.Kill();
    if (!ring) return;
    ring->SetFillAmount(0);
    filling = engine::Tween::To(*ring, &engine::Image::FillAmount, &engine::Image::SetFillAmount, 1.0f, seconds)
                  .Eased(engine::Ease::Linear)
                  .Then(std::move(over));
}

void WaitingItem::VisibleImp(bool visible)
{
    filling.Kill();
    if (ring) ring->SetFillAmount(0);
    if (gameObject) gameObject->SetActive(visible);
}

// --- machines and orders ---------------------------------------------------------------------------------------

void KitchenwareTagItem::SetTagState(bool marked)
{
    if (gameObject) gameObject->transform.SetLocalScale(glm::vec3(marked ? 0.8f : 0.0f));
}

void FoodDetailItem::InitializeComponent() { icon = Get<engine::Image>("ImgFoodIcon"); }

void FoodDetailItem::BindOrder(const BaseOrderData& order)
{
    SetVisible(true);
    if (icon)
        ui::UIExtension::SetTexturesSprite(*icon,
                                           KitchenwareControl::I().GetKitchenwareIconResPath(order.KitchenwareID));
    rectTransform->SetPivot(glm::vec2(0));
    gameObject->transform.SetLocalScale(glm::vec3(1));
    engine::Sequence()
        .Append(engine::TweenLocalScale(*gameObject, glm::vec3(0.7f), 0.2f))
        .Append(engine::TweenLocalScale(*gameObject, glm::vec3(1), 0.3f).Eased(engine::Ease::OutBack));
}

// --- earnings --------------------------------------------------------------------------------------------------

void TxtEarnItem::InitializeComponent() { text = Get<engine::Label>("TxtEarn"); }

void TxtEarnItem::SetGoldEarn(const engine::BigInteger& amount)
{
    if (text) text->SetText(GameDefine::GoldIcon() + ExtensionMethod::ToGoldString(amount));
    if (text) text->SetAlpha(1);
    SetVisible(true);
}

void TxtEarnItem::Rise(engine::Callback<void()> over)
{
    if (!text) return over();
    engine::Sequence()
        .Append(engine::TweenLocalPosition(*gameObject, engine::Along::Y, 200, 1).Relative())
        .Join(engine::Tween::To(static_cast<engine::Graphic&>(*text), &engine::Graphic::Alpha,
                                &engine::Graphic::SetAlpha, 0.0f, 1))
        .Delayed(0.2f)
        .Then(std::move(over));
}

}  // namespace game
