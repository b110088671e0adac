#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Task.h"
#include "media/audio/AudioData.h"
#include "resources/UILoads.h"

namespace media {

/// Plays one row of "AudioConfig", once: a group of sounds makes, starts and steps it. It sends "AudioPlayStart" and
/// "AudioPlayEnd" with its own number. One without row or clip is over at once, and silently.
class AudioActionBase : public engine::TaskOwner {
public:
    AudioActionBase(engine::SceneObject* root, int audioId, const char* prefix);
    ~AudioActionBase() override { Dispose(); }

    /// The sound begins when its clip has loaded.
    engine::Task<> Play();
    void Update();  ///< once a frame
    void Pause(bool on);
    void Mute(bool on);
    /// At once, or with a fade. One that still loads is never heard.
    virtual void Stop() { End(); }
    /// At once, and without a word.
    void Dispose();
    virtual void RefreshAudioVolume(VoiceType type, float volume);

    bool HasBegun() const { return begun; }
    virtual bool IsFadingOut() const { return false; }
    bool IsOver() const { return over; }
    bool IsPlaying() const { return s_audioSource && s_audioSource->Playing(); }

    int GetAudioGuid() const { return s_AudioGuid; }
    engine::AudioSource* GetAudioSource() const { return s_audioSource.Get(); }  ///< none while it loads
    VoiceType S_VoiceType() const { return s_AudioData.VoiceType; }
    const AudioData& Row() const { return s_AudioData; }

protected:
    /// Before the source starts. Without a clip none will.
    virtual void OnLoaded(bool hasClip) {}
    virtual void OnUpdate() {}
    virtual void OnEndTime() { End(); }
    virtual void OnDispose() {}
    virtual bool Loops() const { return false; }
    /// What this moment leaves of the full volume: 0…1.
    virtual float Level() { return 1; }

    float Volume() const { return s_AudioData.Volume() * setting; }
    float EndTime() const;  ///< of the clip, or where the row ends it before
    void End();

    AudioData s_AudioData;
    engine::Ref<engine::AudioSource> s_audioSource;

private:
    void Start(std::shared_ptr<engine::AudioClip> clip);
    float GetSettingVolume() const;

    const char* const prefix;
    const int s_AudioGuid;
    engine::Ref<engine::SceneObject> s_AudioRoot;
    resources::UILoads::Handle load;
    float setting = 1;  ///< the player's volume for this voice
    bool begun = false, started = false, paused = false, over = false;
};

/// Short effects that the platform plays itself have a silent source, which only times them.
class AudioOnceAction final : public AudioActionBase {
public:
    AudioOnceAction(engine::SceneObject* root, int audioId) : AudioActionBase(root, audioId, "once_") {}
    void RefreshAudioVolume(VoiceType type, float volume) override;

private:
    void OnLoaded(bool hasClip) override;
    void OnDispose() override;
    float Level() override { return m_SoundId ? 0 : 1; }

    int m_SoundId = 0;  ///< the platform's
};

class AudioLoopAction final : public AudioActionBase {
public:
    AudioLoopAction(engine::SceneObject* root, int audioId) : AudioActionBase(root, audioId, "loop_") {}

private:
    bool Loops() const override { return true; }
    void OnEndTime() override {}
};

/// Rises in its first second and falls in its last one. When it is stopped it falls too; stopped again it ends at once.
class AudioFadeAction : public AudioActionBase {
public:
    AudioFadeAction(engine::SceneObject* root, int audioId, const char* prefix = "fade_")
        : AudioActionBase(root, audioId, prefix)
    {
    }
    void Stop() override;
    bool IsFadingOut() const override { return m_IsFadeOut; }

private:
    void OnLoaded(bool) override { begin = static_cast<float>(s_AudioData.StartTime); }
    void OnUpdate() override;
    float Level() override;

    float begin = 0;  ///< of this pass, in the clip
    bool m_IsFadeOut = false;
    float left = 1;  ///< of the volume since it was stopped
};

/// The same round and round.
class AudioLoopFadeAction final : public AudioFadeAction {
public:
    AudioLoopFadeAction(engine::SceneObject* root, int audioId) : AudioFadeAction(root, audioId, "loopFade_") {}

private:
    bool Loops() const override { return true; }
    void OnEndTime() override { s_audioSource->SetTime(0); }
};

}  // namespace media
