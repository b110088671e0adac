#pragma once

#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/ui/RectTransform.h"
#include "ui/render/PlanarReflectionsEffect.h"

namespace debug {

/// A cat on a polished floor, in the scene behind a rectangle of a page. The camera of the shop rests meanwhile.
class CatStage final : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<CatStage>& type)
    {
        type.Name("Gallery.CatStage").Base<engine::Component>();
    }
    /// How the floor is drawn: materials name it "PolishedFloor".
    static std::shared_ptr<engine::Shader> PolishedFloor();

    /// From a copy of the template "UI/Gallery/CatStage".
    static CatStage& Build(const engine::SceneObject& original, const engine::RectTransform& place);
    engine::SceneObject& Cat() const { return *GetObject().Find("Cat"); }
    void SetQuality(ui::PlanarReflectionsEffect::Resolution quality) const;

    void LateUpdate() override;
    void OnDestroyed() override;

private:
    engine::Ref<const engine::RectTransform> place;
    engine::Ref<engine::Camera> camera, shopCamera;
};

}  // namespace debug
