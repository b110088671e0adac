/*
 * Flattens the objects below a canvas into a list of steps, which Draw walks forwards and HitTest
 * backwards. Only a sheet, a canvas with its own sorting or the root, uses such a list; nested
 * canvases without one are listed by their sheet. Changes merely mark the list as stale, and the
 * next Draw or HitTest builds it again. Apart from that, a root is fitted to its camera or the
 * screen, and gets its own place back once it has a parent. Canvases sorts the sheets and joins
 * their hits.
 */
#include "engine/ui/Canvas.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/base/Log.h"
#include "engine/device/Screen.h"
#include "engine/render/SceneRenderer.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Mask.h"
#include "engine/ui/ScreenRay.h"

namespace engine {

// --- parts -----------------------------------------------------------------------------------------------------

void CanvasPart::OnEnabled()
{
    // No list may hold the part yet, so the sheet is sought through the hierarchy instead of
    // listedBy.
    if (const Canvas* canvas = GetObject().GetComponentInParents<Canvas>()) canvas->SortedWith().MarkOrder();
}

void CanvasPart::OnDisabled()
{
    // Uses the sheet that listed the part last, which the hierarchy may no longer lead to.
    if (listedBy) listedBy->MarkOrder();
}

void CanvasPart::OnParentChanged()
{
    if (listedBy) listedBy->MarkOrder();
    // Named with its class so that only the marking runs: the virtual call would enter a Canvas in
    // Canvases and the renderer a second time.
    if (IsActiveAndEnabled()) CanvasPart::OnEnabled();
}

// --- canvas ----------------------------------------------------------------------------------------------------

void Canvas::Describe(TypeBuilder<Canvas>& type)
{
    type.Name("Engine.Canvas").Base<CanvasPart>();
    type.Field<&Canvas::ownSorting>("ownSorting").Field<&Canvas::sorting>("sorting");
    type.Field<&Canvas::takesPointer>("takesPointer").Field<&Canvas::camera>("camera");
}

// One that is disabled counts as a parent, too.
void Canvas::OnCreated() { Canvases::Get().rootsMayDiffer = true; }
// Canvases below may become roots by this, so the next Canvases::Fit visits every enabled one.
void Canvas::OnDestroyed() { Canvases::Get().rootsMayDiffer = true; }

void Canvas::OnEnabled()
{
    Canvases::Get().all.push_back(this);
    SceneRenderer::Get().Add(*this);
    CanvasPart::OnEnabled();
    Fit();
}

void Canvas::OnDisabled()
{
    std::erase(Canvases::Get().all, this);
    SceneRenderer::Get().Remove(*this);
    CanvasPart::OnDisabled();
}

void Canvas::OnParentChanged()
{
    CanvasPart::OnParentChanged();
    // With its parent a canvas may become a sheet or cease to be one, so its own list is stale as
    // well as those of the sheets around it.
    MarkOrder();
    Fit();
}

// Starts at the parent object, so a canvas doesn't find itself.
Canvas* Canvas::ParentCanvas() const
{
    const SceneObject* parent = GetObject().Parent();
    return parent ? parent->GetComponentInParents<Canvas>() : nullptr;
}

const Canvas& Canvas::Root() const
{
    const Canvas* root = this;
    while (const Canvas* above = root->ParentCanvas()) root = above;
    return *root;
}

// Climbs until a canvas has its own sorting or nothing is above it. With A at the top, B in A
// without a sorting and C in B with one, B yields A and C yields itself.
const Canvas& Canvas::SortedWith() const
{
    const Canvas* sheet = this;
    while (const Canvas* above = sheet->ownSorting ? nullptr : sheet->ParentCanvas()) sheet = above;
    return *sheet;
}

void Canvas::SetOwnSorting(bool on)
{
    if (on == ownSorting) return;
    ownSorting = on;
    // Two lists change: the sheet above gains or loses this whole branch, and this canvas starts
    // or stops listing it.
    if (const Canvas* above = ParentCanvas()) above->SortedWith().MarkOrder();
    MarkOrder();
}

void Canvas::SetTakesPointer(bool on)
{
    takesPointer = on;
    // The value is copied into the steps, so they must be built anew.
    SortedWith().MarkOrder();
}

Camera* Canvas::GetCamera() const { return Root().camera.Get(); }

void Canvas::SetCamera(Camera* value)
{
    camera = value;
    Fit();
}

/// Where the camera looks at the plane z = 0, and how many world units high it shows it.
static std::pair<glm::vec3, float> MeetGround(const Camera& camera)
{
    // The distance runs along the view direction: from z = -10 with forward.z = 1 it is 10, and a
    // field of view of 60 degrees then shows 2 * 10 * tan(30°), about 11.5 units. An orthographic
    // size of 5 shows 10 at any distance. A view parallel to the plane counts as distance 0.
    const glm::vec3 eye = camera.GetTransform().Position(), forward = camera.GetTransform().Forward();
    const float distance = forward.z != 0 ? -eye.z / forward.z : 0;
    const float height = camera.Orthographic() ? 2 * camera.OrthographicSize()
                                               : 2 * distance * std::tan(glm::radians(camera.FieldOfView()) * 0.5f);
    return {glm::vec3(glm::vec2(eye + forward * distance), 0), height};
}

/// The root covers what its camera shows, or the screen.
void Canvas::Fit()
{
    if (!IsRoot()) return TakeOwnPlace();
    RectTransform& rect = GetObject().GetOrAddComponent<RectTransform>();
    // Saved only on the first fit as root; later the rectangle already holds the values set below.
    if (!ownPlace) ownPlace = {rect.AnchoredPosition(), rect.Extra(), rect.Pivot(), GetTransform().LocalScale()};
    const Camera* seenBy = camera.Get();
    screen = seenBy ? seenBy->Pixels() : Screen::Size();
    const auto* scaler = GetObject().GetComponent<CanvasScaler>();
    // A screen of 540 x 1200 with a reference width of 1080 and match 0 has 0.5 pixels per unit,
    // so the canvas becomes 1080 x 2400 units.
    pixelsPerUnit = scaler ? scaler->PixelsPerUnit(screen) : 1;
    rect.SetPivot({0.5f, 0.5f});
    rect.SetSize(screen / pixelsPerUnit);

    const auto [center, height] = seenBy ? MeetGround(*seenBy) : std::pair(glm::vec3(screen * 0.5f, 0), screen.y);
    // One factor for all axes, taken from the height: 2400 units under a camera that shows 10 are
    // scaled by 1/240. On an overlay 1200 pixels give 0.5, the pixels per unit.
    const glm::vec3 scale(height / rect.Height());
    Transform& transform = GetTransform();
    if (transform.LocalPosition() != center || transform.LocalScale() != scale)
        transform.SetLocal(center, transform.LocalRotation(), scale);
}

/// A window stands alone for a moment before it gets its parent, and the canvases in it cover the screen until then.
void Canvas::TakeOwnPlace()
{
    if (!ownPlace) return;
    // Emptied here, so that becoming a root again saves the place afresh, and Canvases::Fit passes
    // over this canvas as long as its roots are known.
    const OwnPlace place = *std::exchange(ownPlace, std::nullopt);
    RectTransform& rect = *GetObject().GetComponent<RectTransform>();
    GetTransform().SetLocalScale(place.scale);
    rect.SetPivot(place.pivot);
    rect.SetExtra(place.extra);
    rect.SetAnchoredPosition(place.position);
}

glm::vec2 Canvas::ToWholePixel(const glm::vec3& worldPoint) const
{
    const Canvas& root = Root();
    const Transform& plane = root.GetTransform();
    const float pixelsPerWorldUnit = root.pixelsPerUnit / plane.LocalScale().x;
    const glm::vec2 pixel = root.screen * 0.5f + glm::vec2(worldPoint - plane.Position()) * pixelsPerWorldUnit;
    return (glm::round(pixel) - pixel) / pixelsPerWorldUnit;
}

// --- drawing order ---------------------------------------------------------------------------------------------

void Canvas::BringInOrder() const
{
    if (ordered) return;
    ordered = true;
    steps.clear();
    groups.clear();
    List(GetObject(), {});
}

// Goes depth first, a parent before its children, so later steps lie on top. Above is passed by
// value: what an object adds to it holds for its own branch and not for its siblings.
void Canvas::List(const SceneObject& object, Above above) const
{
    if (!object.ActiveInHierarchy()) return;
    Graphic* graphic = nullptr;
    Mask* mask = nullptr;
    for (const auto& component : object.Components()) {
        auto* part = dynamic_cast<CanvasPart*>(component.get());
        if (!part) continue;
        // Set before any check, so that disabled parts, too, can tell this sheet when they move.
        part->listedBy = this;
        if (auto* canvas = dynamic_cast<Canvas*>(part)) {
            // Leaves out the whole branch: a canvas with its own sorting lists it itself, and a
            // disabled one hides all below it.
            if (canvas != this && (canvas->ownSorting || !canvas->Enabled())) return;
            above.takesPointer = canvas->takesPointer;
        }
        if (!part->Enabled()) continue;
        if (auto* found = dynamic_cast<Graphic*>(part)) graphic = found;
        if (auto* found = dynamic_cast<Mask*>(part)) mask = found;
        if (auto* group = dynamic_cast<CanvasGroup*>(part)) {
            // The outer group always has the smaller index, which Draw relies on when it
            // multiplies the alphas.
            groups.push_back({group, above.group});
            above.group = static_cast<int>(groups.size()) - 1;
        }
    }
    const bool cuts = mask && graphic;
    if (cuts) steps.push_back({Step::Kind::BeginMask, graphic, above});
    // The mask's own graphic comes after BeginMask but before masks is raised, so its count covers
    // only the masks further up.
    if (graphic && (!cuts || mask->showsGraphic)) steps.push_back({Step::Kind::Draw, graphic, above});
    above.masks += cuts;
    for (int i = 0; i < object.ChildCount(); ++i) List(object.Child(i), above);
    if (cuts) steps.push_back({Step::Kind::EndMask, graphic, above});
}

/// One that has no size, or that throws, costs only itself.
static void DrawGraphic(Graphic& graphic, const Painter& painter)
{
    const glm::mat4& place = graphic.GetTransform().Matrix();
    // The cross product of the x and y axes is zero if either is scaled to nothing or both lie on
    // one line; no area is left to draw.
    if (glm::cross(glm::vec3(place[0]), glm::vec3(place[1])) == glm::vec3(0)) return;
    try {
        graphic.Draw(painter);
    } catch (...) {
        Log::Exception(fmt::format("drawing {}", graphic.GetObject().Path()), std::current_exception());
    }
}

/// Texts and effects stick out of their rectangles, but not by more than its size.
static bool CutsAllOf(const Graphic* mask, const Graphic& graphic)
{
    if (!mask) return false;
    // Grows the bounds by their full size on each side. With a hole from 0 to 100, a graphic from
    // 220 to 320 is skipped, as 220 - 100 is beyond 100; one from 150 to 250 is drawn.
    const Rect hole = mask->GetRect().OwnRect(), shown = mask->GetRect().BoundsOf(graphic.GetRect());
    return glm::any(glm::greaterThan(shown.min - shown.size, hole.Max())) ||
           glm::any(glm::lessThan(shown.Max() + shown.size, hole.min));
}

void Canvas::Draw(Batch& batch) const
{
    // Its sheet draws it already; going on would draw it twice.
    if (!HasOwnSorting()) return;
    BringInOrder();
    std::vector<float> alphas;
    // Alphas are read at each drawing, so a fade needs no new list. Nested groups multiply: 0.5
    // within 0.5 gives 0.25. A group that is gone counts as 1.
    for (const Group& group : groups) {
        const float own = group.group ? group.group->alpha : 1;
        alphas.push_back(group.above < 0 ? own : own * alphas[group.above]);
    }
    std::vector<const Graphic*> masks;
    for (const Step& step : steps) {
        if (step.kind == Step::Kind::EndMask) {
            batch.PopMask();
            masks.pop_back();
            continue;
        }
        const bool shapesMask = step.kind == Step::Kind::BeginMask;
        if (shapesMask) batch.BeginMask();
        // A mask's shape is drawn with full alpha, so a fading group fades the contents and not
        // the hole.
        const float alpha = step.above.group < 0 || shapesMask ? 1 : alphas[step.above.group];
        Graphic* graphic = step.graphic.Get();
        const auto hides = [graphic](const Graphic* mask) { return CutsAllOf(mask, *graphic); };
        // A shape is drawn even where outer masks hide it, because what is below the mask is cut
        // by it.
        if (graphic && (shapesMask || std::ranges::none_of(masks, hides)))
            DrawGraphic(*graphic, {batch, *this, alpha, step.above.masks});
        if (!shapesMask) continue;
        batch.EndMask();
        // Pushed even if the graphic is gone, since the EndMask step pops one entry regardless.
        masks.push_back(graphic);
    }
}

// --- pointer ---------------------------------------------------------------------------------------------------

namespace {

/// Asks the object's own filters and those above it, up to the canvas that it is sorted with.
bool PassesFilters(const Graphic& graphic, glm::vec2 screenPoint, const Camera* camera)
{
    for (const SceneObject* object = &graphic.GetObject(); object; object = object->Parent()) {
        for (const auto& component : object->Components()) {
            const auto* filter = dynamic_cast<const PointerFilter*>(component.get());
            if (filter && component->IsActiveAndEnabled() && !filter->TakesPointerAt(screenPoint, camera)) return false;
        }
        // Looked at after the filters, so those on the sheet's own object are asked as well.
        const auto* canvas = object->GetComponent<Canvas>();
        if (canvas && canvas->HasOwnSorting()) break;
    }
    return true;
}

}  // namespace

std::vector<Graphic*> Canvas::HitTest(glm::vec2 screenPoint) const
{
    BringInOrder();
    const Camera* seenBy = GetCamera();
    const Ray ray = ScreenRay(screenPoint, seenBy);
    std::vector<Graphic*> hits;
    for (auto step = steps.rbegin(); step != steps.rend(); ++step) {
        Graphic* graphic = step->graphic.Get();
        if (!graphic || !step->above.takesPointer || !graphic->TakesPointer()) continue;
        // A mask that shows its graphic has two neighbouring steps for it, and it counts once. One
        // that hides its graphic has only BeginMask, which can still be hit.
        if (step->kind == Step::Kind::EndMask || (!hits.empty() && hits.back() == graphic)) continue;
        const auto point = MeetPlane(ray, graphic->GetTransform());
        if (point && graphic->GetRect().OwnRect().Contains(*point) && PassesFilters(*graphic, screenPoint, seenBy))
            hits.push_back(graphic);
    }
    return hits;
}

// --- all canvases ----------------------------------------------------------------------------------------------

void Canvases::Fit()
{
    const bool eachMayBeRoot = std::exchange(rootsMayDiffer, false);
    // Usually only the canvases that hold a saved place, the roots so far, need fitting.
    for (std::size_t i = 0; i < all.size(); ++i)
        if (eachMayBeRoot || all[i]->ownPlace) all[i]->Fit();
}

std::vector<Canvas*> Canvases::InOrder() const
{
    std::vector<Canvas*> sheets;
    for (Canvas* canvas : all)
        if (canvas->HasOwnSorting()) sheets.push_back(canvas);
    std::sort(sheets.begin(), sheets.end(), [](const Canvas* a, const Canvas* b) {
        const auto shown = [](const Canvas* canvas) {  // overlays after all cameras
            const Camera* camera = canvas->GetCamera();
            return camera ? camera->Order() : std::numeric_limits<int>::max();
        };
        if (shown(a) != shown(b)) return shown(a) < shown(b);
        if (a->sorting != b->sorting) return a->sorting < b->sorting;
        // Equal sorting falls back to the hierarchy, as within a single canvas.
        return ComesBefore(a->GetObject(), b->GetObject());
    });
    return sheets;
}

std::vector<Graphic*> Canvases::HitTest(glm::vec2 screenPoint) const
{
    std::vector<Graphic*> hits;
    const std::vector<Canvas*> sheets = InOrder();
    // Sheets are ordered bottom to top and each one's hits top to bottom, so only the sheets are
    // reversed.
    for (auto canvas = sheets.rbegin(); canvas != sheets.rend(); ++canvas) {
        const auto found = (*canvas)->HitTest(screenPoint);
        hits.insert(hits.end(), found.begin(), found.end());
    }
    return hits;
}

}  // namespace engine
