#include "debug/gallery/CatStage.h"

#include "game/shop/map/ElementManager.h"
#include "ui/windows/UIModule.h"

namespace debug {
namespace {

constexpr int kCatLayer = 30, kFloorLayer = 29;  // apart from the shop, which lies in the same place
constexpr float kWidth = 5;                      // of the floor, before it grows with its place
constexpr float kDistance = 40;                  // of the camera

}  // namespace

std::shared_ptr<engine::Shader> CatStage::PolishedFloor()
{
    return std::make_shared<engine::Shader>("PolishedFloor", R"(
uniform sampler2D _PlanarReflectionTexture;
vec4 Shade(vec4 texel, vec4 color)
{
    return texture(_PlanarReflectionTexture, ScreenPlace()) * texel.a * color.a;
})");
}

CatStage& CatStage::Build(const engine::SceneObject& original, const engine::RectTransform& place)
{
    engine::SceneObject& object = engine::SceneObject::Copy(original, {.active = true});
    object.SetLayerOfAll(kCatLayer);
    object.Find("Floor")->SetLayerOfAll(kFloorLayer);
    auto& stage = object.AddComponent<CatStage>();
    stage.place = place;
    stage.SetQuality(ui::PlanarReflectionsEffect::Resolution::Full);

    stage.shopCamera = game::ElementManager::Get().MainCamera();
    stage.shopCamera->SetEnabled(false);
    engine::SceneObject& eye = *object.Find("Eye");
    eye.SetParent(nullptr);  // it stays as it is when the stage grows with its place
    stage.camera = eye.GetComponent<engine::Camera>();
    stage.camera->SetLayerMask(1u << kCatLayer | 1u << kFloorLayer);
    eye.SetActive(true);
    return stage;
}

void CatStage::SetQuality(ui::PlanarReflectionsEffect::Resolution quality) const
{
    auto* mirror = GetObject().GetComponent<ui::PlanarReflectionsEffect>();
    mirror->SetEnabled(false);
    mirror->ReflectLayers = 1 << kCatLayer;
    mirror->Quality = quality;
    mirror->SetEnabled(true);
}

/// The camera shows as much as that of the interface, and has the stage where that has the place.
void CatStage::LateUpdate()
{
    if (!camera || !place) return;
    const engine::Camera& interface = *ui::UIModule::I().UICamera;
    const engine::Rect rect = place->OwnRect();
    const glm::vec3 aside = place->GetTransform().ToWorld({rect.Center(), 0}) - interface.GetTransform().Position();
    camera->SetOrthographicSize(interface.OrthographicSize());
    engine::Transform& eye = camera->GetTransform();
    eye.SetPosition(eye.Rotation() * glm::vec3(-aside.x, -aside.y, -kDistance));
    GetTransform().SetLocalScale(glm::vec3(place->GetTransform().Matrix()[0].x * rect.size.x / kWidth));
}

void CatStage::OnDestroyed()
{
    if (shopCamera) shopCamera->SetEnabled(true);
    if (camera) camera->GetObject().Destroy();
}

}  // namespace debug
