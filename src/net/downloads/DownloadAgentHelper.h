#pragma once

#include <memory>

#include "engine/base/Callback.h"
#include "engine/scene/SceneObject.h"
#include "engine/web/WebRequest.h"

namespace net {

/// Fetches one file at a time for an agent, and hands it over in pieces.
class IDownloadAgentHelper : public engine::Component {
public:
    engine::Callback<void(std::string_view bytes)> UpdateBytes;
    engine::Callback<void(std::int64_t deltaLength)> UpdateLength;
    engine::Callback<void(std::int64_t length)> Complete;
    engine::Callback<void(bool deleteDownloading, const std::string& error)> Error;

    virtual void Download(const std::string& uri) = 0;
    virtual void Reset() = 0;  ///< drops the request
    virtual void Shutdown() = 0;
};

/// The same by the engine's web request.
class DownloadAgentHelper : public IDownloadAgentHelper {
public:
    static void Describe(engine::TypeBuilder<DownloadAgentHelper>& type)
    {
        type.Name("GameFrame.DownloadAgentHelper").Base<engine::Component>();
    }

    void OnCreated() override;
    void Update() override;
    void Download(const std::string& uri) override;
    void Reset() override { request.reset(); }
    void Shutdown() override;

private:
    std::unique_ptr<engine::WebRequest> request;
};

}  // namespace net
