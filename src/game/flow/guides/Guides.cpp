/*
 * Leads a new player by pointing at one button after another: for the first machine, the first
 * shop improvement and the first buff. PointingGuide::Update asks the guide for its current
 * target, drops it when another window is in the way, and passes it to GuideUI. The targets are
 * worked out anew from the player's data and the open windows on each call, so a guide follows
 * whatever the player does. SaveStage records how far it has come, and IsKnown and CanStart decide
 * whether it is needed and possible.
 */
#include "game/flow/guides/Guides.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "game/base/ConfigMgr.h"
#include "game/base/Contains.h"
#include "game/base/ExtensionMethod.h"
#include "game/base/GameNames.h"
#include "game/player/LevelControl.h"
#include "game/player/PlayerDataControl.h"
#include "game/progression/boosts/ShopBuffControl.h"
#include "game/progression/guides/GuideControl.h"
#include "game/shop/facilities/ShopFacilityControl.h"
#include "game/shop/machines/KitchenwareControl.h"
#include "game/shop/orders/OrderControl.h"
#include "game/windows/guides/GuideUI.h"
#include "game/windows/hud/GameUI.h"
#include "game/windows/hud/OperationUI.h"
#include "game/windows/shop/ShopBuffUI.h"
#include "game/windows/shop/ShopFacilityUI.h"
#include "sdk/prompts/EvaluateUI.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

constexpr int kFirstMachine = 101, kFirstFacility = 10001;

// A window that is listed but has lost its object counts as closed.
template <class Window>
Window* Open()
{
    Window* window = ui::UIModule::I().GetUI<Window>();
    return window && window->gameObject ? window : nullptr;
}

// An inactive object gives null, so the guide never points at something that isn't shown.
const engine::RectTransform* RectOf(const engine::SceneObject* object)
{
    return object && object->ActiveInHierarchy() ? object->GetComponent<engine::RectTransform>() : nullptr;
}

const Kitchenware* FirstMachine()
{
    const auto& machines = KitchenwareControl::I().Machines();
    const auto place = machines.find(kFirstMachine);
    return place == machines.end() ? nullptr : place->second.Get();
}

/// The button over the first machine, or the marker that brings it.
const engine::RectTransform* LevelButton()
{
    const Kitchenware* machine = FirstMachine();
    const auto* layer = Open<OperationUI>();
    // No target while the machine can't be levelled up, for example when the layer is open but the
    // upgrade isn't possible yet.
    if (!machine || !layer || !machine->CanLevelUp()) return nullptr;
    const engine::Button* button = layer->OpenButton();
    return button ? RectOf(&button->GetObject()) : machine->Marker();
}

/// A window has come that nobody was asked to open: the player has to deal with it first.
bool IsBehindAnotherWindow(const engine::RectTransform& target)
{
    if (sdk::EvaluateUI::IsOpen()) return true;
    for (const auto& [name, window] : ui::UIModule::I().UIList()) {
        // The guide's own window is passed over, or it would count as being in the way.
        if (name == "GuideUI" || !window->gameObject) continue;
        // A window that holds the target is no obstacle, nor is one that normally stays open; any
        // other hides the target.
        if (!GameDefine::StaysOpen(name) && !target.GetObject().IsBelow(*window->gameObject)) return true;
    }
    return false;
}

bool HasLaterShop() { return LevelControl::I().CurLevelId() > 1; }

}  // namespace

// --- pointing --------------------------------------------------------------------------------------------------

void PointingGuide::Update()
{
    // Checked first: a finished guide is ended without looking for another target.
    if (IsDone()) return GuideControl::I().EndGuide(GudieType);
    // While the level is changing the target is not even asked for, so Target can't save a stage
    // or open a window then.
    const engine::RectTransform* target = LevelControl::I().IsChanging() ? nullptr : Target();
    if (target && IsBehindAnotherWindow(*target)) target = nullptr;
    // Set anew on each call, so the pause ends as soon as there is nothing to point at.
    GuideControl::I().IsForcePauseGame = holdsStaff && target;
    // The window is first opened when there is a target. Once open it also receives null, so that
    // it doesn't go on pointing at an old one.
    GuideUI* window = ui::UIModule::I().GetUI<GuideUI>();
    if (!window && target) window = ui::UIModule::I().Show<GuideUI>();
    if (window) window->PointAt(target);
}

void PointingGuide::End() { ui::UIModule::I().Close<GuideUI>(); }

std::string PointingGuide::ToText() const
{
    const auto* window = ui::UIModule::I().GetUI<GuideUI>();
    const std::string target = window && window->Target() ? window->Target()->GetObject().Name() : "nothing";
    return engine::Format("stage {0}, points at {1}", Stage(), target);
}

// --- the first machine -----------------------------------------------------------------------------------------

bool UnlockKitchenwareGuide::IsKnown() const
{
    // Known as soon as the first machine has reached level 1, or in any level after the first.
    return HasLaterShop() || PlayerDataControl::I().KitchenwareIsLevelTo(kFirstMachine, 1);
}

