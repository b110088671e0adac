#pragma once

#include "engine/audio/AudioClip.h"
#include "engine/audio/Mixer.h"
#include "engine/base/LinkedList.h"
#include "engine/scene/Component.h"

namespace engine {

/// Where sounds in space are heard from. The one that was enabled last counts; without one they sound flat.
class AudioListener : public Component {
public:
    static void Describe(TypeBuilder<AudioListener>& type) { type.Name("Engine.AudioListener").Base<Component>(); }
    void OnEnabled() override;
};

/// Plays one clip at a time, from its object's place or flat. It ends with its object, and when that is deactivated.
///
/// Positions are counted by the program's own clock, so a sound lasts equally long with a device, without one, and in
/// a run that is faster than time.
class AudioSource : public Component {
public:
    static void Describe(TypeBuilder<AudioSource>& type);

    const std::shared_ptr<AudioClip>& Clip() const { return clip; }
    void SetClip(std::shared_ptr<AudioClip> next);  ///< ends the one before
    float Volume() const { return volume; }
    void SetVolume(float factor);  ///< 0…1
    void SetMute(bool on) { mute = on; }
    void SetLoop(bool on) { loop = on; }
    void SetInSpace(bool on) { inSpace = on; }  ///< else it is flat: equally loud everywhere
    void SetDoppler(bool on) { doppler = on; }

    /// Seconds into the clip. It may be set before the start; after the end it stands at the clip's length.
    float Time() const { return static_cast<float>(time); }
    void SetTime(float seconds);

    /// From where `Time` stands; from the beginning if it is playing or at its end.
    void Play();
    void Stop();  ///< and back to the beginning
    void Pause();
    void Resume();  ///< only what was paused
    /// False while paused and once the clip has ended, but not because the program has lost the focus.
    bool Playing() const { return state == State::Playing; }

    void OnEnabled() override;
    void OnDisabled() override { Stop(); }

private:
    friend class AudioLoop;
    enum class State { Stopped, Playing, Paused };
    struct Place : Link {
        AudioSource* source = nullptr;
    };

    void Enter(State next);
    void Silence();
    void Advance(double seconds);
    void Sound(const AudioListener* listener);
    glm::vec2 HeardBy(const AudioListener* listener);

    std::shared_ptr<AudioClip> clip;
    float volume = 1;
    bool mute = false;
    bool loop = false;
    bool inSpace = false;
    bool doppler = true;
    bool playsByItself = false;

    State state = State::Stopped;
    double time = 0;
    float pitch = 1;
    std::optional<float> distance;  ///< to the listener, in the last frame
    std::shared_ptr<Voice> voice;
    Place place;
};

/// Moves the sources that play, once a frame.
class AudioLoop : public Single<AudioLoop> {
public:
    /// The time that has passed for sounds.
    void Advance(double seconds);
    /// Lets the mixer, if there is one, sound as the sources now stand.
    void Sound(bool focused);

private:
    friend class AudioSource;
    friend class AudioListener;
    LinkedList<AudioSource::Place> playing;
    Ref<AudioListener> listener;
};

}  // namespace engine
