#pragma once

#include "core/messages/MessageListeners.h"
#include "engine/render/SceneRenderer.h"

namespace ui {

/// Makes a floor a mirror: before the main camera draws, it draws the scene as seen in the plane of its object, into
/// the texture that every shader can read as "_PlanarReflectionTexture". What lies there at a place of the screen
/// (`ScreenPlace()`) is what the floor shows there; where nothing is mirrored it is transparent.
///
/// The floor itself belongs on a layer that isn't mirrored.
class PlanarReflectionsEffect final : public engine::Component {
public:
    enum class Resolution { Full = 0, Half = 1, Quarter = 2 };
    static void Describe(engine::TypeBuilder<PlanarReflectionsEffect>& type);

    Resolution Quality = Resolution::Half;  ///< of the texture, beside the screen; counts from the next enabling on
    std::int32_t ReflectLayers = -1;        ///< bit n: layer n is mirrored
    float PlaneOffset = 0;                  ///< of the plane above the object
    bool Shadows = false;                   ///< in the mirror

    /// Raised with the mirrored camera right before it draws.
    static engine::CallbackList<void(const engine::Camera&)>& BeginPlanarReflections();

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void ExecutePlanarReflections(const engine::Camera& camera);
    void UpdateReflectionCamera(const engine::Camera& main) const;
    void PrepareReflectionTexture(const engine::Camera& main);
    engine::Camera& CreateCamera(const engine::Camera& main) const;

    core::MessageListeners listeners;
    std::shared_ptr<engine::RenderTexture> reflectionTexture;
    static inline engine::Ref<engine::Camera> reflectionCamera;  ///< one for all
};

inline std::span<const engine::EnumEntry> EnumNames(PlanarReflectionsEffect::Resolution)
{
    static constexpr engine::EnumEntry names[] = {{"Full", 0}, {"Half", 1}, {"Quarter", 2}};
    return names;
}

}  // namespace ui
