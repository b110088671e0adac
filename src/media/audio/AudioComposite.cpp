/*
 * Makes sounds, steps them once a frame and decides when each may play. NewAudio turns an id and a
 * type into an action at the end of the list, and Update steps the actions and erases those that
 * are over. The parallel group plays each sound as soon as it is added, while the sequence and the
 * single group leave that to PlayNext. Loops go by index because a sound may call back and add
 * another while the loop runs.
 */
#include "media/audio/AudioComposite.h"

#include "core/utils/Utils.h"
#include "media/audio/AudioManager.h"

namespace media {
namespace {

/// In a sequence a sound without end would keep all others waiting.
AudioActionType WithEnd(AudioActionType type)
{
    if (type == AudioActionType::Loop) return AudioActionType::Once;
    return type == AudioActionType::LoopFade ? AudioActionType::Fade : type;
}

}  // namespace

AudioCompositeBase::AudioCompositeBase(engine::SceneObject* parent, int id, const char* prefix)
    : s_NodeId(id), object(core::Utils::NewSceneObject(parent, prefix + std::to_string(id)))
{
    // Sounds start below the group's own object. A parallel group may point this elsewhere later,
    // but Destroy still removes the own object.
    s_AudioRoot = object;
}

void AudioCompositeBase::Pause(bool on) const
{
    for (const auto& sound : sounds) sound->Pause(on);
}

void AudioCompositeBase::Destroy()
{
    // Entries stay in the list, as a caller may still be walking it. The destructor calls this
    // too, so it can run more than once.
    for (const auto& sound : sounds) sound->Dispose();
    engine::Destroy(object.Get());
}

void AudioCompositeBase::LetGo()
{
    // Stopping may leave sounds that still fade, so the group stays until Update has erased the
    // last of them.
    letGo = true;
    Stop(VoiceType::Any);
}

void AudioCompositeBase::Update()
{
    // The size is read again at each step, so a sound added by a callback is stepped in the same
    // frame. References to sounds stay valid when the vector grows, since it holds pointers.
    for (std::size_t i = 0; i < sounds.size(); ++i) sounds[i]->Update();
    std::erase_if(sounds, [](const auto& sound) { return sound->IsOver(); });
}

AudioActionBase& AudioCompositeBase::NewAudio(int audioId, AudioActionType type)
{
    const auto add = [&]<class Action>(std::unique_ptr<Action> made) -> AudioActionBase& {
        return *sounds.emplace_back(std::move(made));
    };
    engine::SceneObject* root = s_AudioRoot.Get();
    switch (type) {
        case AudioActionType::Loop:
            return add(std::make_unique<AudioLoopAction>(root, audioId));
        case AudioActionType::Fade:
            return add(std::make_unique<AudioFadeAction>(root, audioId));
        case AudioActionType::LoopFade:
            return add(std::make_unique<AudioLoopFadeAction>(root, audioId));
        // Once, and any value outside the enum.
        default:
            return add(std::make_unique<AudioOnceAction>(root, audioId));
    }
}

AudioActionType AudioCompositeBase::GetAudioType(int audioId)
{
    const AudioData* row = AudioManager::Instance().GetAudioData(audioId);
    // An id without a row counts as Once.
    return row ? row->Ptype : AudioActionType::Once;
}

// --- all at once -----------------------------------------------------------------------------------------------

std::vector<int> AudioParallel::Play(std::span<const int> ids)
{
    std::vector<int> guids;
    for (const int id : ids) {
        AudioActionBase& sound = NewAudio(id, GetAudioType(id));
        guids.push_back(sound.GetAudioGuid());
        sound.Play();
    }
    return guids;
}

std::vector<int> AudioParallel::Play(engine::SceneObject* parent, std::span<const int> ids)
{
    if (!parent) return {};
    s_AudioRoot = parent;
    return Play(ids);
}

void AudioParallel::Stop(VoiceType type)
{
    // The count is taken beforehand, so sounds that a callback adds during the stopping are
    // spared. Those already fading out are left to finish.
    for (std::size_t i = 0, count = Sounds().size(); i < count; ++i) {
        AudioActionBase& sound = *Sounds()[i];
        const bool isMeant = type == VoiceType::Any || type == sound.S_VoiceType();
        if (isMeant && !sound.IsFadingOut()) sound.Stop();
    }
}

void AudioParallel::StopByGUID(int guid)
{
    for (std::size_t i = 0; i < Sounds().size(); ++i)
        if (AudioActionBase& sound = *Sounds()[i]; sound.GetAudioGuid() == guid && !sound.IsFadingOut()) sound.Stop();
}

// --- in turn ---------------------------------------------------------------------------------------------------

void AudioInTurn::Update()
{
    // Finished sounds are erased first, so the next one starts in the same frame.
    AudioCompositeBase::Update();
    PlayNext();
}

/// One that fails is over at once, and the next has its turn.
void AudioInTurn::PlayNext() const
{
    // Passes over finished sounds and halts at the first that is still going. With one over and
    // two waiting, it starts the second and leaves the third alone.
    for (std::size_t i = 0; i < Sounds().size(); ++i) {
        AudioActionBase& sound = *Sounds()[i];
        if (!sound.IsOver() && !sound.HasBegun()) sound.Play();
        if (!sound.IsOver()) return;
    }
}

std::vector<int> AudioSequence::Play(std::span<const int> ids)
{
    // New sounds queue behind those still in the list; PlayNext starts one only if nothing before
    // it is unfinished.
    for (const int id : ids) NewAudio(id, WithEnd(GetAudioType(id)));
    PlayNext();
    return {};
}

void AudioSequence::Stop(VoiceType)
{
    for (std::size_t i = 0; i < Sounds().size(); ++i)
        if (Sounds()[i]->GetAudioSource()) Sounds()[i]->Stop();
    Destroy();
}

std::vector<int> AudioSingle::Play(std::span<const int> ids)
{
    // Sounds that have begun are stopped and may take time to end; waiting ones are dropped, or
    // they would play before the new one. If A plays and B waits, asking for C stops A, drops B,
    // and starts C once A is over.
    for (std::size_t i = 0, count = Sounds().size(); i < count; ++i)
        Sounds()[i]->HasBegun() ? Sounds()[i]->Stop() : Sounds()[i]->Dispose();
    // Only the first id counts, and an empty list asks for id 0.
    const int id = ids.empty() ? 0 : ids.front();
    NewAudio(id, GetAudioType(id));
    PlayNext();
    return {};
}

void AudioSingle::Stop(VoiceType)
{
    for (std::size_t i = 0, count = Sounds().size(); i < count; ++i)
        if (Sounds()[i]->HasBegun()) Sounds()[i]->Stop();
    Destroy();
}

}  // namespace media
