/*
 * Sends a report for each step of a login's data synchronisation. The public methods choose the
 * event type; Report takes a new record of that type, puts the account number on it, lets the
 * caller fill in the rest and hands it to the ReportManager. The number is kept in reportUid
 * between calls, so ReportLoginStartSynData has to run before the others.
 */
#include "net/cloud/LoginSyncReporter.h"

#include "sdk/ReportManager.h"
#include "sdk/reports/Records.h"

namespace net {
namespace {

namespace report = sdk::report;
using sdk::ReportManager;

std::string reportUid;

template <class Event, class Fill>
void Report(Fill fill)
{
    const auto record = ReportManager::I().GetNewReportJsonData<Event>();
    record->login_uid = reportUid;
    fill(*record);
    ReportManager::I().NewReport(*record);
}

template <class Event>
void Report()
{
    Report<Event>([](Event&) {});
}

// A star follows each key, the last one too: "a" and "b" give "a*b*", and an empty list gives an
// empty text.
template <class Event>
void ReportKeys(const std::vector<std::string>& keys)
{
    std::string text;
    for (const std::string& key : keys) text += key + "*";
    Report<Event>([&](Event& record) { record.login_keys = text; });
}

}  // namespace

void LoginSyncReporter::ReportLoginStartSynData(std::int64_t uid, bool isFocusUpdate, bool isNewPlayer)
{
    // Set before the first report is made, so that this one already carries the new account.
    reportUid = std::to_string(uid);
    Report<report::login_startsyndata>([&](auto& record) {
        record.login_isnewplayer = isNewPlayer;
        record.login_isfocusupdate = isFocusUpdate;
    });
}

void LoginSyncReporter::ReportLoginSynDataChangeUser(const std::string& previousId)
{
    Report<report::login_SynDatachangeuser>([&](auto& record) { record.login_lastuid = previousId; });
}

void LoginSyncReporter::ReportLoginFocusUpdate() { Report<report::login_focusupdate>(); }
void LoginSyncReporter::ReportLoginFocusUpload() { Report<report::login_focusupload>(); }

void LoginSyncReporter::ReportLoginSynDataNeedUpdateData(const std::vector<std::string>& keys)
{
    ReportKeys<report::login_synData_needUpdateData>(keys);
}

void LoginSyncReporter::ReportLoginSynDataNeedUploadData(const std::vector<std::string>& keys)
{
    ReportKeys<report::login_syndata_needuploaddata>(keys);
}

void LoginSyncReporter::ReportLoginSynDataActionSucess() { Report<report::login_syndata_actionsuccess>(); }

}  // namespace net
