#pragma once

#include "engine/scene/SceneObject.h"
#include "net/chat/AIChat.h"

namespace net {

/// Hands out chats. One at a time: a second one goes at once.
class AIMgr : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<AIMgr>& type) { type.Name("GameFrame.AIMgr").Base<engine::Component>(); }
    static AIMgr& Instance();
    void OnCreated() override;

    AIChat& CreateAIChat() { return *chats.emplace_back(std::make_unique<AIChat>()); }
    void CloseChat(AIChat&) {}

private:
    std::vector<std::unique_ptr<AIChat>> chats;
};

}  // namespace net
