/*
 * Runs the console as a scene component that owns the GUI, the page tree and the gate that decides
 * when it opens. OnCreated settles which instance stays, and Start builds the tree and may
 * activate it; OnGUI draws either a small icon or the full window. Pages registered while the
 * console is shut wait in m_PendingWindows until ActivateConsole moves them over. A selection made
 * from outside sets m_ForceEnter, so that the next drawing of the full window enters the page.
 */
#include "console/DebuggerSystem.h"

#include <fmt/format.h>

#include "console/BuiltinWindows.h"
#include "console/FreePlace.h"
#include "core/Ports.h"
#include "core/messages/GlobalEventType.h"
#include "core/settings/AppSetting.h"
#include "core/settings/GlobalData.h"
#include "engine/base/Clock.h"
#include "engine/device/Screen.h"
#include "engine/scene/World.h"
#include "sdk/ReportManager.h"
#include "sdk/SDKToolManager.h"

namespace console {
namespace {

constexpr const char* kLogPage = "游戏日志";
engine::Ref<DebuggerSystem> instance;

}  // namespace

void DebuggerSystem::Describe(engine::TypeBuilder<DebuggerSystem>& type)
{
    type.Name("Console.DebuggerSystem").Base<engine::Component>();
    type.Field<&DebuggerSystem::ShowFullWindow>("m_ShowFullWindow");
    type.Field<&DebuggerSystem::WindowScale>("m_WindowScale");
    type.Field<&DebuggerSystem::images>("images").Field<&DebuggerSystem::rowHeight>("rowHeight");
}

DebuggerSystem* DebuggerSystem::I() { return instance.Get(); }

// --- life ------------------------------------------------------------------------------------------------------

void DebuggerSystem::OnCreated()
{
    // The first instance stays. A later one removes its whole object before it has made a GUI or
    // taken the global reference.
    if (DebuggerSystem* first = I()) {
        engine::Log::Warning("场景里面有多个日志系统，删除后创建的一个");
        first->Listen();  // the last game's end has taken all listeners away
        return GetObject().Destroy();
    }
    instance = this;
    gui = std::make_unique<Gui>(*this);
    m_ConsoleWindow = std::make_shared<ReporterWindow>(images, rowHeight);
    Listen();
    engine::World::Get().KeepAcrossScenes(GetObject());
}

void DebuggerSystem::OnDestroyed()
{
    // A rejected duplicate ends here too and must leave the first one's reference alone.
    if (I() == this) instance = nullptr;
}

void DebuggerSystem::Listen()
{
    // Listen can run again on the same instance, as OnCreated shows; clearing first keeps one
    // message from arriving twice.
    listeners.Clear();
    listeners.Add<&DebuggerSystem::OnAppChangeTestMode>(this, core::GlobalEventType::AppChangeTestMode);
}

void DebuggerSystem::Start()
{
    if (I() != this) return;
    m_BuildStamp = core::AppSetting::appBuildTestApkVer;
    m_DebuggerManager = std::make_unique<DebuggerManager>();
    // Goes straight into the tree, even if the console stays shut. Being registered before
    // ActivateConsole adds the others, it gets index 0, which is selected at the start.
    m_DebuggerManager->RegisterDebuggerWindow(kLogPage, m_ConsoleWindow, {});
    ActivateConsole(isPlayed && !core::GlobalData::IsReleaseVersion());
}

void DebuggerSystem::Update()
{
    if (!ActiveWindow()) return;
    m_FpsCounter.Update(engine::Clock::UnscaledDelta());
    m_DebuggerManager->Update(engine::Clock::Delta(), engine::Clock::UnscaledDelta());
}

// --- the gate --------------------------------------------------------------------------------------------------

void DebuggerSystem::OnAppChangeTestMode(int mode)
{
    engine::Log::Info("收到消息改变APP测试模式:{}", mode);
    if (!ActiveWindow() && mode == 1) CheckGmGate();
}

engine::Task<> DebuggerSystem::CheckGmGate()
{
    const bool mayShow = co_await sdk::SDKToolManager::I().IsCanShowGM();
    // Open may have activated the console during the wait, so the state is asked again.
    if (mayShow && !ActiveWindow()) ActivateConsole(true);
}

void DebuggerSystem::ActivateConsole(bool active)
{
    if (active && core::GlobalData::IsReleaseVersion()) {
        core::Port<core::PlatformPort>::Get().ShowToast("警告！，正式包开了非正式模式");
        sdk::ReportManager::I().ReportGMToolOpen();
    }
    // The flag must be set before RegisterAllWindows: while the console is shut,
    // RegisterDebuggerWindow would put the pages back on the waiting list.
    SetActiveWindow(active);
    m_FpsCounter = FpsCounter(0.5f);
    if (ActiveWindow()) RegisterAllWindows();
}

void DebuggerSystem::SetActiveWindow(bool active)
{
    if (m_DebuggerManager) m_DebuggerManager->ActiveWindow = active;
}

bool DebuggerSystem::Open(const std::string& path)
{
    // A release version doesn't open a shut console from here, but one that is already active can
    // change pages. An empty path keeps the selected page; an unknown one returns false before the
    // full window is shown.
    if (!ActiveWindow() && core::GlobalData::IsReleaseVersion()) return false;
    if (!ActiveWindow()) ActivateConsole(true);
    if (!path.empty() && !SelectDebuggerWindow(path)) return false;
    ShowFullWindow = true;
    return true;
}

// --- pages -----------------------------------------------------------------------------------------------------

void DebuggerSystem::RegisterAllWindows()
{
    // The exchange empties the list, so a second activation doesn't register the same paths again,
    // which would throw. Waiting pages go in ahead of the built-in ones and stand before them in a
    // shared group.
    for (const auto& [path, entry] : std::exchange(m_PendingWindows, {}))
        RegisterDebuggerWindow(path, entry.debuggerWindow, entry.args);
    if (std::exchange(m_BuiltinWindowsRegistered, true)) return;
    for (BuiltinWindow& each : MakeBuiltinWindows()) RegisterDebuggerWindow(each.path, std::move(each.window));
}

void DebuggerSystem::RegisterDebuggerWindow(const std::string& path, std::shared_ptr<IDebuggerWindow> window,
                                            DebuggerArguments args)
{
    if (ActiveWindow()) return m_DebuggerManager->RegisterDebuggerWindow(path, window, args);
    m_PendingWindows.Add(path, {std::move(window), std::move(args)});
}

bool DebuggerSystem::UnregisterDebuggerWindow(const std::string& path)
{
    if (ActiveWindow()) {
        m_ForceEnter = true;  // another page may have taken its place
        return m_DebuggerManager->UnregisterDebuggerWindow(path);
    }
    constexpr std::size_t kMostPending = 100;
    m_PendingWindows.Remove(path);
    if (m_PendingWindows.size() > kMostPending) m_PendingWindows.clear();
    return false;
}

bool DebuggerSystem::SelectDebuggerWindow(const std::string& path)
{
    m_ForceEnter = true;
    return ActiveWindow() && m_DebuggerManager->SelectDebuggerWindow(path);
}

IDebuggerWindow* DebuggerSystem::GetDebuggerWindow(const std::string& path) const
{
    return ActiveWindow() ? m_DebuggerManager->GetDebuggerWindow(path) : nullptr;
}

// --- places ----------------------------------------------------------------------------------------------------

GuiRect DebuggerSystem::DefaultIconRect() const
{
    const glm::vec2 picture = gui->Size();
    const float scale = GuiScale();
    // Works the place out anew when the picture's size or the scale has changed, and otherwise
    // returns the stored one.
    if (const glm::vec3 now(picture, scale); std::exchange(iconPlaceFor, now) == now) return iconPlace;
    std::vector<GuiRect> places;
    for (const engine::Rect& each : taken ? taken() : std::vector<engine::Rect>()) {
        const glm::vec2 size = each.size / scale;
        // Scales the taken areas and turns their heights from bottom-up to top-down. With a
        // picture 600 high and scale 2, an area 80 high that starts at 100 becomes 40 high, at 600
        // - 50 - 40 = 510.
        places.push_back({each.min.x / scale, picture.y - each.min.y / scale - size.y, size.x, size.y});
    }
    return iconPlace = NearestFreePlace({10, 0.25f * picture.y, 100, 100}, places, picture);
}

GuiRect DebuggerSystem::DefaultWindowRect() const
{
    return {0, 0, float(engine::Screen::Width()), float(engine::Screen::Height())};
}

void DebuggerSystem::KeepClear(Places places)
{
    taken = std::move(places);
    // The stored place was found for the old areas; clearing its key makes DefaultIconRect search
    // again.
    iconPlaceFor = {};
}

void DebuggerSystem::MoveIcon(glm::vec2 place)
{
    IconRect = {place.x, place.y, 100, 100};
    // Keeps OnGUI from putting the icon back to its default place, until ResetLayout clears the
    // flag.
    isIconMoved = true;
}

void DebuggerSystem::ResetLayout()
{
    WindowScale = DefaultWindowScale;
    WindowRect = DefaultWindowRect();
    isIconMoved = false;
}

// --- the GUI pass ----------------------------------------------------------------------------------------------

void DebuggerSystem::OnGUI()
{
    if (ShowFullWindow) {
        Gui::Window("<b>游戏日志系统</b>", WindowRect, 50, [this] { DrawFullWindow(); });
        return;
    }
    if (!isIconMoved) IconRect = DefaultIconRect();
    // With |= the window is still drawn once the flag is set, where a short-circuiting || would
    // skip the call.
    isIconMoved |= Gui::Window("<b>帧率</b>", IconRect, 0.3f * IconRect.height, [this] { DrawIconWindow(); });
}

void DebuggerSystem::DrawIconWindow()
{
    Gui::Label(m_BuildStamp, {.height = 14, .size = 11, .lines = 1});
    const bool hasErrors = m_ConsoleWindow->numOfLogsError() > 0;
    const char* color = hasErrors ? "ff0000ff" : "ffffffff";
    const std::string text = fmt::format("<color=#{}><b>FPS: {:.2f}</b></color>", color, m_FpsCounter.CurrentFps());
    constexpr std::uint32_t kDark = 0xFF20140E;  // red can be read on it
    if (Gui::Button(text, {.height = 0.45f * IconRect.height, .ground = kDark})) ShowFullWindow = true;
}

void DebuggerSystem::DrawFullWindow() { DrawWindowGroup(m_DebuggerManager->DebuggerWindowRoot()); }

void DebuggerSystem::DrawWindowGroup(IDebuggerWindowGroup& group)
{
    const bool isRoot = &group == &m_DebuggerManager->DebuggerWindowRoot();
    std::vector<std::string> labels;
    for (const std::string& name : group.GetDebuggerWindowNames()) labels.push_back("<b>" + name + "</b>");
    // The root gets one more label than it has pages. With the log, Information, Profiler and
    // Other at 0 to 3, this one is index 4, which equals the window count and so hides the full
    // window below.
    if (isRoot) labels.push_back("<b>关闭</b>");
    const int chosen = Gui::Toolbar(labels, group.SelectedIndex(), ElementHeight);
    if (chosen >= group.DebuggerWindowCount()) {
        ShowFullWindow = false;
        return;
    }
    // A forced pass leaves and enters even if the index is the same. The root comes first and uses
    // the flag up, but its selected group hands OnEnter down to the page, so a selection deep in
    // the tree is entered too.
    if (IDebuggerWindow* left = group.SelectedWindow(); left && (chosen != group.SelectedIndex() || m_ForceEnter)) {
        left->OnLeave();
        group.SetSelectedIndex(chosen);
        if (IDebuggerWindow* entered = group.SelectedWindow()) entered->OnEnter();
        m_ForceEnter = false;
    }
    IDebuggerWindow* selected = group.SelectedWindow();
    if (auto* inner = dynamic_cast<IDebuggerWindowGroup*>(selected)) DrawWindowGroup(*inner);
    // A page may have gone while its group was drawn.
    if (selected && selected == group.SelectedWindow()) selected->OnDraw();
}

}  // namespace console
