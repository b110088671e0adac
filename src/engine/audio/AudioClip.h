#pragma once

#include "engine/assets/Asset.h"
#include "engine/audio/SoundReader.h"

namespace engine {

struct StoredAsset;

/// A sound. It stays packed, and is decoded while it plays.
class AudioClip : public Asset {
public:
    static void Describe(TypeBuilder<AudioClip>& type) { type.Name("Engine.AudioClip").Base<Asset>(); }

    AudioClip(std::shared_ptr<const std::string> bytes, float seconds) : bytes(std::move(bytes)), length(seconds) {}
    float Length() const { return length; }  ///< seconds
    std::size_t HeldBytes() const override { return bytes ? bytes->size() : 0; }
    std::unique_ptr<SoundReader> Open() const { return SoundReader::Open(bytes); }

private:
    std::shared_ptr<const std::string> bytes;
    float length;
};

/// None if the bytes are no sound.
std::shared_ptr<Asset> ReadAudioClip(const StoredAsset& stored);

}  // namespace engine
