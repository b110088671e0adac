/*
 * Draws the scene a second time, mirrored in the plane of its object, just before the main game
 * camera draws, and hands the picture to the shaders. Enabling hooks ExecutePlanarReflections to
 * the renderer's cameraBegins. Each call first updates the mirror camera, creating it if there is
 * none, then gives it a texture and draws; that order matters because the texture step already
 * uses the camera. The camera is static and shared by all effects, while each effect has its own
 * texture.
 */
#include "ui/render/PlanarReflectionsEffect.h"

#include "engine/scene/SceneObject.h"

namespace ui {
namespace {

/// As (normal, distance): the points p with dot(normal, p) + distance = 0.
glm::vec4 PlaneThrough(const glm::vec3& point, const glm::vec3& normal) { return {normal, -glm::dot(normal, point)}; }

// Takes 2 * plane[column] * normal from each column of the identity, which mirrors points if the
// normal has length 1. For the floor y = 1 the plane is (0, 1, 0, -1): the y factor becomes 1 - 2
// = -1 and the y shift 2, so a point at height 3 lands at -3 + 2 = -1.
glm::mat4 ReflectionMatrix(const glm::vec4& plane)
{
    const glm::vec3 normal(plane);
    glm::mat4 matrix(1);
    for (int column = 0; column < 4; ++column) matrix[column] -= glm::vec4(2 * plane[column] * normal, 0);
    return matrix;
}

/// Draws with mirrored fronts, and without what can't be made out in a mirror.
class ReflectionRenderSettings {
public:
    ReflectionRenderSettings()
    {
        // Mirroring turns the winding of triangles round, so without this the back faces would be
        // drawn instead of the front ones.
        settings.invertCulling = true;
        settings.fog = false;
        settings.maximumLODLevel = 1;
        settings.lodBias *= 0.5f;
    }
    ~ReflectionRenderSettings() { settings = before; }
    ReflectionRenderSettings(const ReflectionRenderSettings&) = delete;

private:
    // Must stay declared ahead of `before`, which copies through this reference. Both are set up
    // before the constructor's body changes anything, so the destructor puts back the earlier
    // values.
    engine::RenderSettings& settings = engine::SceneRenderer::Get().settings;
    const engine::RenderSettings before = settings;
};

}  // namespace

void PlanarReflectionsEffect::Describe(engine::TypeBuilder<PlanarReflectionsEffect>& type)
{
    type.Name("GameFrame.UI.PlanarReflectionsEffect")
        .Base<engine::Component>()
        .Field<&PlanarReflectionsEffect::Quality>("Quality")
        .Field<&PlanarReflectionsEffect::ReflectLayers>("ReflectLayers")
        .Field<&PlanarReflectionsEffect::PlaneOffset>("PlaneOffset")
        .Field<&PlanarReflectionsEffect::Shadows>("Shadows");
}

engine::CallbackList<void(const engine::Camera&)>& PlanarReflectionsEffect::BeginPlanarReflections()
{
    static engine::CallbackList<void(const engine::Camera&)> listeners;
    return listeners;
}

void PlanarReflectionsEffect::OnEnabled()
{
    listeners.Add<&PlanarReflectionsEffect::ExecutePlanarReflections>(this, engine::SceneRenderer::Get().cameraBegins);
}

void PlanarReflectionsEffect::OnDisabled()
{
    // Unhooked first, so that no camera can start a pass while the mirror camera and the texture
    // go.
    listeners.Clear();
    if (reflectionCamera) reflectionCamera->GetObject().Destroy();
    reflectionTexture.reset();
}

void PlanarReflectionsEffect::ExecutePlanarReflections(const engine::Camera& camera)
{
    // The mirror camera isn't the main one, so drawing it can't start a further reflection from
    // here.
    if (camera.Purpose() != engine::CameraType::Game || &camera != engine::Camera::Main()) return;
    UpdateReflectionCamera(camera);
    PrepareReflectionTexture(camera);
    {
        // Lives only for this block, so the main camera draws with the ordinary settings again.
        const ReflectionRenderSettings settings;
        BeginPlanarReflections()(*reflectionCamera);
        engine::SceneRenderer::Get().Draw(*reflectionCamera);
    }
    engine::Shader::SetForAll("_PlanarReflectionTexture", reflectionTexture);
}

void PlanarReflectionsEffect::UpdateReflectionCamera(const engine::Camera& main) const
{
    constexpr float kOverlap = 0.01f;  // leaves no gap under what stands on the floor
    if (!reflectionCamera) reflectionCamera = CreateCamera(main);
    const glm::vec3 point = GetTransform().Position() + glm::vec3(0, PlaneOffset, 0), up = GetTransform().Up();
    // Read from right to left: a world point is mirrored in the plane first and then seen through
    // the main camera's view.
    const glm::mat4 toCamera = main.GetView().toCamera * ReflectionMatrix(PlaneThrough(point, up));

    const glm::vec3 seenPoint(toCamera * glm::vec4(point - glm::vec3(0, kOverlap, 0), 1));
    // The 0 in w keeps the translation out, as this is a direction and not a point.
    const glm::vec3 seenUp(toCamera * glm::vec4(up, 0));
    reflectionCamera->SetMatrices(toCamera, main.ProjectionFrom(PlaneThrough(seenPoint, seenUp)));
    reflectionCamera->SetShadows(Shadows);
    // The default -1 becomes a mask with all 32 bits set, so every layer is mirrored.
    reflectionCamera->SetLayerMask(std::uint32_t(ReflectLayers));

    const glm::vec3 from = main.GetTransform().Position(), forward = main.GetTransform().Forward();
    reflectionCamera->GetTransform().LookAlong({forward.x, -forward.y, forward.z});
    // Only the height is mirrored here: with the plane at 1 and the camera at 3, 2 * 1 - 3 gives
    // -1.
    reflectionCamera->GetTransform().SetPosition({from.x, 2 * point.y - from.y, from.z});
}

engine::Camera& PlanarReflectionsEffect::CreateCamera(const engine::Camera& main) const
{
    engine::SceneObject& object = engine::SceneObject::Create("Planar Reflections");
    object.SetActive(false);  // it draws only when it is asked to
    auto& camera = object.AddComponent<engine::Camera>();
    camera.SetOrder(-10);
    camera.SetPurpose(main.Purpose());
    camera.SetClearColor({1, 1, 1, 0});
    return camera;
}

/// It keeps its size from then on, whatever becomes of the screen.
void PlanarReflectionsEffect::PrepareReflectionTexture(const engine::Camera& main)
{
    constexpr int kSamples = 4;  // and what is drawn never reads what it draws into
    if (!reflectionTexture) {
        // Full divides by 1, Half by 2 and Quarter by 4: at Half, 1080 x 1920 pixels give a
        // texture of 540 x 960.
        const glm::ivec2 size = main.Pixels() / (1 << int(Quality));
        reflectionTexture = std::make_shared<engine::RenderTexture>(size.x, size.y, kSamples);
    }
    // Set on each pass, because the shared camera may be new or still point at another effect's
    // texture.
    reflectionCamera->SetTarget(reflectionTexture);
}

}  // namespace ui
