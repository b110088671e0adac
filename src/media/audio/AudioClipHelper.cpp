/*
 * Lower-cases a clip's path before asking for the asset, and puts each audio source on a child
 * object of its own, so that destroying the source can remove the whole object.
 */
#include "media/audio/AudioClipHelper.h"

#include "core/utils/Utils.h"
#include "engine/base/Text.h"

namespace media {

resources::UILoads::Handle AudioClipHelper::LoadAudioClip(const std::string& path)
{
    return resources::UILoads::Get().LoadAsset(engine::ToLower(path));
}

engine::AudioSource* AudioClipHelper::CreateAudioSource(engine::SceneObject* parent, const std::string& name)
{
    return parent ? &core::Utils::NewSceneObject(parent, name).AddComponent<engine::AudioSource>() : nullptr;
}

void AudioClipHelper::DestroyAudioSource(engine::AudioSource* source)
{
    if (source) source->GetObject().Destroy();
}

}  // namespace media
