/*
 * Lets libsndfile decode a sound whose bytes lie in memory. Four callbacks serve those bytes as a
 * file, and the decoder's floats become stereo pairs. A reader comes only from Open, so whoever
 * holds one has an open decoder. Seeking and reading share one position and one buffer, which is
 * why two threads can't use a reader at once.
 */
#include "engine/audio/SoundReader.h"

#include <sndfile.h>

#include <algorithm>
#include <cstring>

namespace engine {

/// Lets the decoder read from memory as if it were a file.
struct MemoryFile {
    using Memory = SoundReader::Memory;

    static sf_count_t Size(void* data) { return static_cast<sf_count_t>(static_cast<Memory*>(data)->bytes->size()); }
    static sf_count_t Tell(void* data) { return static_cast<Memory*>(data)->place; }
    static sf_count_t Seek(sf_count_t offset, int from, void* data)
    {
        // Whatever is neither SEEK_SET nor SEEK_CUR counts from the end.
        const sf_count_t start = from == SEEK_SET ? 0 : from == SEEK_CUR ? Tell(data) : Size(data);
        // Kept within the bytes, so that the count in Read can't become negative: offset -10 from
        // the start gives 0.
        return static_cast<Memory*>(data)->place = std::clamp<sf_count_t>(start + offset, 0, Size(data));
    }
    static sf_count_t Read(void* target, sf_count_t count, void* data)
    {
        Memory& memory = *static_cast<Memory*>(data);
        count = std::min(count, Size(data) - memory.place);
        std::memcpy(target, memory.bytes->data() + memory.place, static_cast<std::size_t>(count));
        memory.place += count;
        return count;
    }
};

std::unique_ptr<SoundReader> SoundReader::Open(std::shared_ptr<const std::string> bytes)
{
    std::unique_ptr<SoundReader> reader(new SoundReader);
    reader->memory.bytes = std::move(bytes);
    SF_VIRTUAL_IO io{&MemoryFile::Size, &MemoryFile::Seek, &MemoryFile::Read, nullptr, &MemoryFile::Tell};
    SF_INFO info{};
    // The decoder keeps this address for its callbacks until it is closed, so it must be that of
    // the member, not of a local.
    reader->file = sf_open_virtual(&io, SFM_READ, &info, &reader->memory);
    constexpr int kHighestRate = 192'000;  // a file that claims more would keep the mixer busy for ever
    // A file that was opened but is refused here is closed by the reader's destructor.
    if (!reader->file || info.samplerate <= 0 || info.samplerate > kHighestRate) return nullptr;
    reader->rate = info.samplerate;
    reader->channels = info.channels;
    reader->samples = info.frames;
    return reader;
}

SoundReader::~SoundReader()
{
    if (file) sf_close(file);
}

void SoundReader::Seek(std::int64_t sample) { sf_seek(file, std::clamp<std::int64_t>(sample, 0, samples), SEEK_SET); }

std::size_t SoundReader::Read(std::span<glm::vec2> stereo)
{
    decoded.resize(stereo.size() * static_cast<std::size_t>(channels));
    const auto count = sf_readf_float(file, decoded.data(), static_cast<sf_count_t>(stereo.size()));
    // Mono goes to both sides; of more than two channels only the first two are heard.
    const int right = channels > 1 ? 1 : 0;
    for (sf_count_t i = 0; i < count; ++i) stereo[i] = {decoded[i * channels], decoded[i * channels + right]};
    return static_cast<std::size_t>(std::max<sf_count_t>(count, 0));
}

}  // namespace engine
