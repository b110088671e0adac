/*
 * Hands the outcome of requests to ReportManager.
 */
#include "net/Reports.h"

#include "sdk/ReportManager.h"
#include "sdk/reports/Records.h"

namespace net {

using sdk::ReportManager;

void ReportGameNetInfo(const NetInfo& info)
{
    constexpr int kRequest = 0;
    // Whole milliseconds, cut off and not rounded: 0.2567 seconds are sent as 256.
    ReportManager::I().ReportGameNetInfo(kRequest, info.url, info.isGood ? "1" : "0", info.errorCode, info.error,
                                         static_cast<int>(info.seconds * 1000));
}

void ReportNetError(const std::string& what, int code)
{
    const auto record = ReportManager::I().GetNewReportJsonData<sdk::report::login_nethttperror>();
    // login_uid carries the text of what went wrong here, not the number of a player.
    record->login_uid = what;
    record->login_errorcode = code;
    ReportManager::I().NewReport(*record);
}

}  // namespace net
