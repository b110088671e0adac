#pragma once

#include <vector>

#include "media/audio/AudioComposite.h"

namespace media {

/// Plays sounds that come from a place in the scene. They end with the object that they come from.
class SceneAudioManager {
public:
    static SceneAudioManager& Instance();

    /// All at once; other kinds of groups do nothing.
    void Play(AudioCompositeType type, engine::SceneObject* target, const std::vector<int>& ids);
    void PauseParallerNode(bool on);
    void PauseAll(bool on) { PauseParallerNode(on); }
    void StopAll();
    static void Destroy() { Instance().StopAll(); }

private:
    engine::Ref<AudioCompositeBase> node;
};

}  // namespace media
