#pragma once

#include <functional>
#include <vector>

#include "engine/assets/Assets.h"
#include "engine/assets/ContentTypes.h"
#include "engine/assets/Scenes.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/Actions.h"
#include "engine/base/Clock.h"
#include "engine/base/Preferences.h"
#include "engine/bridge/JavaBridge.h"
#include "engine/bridge/ObjectMessages.h"
#include "engine/device/Host.h"
#include "engine/device/Screen.h"
#include "engine/device/SystemServices.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Tween.h"
#include "engine/render/SceneRenderer.h"
#include "engine/scene/World.h"
#include "engine/tasks/Wait.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ColliderPresses.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/text/Typesetter.h"
#include "engine/web/Web.h"

namespace engine {

/// Runs a program: owns the engine's parts and drives them frame by frame. One at a time; `main` makes one, and so does
/// every test that needs more than plain objects.
class Player : public Single<Player> {
public:
    Player();
    ~Player();

    void Frame(const FrameInput& input);
    /// Gives everybody the quit notice, if they haven't had it.
    void End() { Notify(Notice::Quit); }

    /// Ends the program after this frame.
    static void Quit() { Get().quitting = true; }
    bool HasQuit() const { return hasQuit; }

    /// What the last frame cost if it was drawn, in seconds of the processor's time for the main thread.
    struct Cost {
        double update = 0;
        double layout = 0;
        double drawing = 0;
    };
    const Cost& LastCost() const { return cost; }
    bool Focused() const { return focused; }

private:
    void Notify(Notice notice);
    void SetFocus(bool on);
    void SetPause(bool on);

    Actions actions;
    Clock clock;
    Preferences preferences;
    Screen screen;
    SystemServices services;
    Input input;
    Web web;
    JavaBridge java;
    ObjectMessages messages;
    TaskLoop tasks;
    TweenLoop tweens;
    AnimationLoop animations;
    AudioLoop sounds;
    Typesetter typesetter;
    ContentTypes contentTypes;
    Assets assets;
    Scenes scenes;
    SceneRenderer renderer;
    Canvases canvases;
    ColliderPresses colliderPresses;
    Layouts layouts;
    TextIcons textIcons;
    World world;

    Cost cost;
    bool focused = true;
    bool paused = false;
    bool quitting = false;
    bool hasQuit = false;
};

}  // namespace engine
