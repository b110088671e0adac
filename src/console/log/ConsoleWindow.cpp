/*
 * Keeps the latest log lines and draws them as a list that can be filtered, with the chosen line
 * in full below. Lines arrive through a main-thread observer between Initialize and Shutdown and
 * are stored as pooled nodes, the oldest giving way beyond MaxLine. The selection is a bare
 * pointer into those nodes, so whatever removes a node must first let go of it. The switches are
 * loaded from the preferences at the start, and OnUpdate writes back those that changed.
 */
#include "console/log/ConsoleWindow.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/log/CLog.h"
#include "core/time/TimeHelper.h"
#include "engine/base/Clock.h"
#include "engine/base/Preferences.h"
#include "engine/base/Text.h"
#include "engine/device/SystemServices.h"

namespace console {
namespace {

using engine::LogKind;

constexpr float kElementHeight = 50;

// Makes "Debugger.Console.LockScroll" out of "LockScroll". Under another prefix the settings
// already stored would no longer be found.
std::string KeyOf(const char* name) { return std::string("Debugger.Console.") + name; }

}  // namespace

// The log holds a callback bound to this window, which has to go before the window does, even if
// nobody called Shutdown.
ConsoleWindow::~ConsoleWindow() { Shutdown(); }

void ConsoleWindow::Initialize(const DebuggerArguments&)
{
    engine::Log::AddMainThreadObserver(Own());
    // A missing entry counts as 1, so switches are on at first; any stored number but 1 means off.
    // The remembered value is set along with the switch, so that the next OnUpdate sees no change
    // to write.
    for (Switch& each : switches)
        each.stored = this->*each.on = engine::Preferences::Get().GetInt(KeyOf(each.key), 1) == 1;
}

void ConsoleWindow::Shutdown()
{
    engine::Log::RemoveMainThreadObserver(Own());
    // Let go before the nodes are, since it points at one of them.
    m_SelectedNode = nullptr;
    m_LogNodes.clear();
}

void ConsoleWindow::OnEnter() { engine::Log::Info("OnEnter"); }

void ConsoleWindow::OnUpdate(float, float)
{
    for (Switch& each : switches)
        if (std::exchange(each.stored, this->*each.on) != this->*each.on)
            engine::Preferences::Get().SetInt(KeyOf(each.key), this->*each.on);
}

void ConsoleWindow::ConsoleCaptureLog(const engine::LogLine& line)
{
    auto node = core::ReferencePool::Acquire<LogNode>();
    // Time and frame are those of this call, not something the line brings along.
    node->LogTime = core::TimeHelper::Now();
    node->LogFrameCount = engine::Clock::Frame();
    // Asserts are filed as errors, so that they are found when KindOf counts the nodes of kind
    // Error.
    node->LogType = line.kind == LogKind::Assert ? LogKind::Error : line.kind;
    node->LogMessage = line.text;
    node->StackTrack = line.stackTrace;
    m_LogNodes.push_back(std::move(node));
    // A loop, because MaxLine is public and may be lowered: going from 100 to 50 with a full list,
    // the next line makes 101 and 51 have to go.
    while (int(m_LogNodes.size()) > MaxLine) {
        if (m_SelectedNode == m_LogNodes.front().get()) m_SelectedNode = nullptr;
        m_LogNodes.pop_front();
    }
}

// The pointers are borrowed. They hold until the node is pushed out by newer lines or the list is
// cleared, so they shouldn't be kept across frames.
void ConsoleWindow::GetRecentLogs(std::vector<const LogNode*>* results) const
{
    if (!results) return core::CLog::Error("Results is invalid.");
    results->clear();
    for (const auto& node : m_LogNodes) results->push_back(node.get());
}

void ConsoleWindow::GetRecentLogs(std::vector<const LogNode*>* results, int count) const
{
    if (!results) return core::CLog::Error("Results is invalid.");
    if (count <= 0) return core::CLog::Error("Count is invalid.");
    GetRecentLogs(results);
    // Cuts from the front, as the oldest come first: with 10 lines and a count of 3, the first 7
    // go. A count beyond the size leaves all of them.
    if (count < int(results->size())) results->erase(results->begin(), results->end() - count);
}

// --- drawing ---------------------------------------------------------------------------------------------------

ConsoleWindow::Kind ConsoleWindow::KindOf(LogKind type) const
{
    // Walks all the kept nodes at each call.
    const int count = int(std::ranges::count(m_LogNodes, type, [](const auto& node) { return node->LogType; }));
    switch (type) {
        case LogKind::Log:
            return {count, InfoFilter, {255, 255, 255, 255}};
        case LogKind::Warning:
            return {count, WarningFilter, {255, 235, 4, 255}};
        case LogKind::Exception:
            return {count, FatalFilter, {178, 51, 51, 255}};
        default:
            return {count, ErrorFilter, {255, 0, 0, 255}};
    }
}

void ConsoleWindow::OnDraw()
{
    constexpr float kDetail = 150;
    DrawSwitches();
    // The list gets what the detail area and a gap of 8 leave over, but at least 60. A room of 600
    // gives 442; one of 200 would give 42 and so gets 60.
    DrawNodes(std::max(Gui::Room().y - kDetail - 8, 60.0f));
    DrawSelected(kDetail);
}

void ConsoleWindow::DrawSwitches()
{
    {
        // The surrounding block ends this row before the next one begins.
        const auto row = Gui::Row({100, 0, 140});
        if (Gui::Button("Clear All", kElementHeight)) {
            m_SelectedNode = nullptr;
            m_LogNodes.clear();
        }
        Gui::Space(kElementHeight);
        LockScroll = Gui::Toggle("Lock Scroll", LockScroll);
    }
    const auto row = Gui::Row({0, 0, 0});
    InfoFilter = Gui::Toggle(fmt::format("Info ({})", KindOf(LogKind::Log).count), InfoFilter);
    WarningFilter = Gui::Toggle(fmt::format("Warning ({})", KindOf(LogKind::Warning).count), WarningFilter);
    ErrorFilter = Gui::Toggle(fmt::format("Error ({})", KindOf(LogKind::Error).count), ErrorFilter);
}

void ConsoleWindow::DrawNodes(float height)
{
    constexpr float kRowHeight = 26;
    std::vector<const LogNode*> shown;
    for (const auto& node : m_LogNodes)
        if (KindOf(node->LogType).isShown) shown.push_back(node.get());
    // A line that has been filtered out can't stay selected. This comes before DrawSelected, so
    // the detail never shows a line that isn't listed.
    if (std::ranges::find(shown, m_SelectedNode) == shown.end()) m_SelectedNode = nullptr;
    // Set anew in every pass to the height of all rows, 1040 for 40 lines, so scrolling by hand
    // doesn't last while the lock is on.
    if (LockScroll) listScroll.y = kRowHeight * float(shown.size());
    Gui::List(listScroll, height, kRowHeight, int(shown.size()), [&](int place) {
        const LogNode& node = *shown[place];
        // Just the first line of the message, as rows have a fixed height. Without a line break,
        // find returns npos and substr takes the whole text.
        const std::string text = fmt::format("[{}][{}] {}", engine::ToText(node.LogTime, "HH:mm:ss.fff"),
                                             node.LogFrameCount, node.LogMessage.substr(0, node.LogMessage.find('\n')));
        const bool isSelected = &node == m_SelectedNode;
        // The same state coming back means no click. Otherwise the click selects the line, or
        // deselects it if it was selected, and the detail starts at its top again.
        if (Gui::Toggle(node.LogType == LogKind::Log ? text : Colored(node, text), isSelected) == isSelected) return;
        m_SelectedNode = isSelected ? nullptr : &node;
        detailScroll = {};
    });
}

std::string ConsoleWindow::Colored(const LogNode& node, const std::string& text) const
{
    const glm::u8vec4 color = KindOf(node.LogType).color;
    // Two hex digits for each channel: the yellow of warnings, 255, 235, 4, 255, becomes
    // #ffeb04ff.
    return fmt::format("<color=#{:02x}{:02x}{:02x}{:02x}>{}</color>", color.r, color.g, color.b, color.a, text);
}

void ConsoleWindow::DrawSelected(float height)
{
    const auto scroll = Gui::Scroll(detailScroll, height);
    // Checked after the scroll area is opened, so that it takes up its place even with nothing
    // selected.
    if (!m_SelectedNode) return;
    const LogNode& node = *m_SelectedNode;
    {
        const auto row = Gui::Row({0, 60});
        Gui::Label(Colored(node, "<b>" + node.LogMessage + "</b>"));
        if (Gui::Button("COPY")) engine::SystemServices::Get().SetClipboard(node.LogMessage + "\n\n" + node.StackTrack);
    }
    Gui::Label(node.StackTrack);
}

}  // namespace console
