/*
 * Plays mouse, finger, wheel and key events into the stage and compares what comes out as lines of
 * text. The fixture hangs a handler on the input manager's events, and a handler does no more than
 * add a line to one shared list, so the order of the lines is the order of the reports. Take hands
 * that list over and empties it between steps. The last two tests add cameras and a model, and
 * check what a click hits and how much a camera shows.
 */
#include "engine/scene/BoxCollider.h"
#include "ui/UIStage.h"
#include "ui/input/InputManager.h"
#include "ui/input/ModelClick.h"
#include "ui/screen/CameraAdjust.h"

namespace ui {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// Notes what the input manager reports.
class InputTest : public UIStage {
protected:
    InputTest()
    {
        // The label is held as a bare pointer, which works because the callers pass string
        // literals; a temporary string would be gone before the event comes.
        const auto touch = [this](const char* what) {
            return [this, what](float x, float y) { notes.push_back(fmt::format("{} {},{}", what, x, y)); };
        };
        input.touchBegin.Add(touch("begin"));
        input.touchHold.Add(touch("hold"));
        input.touchMove.Add(touch("move"));
        input.touchEnd.Add(touch("end"));
        input.click.Add(touch("click"));
        const auto several = [this](const char* what) {
            return [this, what](int count, const auto&) { notes.push_back(fmt::format("{} of {}", what, count)); };
        };
        input.mulTouchHold.Add(several("hold"));
        input.mulTouchMove.Add(several("move"));
        input.mulTouchEnd.Add([this] { notes.emplace_back("all up"); });
        input.scale.Add([this](float step) { notes.push_back(fmt::format("scale {}", step)); });
        input.keyDown.Add([this](engine::Key) { notes.emplace_back("key down"); });
        input.keyUp.Add([this](engine::Key) { notes.emplace_back("key up"); });
        input.keyHold.Add([this](const auto& held) { notes.push_back(fmt::format("{} held", held.size())); });
    }
    // Leaves an empty list behind, so an expectation sees just what came since the previous call.
    std::vector<std::string> Take() { return std::exchange(notes, {}); }

    std::vector<std::string> notes;
    InputManager& input = InputManager::Instance();
};

TEST_F(InputTest, TheMouseClicksBeforeItsPressEnds)
{
    Press({100, 100});
    Frames();
    MoveTo({110, 100});
    Release({110, 100});
    // A release 10 units from the press still counts as a click, and the click comes before the
    // end. The release 50 units away, below, gives an end alone.
    EXPECT_THAT(Take(), ElementsAre("begin 100,100", "hold 100,100", "move 110,100", "click 110,100", "end 110,100"));
    Press({100, 100});
    Release({150, 100});
    EXPECT_THAT(Take(), ElementsAre("begin 100,100", "end 150,100")) << "too far for a click";
    Frames(1, {{.kind = Kind::Wheel, .wheel = {0, 1}}});
    EXPECT_THAT(Take(), ElementsAre("scale 1"));

    InputManager::Shutdown();
    Click({100, 100});
    EXPECT_THAT(Take(), IsEmpty());
}

TEST_F(InputTest, TwoFingersSpread)
{
    engine::Input::Get().SetTouchDevice(true);
    // The height is 0 for both fingers, so the distance between them is simply the difference of
    // their x.
    const auto finger = [&](Kind kind, int id, float x) {
        return engine::InputEvent{.kind = kind, .id = id, .position = {x, 0}};
    };
    Frames(1, {finger(Kind::TouchDown, 0, 200)});
    Frames(1, {finger(Kind::TouchDown, 1, 300)});
    // The distance grows from 300 - 200 = 100 to 350 - 150 = 200, and the step reported is 2.
    Frames(1, {finger(Kind::TouchMove, 0, 150), finger(Kind::TouchMove, 1, 350)});
    EXPECT_THAT(Take(), ElementsAre("begin 200,0", "hold of 2", "move of 2", "scale 2"));
    Frames(1, {finger(Kind::TouchUp, 1, 350)});
    Frames(1);
    Frames(1, {finger(Kind::TouchUp, 0, 150)});
    Frames(2);
    EXPECT_THAT(Take(), ElementsAre("hold 150,0", "end 150,0", "all up"));

    // The next pinch begins with one finger in motion, and has nothing to do with the last one.
    Frames(1, {finger(Kind::TouchDown, 0, 0)});
    Take();
    // The fingers are now 890 apart. Measured against the 200 at which the last pinch stood, that
    // would add a scale line, and ElementsAre allows no extra line.
    Frames(1, {finger(Kind::TouchMove, 0, 10), finger(Kind::TouchDown, 1, 900)});
    EXPECT_THAT(Take(), ElementsAre("move of 2"));
}

TEST_F(InputTest, AHeldKeyGoesDownOnce)
{
    const auto key = [](Kind kind, engine::Key key) { return engine::InputEvent{.kind = kind, .key = key}; };
    Frames(1, {key(Kind::KeyDown, engine::Key::A), key(Kind::KeyDown, engine::Key::A)});
    Frames(1, {key(Kind::KeyDown, engine::Key::B), key(Kind::KeyUp, engine::Key::A)});
    // Three presses give two "key down" lines, as the second press of A changes nothing. The held
    // count reaches 2 with B and falls to 1 when A goes up.
    EXPECT_THAT(Take(), ElementsAre("key down", "1 held", "1 held", "key down", "2 held", "key up", "1 held"));
}

TEST_F(InputTest, AModelIsNotPressedThroughAWindow)
{
    engine::SceneObject& eye = engine::SceneObject::Create("eye");
    eye.SetTag("MainCamera");
    eye.AddComponent<engine::Camera>();
    engine::SceneObject& model = engine::SceneObject::Create("cat");
    model.transform.SetPosition({0, 0, 10});
    model.AddComponent<engine::BoxCollider>();
    auto& click = model.AddComponent<ModelClick>();
    click.clickEvent.Add([this] { notes.emplace_back("meow"); });
    // Silences the fixture's own handlers, as in the first test, so that "meow" is the only line a
    // click can leave.
    InputManager::Shutdown();

    Click({540, 960});
    EXPECT_THAT(Take(), ElementsAre("meow"));
    AddRect(UIModule::I()._GetUINode("UIWindow"), "window").GetObject().AddComponent<engine::Image>();
    Frames();
    Click({540, 960});
    EXPECT_THAT(Take(), IsEmpty());
    click.needCheck = false;
    Click({540, 960});
    EXPECT_THAT(Take(), ElementsAre("meow"));
}

TEST_F(InputTest, TallScreensShowMoreOfTheScene)
{
    // 2400 / 1080 is 1.25 times 1920 / 1080, hence 8 × 1.25 = 10. The third screen is wider in
    // shape than 1080 × 1920 and keeps its 8. A pass makes a camera of its own, so no size carries
    // over.
    for (const auto& [screen, size] :
         {std::pair(glm::ivec2(1080, 2400), 10.0f), std::pair(glm::ivec2(1080, 1920), 8.0f),
          std::pair(glm::ivec2(1200, 1600), 8.0f)}) {
        engine::SceneObject& eye = engine::SceneObject::Create("eye");
        auto& camera = eye.AddComponent<engine::Camera>();
        camera.SetOrthographicSize(8);
        eye.AddComponent<CameraAdjust>();
        player.Frame({.screen = screen});
        EXPECT_FLOAT_EQ(camera.OrthographicSize(), size);
    }
}

}  // namespace
}  // namespace ui
