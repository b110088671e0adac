/*
 * Offers static calls for the steps of a login's synchronisation; ReportLoginStartSynData comes
 * first, as the account number it is given also goes into the reports that follow.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace net {

/// Tells the analysts how far a synchronisation has come.
class LoginSyncReporter {
public:
    static void ReportLoginStartSynData(std::int64_t uid, bool isFocusUpdate, bool isNewPlayer);
    static void ReportLoginSynDataChangeUser(const std::string& previousId);
    static void ReportLoginFocusUpdate();
    static void ReportLoginFocusUpload();
    static void ReportLoginSynDataNeedUpdateData(const std::vector<std::string>& keys);
    static void ReportLoginSynDataNeedUploadData(const std::vector<std::string>& keys);
    static void ReportLoginSynDataActionSucess();
};

}  // namespace net
