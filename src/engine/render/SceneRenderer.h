#pragma once

#include <vector>

#include "engine/base/Callback.h"
#include "engine/base/Single.h"
#include "engine/render/Camera.h"
#include "engine/render/DepthTexture.h"
#include "engine/render/Renderer.h"
#include "engine/render/SolidScene.h"

namespace engine {

/// What holds for everything that is drawn until somebody changes it.
struct RenderSettings {
    bool invertCulling = false;  ///< for mirrored views
    bool smoothEdges = true;     ///< of solids on pictures that don't smooth them themselves
    // Kept for those who set them: nothing here pales with the distance or has several levels of detail.
    bool fog = false;
    int maximumLODLevel = 0;
    float lodBias = 1;
};

/// Extends how cameras are drawn. The renderer asks each of its features about every camera.
class RenderFeature {
public:
    virtual ~RenderFeature() = default;
    virtual bool WantsDepth(const Camera& camera) const = 0;  ///< as `Camera::SetNeedsDepth`
};

/// Draws the scene: every camera in order, each with its solids first and then what is flat; at last the sheets that
/// lie above everything.
class SceneRenderer : public Single<SceneRenderer> {
public:
    /// The picture that shows what cameras without a target of their own see. Without one nothing is drawn.
    void SetScreen(RenderTexture* picture) { screen = picture; }
    void Draw();
    int DrawCalls() const { return drawCalls; }  ///< of the last `Draw`
    int Samples() const { return settings.smoothEdges ? smooth.Samples() : 1; }  ///< of solids, for each pixel
    /// What one camera sees, at once and also while it is switched off.
    void Draw(const Camera& camera);
    /// Before each camera draws.
    CallbackList<void(const Camera&)> cameraBegins;

    RenderSettings settings;
    std::vector<std::unique_ptr<RenderFeature>> features;

    /// Canvases, which know themselves when they come and go.
    void Add(Sheet& sheet) { sheets.push_back(&sheet); }
    void Remove(Sheet& sheet) { std::erase(sheets, &sheet); }

    SolidScene solids;

private:
    friend class Camera;
    friend class Renderer;

    /// One step of drawing what is flat: a sheet or a renderer.
    struct Flat {
        Sorting sorting;
        const SceneObject* object;
        const Sheet* sheet = nullptr;
        const Renderer* renderer = nullptr;
        bool onSheet = true;
        float distance = 0;
        bool operator<(const Flat& other) const;
    };
    void DrawDepth(const Camera& camera, const View& view);
    void BeginOver(const RenderTexture& before);
    void EndBatch();
    void DrawFlats(const Camera* camera, const View& view);

    RenderTexture* screen = nullptr;
    RenderTexture smooth{1, 1, 4};
    std::shared_ptr<DepthTexture> depth = std::make_shared<DepthTexture>();
    std::vector<Camera*> cameras;
    std::vector<Renderer*> renderers;
    std::vector<Sheet*> sheets;
    std::vector<Flat> flats;
    Batch batch;
    int drawCalls = 0;
};

}  // namespace engine
