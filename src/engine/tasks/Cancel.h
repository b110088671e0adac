#pragma once

#include <memory>

namespace engine {

/// Tells waits that nobody wants them any more. An empty token never does.
class CancelToken {
public:
    CancelToken() = default;
    bool Cancelled() const { return state && *state; }

private:
    friend class CancelSource;
    explicit CancelToken(std::shared_ptr<const bool> state) : state(std::move(state)) {}
    std::shared_ptr<const bool> state;
};

/// Waits that hold the token end as cancelled at their next check. A source that is replaced by a new one is not
/// cancelled by that: whoever waits under the old token goes on waiting.
class CancelSource {
public:
    CancelToken Token() const { return CancelToken(state); }
    void Cancel() { *state = true; }

private:
    std::shared_ptr<bool> state = std::make_shared<bool>(false);
};

}  // namespace engine
