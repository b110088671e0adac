#pragma once

#include <vector>

#include "engine/base/Single.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/text/TextLayout.h"

namespace engine {

/// A component that sizes its object or places the children.
///
/// Layouts work in the frame's layout phase, and only where something has changed. `Layouts::Run` does it at once.
class Layout : public Component, public RectListener {
public:
    static void Describe(TypeBuilder<Layout>& type) { type.Name("Engine.Layout").Base<Component>(); }

    void MarkDirty();
    static void MarkDirty(const SceneObject& object);  ///< all layouts on it
    /// For whoever changes the size that an object would like to have.
    static void ContentChanged(const SceneObject& object) { MarkDirty(object); }

    void OnEnabled() override { MarkDirty(); }
    void OnDisabled() override;
    void OnChildrenChanged() override { MarkDirty(); }
    void OnRectChanged() override { MarkDirty(); }

protected:
    // Called in this order, the second one once everything below is done.
    virtual void SizeChildren() {}
    virtual void SizeSelf() {}
    virtual void PlaceChildren() {}

private:
    friend class Layouts;
    bool dirty = false;
};

/// Does the work of all layouts.
class Layouts : public Single<Layouts> {
public:
    void Run();

private:
    friend class Layout;
    static void Arrange(SceneObject& object);
    std::vector<Ref<Layout>> dirty;
};

struct Padding {
    float left = 0, right = 0, top = 0, bottom = 0;
    static void Describe(TypeBuilder<Padding>& type);
};

/// Places the active children one after the other. They keep their sizes.
class LayoutGroup : public Layout {
public:
    static void Describe(TypeBuilder<LayoutGroup>& type);

    /// What the children and the padding take.
    virtual glm::vec2 ContentSize() const = 0;

protected:
    std::vector<RectTransform*> Children() const;
    glm::vec2 PaddingSize() const { return {padding.left + padding.right, padding.top + padding.bottom}; }
    /// Where a block of this size stands inside the padding: its bottom left corner.
    glm::vec2 CornerOf(glm::vec2 block) const;
    static void Place(RectTransform& child, glm::vec2 corner);

private:
    TextAlignment alignment = TextAlignment::TopLeft;
    Padding padding;
};

/// In a row from the left, or in a column from the top.
class LineLayout final : public LayoutGroup {
public:
    static void Describe(TypeBuilder<LineLayout>& type);

    void SetSpacing(float value);  ///< below 0 they overlap

    glm::vec2 ContentSize() const override;

protected:
    void PlaceChildren() override;

private:
    Axis direction = Axis::Horizontal;
    float spacing = 0;
};

/// In rows of equal cells, whose size the children take.
class GridLayout final : public LayoutGroup {
public:
    static void Describe(TypeBuilder<GridLayout>& type);

    glm::vec2 ContentSize() const override;

protected:
    void SizeChildren() override;
    void PlaceChildren() override;

private:
    glm::ivec2 Cells() const;  ///< columns and rows in use

    glm::vec2 cellSize{100}, spacing{0};
    int columns = 0;  ///< 0: as many as fit
};

/// Gives its object the size of what it holds: of its layout group, its text or its picture.
class ContentFitter final : public Layout {
public:
    static void Describe(TypeBuilder<ContentFitter>& type);

protected:
    void SizeSelf() override;

private:
    bool width = true, height = true;
};

/// Keeps the ratio of width to height: one of them follows the other.
class AspectFitter final : public Component, public RectListener {
public:
    static void Describe(TypeBuilder<AspectFitter>& type);

    Axis Follower() const { return follower; }  ///< Horizontal: the width follows the height
    void SetFollower(Axis value);
    void SetRatio(float value);

    void OnEnabled() override { Fit(); }
    void OnRectChanged() override { Fit(); }

private:
    void Fit();

    Axis follower = Axis::Vertical;
    float ratio = 1;
};

}  // namespace engine
