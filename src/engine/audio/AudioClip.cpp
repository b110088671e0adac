#include "engine/audio/AudioClip.h"

#include "engine/assets/BundleFile.h"

namespace engine {

std::shared_ptr<Asset> ReadAudioClip(const StoredAsset& stored)
{
    auto bytes = std::make_shared<const std::string>(stored.bytes);
    const auto reader = SoundReader::Open(bytes);
    glm::vec2 first;
    // The decoder finds out too late that it can't make anything of a file, and crashes once it is to jump in it.
    if (!reader || (reader->Samples() > 0 && reader->Read({&first, 1}) == 0)) return nullptr;
    const double seconds = static_cast<double>(reader->Samples()) / reader->Rate();
    return std::make_shared<AudioClip>(std::move(bytes), static_cast<float>(seconds));
}

}  // namespace engine
