/*
 * Counts how far each source is in its clip, and turns volume and position into gain and pitch for
 * a `Voice` in the mixer. State changes go through `Enter`, which puts the source into the list
 * `playing` of `AudioLoop` or takes it out. For those in the list, `Advance` moves the time and
 * `Sound` updates the voice, or makes one where there is none. The pitch found in `Sound` is the
 * one by which the next `Advance` counts.
 */
#include "engine/audio/AudioSource.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

constexpr float kNear = 1;            // up to here a sound has its full volume; at twice the distance it has half
constexpr float kSpeedOfSound = 343;  // units a second

}  // namespace

void AudioListener::OnEnabled() { AudioLoop::Get().listener = this; }

void AudioSource::Describe(TypeBuilder<AudioSource>& type)
{
    type.Name("Engine.AudioSource")
        .Base<Component>()
        .Field<&AudioSource::clip>("clip")
        .Field<&AudioSource::volume>("volume")
        .Field<&AudioSource::mute>("mute")
        .Field<&AudioSource::loop>("loop")
        .Field<&AudioSource::inSpace>("inSpace")
        .Field<&AudioSource::doppler>("doppler")
        .Field<&AudioSource::playsByItself>("playsByItself");
}

void AudioSource::SetClip(std::shared_ptr<AudioClip> next)
{
    if (next == clip) return;
    Stop();
    clip = std::move(next);
}

void AudioSource::SetVolume(float factor) { volume = std::clamp(factor, 0.0f, 1.0f); }

void AudioSource::SetTime(float seconds)
{
    time = std::clamp(seconds, 0.0f, clip ? clip->Length() : 0.0f);
    Silence();  // and sounds on from there
}

void AudioSource::Play()
{
    if (!clip || !IsActiveAndEnabled()) return;
    if (Playing() || Time() >= clip->Length()) SetTime(0);
    Enter(State::Playing);
}

void AudioSource::Stop()
{
    Enter(State::Stopped);
    time = 0;
}

void AudioSource::Pause()
{
    if (Playing()) Enter(State::Paused);
}

void AudioSource::Resume()
{
    if (state == State::Paused) Enter(State::Playing);
}

void AudioSource::OnEnabled()
{
    if (playsByItself) Play();
}

void AudioSource::Enter(State next)
{
    state = next;
    if (Playing()) {
        place.source = this;
        AudioLoop::Get().playing.Append(place);
    } else {
        place.Leave();
        Silence();
    }
}

void AudioSource::Silence()
{
    if (voice) voice->Stop();
    voice.reset();
    distance.reset();
}

void AudioSource::Advance(double seconds)
{
    // There is a clip: `Play` wants one, and `SetClip` stops the source before it changes it.
    const double length = clip->Length();
    time += seconds * pitch;
    if (time < length) return;
    if (loop && length > 0) {
        time = std::fmod(time, length);
    } else {
        time = length;
        // Comes before `Enter`, which would stop a voice it still finds. The mixer has its own
        // hold on this one.
        voice.reset();  // the device is a little behind: the last bit may still sound
        Enter(State::Stopped);
    }
}

void AudioSource::Sound(const AudioListener* listener)
{
    // Comes before the look for a mixer, since it also sets the pitch by which `Advance` counts: a
    // sound lasts equally long without one.
    const glm::vec2 gain = HeardBy(listener) * (mute ? 0 : volume);
    Mixer* mixer = Mixer::Find();
    if (!mixer) return voice.reset();  // the next one begins where the sound is by then
    if (!voice) {
        auto reader = clip->Open();
        if (!reader) return;
        voice = std::make_shared<Voice>(std::move(reader), time, gain);
        mixer->Play(voice);
    }
    voice->SetGain(gain);
    voice->SetPitch(pitch);
    voice->SetLoop(loop);
}

/// How loud it is on the left and on the right; the pitch follows from how fast the two approach.
glm::vec2 AudioSource::HeardBy(const AudioListener* listener)
{
    pitch = 1;
    if (!inSpace || !listener) return glm::vec2(1);
    const Transform& ear = listener->GetTransform();
    const glm::vec3 offset = GetTransform().Position() - ear.Position();
    // In the first frame after `Silence` no distance is known, so the source counts as standing
    // still, and a jump in between isn't heard as speed.
    const float now = glm::length(offset), before = std::exchange(distance, now).value_or(now);
    if (doppler && Clock::UnscaledDelta() > 0) {
        const float approach = (before - now) / Clock::UnscaledDelta();
        // Half the speed of sound towards the listener gives 343 / 171.5 = 2, the full speed away
        // from it 0.5. The upper limit also keeps the divisor above zero.
        pitch = kSpeedOfSound / (kSpeedOfSound - std::clamp(approach, -kSpeedOfSound, kSpeedOfSound / 2));
    }
    const float far = std::max(now, kNear);
    const float side = std::clamp(glm::dot(offset / far, ear.Right()), -1.0f, 1.0f);
    // The squares add up to 2 before the distance counts, so the power stays equal from side to
    // side. Two units to the right give (0, 0.71), two in front (0.5, 0.5).
    return glm::vec2(std::sqrt(1 - side), std::sqrt(1 + side)) * (kNear / far);
}

void AudioLoop::Advance(double seconds)
{
    playing.ForEachNow([&](const AudioSource::Place& place) { place.source->Advance(seconds); });
}

void AudioLoop::Sound(bool focused)
{
    if (Mixer* mixer = Mixer::Find()) mixer->SetPaused(!focused);
    const AudioListener* ear = listener && listener->IsActiveAndEnabled() ? listener.Get() : nullptr;
    playing.ForEachNow([&](const AudioSource::Place& place) { place.source->Sound(ear); });
}

}  // namespace engine
