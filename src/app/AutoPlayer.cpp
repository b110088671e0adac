#include "app/AutoPlayer.h"

#include "engine/base/Clock.h"
#include "game/shop/machines/KitchenwareControl.h"
#include "game/shop/map/ElementManager.h"
#include "game/windows/boot/LoadingUI.h"
#include "game/windows/guides/GuideUI.h"
#include "game/windows/hud/OperationUI.h"
#include "ui/windows/UIModule.h"

namespace app {
namespace {

constexpr double kTap = 0.1, kHold = 2, kPause = 0.8;  // seconds

glm::vec2 OnScreen(const glm::vec3& place, const engine::Camera* camera)
{
    return camera ? glm::vec2(camera->WorldToScreen(place)) : glm::vec2(place);
}

glm::vec3 MiddleOf(const engine::RectTransform& rect)
{
    return rect.GetTransform().ToWorld({rect.OwnRect().Center(), 0});
}

}  // namespace

void AutoPlayer::Play(engine::FrameInput& frame)
{
    using Kind = engine::InputEvent::Kind;
    if (engine::Clock::Unscaled() < nextTime) return;
    if (pressed) {
        frame.events.push_back({.kind = Kind::MouseUp, .position = *pressed});
        pressed.reset();
        nextTime = engine::Clock::Unscaled() + kPause;
    } else if (const auto touch = NextTouch()) {
        pressed = touch->place;
        frame.events.push_back({.kind = Kind::MouseMove, .position = *pressed});
        frame.events.push_back({.kind = Kind::MouseDown, .position = *pressed});
        nextTime = engine::Clock::Unscaled() + touch->seconds;
    }
}

std::optional<AutoPlayer::Touch> AutoPlayer::NextTouch()
{
    const ui::UIModule& windows = ui::UIModule::I();
    const auto* layer = windows.GetUI<game::OperationUI>();
    if (!layer || windows.GetUI<game::LoadingUI>() || !game::ElementManager::Exists()) return std::nullopt;
    if (const auto* guide = windows.GetUI<game::GuideUI>(); guide && guide->Target())
        return Touch{OnScreen(MiddleOf(*guide->Target()), windows.UICamera.Get()), kTap};
    if (const engine::Button* button = layer->OpenButton()) {
        const auto* rect = button->GetObject().GetComponent<engine::RectTransform>();
        return Touch{OnScreen(MiddleOf(*rect), windows.UICamera.Get()), kHold};
    }
    for (const auto& [id, machine] : game::KitchenwareControl::I().Machines())
        if (machine && machine->CanLevelUp())
            return Touch{OnScreen(machine->GetTransform().Position(), game::ElementManager::Get().MainCamera()), kTap};
    return std::nullopt;
}

}  // namespace app
