/*
 * Sizes and places objects by the layouts on them, where something has been marked. MarkDirty
 * queues a layout in Layouts; Run climbs from it to the uppermost object in an unbroken chain of
 * layouts, and Arrange works down from there. Sizes given by a parent come first, then the
 * children arrange themselves, then the object takes its own size and places them. ContentFitter
 * reads the size that a group or graphic reports. AspectFitter stays out of the queue and sets its
 * size at once.
 */
#include "engine/ui/Layout.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"

namespace engine {

std::span<const EnumEntry> EnumNames(Axis)
{
    static constexpr EnumEntry kNames[] = {{"Horizontal", 0}, {"Vertical", 1}};
    return kNames;
}

// --- what is to do ---------------------------------------------------------------------------------------------

void Layout::MarkDirty()
{
    // The flag keeps a layout from being queued twice. A disabled one is left out, since OnEnabled
    // marks it later.
    if (dirty || !IsActiveAndEnabled()) return;
    dirty = true;
    if (Layouts* all = Layouts::Find()) all->dirty.emplace_back(this);
}

// A reference may still be queued; Run passes over it as the flag is down, and OnEnabled can queue
// the layout again.
void Layout::OnDisabled() { dirty = false; }

void Layout::MarkDirty(const SceneObject& object)
{
    for (const auto& component : object.Components())
        if (auto* layout = dynamic_cast<Layout*>(component.get())) layout->MarkDirty();
}

/// Layouts that hang together are done from their uppermost one. What they change elsewhere comes in the next round.
void Layouts::Run()
{
    constexpr int kRounds = 16;  // ends also those that never agree
    for (int round = 0; round < kRounds && !dirty.empty(); ++round) {
        // The queue is emptied before the work, because arranging can mark further layouts and
        // would change the vector during the loop. What is left after the last round waits for the
        // next Run.
        for (const Ref<Layout>& marked : std::exchange(dirty, {})) {
            const Layout* layout = marked.Get();
            // Either gone by now or already done with an earlier one's tree.
            if (!layout || !layout->dirty) continue;
            // With layouts on A, its child B and B's child C, marking C arranges from A. A parent
            // without a layout ends the climb.
            SceneObject* top = &layout->GetObject();
            while (top->Parent() && top->Parent()->GetComponent<Layout>()) top = top->Parent();
            Arrange(*top);
        }
    }
}

void Layouts::Arrange(SceneObject& object)
{
    const std::vector<Layout*> layouts = object.GetComponents<Layout>();
    const auto callAll = [&](void (Layout::*step)()) {
        for (Layout* layout : layouts)
            if (layout->IsActiveAndEnabled()) (layout->*step)();
    };
    // Ends the descent too: what lies below an object without layouts is arranged from its own top
    // when marked.
    if (layouts.empty()) return;
    callAll(&Layout::SizeChildren);
    for (int i = 0; i < object.ChildCount(); ++i)
        if (object.Child(i).ActiveInHierarchy()) Arrange(object.Child(i));
    // The children have their sizes by now, so the content can be measured.
    callAll(&Layout::SizeSelf);
    // Comes last, since alignment depends on the object's final size.
    callAll(&Layout::PlaceChildren);
    // Drops the marks that these steps have set on the object itself, which would otherwise have
    // it arranged again in the next round.
    for (Layout* layout : layouts) layout->dirty = false;
}

// --- groups ----------------------------------------------------------------------------------------------------

void Padding::Describe(TypeBuilder<Padding>& type)
{
    type.Name("Engine.Padding").Field<&Padding::left>("left").Field<&Padding::right>("right");
    type.Field<&Padding::top>("top").Field<&Padding::bottom>("bottom");
}

void LayoutGroup::Describe(TypeBuilder<LayoutGroup>& type)
{
    type.Name("Engine.LayoutGroup").Base<Layout>();
    type.Field<&LayoutGroup::alignment>("alignment").Field<&LayoutGroup::padding>("padding");
}

// Goes by the child's own flag, so a hidden parent doesn't change the result. Children without a
// RectTransform take no space.
std::vector<RectTransform*> LayoutGroup::Children() const
{
    std::vector<RectTransform*> children;
    for (int i = 0; i < GetObject().ChildCount(); ++i) {
        const SceneObject& child = GetObject().Child(i);
        auto* rect = child.ActiveSelf() ? child.GetComponent<RectTransform>() : nullptr;
        if (rect) children.push_back(rect);
    }
    return children;
}

// The alignment decides how much of the free room lies before the block. With a width of 200,
// padding of 10 on both sides and a block of 100, 80 are free; half of that puts the corner 50
// from the left edge.
glm::vec2 LayoutGroup::CornerOf(glm::vec2 block) const
{
    const Rect rect = GetObject().GetComponent<RectTransform>()->OwnRect();
    return rect.min + glm::vec2(padding.left, padding.bottom) + (rect.size - PaddingSize() - block) * PartOf(alignment);
}

// Turns the corner into the place of the pivot: corner 10, width 40 and pivot 0.5 give 30. A child
// that already stands there isn't touched, so a settled layout causes no new changes.
void LayoutGroup::Place(RectTransform& child, glm::vec2 corner)
{
    Transform& transform = child.GetTransform();
    const glm::vec3 place(corner + child.Size() * child.Pivot(), transform.LocalPosition().z);
    if (place != transform.LocalPosition()) transform.SetLocalPosition(place);
}

// --- line ------------------------------------------------------------------------------------------------------

void LineLayout::Describe(TypeBuilder<LineLayout>& type)
{
    type.Name("Engine.LineLayout").Base<LayoutGroup>();
    type.Field<&LineLayout::direction>("direction").Field<&LineLayout::spacing>("spacing");
}

void LineLayout::SetSpacing(float value)
{
    if (spacing == value) return;
    spacing = value;
    MarkDirty();
}

// The sum along the line and the largest size across it. A row of 30 by 20 and 50 by 40 with
// spacing 10 takes 90 by 40, plus padding. Without children, the check keeps the count less one
// from wrapping around.
glm::vec2 LineLayout::ContentSize() const
{
    const int along = static_cast<int>(direction), across = 1 - along;
    const auto children = Children();
    glm::vec2 size(0);
    for (const RectTransform* child : children) {
        size[along] += child->Size()[along];
        size[across] = std::max(size[across], child->Size()[across]);
    }
    if (!children.empty()) size[along] += spacing * static_cast<float>(children.size() - 1);
    return size + PaddingSize();
}

// Along the line all children are aligned as one block, across it each one by itself.
void LineLayout::PlaceChildren()
{
    const glm::vec2 content = ContentSize() - PaddingSize();
    const bool row = direction == Axis::Horizontal;
    glm::vec2 next = CornerOf(content);
    // Since y grows upwards, a column starts at the block's top edge and each child's height is
    // taken off before it is placed.
    if (!row) next.y += content.y;
    for (RectTransform* child : Children()) {
        const glm::vec2 size = child->Size(), corner = CornerOf(size);
        if (row) {
            Place(*child, {next.x, corner.y});
            next.x += size.x + spacing;
        } else {
            Place(*child, {corner.x, next.y - size.y});
            next.y -= size.y + spacing;
        }
    }
}

// --- grid ------------------------------------------------------------------------------------------------------

void GridLayout::Describe(TypeBuilder<GridLayout>& type)
{
    type.Name("Engine.GridLayout").Base<LayoutGroup>().Field<&GridLayout::cellSize>("cellSize");
    type.Field<&GridLayout::spacing>("spacing").Field<&GridLayout::columns>("columns");
}

glm::ivec2 GridLayout::Cells() const
{
    const int count = static_cast<int>(Children().size());
    int across = columns;
    if (across <= 0) {
        // The last cell needs no spacing behind it, so one is added to the room: a width of 320
        // with cells of 100 and spacing 10 gives 330 / 110, three columns. The 0.001 below makes
        // up for rounding just under a whole number.
        const float room = GetObject().GetComponent<RectTransform>()->Width() - PaddingSize().x + spacing.x;
        // At least 1, so that empty cells or negative spacing can't lead to a division by zero.
        const float step = std::max(cellSize.x + spacing.x, 1.0f);
        across = std::max(static_cast<int>(std::floor(room / step + 0.001f)), 1);
    }
    // Fewer children than columns count only the columns they fill, so alignment goes by what is
    // there. Rows round up: 7 children in 3 columns take 3. Without children there are no rows.
    return {std::min(across, std::max(count, 1)), (count + across - 1) / across};
}

glm::vec2 GridLayout::ContentSize() const
{
    const glm::vec2 cells = Cells();
    // Spacing lies only between cells, so one is taken off; with no rows that would fall below
    // zero.
    return glm::max(cells * (cellSize + spacing) - spacing, 0.0f) + PaddingSize();
}

void GridLayout::SizeChildren()
{
    for (RectTransform* child : Children()) child->SetSize(cellSize);
}

void GridLayout::PlaceChildren()
{
    const glm::vec2 content = ContentSize() - PaddingSize();
    const glm::vec2 corner = CornerOf(content);
    const auto children = Children();
    const int across = Cells().x;
    for (int i = 0; i < static_cast<int>(children.size()); ++i) {
        // Fills row by row: in three columns, child 4 stands in column 1 of row 1, both counted
        // from 0.
        const glm::vec2 step = glm::vec2(i % across, i / across) * (cellSize + spacing);
        Place(*children[i], {corner.x + step.x, corner.y + content.y - step.y - cellSize.y});
    }
}

// --- fitters ---------------------------------------------------------------------------------------------------

void ContentFitter::Describe(TypeBuilder<ContentFitter>& type)
{
    type.Name("Engine.ContentFitter").Base<Layout>();
    type.Field<&ContentFitter::width>("width").Field<&ContentFitter::height>("height");
}

void ContentFitter::SizeSelf()
{
    RectTransform& rect = GetObject().GetOrAddComponent<RectTransform>();
    // The width first: the height of a text depends on it.
    for (const Axis axis : {Axis::Horizontal, Axis::Vertical}) {
        if (!(axis == Axis::Horizontal ? width : height)) continue;
        // Stays negative without a group or graphic, and the object then keeps its size. A group
        // goes before a graphic, which may be just its background.
        glm::vec2 content(-1);
        if (const auto* group = GetObject().GetComponent<LayoutGroup>())
            content = group->ContentSize();
        else if (auto* graphic = GetObject().GetComponent<Graphic>())
            content = graphic->PreferredSize();
        if (const float size = content[static_cast<int>(axis)]; size >= 0) rect.SetSize(axis, size);
    }
}

void AspectFitter::Describe(TypeBuilder<AspectFitter>& type)
{
    type.Name("Engine.AspectFitter").Base<Component>();
    type.Field<&AspectFitter::follower>("follower").Field<&AspectFitter::ratio>("ratio");
}

void AspectFitter::SetFollower(Axis value)
{
    follower = value;
    Fit();
}

void AspectFitter::SetRatio(float value)
{
    ratio = value;
    Fit();
}

// Sets only the following side, so a call that its own change brings about finds the same leading
// side and the same result. With ratio 2, a height of 50 gives a width of 100.
void AspectFitter::Fit()
{
    const auto* canvas = GetObject().GetComponent<Canvas>();
    auto* rect = GetObject().GetComponent<RectTransform>();
    // Ratios of 0 or less are left out before the division, and so is a root canvas.
    if (!IsActiveAndEnabled() || !rect || ratio <= 0 || (canvas && canvas->IsRoot())) return;
    if (follower == Axis::Horizontal)
        rect->SetSize(Axis::Horizontal, rect->Height() * ratio);
    else
        rect->SetSize(Axis::Vertical, rect->Width() / ratio);
}

}  // namespace engine
