#pragma once

#include <optional>

#include "core/messages/FrameworkEventArgs.h"
#include "core/pools/TaskPool.h"
#include "engine/base/OrderedMap.h"

namespace net {

using Headers = engine::OrderedMap<std::string, std::string>;

enum class WebRequestTaskStatus : std::uint8_t { Todo, Doing, Done, Error };

/// One request that waits for its turn.
class WebRequestTask : public core::TaskBase {
public:
    std::string Description() const override { return WebRequestUri; }

    WebRequestTaskStatus Status = WebRequestTaskStatus::Todo;
    std::string WebRequestUri;
    std::optional<std::string> postData;
    float Timeout = 30;  ///< seconds, from its start to its end
    engine::Value UserData;
    Headers HttpHead;
};

/// What the result callback is told with kind 0, when the request starts. The records last for the call:
///
///     void OnResult(int kind, const engine::Value& result)
///     {
///         if (kind == 1) Read(result.Get<const WebRequestSuccessEventArgs*>()->bytes);
class WebRequestStartEventArgs : public core::FrameworkEventArgs {
public:
    void Clear() override { *this = {}; }
    int SerialId = 0;
    std::string WebRequestUri;
    engine::Value UserData;
};

/// Kind 1.
class WebRequestSuccessEventArgs : public WebRequestStartEventArgs {
public:
    void Clear() override { *this = {}; }
    std::string bytes;
};

/// Kind 2.
class WebRequestFailureEventArgs : public WebRequestStartEventArgs {
public:
    void Clear() override { *this = {}; }
    std::string ErrorMessage;
};

}  // namespace net
