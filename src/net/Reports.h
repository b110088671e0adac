#pragma once

#include <string>

namespace net {

/// How a request has ended, for the analysts.
struct NetInfo {
    std::string url;
    bool isGood = false;
    int errorCode = 0;  ///< 0: none, or it took too long; 1: the net; 2: the server
    std::string error;
    double seconds = 0;
};
void ReportGameNetInfo(const NetInfo& info);
/// What the account server refused, or why there was no answer.
void ReportNetError(const std::string& what, int code);

}  // namespace net
