#include "console/pages/SettingsWindow.h"

#include <fmt/format.h>

#include "console/DebuggerSystem.h"
#include "engine/base/Log.h"
#include "engine/base/Preferences.h"
#include "engine/device/Screen.h"

namespace console {
namespace {

constexpr float kTitleWidth = 74, kRowHeight = 40, kStepWidth = 30;

struct Stored {
    const char* key;
    float value;
};

std::vector<Stored> LayoutOf(const DebuggerSystem& host)
{
    const GuiRect& window = host.WindowRect;
    return {{"Debugger.Window.X", window.x},
            {"Debugger.Window.Y", window.y},
            {"Debugger.Window.Width", window.width},
            {"Debugger.Window.Height", window.height},
            {"Debugger.Window.Scale", host.WindowScale}};
}

constexpr const char *kIconX = "Debugger.Icon.X", *kIconY = "Debugger.Icon.Y";

void Store(const char* key, float value)
{
    auto& preferences = engine::Preferences::Get();
    if (!preferences.Has(key) || preferences.GetFloat(key) != value) preferences.SetFloat(key, value);
}

/// A value between two buttons that change it by a step as long as they are held.
float DrawValue(const char* title, float value, float least, float most, float step)
{
    const auto row = Gui::Row({kTitleWidth, kStepWidth, 0, kStepWidth});
    Gui::Label(title, {.height = kRowHeight});
    if (Gui::RepeatButton("-", kRowHeight)) value -= step;
    value = Gui::Slider(value, least, most, kRowHeight);
    if (Gui::RepeatButton("+", kRowHeight)) value += step;
    return std::clamp(value, least, std::max(least, most));
}

}  // namespace

void SettingsWindow::Initialize(const DebuggerArguments&)
{
    DebuggerSystem& host = *DebuggerSystem::I();
    const auto& stored = engine::Preferences::Get();
    const GuiRect first = host.DefaultWindowRect();
    host.WindowScale = stored.GetFloat("Debugger.Window.Scale", host.WindowScale);
    host.WindowRect = {stored.GetFloat("Debugger.Window.X", first.x), stored.GetFloat("Debugger.Window.Y", first.y),
                       stored.GetFloat("Debugger.Window.Width", first.width),
                       stored.GetFloat("Debugger.Window.Height", first.height)};
    if (stored.Has(kIconX)) host.MoveIcon({stored.GetFloat(kIconX), stored.GetFloat(kIconY)});
    const GuiRect& window = host.WindowRect;
    engine::Log::Info("(x:{:.2f}, y:{:.2f}, width:{:.2f}, height:{:.2f})", window.x, window.y, window.width,
                      window.height);
}

void SettingsWindow::OnUpdate(float, float)
{
    const DebuggerSystem& host = *DebuggerSystem::I();
    if (host.IsIconMoved()) {
        Store(kIconX, host.IconRect.x);
        Store(kIconY, host.IconRect.y);
    } else {
        for (const char* key : {kIconX, kIconY}) engine::Preferences::Get().Remove(key);
    }
    for (const Stored& each : LayoutOf(host)) Store(each.key, each.value);
}

void SettingsWindow::OnDrawScrollableContent()
{
    DebuggerSystem& host = *DebuggerSystem::I();
    Gui::Label("<b>Window Settings</b>");
    const auto box = Gui::Box();
    {
        const auto row = Gui::Row({kTitleWidth, 0});
        Gui::Label("Position:");
        Gui::Label("Drag window caption to move position.");
    }
    host.WindowRect.width = DrawSize("Width:", host.WindowRect.width, float(engine::Screen::Width()) - 20);
    host.WindowRect.height = DrawSize("Height:", host.WindowRect.height, float(engine::Screen::Height()) - 20);
    DrawScale();
    if (Gui::Button("Reset Layout")) host.ResetLayout();
}

float SettingsWindow::DrawSize(const char* title, float size, float largest)
{
    return DrawValue(title, size, 100, largest, 1);
}

void SettingsWindow::DrawScale()
{
    float& scale = DebuggerSystem::I()->WindowScale;
    scale = DrawValue("Scale:", scale, 0.5f, 4, 0.01f);
    const auto row = Gui::Row(std::vector<float>(8, 0.0f));
    for (int half = 1; half <= 8; ++half)
        if (Gui::Button(fmt::format("{:.1f}x", half * 0.5f), 60)) scale = half * 0.5f;
}

}  // namespace console
