/*
 * Opens the right panel for a tapped machine, keeps it over that machine while the map moves, and
 * stacks notes beside it. PreLevelUpKitchen chooses between offer and level panel and remembers
 * the machine; from then on FollowMachine places the open panel in every frame, within the room
 * that the buttons of GameUI leave. A short tap closes panels and notes, while a pause closes just
 * the level panel. Notes come from a pool of copies that grows when all are showing.
 */
#include "game/windows/hud/OperationUI.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/tasks/Wait.h"
#include "game/base/GameNames.h"
#include "game/shop/tips/ScreenPlaces.h"
#include "game/shop/tips/UITipsControl.h"
#include "game/windows/hud/GameUI.h"
#include "game/windows/widgets/AddCopy.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

using Self = OperationUI;

constexpr float kTap = 0.15f;     // seconds; a longer touch is a drag
constexpr double kSettled = 0.3;  // the tap that has opened the panel doesn't close it
// In the window's units: the panel's wanted distance from its machine, before the buttons push it
// away.
constexpr glm::vec2 kOverMachine{0, 50};
// Made in Awake; ShowTip adds more if these are all in use.
constexpr int kTipsAhead = 3;

}  // namespace

void OperationUI::Awake()
{
    if (touch) touch->OnPointerUpEvent.Add(TouchImage::Handler::To<&Self::OnPointerUp>(this));
    listeners.Add<&Self::OnPreLevelUp>(this, PreLevelUpKitchen);
    listeners.Add<&Self::OnAddMachine>(this, GlobalEventType::AddNewMachine);
    listeners.Add<&Self::OnAddStar>(this, GlobalEventType::KitchenwareAddStar);
    listeners.Add<&Self::OnGamePause>(this, GlobalEventType::GamePause);
    // Both items are bound before HideAllInfoItem works on them.
    unlock.Bind();
    info.Bind();
    HideAllInfoItem();
    // Started once, and before the return below, so panels follow their machine even where the
    // layout has no note.
    FollowMachine();
    if (!tipOriginal) return;
    tipOriginal.SetActive(false);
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

const engine::Button* OperationUI::OpenButton() const
{
    // At most one of the two is visible, because OnPreLevelUp hides both before it fills one.
    const engine::Button* button = info.IsVisible() ? info.Button() : unlock.IsVisible() ? unlock.Button() : nullptr;
    return button && button->Interactable() ? button : nullptr;
}

// --- the finger ------------------------------------------------------------------------------------------------

void OperationUI::OnPointerUp(const engine::PointerEvent& event)
{
    // Held for 0.1 s, half a second after opening, it closes the panel. Held for 0.2 s it counts
    // as a drag, and 0.25 s after opening it is still too early. Unscaled time keeps this
    // independent of the game's speed.
    if (event.held >= kTap || engine::Clock::Unscaled() - showTime <= kSettled) return;
    HideAllInfoItem();
    for (const auto& tip : tips) tip->HideNow();
}

// --- the machine that was tapped -------------------------------------------------------------------------------

void OperationUI::OnPreLevelUp(KitchenwareState state, engine::SceneObject* anchor, const KitchenLevelInfo& level)
{
    // Comes before the check of the anchor, so a message without one still closes what was open.
    HideAllInfoItem();
    if (!anchor) return;
    machine = *anchor;
    if (state == KitchenwareState::LevelUp)
        info.SetData(level);
    else
        unlock.SetData(level);
    // Needs the machine set and the panel visible, which SetData sees to. Without it the panel
    // would stand at its old place until the next frame.
    PlacePanel();
    showTime = engine::Clock::Unscaled();
}

// Starts with the window's full height and lets each button shown above or below the part cut
// something off. From -960 to 960, a button between 700 and 800 lowers the top to 700, and one
// between -900 and -800 raises the bottom to -800.
OperationUI::Room OperationUI::RoomFor(const engine::RectTransform& part) const
{
    const engine::Rect own = rectTransform->BoundsOf(part);
    Room room{rectTransform->OwnRect().min.y, rectTransform->OwnRect().Max().y};
    const auto* buttons = ui::UIModule::I().GetUI<GameUI>();
    if (!buttons) return room;
    // The buttons come in pixels of the picture, while the part is measured in this window's
    // space.
    const auto inOwnSpace = [&](glm::vec2 pixel) {
        return rectTransform->FromScreen(pixel, ui::UIModule::I().UICamera.Get());
    };
    for (const engine::Rect& pixels : buttons->Places(engine::SceneObject::Search::Active)) {
        const glm::vec2 low = inOwnSpace(pixels.min), high = inOwnSpace(pixels.Max());
        // Buttons wholly to the left or right of the part take no room from it.
        if (high.x < own.min.x || low.x > own.Max().x) continue;
        // The sign of the sum tells whether the button's middle lies above or below zero.
        if (low.y + high.y > 0)
            room.top = std::min(room.top, low.y);
        else
            room.bottom = std::max(room.bottom, high.y);
    }
    return room;
}

/// Over its machine, or as near as the buttons leave room.
void OperationUI::PlacePanel()
{
    const bool isOpen = info.IsVisible();
    engine::RectTransform* content = isOpen ? info.ContentFitRect() : unlock.ContentFitRect();
    if (!machine || !content || !(isOpen || unlock.IsVisible())) return;
    ClampInScreen(*content, machine->transform.Position(), kOverMachine.x);
    const float middle = WorldPositionToScreenPos(machine->transform.Position()).y + kOverMachine.y +
                         content->GetTransform().LocalPosition().y;
    const float half = content->Height() / 2;
    const Room room = RoomFor(*content);
    // In a room from -800 to 700, a panel with half height 150 that wants its middle at 620 gets
    // 550, so its offset becomes 50 - 70 = -20. If it is too tall for the room, the bottom limit
    // wins; std::clamp wouldn't allow limits that cross.
    const float free = std::max(std::min(middle, room.top - half), room.bottom + half);
    UITipsControl::I().ChangeBind(isOpen ? static_cast<ui::BaseItem&>(info) : unlock, *machine,
                                  kOverMachine + glm::vec2(0, free - middle));
}

/// The map may slide below the panel.
engine::Task<> OperationUI::FollowMachine()
{
    while (true) {
        co_await engine::NextFrame();
        // Returns early while no panel is open, so the loop can run on between taps.
        PlacePanel();
    }
}

void OperationUI::OnGamePause(bool paused)
{
    // An open unlock offer stays, and nothing is shown again when the pause ends.
    if (paused) HideKitchenwareInfoItem();
}

// --- notes -----------------------------------------------------------------------------------------------------

KitchenwareTipItem& OperationUI::AddTip()
{
    // Needs tipOriginal, which both callers check. The reference outlasts a growing list, since
    // the list holds pointers.
    KitchenwareTipItem& tip = AddCopy(tips, *tipOriginal);
    tip.SetVisible(false);
    return tip;
}

/// They stack upward from the panel, or downward where there is no room above it.
void OperationUI::ShowTip(OperationTipType type)
{
    const engine::RectTransform* panel = info.ContentFitRect();
    if (!tipOriginal || !panel) return;
    const auto isShown = [](const auto& tip) { return tip->IsVisible(); };
    // The count gives the place in the stack, whichever copy of the pool is taken.
    const auto showing = std::count_if(tips.begin(), tips.end(), isShown);
    const auto free = std::find_if_not(tips.begin(), tips.end(), isShown);
    KitchenwareTipItem& tip = free == tips.end() ? AddTip() : **free;
    glm::vec3 place = info.gameObject->transform.LocalPosition() + panel->GetTransform().LocalPosition();
    const float toEdge = info.rectTransform->Height() / 2, height = tip.rectTransform->Height();
    const float stacked = height * static_cast<float>(showing);
    // The whole way up must fit, not just the start. With the panel at 0, toEdge 100, height 40
    // and two notes showing, 100 + 80 + 40 + 50 = 270 must lie below the top. Then the note starts
    // at 180, otherwise at -270, low enough to rise without reaching the panel.
    const bool hasRoom = place.y + toEdge + stacked + height + KitchenwareTipItem::kRise < RoomFor(*panel).top;
    place.y += hasRoom ? toEdge + stacked : -(toEdge + stacked + height + KitchenwareTipItem::kRise);
    tip.Display(type, place);
}

}  // namespace game