// Waits for an active order, so the machine is explained when somebody wants something from it.
bool UnlockKitchenwareGuide::CanStart() const { return FirstMachine() && OrderControl::I().ActiveCount() > 0; }

const engine::RectTransform* UnlockKitchenwareGuide::Target() { return LevelButton(); }

// --- the first improvement -------------------------------------------------------------------------------------

bool UngradeShopFacilityGuide::IsBought()
{
    return Contains(PlayerDataControl::I().ShopFacilitySaveDatas(), kFirstFacility);
}

/// One that was begun is led to its end.
bool UngradeShopFacilityGuide::IsKnown() const
{
    const auto& machines = PlayerDataControl::I().KitchenwareDatas();
    const auto open = std::count_if(machines.begin(), machines.end(), [](auto& each) { return each.level > 0; });
    // At stage 0, machine levels 1 and 0 leave the guide to be shown, while 1 and 1 count as
    // known. From stage 1 on, neither the purchase nor a second machine ends it early.
    return HasLaterShop() || (Stage() == 0 && (IsBought() || open > 1));
}

bool UngradeShopFacilityGuide::CanStart() const
{
    const Kitchenware* machine = FirstMachine();
    const ShopFacilityConfig* facility = ConfigMgr::Instance().dicShopFacility.Find(kFirstFacility);
    if (!machine || !facility || machine->Level() == 0) return false;
    // From stage 2 the gold may already be partly spent on the machine, so the price is not asked
    // again.
    if (Stage() > 1) return true;
    // Both purchases have to be affordable together: a level-up at 50 and an improvement at 100
    // need 150 gold, or the player would be stuck between them.
    const engine::BigInteger price = ExtensionMethod::ToBigInteger(machine->GuideLevelUpCost()) +
                                     ExtensionMethod::ToBigInteger(facility->LevelUpCost);
    return PlayerDataControl::I().CheckGoldEnoughState(price);
}

// Being closed is not enough, since the window is also closed before it was ever shown; the flag
// tells the two apart.
bool UngradeShopFacilityGuide::IsDone() { return hasSeenWindow && !Open<ShopFacilityUI>(); }

const engine::RectTransform* UngradeShopFacilityGuide::Target()
{
    // Stages follow the machine and the purchase: below level 2 it is 2, then 3 until the
    // improvement is bought, and 4 after that.
    if (FirstMachine() && FirstMachine()->Level() < 2) {
        SaveStage(2);
        return LevelButton();
    }
    if (auto* layer = Open<OperationUI>()) layer->HideKitchenwareInfoItem();
    const auto* window = Open<ShopFacilityUI>();
    if (IsBought()) {
        SaveStage(4);
        // The comma opens the window and returns no target for this call; a later call finds the
        // window and points at its close button.
        if (!window) return ShopFacilityControl::I().OpenShopFacilityWindow(), nullptr;
        // Set only after the purchase and with the window open, so closing it now makes IsDone
        // true.
        hasSeenWindow = true;
        return RectOf(window->Get("BtnClose"));
    }
    SaveStage(3);
    const auto& offers = ShopFacilityControl::I().PendingFacilities();
    // Only the first offer counts: if it can't be paid, the guide points at nothing until there is
    // enough gold.
    if (offers.empty() || !ShopFacilityControl::I().CanBuy(offers.front())) return nullptr;
    // Inside the window the target is the offer's button, outside it the HUD button that leads
    // there.
    if (window) return window->FirstButton();
    auto* hud = Open<GameUI>();
    return hud ? RectOf(hud->ShowFacilityButton()) : nullptr;
}

void UngradeShopFacilityGuide::End()
{
    PointingGuide::End();
    if (auto* hud = Open<GameUI>()) hud->BtnSortByCurLevel();
}

// --- the first buff --------------------------------------------------------------------------------------------

bool UnlockShopBuffGuide::IsKnown() const
{
    const std::vector<int>& levels = PlayerDataControl::I().ShopBuffData().BuffLevelList;
    // One buff above level 0 is enough; an empty list counts as not known.
    return std::any_of(levels.begin(), levels.end(), [](int level) { return level > 0; });
}

bool UnlockShopBuffGuide::CanStart() const
{
    return ShopBuffControl::I().IsOpen() && ShopBuffControl::I().CanLevelUp(static_cast<int>(ShopBuffType::GoldTip));
}

const engine::RectTransform* UnlockShopBuffGuide::Target()
{
    // Asked again on each call, because the gold tip buff may stop being affordable or available
    // while the guide runs.
    if (!CanStart()) return nullptr;
    if (const auto* window = Open<ShopBuffUI>()) {
        SaveStage(1);
        return window->FirstButton();
    }
    const auto* hud = Open<GameUI>();
    return hud ? RectOf(hud->Get("BtnShopBuff")) : nullptr;
}

}  // namespace game
