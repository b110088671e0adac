#pragma once

#include <memory>
#include <vector>

#include "engine/base/LinkedList.h"
#include "engine/base/Single.h"
#include "engine/motion/AnimationClip.h"
#include "engine/scene/Poser.h"

namespace engine {

/// A component that hears the timed events of the clips that play on its object.
class AnimationListener {
public:
    virtual ~AnimationListener() = default;
    virtual void OnAnimationEvent(const std::string& name) = 0;
};

/// Plays one clip at a time on the parts below its object. Parts that a clip doesn't move stand as in the template.
/// While it runs, a pose is worked out only if somebody asks where a part stands.
class ClipPlayer : public Poser {
public:
    static void Describe(TypeBuilder<ClipPlayer>& type);

    /// From its beginning, in place of the one before, at once. None changes nothing.
    void Play(std::shared_ptr<AnimationClip> next);
    /// One pose, which stands until something is played.
    void ShowPose(std::shared_ptr<AnimationClip> next, float seconds);
    void Stop() { playing = false; }

    /// The clip that shows; none before the first.
    const std::shared_ptr<AnimationClip>& Clip() const { return clip; }
    /// False once a clip that doesn't loop has reached its end.
    bool Playing() const { return playing; }
    float Time() const { return time; }
    void SetTime(float seconds);
    void SetSpeed(float factor) { speed = factor; }  ///< stays from clip to clip
    void SetUnscaled(bool on) { unscaled = on; }     ///< whether it runs on while the time scale is 0

    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class AnimationLoop;
    struct Place : Link {
        ClipPlayer* player = nullptr;
    };
    /// How a part stands when no clip moves it. Copies of the object inherit it, whatever pose they were copied in.
    struct Rest {
        Ref<SceneObject> part;
        glm::vec3 position{0};
        glm::quat rotation{1, 0, 0, 0};
        glm::vec3 scale{1};
        static void Describe(TypeBuilder<Rest>& type);
    };
    struct Moved {
        std::size_t rest;
        const AnimationClip::Part* part;
    };

    void Switch(std::shared_ptr<AnimationClip> next);
    std::size_t RestOf(SceneObject& part);
    void Advance();
    void Pose();
    void Settle() override;
    void SendEvents(float from, float to, bool withEnd);

    std::shared_ptr<AnimationClip> clip;
    float length = 0;  ///< of the clip
    float time = 0;
    float speed = 1;
    bool unscaled = false;
    bool playing = false;
    std::vector<Rest> rests;
    std::vector<Moved> moved;
    bool settled = true;  ///< all moved parts stand where they should; else all wait for somebody to ask
    Place place;
};

/// Moves all that plays, once a frame.
class AnimationLoop : public Single<AnimationLoop> {
public:
    void Run();

private:
    friend class ClipPlayer;
    LinkedList<ClipPlayer::Place> players;
};

/// Plays the states of a model by name.
class Animator : public ClipPlayer {
public:
    struct State {
        std::string name;
        std::shared_ptr<AnimationClip> clip;
        static void Describe(TypeBuilder<State>& type)
        {
            type.Name("Engine.AnimatorState").Field<&State::name>("name").Field<&State::clip>("clip");
        }
    };
    static void Describe(TypeBuilder<Animator>& type)
    {
        type.Name("Engine.Animator").Base<ClipPlayer>().Field<&Animator::states>("states");
    }

    using ClipPlayer::Play;
    /// An unknown state changes nothing.
    void Play(std::string_view state);
    void OnCreated() override;

    std::vector<State> states;  ///< the first one plays from the start
};

/// Plays one clip: by itself, or when asked to.
class SimpleAnimation : public ClipPlayer {
public:
    static void Describe(TypeBuilder<SimpleAnimation>& type)
    {
        type.Name("Engine.SimpleAnimation")
            .Base<ClipPlayer>()
            .Field<&SimpleAnimation::defaultClip>("clip")
            .Field<&SimpleAnimation::playsByItself>("playsByItself");
    }

    using ClipPlayer::Play;
    void Play() { Play(defaultClip); }
    void OnCreated() override
    {
        if (playsByItself) Play();
    }

    std::shared_ptr<AnimationClip> defaultClip;
    bool playsByItself = false;
};

}  // namespace engine
