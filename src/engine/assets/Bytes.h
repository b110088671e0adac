#pragma once

#include <cstdint>
#include <cstring>
#include <string>
#include <string_view>

namespace engine {

/// Puts together what `ByteReader` takes apart. Numbers take as many bytes as they need.
class ByteWriter {
public:
    void Number(std::uint64_t value)
    {
        for (; value >= 0x80; value >>= 7) bytes += static_cast<char>(value | 0x80);
        bytes += static_cast<char>(value);
    }
    void Float(float value) { bytes.append(reinterpret_cast<const char*>(&value), sizeof value); }
    void Text(std::string_view text)
    {
        Number(text.size());
        bytes += text;
    }
    std::string bytes;
};

/// Reads bytes that may be damaged: past their end it gives 0 and empty texts, and says so.
class ByteReader {
public:
    explicit ByteReader(std::string_view bytes) : rest(bytes) {}

    std::uint64_t Number()
    {
        std::uint64_t value = 0;
        for (int shift = 0; shift < 64; shift += 7) {
            const auto byte = static_cast<unsigned char>(Take(1).front());
            value |= std::uint64_t(byte & 0x7f) << shift;
            if (byte < 0x80) return value;
        }
        failed = true;
        return 0;
    }
    /// How many things follow, each of at least one byte: never more than there can be.
    std::size_t Count()
    {
        const std::uint64_t count = Number();
        if (count > rest.size()) failed = true;
        return failed ? 0 : count;
    }
    float Float()
    {
        float value = 0;
        std::memcpy(&value, Take(sizeof value).data(), sizeof value);
        return value;
    }
    std::string_view Text()
    {
        const std::size_t size = Count();
        return size > 0 ? Take(size) : std::string_view();
    }
    bool Failed() const { return failed; }
    bool AtEnd() const { return rest.empty(); }

private:
    std::string_view Take(std::size_t count)
    {
        static constexpr std::string_view kNothing("\0\0\0\0\0\0\0\0", 8);
        if (count > rest.size()) {
            failed = true;
            rest = {};
            return kNothing;
        }
        const auto taken = rest.substr(0, count);
        rest.remove_prefix(count);
        return taken;
    }
    std::string_view rest;
    bool failed = false;
};

}  // namespace engine
