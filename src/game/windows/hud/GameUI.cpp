/*
 * Runs the main HUD: the two counters, the feature entries and the row of buttons. Awake hides the
 * entry objects, wakes the entries and subscribes to level and feature changes; each change then
 * lets the entries show themselves for the current level before the row is spaced by what is
 * visible. It also reports the screen areas in use, so that the testers' console can keep clear of
 * them.
 */
#include "game/windows/hud/GameUI.h"

#include "console/DebuggerSystem.h"
#include "engine/render/Camera.h"
#include "engine/ui/Layout.h"
#include "game/base/GameNames.h"
#include "game/player/LevelControl.h"
#include "game/progression/IShopFunctionOpen.h"
#include "game/progression/guides/GuideControl.h"
#include "game/progression/store/ShopControl.h"
#include "game/shop/machines/KitchenwareControl.h"
#include "game/shop/map/ElementManager.h"
#include "game/windows/hud/entries/ActivityEntry.h"
#include "game/windows/hud/entries/DecorationEntry.h"
#include "game/windows/hud/entries/GrowthEntries.h"
#include "game/windows/hud/entries/InviteEntry.h"
#include "game/windows/hud/entries/MapPassEntry.h"
#include "game/windows/hud/entries/PackEntries.h"
#include "game/windows/hud/entries/PublicityEntry.h"
#include "game/windows/hud/entries/SettingEntry.h"
#include "game/windows/hud/entries/StoreEntry.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

// The fold runs from left to right, so entries wake and are shown in the order of the type list.
template <class... Entries>
std::vector<std::unique_ptr<HudEntry>> MakeEntries(ui::UIObject* hud)
{
    std::vector<std::unique_ptr<HudEntry>> entries;
    (entries.push_back(std::make_unique<Entries>(hud)), ...);
    return entries;
}

// An entry is whatever has a button, plus three outlets that are listed by name so they count
// without one.
bool IsEntry(std::string_view outlet, const engine::SceneObject& object)
{
    return object.GetComponent<engine::Button>() || outlet == "ImgRewardTip" || outlet == "Buff2Colding" ||
           outlet == "Buff5Colding";
}

}  // namespace

GameUI::GameUI()
    : entries(MakeEntries<GrowthButtons, VideoBuffEntry, BoosterTimers, PublicityEntry, DecorationEntry, ActivityEntry,
                          InviteEntry, SettingEntry, StoreEntry, StarterPackEntry, SummerPackEntry, NoAdsPackEntry,
                          MapPassEntry>(this))
{
    UINode = ui::EUINode::UIPopup;
}

void GameUI::Awake()
{
    gold.Bind();
    diamonds.Bind();
    // This has to come before the entries wake, or it would hide again what they have just shown.
    for (const auto& [name, object] : objectList)
        if (IsEntry(name, *object)) object->SetActive(false);  // until its feature shows it
    for (const auto& entry : entries) entry->Awake();
    listeners.Add<&GameUI::OnLevelChange>(this, GlobalEventType::SceneLoaded);
    listeners.Add<&GameUI::OnLevelChange>(this, ShopFunctionOpenState);
    listeners.Add<&GameUI::OnLevelChange>(this, ShopFunctionsChange);
    // The events tell only of later changes, so the first arrangement is made here.
    OnLevelChange();
}

/// What the testers' window has to stand beside: all that a player may have to tap, and the middle, where windows have
/// their titles, texts and answers.
std::vector<engine::Rect> GameUI::AllPlaces() const
{
    std::vector<engine::Rect> places = Places(engine::SceneObject::Search::All);
    if (!gameObject) return places;
    const auto fromMiddle = [](glm::vec2 place) {
        const ui::UIModule& windows = ui::UIModule::I();
        return glm::vec2(windows.UICamera->WorldToScreen(windows.UIRoot->GetTransform().ToWorld({place, 0})));
    };
    // The middle in the UI root's units, 740 wide and 960 high, turned into screen pixels by its
    // two opposite corners.
    const glm::vec2 lowest = fromMiddle({-370, -260});
    places.push_back({lowest, fromMiddle({370, 700}) - lowest});
    // Machines can be placed on the screen only with the shop's camera; without it the HUD's own
    // areas are the answer.
    const engine::Camera* camera = ElementManager::Exists() ? ElementManager::Get().MainCamera() : nullptr;
    if (!camera) return places;
    for (const auto& [id, machine] : KitchenwareControl::I().Machines()) {
        const glm::vec3 place = machine->GetTransform().Position();
        const glm::vec2 min = camera->WorldToScreen(place - glm::vec3(1.3f, 0, 1));
        const glm::vec2 max = camera->WorldToScreen(place + glm::vec3(1.3f, 0, 3));  // with the marker above it
        // Projection may swap which corner is lower, so the smaller values and the absolute size
        // give a proper rectangle.
        places.push_back({glm::min(min, max), glm::abs(max - min)});
    }
    return places;
}

