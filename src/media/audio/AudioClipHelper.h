#pragma once

#include <string>

#include "engine/audio/AudioSource.h"
#include "resources/UILoads.h"

namespace media {

/// What sounds are made of: clips, and the objects that play them.
class AudioClipHelper {
public:
    static resources::UILoads::Handle LoadAudioClip(const std::string& path);
    /// On a new object; none without a parent.
    static engine::AudioSource* CreateAudioSource(engine::SceneObject* parent, const std::string& name);
    static void DestroyAudioSource(engine::AudioSource* source);
};

}  // namespace media
