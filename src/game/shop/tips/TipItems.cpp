#include "game/shop/tips/TipItems.h"

#include "engine/motion/ObjectTweens.h"
#include "game/base/ConfigMgr.h"
#include "game/base/ExtensionMethod.h"
#include "game/base/GameDefine.h"
#include "game/player/EverySecond.h"
#include "game/player/LevelControl.h"
#include "game/player/PlayerDataControl.h"
#include "game/shop/tips/ScreenPlaces.h"
#include "game/shop/tips/UITipsControl.h"
#include "ui/extension/UIExtension.h"

namespace game {
// --- waiting ---------------------------------------------------------------------------------------------------

void WaitingItem::InitializeComponent()
{
    if (ring) ownColor = ring->Color();
}

void WaitingItem::SetColor(const std::optional<glm::vec4>& color)
{
    if (ring) ring->SetColor(color.value_or(ownColor));
}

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

void FoodDetailItem::BindOrder(const BaseOrderData& order)
{
    SetVisible(true);
    const KitchenwareConfig* machine = ConfigMgr::Instance().dicKitchenware.Find(order.KitchenwareID);
    if (icon && machine) ui::UIExtension::SetTexturesSprite(*icon, machine->IconRes);
    rectTransform->SetPivot(glm::vec2(0));
    gameObject->transform.SetLocalScale(glm::vec3(1));
    popping = engine::Sequence()
                  .Append(engine::TweenLocalScale(*gameObject, glm::vec3(0.7f), 0.2f))
                  .Append(engine::TweenLocalScale(*gameObject, glm::vec3(1), 0.3f).Eased(engine::Ease::OutBack));
}

void FoodDetailItem::VisibleImp(bool visible)
{
    popping.Kill();
    if (gameObject) gameObject->SetActive(visible);
}

// --- earnings --------------------------------------------------------------------------------------------------

void TxtEarnItem::SetGoldEarn(const engine::BigInteger& amount)
{
    Show(GameDefine::GoldIcon(LevelControl::I().IsInActivity()) + ExtensionMethod::ToGoldString(amount));
}

void TxtEarnItem::SetCoinAmount(const engine::BigInteger& amount)
{
    Show("<size=28>" + ExtensionMethod::ToGoldString(amount) + "</size>");
}

void TxtEarnItem::Show(const std::string& amount)
{
    if (text) text->SetText(amount);
    if (text) text->SetAlpha(1);
    SetVisible(true);
}

void TxtEarnItem::PushBackSelf(const glm::vec3& place)
{
    if (!text) return UITipsControl::I().PushBackTipItem(UITipType::EarnsInfo, *this);
    UITipsControl::I().UnRegisterUIBind(*this);
    gameObject->transform.SetLocalPosition({WorldPositionToScreenPos(place), 0});
    rising = engine::Sequence()
                 .Append(engine::TweenLocalPosition(*gameObject, engine::Along::Y, 200, 1).Relative())
                 .Join(engine::Tween::To(static_cast<engine::Graphic&>(*text), &engine::Graphic::Alpha,
                                         &engine::Graphic::SetAlpha, 0.0f, 1))
                 .Delayed(0.2f)
                 .Then({this, [this] { UITipsControl::I().PushBackTipItem(UITipType::EarnsInfo, *this); }});
}

/// One that was taken back early must not come back once more.
void TxtEarnItem::VisibleImp(bool visible)
{
    if (!visible) rising.Kill();
    BaseItem::VisibleImp(visible);
}

// --- praise ----------------------------------------------------------------------------------------------------

void FoodTipItem::SetData(Kind kind, const glm::vec3& place, float delay, engine::Callback<void()> over)
{
    SetVisible(false);
    if (!group || !TxtPerfect || !TxtInstant) return over();
    TxtPerfect.SetActive(kind == Perfect);
    TxtInstant.SetActive(kind == Instant);
    const auto appear = [this, place] {
        constexpr glm::vec3 kOverHead{0, 2, 0};
        gameObject->transform.SetLocalPosition({WorldPositionToScreenPos(place + kOverHead), 0});
        group->alpha = 1;
        SetVisible(true);
    };
    const auto scale = [this](float to, float seconds) {
        return engine::TweenLocalScale(*gameObject, glm::vec3(to), seconds).Eased(engine::Ease::OutBack);
    };
    rising = engine::Sequence()
                 .Call({this, appear})
                 .Append(scale(1.2f, 0.2f))
                 .Join(engine::TweenLocalPosition(*gameObject, engine::Along::Y, 100, 2).Relative())
                 .Insert(0.2f, scale(1, 0.5f))
                 .Insert(0.5f, engine::Tween::To(*group, &engine::CanvasGroup::alpha, 0, 1))
                 .Delayed(delay)
                 .Then(std::move(over));
}

void FoodTipItem::VisibleImp(bool visible)
{
    if (!visible) rising.Kill();
    if (gameObject) gameObject->SetActive(visible);
}

// --- the fortune cat -------------------------------------------------------------------------------------------

void FortuneCatTipItem::SetData(const std::string& amount, bool diamonds)
{
    const std::string icon =
        diamonds ? GameDefine::DiamondIcon : GameDefine::GoldIcon(LevelControl::I().IsInActivity());
    if (text) text->SetText("<size=35>" + icon + "</size>x" + amount);
    SetVisible(true);
}

bool FortuneCatTipItem::IsAt(glm::vec2 screenPoint) const { return ShowsAt(*plate, screenPoint); }

// --- the invited cat -------------------------------------------------------------------------------------------

void CatHelperTipItem::Awake()
{
    listeners.Add<&CatHelperTipItem::OnStateChange>(this, InviteStateChange);
    listeners.Add<&CatHelperTipItem::ShowTime>(this, &EverySecond::EverySecondEvent);
    ShowState();
    ShowTime();
}

void CatHelperTipItem::ShowState()
{
    const InviteState state = PlayerDataControl::I().InviteData().State;
    offer.SetActive(state == InviteState::InviteLengThen);
    slider.SetActive(state == InviteState::Inviteing);
}

void CatHelperTipItem::ShowTime()
{
    const InviteData& invited = PlayerDataControl::I().InviteData();
    const int whole = ConfigMgr::Instance().settingConfig->InviteEffectiveTime;
    if (invited.State == InviteState::Inviteing)
        time->SetFillAmount(static_cast<float>(invited.InviteTime) / static_cast<float>(whole));
}

void CatHelperTipItem::Flash()
{
    blinking.Kill();
    blinking = engine::Tween::To(static_cast<engine::Graphic&>(*offer), &engine::Graphic::Alpha,
                                 &engine::Graphic::SetAlpha, 0.0f, 0.5f)
                   .Looped(engine::Loops::BackAndForth);
}

/// While it blinks, the friend still works.
bool CatHelperTipItem::OffersAt(glm::vec2 screenPoint) const { return !blinking && ShowsAt(*offer, screenPoint); }

void CatHelperTipItem::VisibleImp(bool visible)
{
    blinking.Kill();
    offer->SetColor(glm::vec4(1));
    BaseItem::VisibleImp(visible);
}

// --- beds ------------------------------------------------------------------------------------------------------

void MakeTheBedTipItem::Awake()
{
    ui::UIExtension::AddClick(gameObject, ui::UIExtension::Action(this, [this] { onClick(*this); }));
    SetOnClick({});
}

void MakeTheBedTipItem::SetOnClick(engine::Callback<void(MakeTheBedTipItem&)> clicked)
{
    onClick = std::move(clicked);
    if (auto* picture = gameObject->GetComponent<engine::Graphic>()) picture->SetTakesPointer(bool(onClick));
}

void MakeTheBedTipItem::Dispose()
{
    onClick = {};
    BaseItem::Dispose();
}

}  // namespace game
