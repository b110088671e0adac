#pragma once

#include <memory>
#include <optional>

#include "engine/render/RenderTexture.h"
#include "engine/render/View.h"
#include "engine/scene/Component.h"
#include "engine/scene/Ray.h"

namespace engine {

enum class CameraType { Game, Preview, Reflection };

/// Shows the scene as seen from its object, which looks along its own +z. Cameras draw one after the other, by their
/// order.
///
/// Screen points are pixels from the bottom left, with the distance in front of the camera as z; viewport points the
/// same from (0, 0) to (1, 1).
class Camera final : public Component {
public:
    static void Describe(TypeBuilder<Camera>& type);

    /// The active one whose object has the tag "MainCamera"; none if there is none.
    static Camera* Main();

    bool Orthographic() const { return orthographic; }
    float OrthographicSize() const { return orthographicSize; }  ///< half the height that it shows, in world units
    void SetOrthographicSize(float size) { orthographicSize = size; }
    float FieldOfView() const { return fieldOfView; }  ///< from top to bottom, in degrees
    void SetFieldOfView(float degrees) { fieldOfView = degrees; }

    /// What it is for; those that watch the cameras of the game leave the others alone.
    CameraType Purpose() const { return purpose; }
    void SetPurpose(CameraType value) { purpose = value; }

    glm::ivec2 Pixels() const;  ///< of the picture that it draws
    float Aspect() const { return float(Pixels().x) / float(Pixels().y); }

    int Order() const { return order; }
    void SetOrder(int value) { order = value; }
    std::uint32_t LayerMask() const { return std::uint32_t(layerMask); }  ///< bit n: it shows layer n
    void SetLayerMask(std::uint32_t mask) { layerMask = std::int32_t(mask); }

    /// Without one it draws over what the cameras before it have drawn.
    bool Clears() const { return clears; }
    const glm::vec4& ClearColor() const { return clearColor; }
    void SetClearColor(const glm::vec4& color) { clearColor = color; }

    bool Shadows() const { return shadows; }
    void SetShadows(bool on) { shadows = on; }
    /// Whether shaders find a picture of the distances as "_DepthTexture" while it draws.
    bool NeedsDepth() const { return needsDepth; }
    void SetNeedsDepth(bool on) { needsDepth = on; }

    /// Where it draws; none: the screen.
    const std::shared_ptr<RenderTexture>& Target() const { return target; }
    void SetTarget(std::shared_ptr<RenderTexture> texture) { target = std::move(texture); }

    glm::vec3 WorldToViewport(const glm::vec3& point) const;
    glm::vec3 ViewportToWorld(const glm::vec3& point) const;
    glm::vec3 WorldToScreen(const glm::vec3& point) const;
    glm::vec3 ScreenToWorld(const glm::vec3& point) const;
    Ray ScreenToRay(glm::vec2 point) const;

    const View& GetView() const { return GetSight().view; }
    /// Sees through these from now on, wherever its object stands.
    void SetMatrices(const glm::mat4& toCamera, const glm::mat4& projection);
    /// Its projection without what lies behind a plane of its own space: (normal, distance), where the camera is
    /// behind.
    glm::mat4 ProjectionFrom(const glm::vec4& plane) const;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    /// All that its view follows from.
    struct Lens {
        bool orthographic = true, shadows = true;
        float orthographicSize = 0, fieldOfView = 0, nearest = 0, farthest = 0;
        glm::ivec2 pixels{0};
        std::uint32_t place = 0;  ///< version
        friend bool operator==(const Lens&, const Lens&) = default;
    };
    struct Sight {
        View view;
        glm::mat4 toWorld{1};
    };
    const Sight& GetSight() const;
    View MakeView() const;

    bool orthographic = true;
    float orthographicSize = 5;
    float fieldOfView = 60;
    float nearest = 0.1f, farthest = 200;
    int order = 0;
    std::int32_t layerMask = -1;
    bool clears = true;
    glm::vec4 clearColor{0, 0, 0, 1};
    bool shadows = true, needsDepth = false;
    CameraType purpose = CameraType::Game;
    std::optional<View> given;  ///< in place of what follows from its object
    std::shared_ptr<RenderTexture> target;

    mutable Lens lens;    ///< as it was when it last looked
    mutable Sight sight;  ///< and what followed from that
};

}  // namespace engine
