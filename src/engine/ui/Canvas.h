#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/base/Single.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/ui/RectTransform.h"

namespace engine {

class Batch;
class Canvas;
class CanvasGroup;
class Graphic;
class Mask;

/// What has a place in the drawing order of a canvas.
class CanvasPart : public Component {
public:
    static void Describe(TypeBuilder<CanvasPart>& type) { type.Name("Engine.CanvasPart").Base<Component>(); }
    void OnEnabled() override;
    void OnDisabled() override;
    void OnParentChanged() override;

private:
    friend class Canvas;
    Ref<const Canvas> listedBy;
};

/// What the interface is drawn on: everything below it shows in the order of the hierarchy, whatever its layer.
///
/// The uppermost canvas is as large as the screen, in units that its `CanvasScaler` chooses. With a camera its plane
/// lies at the world's z = 0 and is as many world units high as the camera shows; without one it is an overlay above
/// everything, and the world's units are pixels. A canvas below another one is a part of it that may have a sorting of
/// its own.
class Canvas final : public CanvasPart, public Sheet {
public:
    static void Describe(TypeBuilder<Canvas>& type);

    bool IsRoot() const { return !ParentCanvas(); }
    const Canvas& Root() const;

    Camera* GetCamera() const;  ///< the root's; none on an overlay
    void SetCamera(Camera* value);

    /// Of a canvas that hasn't its own: that of the canvas above.
    Sorting GetSorting() const override { return SortedWith().sorting; }
    std::string_view SortingLayer() const { return SortingLayers::Name(GetSorting().layer); }
    int Order() const { return GetSorting().order; }
    bool HasOwnSorting() const { return ownSorting || IsRoot(); }
    void SetOwnSorting(bool on);
    void SetSortingLayer(std::string_view name) { sorting.layer = SortingLayers::Id(name); }
    void SetOrder(int value) { sorting.order = value; }

    /// Whether the pointer meets the graphics on it; not those on canvases below.
    void SetTakesPointer(bool on);
    /// All graphics that take the pointer at a point of the screen, the topmost one first.
    std::vector<Graphic*> HitTest(glm::vec2 screenPoint) const;

    float PixelsPerUnit() const { return Root().pixelsPerUnit; }
    /// What moves a point of this canvas to the nearest corner of a pixel.
    glm::vec2 ToWholePixel(const glm::vec3& worldPoint) const;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;
    void OnParentChanged() override;

    /// Draws what is sorted with this canvas, in the units of the world.
    void Draw(Batch& batch) const override;
    const Camera* SeenBy() const override { return GetCamera(); }
    const SceneObject& GetSheetObject() const override { return GetObject(); }

private:
    friend class CanvasPart;
    friend class Canvases;
    friend class RectTransform;

    /// What holds for an object because of those above it.
    struct Above {
        int group = -1;  ///< whose alpha counts
        int masks = 0;   ///< that cut it
        bool takesPointer = true;
    };
    /// What there is to draw, in order.
    struct Step {
        enum class Kind { Draw, BeginMask, EndMask };
        Kind kind;
        Ref<Graphic> graphic;
        Above above;
    };
    struct Group {
        Ref<CanvasGroup> group;
        int above;
    };
    Canvas* ParentCanvas() const;
    void MarkOrder() const { ordered = false; }
    void BringInOrder() const;
    void List(const SceneObject& object, Above above) const;
    const Canvas& SortedWith() const;  ///< the canvas whose sorting holds for this one
    void Fit();
    void TakeOwnPlace();

    /// What its template says, while it has the size of the screen instead.
    struct OwnPlace {
        glm::vec2 position, extra, pivot;
        glm::vec3 scale;
    };
    std::optional<OwnPlace> ownPlace;

    Ref<Camera> camera;
    Sorting sorting;
    bool ownSorting = false;
    bool takesPointer = true;
    float pixelsPerUnit = 1;
    glm::vec2 screen{0};  ///< in pixels

    mutable bool ordered = false;
    mutable std::vector<Step> steps;
    mutable std::vector<Group> groups;
};

/// All canvases of the player.
class Canvases : public Single<Canvases> {
public:
    /// Brings all roots to the size of the screen.
    void Fit();
    /// Canvases with a sorting of their own, from the bottom to the top.
    std::vector<Canvas*> InOrder() const;
    /// All graphics that take the pointer at a point of the screen, the topmost one first.
    std::vector<Graphic*> HitTest(glm::vec2 screenPoint) const;

private:
    friend class Canvas;
    std::vector<Canvas*> all;
    bool rootsMayDiffer = false;  ///< a canvas came or went, and those below it may not know
};

}  // namespace engine
