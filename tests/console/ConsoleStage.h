#pragma once

#include <gmock/gmock.h>

#include "console/DebuggerSystem.h"
#include "core/settings/AppSetting.h"
#include "engine/Player.h"
#include "ui/UIStage.h"

namespace console {

/// The console alone, over an empty picture.
class ConsoleStage : public testing::Test {
protected:
    /// As a scene brings it, in a version that somebody plays.
    DebuggerSystem& Open()
    {
        DebuggerSystem::isPlayed = true;
        auto& host = engine::SceneObject::Create("DebuggerSystem").AddComponent<DebuggerSystem>();
        Frames(2);
        return host;
    }
    ConsoleStage() { core::AppSetting::IsIgnoreSDK = true; }
    ~ConsoleStage() override { core::AppSetting::IsIgnoreSDK = DebuggerSystem::isPlayed = false; }

    using Kind = engine::InputEvent::Kind;
    void Frames(int count = 1, std::vector<engine::InputEvent> events = {})
    {
        for (int i = 0; i < count; ++i) player.Frame({.screen = screen, .events = std::exchange(events, {})});
    }
    static Gui& TheGui() { return DebuggerSystem::I()->GetGui(); }
    /// Units of the GUI.
    void Press(glm::vec2 at) { Frames(1, {{.kind = Kind::MouseDown, .position = TheGui().ToPicture(at)}}); }
    void MoveTo(glm::vec2 to) { Frames(1, {{.kind = Kind::MouseMove, .position = TheGui().ToPicture(to)}}); }
    void Release(glm::vec2 at) { Frames(1, {{.kind = Kind::MouseUp, .position = TheGui().ToPicture(at)}}); }
    void Click(std::string_view text)
    {
        TheGui().Reveal(std::string(text));
        Frames(2);
        const GuiControl* control = TheGui().Find(text);
        ASSERT_TRUE(control) << text;
        const glm::vec2 middle = control->place.Middle();
        Press(middle);
        Release(middle);
        Frames();
    }
    static std::vector<std::string> Texts()
    {
        std::vector<std::string> texts;
        for (const GuiControl& control : TheGui().Controls())
            texts.push_back(control.text.empty() ? control.tip : control.text);
        return texts;
    }

    ui::LogLines log;
    engine::Player player;
    glm::ivec2 screen{540, 960};
};

/// A page for tests: draws whatever it is told.
struct TestPage : ScrollableDebuggerWindowBase {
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
