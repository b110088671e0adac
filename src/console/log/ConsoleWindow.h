#pragma once

#include <deque>

#include "console/IDebuggerWindow.h"
#include "console/gui/Gui.h"
#include "core/pools/ReferencePool.h"
#include "engine/base/DateTime.h"
#include "engine/base/Log.h"

namespace console {

/// A line of the log with the moment in which it came.
struct LogNode {
    engine::DateTime LogTime;
    std::int64_t LogFrameCount = 0;
    engine::LogKind LogType = engine::LogKind::Error;
    std::string LogMessage, StackTrack;

    void Clear() { *this = {}; }
    static void Describe(engine::TypeBuilder<LogNode>& type) { type.Name("Console.LogNode"); }
};

/// The last lines of the log, in colours.
class ConsoleWindow final : public IDebuggerWindow, public engine::Tracked {
public:
    ~ConsoleWindow() override;

    void Initialize(const DebuggerArguments& args) override;
    void Shutdown() override;
    void OnEnter() override;
    void OnLeave() override {}
    void OnUpdate(float elapsed, float realElapsed) override;  ///< stores the switches that have changed
    void OnDraw() override;

    /// The oldest first. With a count only so many of the last.
    void GetRecentLogs(std::vector<const LogNode*>* results) const;
    void GetRecentLogs(std::vector<const LogNode*>* results, int count) const;

    int MaxLine = 100;
    /// Follows the end of the list; then, which kinds are listed.
    bool LockScroll = true, InfoFilter = true, WarningFilter = true, ErrorFilter = true, FatalFilter = true;

private:
    struct Switch {
        const char* key;
        bool ConsoleWindow::*on;
        bool stored = true;
    };
    struct Kind {
        int count;
        bool isShown;
        glm::u8vec4 color;
    };
    engine::Log::Observer Own() { return engine::Log::Observer::To<&ConsoleWindow::ConsoleCaptureLog>(this); }
    void ConsoleCaptureLog(const engine::LogLine& line);
    Kind KindOf(engine::LogKind type) const;
    std::string Colored(const LogNode& node, const std::string& text) const;
    void DrawSwitches();
    void DrawNodes(float height);
    void DrawSelected(float height);

    std::deque<core::ReferencePool::Lent<LogNode>> m_LogNodes;
    const LogNode* m_SelectedNode = nullptr;
    glm::vec2 listScroll{0}, detailScroll{0};
    Switch switches[5] = {{"LockScroll", &ConsoleWindow::LockScroll},
                          {"InfoFilter", &ConsoleWindow::InfoFilter},
                          {"WarningFilter", &ConsoleWindow::WarningFilter},
                          {"ErrorFilter", &ConsoleWindow::ErrorFilter},
                          {"FatalFilter", &ConsoleWindow::FatalFilter}};
};

}  // namespace console
