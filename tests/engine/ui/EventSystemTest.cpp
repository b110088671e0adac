/*
 * Checks which objects hear of pointer and key input, and in what order. Small components
 * implement the handler interfaces and note each call as the object's name and a word; the tests
 * place them on the canvas, send input through the stage and compare the notes. Reading the notes
 * also empties them, so an expectation covers only what happened since the last reading. Some
 * handlers destroy their object or switch the event system off in the middle of a call, to show
 * that the rest of the input is still handled in order.
 */
#include "engine/render/Camera.h"
#include "engine/ui/PointerStage.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Shared by the whole file, since the components are made without arguments and have no other way
// to the test. It outlives a test, so the fixture clears it.
std::vector<std::string> told;

void Note(const Component& component, const char* what) { told.push_back(component.Name() + " " + what); }

struct Hovered : Component, HoverHandler {
    void OnPointerEnter(const PointerEvent&) override { Note(*this, "enter"); }
    void OnPointerExit(const PointerEvent&) override { Note(*this, "exit"); }
};
struct Pressed : Component, PressHandler {
    void OnPointerDown(const PointerEvent&) override { Note(*this, "down"); }
    void OnPointerUp(const PointerEvent&) override { Note(*this, "up"); }
};
struct Clicked : Component, ClickHandler {
    void OnPointerClick(const PointerEvent&) override { Note(*this, "click"); }
};
struct Dragged : Component, DragHandler {
    void OnBeginDrag(const PointerEvent&) override { Note(*this, "begin drag"); }
    void OnDrag(const PointerEvent&) override { Note(*this, "drag"); }
    void OnEndDrag(const PointerEvent&) override { Note(*this, "end drag"); }
};
struct Receiver : Component, DropHandler {
    void OnDrop(const PointerEvent&) override { Note(*this, "drop"); }
};
// Takes three interfaces at once, so one object can show selection, arrows and submit in a single
// sequence.
struct Selectable : Component, SelectHandler, MoveHandler, SubmitHandler {
    void OnSelect(const SelectionEvent&) override { Note(*this, "select"); }
    void OnDeselect(const SelectionEvent&) override { Note(*this, "deselect"); }
    void OnMove(const MoveEvent& event) override { Note(*this, event.direction.x > 0 ? "right" : "elsewhere"); }
    void OnSubmit(const SelectionEvent&) override { Note(*this, "submit"); }
};
// Destroys its object while the press is still being handed out.
struct SuicidalOnDown : Component, PressHandler {
    void OnPointerDown(const PointerEvent&) override { GetObject().Destroy(); }
};
// Switches off the very system that is calling it.
struct SwitchesOffOnDown : Component, PressHandler {
    void OnPointerDown(const PointerEvent&) override { EventSystem::Current()->GetObject().SetActive(false); }
};

// The stage supplies the canvas, the input and the event system; this adds the notes.
struct EventSystemTest : PointerStage {
    EventSystemTest() { told.clear(); }
    static std::vector<std::string> Told() { return std::exchange(told, {}); }
    static SceneObject& AddAll(SceneObject& object)
    {
        object.AddComponent<Hovered>();
        object.AddComponent<Pressed>();
        object.AddComponent<Clicked>();
        return object;
    }
};

TEST_F(EventSystemTest, APressAndItsEndComeInOrder)
{
    SceneObject& button = AddAll(PlacePatch("button", canvas, {100, 100}, {100, 100}));
    button.AddComponent<Dragged>();
    button.AddComponent<Receiver>();
    Press({150, 150});
    EXPECT_THAT(Told(), ElementsAre("button enter", "button down"));
    // A drag begins at 10 pixels: 9 are too few, and at 160 the first drag follows its beginning
    // in the same step.
    MoveTo({159, 150});
    EXPECT_THAT(Told(), IsEmpty()) << "not yet a drag";
    MoveTo({160, 150});
    EXPECT_THAT(Told(), ElementsAre("button begin drag", "button drag"));
    // The object handles the drag itself, so its press and click survive it. The exit comes last,
    // as the pointer doesn't stay after the release.
    Release({160, 150});
    EXPECT_THAT(Told(), ElementsAre("button up", "button click", "button drop", "button end drag", "button exit"));
    Frame();
    EXPECT_THAT(Told(), IsEmpty());
}

