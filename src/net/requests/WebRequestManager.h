#pragma once

#include <functional>

#include "engine/scene/SceneObject.h"
#include "net/requests/WebRequestTask.h"

namespace net {

/// Sends requests, 20 at a time, the more urgent ones first. Its owner hears of each by a callback, which is called
/// when the request starts (0) and once more when it has succeeded (1) or failed (2). Nothing is sent twice.
class WebRequestManager : public engine::Component {
public:
    using Callback = core::TaskBase::ResultCallback;
    static constexpr int kDefaultPriority = 0;

    static void Describe(engine::TypeBuilder<WebRequestManager>& type)
    {
        type.Name("GameFrame.WebRequestManager").Base<engine::Component>();
    }
    static WebRequestManager& Instance();

    // They answer the request's number.
    int AddWebRequest(const std::string& uri, const engine::Value& userData, Callback callback);
    int AddWebRequest(const std::string& uri, Callback callback) { return AddWebRequest(uri, {}, std::move(callback)); }
    int AddWebRequest(const std::string& uri, std::optional<std::string> postData, int priority,
                      const engine::Value& userData, Callback callback);
    /// Without a body if the text is empty. Who sends more than 10 KB is warned.
    int AddWebRequest(const std::string& uri, std::string text, Callback callback, const engine::Value& userData);

    bool RemoveWebRequest(int serialId) { return taskPool.RemoveTask(serialId); }
    void RemoveAllWebRequests() { taskPool.RemoveAllTasks(); }
    std::vector<core::TaskInfo> GetAllWebRequestInfos() const { return taskPool.GetAllTaskInfos(); }

    /// Goes with every request that is added from now on and leads to this server; to any, if none is named.
    void SetRequestHeader(const std::string& name, const std::string& value, const std::string& server = {});
    void RemoveRequestHeader(const std::string& name) { requestHeaders.Remove(name); }
    void ClearRequestHeader() { requestHeaders.clear(); }

    float Timeout = 30;  ///< seconds, for requests that are still to be added
    const core::TaskPool<WebRequestTask>& Tasks() const { return taskPool; }
    void SetWorkingTaskCapacity(int count) { taskPool.Capacity = count; }

    void Update() override;
    /// Goes on with the requests when there are no more frames, until `isOver` or the time is up.
    void RunAlone(const std::function<bool()>& isOver, double seconds);
    void Shutdown();

private:
    struct Header {
        std::string value, server;
    };
    void AddAgent();

    core::TaskPool<WebRequestTask> taskPool;
    engine::OrderedMap<std::string, Header> requestHeaders;
};

}  // namespace net
