/*
 * Plays parallel sounds from objects in the scene through one shared group, which is made at the
 * first request and again after StopAll.
 */
#include "media/audio/SceneAudioManager.h"

#include "media/audio/AudioManager.h"

namespace media {

SceneAudioManager& SceneAudioManager::Instance()
{
    static SceneAudioManager manager;
    return manager;
}

void SceneAudioManager::Play(AudioCompositeType type, engine::SceneObject* target, const std::vector<int>& ids)
{
    if (type != AudioCompositeType::Parallel) return;
    AudioManager& manager = AudioManager::Instance();
    if (!node) {
        manager.MoveAudioListen(AudioMode::A3D);
        node = manager.CreateNode(type);
    }
    node->Play(target, ids);
}

void SceneAudioManager::PauseParallerNode(bool on)
{
    if (node) node->Pause(on);
}

void SceneAudioManager::StopAll()
{
    // Without a group the audio manager isn't asked for at all, as asking would create it.
    if (const auto left = std::exchange(node, nullptr)) AudioManager::Instance().DestroyNode(left->GetNodeId());
}

}  // namespace media
