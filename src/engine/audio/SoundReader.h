#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>

#include <glm/glm.hpp>

struct sf_private_tag;

namespace engine {

/// Decodes the bytes of a sound file (ogg, mp3, wav) bit by bit, as stereo. Any thread, but one at a time.
class SoundReader {
public:
    /// None if these bytes are no sound.
    static std::unique_ptr<SoundReader> Open(std::shared_ptr<const std::string> bytes);
    ~SoundReader();
    SoundReader(const SoundReader&) = delete;

    int Rate() const { return rate; }  ///< samples a second
    std::int64_t Samples() const { return samples; }
    void Seek(std::int64_t sample);
    /// How many it wrote: fewer than there is room for only at the end.
    std::size_t Read(std::span<glm::vec2> stereo);

private:
    struct Memory {
        std::shared_ptr<const std::string> bytes;
        std::int64_t place = 0;
    };
    friend struct MemoryFile;
    SoundReader() = default;

    Memory memory;
    sf_private_tag* file = nullptr;
    int rate = 0;
    int channels = 0;
    std::int64_t samples = 0;
    std::vector<float> decoded;
};

}  // namespace engine
