/*
 * Keeps the list of enabled solid parts and decides for each drawing which of them come from one
 * merged mesh and which are sent singly. `Advance` counts the frames since a part's transform last
 * changed its version. `Draw` rebuilds the mesh, for the screen only, when a merged part has moved
 * or gone or when enough others have come to rest. The flag `merged` on a part says that the mesh
 * holds it, so that it isn't drawn twice.
 */
#include "engine/render/SolidScene.h"

#include <algorithm>

#include "engine/render/SceneRenderer.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

constexpr int kRestingFrames = 60;  // merging costs more than drawing a few frames
constexpr int kWorthMerging = 16;

bool IsOn(const SolidPart& part, std::uint32_t layerMask) { return layerMask >> part.GetObject().Layer() & 1; }

}  // namespace

void SolidPart::Describe(TypeBuilder<SolidPart>& type)
{
    type.Name("Engine.SolidPart").Base<Component>();
    type.Field<&SolidPart::solid>("solid").Field<&SolidPart::size>("size").Field<&SolidPart::rounding>("rounding");
    type.Field<&SolidPart::color>("color").Field<&SolidPart::twoTones>("twoTones");
    type.Field<&SolidPart::outline>("outline").Field<&SolidPart::shadow>("shadow");
}

void SolidPart::OnEnabled()
{
    Changed();
    SceneRenderer::Get().solids.Add(*this);
}

void SolidPart::OnDisabled() { SceneRenderer::Get().solids.Remove(*this); }

SolidShape SolidPart::Shape() const
{
    return {GetTransform().Matrix(), size, rounding, ToColor32(color), solid, twoTones, outline, shadow};
}

void SolidScene::Remove(SolidPart& part)
{
    // The mesh still holds the triangles of a merged part, so it has to be built again; `|=` keeps
    // an earlier reason to do so.
    outdated |= std::exchange(part.merged, false);
    // Those of a model came one after the other, and go so.
    if (gone >= parts.size() || parts[gone] != &part)
        gone = std::find(parts.begin(), parts.end(), &part) - parts.begin();
    // Now `gone` is the place of the part that followed, so the next one of a run is found without
    // a search.
    parts.erase(parts.begin() + gone);
}

bool SolidScene::Rests(const SolidPart& part) { return part.restedFrames >= kRestingFrames; }

void SolidScene::Advance()
{
    for (SolidPart* part : parts) {
        const std::uint32_t version = part->GetTransform().Version();
        // `exchange` stores the new version and gives back the old one: if they differ, the count
        // starts again at 0.
        part->restedFrames = std::exchange(part->placeVersion, version) == version ? part->restedFrames + 1 : 0;
        outdated |= part->merged && !Rests(*part);
    }
}

bool SolidScene::HasAny(std::uint32_t layerMask) const
{
    return std::any_of(parts.begin(), parts.end(), [&](const SolidPart* part) { return IsOn(*part, layerMask); });
}

/// Parts on other layers may rest, too, and are never merged.
bool SolidScene::IsWorthMerging(std::uint32_t layerMask) const
{
    return std::count_if(parts.begin(), parts.end(), [&](const SolidPart* part) {
               return !part->merged && Rests(*part) && IsOn(*part, layerMask);
           }) >= kWorthMerging;
}

void SolidScene::Draw(const View& view, std::uint32_t layerMask, bool onScreen)
{
    if (onScreen && (outdated || IsWorthMerging(layerMask))) Merge(view, layerMask);
    // A mesh made for another direction or other layers is left aside, and its parts are drawn
    // singly.
    const bool useMerged = merged && onScreen && layerMask == mergedLayers && merged->Fits(view);
    moving.clear();
    for (const SolidPart* part : parts)
        if (IsOn(*part, layerMask) && !(useMerged && part->merged)) moving.push_back(part->Shape());
    renderer.Draw(view, moving, useMerged ? merged.get() : nullptr);
}

void SolidScene::Merge(const View& view, std::uint32_t layerMask)
{
    std::vector<SolidShape> resting;
    for (SolidPart* part : parts) {
        // The flag is set anew for every part, so one that has moved goes back to being drawn
        // singly.
        part->merged = Rests(*part) && IsOn(*part, layerMask);
        if (part->merged) resting.push_back(part->Shape());
    }
    merged = resting.empty() ? nullptr : std::make_unique<MergedSolids>(resting, view, renderer.style);
    mergedLayers = layerMask;
    outdated = false;
}

}  // namespace engine
