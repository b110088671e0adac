#include "game/shop/map/CameraAdjust.h"

#include <algorithm>

#include "core/log/CLog.h"
#include "engine/base/Text.h"
#include "engine/device/Screen.h"
#include "game/shop/map/ElementManager.h"

namespace game {

void CameraAdjust::Describe(engine::TypeBuilder<CameraAdjust>& type)
{
    type.Name("Game.CameraAdjust").Base<engine::Component>();
    type.Field<&CameraAdjust::ManualWidth>("ManualWidth").Field<&CameraAdjust::ManualHeight>("ManualHeight");
}

/// A wide screen shows less of the map's height. Most of what it loses is street: shops show their sign above, and
/// panels need room above machines.
void CameraAdjust::Refresh()
{
    auto* camera = GetObject().GetComponent<engine::Camera>();
    if (!camera || !ElementManager::Exists() || ElementManager::Get().CameraOrignSize == 0) return;
    fitted = engine::Screen::Size();
    const float design = float(ManualWidth) / float(ManualHeight), screen = float(fitted.x) / float(fitted.y);
    const float designed = ElementManager::Get().CameraOrignSize, before = camera->OrthographicSize();
    camera->SetOrthographicSize(1 / (screen / design) * designed);
    const float rise = (std::min(before, designed) - std::min(camera->OrthographicSize(), designed)) * 0.6f;
    engine::Transform& place = camera->GetTransform();
    place.SetPosition(place.Position() + place.Up() * rise);
    core::CLog::Log("相机尺寸：" + engine::ToText(camera->OrthographicSize()));
}

void CameraAdjust::Update()
{
    if (fitted != engine::Screen::Size()) Refresh();
}

}  // namespace game
