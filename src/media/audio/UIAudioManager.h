#pragma once

#include <array>
#include <vector>

#include "media/audio/AudioComposite.h"

namespace media {

/// Plays the sounds of the game, by their numbers:
///
///     UIAudioManager::Instance().Play(AudioCompositeType::Parallel, {1003});
///
/// It has one group of each kind, made when it is first needed.
class UIAudioManager {
public:
    static UIAudioManager& Instance();

    /// The numbers by which parallel sounds can be stopped.
    std::vector<int> Play(AudioCompositeType type, const std::vector<int>& ids);
    void StopAll();
    void StopParallelNode(VoiceType type);
    void StopParallelAudioByGUID(int guid);
    void StopSingleNode(bool stop);
    void PauseParallerNode(bool on);
    void PauseAll(bool on);
    static void Destroy() { Instance() = {}; }

private:
    using Node = engine::Ref<AudioCompositeBase>;
    Node& NodeOf(AudioCompositeType type) { return nodes.at(static_cast<std::size_t>(type) - 1); }
    static void LetGo(Node& node);

    std::array<Node, 3> nodes;
};

}  // namespace media
