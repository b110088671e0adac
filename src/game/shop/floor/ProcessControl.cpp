#include "game/shop/floor/ProcessControl.h"

#include <algorithm>
#include <span>

#include "console/DebuggerSystem.h"
#include "core/log/CLog.h"
#include "core/messages/GlobalEventType.h"
#include "core/settings/GlobalData.h"
#include "engine/base/Format.h"
#include "engine/device/Input.h"
#include "engine/render/Camera.h"
#include "engine/scene/BoxCollider.h"
#include "engine/scene/Layers.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/InputField.h"
#include "game/base/ConfigMgr.h"
#include "game/base/ExtensionMethod.h"
#include "game/base/GameNames.h"
#include "game/base/LogColors.h"
#include "game/progression/boosts/ShopBuffControl.h"
#include "game/progression/decorations/DecorationSpecialPropertyControl.h"
#include "game/progression/guides/GuideControl.h"
#include "game/shop/map/ElementManager.h"
#include "game/shop/map/ISceneClickControl.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

using Self = ProcessControl;

/// What the staff wears makes it faster.
float SpeedOfDecorations(RoleType role)
{
    const auto& worn = DecorationSpecialPropertyControl::I();
    if (role == RoleType::Customer) return 1;
    if (role == RoleType::Waiter) return worn.AddAllSpeedUpAddition * worn.AddWaiterSpeedUpAddition;
    if (role == RoleType::ShopManager) return worn.AddAllSpeedUpAddition * worn.AddShopManagerSpeedUpAddition;
    return worn.AddAllSpeedUpAddition;
}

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

// --- life ------------------------------------------------------------------------------------------------------

void ProcessControl::OnInit()
{
    listeners.Add<&Self::OnSpeedUp>(this, GlobalEventType::SpeedUp);
    listeners.Add<&Self::OnButtonClick>(this, core::GlobalEventType::GF_UIButtonClick);
    const auto& settings = ConfigMgr::Instance().settingConfig;
    for (std::size_t i = 0; settings && i < settings->InitRoleSpeed.size(); ++i) {
        const auto role = static_cast<RoleType>(i + 1);
        baseSpeedDic[role] = RoleSpeedDic[role] = settings->InitRoleSpeed[i];
        shopfacilitySpeedRate[role] = 1;
    }
    ShopBuffControl::I().AutoHandleAddition();
}

void ProcessControl::Clear()
{
    for (auto& [role, rate] : shopfacilitySpeedRate) rate = 1;
    for (auto* tables : {&defaultTables, &specialTables, &counterTables}) tables->clear();
    counterSeatOccupancy.clear();
    maxCustomer = lastOpenTableIndex = 0;
}

void ProcessControl::Updata(float, float)
{
    UpdateSpeeds();
    Tap();
    ListenToDebugKey();
}

/// G opens and closes the testers' panel. In a release version only once the console was opened for testers.
void ProcessControl::ListenToDebugKey()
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

// --- speed -----------------------------------------------------------------------------------------------------

void ProcessControl::UpdateSpeeds()
{
    for (const auto& [role, speed] : baseSpeedDic)
        RoleSpeedDic[role] = SpeedOfDecorations(role) * (speed * shopfacilitySpeedRate[role]);
    GlobalEventType::UpdateRoleSpeed.Send();
}

std::map<RoleType, ProcessControl::Speed> ProcessControl::Speeds() const
{
    std::map<RoleType, Speed> speeds;
    for (const auto& [role, base] : baseSpeedDic)
        speeds[role] = {base, shopfacilitySpeedRate.at(role), RoleSpeedDic.at(role)};
    return speeds;
}

void ProcessControl::RaiseSpeed(RoleType role, float increase)
{
    core::CLog::LogByColor(kRed, engine::Format("{0}加速", role));
    if (const auto rate = shopfacilitySpeedRate.find(role); rate != shopfacilitySpeedRate.end())
        rate->second *= 1 + increase;
}

void ProcessControl::OnSpeedUp(int kind, float increase)
{
    const auto role = static_cast<RoleType>(kind);
    if (role != RoleType::None) return RaiseSpeed(role, increase);
    core::CLog::LogByColor(kRed, "全体加速");
    for (const auto& [each, speed] : baseSpeedDic)
        if (each != RoleType::Customer) RaiseSpeed(each, increase);
}

// --- taps ------------------------------------------------------------------------------------------------------

/// A press that has once become a drag is no tap, wherever it ends; nor is one on a button, which may be gone by then.
bool ProcessControl::EndsTap()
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

void ProcessControl::Tap()
{
    if (!EndsTap() || !GuideControl::I().IsCanOperation()) return;
    const engine::Camera* camera = ElementManager::Exists() ? ElementManager::Get().MainCamera() : nullptr;
    const engine::EventSystem* pointer = engine::EventSystem::Current();
    const glm::vec2 place = engine::Input::PointerPosition();
    if (!camera || !pointer) return;

    constexpr float kFar = 200;
    std::array<engine::RayHit, 3> hits;
    const int count =
        engine::CastRay(camera->ScreenToRay(place), engine::Layers::Mask({GameLayers::SceneObject}), kFar, hits);
    if (count > 0) PassOnTap(std::span(hits).first(count));
}

}  // namespace game
