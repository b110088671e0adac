#pragma once

#include <deque>
#include <string>
#include <unordered_set>
#include <vector>

#include "console/log/MultiKeyDictionary.h"
#include "engine/base/Log.h"

namespace console {

/// What the log page holds: each line with the state of the program as it came, and which of them are to be seen.
///
/// Texts are kept once, however often they come. Lines and samples go together, so that every line has its sample.
class ReporterLogs {
public:
    struct Log {
        int count = 1;  ///< how often it came; counted by the first of its kind
        engine::LogKind logType;
        const std::string* condition;
        const std::string* stacktrace;
        int sampleId;
    };
    struct Sample {
        float time;                ///< seconds since the start
        std::uint8_t loadedScene;  ///< place in the list of scenes; 255: none
        float memory, fps;
    };
    struct Counts {
        int logs = 0, warnings = 0, errors = 0;
        int& Of(engine::LogKind kind);
    };

    float maxSize = 20;  ///< MB; beyond that it begins anew
    bool collapse = false, showLog = true, showWarning = true, showError = true;
    std::string filterText;

    /// False if there was no more room: then all is gone, this line too.
    bool AddLog(const engine::LogLine& line, const Sample& sample);
    void ClearLogs();
    /// After a change of what is to be seen.
    void RebuildVisibleLogs();

    const std::deque<Log>& All() const { return logs; }
    const std::vector<const Log*>& Visible() const { return currentLog; }
    const std::deque<Sample>& Samples() const { return samples; }
    const Sample& SampleOf(const Log& log) const { return samples[log.sampleId]; }
    /// The line itself, or the first of its kind where they are collapsed; -1 if neither is to be seen.
    int PlaceOf(const Log& log) const;
    const Counts& Numbers() const { return collapse ? collapsedNumbers : numbers; }
    int numOfLogsError() const { return numbers.errors; }
    float TotalMemUsage() const { return logsMemUsage + graphMemUsage; }

private:
    const std::string& Intern(const std::string& text, std::size_t& added);
    bool Passes(const Log& log) const;
    /// What makes two lines one kind: nearly each has the time in front.
    static std::string_view WithoutTime(std::string_view condition);

    std::deque<Log> logs;
    std::deque<Sample> samples;
    std::vector<const Log*> collapsedLogs, currentLog;
    MultiKeyDictionary<std::string_view, std::string_view, Log*> logsDic;
    std::unordered_set<std::string> cachedString;
    Counts numbers, collapsedNumbers;
    float logsMemUsage = 0, graphMemUsage = 0;
};

}  // namespace console
