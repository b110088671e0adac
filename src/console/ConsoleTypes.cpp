/*
 * Makes DebuggerSystem known to scene content and adds text commands for testers. The commands
 * that need the console find it through DebuggerSystem::I() and check for null, since it exists
 * only after a scene has created it; bundles and preference work without it.
 */
#include "console/ConsoleTypes.h"

#include <fmt/format.h>

#include <map>

#include "console/DebuggerSystem.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Preferences.h"
#include "engine/base/Text.h"
#include "resources/UILoads.h"

namespace console {
namespace {

using Arguments = std::vector<std::string>;
using engine::Log;

void OpenConsole(const Arguments& arguments)
{
    DebuggerSystem* host = DebuggerSystem::I();
    if (!host) return Log::Error("console: no scene has brought it yet");
    // Page names may hold spaces: Profiler/Reference Pool can come as two arguments and is joined
    // again. Without arguments the path is empty, and Open keeps the page that is selected.
    const std::string path = fmt::format("{}", fmt::join(arguments, " "));
    if (path == "off")
        host->ShowFullWindow = false;
    else if (!host->Open(path))
        Log::Error("console: there is no page \"{}\", or a release version keeps it shut", path);
}

void PrintTexts()
{
    if (!DebuggerSystem::I()) return Log::Error("texts: there is no console");
    std::string text;
    int row = 0;
    for (const GuiControl& control : DebuggerSystem::I()->GetGui().Controls()) {
        const std::string& shown = control.text.empty() ? control.tip : control.text;
        if (shown.empty()) continue;
        // The exchange stores this control's row and returns the one before, so a new row starts a
        // new line. Rows 1, 1, 2 with A, B, C give a line with A and B, then one with C. Controls
        // skipped above don't move the row.
        text += (std::exchange(row, control.row) == control.row ? "  " : "\n") + shown;
    }
    Log::Info("texts:{}", text);
}

/// What is open now and what differs from another time.
void CompareBundles(const core::DebugReport& before, const core::DebugReport& now)
{
    // Counts by name, before and now. A missing side stays 0, which looks the same as a listed
    // bundle without references, so isIn asks the reports themselves.
    std::map<std::string, std::pair<int, int>> references;
    for (const auto& bundle : before.ProviderInfos) references[bundle.BundleName].first = bundle.RefCount;
    for (const auto& bundle : now.ProviderInfos) references[bundle.BundleName].second = bundle.RefCount;
    const auto isIn = [](const core::DebugReport& report, const std::string& name) {
        return std::ranges::count(report.ProviderInfos, name, &core::DebugProviderInfo::BundleName) > 0;
    };
    int changes = 0;
    for (const auto& [name, counts] : references) {
        const bool was = isIn(before, name), is = isIn(now, name);
        // The same count both times is no change; going from 2 to 3 is reported as 3 references,
        // not 2.
        if (was && is && counts.first == counts.second) continue;
        ++changes;
        Log::Info("bundles: {} {}", name,
                  !was  ? fmt::format("is open now, with {} references", counts.second)
                  : !is ? "is closed now"
                        : fmt::format("has {} references, not {}", counts.second, counts.first));
    }
    Log::Info("bundles: {} changes since frame {}", changes, before.FrameCount);
}

void ReportBundles(const Arguments& arguments)
{
    core::DebugReport report = resources::UILoads::Get().GetDebugReport();
    std::ranges::sort(report.ProviderInfos, [](const auto& a, const auto& b) { return a.CompareTo(b) < 0; });
    for (const auto& bundle : report.ProviderInfos)
        Log::Info("bundles: {} with {} references", bundle.BundleName, bundle.RefCount);
    if (arguments.empty()) return;
    // The old report is read before Replace overwrites it, so repeated calls with one file compare
    // with the call before. If it can't be read, the comparison is left out.
    if (const auto old = engine::Files::Read(arguments[0]))
        CompareBundles(core::DebugReport::Deserialize(*old), report);
    if (!engine::Files::Replace(arguments[0], core::DebugReport::Serialize(report)))
        Log::Error("bundles: can't write {}", arguments[0]);
}

void StorePreference(const Arguments& arguments)
{
    if (arguments.size() < 2) return Log::Error("preference needs a key and a value");
    const std::string value = fmt::format("{}", fmt::join(arguments.begin() + 1, arguments.end(), " "));
    auto& preferences = engine::Preferences::Get();
    // Integers are tried first, so 2 is stored as an integer and 2.5 as a float. A number that
    // ParseInteger refuses and that has no point stays text, as words do.
    const bool isFraction = value.find('.') != std::string::npos;
    if (const auto number = engine::ParseInteger(value))
        preferences.SetInt(arguments[0], int(*number));
    else if (const auto fraction = engine::ParseFloat(value); fraction && isFraction)
        preferences.SetFloat(arguments[0], *fraction);
    else
        preferences.SetText(arguments[0], value);
}

}  // namespace

void AddConsoleContent(engine::ContentTypes& types) { types.components.Add<DebuggerSystem>(); }

void AddConsoleActions(engine::Actions& actions)
{
    actions.Add({"console", "[PATH]: opens the testers' console, at a page such as Profiler/Summary; \"off\" closes it",
                 &OpenConsole});
    actions.Add({"texts", "prints what the console shows, row by row", [](const Arguments&) { PrintTexts(); }});
    actions.Add({"bundles", "[FILE]: prints the open bundles, and what has changed since the file was written",
                 &ReportBundles});
    actions.Add({"preference", "KEY VALUE: stores a preference for the next start; 2.0 is a fraction, 2 isn't",
                 &StorePreference});
}

}  // namespace console