std::vector<engine::Rect> GameUI::Places(engine::SceneObject::Search which) const
{
    if (!gameObject) return {};  // the game was left, and the testers' window still asks
    const engine::Camera& camera = *ui::UIModule::I().UICamera;
    const auto placeOf = [&](const engine::SceneObject& entry) {
        // Starting from reversed infinities, the first corner sets both bounds and later ones can
        // only widen them. The area thus covers all parts of the entry, even those that stick out
        // of its own rectangle.
        glm::vec2 min(INFINITY), max(-INFINITY);
        for (const auto* part : entry.GetComponentsBelow<engine::RectTransform>(which))
            for (const glm::vec2 corner : {part->OwnRect().min, part->OwnRect().Max()}) {
                const glm::vec2 pixel = camera.WorldToScreen(part->GetTransform().ToWorld({corner, 0}));
                min = glm::min(min, pixel);
                max = glm::max(max, pixel);
            }
        return engine::Rect{min, max - min};
    };
    std::vector<engine::Rect> places;
    // Hidden objects count only when all are asked for. The counters and the row are named here
    // because they need not have a button of their own.
    for (const auto& [name, object] : objectList)
        if (object && (which == engine::SceneObject::Search::All || object->ActiveInHierarchy()) &&
            (IsEntry(name, *object) || object == gold.gameObject || object == diamonds.gameObject ||
             object == &row->GetObject()))
            places.push_back(placeOf(*object));
    return places;
}

void GameUI::Dispose()
{
    // The entries were built on this window, so they go before the counters and the base are
    // disposed.
    entries.clear();
    gold.Dispose();
    diamonds.Dispose();
    BaseUI::Dispose();
}

void GameUI::OnLevelChange()
{
    BtnSortByCurLevel();
    if (auto* console = console::DebuggerSystem::I())
        console->KeepClear(console::DebuggerSystem::Places::To<&GameUI::AllPlaces>(this));
}

// Makes the button visible ahead of its entry if need be. One more visible button changes the
// spacing, so the row is arranged again; the result is null when the outlet is empty.
const engine::SceneObject* GameUI::ShowFacilityButton() const
{
    if (facility && !facility->ActiveSelf()) {
        facility.SetActive(true);
        ArrangeRow(LevelControl::I().CurLevelId());
    }
    return facility.Get();
}

// Entries decide first which buttons are active; ArrangeRow counts those and so must come last.
void GameUI::BtnSortByCurLevel()
{
    const LevelControl& levels = LevelControl::I();
    const HudLevel level{levels.CurLevelId(), GuideControl::I().BaseGuideCompleted(), levels.IsInActivity()};
    for (const auto& entry : entries) entry->ShowFor(level);
    diamonds.SetDiamondBtnState(level.isGuided && ShopControl::I().IsOpen());
    ArrangeRow(level.id);
}

/// The first shop has fewer buttons, which stand closer together.
void GameUI::ArrangeRow(int level) const
{
    const std::array firstShop{&video, &expand, &facility, &buffs}, secondShop{&buffs, &expand, &facility, &video},
        laterShops{&buffs, &expand, &video, &facility};
    if (!row) return;
    int shown = 0, place = 0;
    float width = 0;
    for (const ui::Outlet<>* each : level == 1 ? firstShop : level == 2 ? secondShop : laterShops) {
        engine::SceneObject* button = each->Get();
        if (!button) continue;
        // Hidden buttons take a place in the order too, so one that appears later already stands
        // right; only active ones count for the spacing.
        button->SetSiblingIndex(place++);
        shown += button->ActiveSelf();
        // The last button found sets the width for all, so the spacing is even only if they are
        // equally wide.
        width = button->GetComponent<engine::RectTransform>()->Width();
    }
    const float unused = level == 1 ? 520 : 40;  // of the row
    const float room = row->GetObject().GetComponent<engine::RectTransform>()->Width() - unused;
    // Each visible button gets an equal share of the room, and spacing is what its width leaves
    // over. In a row 1000 wide at level 3, 960 is shared: 4 buttons get 240 each, and a width of
    // 150 leaves 90. With none visible, the 1 prevents a division by zero.
    row->SetSpacing(room / static_cast<float>(std::max(shown, 1)) - width);
}

}  // namespace game
