#include "game/shop/floor/SceneTaps.h"

#include <algorithm>
#include <span>

#include "console/DebuggerSystem.h"
#include "core/messages/GlobalEventType.h"
#include "core/settings/GlobalData.h"
#include "engine/device/Input.h"
#include "engine/render/Camera.h"
#include "engine/scene/BoxCollider.h"
#include "engine/scene/Layers.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/InputField.h"
#include "game/base/ExtensionMethod.h"
#include "game/base/GameNames.h"
#include "game/progression/guides/GuideControl.h"
#include "game/shop/map/ElementManager.h"
#include "game/shop/map/ISceneClickControl.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

/// Only the surface that hears all touches lies there.
bool IsFree(glm::vec2 place) { return ExtensionMethod::ClickUICount(place) <= 1; }

/// Coins come first, even behind something else. Whoever answers taps on a part of something has the tag of the whole.
void PassOnTap(std::span<const engine::RayHit> hits)
{
    const auto isCoin = [](const engine::RayHit& hit) { return hit.collider->GetObject().Tag() == GameTags::GoldTip; };
    const auto coin = std::ranges::find_if(hits, isCoin);
    const engine::RayHit& chosen = coin == hits.end() ? hits.front() : *coin;
    for (engine::SceneObject* object = &chosen.collider->GetObject(); object; object = object->Parent())
        if (ISceneClickControl* control = ISceneClickControl::Find(object->Tag()))
            return control->OnClickCallback(*object);
}

}  // namespace

void SceneTaps::OnInit() { listeners.Add<&SceneTaps::OnButtonClick>(this, core::GlobalEventType::GF_UIButtonClick); }

void SceneTaps::Updata(float, float)
{
    Tap();
    ListenToDebugKey();
}

/// A press that has once become a drag is no tap, wherever it ends; nor is one on a button, which may be gone by then.
bool SceneTaps::EndsTap()
{
    constexpr float kDrag = 10;  // pixels, as for the canvas
    using engine::Input;
    const glm::vec2 place = Input::PointerPosition();
    if (Input::ButtonDown(0)) {
        pressPlace = place;
        isTap = IsFree(place);
    }
    isTap = isTap && glm::distance(pressPlace, place) < kDrag;
    return isTap && Input::ButtonUp(0) && IsFree(place);
}

void SceneTaps::Tap()
{
    if (!EndsTap() || !GuideControl::I().IsCanOperation()) return;
    const engine::Camera* camera = ElementManager::Exists() ? ElementManager::Get().MainCamera() : nullptr;
    const engine::EventSystem* pointer = engine::EventSystem::Current();
    const glm::vec2 place = engine::Input::PointerPosition();
    if (!camera || !pointer || ISceneClickControl::ClickSign(place)) return;

    constexpr float kFar = 200;
    std::array<engine::RayHit, 3> hits;
    const int count =
        engine::CastRay(camera->ScreenToRay(place), engine::Layers::Mask({GameLayers::SceneObject}), kFar, hits);
    if (count > 0) PassOnTap(std::span(hits).first(count));
}

/// G opens and closes the testers' panel. In a release version only once the console was opened for testers.
void SceneTaps::ListenToDebugKey()
{
    if (!engine::Input::KeyDown(engine::Key::G)) return;
    const auto* console = console::DebuggerSystem::I();
    if (core::GlobalData::IsReleaseVersion() && !(console && console->ActiveWindow())) return;
    const engine::EventSystem* events = engine::EventSystem::Current();
    const engine::SceneObject* selected = events ? events->Selected() : nullptr;
    const auto* field = selected ? selected->GetComponent<engine::InputField>() : nullptr;
    if (field && field->IsEditing()) return;  // there it is a letter
    constexpr const char *kFolder = "Game.UI.GM", *kPanel = "GMUI";
    if (ui::UIModule::I().GetUI(kPanel))
        ui::UIModule::I().CloseForName(kPanel);
    else
        ui::UIModule::I().Open(kFolder, kPanel);
}

}  // namespace game
