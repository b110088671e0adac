#pragma once

#include <map>
#include <memory>

#include "engine/base/Callback.h"
#include "engine/web/WebRequest.h"

namespace net {

/// A question that waits for its answer.
class AIRequest {
public:
    using Answered = engine::Callback<void(const std::string& text)>;
    AIRequest(int id, engine::WebRequest request, Answered callBack)
        : m_id(id), m_webRequest(std::move(request)), m_callBack(std::move(callBack))
    {
    }

    /// 0 while the request runs, 1 once the answer is there, 2 if there is none: then the asker hears why.
    int Check();
    /// Hands over what the first choice says.
    void CallBack() const;

    const int m_id;

private:
    engine::WebRequest m_webRequest;
    Answered m_callBack;
    std::string answer;
};

/// A talk with a chat-completion service. There is none yet, so questions lead nowhere.
class AIChat : public engine::Tracked {
public:
    void Ask(const std::string& question, const AIRequest::Answered& answered) {}
    void Dispose() { requests.clear(); }

private:
    std::map<int, AIRequest> requests;
};

}  // namespace net
