/*
 * Stores log lines with their samples, groups repeats and keeps the list of lines to be seen.
 * AddLog interns the texts, estimates the memory used and starts from nothing once the limit is
 * passed. The other containers hold pointers or views into the lines and texts, so these must stay
 * where they are until ClearLogs drops everything together. After a change of filter or collapse,
 * RebuildVisibleLogs has to be called.
 */
#include "console/log/ReporterLogs.h"

#include <algorithm>

#include "engine/base/Text.h"

namespace console {
namespace {

constexpr float kMegabyte = 1024 * 1024;
constexpr std::size_t kSampleSize = 13, kLogSize = 12, kPointerSize = 8;

// Counts two bytes for each UTF-16 unit, so "abc" makes 6.
std::size_t SizeOf(const std::string& text) { return engine::Utf16Length(text) * 2; }

}  // namespace

int& ReporterLogs::Counts::Of(engine::LogKind kind)
{
    return kind == engine::LogKind::Log ? logs : kind == engine::LogKind::Warning ? warnings : errors;
}

// The returned reference stays good while more texts are added, since an unordered_set doesn't
// move its elements when it grows. Only a new text raises the sum.
const std::string& ReporterLogs::Intern(const std::string& text, std::size_t& added)
{
    const auto [place, isNew] = cachedString.insert(text);
    if (isNew) added += SizeOf(text) + kPointerSize;
    return *place;
}

// "[12:30:05] Ready" becomes " Ready", with its space, while "[Net] Ready" and "[]" stay whole.
// The result is a view into the argument and lives no longer than it.
std::string_view ReporterLogs::WithoutTime(std::string_view condition)
{
    const std::size_t end = condition.starts_with('[') ? condition.find(']') : std::string_view::npos;
    const bool isTime = end != std::string_view::npos && end > 1 &&
                        condition.substr(1, end - 1).find_first_not_of("0123456789:-") == std::string_view::npos;
    return isTime ? condition.substr(end + 1) : condition;
}

bool ReporterLogs::AddLog(const engine::LogLine& line, const Sample& sample)
{
    std::size_t added = kLogSize + SizeOf(line.text) + SizeOf(line.stackTrace);
    const std::string &condition = Intern(line.text, added), &stacktrace = Intern(line.stackTrace, added);
    samples.push_back(sample);
    graphMemUsage = float(samples.size() * kSampleSize) / kMegabyte;
    logsMemUsage += float(added) / kMegabyte;
    // Clearing also removes the sample just added and the texts behind both references, so nothing
    // may use them after this.
    if (TotalMemUsage() > maxSize) {
        ClearLogs();
        return false;
    }

    // Appending to a deque leaves the addresses of earlier lines valid, which the stored pointers
    // depend on. The sample was added first, so its index is the last one.
    Log& log = logs.emplace_back(Log{1, line.kind, &condition, &stacktrace, int(samples.size()) - 1});
    // The keys are views into the interned texts, not into the caller's line. A new pair of keys
    // starts with a null pointer, which marks the first of its kind.
    Log*& first = logsDic[WithoutTime(condition)][stacktrace];
    const bool isNew = !first;
    if (isNew) {
        first = &log;
        collapsedLogs.push_back(&log);
        ++collapsedNumbers.Of(line.kind);
    } else {
        ++first->count;
    }
    ++numbers.Of(line.kind);
    // While collapsed, a repeat just raises the count of the first and isn't listed again.
    if ((!collapse || isNew) && Passes(log)) currentLog.push_back(&log);
    return true;
}

void ReporterLogs::ClearLogs()
{
    // Pointers and views go before the lines and texts they refer to.
    currentLog.clear();
    collapsedLogs.clear();
    logsDic.clear();
    logs.clear();
    samples.clear();
    cachedString.clear();
    numbers = collapsedNumbers = {};
    logsMemUsage = graphMemUsage = 0;
}

bool ReporterLogs::Passes(const Log& log) const
{
    // Kinds other than Log and Warning follow showError, just as Counts::Of counts them as errors.
    const bool isShown = log.logType == engine::LogKind::Log       ? showLog
                         : log.logType == engine::LogKind::Warning ? showWarning
                                                                   : showError;
    return isShown && (filterText.empty() ||
                       engine::ToLower(*log.condition).find(engine::ToLower(filterText)) != std::string::npos);
}

void ReporterLogs::RebuildVisibleLogs()
{
    currentLog.clear();
    const auto add = [&](const Log& log) {
        if (Passes(log)) currentLog.push_back(&log);
    };
    if (collapse)
        for (const Log* log : collapsedLogs) add(*log);
    else
        for (const Log& log : logs) add(log);
}

int ReporterLogs::PlaceOf(const Log& log) const
{
    const auto place = [&](const Log* wanted) {
        const auto found = std::ranges::find(currentLog, wanted);
        return found == currentLog.end() ? -1 : int(found - currentLog.begin());
    };
    const int own = place(&log);
    // The line must be one that is held here: at throws if its kind isn't known.
    return own >= 0 ? own : place(logsDic.at(WithoutTime(*log.condition)).at(*log.stacktrace));
}

}  // namespace console
