/*
 * Filters and formats the log lines and passes them to the engine's log. The templates in the
 * header ask Shows or IsShowLog first, then hand the joined text to one of the Print functions,
 * which add the tag, the colour markup and, except in PrintPlain, the time stamp. The switch and
 * the tag mask are the only shared state and are atomic, since lines may come from any thread.
 */
#include "core/log/CLog.h"

#include <atomic>
#include <cmath>

#include "core/time/TimeHelper.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/MainThread.h"

namespace core {
namespace {

std::atomic<bool> showLog = true;
// The mask has bits 0 to 23 set. GameTAG6, 8388608, is bit 23 and shows; AssetBundlesDetailed,
// 16777216, is bit 24 and doesn't.
std::atomic<std::uint32_t> activeTags = 0xFFFFFF;  // all but the detailed lines of the bundles

/// "[12:30:07:250-1234]"; other threads don't know the frame.
std::string Stamp()
{
    // The frame is read only on the main thread and once a clock exists. Otherwise its place stays
    // empty, as in "[12:30:07:250-]".
    const bool knowsFrame = engine::MainThread::IsCurrent() && engine::Clock::Find();
    return fmt::format("[{}-{}]", engine::ToText(TimeHelper::Now(), "HH:mm:ss:fff"),
                       knowsFrame ? std::to_string(engine::Clock::Frame()) : "");
}

}  // namespace

std::span<const engine::EnumEntry> EnumNames(LogTAG)
{
    // Repeats the values of LogTAG by hand, so a new tag needs an entry here as well. Static,
    // because the returned span only points to the array.
    static constexpr engine::EnumEntry names[] = {{"AssetBundles", 1},
                                                  {"Audio", 2},
                                                  {"Config", 4},
                                                  {"GameModel", 8},
                                                  {"Download", 16},
                                                  {"Effect", 32},
                                                  {"Fsm", 64},
                                                  {"Lang", 128},
                                                  {"NetWork", 256},
                                                  {"Time", 512},
                                                  {"UI", 1024},
                                                  {"Report", 2048},
                                                  {"IAP", 4096},
                                                  {"Login", 8192},
                                                  {"Patch", 16384},
                                                  {"SDK", 32768},
                                                  {"Ads", 65536},
                                                  {"GFDefault", 131072},
                                                  {"GameTAG1", 262144},
                                                  {"GameTAG2", 524288},
                                                  {"GameTAG3", 1048576},
                                                  {"GameTAG4", 2097152},
                                                  {"GameTAG5", 4194304},
                                                  {"GameTAG6", 8388608},
                                                  {"AssetBundlesDetailed", 16777216}};
    return names;
}

bool CLog::IsShowLog() { return showLog; }

// Looks for a bit of the tag that isn't active. Audio | UI is 1026; with only UI active, 1026 &
// ~1024 leaves 2, so the line is silent.
bool CLog::Shows(LogTAG tag) { return showLog && (static_cast<std::uint32_t>(tag) & ~activeTags) == 0; }

void CLog::SetIsShowLog(bool on)
{
    // Goes straight to the engine's log, so the notice doesn't depend on the switch it announces.
    engine::Log::Info(on ? "开启日志" : "关闭日志");
    showLog = on;
}

void CLog::ActiveLogTag(LogTAG mask) { activeTags = static_cast<std::uint32_t>(mask); }

// The prefix is followed directly by the first value, without a comma; with no values the prefix
// alone comes back.
std::string CLog::ObjectsToString(std::span<const engine::Value> values, std::string_view prefix)
{
    std::string text(prefix);
    for (std::size_t i = 0; i < values.size(); ++i) {
        if (i > 0) text += ", ";
        text += values[i].ToText();
    }
    return text;
}

// Alpha is ignored. Clamping keeps each part within two digits: (1, 0.5, 0) gives 255, 128 and 0,
// thus "FF8000".
std::string CLog::Hexadecimal(const glm::vec4& color)
{
    const auto part = [](float value) { return std::lround(std::clamp(value, 0.0f, 1.0f) * 255); };
    return fmt::format("{:02X}{:02X}{:02X}", part(color.r), part(color.g), part(color.b));
}

void CLog::PrintTagged(LogTAG tag, std::string_view color, const std::string& text)
{
    const std::string name = engine::EnumName(tag);
    // Without a colour only the tag is tinted and the text keeps the default; with one, tag and
    // text share it.
    if (color.empty())
        engine::Log::Info("{}<color=#F1EB0C>[{}:] </color>{}", Stamp(), name, text);
    else
        engine::Log::Info("{}<color=#{}>[{}:]{}</color>", Stamp(), color, name, text);
}

// Writes no stamp and tests nothing; the callers have asked the switch already.
void CLog::PrintPlain(const char* color, const char* tag, const std::string& text)
{
    engine::Log::Info("<color=#{}>[{}:]{}</color>", color, tag, text);
}

void CLog::PrintWarning(const std::string& text) { engine::Log::Warning("{}{}", Stamp(), text); }
void CLog::PrintError(const std::string& text) { engine::Log::Error("{}{}", Stamp(), text); }

}  // namespace core
