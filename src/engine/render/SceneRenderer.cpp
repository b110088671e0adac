/*
 * Draws a whole frame: cameras by their order, then the sheets that no camera sees, in pixels, and
 * the overlay. For each camera, depth comes first if wanted, then solids, then flat things, sorted
 * afresh into `flats`. Solids may go through the `smooth` picture, which ends up in the camera's
 * target.
 */
#include "engine/render/SceneRenderer.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/base/Clock.h"
#include "engine/device/Overlay.h"
#include "engine/scene/SceneObject.h"

namespace engine {
bool ComesBefore(const SceneObject& a, const SceneObject& b)
{
    // Indices from the root down. A parent's path begins its child's, so it comes first: (0, 2),
    // then (0, 2, 1), then (0, 10).
    const auto path = [](const SceneObject* object) {
        std::vector<int> indices;
        for (; object; object = object->Parent()) indices.push_back(object->SiblingIndex());
        std::reverse(indices.begin(), indices.end());
        return indices;
    };
    return path(&a) < path(&b);
}

bool SceneRenderer::Flat::operator<(const Flat& other) const
{
    if (sorting != other.sorting) return sorting < other.sorting;
    // At equal sorting, what is on no sheet comes first. This also keeps the order consistent, as
    // distance and hierarchy can't be compared with each other.
    if (onSheet != other.onSheet) return other.onSheet;
    return onSheet ? ComesBefore(*object, *other.object) : distance > other.distance;
}

void SceneRenderer::Draw()
{
    drawCalls = 0;
    if (!screen) return;
    solids.Advance();
    batch.SetTime(float(Clock::Scaled()));
    std::vector<Camera*> inOrder = cameras;
    std::stable_sort(inOrder.begin(), inOrder.end(),
                     [](const Camera* a, const Camera* b) { return a->Order() < b->Order(); });
    // Cleared even if no camera draws, or the last frame would remain.
    screen->BeginDrawing({0, 0, 0, 1});
    screen->EndDrawing();
    for (const Camera* camera : inOrder) Draw(*camera);

    const View pixels{
        .projection = glm::ortho(0.0f, float(screen->Width()), 0.0f, float(screen->Height()), -1e4f, 1e4f),
        .pixels = {screen->Width(), screen->Height()}};
    screen->BeginDrawing();
    DrawFlats(nullptr, pixels);
    if (Overlay* overlay = Overlay::Find()) overlay->Draw();
    screen->EndDrawing();
}

void SceneRenderer::Draw(const Camera& camera)
{
    // Called before the view is read, so what listeners change still counts for this picture.
    cameraBegins(camera);
    RenderTexture& target = camera.Target() ? *camera.Target() : *screen;
    View view = camera.GetView();
    view.mirrored = settings.invertCulling;
    DrawDepth(camera, view);
    const bool hasSolids = solids.HasAny(camera.LayerMask());
    // A smooth target can smooth by itself only if it is cleared: what other pictures put into it
    // lies in its resolved texture, not in its samples. Otherwise BeginOver copies that texture
    // into `smooth` first.
    const bool smooths = hasSolids && settings.smoothEdges && !(target.IsSmooth() && camera.Clears());
    RenderTexture& picture = smooths ? smooth : target;
    // EndDrawing needs equal sizes. If the picture is the target itself, this changes nothing.
    picture.Resize(target.Width(), target.Height());

    if (camera.Clears())
        picture.BeginDrawing(camera.ClearColor());
    else if (smooths)
        BeginOver(target);
    else
        picture.BeginDrawing();
    if (hasSolids) {
        solids.Draw(view, camera.LayerMask(), !camera.Target());
        drawCalls += solids.renderer.DrawCalls();
    }
    DrawFlats(&camera, view);
    picture.EndDrawing(target);
}

void SceneRenderer::DrawDepth(const Camera& camera, const View& view)
{
    const auto wantsDepth = [&](const auto& feature) { return feature->WantsDepth(camera); };
    if (!camera.NeedsDepth() && std::none_of(features.begin(), features.end(), wantsDepth)) return;
    depth->BeginDrawing(view.pixels);
    solids.Draw(view, camera.LayerMask(), false);
    depth->EndDrawing();
    Shader::SetForAll("_DepthTexture", depth);
}

/// Goes on with what the picture shows already.
void SceneRenderer::BeginOver(const RenderTexture& before)
{
    // The corners are in clip space already and cover the whole picture. On a transparent ground
    // the old alpha comes through unmixed.
    smooth.BeginDrawing(glm::vec4(0));
    batch.Begin(glm::mat4(1));
    const Vertex corners[] = {{{-1, -1, 0}, {0, 0}}, {{1, -1, 0}, {1, 0}}, {{1, 1, 0}, {1, 1}}, {{-1, 1, 0}, {0, 1}}};
    batch.DrawQuads({&before}, corners);
    EndBatch();
}

void SceneRenderer::EndBatch()
{
    batch.End();
    drawCalls += batch.DrawCalls();
}

void SceneRenderer::DrawFlats(const Camera* camera, const View& view)
{
    flats.clear();
    for (const Sheet* sheet : sheets)
        if (sheet->SeenBy() == camera) flats.push_back({sheet->GetSorting(), &sheet->GetSheetObject(), sheet});
    for (const Renderer* renderer : renderers) {
        const SceneObject& object = renderer->GetObject();
        const Sheet* below = renderer->sheet.Get();
        // Below a sheet only the sheet's camera counts, not the layer. Elsewhere the layer's bit
        // must be set: mask 0b100 shows layer 2.
        if (below ? below->SeenBy() != camera : !camera || !(camera->LayerMask() >> object.Layer() & 1)) continue;
        // The camera looks along -z, so z = -5 is a distance of 5.
        const float distance = -(view.toCamera * glm::vec4(object.transform.Position(), 1)).z;
        flats.push_back({renderer->GetSorting(), &object, nullptr, renderer, below != nullptr, distance});
    }
    std::stable_sort(flats.begin(), flats.end());

    const glm::mat4 toClip = view.ToClip();
    for (auto flat = flats.begin(); flat != flats.end(); ++flat) {
        // The depth test holds for a whole batch: solids hide free renderers, but not what is on a
        // sheet. Free, free, sheet, free thus makes three batches.
        if (flat == flats.begin() || flat->onSheet != flat[-1].onSheet) {
            if (flat != flats.begin()) EndBatch();
            batch.Begin(toClip, flat->onSheet ? Batch::Depth::Ignore : Batch::Depth::Test);
        }
        if (flat->sheet)
            flat->sheet->Draw(batch);
        else
            flat->renderer->Draw(batch, view);
    }
    if (!flats.empty()) EndBatch();
}

}  // namespace engine