TEST_F(EventSystemTest, HowLongAPressWasHeldDoesntDependOnFrames)
{
    struct Held : Component, PressHandler {
        void OnPointerUp(const PointerEvent& event) override { seconds = event.held; }
        float seconds = 0;
    };
    const Held& button = PlacePatch("button", canvas, {100, 100}, {100, 100}).AddComponent<Held>();
    const auto press = [](double time) {
        return InputEvent{.kind = Kind::MouseDown, .position = {150, 150}, .time = time};
    };
    const auto release = [](double time) {
        return InputEvent{.kind = Kind::MouseUp, .position = {150, 150}, .time = time};
    };
    // Both halves fall into one frame, so only the times of the events can give 0.08.
    Frame({press(7), release(7.08)});
    Frame();
    EXPECT_FLOAT_EQ(button.seconds, 0.08f);
    Frame({press(8)});
    // Many frames pass here, but the result is still 8.3 - 8 = 0.3.
    for (int frame = 0; frame < 9; ++frame) Frame();
    Frame({release(8.3)});
    EXPECT_FLOAT_EQ(button.seconds, 0.3f);
}

TEST_F(EventSystemTest, TheTopmostCoversOthersAndEachKindGoesToTheNearestUpward)
{
    AddAll(PlacePatch("under", canvas, {0, 0}, {1000, 1000}));
    SceneObject& window = PlacePatch("window", canvas, {100, 100}, {500, 500});
    window.AddComponent<Clicked>();
    SceneObject& icon = PlacePatch("icon", window, {0, 0}, {50, 50});
    icon.AddComponent<Pressed>();
    // The icon is hit. It handles the press itself, but has no click handler, so the click goes up
    // to the window.
    Click({120, 120});
    EXPECT_THAT(Told(), ElementsAre("icon down", "icon up", "window click"));

    // A disabled component no longer counts as a handler, yet the window's graphic goes on
    // catching the pointer.
    window.GetComponent<Clicked>()->SetEnabled(false);
    Click({300, 300});
    EXPECT_THAT(Told(), IsEmpty()) << "without a handler it still covers what lies under it";
}

TEST_F(EventSystemTest, AClickNeedsBothHalvesOnTheSameObject)
{
    AddAll(PlacePatch("left", canvas, {0, 0}, {100, 100}));
    AddAll(PlacePatch("right", canvas, {100, 0}, {100, 100}));
    Press({50, 50});
    // Hovering follows the pointer, but the press stays with "left": it gets the up at the
    // release, and no click comes.
    MoveTo({150, 50});
    EXPECT_THAT(Told(), ElementsAre("left enter", "left down", "left exit", "right enter"));
    Release({150, 50});
    EXPECT_THAT(Told(), ElementsAre("left up", "right exit"));
}

TEST_F(EventSystemTest, AListUnderItsButtonsTakesTheDragAndEndsTheirPress)
{
    SceneObject& list = PlacePatch("list", canvas, {0, 0}, {500, 500});
    list.AddComponent<Dragged>();
    SceneObject& button = PlacePatch("button", list, {0, 0}, {100, 100});
    button.AddComponent<Pressed>();
    button.AddComponent<Clicked>();
    Press({50, 50});
    // The 20 pixels start a drag for the list. Since another object takes it, the button gets its
    // up at once, between the beginning and the first drag, and neither a second up nor a click at
    // the release.
    MoveTo({50, 70});
    Release({50, 70});
    EXPECT_THAT(Told(), ElementsAre("button down", "list begin drag", "button up", "list drag", "list end drag"));
}

TEST_F(EventSystemTest, WhoIsDestroyedWhilePressedHearsNoMore)
{
    SceneObject& behind = AddAll(PlacePatch("behind", canvas, {0, 0}, {500, 500}));
    SceneObject& button = PlacePatch("button", behind, {0, 0}, {100, 100});
    // Added before Pressed, so it acts first, and Pressed on the same object is no longer called.
    button.AddComponent<SuicidalOnDown>();
    button.AddComponent<Pressed>();
    button.AddComponent<Clicked>();
    Click({50, 50});
    EXPECT_THAT(Told(), ElementsAre("behind enter", "behind exit")) << "what shows up under it was not pressed";
}

