/*
 * Takes UIModule through opening, stacking, closing and failing windows, with templates handed out
 * by loads. Sample windows add the names of their hooks to story, and the fixture adds the OpenUI
 * and CloseUI messages to the same list, so one comparison checks the order of both. Through loads
 * a test can hold a delivery back, take a template away or see how often one is still held.
 * Loading and animations take time, so the tests let it pass with RunFor or Frames before they
 * look.
 */
#include "ui/UIStage.h"

#include "core/messages/MessageListeners.h"
#include "ui/extension/UIExtension.h"
#include "ui/view/ExtensionMethods.h"

namespace ui {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

constexpr const char *kOne = "UI/Test/One.prefab", *kTip = "UI/Test/Tip.prefab";

std::vector<std::string> story;  // what the windows went through

/// Notes its hooks. Its template lies at "UI/Test/" + its name.
template <int Number>
class Sample : public BaseUI {
public:
    // Number picks the name, so the windows register as different types: Sample<0> is Test.One and
    // Sample<3> is Test.Tip.
    static constexpr const char* kNames[] = {"Test.One", "Test.Two", "Test.Three", "Test.Tip"};
    static void Describe(engine::TypeBuilder<Sample>& type) { type.Name(kNames[Number]).template Base<BaseUI>(); }
    void Refresh() override { Note("Refresh"); }
    using BaseUI::IsDisposed;

protected:
    void InitializeComponent() override { Note("InitializeComponent"); }
    void Awake() override { Note("Awake"); }
    void OpenLater() override { Note("OpenLater"); }
    void CloseBefore() override { Note("CloseBefore"); }
    static void Note(std::string hook) { story.push_back(std::move(hook)); }
};
using One = Sample<0>;
using Two = Sample<1>;
using Three = Sample<2>;

// A window on another layer, with an animation each way and the loading display. Its opening and
// closing take time, which lets tests step in halfway.
struct Tip : Sample<3> {
    static void Describe(engine::TypeBuilder<Tip>& type) { type.Name("Test.Tip").Base<BaseUI>(); }
    Tip()
    {
        UINode = EUINode::UITip;
        OpenAnim = EUIAnim::ScaleIn;
        CloseAnim = EUIAnim::ScaleOut;
        EnableLoading = true;
    }
};

class WindowTest : public UIStage {
protected:
    WindowTest()
    {
        for (const char* name : {"One", "Two", "Three", "Tip"}) loads.AddPrefab(std::string("UI/Test/") + name);
        // The list is global, so what an earlier test left in it has to go first.
        story.clear();
        for (const auto& message : {BaseUI::OpenUI, BaseUI::CloseUI})
            listeners.Add(message, [message](BaseUI* window) {
                EXPECT_TRUE(window);
                story.emplace_back(message.name);
            });
    }

