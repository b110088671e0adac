/*
 * Provides what the console's tests share: a fixture that runs the console without the game, and a
 * page that records what is done to it. A test calls Open, then moves time on with Frames, and
 * reads or clicks what the last frame has drawn. Nothing runs between the calls, so a change is
 * visible only after further frames. Touches pass through Act, which turns the GUI's units into
 * those of the picture.
 */
#pragma once

#include <gmock/gmock.h>

#include "console/DebuggerSystem.h"
#include "core/settings/AppSetting.h"
#include "engine/Finger.h"
#include "engine/LogLines.h"
#include "engine/Player.h"

namespace console {

/// The console alone, over an empty picture.
class ConsoleStage : public testing::Test, protected Finger {
protected:
    /// As a scene brings it, in a version that somebody plays.
    DebuggerSystem& Open()
    {
        // Set before the host exists, as it decides whether the console shows by itself. It is
        // static, so the destructor takes it back for the next test.
        DebuggerSystem::isPlayed = true;
        auto& host = engine::SceneObject::Create("DebuggerSystem").AddComponent<DebuggerSystem>();
        Frames(2);
        return host;
    }
    ConsoleStage() { core::AppSetting::IsIgnoreSDK = true; }
    ~ConsoleStage() override { core::AppSetting::IsIgnoreSDK = DebuggerSystem::isPlayed = false; }

    void Frames(int count = 1, std::vector<engine::InputEvent> events = {})
    {
        // The events go into the first frame alone; exchange leaves an empty list for the others,
        // so one touch isn't repeated.
        for (int i = 0; i < count; ++i) player.Frame({.screen = screen, .events = std::exchange(events, {})});
    }
    static Gui& TheGui() { return DebuggerSystem::I()->GetGui(); }
    void Click(std::string_view text)
    {
        // The control may lie outside the visible part. It is brought into view and drawn again
        // before its place is read, as the place is that of the last frame.
        TheGui().Reveal(std::string(text));
        Frames(2);
        const GuiControl* control = TheGui().Find(text);
        // Ends only this method when the text isn't there; the test that called it goes on.
        ASSERT_TRUE(control) << text;
        Finger::Click(control->place.Middle());
        Frames();
    }
    static std::vector<std::string> Texts()
    {
        std::vector<std::string> texts;
        // A control without text is known by its tip, so a list of texts has one entry for every
        // control, in the order of drawing.
        for (const GuiControl& control : TheGui().Controls())
            texts.push_back(control.text.empty() ? control.tip : control.text);
        return texts;
    }

    // Declared before the player and so destroyed after it: lines written while the player ends
    // still find it.
    LogLines log;
    engine::Player player;
    glm::ivec2 screen{540, 960};

private:
    /// In units of the GUI.
    void Act(Kind what, glm::vec2 place) override
    {
        // One frame for each step of a touch, so pressing and releasing never fall into the same
        // frame.
        Frames(1, {{.kind = what, .position = TheGui().ToPicture(place)}});
    }
};

/// A page for tests: draws whatever it is told.
struct TestPage : ScrollableDebuggerWindowBase {
    // Does nothing but note the calls when no drawing is given, which is enough for tests of the
    // order in "calls".
    explicit TestPage(std::function<void()> draw = [] {}) : draw(std::move(draw)) {}
    void Initialize(const DebuggerArguments&) override { calls.push_back("Initialize"); }
    void Shutdown() override { calls.push_back("Shutdown"); }
    void OnEnter() override { calls.push_back("OnEnter"); }
    void OnLeave() override { calls.push_back("OnLeave"); }
    void OnDrawScrollableContent() override { draw(); }
    std::function<void()> draw;
    std::vector<std::string> calls;
};

}  // namespace console
