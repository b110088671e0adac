/*
 * Shows the captured log as a page with a tool bar, a list of lines and a panel below for either
 * the selected line or the samples. Each update measures frame rate and heap, then takes the lines
 * waiting in the capture and stores each with a sample of that moment. Drawing reads from that
 * store, and the collapse switch and the filters rebuild its visible part. Initialize has to come
 * before the first update, as it creates the capture. selectedLog points into the store, so
 * emptying the store has to reset it too.
 */
#include "console/log/ReporterWindow.h"

#include <fmt/format.h>

#include "engine/assets/Scenes.h"
#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/Paths.h"
#include "engine/base/Preferences.h"
#include "engine/base/Text.h"
#include "engine/device/Machine.h"
#include "engine/device/SystemServices.h"

namespace console {
namespace {

using engine::LogKind;

constexpr float kMegabyte = 1024 * 1024;
constexpr float kGraphSize = 4;  // units of the strip for a sample
// Marks a sample without a known scene and also limits the list of scenes, so that indices run
// from 0 to 254 and can't meet the marker.
constexpr std::uint8_t kNoScene = 255;
constexpr std::uint32_t kEven = 0xFF2B231E, kOdd = 0xFF3A3029, kSelected = 0xFF8A5A2C;  // ABGR

// The numeric value of the kind is the index, so the names have to follow the order of LogKind,
// and a kind added there needs an entry here.
const char* NameOf(LogKind kind)
{
    constexpr const char* kNames[] = {"Error", "Assert", "Warning", "Log", "Exception"};
    return kNames[int(kind)];
}

/// What fits into a row of the list.
std::string_view FirstLineOf(std::string_view text)
{
    constexpr std::size_t kMost = 240;
    text = text.substr(0, text.find('\n'));
    if (text.size() <= kMost) return text;
    // The limit counts bytes. If a three-byte UTF-8 character starts at byte 239, byte 240 is its
    // second, so end steps back to 239 and the character is left out whole. The result is a view
    // into the caller's text, which has to outlive it.
    std::size_t end = kMost;
    while (end > 0 && (text[end] & 0xC0) == 0x80) --end;  // never through a character
    return text.substr(0, end);
}

std::string Decimals(float value) { return fmt::format("{:.3f}", value); }

}  // namespace

void ReporterWindow::Images::Describe(engine::TypeBuilder<Images>& type)
{
    type.Name("Console.ReporterImages");
    type.Field<&Images::clearImage>("clearImage").Field<&Images::collapseImage>("collapseImage");
    type.Field<&Images::clearOnNewSceneImage>("clearOnNewSceneImage").Field<&Images::showTimeImage>("showTimeImage");
    type.Field<&Images::showSceneImage>("showSceneImage").Field<&Images::showMemoryImage>("showMemoryImage");
    type.Field<&Images::showFpsImage>("showFpsImage").Field<&Images::saveLogsImage>("saveLogsImage");
    type.Field<&Images::copyImage>("copyImage").Field<&Images::logImage>("logImage");
    type.Field<&Images::warningImage>("warningImage").Field<&Images::errorImage>("errorImage");
}

// --- preferences -----------------------------------------------------------------------------------------------

void ReporterWindow::Initialize(const DebuggerArguments&)
{
    // A second call keeps the capture with its waiting lines and doesn't overwrite the current
    // settings with the stored ones.
    if (capture) return;
    capture = std::make_unique<LogCapture>();
    ReadPreferences();
}

void ReporterWindow::ReadPreferences()
{
    const auto& stored = engine::Preferences::Get();
    // The present value is the default, so a key that was never stored leaves the setting as it
    // is. A stored 1 means on, and other numbers mean off.
    const auto read = [&](const char* key, bool& on) { on = stored.GetInt(std::string("Reporter_") + key, on) == 1; };
    currentView = ReporterView(stored.GetInt("Reporter_currentView", int(currentView)));
    read("collapse", logs.collapse);
    read("clearOnNewSceneLoaded", clearOnNewSceneLoaded);
    read("showTime", showTime);
    read("showScene", showScene);
    read("showMemory", showMemory);
    read("showFps", showFps);
    read("showGraph", showGraph);
    read("showLog", logs.showLog);
    read("showWarning", logs.showWarning);
    read("showError", logs.showError);
    logs.filterText = stored.GetText("Reporter_filterText");
    read("showClearOnNewSceneLoadedButton", showClearOnNewSceneLoadedButton);
    read("showTimeButton", showTimeButton);
    read("showSceneButton", showSceneButton);
    read("showMemButton", showMemButton);
    read("showFpsButton", showFpsButton);
    read("showSearchText", showSearchText);
    read("showCopyButton", showCopyButton);
    read("showSaveButton", showSaveButton);
}

void ReporterWindow::Shutdown()
{
    auto& stored = engine::Preferences::Get();
    const auto write = [&](const char* key, bool on) { stored.SetInt(std::string("Reporter_") + key, on); };
    stored.SetInt("Reporter_currentView", int(currentView));
    write("show", show);
    write("clearOnNewSceneLoaded", clearOnNewSceneLoaded);
    write("showTime", showTime);
    write("showScene", showScene);
    write("showMemory", showMemory);
    write("showFps", showFps);
    write("showGraph", showGraph);
    write("showLog", logs.showLog);
    write("showWarning", logs.showWarning);
    write("showError", logs.showError);
    stored.SetText("Reporter_filterText", logs.filterText);
    stored.SetFloat("Reporter_size", rowHeight);
    write("showClearOnNewSceneLoadedButton", showClearOnNewSceneLoadedButton);
    write("showTimeButton", showTimeButton);
    write("showSceneButton", showSceneButton);
    write("showMemButton", showMemButton);
    write("showFpsButton", showFpsButton);
    write("showSearchText", showSearchText);
    stored.Flush();
}

// --- every frame -----------------------------------------------------------------------------------------------

void ReporterWindow::OnEnter()
{
    engine::Log::Info("EnterReporter");
    // This affects drawing alone: OnUpdate doesn't look at it and takes in lines whether or not
    // the page is shown.
    show = true;
}

void ReporterWindow::OnUpdate(float, float)
{
    // Measuring comes first so that lines added in this update carry the latest frame rate and
    // heap size.
    MeasureFps();
    AddCaptured();
}

void ReporterWindow::AddCaptured()
{
    // What is written meanwhile belongs to it, such as the notice that there was no more room.
    for (LogCapture::Lines captured = capture->Take(); !captured.lines.empty(); captured = capture->Take()) {
        if (captured.dropped > 0)
            Add({fmt::format("{} lines before this one were dropped", captured.dropped), "", LogKind::Warning});
        for (const engine::LogLine& line : captured.lines) Add(line);
    }
}

void ReporterWindow::Add(const engine::LogLine& line)
{
    const std::size_t before = logs.Visible().size();
    // Half a row short of the end still counts as the end. With rows of 30, 20 lines and a list
    // 300 high, the content is 600 high and a scroll position from 285 on follows new lines.
    const bool showsEnd = scrollPosition.y + listHeight >= rowHeight * float(before) - rowHeight / 2;
    const ReporterLogs::Sample sample{float(engine::Clock::Real()), LoadedScene(), gcTotalMemory, fps};
    if (!logs.AddLog(line, sample)) {
        // A false result is taken to mean that the store was emptied, so the pointer into it must
        // not be kept.
        selectedLog = nullptr;
        engine::Log::Info("Memory Usage Reach{} mb So It is Cleared", engine::ToText(logs.maxSize));
    } else if (showsEnd && logs.Visible().size() > before) {
        // One more row at the end moves the view by one row, which keeps the end in sight. A line
        // that adds no visible row must not move it.
        scrollPosition.y += rowHeight;
    }
}

void ReporterWindow::MeasureFps()
{
    constexpr double kInterval = 0.25;
    constexpr int kFrames = 10;
    const double now = engine::Clock::Real();
    // After the first call a measurement needs more than 0.25 s and at least 11 frames. At 60
    // frames a second the time decides, after about 16 frames; at 20 the frames decide, after 0.55
    // s.
    const bool isDue = firstTime || (now - lastUpdate > kInterval && frames + 1 > kFrames);
    ++frames;
    if (!isDue) return;
    // The first call has no earlier time to measure from, so it only sets the starting point and
    // fps stays 0. Later, 11 frames in 0.55 s give 20.
    if (!std::exchange(firstTime, false)) fps = float(frames / (now - lastUpdate));
    gcTotalMemory = float(engine::Machine::GetHeap().used) / kMegabyte;  // too slow for every frame
    lastUpdate = now;
    frames = 0;
}

// Gives the index of the active scene in the list and appends a new name. Names are never removed,
// so indices in older samples keep their meaning after the logs are cleared.
std::uint8_t ReporterWindow::LoadedScene()
{
    const std::string& scene = engine::Scenes::Get().Active();
    if (scene.empty()) return kNoScene;
    const auto place = std::ranges::find(scenes, scene);
    if (place != scenes.end()) return std::uint8_t(place - scenes.begin());
    // With 255 names the next index would equal the marker, so further scenes are recorded as
    // unknown.
    if (scenes.size() == kNoScene) return kNoScene;
    scenes.push_back(scene);
    return std::uint8_t(scenes.size() - 1);
}

std::string ReporterWindow::SceneOf(const ReporterLogs::Sample& sample) const
{
    return sample.loadedScene == kNoScene ? "AssetBundleScene" : scenes[sample.loadedScene];
}

// --- drawing ---------------------------------------------------------------------------------------------------

void ReporterWindow::OnDrawScrollableContent()
{
    if (!show || currentView != ReporterView::Logs) return;
    DrawToolBar();
    constexpr float kListPart = 0.7f;
    const float room = Gui::Room().y - rowHeight - 3 * 4;
    DrawLogList(room * kListPart);
    showGraph ? DrawGraphPanel(room * (1 - kListPart)) : DrawDetailPanel(room * (1 - kListPart));
}

void ReporterWindow::DrawToolBar()
{
    // The fixed five are clear, collapse and the three filters, and each bool adds 0 or 1, so all
    // six optional ones make 11 cells. The sum has to match the buttons drawn below: a new button
    // needs its term here.
    const int buttons = 5 + showClearOnNewSceneLoadedButton + showTimeButton + showSceneButton + showFpsButton +
                        showCopyButton + showSaveButton;
    const auto row = Gui::Row(std::vector<float>(buttons, 0.0f));
    const auto press = [&](const std::shared_ptr<engine::Sprite>& icon, const char* tip) {
        return Gui::Button("", {.height = rowHeight * 2, .icon = icon.get(), .isStacked = true, .tip = tip});
    };
    if (press(images.clearImage, "Clear logs")) {
        logs.ClearLogs();
        selectedLog = nullptr;
    }
    // DrawSwitch flips the setting in place, so comparing it with the old value is what tells of a
    // press.
    const bool collapsed = logs.collapse;
    DrawSwitch(images.collapseImage.get(), "Collapse logs", logs.collapse);
    if (logs.collapse != collapsed) ShowSelected();
    if (showClearOnNewSceneLoadedButton)
        DrawSwitch(images.clearOnNewSceneImage.get(), "Clear logs on new scene loaded", clearOnNewSceneLoaded);
    if (showTimeButton)
        DrawSwitch(images.showTimeImage.get(), "Show Hide Time", showTime,
                   fmt::format("{:.1f}", engine::Clock::Real()));
    if (showSceneButton)
        DrawSwitch(images.showSceneImage.get(), "Show Hide Scene", showScene, engine::Scenes::Get().Active());
    if (showFpsButton) DrawSwitch(images.showFpsImage.get(), "Show Hide fps", showFps, Decimals(fps));
    const ReporterLogs::Counts& counts = logs.Numbers();
    DrawFilter(images.logImage.get(), "show or hide logs", logs.showLog, counts.logs);
    DrawFilter(images.warningImage.get(), "show or hide warnings", logs.showWarning, counts.warnings);
    DrawFilter(images.errorImage.get(), "show or hide errors", logs.showError, counts.errors);
    if (showCopyButton && press(images.copyImage, "Copy log to clipboard")) CopyLog();
    if (showSaveButton && press(images.saveLogsImage, "Save logs to device")) SaveLogs();
}

void ReporterWindow::DrawSwitch(const engine::Sprite* icon, const char* tip, bool& on, const std::string& text)
{
    if (Gui::Button(text, {.height = rowHeight * 2, .icon = icon, .isActive = on, .isStacked = true, .tip = tip}))
        on = !on;
}

void ReporterWindow::DrawFilter(const engine::Sprite* icon, const char* tip, bool& on, int count)
{
    const bool before = on;
    DrawSwitch(icon, tip, on, std::to_string(count));
    if (on != before) ShowSelected();
}

/// After another choice of lines the selected one, or the first of its kind, comes into view.
void ReporterWindow::ShowSelected()
{
    logs.RebuildVisibleLogs();
    // Without a selection, or with a negative place from PlaceOf, the list stays where it is. With
    // rows of 30, place 12 scrolls to 360.
    const int place = selectedLog ? logs.PlaceOf(*selectedLog) : -1;
    if (place >= 0) scrollPosition.y = rowHeight * float(place);
}

void ReporterWindow::DrawLogList(float height)
{
    listHeight = height;
    Gui::List(scrollPosition, height, rowHeight, int(logs.Visible().size()), [this](int place) { DrawLog(place); });
}

void ReporterWindow::DrawLog(int place)
{
    const ReporterLogs::Log& log = *logs.Visible()[place];
    const ReporterLogs::Sample& sample = logs.SampleOf(log);
    struct Column {
        std::string text;
        const engine::Sprite* icon;
    };
    std::vector<Column> columns;
    if (showTime) columns.push_back({Decimals(sample.time), images.showTimeImage.get()});
    if (showScene) columns.push_back({SceneOf(sample), images.showSceneImage.get()});
    if (showMemory) columns.push_back({Decimals(sample.memory) + " mb", images.showMemoryImage.get()});
    if (showFps) columns.push_back({Decimals(sample.fps), images.showFpsImage.get()});
    if (logs.collapse) columns.push_back({std::to_string(log.count), nullptr});

    // The first cell is the message, and the others are measured by their text. With rows of 40
    // the text size is 22, so an icon adds 28.6, and each of them gets 6 more.
    std::vector<float> widths{0};
    const float size = rowHeight * 0.55f;
    for (const Column& column : columns)
        widths.push_back(Gui::WidthOf(column.text, size) + (column.icon ? size * 1.3f : 0) + 6);
    const auto row = Gui::Row(widths, 0);
    const std::uint32_t ground = &log == selectedLog ? kSelected : place % 2 ? kOdd : kEven;
    const Gui::Look look{.height = rowHeight, .size = size, .ground = ground, .lines = 1, .isLeft = true};
    Gui::Look message = look;
    message.icon = IconOf(log.logType);
    // The pointer is kept beyond this frame and is good only as long as the store keeps the line
    // in place.
    if (Gui::Button(FirstLineOf(*log.condition), message)) selectedLog = &log;
    for (const Column& column : columns) {
        Gui::Look cell = look;
        cell.icon = column.icon;
        Gui::Label(column.text, cell);
    }
}

const engine::Sprite* ReporterWindow::IconOf(LogKind kind) const
{
    const auto& image = kind == LogKind::Log       ? images.logImage
                        : kind == LogKind::Warning ? images.warningImage
                                                   : images.errorImage;
    return image.get();
}

void ReporterWindow::DrawDetailPanel(float height)
{
    {
        // The inner block ends the scroll area before DrawSample, so the sample isn't scrolled
        // along with the text.
        const auto scroll = Gui::Scroll(scrollPosition2, height);
        if (selectedLog) {
            Gui::Label(*selectedLog->condition);
            Gui::Space(rowHeight * 0.25f);
            Gui::Label(*selectedLog->stacktrace);
        }
    }
    if (selectedLog) DrawSample(logs.SampleOf(*selectedLog));
}

void ReporterWindow::DrawSample(const ReporterLogs::Sample& sample)
{
    const auto row = Gui::Row({0, 0, 0, 0});
    const auto label = [&](const std::string& text, const std::shared_ptr<engine::Sprite>& icon) {
        Gui::Label(text, {.height = rowHeight, .size = rowHeight * 0.55f, .lines = 1, .icon = icon.get()});
    };
    label(Decimals(sample.time), images.showTimeImage);
    label(SceneOf(sample), images.showSceneImage);
    label(Decimals(sample.memory), images.showMemoryImage);
    label(Decimals(sample.fps), images.showFpsImage);
}

/// The samples side by side, though without a curve: a press chooses one, a drag moves them.
void ReporterWindow::DrawGraphPanel(float height)
{
    const auto& samples = logs.Samples();
    // The farthest scroll still fills the width: 500 samples of 4 units take 2000, so a width of
    // 800 gives 1200. If they all fit, it is 0.
    const float width = Gui::Room().x, last = std::max(kGraphSize * float(samples.size()) - width, 0.0f);
    if (graphScroll >= last - width) graphScroll += kGraphSize;  // it follows while the end is near
    graphScroll = std::clamp(graphScroll, 0.0f, last);
    // Only samples in sight count towards the extremes. Scrolled to 1200 with a width of 800,
    // these are 300 to 499.
    const int first = int(graphScroll / kGraphSize),
              end = std::min(first + int(width / kGraphSize), int(samples.size()));
    float mostFps = 0, mostMemory = 0, leastFps = 100000, leastMemory = 100000;
    for (int i = first; i < end; ++i) {
        mostFps = std::max(mostFps, samples[i].fps);
        mostMemory = std::max(mostMemory, samples[i].memory);
        leastFps = std::min(leastFps, samples[i].fps);
        leastMemory = std::min(leastMemory, samples[i].memory);
    }
    const auto extremes = [&](float memory, float fps) {
        const auto row = Gui::Row({0, 0});
        const Gui::Look look{.height = rowHeight, .size = rowHeight * 0.55f, .lines = 1};
        Gui::Look withIcon = look;
        withIcon.icon = images.showMemoryImage.get();
        Gui::Label(Decimals(memory), withIcon);
        withIcon.icon = images.showFpsImage.get();
        Gui::Label(Decimals(fps), withIcon);
    };
    extremes(mostMemory, mostFps);
    const Gui::Touch touch = Gui::Strip(std::max(height - 2 * rowHeight - 8, rowHeight), kOdd);
    // A touch at 120 units is 30 samples past the first in sight. It may lie beyond the last
    // sample, hence the clamp below.
    if (touch.isHeld) currentFrame = first + int(touch.place / kGraphSize);
    graphScroll = std::max(graphScroll - touch.moved, 0.0f);
    extremes(leastMemory, leastFps);
    // The test for emptiness has to come first: std::clamp needs an upper bound that isn't below
    // the lower one, and without samples it would be -1.
    if (!samples.empty()) DrawSample(samples[std::clamp(currentFrame, 0, int(samples.size()) - 1)]);
}

// --- copies ----------------------------------------------------------------------------------------------------

void ReporterWindow::CopyLog() const
{
    // Without a selection the notice itself replaces what was on the clipboard.
    engine::SystemServices::Get().SetClipboard(selectedLog ? *selectedLog->condition + "\n\n" + *selectedLog->stacktrace
                                                           : "No log selected");
}

void ReporterWindow::SaveLogs() const
{
    const std::string path = engine::Paths::Get().persistent + "/logs.txt";
    engine::Log::Info("Saving logs to {}", path);
    std::string text;
    // This goes through all stored lines, not just those that the filters leave visible.
    for (const ReporterLogs::Log& log : logs.All())
        text += fmt::format("{}\n{}\n{}\n", NameOf(log.logType), *log.condition, *log.stacktrace);
    if (!engine::Files::Replace(path, text)) engine::Log::Error("can't write {}", path);
}

}  // namespace console
