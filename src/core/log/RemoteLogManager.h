#pragma once

#include <deque>
#include <mutex>
#include <string>
#include <vector>

#include "engine/base/Log.h"
#include "engine/scene/SceneObject.h"

namespace core {

/// What is sent to the collector of logs.
struct LogMessage {
    struct Data {
        std::string time, appver, pkg, dev_id, message;
        static void Describe(engine::TypeBuilder<Data>& type);
    };
    std::string uuid;
    std::vector<Data> data;
    static void Describe(engine::TypeBuilder<LogMessage>& type);
};

/// What it answers: "0" without a text is a success.
struct ReceiptReply {
    std::string code, msg;
    static void Describe(engine::TypeBuilder<ReceiptReply>& type);
};

/// Sends the lines of the log to a collector, once a second, so that a tester's run can be followed from afar. A
/// document that the collector refuses comes again until it is accepted; if too many are refused, sending ends for
/// good.
///
/// The collector's address is a setting. Unless it begins with "https://" nothing is gathered or sent.
class RemoteLogManager : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<RemoteLogManager>& type);
    static RemoteLogManager& Instance();

    bool IsActive() const;
    float Timeout = 15;  ///< seconds, for one upload

    void OnCreated() override;
    void Update() override;
    void OnDestroyed() override;

private:
    void OnLogLine(const engine::LogLine& line);  ///< any thread
    void SetActive(bool on);
    void Send();
    std::string BuildDocument();
    engine::Task<> Upload(std::string document);
    void OnRefused(std::string document);

    std::string versionName, packageName, deviceId;
    bool wasActivated = false;
    std::deque<std::string> retryQueue;
    int inFlight = 0;
    double nextSendTime = 0;
    bool isFailing = false;
    double stopTime = 0;

    mutable std::mutex mutex;  // guards what follows
    bool isActive = false;
    std::vector<LogMessage::Data> pendingLines;
};

/// Shows its object in test versions only.
class ReleaseVerSwitch : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<ReleaseVerSwitch>& type);
    void Start() override;
};

}  // namespace core
