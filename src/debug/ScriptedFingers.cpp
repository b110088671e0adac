/*
 * Plays input gestures from text commands. The actions check and convert their arguments, then
 * call the one ScriptedFingers component, which Get creates on demand. Its gestures are coroutines
 * that post events to engine::Input frame by frame; Wheel posts its two at once. Commands count Y
 * from the top, the gestures from the bottom, and PointAt converts between them.
 */
#include "debug/ScriptedFingers.h"

#include <fmt/format.h>

#include "console/DebuggerSystem.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Screen.h"
#include "engine/scene/World.h"
#include "engine/tasks/Wait.h"

namespace debug {
namespace {

using Kind = engine::InputEvent::Kind;

void Post(Kind kind, glm::vec2 position, int finger = 0)
{
    engine::Input::Get().Post({.kind = kind, .id = finger, .position = position});
}

/// Two fingers, 1 and 2.
void PostPair(Kind kind, glm::vec2 middle, float distance)
{
    // Each finger lies half the distance from the middle: 100 pixels round x = 300 gives x = 250
    // and 350. The ids differ from 0, which Press uses.
    Post(kind, middle - glm::vec2(distance / 2, 0), 1);
    Post(kind, middle + glm::vec2(distance / 2, 0), 2);
}

constexpr float kTap = 0.1f;  // seconds

using Arguments = std::vector<std::string>;

float NumberAt(const Arguments& arguments, std::size_t place, float absent = 0)
{
    // An argument that is missing or no number gives the fallback.
    return place < arguments.size() ? engine::ParseFloat(arguments[place]).value_or(absent) : absent;
}

/// Two arguments, which count from the top left of the picture.
glm::vec2 PointAt(const Arguments& arguments, std::size_t place)
{
    // On a picture 1080 pixels high, a Y of 100 from the top becomes 980 from the bottom.
    return {NumberAt(arguments, place), float(engine::Screen::Height()) - NumberAt(arguments, place + 1)};
}

/// Whether these are numbers only, and enough of them; else an error says so.
bool AreNumbers(const Arguments& arguments, const char* action, std::size_t least)
{
    const auto isNumber = [](const std::string& argument) { return engine::ParseFloat(argument).has_value(); };
    if (arguments.size() >= least && std::ranges::all_of(arguments, isNumber)) return true;
    return engine::Log::Error("{} needs at least {} numbers, and nothing else", action, least), false;
}

void PressByNumbers(const Arguments& arguments)
{
    if (!AreNumbers(arguments, "press", 2)) return;
    // The target needs both its coordinates, so with four numbers the second point is ignored and
    // the finger stays where it is.
    const glm::vec2 from = PointAt(arguments, 0), to = arguments.size() > 4 ? PointAt(arguments, 3) : from;
    ScriptedFingers::Get().Press(from, to, NumberAt(arguments, 2, kTap));
}

}  // namespace

void ScriptedFingers::AddActions(engine::Actions& actions)
{
    actions.Add(
        {"press", "X Y [SECONDS [X Y]]: touches the picture there, for so long, while moving to …", &PressByNumbers});
    // The words are joined with single spaces, so a label of several words is looked up as one
    // text.
    actions.Add({"click", "TEXT: presses the control of the console's open page that has this text",
                 [](const Arguments& words) { Get().Click(fmt::format("{}", fmt::join(words, " "))); }});
    actions.Add({"spread", "X Y FROM TO [SECONDS]: two fingers round a point change their distance",
                 [](const Arguments& arguments) {
                     if (!AreNumbers(arguments, "spread", 4)) return;
                     Get().Spread(PointAt(arguments, 0), NumberAt(arguments, 2), NumberAt(arguments, 3),
                                  NumberAt(arguments, 4, 0.3f));
                 }});
    actions.Add({"wheel", "X Y STEPS: turns the wheel over a point", [](const Arguments& arguments) {
                     if (AreNumbers(arguments, "wheel", 3)) Wheel(PointAt(arguments, 0), NumberAt(arguments, 2));
                 }});
}

ScriptedFingers& ScriptedFingers::Get()
{
    static engine::Ref<ScriptedFingers> fingers;
    // Made at the first use, and again whenever the reference has become empty. The object is kept
    // across scenes, so later commands find the same one.
    if (!fingers) {
        engine::SceneObject& object = engine::SceneObject::Create("ScriptedFingers");
        engine::World::Get().KeepAcrossScenes(object);
        fingers = object.AddComponent<ScriptedFingers>();
    }
    return *fingers;
}

engine::Task<> ScriptedFingers::Press(glm::vec2 from, glm::vec2 to, float seconds)
{
    // The pointer arrives before the button goes down, so the press starts at the right place.
    Post(Kind::MouseMove, from);
    Post(Kind::MouseDown, from);
    // With no duration the loop is skipped, which also avoids dividing by zero; down and up then
    // follow without a frame between them.
    for (float passed = 0; passed < seconds;) {
        co_await engine::NextFrame();
        // Unscaled time lets the gesture go on while the game is paused or slowed.
        passed += engine::Clock::UnscaledDelta();
        // The limit of 1 ends the path exactly at the target: for 0.1 seconds in frames of 0.04
        // the shares are 0.4, 0.8 and 1, not 1.2.
        Post(Kind::MouseMove, glm::mix(from, to, std::min(passed / seconds, 1.0f)));
    }
    Post(Kind::MouseUp, to);
}

engine::Task<> ScriptedFingers::Click(std::string text)
{
    const auto findGui = [] {
        const console::DebuggerSystem* host = console::DebuggerSystem::I();
        return host ? &host->GetGui() : nullptr;
    };
    if (console::Gui* gui = findGui()) gui->Reveal(text);
    co_await engine::Frames(3);  // it is scrolled there and drawn
    // Looked up afresh, since the console may have gone during these frames and the earlier
    // pointer with it.
    const console::Gui* gui = findGui();
    const console::GuiControl* control = gui ? gui->Find(text) : nullptr;
    if (!control) co_return engine::Log::Error("click: nothing on the console's page says \"{}\"", text);
    const glm::vec2 middle = gui->ToPicture(control->place.Middle());
    co_await Press(middle, middle, kTap);
}

engine::Task<> ScriptedFingers::Spread(glm::vec2 middle, float from, float to, float seconds)
{
    // Remembered so that the end restores the earlier setting, which may have been a touch device
    // already.
    const bool isTouchDevice = engine::Input::IsTouchDevice();
    engine::Input::Get().SetTouchDevice(true);
    PostPair(Kind::TouchDown, middle, from);
    for (float passed = 0; passed < seconds;) {
        co_await engine::NextFrame();
        passed += engine::Clock::UnscaledDelta();
        PostPair(Kind::TouchMove, middle, glm::mix(from, to, std::min(passed / seconds, 1.0f)));
    }
    // The fingers lift one frame apart, at the final distance, so the second is briefly alone on
    // the screen.
    Post(Kind::TouchUp, middle - glm::vec2(to / 2, 0), 1);
    co_await engine::NextFrame();
    Post(Kind::TouchUp, middle + glm::vec2(to / 2, 0), 2);
    co_await engine::Frames(3);  // until everybody has heard of the end
    engine::Input::Get().SetTouchDevice(isTouchDevice);
}

void ScriptedFingers::Wheel(glm::vec2 at, float steps)
{
    // The wheel event carries no position of its own; this move puts the pointer over the point
    // first.
    Post(Kind::MouseMove, at);
    engine::Input::Get().Post({.kind = Kind::Wheel, .wheel = {0, steps}});
}

}  // namespace debug
