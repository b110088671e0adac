#pragma once

#include "core/messages/FrameworkEventArgs.h"
#include "core/pools/TaskPool.h"

namespace net {

enum class DownloadTaskStatus : std::uint8_t { Todo, Doing, Done, Error };

/// One file that waits to be fetched.
class DownloadTask : public core::TaskBase {
public:
    std::string Description() const override { return DownloadPath; }

    DownloadTaskStatus Status = DownloadTaskStatus::Todo;
    std::string DownloadPath;
    std::string DownloadUri;
    std::int64_t FlushSize = 0;  ///< bytes that may be lost on the way to the disk
    float Timeout = 0;           ///< seconds, from its start to its end
    engine::Value UserData;
};

/// What listeners are told of a download; it lasts for the call.
struct DownloadEventArgs {
    int SerialId = 0;
    std::string DownloadPath;
    std::string DownloadUri;
    std::int64_t CurrentLength = 0;  ///< bytes so far; 0 after a failure
    std::string ErrorMessage;        ///< only after a failure
    engine::Value UserData;
};

}  // namespace net
