/*
 * Declares a log page that owns the stored lines, the capture that supplies them and the settings
 * of its view. Updates fill the store and drawing reads it, so the members carry the state from
 * one frame to the next. Initialize has to precede the first OnUpdate, and Shutdown writes the
 * settings out.
 */
#pragma once

#include "console/log/LogCapture.h"
#include "console/log/ReporterLogs.h"
#include "console/pages/ScrollableDebuggerWindowBase.h"
#include "engine/assets/Sprite.h"

namespace console {

/// The first page: every line of the log, to be filtered, read, copied and saved.
class ReporterWindow final : public ScrollableDebuggerWindowBase {
public:
    struct Images {
        std::shared_ptr<engine::Sprite> clearImage, collapseImage, clearOnNewSceneImage, showTimeImage, showSceneImage,
            showMemoryImage, showFpsImage, saveLogsImage, copyImage, logImage, warningImage, errorImage;
        static void Describe(engine::TypeBuilder<Images>& type);
    };
    ReporterWindow(Images images, float rowHeight) : images(std::move(images)), rowHeight(rowHeight) {}

    void Initialize(const DebuggerArguments& args) override;
    void Shutdown() override;  ///< stores how it looks
    void OnEnter() override;
    void OnLeave() override { show = false; }
    void OnUpdate(float elapsed, float realElapsed) override;

    int numOfLogsError() const { return logs.numOfLogsError(); }
    ReporterLogs logs;

protected:
    void OnDrawScrollableContent() override;

private:
    // The numeric value goes into the preferences, so reordering these would change what a stored
    // view means. Only Logs draws anything.
    enum class ReporterView { None, Logs, Info, Snapshot, GameCustom };
    void ReadPreferences();
    void AddCaptured();
    void Add(const engine::LogLine& line);
    void MeasureFps();

    void DrawToolBar();
    void DrawSwitch(const engine::Sprite* icon, const char* tip, bool& on, const std::string& text = "");
    void DrawFilter(const engine::Sprite* icon, const char* tip, bool& on, int count);
    void ShowSelected();
    void DrawLogList(float height);
    void DrawLog(int place);
    void DrawDetailPanel(float height);
    void DrawSample(const ReporterLogs::Sample& sample);
    void DrawGraphPanel(float height);

    void CopyLog() const;
    void SaveLogs() const;
    const engine::Sprite* IconOf(engine::LogKind kind) const;
    std::string SceneOf(const ReporterLogs::Sample& sample) const;
    std::uint8_t LoadedScene();

    Images images;
    float rowHeight;
    // Null until Initialize, and OnUpdate uses it without a test.
    std::unique_ptr<LogCapture> capture;
    ReporterView currentView = ReporterView::Logs;
    bool show = false;
    bool clearOnNewSceneLoaded = false, showTime = false, showScene = false, showMemory = false, showFps = false,
         showGraph = false;
    bool showClearOnNewSceneLoadedButton = true, showTimeButton = true, showSceneButton = true, showMemButton = true,
         showFpsButton = true, showSearchText = true, showCopyButton = true, showSaveButton = true;

    // Points into logs without owning anything, and is null while no line is selected. Code that
    // clears logs has to reset it.
    const ReporterLogs::Log* selectedLog = nullptr;
    glm::vec2 scrollPosition{0}, scrollPosition2{0};
    // Set whenever the list is drawn and used by Add to tell whether the end is in view.
    float listHeight = 0;
    float graphScroll = 0;  ///< units of the sample strip that are out of sight on the left
    int currentFrame = 0;   ///< the sample that is shown

    // Samples refer to these names by index, so the list may only grow at its end, up to 255
    // names.
    std::vector<std::string> scenes;
    float gcTotalMemory = 0, fps = 0;
    int frames = 0;
    bool firstTime = true;
    double lastUpdate = 0;
};

}  // namespace console
