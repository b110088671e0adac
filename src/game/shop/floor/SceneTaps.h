#pragma once

#include "core/frame/IControl.h"
#include "game/base/GameSound.h"

namespace game {

/// What a hand does over the shop: it taps on what stands there, whose `ISceneClickControl` answers, and opens the
/// testers' panel.
class SceneTaps : public core::ControlBase<SceneTaps> {
public:
    void OnInit() override;
    void Updata(float elapsed, float realElapsed) override;

private:
    bool EndsTap();
    void Tap();
    static void ListenToDebugKey();
    void OnButtonClick() { PlaySound(GameSound::Click); }

    glm::vec2 pressPlace{0};
    bool isTap = false;
};

}  // namespace game
