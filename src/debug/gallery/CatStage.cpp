#include "debug/gallery/CatStage.h"

#include "engine/scene/World.h"
#include "game/shop/ElementManager.h"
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
    engine::World::Get().KeepAcrossScenes(object);  // that of the shop may still be on its way
    object.SetLayerOfAll(kCatLayer);
    object.Find("Floor")->SetLayerOfAll(kFloorLayer);
    auto& stage = object.AddComponent<CatStage>();
    stage.place = place;
    stage.SetQuality(ui::PlanarReflectionsEffect::Resolution::Full);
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

void CatStage::LateUpdate()
{
    if (!camera && game::ElementManager::Exists()) Begin();  // it looks for the shop's camera when it comes
    if (!camera || !place) return;
    // The camera shows as much as that of the interface, and has the stage where that has the place.
    const engine::Camera& interface = *ui::UIModule::I().UICamera;
    const engine::Rect rect = place->OwnRect();
    const glm::vec3 aside = place->GetTransform().ToWorld({rect.Center(), 0}) - interface.GetTransform().Position();
    camera->SetOrthographicSize(interface.OrthographicSize());
    engine::Transform& eye = camera->GetTransform();
    eye.SetPosition(eye.Rotation() * glm::vec3(-aside.x, -aside.y, -kDistance));
    GetTransform().SetLocalScale(glm::vec3(place->GetTransform().Matrix()[0].x * rect.size.x / kWidth));
}

void CatStage::Begin()
{
    shopCamera = game::ElementManager::Get().MainCamera();
    if (shopCamera) shopCamera->SetEnabled(false);
    engine::SceneObject& eye = *GetObject().Find("Eye");
    eye.SetParent(nullptr);
    engine::World::Get().KeepAcrossScenes(eye);
    camera = eye.GetComponent<engine::Camera>();
    camera->SetLayerMask(1u << kCatLayer | 1u << kFloorLayer);
    eye.SetActive(true);
}

void CatStage::OnDestroyed()
{
    if (shopCamera) shopCamera->SetEnabled(true);
    if (camera) camera->GetObject().Destroy();
}

}  // namespace debug
