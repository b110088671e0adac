/*
 * Draws a rectangle as a frame around the target and then fills the corners of the hole to make
 * them round. The measured place is kept between builds: it is taken at the first one and, with
 * realtimeRefresh, again whenever it changes. The pointer test doesn't use it but asks the target
 * directly.
 */
#include "ui/pictures/UIHollowOutImage.h"

#include <numbers>

#include "engine/ui/ScreenRay.h"

namespace ui {
namespace {

constexpr float kQuarter = std::numbers::pi_v<float> / 2;

struct Corner {
    glm::vec2 part;  ///< of the hole's size
    int quarters;    ///< turned before its arc begins
};
// Lower left, upper left, upper right, lower right. Build relies on this order for its vertex
// numbers. The arc of the lower left corner runs from 180 to 270 degrees, hence 2 quarters.
constexpr Corner kCorners[] = {{{0, 0}, 2}, {{0, 1}, 1}, {{1, 1}, 0}, {{1, 0}, 3}};

void AddCornersOf(const engine::Rect& rect, engine::VertexList& mesh, engine::Color32 color)
{
    for (const Corner& corner : kCorners) mesh.vertices.push_back({{rect.min + rect.size * corner.part, 0}, {}, color});
}

}  // namespace

void UIHollowOutImage::Describe(engine::TypeBuilder<UIHollowOutImage>& type)
{
    type.Name("GameFrame.UI.UIHollowOutImage").Base<engine::Graphic>();
    type.Field<&UIHollowOutImage::Radius>("Radius").Field<&UIHollowOutImage::TriangleNum>("TriangleNum");
    type.Field<&UIHollowOutImage::inner_trans>("inner_trans");
    type.Field<&UIHollowOutImage::realtimeRefresh>("realtimeRefresh");
    type.Field<&UIHollowOutImage::ShowHollowOut>("ShowHollowOut");
}

UIHollowOutImage::Place UIHollowOutImage::Measure() const
{
    return {inner_trans ? GetRect().BoundsOf(*inner_trans) : engine::Rect(), GetRect().OwnRect(), IsHollow()};
}

void UIHollowOutImage::LateUpdate()
{
    // Before the first build `place` is empty and so differs from any measure.
    if (!realtimeRefresh || place == Measure()) return;
    place = Measure();
    MarkDirty();
}

void UIHollowOutImage::Build(engine::VertexList& mesh)
{
    if (!place) place = Measure();
    Radius = std::max(Radius, 0.0f);
    // At least one triangle, since AddCorners divides by this number.
    TriangleNum = std::max(TriangleNum, 1);
    const engine::Color32 color = engine::ToColor32(Color());
    AddCornersOf(place->outer, mesh, color);
    AddCornersOf(place->inner, mesh, color);
    if (!IsHollow()) {
        mesh.AddTriangle(0, 1, 2);
        mesh.AddTriangle(2, 3, 0);
        return;
    }
    // Vertices 0 to 3 are the outer corners, 4 to 7 those of the hole. Two triangles fill each
    // side of the frame. This replaces the whole list, so it must come before AddCorners, which
    // appends.
    mesh.triangles = {0, 1, 4, 1, 4, 5, 1, 5, 2, 2, 5, 6, 2, 6, 3, 6, 3, 7, 4, 7, 3, 0, 4, 3};
    AddCorners(mesh, color);
}

/// Fills what lies between the corners of the hole and their arcs.
void UIHollowOutImage::AddCorners(engine::VertexList& mesh, engine::Color32 color) const
{
    const auto& [low, size] = place->inner;
    // A hole 100 wide with a Radius of 10 gets corners of 10; a Radius below 2 counts as 2 and
    // gives 50.
    const float radius = size.x / std::max(Radius, 2.0f);
    const auto add = [&](glm::vec2 point) {
        const glm::vec2 uv = size.x > 0 && size.y > 0 ? point / size + 0.5f : glm::vec2(0);
        mesh.vertices.push_back({{point, 0}, uv, color});
        return static_cast<std::uint32_t>(mesh.vertices.size() - 1);
    };
    for (const auto& [part, quarters] : kCorners) {
        // The factor is 1 at the low side and -1 at the high side, so the centre always lies
        // inward from the corner.
        const glm::vec2 point = low + size * part, center = point + radius * (1.0f - 2.0f * part);
        const std::uint32_t corner = add(point);
        // One point more than triangles: the first only begins the fan. Each later one joins the
        // corner and the point added just before it.
        for (int i = 0; i <= TriangleNum; ++i) {
            const float angle = kQuarter * (float(quarters) + float(i) / float(TriangleNum));
            const std::uint32_t next = add(center + radius * glm::vec2(std::cos(angle), std::sin(angle)));
            if (i > 0) mesh.AddTriangle(corner, next - 1, next);
        }
    }
}

bool UIHollowOutImage::TakesPointerAt(glm::vec2 screenPoint, const engine::Camera* camera) const
{
    if (!inner_trans) return true;
    const auto point = engine::MeetPlane(engine::ScreenRay(screenPoint, camera), inner_trans->GetTransform());
    // The target's full rectangle lets the pointer through, its round corners included, wherever
    // the target is now. A ray that misses its plane is taken.
    return !point || !inner_trans->OwnRect().Contains(*point);
}

}  // namespace ui
