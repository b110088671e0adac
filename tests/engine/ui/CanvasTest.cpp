/*
 * Checks how canvases size their rectangles to the screen and which graphics a pointer meets. The
 * tests build small trees of objects, change the screen, the parents or the sorting, and compare
 * sizes, positions and the names of the graphics hit. After the screen or a scaler changes,
 * Canvases::Fit has to run before the new layout can be read. Screen positions start at the lower
 * left corner, while a rectangle's local position is counted from the middle of its parent, so
 * most expected numbers are half a size plus an offset.
 */
#include "engine/ui/Canvas.h"

#include <gmock/gmock.h>

#include "engine/device/Screen.h"
#include "engine/render/SceneRenderer.h"
#include "engine/scene/World.h"
#include "engine/tasks/Wait.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Mask.h"
#include "engine/ui/RectShorthands.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// It builds no vertices, so it has an area for the pointer without drawing.
struct Panel : Graphic {
    static void Describe(TypeBuilder<Panel>& type) { type.Name("Test.Panel").Base<Graphic>(); }
    void Build(VertexList&) override {}
};

/// A screen of 100 × 200 pixels whose canvas has one unit for each pixel.
class CanvasTest : public testing::Test {
protected:
    // The screen gets its size first, because a canvas that stands alone takes it as soon as it is
    // added.
    CanvasTest()
    {
        screen.Resize({100, 200});
        root = SceneObject::Create("canvas");
        root->AddComponent<RectTransform>();
        canvas = root->AddComponent<Canvas>();
    }
    // By default the rectangle is anchored to its parent's middle: 20 × 20 at (0, 0) covers x 40
    // to 60 and y 90 to 110 of the screen.
    RectTransform& Add(const char* name, SceneObject& parent, glm::vec2 size = {20, 20}, glm::vec2 position = {0, 0})
    {
        auto& rect = SceneObject::Create(name, &parent).AddComponent<RectTransform>();
        rect.SetSize(size);
        rect.SetAnchoredPosition(position);
        return rect;
    }
    Panel& AddPanel(const char* name, SceneObject& parent, glm::vec2 size = {20, 20}, glm::vec2 position = {0, 0})
    {
        return Add(name, parent, size, position).GetObject().AddComponent<Panel>();
    }
    // Keeps the order of the hit test, topmost first.
    std::vector<std::string> HitsAt(float x, float y)
    {
        std::vector<std::string> names;
        for (const Graphic* hit : canvases.HitTest({x, y})) names.push_back(hit->Name());
        return names;
    }

    // Members are destroyed in reverse order, so the references go first and the world goes before
    // the canvases, the renderer and the screen.
    Clock clock;
    Screen screen;
    TaskLoop tasks;
    SceneRenderer renderer;
    Canvases canvases;
    World world;
    Ref<SceneObject> root;
    Ref<Canvas> canvas;
};

TEST_F(CanvasTest, EverythingFollowsTheScreen)
{
    // 100 × 200 pixels over a reference of 50 × 100 give 2 pixels per unit, so the canvas measures
    // 50 × 100 units.
    root->AddComponent<CanvasScaler>().reference = {50, 100};
    canvases.Fit();
    RectTransform& window = Add("window", *root);
    window.Fill();
    RectTransform& bar = Add("bar", window.GetObject());
    bar.SetAnchors({0, 1}, {1, 1});
    // Both corners hang on the top edge: x runs from 5 to 50 - 5, which is 40 wide, and y from -12
    // to -2. The middle lies 7 below the edge at 50, hence 43.
    bar.SetOffsets({5, -12}, {-5, -2});
    EXPECT_EQ(window.Size(), glm::vec2(50, 100));
    EXPECT_EQ(bar.Size(), glm::vec2(40, 10));
    EXPECT_EQ(glm::vec2(bar.GetTransform().LocalPosition()), glm::vec2(0, 43));

    // Now 200 / 50 gives 4 pixels per unit and the canvas is 50 × 50. The bar's middle lies 25 - 7
    // = 18 units above the centre, so at 100 + 4 × 18 = 172 pixels.
    screen.Resize({200, 200});
    canvases.Fit();
    EXPECT_EQ(window.Size(), glm::vec2(50, 50)) << "the width is matched";
    EXPECT_EQ(glm::vec2(bar.GetTransform().Position()), glm::vec2(100, 172));
    // Matching the height gives 200 / 100 = 2 pixels per unit and a canvas 100 wide; less 5 on
    // both sides, the bar is 90.
    root->GetComponent<CanvasScaler>()->match = 1;
    canvases.Fit();
    EXPECT_EQ(bar.Size(), glm::vec2(90, 10));
}

