#include "sdk/phone/ReportFile.h"

#include "core/log/CLog.h"
#include "core/time/TimeHelper.h"
#include "engine/base/Files.h"

namespace sdk {
namespace {

constexpr std::int64_t kLongest = 4 << 20;

}  // namespace

void ReportFile::Begin(std::string_view method)
{
    lines += R"({"time":")";
    lines += engine::ToText(core::TimeHelper::Now(), "yyyy-MM-dd HH:mm:ss.fff");
    lines += R"(","method":)";
    engine::AppendJson(lines, method);
    lines += R"(,"arguments":[)";
}

void ReportFile::Flush()
{
    if (lines.empty() || path.empty()) return;
    if (engine::Files::Size(path) > kLongest) {
        const std::string old = path.substr(0, path.rfind('.')) + ".old.jsonl";
        engine::Files::Move(path, old);
    }
    if (!engine::Files::Append(path, lines)) core::CLog::Warning("can't write " + path);
    lines.clear();
}

}  // namespace sdk
