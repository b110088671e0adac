/*
 * Fills what appears over a tapped machine: the unlock offer, the level panel with its stars, and
 * the rising note. SetData copies a KitchenLevelInfo into the labels and keeps id and cost; gold
 * events later check the button against that kept cost. A click changes neither gold nor level
 * here, it sends LevelUpKitchen with the id. The level panel is filled anew when
 * LevelUpKitchenSuccess brings the new data. SetData therefore has to come before clicks and gold
 * events mean anything.
 */
#include "game/windows/hud/KitchenwareItems.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/data/Lang.h"
#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "engine/motion/ObjectTweens.h"
#include "engine/render/ParticleSystem.h"
#include "engine/tasks/Wait.h"
#include "engine/ui/Canvas.h"
#include "game/base/ExtensionMethod.h"
#include "game/base/GameDefine.h"
#include "game/base/GameNames.h"
#include "game/player/LevelControl.h"
#include "game/player/PlayerDataControl.h"
#include "game/shop/machines/KitchenwareControl.h"
#include "game/windows/widgets/AddCopy.h"
#include "game/windows/widgets/TwoLabels.h"
#include "resources/UILoads.h"
#include "ui/extension/UIExtension.h"

namespace game {
namespace {

constexpr int kStarsInRow = 5;
constexpr int kUnearnedStar = 2;  // icons; those of earned stars follow, one for each row
constexpr float kRepeat = 0.2f;

std::string TextOf(const char* key) { return core::Lang{key}.Value(); }

// The icon is chosen at the time of the call, so a text made before entering an activity keeps the
// icon it had.
std::string PriceText(const engine::BigInteger& price)
{
    return GameDefine::GoldIcon(LevelControl::I().IsInActivity()) + ExtensionMethod::ToGoldString(price);
}

void SetText(const engine::Ref<engine::Label>& label, const std::string& text)
{
    if (label) label->SetText(text);
}

/// Plays an effect from its start, right above the window that it lies on.
void PlayOnWindow(const engine::SceneObject& effect)
{
    // The effect hangs below the window, so the nearest canvas above it tells where its particles
    // must be drawn. It is read at every play, as the window's order may have changed. Without a
    // canvas the particles keep their own order and still play.
    const auto* canvas = effect.GetComponentInParents<engine::Canvas>();
    for (auto* particles : effect.GetComponentsBelow<engine::ParticleSystem>()) {
        if (!canvas) continue;
        particles->SetSortingLayer(canvas->SortingLayer());
        particles->SetOrder(canvas->Order());
    }
    engine::ParticleSystem::Restart(effect);
}

}  // namespace

// --- a closed machine ------------------------------------------------------------------------------------------

void UnlockItem::Awake()
{
    ui::UIExtension::AddClick(BtnUnlock, ui::UIExtension::Action::To<&UnlockItem::OnUnlockClick>(this));
    listeners.Add<&UnlockItem::OnGoldChange>(this, &PlayerDataControl::GoldChangeEvent);
}

void UnlockItem::SetData(const KitchenLevelInfo& info)
{
    id = info.id;
    cost = info.leveUpGoldCost;
    unlockText.SetText(PriceText(cost));
    // The event tells only of changes, so the button gets its first state by hand. The cost must
    // be set by now.
    OnGoldChange(PlayerDataControl::I().Gold());
    if (food) {
        food->SetSprite(std::make_shared<engine::Sprite>());  // nothing, until its own is there
        ui::UIExtension::SetTexturesSprite(*food, KitchenwareControl::I().GetKitchenwareIconResPath(id));
    }
    SetVisible(true);
}

// Exactly enough will do: with a cost of 500, 500 gold makes the button pressable and 499 doesn't.
void UnlockItem::OnGoldChange(const engine::BigInteger& gold) { unlockText.SetPressable(BtnUnlock, gold >= cost); }

void UnlockItem::OnUnlockClick()
{
    core::CLog::Log("OnUnlockClick");
    GlobalEventType::LevelUpKitchen.Send(id);
    // The offer goes at once, without waiting for an answer to the event.
    SetVisible(false);
}

// --- an open one -----------------------------------------------------------------------------------------------

/// A row counts only those that are there.
void StarItem::VisibleImp(bool visible)
{
    if (gameObject) gameObject->SetActive(visible);
}

// The star is a picture inside the label's text, so the icon is an index into the label's sprites.
void StarItem::SetStarState(int icon) { SetText(TxtStar, engine::Format("<sprite={0}>", icon)); }

void KitchenwareInfoItem::Awake()
{
    // Serves as a pattern only; the row is made of its copies, whose visibility ShowStars sets.
    star.SetActive(false);
    if (BtnLevelUp)
        BtnLevelUp->AddContinueCallBackEvent(engine::Callback<void()>::To<&KitchenwareInfoItem::OnLevelUpClick>(this),
                                             kRepeat);
    listeners.Add<&KitchenwareInfoItem::OnGoldChange>(this, &PlayerDataControl::GoldChangeEvent);
    listeners.Add<&KitchenwareInfoItem::OnLevelUpSuccess>(this, LevelUpKitchenSuccess);
    // Not awaited: the panel can be used while the effects are still loading.
    LoadEffects();
}

// The two are loaded one after the other. Until its field is filled, OnLevelUpClick finds an empty
// reference and plays nothing.
engine::Task<> KitchenwareInfoItem::LoadEffects()
{
    activityCoins = co_await LoadEffect("Effect/UI/Orvex_Effect_hdjb");
    coins = co_await LoadEffect("Effect/UI/Orvex_Effect_dianjijinbi");
}

// The path is taken by value because the coroutine outlives the caller's temporary string once it
// waits.
engine::Task<engine::Ref<engine::SceneObject>> KitchenwareInfoItem::LoadEffect(std::string path)
{
    const auto load = resources::UILoads::Get().LoadPrefab(path);
    co_await engine::Done(load);
    // The parent is looked up after the wait, when it is needed. Without it, or without an
    // instance, the result is an empty reference.
    engine::SceneObject* effect = EffectParent ? load->Instantiate() : nullptr;
    if (!effect) co_return {};
    effect->SetParent(EffectParent.Get());
    ExtensionMethod::Reset(effect->transform, 1);
    co_return effect;
}

void KitchenwareInfoItem::SetData(const KitchenLevelInfo& info)
{
    id = info.id;
    cost = info.leveUpGoldCost;
    isFullLevel = info.isFullLevel;
    levelUpText.SetText(isFullLevel ? TextOf("Common.Max") : PriceText(cost));
    // ShowButton and ShowProgress read the fields set above, not the argument, so those
    // assignments have to stay first.
    ShowButton();
    SetText(TxtLevel, isFullLevel ? TextOf("Common.Max") : TextOf("Common.Level") + std::to_string(info.level));
    SetText(TxtFoodName, KitchenwareControl::I().GetKitchenwareNameByKitchenID(id));
    SetText(TxtDetailInfo,
            fmt::format("{}  {}{:.2f}s", PriceText(info.goldEarns), GameDefine::ColdTimeIcon, info.coldTime));
    ShowProgress(info);
    SetVisible(true);
    // Sent whenever the level is full or the gold too little, also when the panel has just been
    // opened and not only after a level.
    if (!CanLevelUp()) GlobalEventType::LevelUpKitchenBreak.Send(id);
}

// The stages are levels at which a star is earned, in ascending order. With 10, 25 and 50 at level
// 12, the next is 25: stage 1, previous 10, width 15, so the bar is filled by 2/15 and one star of
// three is earned. Without stages, bar and stars stay as they were.
void KitchenwareInfoItem::ShowProgress(const KitchenLevelInfo& info)
{
    const int stages = static_cast<int>(info.stage.size());
    if (stages == 0) return;
    const auto next = std::find_if(info.stage.begin(), info.stage.end(), [&](int at) { return info.level < at; });
    // Past the last stage the search gives the end, so the index is held at the last one.
    const int stage = std::min(static_cast<int>(next - info.stage.begin()), stages - 1);
    const int previous = stage == 0 ? 0 : info.stage[stage - 1];
    const int width = std::max(info.stage[stage] - previous, 1);
    // The remainder keeps the share below 1, and a width of at least 1 avoids a division by zero.
    if (ImgFile) ImgFile->SetFillAmount(isFullLevel ? 1 : float((info.level - previous) % width) / float(width));

    // With seven stages at stage 5, row is 1, two stars are left for it and none of them is earned
    // yet.
    const int row = stage / kStarsInRow, inRow = std::min(stages - row * kStarsInRow, kStarsInRow);
    ShowStars(inRow, isFullLevel ? inRow : stage % kStarsInRow, row);
}

void KitchenwareInfoItem::ShowStars(int count, int earned, int row)
{
    while (star && starsParent && static_cast<int>(stars.size()) < count) AddCopy(stars, *star, starsParent.Get());
    // Copies are never removed; those beyond the count are hidden and used again for a longer row.
    // Earned stars in row 1 get icon 4, the others icon 2.
    for (int i = 0; i < static_cast<int>(stars.size()); ++i) {
        stars[i]->SetVisible(i < count);
        stars[i]->SetStarState(i < earned ? kUnearnedStar + 1 + row : kUnearnedStar);
    }
}

bool KitchenwareInfoItem::CanLevelUp() const
{
    return !isFullLevel && PlayerDataControl::I().CheckGoldEnoughState(cost);
}

void KitchenwareInfoItem::ShowButton() { levelUpText.SetPressable(BtnLevelUp, CanLevelUp()); }

void KitchenwareInfoItem::OnGoldChange(const engine::BigInteger&)
{
    // In a hidden panel this would switch the button back on after VisibleImp has switched it off.
    // The next SetData catches up.
    if (IsVisible()) ShowButton();
}

void KitchenwareInfoItem::OnLevelUpSuccess(const KitchenLevelInfo& level)
{
    // SetData ends by showing the panel, so without this check a late answer would reopen one that
    // was closed.
    if (IsVisible()) SetData(level);
}

void KitchenwareInfoItem::OnLevelUpClick()
{
    // The burst belongs to the click and doesn't wait for the level to be granted.
    if (const auto& effect = LevelControl::I().IsInActivity() ? activityCoins : coins) PlayOnWindow(*effect);
    GlobalEventType::LevelUpKitchen.Send(id);
}

/// A finger may still hold the button of a panel that goes.
void KitchenwareInfoItem::VisibleImp(bool visible)
{
    // Nothing needs to undo this on showing, as SetData sets the button's state through
    // ShowButton.
    if (!visible && BtnLevelUp) BtnLevelUp->SetInteractable(false);
    BaseItem::VisibleImp(visible);
}

glm::vec3 KitchenwareInfoItem::GetDimaondPos() const
{
    // The origin stands for a missing icon.
    return ImgDiamondIcon ? ImgDiamondIcon->transform.Position() : glm::vec3(0);
}

// --- notes -----------------------------------------------------------------------------------------------------

void KitchenwareTipItem::Display(OperationTipType type, glm::vec3 place)
{
    SetVisible(true);
    SetText(TxtDes, type == OperationTipType::AddMachine ? "+1" + TextOf("OperationUI.Machine")
                                                         : "x2" + TextOf("OperationUI.Revenue"));
    // The note starts 10 above its place, rises the other 40 in half a second, and ends 50 above
    // it. The tween of length 0 only holds it there for another half second before it hides.
    constexpr float kAtOnce = 10;
    gameObject->transform.SetLocalPosition(place + glm::vec3(0, kAtOnce, 0));
    // A sequence still running would go on moving the note and hide it too early.
    rising.Kill();
    rising = engine::Sequence()
                 .Append(engine::TweenLocalPosition(*gameObject, engine::Along::Y, kRise - kAtOnce, 0.5f).Relative())
                 .Append(engine::TweenLocalPosition(*gameObject, engine::Along::Y, 0, 0).Relative().Delayed(0.5f))
                 .Then(engine::Callback<void()>::To<&KitchenwareTipItem::HideNow>(this));
}

// Ends the sequence as well, since a tap can hide the note halfway up.
void KitchenwareTipItem::HideNow()
{
    rising.Kill();
    SetVisible(false);
}

}  // namespace game
