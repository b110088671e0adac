/*
 * Keeps one debug page alive through the console and draws its buttons. AddFunction and SetFunName
 * reach the page through I(), which makes and registers it when there is none. When the game
 * exits, the page takes itself off the console, so the next call to I() starts with an empty one.
 */
#include "game/flow/DebugCostomControl.h"

#include "console/DebuggerSystem.h"
#include "core/messages/GlobalEventType.h"
#include "engine/base/Actions.h"
#include "engine/base/Log.h"

namespace game {
namespace {

constexpr const char *kPath = "GM", *kArgument = "1";
std::weak_ptr<DebugCostomControl> page;  // the console holds it

}  // namespace

std::shared_ptr<DebugCostomControl> DebugCostomControl::I()
{
    // `page` is weak and doesn't keep the object alive. If there is no console, the returned
    // pointer is the only owner, and the page ends with it.
    if (auto standing = page.lock()) return standing;
    const auto made = std::make_shared<DebugCostomControl>();
    page = made;
    made->listeners.Add<&DebugCostomControl::OnExitGame>(made.get(), core::GlobalEventType::ExitGame);
    if (auto* host = console::DebuggerSystem::I()) host->RegisterDebuggerWindow(kPath, made);
    return made;
}

void DebugCostomControl::OnExitGame()
{
    // The console may hold the last other reference, and unregistering gives it up. `self` keeps
    // the object alive until this method is done.
    const auto self = page.lock();
    page.reset();
    listeners.Clear();
    functions.clear();
    if (auto* host = console::DebuggerSystem::I()) host->UnregisterDebuggerWindow(kPath);
}

// Functions are told apart by callback, not by name: two buttons may share a name, but a callback
// is registered once.
auto DebugCostomControl::Find(const FunctionCallBack& callback) -> DebugCostomControlData*
{
    const auto found = std::ranges::find(functions, callback, &DebugCostomControlData::functionCallBack);
    return found == functions.end() ? nullptr : &*found;
}

void DebugCostomControl::AddFunction(std::string name, FunctionCallBack callback)
{
    const auto self = I();
    if (self->Find(callback)) return engine::Log::Error("当前已经注册过 {}", callback.Name());
    self->functions.push_back({std::move(name), std::move(callback)});
}

void DebugCostomControl::SetFunName(const FunctionCallBack& callback, std::string name)
{
    const auto self = I();
    // A callback that isn't registered is passed over silently.
    if (DebugCostomControlData* function = self->Find(callback)) function->functionName = std::move(name);
}

// --- drawing ---------------------------------------------------------------------------------------------------

void DebugCostomControl::OnDrawScrollableContent()
{
    const auto self = page.lock();  // a function may end the game
    if (functions.empty())
        console::Gui::Label("没有注册任何测试功能");
    else
        DrawFunctions();
    DrawActions();
}

void DebugCostomControl::DrawFunctions()
{
    constexpr float kHeight = 60, kSpace = 5;
    // Walks a copy, because a function may add others or end the game, which changes or clears
    // `functions` in the middle of the loop.
    for (const DebugCostomControlData& function : std::vector(functions)) {
        if (console::Gui::Button(function.functionName, kHeight)) function.functionCallBack(kArgument);
        console::Gui::Space(kSpace);
    }
}

/// What `--do` can do, with the same words.
void DebugCostomControl::DrawActions()
{
    constexpr float kHeight = 40, kWidth = 110;
    console::Gui::TextField(arguments, "arguments of the actions below");
    const engine::Actions& actions = engine::Actions::Get();
    for (const engine::Action& action : actions.All()) {
        const auto row = console::Gui::Row({kWidth, 0});
        const bool isPressed = console::Gui::Button(action.name, kHeight);
        console::Gui::Label(action.help, {.height = kHeight, .size = 14});
        // The text field serves every action: with "5 2" in it, a press runs the action's name
        // followed by " 5 2".
        if (isPressed) actions.Run(action.name + " " + arguments);
    }
}

}  // namespace game
