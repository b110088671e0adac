#pragma once

#include "core/messages/MessageListeners.h"
#include "engine/motion/ClipPlayer.h"

namespace game {

/// Opens when one of the machines behind it is bought, and stands open from then on.
class MoonDoor final : public engine::ClipPlayer {
public:
    static void Describe(engine::TypeBuilder<MoonDoor>& type);
    void OnCreated() override;

private:
    void OnLevelUpKitchen();

    std::shared_ptr<engine::AnimationClip> opening;
    core::MessageListeners listeners;
};

}  // namespace game
