/*
 * Carries a sound from its table row to its end. Play finds the row, waits for the clip and calls
 * OnLoaded, then Start sets up the source; after that Update watches for the end and sets the
 * volume anew. Endings go through Dispose, which does its work once, and End adds the message to
 * it. What is heard is the row's volume times the player's setting times Level, which the once and
 * fade variants override.
 */
#include "media/audio/AudioAction.h"

#include <algorithm>

#include "core/Ports.h"
#include "core/messages/GlobalEventType.h"
#include "core/settings/GlobalData.h"
#include "engine/base/Clock.h"
#include "engine/base/Identity.h"
#include "engine/tasks/Wait.h"
#include "media/audio/AudioClipHelper.h"
#include "media/audio/AudioManager.h"

namespace media {
namespace {

using core::GlobalData;
using core::GlobalEventType;

constexpr float kFadeSeconds = 1;

core::PlatformPort& Platform() { return core::Port<core::PlatformPort>::Get(); }

}  // namespace

AudioActionBase::AudioActionBase(engine::SceneObject* root, int audioId, const char* prefix)
    : prefix(prefix), s_AudioGuid(static_cast<int>(engine::NextNumber())), s_AudioRoot(root)
{
    s_AudioData.id = audioId;
}

engine::Task<> AudioActionBase::Play()
{
    begun = true;
    AudioManager& manager = AudioManager::Instance();
    const AudioData* row = manager.GetAudioData(s_AudioData.id);
    if (!row || !s_AudioRoot) co_return Dispose();
    s_AudioData = *row;
    load = manager.LoadClip(s_AudioData);
    co_await engine::Done(load);
    // The sound may have been stopped or disposed of during the wait; going on would start it
    // after its end.
    if (over) co_return;
    auto clip = load->Get<engine::AudioClip>();
    // Read after the wait, so that the setting in force now counts, and before OnLoaded, which may
    // already use Volume().
    setting = GetSettingVolume();
    OnLoaded(clip != nullptr);
    Start(std::move(clip));
}

void AudioActionBase::Start(std::shared_ptr<engine::AudioClip> clip)
{
    s_audioSource =
        AudioClipHelper::CreateAudioSource(clip ? s_AudioRoot.Get() : nullptr, prefix + std::to_string(s_AudioGuid));
    if (!s_audioSource) return Dispose();
    s_audioSource->SetInSpace(s_AudioData.Atype != AudioMode::A2D);
    s_audioSource->SetDoppler(s_AudioData.Atype != AudioMode::A3D);
    s_audioSource->SetClip(std::move(clip));
    s_audioSource->SetLoop(Loops());
    s_audioSource->SetTime(static_cast<float>(s_AudioData.StartTime));
    s_audioSource->SetVolume(Volume() * Level());
    s_audioSource->Play();
    // A pause that came during loading found no source to act on, so it is made up for here.
    if (paused) s_audioSource->Pause();
    started = true;
    GlobalEventType::AudioPlayStart.Send(s_AudioGuid);
}

void AudioActionBase::Update()
{
    if (!started || over) return;
    // A source that has fallen silent without being paused has played out.
    if (!s_audioSource || (!paused && !s_audioSource->Playing())) return End();
    if (s_audioSource->Time() >= EndTime()) OnEndTime();
    // OnEndTime and OnUpdate can both end the sound, hence the test before each further step.
    if (!over) OnUpdate();
    if (!over) s_audioSource->SetVolume(Volume() * Level());
}

void AudioActionBase::Pause(bool on)
{
    paused = on;
    if (s_audioSource) on ? s_audioSource->Pause() : s_audioSource->Resume();
}

void AudioActionBase::Mute(bool on)
{
    if (s_audioSource) s_audioSource->SetMute(on);
}

void AudioActionBase::End()
{
    if (over) return;
    Dispose();
    GlobalEventType::AudioPlayEnd.Send(s_AudioGuid);
}

void AudioActionBase::Dispose()
{
    // The flag is set before anything else, so a second call, such as the one from the destructor,
    // does nothing.
    if (std::exchange(over, true)) return;
    OnDispose();
    AudioClipHelper::DestroyAudioSource(s_audioSource.Get());
    if (load && !s_AudioData.IsShortEffect()) load->Release();
}

void AudioActionBase::RefreshAudioVolume(VoiceType type, float volume)
{
    if (type != S_VoiceType()) return;
    setting = volume;
    if (s_audioSource) s_audioSource->SetVolume(Volume() * Level());
}

float AudioActionBase::GetSettingVolume() const
{
    if (S_VoiceType() == VoiceType::Music) return GlobalData::MusicGameVolume;
    return S_VoiceType() == VoiceType::Sound ? float(GlobalData::SoundGameVolume) : 1;
}

float AudioActionBase::EndTime() const
{
    const float length = s_audioSource->Clip()->Length();
    // A row without an end time plays to the end of the clip, and one beyond it is cut: 10 on a
    // clip of 4 seconds gives 4.
    return s_AudioData.EndTime > 0 ? std::min(static_cast<float>(s_AudioData.EndTime), length) : length;
}

// --- played once -----------------------------------------------------------------------------------------------

void AudioOnceAction::OnLoaded(bool hasClip)
{
    // An empty path means the platform does not play this sound; the id then stays 0 and the
    // source itself is heard.
    const std::string path = AudioManager::Instance().GetAndroidAudioID(s_AudioData.id);
    const int id = path.empty() ? 0 : Platform().PlayEffect(path, false, 1, 0, Volume());
    if (hasClip) m_SoundId = id;  // nobody times the other one: it ends by itself
}

void AudioOnceAction::OnDispose()
{
    if (m_SoundId) Platform().StopEffect(m_SoundId);
}

void AudioOnceAction::RefreshAudioVolume(VoiceType type, float volume)
{
    if (m_SoundId && type == S_VoiceType()) Platform().SetEffectsVolume(s_AudioData.Volume() * volume);
    AudioActionBase::RefreshAudioVolume(type, volume);
}

// --- with fades ------------------------------------------------------------------------------------------------

void AudioFadeAction::Stop()
{
    // With no source yet there is nothing to fade, so it ends without a message.
    if (!GetAudioSource() || m_IsFadeOut) return Dispose();
    m_IsFadeOut = true;
}

void AudioFadeAction::OnUpdate()
{
    if (!m_IsFadeOut) return;
    // Falls from 1 to 0 within kFadeSeconds: a frame of 0.1 seconds takes away 0.1.
    left -= engine::Clock::UnscaledDelta() / kFadeSeconds;
    if (left <= 0) End();
}

/// It follows the place in the clip, so that neither a pause nor a long frame leaves it too loud or too soft.
float AudioFadeAction::Level()
{
    const float time = s_audioSource->Time();
    // A time before the start of this pass means the clip has wrapped. From then on the rise is
    // measured from 0, not from the row's start time.
    if (time < begin) begin = 0;  // round again
    const float fromEdge = std::min(time - begin, EndTime() - time);
    // With a pass from 2 to 10, second 2.5 gives 0.5, second 6 gives 1 and second 9.75 gives 0.25.
    // A stop in between multiplies this by what is left, so both fades can overlap.
    return std::clamp(fromEdge / kFadeSeconds, 0.0f, 1.0f) * left;
}

}  // namespace media
