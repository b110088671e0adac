#pragma once

#include "engine/ui/Button.h"

namespace sdk {

/// The platform's menu of games, which has one of them. It comes when the player leaves a game, and goes with the scene
/// in which it stands.
class GameMenu : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<GameMenu>& type);
    static void Open();

    void OnCreated() override;

private:
    engine::Ref<engine::Button> play;
};

}  // namespace sdk
