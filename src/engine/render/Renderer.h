#pragma once

#include <memory>
#include <string_view>

#include "engine/render/Batch.h"
#include "engine/render/Sorting.h"
#include "engine/render/View.h"
#include "engine/scene/Component.h"

namespace engine {

class Camera;

/// What carries flat things of its own order: a canvas. All that hangs below it is drawn with it, whatever its layer.
class Sheet {
public:
    virtual ~Sheet() = default;
    virtual const Camera* SeenBy() const = 0;  ///< none: it lies above everything that cameras show
    virtual const SceneObject& GetSheetObject() const = 0;
    virtual Sorting GetSorting() const = 0;
    virtual void Draw(Batch& batch) const = 0;
};

/// Whether one object stands before another in the hierarchy; what comes later lies on top.
bool ComesBefore(const SceneObject& a, const SceneObject& b);

/// A component that shows something flat: a sprite, particles. Cameras draw it after the solids, by sorting layer, then
/// order, then distance, far first; below a canvas in the order of the hierarchy in place of the distance.
class Renderer : public Component {
public:
    static void Describe(TypeBuilder<Renderer>& type);

    Sorting GetSorting() const { return sorting; }
    std::string_view SortingLayer() const { return SortingLayers::Name(sorting.layer); }
    int Order() const { return sorting.order; }
    void SetSortingLayer(std::string_view name) { sorting.layer = SortingLayers::Id(name); }
    void SetOrder(int value) { sorting.order = value; }

    /// Shared with all who show it; none: the plain one.
    const std::shared_ptr<Material>& SharedMaterial() const { return material; }
    void SetMaterial(std::shared_ptr<Material> shared) { material = std::move(shared); }

    virtual void Draw(Batch& batch, const View& view) const = 0;

    void OnEnabled() override;
    void OnDisabled() override;
    void OnParentChanged() override;

private:
    friend class SceneRenderer;
    Sorting sorting;
    std::shared_ptr<Material> material;
    Ref<Sheet> sheet;  ///< the nearest one above
};

}  // namespace engine
