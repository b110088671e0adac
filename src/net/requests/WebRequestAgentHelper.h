/*
 * Lets an agent start a request without knowing what carries it out, and supplies the version
 * built on the engine. In that version the user sets Complete and Error, then calls Request; the
 * answer comes from a later Update, through one of the two.
 */
#pragma once

#include <memory>

#include "engine/scene/SceneObject.h"
#include "engine/web/WebRequest.h"
#include "net/requests/WebRequestTask.h"

namespace net {

/// Performs one request at a time for an agent.
class IWebRequestAgentHelper : public engine::Component {
public:
    engine::Callback<void(const std::string& bytes)> Complete;
    engine::Callback<void(const std::string& error)> Error;

    virtual void Request(const std::string& uri, const Headers& headers) = 0;
    virtual void Request(const std::string& uri, const std::string& postData, const Headers& headers) = 0;
    virtual void Reset() = 0;  ///< drops the request
    virtual void Shutdown() = 0;
};

/// The same by the engine's web request, as JSON.
class WebRequestAgentHelper : public IWebRequestAgentHelper {
public:
    static void Describe(engine::TypeBuilder<WebRequestAgentHelper>& type)
    {
        type.Name("GameFrame.WebRequestAgentHelper").Base<engine::Component>();
    }

    void OnCreated() override;
    void Update() override;
    void Request(const std::string& uri, const Headers& headers) override;
    void Request(const std::string& uri, const std::string& postData, const Headers& headers) override;
    // Neither callback follows, since Update returns at once without a request.
    void Reset() override { request.reset(); }
    void Shutdown() override;

private:
    void Send(engine::WebRequest made, const Headers& headers);

    // Null when idle. A new Request replaces one still under way, which is then never answered.
    std::unique_ptr<engine::WebRequest> request;
    double startTime = 0;
};

}  // namespace net
