#include "game/windows/hud/OperationUI.h"

#include <algorithm>

#include "core/settings/AppSetting.h"
#include "engine/base/Clock.h"
#include "game/base/GameNames.h"
#include "game/shop/tips/ScreenPlaces.h"
#include "game/shop/tips/UITipsControl.h"

namespace game {
namespace {

using Self = OperationUI;

constexpr double kTap = 0.15;     // seconds; a longer touch is a drag
constexpr double kSettled = 0.3;  // the tap that has opened the panel doesn't close it
constexpr glm::vec2 kOverMachine{0, 50};
constexpr float kCounters = 130;  // what they take of the canvas at its top
constexpr int kTipsAhead = 3;

}  // namespace

void OperationUI::InitializeComponent()
{
    touch = Get<TouchImage>("TouchImage");
    tipOriginal = Get("KitchenwareTipItem");
}

void OperationUI::Awake()
{
    if (touch) {
        touch->OnPointerDownEvent.Add(TouchImage::Handler::To<&Self::OnPointerDown>(this));
        touch->OnPointerUpEvent.Add(TouchImage::Handler::To<&Self::OnPointerUp>(this));
    }
    listeners.Add<&Self::OnPreLevelUp>(this, GlobalEventType::PreLevelUpKitchen);
    listeners.Add<&Self::OnAddMachine>(this, GlobalEventType::AddNewMachine);
    listeners.Add<&Self::OnAddStar>(this, GlobalEventType::KitchenwareAddStar);
    listeners.Add<&Self::OnGamePause>(this, GlobalEventType::GamePause);
    if (engine::SceneObject* view = Get("UnlockItem")) unlock.InstantiateNoNewItem(*view);
    if (engine::SceneObject* view = Get("KitchenwareInfoItem")) info.InstantiateNoNewItem(*view);
    HideAllInfoItem();
    if (!tipOriginal) return;
    tipOriginal->SetActive(false);
    for (int i = 0; i < kTipsAhead; ++i) AddTip();
}

/// Coins that burst from the panel lie above this window, and the notes above them.
void OperationUI::Refresh()
{
    const auto* own = gameObject->GetComponent<engine::Canvas>();
    auto* notes = tipOriginal ? tipOriginal->Parent()->GetComponent<engine::Canvas>() : nullptr;
    if (!own || !notes) return;
    notes->SetSortingLayer(own->SortingLayer());
    notes->SetOrder(own->Order());
}

void OperationUI::Dispose()
{
    unlock.Dispose();
    info.Dispose();
    BaseUI::Dispose();
}

void OperationUI::RegisterAllOperationEvent(TouchImage::Handler down, TouchImage::Handler drag, TouchImage::Handler up)
{
    if (touch) touch->RegisterAllEvent(std::move(down), std::move(drag), std::move(up));
}

void OperationUI::HideAllInfoItem()
{
    unlock.SetVisible(false);
    info.SetVisible(false);
}

PosAndSize OperationUI::GetPosAndSize(KitchenwareState state) const
{
    return state == KitchenwareState::LevelUp ? info.GetPosAndSize() : unlock.GetPosAndSize();
}

const engine::Button* OperationUI::OpenButton() const
{
    const engine::Button* button = info.IsVisible() ? info.Button() : unlock.IsVisible() ? unlock.Button() : nullptr;
    return button && button->Interactable() ? button : nullptr;
}

// --- the finger ------------------------------------------------------------------------------------------------

void OperationUI::OnPointerDown(const engine::PointerEvent&) { pointerDownTime = engine::Clock::Unscaled(); }

void OperationUI::OnPointerUp(const engine::PointerEvent&)
{
    const double now = engine::Clock::Unscaled();
    if (now - pointerDownTime >= kTap || now - showTime <= kSettled) return;
    HideAllInfoItem();
    for (const auto& tip : tips) tip->HideNow();
}

// --- the machine that was tapped -------------------------------------------------------------------------------

void OperationUI::OnPreLevelUp(core::MessageArgs arguments)
{
    const auto state = arguments[0].Get<KitchenwareState>();
    auto* anchor = arguments[1].Get<engine::SceneObject*>();
    const auto& machine = arguments[2].Get<KitchenLevelInfo>();
    HideAllInfoItem();
    if (!anchor) return;
    if (state == KitchenwareState::LevelUp) {
        info.SetData(machine);
        ShowOver(info, info.ContentFitRect(), *anchor);
    } else {
        unlock.SetData(machine);
        ShowOver(unlock, unlock.ContentFitRect(), *anchor);
    }
    showTime = engine::Clock::Unscaled();
}

float OperationUI::HighestTop() const { return rectTransform->Height() / 2 - kCounters - core::AppSetting::BangsPixel; }

void OperationUI::ShowOver(ui::BaseItem& item, engine::RectTransform* content, engine::SceneObject& anchor)
{
    glm::vec2 offset = kOverMachine;
    if (content) {
        ClampInScreen(*content, anchor.transform.Position(), offset.x);
        const float top = WorldPositionToScreenPos(anchor.transform.Position()).y + offset.y +
                          content->GetTransform().LocalPosition().y + content->Height() / 2;
        offset.y -= std::max(0.0f, top - HighestTop());
    }
    UITipsControl::I().ChangeBind(item, anchor, offset);
}

void OperationUI::OnGamePause(core::MessageArgs arguments)
{
    if (arguments[0].Get<bool>()) HideKitchenwareInfoItem();
}

// --- notes -----------------------------------------------------------------------------------------------------

KitchenwareTipItem& OperationUI::AddTip()
{
    KitchenwareTipItem& tip = *tips.emplace_back(std::make_unique<KitchenwareTipItem>());
    tip.Instantiate(*tipOriginal, *tipOriginal->Parent());
    tip.SetVisible(false);
    return tip;
}

/// They stack upward from the panel, or downward if it reaches the counters.
void OperationUI::ShowTip(OperationTipType type)
{
    if (!tipOriginal || !info.gameObject) return;
    const auto isShown = [](const auto& tip) { return tip->IsVisible(); };
    const auto showing = std::count_if(tips.begin(), tips.end(), isShown);
    const auto free = std::find_if_not(tips.begin(), tips.end(), isShown);
    KitchenwareTipItem& tip = free == tips.end() ? AddTip() : **free;
    glm::vec3 place = info.gameObject->transform.LocalPosition();
    if (const auto* content = info.ContentFitRect()) place += content->GetTransform().LocalPosition();
    const float toEdge = info.rectTransform->Height() / 2, height = tip.rectTransform->Height();
    const float stacked = height * static_cast<float>(showing);
    const bool hasRoom = place.y + toEdge + stacked + height + KitchenwareTipItem::kRise < HighestTop();
    place.y += hasRoom ? toEdge + stacked : -(toEdge + stacked + height + KitchenwareTipItem::kRise);
    tip.Display(type, place);
}

}  // namespace game