    core::MessageListeners listeners;
    UIModule& windows = UIModule::I();
    static constexpr glm::vec2 kMiddle{540, 960};
    // The shift is counted from the middle of the parent. At -250 and 250 two buttons of width 400
    // leave a gap of 100 between them, from -50 to 50.
    static void AddButton(engine::SceneObject& parent, float aside, UIExtension::Action clicked)
    {
        engine::RectTransform& place = AddRect(parent, "Button");
        place.SetSize({400, 400});
        place.SetAnchoredPosition({aside, 0});
        place.GetObject().AddComponent<engine::Image>();
        UIExtension::AddClick(&place.GetObject().AddComponent<engine::Button>(), std::move(clicked));
    }
    // Needs a loaded window with a Canvas of its own, which a Tip does not have.
    int Order(const BaseUI* window) { return window->gameObject->GetComponent<engine::Canvas>()->Order(); }
};

TEST_F(WindowTest, GoesThroughItsHooksInOrder)
{
    windows.Show<One>(5, std::string("gold"));
    RunFor(0.1f);
    EXPECT_THAT(story, ElementsAre("InitializeComponent", "Awake", "Refresh", "OpenLater", "OpenUI"));
    EXPECT_EQ(windows.GetUI<One>()->GetArg<std::string>(), "gold");
    EXPECT_EQ(windows.GetUI<One>()->GetArg<int>(0), 5);
    // Index 2 lies behind the two arguments and gives 0. Index 1 exists but holds text, so reading
    // it as a number throws.
    EXPECT_EQ(windows.GetUI<One>()->GetArg<int>(2), 0);
    EXPECT_THROW(windows.GetUI<One>()->GetArg<int>(1), std::exception);

    // A Ref turns false when its object goes, so it can still be asked after the window is closed.
    const engine::Ref<engine::SceneObject> view = windows.GetUI<One>()->gameObject;
    const engine::Ref<BaseUI> window = windows.GetUI<One>();
    EXPECT_EQ(loads.held[kOne], 1);
    story.clear();
    windows.Close<One>();
    // The module forgets the window at once; its object and its hold on the template are checked
    // after some time has passed.
    EXPECT_EQ(windows.GetUI<One>(), nullptr);
    RunFor(0.1f);
    EXPECT_THAT(story, ElementsAre("CloseBefore", "CloseUI"));
    EXPECT_FALSE(view);
    EXPECT_FALSE(window) << "its object goes too";
    EXPECT_EQ(loads.held[kOne], 0);
}

TEST_F(WindowTest, ThatIsOpeningAsTheModuleEndsDoesNotGoOn)
{
    windows.Show<Tip>();
    // Long enough to load but not to finish the opening animation, so OpenLater and OpenUI are
    // still to come when the module shuts down.
    RunFor(0.1f);
    EXPECT_THAT(story, ElementsAre("InitializeComponent", "Awake", "Refresh"));
    core::GameFrameEntry::Shutdown();
    RunFor(1);
    EXPECT_EQ(story.size(), 3u) << story.back();
}

TEST_F(WindowTest, StacksAboveTheHighest)
{
    const BaseUI *one = windows.Show<One>(), *two = windows.Show<Two>();
    RunFor(0.1f);
    const BaseUI* three = windows.Show<Three>();
    RunFor(0.1f);
    // The first window gets 10 and the next ones 3 more than the highest so far.
    EXPECT_EQ(Order(one), 10);
    EXPECT_EQ(Order(two), 13);
    EXPECT_EQ(Order(three), 16);
    EXPECT_EQ(three->gameObject->GetComponent<engine::Canvas>()->SortingLayer(), "UIWindow");

    windows.Close<Two>();
    RunFor(0.1f);
    // Order 13 is free again, yet the window goes above the highest: 16 + 3 = 19.
    two = windows.Show<Two>();
    const BaseUI* tip = windows.Show<Tip>();
    RunFor(0.1f);
    EXPECT_EQ(Order(two), 19);
    EXPECT_EQ(tip->gameObject->GetComponent<engine::Canvas>(), nullptr) << "other layers sort themselves";
    EXPECT_EQ(tip->gameObject->Parent()->Name(), "UITip");

    // This reaches across layers: the tip goes along with One and Two.
    windows.CloseAllExclude<Three>();
    EXPECT_EQ(windows.UIList().size(), 1u);
    EXPECT_TRUE(windows.GetUI<Three>());
}

TEST_F(WindowTest, ClosedWhileLoadingAndOpenedAgainIsOneWindow)
{
    // From here templates arrive only with Deliver, so Close falls into the middle of loading.
    loads.slow = true;
    RunFor(0.1f);
    int objects = 0;
    for (int round = 0; round < 20; ++round) {
        const BaseUI* first = windows.Show<Tip>();
        EXPECT_TRUE(ExtensionMethods::IsVisible(*windows.Loading()));
        windows.Close<Tip>();
        // The first window's load may still be under way here. The delivery must nevertheless
        // leave one object below UITip and one hold on the template, not two.
        EXPECT_NE(windows.Show<Tip>(), first);
        RunFor(0.1f);
        loads.Deliver();
        RunFor(1);
        EXPECT_FALSE(ExtensionMethods::IsVisible(*windows.Loading()));
        EXPECT_EQ(windows._GetUINode("UITip").ChildCount(), 1);
        EXPECT_EQ(loads.held[kTip], 1) << "the open window shows the template's pictures";

        windows.Close<Tip>();
        RunFor(1);
        EXPECT_EQ(loads.held[kTip], 0);
        const int now = engine::World::Get().ObjectCount();
        // exchange returns the count of the round before. Round 0 has none and expects the initial
        // 0; later rounds must find the same number of objects, so nothing piles up.
        EXPECT_EQ(std::exchange(objects, now), round == 0 ? 0 : now);
    }
}

TEST_F(WindowTest, AClosedWindowDoesNotOpen)
{
    windows.Show<Tip>();
    Frames(5);
    story.clear();
    windows.Close<Tip>();  // while it grows
    // Enough time for the opening to finish, had it gone on; neither OpenLater nor OpenUI may
    // follow.
    RunFor(2);
    EXPECT_THAT(story, ElementsAre("CloseBefore", "CloseUI"));
}

TEST_F(WindowTest, AMissingTemplateClosesTheWindowAndTheNextTryIsAFreshOne)
{
    // A null asset makes the load fail. The template is kept to be put back for the second try.
    const auto taken = std::exchange(loads.assets[kTip], nullptr);
    const engine::Ref<BaseUI> window = windows.Show<Tip>();
    RunFor(0.5f);
    // A single error has to name both the window and its template.
    EXPECT_THAT(log.TakeErrors(), ElementsAre(AllOf(HasSubstr("Test.Tip"), HasSubstr("UI/Test/Tip"))));
    EXPECT_FALSE(window);
    EXPECT_FALSE(windows.GetUI<Tip>());
    EXPECT_FALSE(ExtensionMethods::IsVisible(*windows.Loading()));

    loads.assets[kTip] = taken;
    windows.Show<Tip>();
    RunFor(0.5f);
    EXPECT_TRUE(windows.GetUI<Tip>()->gameObject);
}

// Throws from two hooks on the way out. It registers as Test.One, so it uses that template and is
// found under the name "One".
struct Broken : One {
    static void Describe(engine::TypeBuilder<Broken>& type) { type.Name("Test.One").Base<BaseUI>(); }
    void CloseBefore() override { throw std::runtime_error("sore"); }
    void VisibleBefore(bool visible) override
    {
        if (!visible) throw std::runtime_error("sorer");
    }
};

TEST_F(WindowTest, AHookThatThrowsDoesNotKeepItOpen)
{
    // The comma operator works from left to right, so the window is shown and loaded before its
    // object is looked up.
    const engine::Ref<engine::SceneObject> view =
        (windows.Show<Broken>(), RunFor(0.1f), windows.GetUI("One")->gameObject);
    EXPECT_TRUE(view);
    windows.CloseAll();
    RunFor(0.1f);
    EXPECT_FALSE(view);
    // One error for each hook that throws, and CloseUI is still sent after them.
    EXPECT_EQ(log.TakeErrors().size(), 2u);
    EXPECT_EQ(story.back(), "CloseUI");
}

TEST_F(WindowTest, ThatFadesAwayKeepsTheTapsToItself)
{
    int taps = 0;
    windows.Show<Tip>();
    RunFor(1);
    // This button lies behind the tip's and raises the same counter, so a tap that reaches either
    // one is noticed.
    AddButton(windows._GetUINode("UIMain"), 0, [&] { ++taps; });
    AddButton(*windows.GetUI<Tip>()->gameObject, 0, [&] { ++taps; });
    Click(kMiddle);
    EXPECT_EQ(taps, 1);
    windows.Close<Tip>();
    // While the tip shrinks, its own button no longer answers but the tip still shields the one
    // behind it, so the count stays at 1.
    Click(kMiddle);
    EXPECT_EQ(taps, 1);
    RunFor(1);
    Click(kMiddle);
    EXPECT_EQ(taps, 2) << "what lies behind can be reached again";
}

TEST_F(WindowTest, ThatIsClosedByOneFingerDoesNotHearTheOther)
{
    int taps = 0;
    windows.Show<One>();
    RunFor(0.1f);
    std::vector<engine::InputEvent> presses, releases;
    for (const int finger : {0, 1}) {
        const float aside = finger == 0 ? -250 : 250;
        AddButton(*windows.GetUI<One>()->gameObject, aside, [&] {
            ++taps;
            windows.Close<One>();
        });
        presses.push_back({.kind = Kind::TouchDown, .id = finger, .position = kMiddle + glm::vec2(aside, 0)});
        releases.push_back({.kind = Kind::TouchUp, .id = finger, .position = kMiddle + glm::vec2(aside, 0)});
    }
    Frames(1, presses);
    // Both fingers lift in the same frame. The first click closes the window, so the second must
    // find nothing to press even though its button was already held down.
    Frames(1, releases);
    EXPECT_EQ(taps, 1);
}

TEST_F(WindowTest, OpensByName)
{
    UIModule::WindowTypes().Add<One, Two>();
    EXPECT_EQ(windows.Open("Test", "Two", {engine::Value(1)}), windows.GetUI<Two>());
    // Here the window is unknown, and in the next call the first part of the name is. Both give
    // null, and together they log two errors.
    EXPECT_EQ(windows.Open("Test", "Four"), nullptr);
    EXPECT_EQ(windows.Open("Elsewhere", "Two"), nullptr);
    EXPECT_EQ(log.TakeErrors().size(), 2u);
}

TEST_F(WindowTest, CloseAllNowIsSilentAndAtOnce)
{
    windows.Show<One>();
    windows.Show<Tip>();
    RunFor(1);
    // One and the tip are open by now, so only Two is caught while it is still loading.
    loads.slow = true;
    windows.Show<Two>();
    story.clear();
    windows.CloseAllNow();
    // No time passes before these checks, so the tip cannot be waiting for its closing animation.
    EXPECT_TRUE(windows.UIList().empty());
    EXPECT_EQ(windows._GetUINode("UITip").ChildCount(), 0);
    // The template of Two arrives after its window was closed and must not bring anything back.
    loads.Deliver();
    RunFor(0.2f);
    // All three windows hear CloseBefore, the unfinished one too, but no CloseUI is sent.
    EXPECT_THAT(story, ElementsAre("CloseBefore", "CloseBefore", "CloseBefore"));
    EXPECT_EQ(windows._GetUINode("UIWindow").ChildCount(), 0);
    EXPECT_EQ(loads.held[kOne], 1);
}

}  // namespace
}  // namespace ui
