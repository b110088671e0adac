#include "app/AutoPlayer.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/scene/BoxCollider.h"
#include "engine/ui/Canvas.h"
#include "game/base/ExtensionMethod.h"
#include "game/shop/coins/GoldTipControl.h"
#include "game/shop/facilities/ShopFacilityControl.h"
#include "game/shop/machines/KitchenwareControl.h"
#include "game/shop/map/ElementManager.h"
#include "game/windows/boot/LoadingUI.h"
#include "game/windows/guides/GuideUI.h"
#include "game/windows/hud/GameUI.h"
#include "game/windows/hud/OperationUI.h"
#include "ui/windows/UIModule.h"

namespace app {
namespace {

constexpr double kTap = 0.1, kSlide = 0.5, kHold = 2, kPause = 0.8;  // seconds

glm::vec2 OnScreen(const glm::vec3& place, const engine::Camera* camera)
{
    return camera ? glm::vec2(camera->WorldToScreen(place)) : glm::vec2(place);
}

glm::vec2 InShop(const glm::vec3& place) { return OnScreen(place, game::ElementManager::Get().MainCamera()); }

glm::vec2 MiddleOfShop()
{
    const engine::Camera& camera = *game::ElementManager::Get().MainCamera();
    return camera.WorldToScreen(camera.ViewportToWorld({0.5f, 0.5f, 0}));
}

/// In the picture, with nothing of the interface over it but the surface that the shop is touched through.
bool CanBeTapped(const glm::vec3& place)
{
    const engine::Camera* camera = game::ElementManager::Get().MainCamera();
    const glm::vec3 view = camera ? camera->WorldToViewport(place) : glm::vec3(0);
    return view.x > 0 && view.x < 1 && view.y > 0 && view.y < 1 &&
           game::ExtensionMethod::ClickUICount(InShop(place)) <= 1;
}

glm::vec2 MiddleOf(const engine::RectTransform& rect)
{
    return OnScreen(rect.GetTransform().ToWorld({rect.OwnRect().Center(), 0}), ui::UIModule::I().UICamera.Get());
}
glm::vec2 MiddleOf(const engine::Button& button)
{
    return MiddleOf(*button.GetObject().GetComponent<engine::RectTransform>());
}

/// Nothing lies over it.
bool CanBePressed(const engine::Button& button)
{
    const auto hits = engine::Canvases::Get().HitTest(MiddleOf(button));
    return button.Interactable() && !hits.empty() && hits.front()->GetObject().IsBelow(button.GetObject());
}

/// A button of the head-up display whose badge lights up.
const engine::Button* Offered(const char* name)
{
    const auto* hud = ui::UIModule::I().GetUI<game::GameUI>();
    const auto* button = hud ? hud->Get<engine::Button>(name) : nullptr;
    const bool isLit = button && button->IsActiveAndEnabled() && button->GetObject().Child(0).ActiveSelf();
    return isLit ? button : nullptr;
}

}  // namespace

void AutoPlayer::Play(engine::FrameInput& frame)
{
    using Kind = engine::InputEvent::Kind;
    if (pressed && pressed->slide != glm::vec2(0)) {
        const double left = std::max(nextTime - engine::Clock::Unscaled(), 0.0) / pressed->seconds;
        frame.events.push_back(
            {.kind = Kind::MouseMove, .position = pressed->place + pressed->slide * static_cast<float>(1 - left)});
    }
    if (engine::Clock::Unscaled() < nextTime) return;
    if (pressed) {
        frame.events.push_back({.kind = Kind::MouseUp, .position = pressed->place + pressed->slide});
        pressed.reset();
        nextTime = engine::Clock::Unscaled() + kPause;
    } else if (const auto touch = NextTouch()) {
        pressed = touch;
        frame.events.push_back({.kind = Kind::MouseMove, .position = touch->place});
        frame.events.push_back({.kind = Kind::MouseDown, .position = touch->place});
        nextTime = engine::Clock::Unscaled() + touch->seconds;
    }
}

std::optional<AutoPlayer::Touch> AutoPlayer::NextTouch()
{
    const ui::UIModule& windows = ui::UIModule::I();
    const auto* layer = windows.GetUI<game::OperationUI>();
    if (!layer || windows.GetUI<game::LoadingUI>() || !game::ElementManager::Exists()) return std::nullopt;
    if (const auto touch = OnRating()) return touch;
    if (const auto* guide = windows.GetUI<game::GuideUI>(); guide && guide->Target()) {
        const auto* button = guide->Target()->GetObject().GetComponentBelow<engine::Button>();
        return Touch{button ? MiddleOf(*button) : MiddleOf(*guide->Target()), kTap};
    }
    if (const auto touch = InWindow()) return touch;
    if (const auto touch = OnCoin()) {
        tapped = nullptr;  // the tap may open a machine behind a coin that is gone by then
        return touch;
    }
    if (const engine::Button* next = Offered("BtnExpand")) return Touch{MiddleOf(*next), kTap};
    return OnCheapest(layer->OpenButton());
}

/// It lies over all windows. Machines have no opinion.
std::optional<AutoPlayer::Touch> AutoPlayer::OnRating()
{
    const engine::SceneObject& layer = ui::UIModule::I()._GetUINode(engine::EnumName(ui::EUINode::UIMessage));
    for (const engine::Button* button : layer.GetComponentsBelow<engine::Button>())
        if (button->GetObject().Name() == "NewBtnNext") return Touch{MiddleOf(*button), kTap};
    return std::nullopt;
}

/// Buys what is sold there for gold, as long as it lasts.
std::optional<AutoPlayer::Touch> AutoPlayer::InWindow()
{
    for (const auto& [name, window] : ui::UIModule::I().UIList()) {
        if (game::GameDefine::StaysOpen(name) || !window->gameObject) continue;
        for (const char* wanted : {"BtnUnlock", "BtnExpand", "BtnClaim", "BtnConfirm", "BtnClose", "BtnCancel"})
            for (const engine::Button* button : window->gameObject->GetComponentsBelow<engine::Button>())
                if (button->GetObject().Name() == wanted && CanBePressed(*button))
                    return Touch{MiddleOf(*button), kTap};
    }
    return std::nullopt;
}

std::optional<AutoPlayer::Touch> AutoPlayer::OnCoin()
{
    for (const auto& coin : game::GoldTipControl::I().Tips()) {
        const auto* box = coin ? coin->GetObject().GetComponent<engine::BoxCollider>() : nullptr;
        if (box && CanBeTapped(box->WorldCentre())) return Touch{InShop(box->WorldCentre()), kTap};
    }
    return std::nullopt;
}

/// A machine is tapped first; then its panel has a button to be held.
std::optional<AutoPlayer::Touch> AutoPlayer::OnCheapest(const engine::Button* openPanel)
{
    const game::SceneScroll& scroll = game::ElementManager::Get().Scroll();
    const game::Kitchenware* cheapest = nullptr;
    for (const auto& [id, machine] : game::KitchenwareControl::I().Machines())
        if (machine && machine->CanLevelUp() && scroll.Reaches(machine->GetTransform().Position()) &&
            (!cheapest || machine->NextCost() < cheapest->NextCost()))
            cheapest = machine.Get();
    if (const engine::Button* button = Offered("BtnShopFacility")) {
        const game::ShopFacilityControl& facilities = game::ShopFacilityControl::I();
        const auto price = facilities.GetPrice(facilities.PendingFacilities().front());
        if (!cheapest || price <= cheapest->NextCost()) return Touch{MiddleOf(*button), kTap};
    }
    if (!cheapest) return std::nullopt;
    const glm::vec3 place = cheapest->GetTransform().Position();
    const int level = cheapest->Level();
    if (openPanel && tapped == cheapest && std::exchange(heldAt, level) != level)
        return Touch{MiddleOf(*openPanel), kHold};
    heldAt = -1;  // a panel that sold nothing belongs to another machine
    tapped = CanBeTapped(place) ? cheapest : nullptr;
    if (tapped) return Touch{InShop(place), kTap};
    // The panel of a full machine has no button: then sliding alone doesn't help.
    return openPanel || std::exchange(hasSlid, !hasSlid) ? BesidePanel() : SlideTo(place);
}

/// Closes what may lie over a machine. Where another one stands, the tap opens that one's panel, so each is elsewhere.
std::optional<AutoPlayer::Touch> AutoPlayer::BesidePanel()
{
    constexpr glm::vec2 kSpots[] = {{1, 1}, {0.2f, 1}, {1.8f, 1}, {0.2f, 0.7f}, {1.8f, 0.7f}, {0.2f, 1.3f}, {1, 1.3f}};
    for (std::size_t i = 0; i < std::size(kSpots); ++i) {
        const glm::vec2 spot = MiddleOfShop() * kSpots[++lastSpot % std::size(kSpots)];
        if (game::ExtensionMethod::ClickUICount(spot) <= 1) return Touch{spot, kTap};
    }
    return std::nullopt;
}

/// Half way up there is always room for the finger.
std::optional<AutoPlayer::Touch> AutoPlayer::SlideTo(const glm::vec3& place)
{
    const glm::vec2 middle = MiddleOfShop();
    const float furthest = middle.y * 0.9f;
    const glm::vec2 slide{0, glm::clamp(middle.y - InShop(place).y, -furthest, furthest)};
    for (const float aside : {1.0f, 0.2f, 1.8f}) {
        const glm::vec2 start{middle.x * aside, middle.y};
        if (game::ExtensionMethod::ClickUICount(start) <= 1) return Touch{start, kSlide, slide};
    }
    return std::nullopt;
}

}  // namespace app
