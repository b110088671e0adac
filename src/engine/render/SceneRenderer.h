#pragma once

#include <vector>

#include "engine/base/Single.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/render/SolidScene.h"

namespace engine {

/// Draws the scene: every camera in order, each with its solids first and then what is flat; at last the sheets that
/// lie above everything.
class SceneRenderer : public Single<SceneRenderer> {
public:
    /// The picture that shows what cameras without a target of their own see. Without one nothing is drawn.
    void SetScreen(RenderTexture* picture) { screen = picture; }
    void Draw();
    int DrawCalls() const { return drawCalls; }  ///< of the last `Draw`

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
    void Draw(const Camera& camera);
    void BeginOver(const RenderTexture& before);
    void EndBatch();
    void DrawFlats(const Camera* camera, const View& view);

    RenderTexture* screen = nullptr;
    RenderTexture smooth{1, 1, 4};
    std::vector<Camera*> cameras;
    std::vector<Renderer*> renderers;
    std::vector<Sheet*> sheets;
    std::vector<Flat> flats;
    Batch batch;
    int drawCalls = 0;
};

}  // namespace engine
