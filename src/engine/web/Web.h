#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Single.h"
#include "engine/web/WebRequest.h"

namespace engine {

/// Carries all web requests, from one place in the frame.
class Web : public Single<Web> {
public:
    /// Servers have to prove who they are, always. `authorities` is a file of certificates to trust in place of the
    /// system's.
    explicit Web(std::string authorities = "");
    ~Web();

    /// Once a frame, and while a window stands still: starts what was sent, moves bytes, hands them over, and lets
    /// requests become done.
    void Pump();
    /// Whether any request is on its way through the net.
    bool IsBusy() const;

private:
    friend class WebRequest;
    using Transfer = WebRequest::Transfer;
    void Start();
    void Begin(Transfer& transfer);
    void MoveBytes();
    void End(Transfer& transfer);

    std::string authorities;
    void* multi = nullptr;  // all transfers of libcurl; made for the first one
    std::vector<std::shared_ptr<Transfer>> running;
};

}  // namespace engine
