#include "sdk/ReportManager.h"

#include "core/log/CLog.h"

namespace sdk {

std::string Report::ToText() const
{
    std::string text = name;
    for (const auto& [property, value] : properties) text += " " + property + "=" + value;
    return text;
}

void ReportManager::Send(const Report& report) { core::CLog::ReportLog(report.ToText()); }

}  // namespace sdk
