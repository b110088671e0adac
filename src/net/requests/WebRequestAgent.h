#pragma once

#include "net/requests/WebRequestAgentHelper.h"

namespace net {

/// Carries out requests, one after the other, and tells their senders.
class WebRequestAgent : public core::ITaskAgent<WebRequestTask> {
public:
    /// Throws without a helper.
    explicit WebRequestAgent(IWebRequestAgentHelper* helper);

    WebRequestTask* Task() const override { return task; }
    void Initialize() override;
    core::StartTaskStatus Start(WebRequestTask& task) override;
    void Update(float elapse, float realElapse) override;
    void Reset() override;
    void Shutdown() override;

private:
    void Succeed(const std::string& bytes);
    void Fail(const std::string& error);

    engine::Ref<IWebRequestAgentHelper> helper;
    WebRequestTask* task = nullptr;
    double begun = 0;
};

}  // namespace net
