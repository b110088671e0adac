#include "sdk/VorqSDKManager.h"

#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "sdk/ReportManager.h"

namespace sdk {

void VorqSDKManager::SetGameId(int id)
{
    PlatformPort::SetGameId(id);
    if (id >= 3000 && id <= 5000) return;
    const std::string complaint = engine::Format("GameID=[{0}]错误", id);
    core::CLog::Error(complaint);
    ShowToast(complaint);
}

void VorqSDKManager::StartMineGame() { ReportManager::StartMineGame(); }
void VorqSDKManager::ReportGMLogOpen() { ReportManager::ReportGMLogOpen(); }
void VorqSDKManager::ReportLoginUserIDChange(const std::string& from, const std::string& to)
{
    ReportManager::ReportLoginUserIDChange(from, to);
}
void VorqSDKManager::Reportclient_error(int id, const std::string& text)
{
    ReportManager::Reportclient_error(id, text);
}
void VorqSDKManager::ReportSaveUserData(const std::string& player) { ReportManager::ReportSaveUserData(player); }

}  // namespace sdk
