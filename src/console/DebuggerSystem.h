#pragma once

#include <algorithm>
#include <memory>

#include "console/DebuggerManager.h"
#include "console/FpsCounter.h"
#include "console/gui/Gui.h"
#include "console/log/ReporterWindow.h"
#include "core/messages/MessageListeners.h"
#include "engine/base/OrderedMap.h"
#include "engine/scene/Component.h"
#include "engine/ui/RectTransform.h"

namespace console {

/// The testers' console over the running game: a small window with build and frame rate, which opens the full one with
/// its pages. One stands in a process, across scenes and games. Test versions have it from the start; a release version
/// opens it after five taps, if the platform agrees, and until then its pages wait.
class DebuggerSystem final : public engine::Component, public GuiPages {
public:
    static void Describe(engine::TypeBuilder<DebuggerSystem>& type);

    /// None before a scene has brought one.
    static DebuggerSystem* I();
    /// False where nobody is there to use it, such as a run without a window: then it waits for `Open`.
    static inline bool isPlayed = false;

    /// Pages that come while the console isn't active appear when it is, in their order.
    void RegisterDebuggerWindow(const std::string& path, std::shared_ptr<IDebuggerWindow> window,
                                DebuggerArguments args = {});
    bool UnregisterDebuggerWindow(const std::string& path);
    bool SelectDebuggerWindow(const std::string& path);
    IDebuggerWindow* GetDebuggerWindow(const std::string& path) const;

    bool ActiveWindow() const { return m_DebuggerManager && m_DebuggerManager->ActiveWindow; }
    void SetActiveWindow(bool active);
    /// What the action "console" does: opens the full window at a page. False in a release version that hasn't been
    /// opened by taps, and if there is no such page.
    bool Open(const std::string& path);

    bool ShowFullWindow = false;
    GuiRect IconRect, WindowRect;
    float WindowScale = 1;
    static constexpr float ElementHeight = 50;
    void ResetLayout();

    /// The small window's first place: free of what the game has named as its own.
    GuiRect DefaultIconRect() const;
    GuiRect DefaultWindowRect() const;
    static constexpr float DefaultWindowScale = 1;
    /// What the small window shouldn't cover at first, in pixels from the picture's bottom left. Asked whenever the
    /// picture has another size.
    using Places = engine::Callback<std::vector<engine::Rect>()>;
    void KeepClear(Places places);
    /// Whether somebody has dragged the small window to where it stands.
    bool IsIconMoved() const { return isIconMoved; }
    void MoveIcon(glm::vec2 place);

    Gui& GetGui() const { return *gui; }
    ReporterWindow& LogWindow() const { return *m_ConsoleWindow; }

    void OnCreated() override;
    void OnDestroyed() override;
    void Start() override;
    void Update() override;

    bool IsActive() const override { return Exists() && ActiveWindow(); }
    float GuiScale() const override { return std::clamp(WindowScale, 0.5f, 4.0f); }
    void OnGUI() override;

private:
    struct DebuggerWindowEntry {
        std::shared_ptr<IDebuggerWindow> debuggerWindow;
        DebuggerArguments args;
    };
    void Listen();
    void OnAppChangeTestMode(int mode);
    engine::Task<> CheckGmGate();
    void ActivateConsole(bool active);
    void RegisterAllWindows();
    void DrawIconWindow();
    void DrawFullWindow();
    void DrawWindowGroup(IDebuggerWindowGroup& group);

    ReporterWindow::Images images;
    float rowHeight = 26;

    std::unique_ptr<DebuggerManager> m_DebuggerManager;
    std::shared_ptr<ReporterWindow> m_ConsoleWindow;
    FpsCounter m_FpsCounter{0.5f};
    std::string m_BuildStamp = "0";
    bool m_BuiltinWindowsRegistered = false;
    bool m_ForceEnter = true;
    engine::OrderedMap<std::string, DebuggerWindowEntry> m_PendingWindows;

    std::unique_ptr<Gui> gui;
    Places taken;
    mutable GuiRect iconPlace;          ///< the free one that was found …
    mutable glm::vec3 iconPlaceFor{0};  ///< … for this picture and scale
    bool isIconMoved = false;
    core::MessageListeners listeners;
};

}  // namespace console
