/*
 * Passes each request to the group of its kind, found in the array at the type's number less one.
 * The groups belong to the audio manager; only references are held here. Play fills an empty slot,
 * and letting go empties it, so the next request gets a new group while the old one may still
 * fade.
 */
#include "media/audio/UIAudioManager.h"

#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "media/audio/AudioManager.h"

namespace media {

UIAudioManager& UIAudioManager::Instance()
{
    static UIAudioManager manager;
    return manager;
}

std::vector<int> UIAudioManager::Play(AudioCompositeType type, const std::vector<int>& ids)
{
    Node& node = NodeOf(type);
    if (!node) node = AudioManager::Instance().CreateNode(type);
    return node->Play(ids);
}

void UIAudioManager::LetGo(Node& node)
{
    // The slot is emptied before the group stops, so a sound requested during the stopping goes to
    // a new group.
    if (const Node left = std::exchange(node, nullptr)) AudioManager::Instance().DestroyNode(left->GetNodeId());
}

void UIAudioManager::StopAll()
{
    for (Node& node : nodes) LetGo(node);
}

void UIAudioManager::StopParallelNode(VoiceType type)
{
    core::CLog::AudioLog(engine::Format("StopParallelNode==StopParallelNode[{0}]", type));
    // Stops the sounds but keeps the group for the next request.
    if (Node& node = NodeOf(AudioCompositeType::Parallel)) node->Stop(type);
}

void UIAudioManager::StopParallelAudioByGUID(int guid)
{
    if (Node& node = NodeOf(AudioCompositeType::Parallel)) node->StopByGUID(guid);
}

void UIAudioManager::StopSingleNode(bool stop)
{
    if (stop) LetGo(NodeOf(AudioCompositeType::Single));
}

void UIAudioManager::PauseParallerNode(bool on)
{
    if (Node& node = NodeOf(AudioCompositeType::Parallel)) node->Pause(on);
}

void UIAudioManager::PauseAll(bool on)
{
    for (Node& node : nodes)
        if (node) node->Pause(on);
}

}  // namespace media
