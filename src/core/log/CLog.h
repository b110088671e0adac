/*
 * Declares the log tags as bits and the static calls through which the game writes its log. Apart
 * from Error, these calls first test whether the line may show and only then turn the values into
 * text, so a silent line costs little more than the test. Calls without a tag use GameTAG1, and
 * the named shortcuts fix a tag and in two cases a colour.
 */
#pragma once

#include <span>
#include <string>
#include <string_view>

#include "engine/base/Value.h"

namespace core {

/// What a line is about. A line with several tags shows only when all of them are active.
enum class LogTAG : std::uint32_t {
    // Every tag is a power of two, so tags can be joined with | and tested against a mask.
    AssetBundles = 1,
    Audio = 2,
    Config = 4,
    GameModel = 8,
    Download = 16,
    Effect = 32,
    Fsm = 64,
    Lang = 128,
    NetWork = 256,
    Time = 512,
    UI = 1024,
    Report = 2048,
    IAP = 4096,
    Login = 8192,
    Patch = 16384,
    SDK = 32768,
    Ads = 65536,
    GFDefault = 131072,
    GameTAG1 = 262144,
    GameTAG2 = 524288,
    GameTAG3 = 1048576,
    GameTAG4 = 2097152,
    GameTAG5 = 4194304,
    GameTAG6 = 8388608,
    // Lies outside the mask that is active at the start, so it has to be switched on with
    // ActiveLogTag.
    AssetBundlesDetailed = 16777216
};
// The parameter has no name because it only selects the overload for this enum.
std::span<const engine::EnumEntry> EnumNames(LogTAG);
// A scoped enum has no | of its own. The result may be a value without an enumerator, such as
// AssetBundles | Audio, which is 3.
constexpr LogTAG operator|(LogTAG a, LogTAG b)
{
    return static_cast<LogTAG>(static_cast<std::uint32_t>(a) | static_cast<std::uint32_t>(b));
}

/// The framework's log. Any values make a line: their texts, joined by ", ". Information carries tags and is silent
/// while one of them is; warnings follow the switch, errors always show. Any thread; the lines of the main thread carry
/// the number of the frame.
class CLog {
public:
    template <class... Values>
    static void Log(LogTAG tag, const Values&... values)
    {
        if (Shows(tag)) PrintTagged(tag, {}, Join(values...));
    }
    // A first argument of type LogTAG selects the overload above, which is more specialised. That
    // is also why the call below doesn't end up here again.
    template <class... Values>
    static void Log(const Values&... values)
    {
        Log(LogTAG::GameTAG1, values...);
    }
    // The colour becomes text only if the line shows. Its alpha has no effect.
    template <class... Values>
    static void LogByColor(LogTAG tag, const glm::vec4& color, const Values&... values)
    {
        if (Shows(tag)) PrintTagged(tag, Hexadecimal(color), Join(values...));
    }
    /// Six hexadecimal digits.
    template <class... Values>
    static void LogByColor(LogTAG tag, const char* color, const Values&... values)
    {
        // The digits go into the markup unchecked and without a leading '#', which is added later.
        // Null isn't allowed; an empty text gives the look of a line without colour.
        if (Shows(tag)) PrintTagged(tag, color, Join(values...));
    }
    template <class... Values>
    static void LogByColor(const glm::vec4& color, const Values&... values)
    {
        LogByColor(LogTAG::GameTAG1, color, values...);
    }

    // Only the switch counts here; the tag mask isn't asked.
    template <class... Values>
    static void Warning(const Values&... values)
    {
        if (IsShowLog()) PrintWarning(Join(values...));
    }
    // Joins and prints without asking the switch, so the values are turned into text every time.
    template <class... Values>
    static void Error(const Values&... values)
    {
        PrintError(Join(values...));
    }
    // "SYS" is a mere label with no bit in the mask, so ActiveLogTag can't silence these lines.
    template <class... Values>
    static void Sys(const Values&... values)
    {
        if (IsShowLog()) PrintPlain("FF8000", "SYS", Join(values...));
    }
    template <class... Values>
    static void LogProcedure(const Values&... values)
    {
        // The label is plain text here: the line follows the switch and not the Fsm bit of the
        // mask.
        if (IsShowLog()) PrintPlain("4688BC", "Fsm", Join(values...));
    }

    // clang-format off
    template <class... Values> static void AssetBundlesLog(const Values&... values) { Log(LogTAG::AssetBundles, values...); }
    // Each of these shortcuts follows both the switch and the bit of its own tag.
    template <class... Values> static void AudioLog(const Values&... values) { Log(LogTAG::Audio, values...); }
    template <class... Values> static void GameModelLog(const Values&... values) { Log(LogTAG::GameModel, values...); }
    template <class... Values> static void DownloadLog(const Values&... values) { Log(LogTAG::Download, values...); }
    template <class... Values> static void EffectLog(const Values&... values) { Log(LogTAG::Effect, values...); }
    template <class... Values> static void LangLog(const Values&... values) { Log(LogTAG::Lang, values...); }
    template <class... Values> static void UILog(const Values&... values) { Log(LogTAG::UI, values...); }
    template <class... Values> static void IAPLog(const Values&... values) { Log(LogTAG::IAP, values...); }
    template <class... Values> static void SDKLog(const Values&... values) { Log(LogTAG::SDK, values...); }
    template <class... Values> static void AdsLog(const Values&... values) { Log(LogTAG::Ads, values...); }
    template <class... Values> static void GFDefaultLog(const Values&... values) { Log(LogTAG::GFDefault, values...); }
    template <class... Values> static void NetLog(const Values&... values) { LogByColor(LogTAG::NetWork, "D95BA5", values...); }
    // The colour (0, 1, 0, 1) comes out as "00FF00".
    template <class... Values> static void ReportLog(const Values&... values) { LogByColor(LogTAG::Report, glm::vec4(0, 1, 0, 1), values...); }
    // clang-format on

    static bool IsShowLog();
    static void SetIsShowLog(bool on);
    // Tags left out of the mask fall silent: UI | Ads sets 66560 and mutes the rest.
    static void ActiveLogTag(LogTAG mask);  ///< replaces the whole mask
    static std::string ObjectsToString(std::span<const engine::Value> values, std::string_view prefix = {});

private:
    static bool Shows(LogTAG tag);
    template <class... Values>
    static std::string Join(const Values&... values)
    {
        // The empty case needs its own branch, because an array of length zero isn't allowed.
        if constexpr (sizeof...(Values) == 0) {
            return {};
        } else {
            // Every value must be convertible to engine::Value, or the call doesn't compile. The
            // array outlives the call below, which only views it through a span.
            const engine::Value all[] = {engine::Value(values)...};
            return ObjectsToString(all);
        }
    }
    static std::string Hexadecimal(const glm::vec4& color);
    static void PrintTagged(LogTAG tag, std::string_view color, const std::string& text);
    static void PrintPlain(const char* color, const char* tag, const std::string& text);
    static void PrintWarning(const std::string& text);
    static void PrintError(const std::string& text);
};

}  // namespace core
