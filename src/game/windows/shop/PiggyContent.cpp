/*
 * Keeps the piggy bank's picture, texts and fill bar in step with PiggyBankControl. Start, reset
 * and a new facility all go through Show, which redraws everything; a countdown tick rewrites only
 * the description.
 */
#include "game/windows/shop/PiggyContent.h"

#include "engine/base/Format.h"
#include "engine/motion/ObjectTweens.h"
#include "engine/ui/PictureAnimator.h"
#include "game/base/GameDefine.h"
#include "game/base/GameNames.h"
#include "game/player/PlayerDataControl.h"
#include "game/progression/store/PiggyBankControl.h"
#include "game/windows/widgets/PiggyBankText.h"
#include "ui/extension/UIExtension.h"

namespace game {

void PiggyContent::Awake()
{
    constexpr float kBeckonSeconds = 0.5f;
    // The offset is relative to where the arrow stands, and the endless swing needs no further
    // care from Show.
    engine::TweenLocalPosition(*arrow, {30, -30, 0}, kBeckonSeconds).Relative().Looped(engine::Loops::BackAndForth);
    Show(0);
    listeners.Add<&PiggyContent::OnReset>(this, GlobalEventType::PiggyBankReset);
    listeners.Add<&PiggyContent::OnFacility>(this, GlobalEventType::ShopFacility);
    listeners.Add<&PiggyContent::OnCountdown>(this, &PiggyBankControl::PiggyBankInColdEvent);
}

/// The facility's diamonds are in it already: its control hears the message first.
void PiggyContent::OnFacility()
{
    constexpr float kFillSeconds = 0.5f;
    Show(kFillSeconds);
}

void PiggyContent::Show(float seconds)
{
    const PiggyBankControl& bank = PiggyBankControl::I();
    // The name selects both the skin and the animation, so the two must exist under the same word.
    const char* look = bank.IsFull() ? "full" : "saving";
    piggy->SetSkin(look);
    piggy->Play(look);
    fullMark.SetActive(bank.IsFull());
    ShowText();
    diamonds->SetText(
        engine::Format("{0}\n{1}", GameDefine::DiamondIcon, PlayerDataControl::I().GetPiggyBankSavedDiamond()));
    // An earlier fill may still be running; left alive, it would write to the slider along with
    // the new one.
    filling.Kill();
    filling = engine::Tween::To(*slider, &engine::Slider::Value, &engine::Slider::SetValue,
                                bank.GetSaveDiamondProgress(), seconds);
}

void PiggyContent::ShowText() const { details->SetText(PiggyBankText()); }

}  // namespace game
