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

void ReportManager::StartGameModel(core::MineGameModel mode)
{
    core::AppSetting::mineGameModel = mode;
    core::AppSetting::mineGameModelName = engine::EnumName(mode);
    Send(Report("mode_start").InMode());
}

void ReportManager::ReportLoginUserIDChange(const std::string& from, const std::string& to)
{
    if (!from.empty() && from == to) return;
    const auto orNobody = [](const std::string& id) { return id.empty() ? "空" : id; };
    Send(Report("login_userid_change").With("login_lastuid", orNobody(from)).With("login_uid", orNobody(to)));
}

void ReportManager::Reportclient_error(int id, const std::string& text)
{
    Send(Report("telvo_error").With("telvo_errorid", id).With("telvo_errormsg", text));
}

void ReportManager::ReportSaveUserData(const std::string& player)
{
    Send(Report("telvo_save_userdata").With("telvo_data_info", player));
}

}  // namespace sdk
