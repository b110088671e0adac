/*
 * Drags, flicks and wheels a long list in a small window and follows how far it has scrolled. The
 * content hangs from its top left corner, so its anchored y is 0 at the top and 1000 - 300 = 700
 * at the end, while the view's own position runs the other way, from 1 down to 0. Motion goes on
 * from frame to frame, so tests step frames until two of them show the same place.
 */
#include "engine/ui/ScrollView.h"

#include "engine/ui/Button.h"
#include "engine/ui/PointerStage.h"

namespace engine {
namespace {

/// A window of 200 × 300 onto a list of 200 × 1000.
struct ScrollViewTest : PointerStage {
    ScrollViewTest()
    {
        content.SetAnchors({0, 1}, {0, 1});
        content.SetPivot({0, 1});
        content.SetSize({200, 1000});
        content.SetAnchoredPosition({0, 0});
        view.SetContent(&content);
        view.onChange.Add([this](glm::vec2 position) { positions.push_back(position.y); });
        Frame();
        // Drops what the first frame may have told, so that tests count their own changes alone.
        positions.clear();
    }
    float Scrolled() const { return content.AnchoredPosition().y; }
    void WaitUntilItRests()
    {
        float before = 0;
        // Compares the place before the last frame with the present one. It returns at once if the
        // list stands at 0, and gives up after 1000 frames rather than hang.
        for (int i = 0; i < 1000 && std::exchange(before, Scrolled()) != Scrolled(); ++i) Frame();
    }

    SceneObject& object = PlacePatch("list", canvas, {0, 0}, {200, 300});
    ScrollView& view = object.AddComponent<ScrollView>();
    RectTransform& content = *Place("content", object, {0, 0}, {200, 1000}).GetComponent<RectTransform>();
    std::vector<float> positions;
};

TEST_F(ScrollViewTest, ItFollowsTheFingerThenCoastsAndStops)
{
    EXPECT_EQ(view.Position().y, 1);
    Press({100, 50});
    for (int y = 70; y <= 150; y += 20) MoveTo({100, y});
    // The first move, to 70, begins the drag and scrolls nothing yet: 150 - 70 = 80, not the 100
    // since the press.
    EXPECT_EQ(Scrolled(), 80) << "from where the drag began";
    Release({100, 150});
    EXPECT_GT(view.Velocity().y, 100);
    Frame();
    EXPECT_GT(Scrolled(), 80);
    WaitUntilItRests();
    EXPECT_LT(Scrolled(), 700);
    EXPECT_EQ(view.Velocity().y, 0);
    const auto told = positions.size();
    Frame();
    EXPECT_EQ(positions.size(), told) << "at rest it tells nothing";
}

TEST_F(ScrollViewTest, ATouchStopsItAndAClickStillReachesTheButton)
{
    int clicks = 0;
    SceneObject& row = PlacePatch("row", content.GetObject(), {0, 0}, {200, 1000});
    row.AddComponent<Button>().onClick.Add([&] { ++clicks; });
    Press({100, 50});
    MoveTo({100, 150});
    Release({100, 150});
    Frame();
    Click({100, 100});
    const float place = Scrolled();
    Frame();
    EXPECT_EQ(Scrolled(), place);
    // A count of 1 also shows that the first drag, which began and ended on the same button, was
    // no click.
    EXPECT_EQ(clicks, 1);
    Press({100, 100});
    MoveTo({100, 130});
    Release({100, 130});
    EXPECT_EQ(clicks, 1) << "a drag of the list is no click";
}

TEST_F(ScrollViewTest, DrawnPastItsEndItGivesWayAndSpringsBack)
{
    Press({100, 250});
    MoveTo({100, 240});
    MoveTo({100, 40});
    EXPECT_LT(Scrolled(), -50);
    // The finger goes 200 down after the drag began at 240, but the list follows less than 150 of
    // it.
    EXPECT_GT(Scrolled(), -150);
    Release({100, 40});
    WaitUntilItRests();
    EXPECT_NEAR(Scrolled(), 0, 0.1);
}

TEST_F(ScrollViewTest, PositionsCountFromTheLeftAndBelow)
{
    view.SetPosition(Axis::Vertical, 0);
    EXPECT_EQ(Scrolled(), 700);
    view.SetPosition(Axis::Vertical, 0.5f);
    EXPECT_EQ(Scrolled(), 350);
    Frame();
    // Two positions were set within one frame, and the listener hears just the last.
    EXPECT_THAT(positions, testing::ElementsAre(0.5f));
    // The wheel turns what lies below the pointer, so the mouse moves there first. One notch is
    // 100 units: 350 becomes 250, and five more stop at 0.
    Frame({{.kind = Kind::MouseMove, .position = {100, 100}}, {.kind = Kind::Wheel, .wheel = {0, 1}}});
    EXPECT_EQ(Scrolled(), 250) << "the wheel turned up";
    for (int i = 0; i < 5; ++i) Frame({{.kind = Kind::Wheel, .wheel = {0, 1}}});
    EXPECT_EQ(Scrolled(), 0);

    view.SetEnabled(false);
    Press({100, 50});
    MoveTo({100, 150});
    EXPECT_EQ(Scrolled(), 0);
}

TEST_F(ScrollViewTest, AContentThatFitsStaysAtTheTop)
{
    content.SetSize({200, 100});
    Press({100, 250});
    MoveTo({100, 150});
    Release({100, 150});
    WaitUntilItRests();
    EXPECT_NEAR(Scrolled(), 0, 0.1);
    EXPECT_EQ(view.Position().y, 1);
}

}  // namespace
}  // namespace engine
