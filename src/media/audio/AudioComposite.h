#pragma once

#include <memory>
#include <span>
#include <vector>

#include "media/audio/AudioAction.h"

namespace media {

/// A group of sounds with a rule of its own for when each of them plays. The audio manager makes and steps it. Whoever
/// hears of a sound may ask the group for another one at once.
class AudioCompositeBase : public engine::Tracked {
public:
    AudioCompositeBase(engine::SceneObject* parent, int id, const char* prefix);
    ~AudioCompositeBase() override { Destroy(); }

    int GetNodeId() const { return s_NodeId; }
    /// The numbers of the sounds, where they can be stopped one by one.
    virtual std::vector<int> Play(std::span<const int> ids) = 0;
    virtual std::vector<int> Play(engine::SceneObject* parent, std::span<const int> ids) { return {}; }
    virtual void Stop(VoiceType type) = 0;
    virtual void StopByGUID(int guid) {}
    void Pause(bool on) const;
    /// Ends everything at once. The group is of no use afterwards.
    void Destroy();
    /// Nobody will ask it for more: it ends with its last sound.
    void LetGo();
    bool IsOver() const { return letGo && sounds.empty(); }

    virtual void Update();  ///< once a frame
    /// Those that play, load or wait, in the order in which they were asked for.
    const std::vector<std::unique_ptr<AudioActionBase>>& Sounds() const { return sounds; }

protected:
    AudioActionBase& NewAudio(int audioId, AudioActionType type);
    static AudioActionType GetAudioType(int audioId);

    engine::Ref<engine::SceneObject> s_AudioRoot;  ///< where the sounds come from

private:
    const int s_NodeId;
    const engine::Ref<engine::SceneObject> object;
    std::vector<std::unique_ptr<AudioActionBase>> sounds;
    bool letGo = false;
};

/// All at once.
class AudioParallel final : public AudioCompositeBase {
public:
    AudioParallel(engine::SceneObject* parent, int id) : AudioCompositeBase(parent, id, "parallel_") {}
    std::vector<int> Play(std::span<const int> ids) override;
    /// They sound from the parent's place, and so do all that follow.
    std::vector<int> Play(engine::SceneObject* parent, std::span<const int> ids) override;
    void Stop(VoiceType type) override;
    void StopByGUID(int guid) override;
};

/// The first plays while the others wait. Stopping it ends it for good.
class AudioInTurn : public AudioCompositeBase {
public:
    using AudioCompositeBase::AudioCompositeBase;
    void Update() override;

protected:
    void PlayNext() const;
};

/// One after another.
class AudioSequence final : public AudioInTurn {
public:
    AudioSequence(engine::SceneObject* parent, int id) : AudioInTurn(parent, id, "sequence_") {}
    std::vector<int> Play(std::span<const int> ids) override;
    void Stop(VoiceType) override;
};

/// One at a time: a new one takes the place of those before.
class AudioSingle final : public AudioInTurn {
public:
    AudioSingle(engine::SceneObject* parent, int id) : AudioInTurn(parent, id, "single_") {}
    std::vector<int> Play(std::span<const int> ids) override;
    void Stop(VoiceType) override;
};

}  // namespace media
