/*
 * Checks buttons, toggles and sliders by sending pointer input through the stage and by calling
 * their setters. Controls are placed on the canvas, their fields filled by name as a template
 * would, and their events recorded in lists or counters. SetField writes through a pointer of the
 * given value type, so that type must be exactly the field's own; where the argument has another
 * type, the tests name it explicitly.
 */
#include "engine/ui/Button.h"
#include "engine/ui/ControlStage.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Open appends instead of assigning, so a call that came twice would show.
struct Door : Component {
    std::string opened;
    void Open(const std::string& how) { opened += how; }
    static void Describe(TypeBuilder<Door>& type) { type.Name("Test.Door").Base<Component>(); }
};

struct ButtonTest : PointerStage {
    Button& Add(const char* name, float x)
    {
        return PlacePatch(name, canvas, {x, 0}, {100, 100}).AddComponent<Button>();
    }
    int clicks = 0;
    void Count() { ++clicks; }
};

TEST_F(ButtonTest, ListenersAddUpAndMayRemoveThemselves)
{
    Button& button = Add("button", 0);
    std::vector<int> calls;
    Event<>::Listener once;
    once = [&] {
        calls.push_back(1);
        // Removal during the call must not disturb the listeners after it: the first click gives 1
        // and 2, the second only 2.
        button.onClick.Remove(once);
    };
    button.onClick.Add(once);
    button.onClick.Add([&] { calls.push_back(2); });
    Click({50, 50});
    Click({50, 50});
    EXPECT_THAT(calls, ElementsAre(1, 2, 2));
    once = nullptr;  // it holds itself

    button.SetInteractable(false);
    Click({50, 50});
    EXPECT_EQ(calls.size(), 3u);
}

TEST_F(ButtonTest, AClickMayDestroyTheButton)
{
    Button& button = Add("button", 0);
    // The second listener still hears this click although the object is gone; the next click finds
    // no button.
    button.onClick.Add([&] { button.GetObject().Destroy(); });
    button.onClick.Add([&] { ++clicks; });
    Click({50, 50});
    Click({50, 50});
    EXPECT_EQ(clicks, 1);
}

TEST_F(ButtonTest, ShowsItsStateByPictures)
{
    Button& button = Place("button", canvas, {0, 0}, {100, 100}).AddComponent<Button>();
    auto& image = button.GetObject().AddComponent<Image>();
    const auto usual = std::make_shared<Sprite>(), pressed = std::make_shared<Sprite>(),
               off = std::make_shared<Sprite>();
    image.SetSprite(usual);
    SetField(button, "pressedSprite", pressed);
    SetField(button, "disabledSprite", off);
    Press({50, 50});
    EXPECT_EQ(image.GetSprite(), pressed);
    Release({50, 50});
    EXPECT_EQ(image.GetSprite(), usual);

    button.SetInteractable(false);
    EXPECT_EQ(image.GetSprite(), off);
    const auto fresh = std::make_shared<Sprite>();
    // A picture set while the button shows its disabled one has to survive: enabling returns to
    // `fresh`, not to the `usual` remembered before.
    image.SetSprite(fresh);
    button.SetInteractable(true);
    EXPECT_EQ(image.GetSprite(), fresh);
}

TEST_F(ButtonTest, ACopyKeepsPresetCallsAndNotListeners)
{
    // Preset calls name their method by text, so it has to be registered before a click can find
    // it.
    ObjectMessages::Get().Add<&Door::Open>("Open");
    SceneObject& panel = Place("panel", canvas, {0, 0}, {500, 500});
    Button& button = PlacePatch("button", panel, {0, 0}, {100, 100}).AddComponent<Button>();
    const Ref<Door> door = SceneObject::Create("door", &panel).AddComponent<Door>();
    SetField(button.onClick, "calls", std::vector<PresetCall>{{door->GetObject(), "Open", "wide"}});
    button.onClick.Add([&] { ++clicks; });

    // The copy is the later child of the canvas and lies above the original, so it takes the next
    // click. Its preset call is turned to its own door, while the listener that counts stays
    // behind.
    SceneObject& copy = SceneObject::Copy(panel, {.parent = &canvas});
    Click({50, 50});
    EXPECT_EQ(copy.Find("door")->GetComponent<Door>()->opened, "wide");
    EXPECT_EQ(door->opened, "") << "the call of the copy goes to what lies in the copy";
    copy.Destroy();
    Click({50, 50});
    EXPECT_EQ(door->opened, "wide");
    EXPECT_EQ(clicks, 1);
}

TEST_F(ButtonTest, ATogglesChangeIsToldOnceAndItsGroupKeepsOneOn)
{
    SceneObject& tabs = Place("tabs", canvas, {0, 0}, {500, 500});
    std::vector<std::string> changes;
    std::vector<Toggle*> toggles;
    for (const char* name : {"hats", "coats"}) {
        // The number of toggles so far gives the place: "hats" covers x 0 to 100 and "coats" 100
        // to 200.
        SceneObject& object = PlacePatch(name, tabs, {100.0f * toggles.size(), 0}, {100, 100});
        auto& toggle = object.AddComponent<Toggle>();
        SetField<Ref<Graphic>>(toggle, "mark", PlacePatch("mark", object, {0, 0}, {50, 50}).GetComponent<Graphic>());
        // `name` is captured by value, since the loop variable is gone when the toggle calls.
        toggle.onChange.Add([&changes, name](bool on) { changes.push_back(name + std::string(on ? " on" : " off")); });
        toggles.push_back(&toggle);
    }
    Click({50, 50});
    Click({50, 50});
    // It is off already, so nothing is told.
    toggles[0]->SetOn(false);
    EXPECT_THAT(std::exchange(changes, {}), ElementsAre("hats on", "hats off"));

    // In a group a click on the toggle that is on changes nothing, and switching another on first
    // switches the old one off.
    for (Toggle* toggle : toggles) SetField<Ref<SceneObject>>(*toggle, "group", &tabs);
    Click({50, 50});
    Click({50, 50});
    Click({150, 50});
    EXPECT_THAT(changes, ElementsAre("hats on", "hats off", "coats on"));
    EXPECT_FALSE(toggles[0]->Mark()->GetObject().ActiveSelf());
    EXPECT_TRUE(toggles[1]->Mark()->GetObject().ActiveSelf());
}

TEST_F(ButtonTest, ASliderFollowsThePointerAndTellsOnlyNewValues)
{
    SceneObject& track = PlacePatch("volume", canvas, {100, 0}, {200, 50});
    SceneObject& handle = PlacePatch("handle", track, {0, 0}, {20, 50});
    auto& slider = track.AddComponent<Slider>();
    SetField<Ref<RectTransform>>(slider, "handle", handle.GetComponent<RectTransform>());
    // Without <float> the 10 would be written as an int over the bits of a float.
    SetField<float>(slider, "maximum", 10);
    std::vector<float> values;
    slider.onChange.Add([&](float value) { values.push_back(value); });
    // The track runs from x 100 to 300 for values 0 to 10: 200 gives 5 and 250 gives 7.5. At 900
    // the value stops at 10, even with the pointer far above the track, and 950 brings nothing
    // new.
    Press({200, 20});
    MoveTo({250, 20});
    MoveTo({900, 300});
    MoveTo({950, 300});
    Release({950, 300});
    slider.SetValue(10);
    // Held to the range this is 0, a new value, so it is told.
    slider.SetValue(-3);
    EXPECT_THAT(values, ElementsAre(5, 7.5f, 10, 0));
    EXPECT_EQ(handle.GetComponent<RectTransform>()->AnchorMin().x, 0);
}

}  // namespace
}  // namespace engine