TEST_F(CanvasTest, MovingTheTransformMovesTheAnchoredPosition)
{
    RectTransform& badge = Add("badge", *root, {20, 20}, {3, 4});
    // New anchors leave the anchored position as it is, so the badge itself moves.
    badge.SetAnchors({1, 1}, {1, 1});
    EXPECT_EQ(badge.AnchoredPosition(), glm::vec2(3, 4));
    // The upper right corner lies at (50, 100) from the middle, so (40, 90) is (-10, -10) from the
    // anchor. On the larger screen the corner is at (150, 200), and the badge follows to (140,
    // 190).
    badge.GetTransform().SetLocalPosition({40, 90, 0});
    EXPECT_EQ(badge.AnchoredPosition(), glm::vec2(-10, -10));
    screen.Resize({300, 400});
    canvases.Fit();
    EXPECT_EQ(badge.AnchoredPosition(), glm::vec2(-10, -10));
    EXPECT_EQ(glm::vec2(badge.GetTransform().LocalPosition()), glm::vec2(140, 190));
}

TEST_F(CanvasTest, ACopyTakesItsPlaceInItsNewParent)
{
    RectTransform& badge = Add("badge", *root, {20, 20}, {-10, -10});
    badge.SetAnchors({1, 1}, {1, 1});
    RectTransform& small = Add("small", *root, {40, 40});
    // The anchored position is copied and the place worked out anew: the corner of a 40 × 40
    // parent lies at (20, 20), which puts the copy at (10, 10).
    SceneObject& copy = SceneObject::Copy(badge.GetObject(), {.parent = &small.GetObject()});
    EXPECT_EQ(copy.GetComponent<RectTransform>()->AnchoredPosition(), glm::vec2(-10, -10));
    EXPECT_EQ(glm::vec2(copy.transform.LocalPosition()), glm::vec2(10, 10));
}

TEST_F(CanvasTest, ACanvasInAWindowKeepsItsPlaceUntilTheWindowHasAParent)
{
    SceneObject& window = SceneObject::Create("window");
    window.AddComponent<RectTransform>().Fill();
    // The canvas covers these values while it stands alone, but they must not be lost: they count
    // again once the window has a parent with a canvas.
    RectTransform& list = Add("list", window, {30, 40}, {5, 6});
    list.GetObject().AddComponent<Canvas>();
    EXPECT_EQ(list.Size(), glm::vec2(100, 200)) << "it stands alone";
    window.SetParent(root.Get(), Keep::LocalPlace);
    EXPECT_EQ(list.Size(), glm::vec2(30, 40));
    EXPECT_EQ(list.AnchoredPosition(), glm::vec2(5, 6));
    EXPECT_EQ(list.GetTransform().LocalScale(), glm::vec3(1));
}

TEST_F(CanvasTest, ACanvasCoversTheScreenOnlyWhileNoneIsAboveIt)
{
    SceneObject& frame = SceneObject::Create("frame");
    RectTransform& list = Add("list", frame, {30, 40});
    list.GetObject().AddComponent<Canvas>();
    const auto sizeIn = [&](glm::ivec2 pixels) {
        screen.Resize(pixels);
        canvases.Fit();
        return list.Size();
    };
    EXPECT_EQ(sizeIn({100, 300}), glm::vec2(100, 300));

    // Switched off, the frame lets the canvas be added and disabled before it could ever become
    // enabled.
    frame.SetActive(false);
    Canvas& above = frame.AddComponent<Canvas>();
    above.SetEnabled(false);  // it is never enabled, and counts all the same
    frame.SetActive(true);
    EXPECT_EQ(sizeIn({100, 200}), glm::vec2(30, 40));
    Destroy(&above);
    EXPECT_EQ(sizeIn({100, 300}), glm::vec2(100, 300));
}

TEST_F(CanvasTest, TemplatesHaveShortWordsForRectangles)
{
    const auto prototype = SceneObject::CreatePrototype("badge");
    RectTransform& rect = prototype->AddComponent<RectTransform>();
    // Expands the shorthand with this key into a record and reads it into the component, as for a
    // template.
    const auto write = [&](std::string_view key, std::string_view json) {
        for (const Shorthand& shorthand : RectShorthands())
            if (shorthand.key == key) EXPECT_TRUE(ReadRecord(rect.GetType(), &rect, shorthand.expand(json))) << json;
    };
    // These are the position and then the size. With the anchor at (50, 100) the badge lies at
    // (40, 80). The anchor word moves the pivot to the same corner, so its own rectangle starts at
    // (-30, -40); Rect holds a corner and a size.
    write("rect", "[-10, -20, 30, 40]");
    write("anchor", "\"TopRight\"");
    SceneObject& badge = SceneObject::Copy(*prototype, {.parent = root.Get()});
    EXPECT_EQ(glm::vec2(badge.transform.LocalPosition()), glm::vec2(40, 80));
    EXPECT_EQ(badge.GetComponent<RectTransform>()->OwnRect(), (Rect{{-30, -40}, {30, 40}}));
    write("rect", "\"fill\"");
    EXPECT_EQ(SceneObject::Copy(*prototype, {.parent = root.Get()}).GetComponent<RectTransform>()->Size(),
              glm::vec2(100, 200));
}

