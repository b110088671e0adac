/*
 * Runs a carousel through time and under the pointer, and reads back where its pages stand and
 * which dot is marked. The fixture builds the viewport, content and dots before it adds the
 * swiper, and Fill hands over the pages. A page in view stands at 0 and its neighbours 600 to
 * either side. The tests count on the speed set in the fixture, so a change to it shifts their
 * waiting times.
 */
#include "ui/lists/Swiper.h"

#include "ui/UIStage.h"

namespace ui {
namespace {

using testing::ElementsAre;

/// Pages of 600 units in a viewport of the same size.
class SwiperTest : public UIStage {
protected:
    SwiperTest()
    {
        carousel.SetSize({600, 400});
        carousel.GetObject().AddComponent<engine::Image>();
        engine::SceneObject& viewport = AddRect(carousel.GetObject(), "Viewport").GetObject();
        content = AddRect(viewport, "Content").GetObject();
        dots = AddRect(viewport, "Dots").GetObject();
        engine::SceneObject& dot = AddRect(*dots, "Dot").GetObject();
        AddRect(dot, "Empty");
        // Must stay the second child of the dot, since MarkedDot looks at child 1.
        AddRect(dot, "Mark");
        swiper = carousel.GetObject().AddComponent<Swiper>();
        swiper->sliderSpeed = 60;
    }
    void Fill(int count)
    {
        std::vector<SwiperItem*> pages;
        for (int i = 0; i < count; ++i) {
            engine::RectTransform& page = AddRect(carousel.GetObject(), "Page");
            page.SetSize({600, 400});
            pages.push_back(&page.GetObject().AddComponent<SwiperItem>());
        }
        swiper->AddAllData(pages);
    }
    // In the order of the children, not from left to right, so one page can be followed as it
    // moves around.
    std::vector<float> Places() const
    {
        std::vector<float> places;
        for (int i = 0; i < content->ChildCount(); ++i) places.push_back(content->Child(i).transform.LocalPosition().x);
        return places;
    }
    // Gives the page number of the marked dot, -1 if there is none and 99 if there are several.
    // Child 0 is the template, so page 0 has its dot at child 1.
    int MarkedDot() const
    {
        int marked = -1;
        for (int i = 1; i < dots->ChildCount(); ++i)
            if (dots->Child(i).Child(1).ActiveSelf()) marked = marked < 0 ? i - 1 : 99;
        return marked;
    }
    static constexpr glm::vec2 kMiddle{540, 960};

    engine::RectTransform& carousel = AddRect(UIModule::I()._GetUINode("UIWindow"), "Carousel");
    engine::Ref<engine::SceneObject> content, dots;
    engine::Ref<Swiper> swiper;
};

TEST_F(SwiperTest, TurnsByItselfAndRests)
{
    Fill(3);
    EXPECT_THAT(Places(), ElementsAre(0, 600, 1200));
    RunFor(3.9f);
    EXPECT_THAT(Places(), ElementsAre(0, 600, 1200));
    RunFor(1.5f);  // a page takes a second
    EXPECT_THAT(Places(), ElementsAre(-600, 0, 600));
    EXPECT_EQ(MarkedDot(), 1);
    RunFor(2);
    player.Frame({.passed = 0.7, .screen = {1080, 1920}});  // a slow frame in the middle of a turn
    RunFor(0.5f);
    // The slow frame does not carry the pages past their places. Page 2 is in view, and page 0 has
    // gone from the far left to the right, ready to come next.
    EXPECT_THAT(Places(), ElementsAre(600, -600, 0));
    RunFor(3);
    EXPECT_EQ(MarkedDot(), 0);
}

TEST_F(SwiperTest, StandsStillUnderTheMouse)
{
    Fill(2);
    MoveTo(kMiddle);
    RunFor(20);
    EXPECT_EQ(MarkedDot(), 0);
    MoveTo({0, 0});
    RunFor(5.5f);
    // Long enough for one turn only; with two pages a second turn would mark dot 0 again.
    EXPECT_EQ(MarkedDot(), 1);
}

TEST_F(SwiperTest, AFingerTakesOver)
{
    Fill(2);
    // Stops halfway through a turn, so the finger catches pages in motion.
    RunFor(4.5f);
    Press(kMiddle);
    MoveTo(kMiddle + glm::vec2(20, 0));
    // Read after the first small move, so whatever it takes to start a drag is not part of the 100
    // measured below.
    const float before = Places()[0];
    const engine::InputEvent move{.kind = Kind::MouseMove, .position = kMiddle + glm::vec2(120, 0)};
    player.Frame({.passed = 0.3, .screen = {1080, 1920}, .events = {move}});  // also in a slow frame
    EXPECT_NEAR(Places()[0], before + 100, 0.1f);
    // As long as the button is down, no turn begins, however long it takes.
    RunFor(10);
    EXPECT_NEAR(Places()[0], before + 100, 0.1f);
    MoveTo(kMiddle + glm::vec2(500, 0));
    // Two pages have to cover both sides, so one of them changes sides during the drag.
    EXPECT_LT(std::min(Places()[0], Places()[1]), 0) << "a page on the left";
    EXPECT_GT(std::max(Places()[0], Places()[1]), 0) << "and one on the right";
    Release(kMiddle + glm::vec2(500, 0));
    RunFor(1.5f);
    EXPECT_THAT(Places(), testing::Contains(0));
}

TEST_F(SwiperTest, ADragUpScrollsWhatCarriesIt)
{
    Fill(2);
    engine::RectTransform& list = AddRect(UIModule::I()._GetUINode("UIWindow"), "List");
    list.SetSize({600, 400});
    list.GetObject().AddComponent<engine::Image>();
    engine::RectTransform& column = AddRect(list.GetObject(), "Column");
    column.SetSize({600, 2000});
    list.GetObject().AddComponent<engine::ScrollView>().SetContent(&column);
    carousel.GetObject().SetParent(&column.GetObject());
    RunFor(0.1f);
    const float before = column.AnchoredPosition().y;
    Press(kMiddle);
    // Goes mostly upwards, and that settles the direction. The next move adds 100 upwards, which
    // the column follows, and 35 sideways, which the pages ignore.
    MoveTo(kMiddle + glm::vec2(5, 60));
    MoveTo(kMiddle + glm::vec2(40, 160));
    EXPECT_NEAR(column.AnchoredPosition().y, before + 100, 1);
    EXPECT_EQ(Places()[0], 0);
    Release(kMiddle + glm::vec2(40, 160));
}

TEST_F(SwiperTest, PagesCanBeRemoved)
{
    Fill(3);
    RunFor(5.5f);
    // Page 1 is the one in view after the first turn. The other two close up from 0, and the dots
    // are left with the template and two more.
    content->Child(1).GetComponent<SwiperItem>()->ClickRemove();
    EXPECT_THAT(Places(), ElementsAre(0, 600));
    EXPECT_EQ(MarkedDot(), 0);
    EXPECT_EQ(dots->ChildCount(), 3);
    // The rest moves up after a removal, so child 0 is the next page both times. With the last one
    // gone the carousel switches itself off.
    for (int i = 0; i < 2; ++i) content->Child(0).GetComponent<SwiperItem>()->ClickRemove();
    EXPECT_FALSE(carousel.GetObject().ActiveSelf());
}

}  // namespace
}  // namespace ui