TEST_F(EventSystemTest, SwitchedOffItEndsPressesWithoutAClickAndHearsNothing)
{
    SceneObject& button = AddAll(PlacePatch("button", canvas, {0, 0}, {100, 100}));
    Press({50, 50});
    Told();
    // Switching off ends the press and the hover at once, but makes no click of it.
    system.GetObject().SetActive(false);
    EXPECT_EQ(EventSystem::Current(), nullptr);
    EXPECT_THAT(Told(), ElementsAre("button up", "button exit"));
    system.GetObject().SetActive(true);
    Release({50, 50});
    EXPECT_THAT(Told(), IsEmpty()) << "the press that it doesn't know";

    // Added after Pressed, so "button down" is noted before the system goes off; the release then
    // finds nothing left to do.
    button.AddComponent<SwitchesOffOnDown>();
    Click({50, 50});
    EXPECT_THAT(Told(), ElementsAre("button enter", "button down", "button up", "button exit"));
}

TEST_F(EventSystemTest, APressSelectsAndKeysGoToTheSelectedObject)
{
    PlacePatch("first", canvas, {0, 0}, {100, 100}).AddComponent<Selectable>();
    PlacePatch("second", canvas, {100, 0}, {100, 100}).AddComponent<Selectable>();
    Click({50, 50});
    Click({150, 50});
    // The old object is deselected before the new one is selected.
    EXPECT_THAT(Told(), ElementsAre("first select", "first deselect", "second select"));
    Strike(Key::Right);
    Strike(Key::Return);
    EXPECT_THAT(Told(), ElementsAre("second right", "second submit"));
    // Something inactive can't stay selected: the next key finds no target, and not even a
    // deselect is told.
    system.Selected()->SetActive(false);
    Strike(Key::Return);
    EXPECT_EQ(system.Selected(), nullptr);
    EXPECT_THAT(Told(), IsEmpty());
}

TEST_F(EventSystemTest, KeysDoNotReachWhatIsCovered)
{
    PlacePatch("button", canvas, {0, 0}, {100, 100}).AddComponent<Selectable>();
    Click({50, 50});
    // Created later, the window lies above the button and covers it.
    SceneObject& window = PlacePatch("window", canvas, {0, 0}, {500, 500});
    Told();
    Strike(Key::Return);
    Strike(Key::Right);
    EXPECT_THAT(Told(), IsEmpty());
    // The selection lasted all the while, so the button hears keys again without a new click.
    window.Destroy();
    Strike(Key::Return);
    EXPECT_THAT(Told(), ElementsAre("button submit"));
}

// Hears of presses on its collider, whatever the canvas does with the same pointer.
struct Poked : Component, ColliderHandler {
    void OnColliderPressed() override { Note(*this, "pressed"); }
    void OnColliderClicked() override { Note(*this, "clicked"); }
};

TEST_F(EventSystemTest, ACatBehindAWindowHearsOfItsClicksToo)
{
    SceneObject& eye = SceneObject::Create("camera");
    eye.SetTag("MainCamera");
    eye.AddComponent<Camera>();
    // The camera looks along z, so the cat at x 0 appears in the middle at (500, 500), behind the
    // window, and the other to its left.
    for (const float x : {-2.0f, 0.0f}) {
        SceneObject& cat = SceneObject::Create(x < 0 ? "left cat" : "cat");
        cat.transform.SetPosition({x, 0, 10});
        cat.AddComponent<BoxCollider>();
        cat.AddComponent<Poked>();
    }
    AddAll(PlacePatch("window", canvas, {400, 400}, {200, 200}));
    // For both press and release the canvas is served first and the collider afterwards.
    Click({500, 500});
    EXPECT_THAT(Told(), ElementsAre("window enter", "window down", "cat pressed", "window up", "window click",
                                    "window exit", "cat clicked"));
    Press({300, 500});
    // The release meets another cat than the press did, so neither is clicked.
    Release({500, 500});
    EXPECT_THAT(Told(), ElementsAre("left cat pressed"));
}

}  // namespace
}  // namespace engine