TEST_F(CanvasTest, AChangeOfParentKeepsThePlaceThatIsAskedFor)
{
    RectTransform& badge = Add("badge", *root, {20, 20}, {-10, -10});
    badge.SetAnchors({1, 1}, {1, 1});
    const glm::vec3 before = badge.GetTransform().Position();
    RectTransform& window = Add("window", *root, {40, 40}, {5, 5});
    // Without a second argument the place on the screen is kept. The badge is at (90, 190) and the
    // window's corner at (75, 125), so the anchored position becomes (15, 65).
    badge.GetObject().SetParent(&window.GetObject());
    EXPECT_EQ(badge.GetTransform().Position(), before);
    EXPECT_EQ(badge.AnchoredPosition(), glm::vec2(15, 65));
    // Keep::LocalPlace holds on to the anchored position instead, so the badge moves on the
    // screen.
    badge.GetObject().SetParent(root.Get(), Keep::LocalPlace);
    EXPECT_EQ(badge.AnchoredPosition(), glm::vec2(15, 65));
}

TEST_F(CanvasTest, ThePointerMeetsWhatIsOnTopFirst)
{
    AddPanel("floor", *root, {100, 200});
    SceneObject& window = AddPanel("window", *root, {60, 60}).GetObject();
    AddPanel("button", window, {20, 20}, {20, 0});
    AddPanel("label", window, {20, 20}, {20, 0}).SetTakesPointer(false);
    AddPanel("frame", *root, {60, 60});
    // Later siblings lie above earlier ones and children above their parent. The label covers the
    // button but lets the pointer through.
    EXPECT_THAT(HitsAt(70, 100), ElementsAre("frame", "button", "window", "floor"));
    EXPECT_THAT(HitsAt(10, 10), ElementsAre("floor"));

    // Moves the window behind its sibling "frame" in the list, which takes it and its button to
    // the top.
    window.SetSiblingIndex(2);
    EXPECT_THAT(HitsAt(70, 100), ElementsAre("button", "window", "frame", "floor"));
    window.transform.SetLocalScale(glm::vec3(0));
    EXPECT_THAT(HitsAt(50, 100), ElementsAre("frame", "floor")) << "at scale 0 it takes no pointer";
    root->SetActive(false);
    EXPECT_THAT(HitsAt(50, 100), IsEmpty());
}

TEST_F(CanvasTest, CanvasesWithOwnSortingLieWhereItSays)
{
    const auto addWindow = [&](const char* name, const char* layer, int order) -> Canvas& {
        auto& window = AddPanel(name, *root).GetObject().AddComponent<Canvas>();
        window.SetOwnSorting(true);
        window.SetSortingLayer(layer);
        window.SetOrder(order);
        return window;
    };
    Canvas& second = addWindow("second", "UIWindow", 13);
    // The layer counts before the order: at -5 the popup still lies above both windows.
    addWindow("popup", "UIPopup", -5);
    addWindow("first", "UIWindow", 10);
    AddPanel("floor", *root);
    EXPECT_THAT(HitsAt(50, 100), ElementsAre("popup", "second", "first", "floor"));
    second.SetTakesPointer(false);
    EXPECT_THAT(HitsAt(50, 100), ElementsAre("popup", "first", "floor"));
    second.SetTakesPointer(true);
    // Without its own sorting the canvas goes back to its place in the tree, before "floor" and so
    // beneath it.
    second.SetOwnSorting(false);
    EXPECT_THAT(HitsAt(50, 100), ElementsAre("popup", "first", "floor", "second"));
    EXPECT_EQ(second.SortingLayer(), "Default");
}

TEST_F(CanvasTest, AMaskKeepsThePointerOutToo)
{
    SceneObject& view = AddPanel("view", *root, {40, 40}).GetObject();
    view.AddComponent<Mask>();
    // The row reaches from x 0 to 100 but the view only from 30 to 70, so at 90 the row is cut
    // off.
    AddPanel("row", view, {100, 10});
    EXPECT_THAT(HitsAt(50, 100), ElementsAre("row", "view"));
    EXPECT_THAT(HitsAt(90, 100), IsEmpty());
}

}  // namespace
}  // namespace engine
