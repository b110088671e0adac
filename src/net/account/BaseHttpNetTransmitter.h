#pragma once

#include "net/account/Protocols.h"
#include "net/account/Requests.h"
#include "net/requests/WebRequestTask.h"

namespace net {

/// Sends protocols to one server and leads each answer to its handler. Whatever goes wrong is one warning with the
/// protocol's name, one report and one message; nothing is sent twice. What travels never goes to the log.
class BaseHttpNetTransmitter : public engine::Tracked {
public:
    explicit BaseHttpNetTransmitter(std::string baseUrl);

    const int Id;

    virtual void InitProtocol() {}
    virtual void Update() {}  ///< each frame

    /// Without data it asks by GET. The answer is the request's number in the pool, 0 if nothing was sent.
    int Send(HttpProtocolType protocol, const IRequesData* data = nullptr);
    /// Answers that are still to come are dropped.
    virtual void ForgetRequests() { ++generation; }
    /// When the last answer or failure came, as `engine::Clock::Awake` counts.
    double LastAnswer() const { return lastAnswer; }

protected:
    void AddHttpProtocol(const Protocol& protocol);
    /// After each answer and each failure.
    virtual void OnEnded(HttpProtocolType protocol) {}

private:
    void OnResult(HttpProtocolType protocol, int kind, const engine::Value& result);
    void OnAnswer(HttpProtocolType protocol, const std::string& body, const std::string& url);
    void OnFailure(HttpProtocolType protocol, const std::string& error, const std::string& url) const;

    std::string m_baseUrl;
    engine::OrderedMap<HttpProtocolType, Protocol> protocols;
    int generation = 0;
    double lastAnswer = 0;
};

}  // namespace net
