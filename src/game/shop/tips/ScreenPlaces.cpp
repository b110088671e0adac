#include "game/shop/tips/ScreenPlaces.h"

#include "game/base/GameDefine.h"
#include "game/shop/map/ElementManager.h"
#include "ui/windows/UIModule.h"

namespace game {

glm::vec2 WorldPositionToScreenPos(const glm::vec3& worldPlace)
{
    const engine::Camera* scene = ElementManager::Exists() ? ElementManager::Get().MainCamera() : nullptr;
    const ui::UIModule& windows = ui::UIModule::I();
    if (!scene || !windows.UIRoot) return glm::vec2(0);
    return windows.UIRoot->FromScreen(glm::vec2(scene->WorldToScreen(worldPlace)), windows.UICamera.Get());
}

bool ShowsAt(const engine::Graphic& part, glm::vec2 screenPoint)
{
    const engine::RectTransform& rect = part.GetRect();
    return part.IsActiveAndEnabled() &&
           rect.OwnRect().Contains(rect.FromScreen(screenPoint, ui::UIModule::I().UICamera.Get()));
}

glm::vec2 Upwards(float height)
{
    return {0, ElementManager::UISize().y * height / GameDefine::DesignResolutionHeight};
}

void ClampInScreen(engine::RectTransform& part, const glm::vec3& worldPlace, float offset)
{
    constexpr float kMargin = 10;
    const float edge = ElementManager::UISize().x / 2, middle = WorldPositionToScreenPos(worldPlace).x + offset,
                half = part.Width() / 2;
    float x = 0;
    if (middle + half > edge) x = -(middle + half - edge + kMargin);
    if (middle - half < -edge) x = -edge - (middle - half) + kMargin;
    engine::Transform& place = part.GetTransform();
    place.SetLocalPosition({x, place.LocalPosition().y, 0});
}

}  // namespace game
