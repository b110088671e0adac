#pragma once

#include "engine/assets/ContentTypes.h"
#include "engine/audio/AudioSource.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/nav/Follower.h"
#include "engine/render/Camera.h"
#include "engine/tasks/Cancel.h"
#include "engine/ui/ColliderPresses.h"
#include "engine/ui/Label.h"

// One small scene that uses all of the engine: a cat in its room, a box in its way, and its diary. Tests play it, and
// so can you: build/release/sample/sample.

namespace sample {

using engine::Component;
using engine::Ref;
using engine::SceneObject;
using engine::TypeBuilder;

/// Lets content use what stands below, by the same road as a game's own components.
void AddComponents(engine::ContentTypes& types);

/// Walks where it is sent.
class Cat : public Component {
public:
    static void Describe(TypeBuilder<Cat>& type);
    void WalkTo(const glm::vec3& place);
    bool Walks() const;
    void Update() override;

private:
    std::shared_ptr<engine::AnimationClip> walk, idle;
};

/// A tap on it sends the cat there.
class Floor : public Component, public engine::ColliderHandler {
public:
    static void Describe(TypeBuilder<Floor>& type);
    void OnColliderPressed() override;
    void OnColliderClicked() override;

private:
    Ref<Cat> cat;
    bool covered = false;  ///< by something on a canvas, when the press began
};

/// Puts a box in the cat's way, and takes it away again.
class ParcelButton : public Component {
public:
    static void Describe(TypeBuilder<ParcelButton>& type);
    void OnCreated() override;
    void Press();

private:
    Ref<Cat> cat;
    Ref<SceneObject> parcel;
};

/// Opens a window from its bundle, and closes it. Closed before it has come, it stays away.
class WindowButton : public Component {
public:
    static void Describe(TypeBuilder<WindowButton>& type);
    void OnCreated() override;
    void Press();

private:
    engine::Task<> Open(engine::CancelToken token);

    std::string window;
    Ref<SceneObject> sheet;  ///< on which it opens
    Ref<SceneObject> open;
    engine::CancelSource wish;
    bool coming = false;
};

/// The cat's diary: a line for each of 500 days, and a button that counts.
class DiaryWindow : public Component {
public:
    static constexpr int kDays = 500;
    static void Describe(TypeBuilder<DiaryWindow>& type);
    void OnCreated() override;
    void Meow();
    void Close() { FadeOut(); }

private:
    engine::Task<> FadeOut();

    Ref<SceneObject> panel, line;
    Ref<engine::Label> meows;
    std::vector<std::string> notes;
    int count = 0;
};

/// Shows how long the program has been played.
class StopWatch : public Component {
public:
    static void Describe(TypeBuilder<StopWatch>& type);
    void Update() override;

private:
    Ref<engine::Label> label;
};

/// Writes down what the program learns of its window.
class NoticeLog : public Component {
public:
    static void Describe(TypeBuilder<NoticeLog>& type) { type.Name("Sample.NoticeLog").Base<Component>(); }
    void OnFocus(bool focused) override;
    void OnPause(bool paused) override;
    void OnQuit() override;
};

/// Fits the camera on its object and all canvases to the screen, so that what was designed for 9:16 is whole at any
/// shape.
class WholePicture : public Component {
public:
    static void Describe(TypeBuilder<WholePicture>& type);
    void Update() override;

private:
    float width = 9, height = 16;  ///< of the world, that is always seen
};

}  // namespace sample
