#include "core/files/XXTEAHelper.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cstring>
#include <vector>

#include "engine/base/FrameworkException.h"
#include "engine/base/Text.h"

namespace core {
namespace {

static_assert(std::endian::native == std::endian::little, "words are copied as they lie in memory");

using Key = std::array<std::uint32_t, 4>;
constexpr std::uint32_t kDelta = 0x9E3779B9;

Key FullKey(std::span<const std::uint32_t> words)
{
    Key key{};
    std::copy_n(words.begin(), std::min(words.size(), key.size()), key.begin());
    return key;
}

/// Two bytes a character, so that eight characters fill the key.
Key KeyOf(std::string_view text)
{
    const std::u16string units = engine::ToUtf16(text);
    Key key{};
    std::memcpy(key.data(), units.data(), std::min(units.size() * sizeof(char16_t), sizeof key));
    return key;
}

std::vector<std::uint32_t> ToWords(std::string_view bytes, std::size_t extra)
{
    std::vector<std::uint32_t> words((bytes.size() + 3) / 4 + extra);
    if (!bytes.empty()) std::memcpy(words.data(), bytes.data(), bytes.size());
    return words;
}

std::uint32_t Mix(std::uint32_t sum, std::uint32_t next, std::uint32_t before, std::uint32_t key)
{
    return (((before >> 5) ^ (next << 2)) + ((next >> 3) ^ (before << 4))) ^ ((sum ^ next) + (key ^ before));
}

std::uint32_t Rounds(std::size_t count) { return static_cast<std::uint32_t>(6 + 52 / count); }

}  // namespace

void XXTEAHelper::Encrypt(std::span<std::uint32_t> words, std::span<const std::uint32_t> keyWords)
{
    const std::size_t count = words.size();
    if (count < 2) return;
    const Key key = FullKey(keyWords);
    std::uint32_t sum = 0;
    std::uint32_t before = words[count - 1];
    for (std::uint32_t round = Rounds(count); round > 0; --round) {
        sum += kDelta;
        const std::uint32_t shift = (sum >> 2) & 3;
        std::uint32_t word = words[0];
        for (std::size_t i = 0; i + 1 < count; ++i) {
            const std::uint32_t next = words[i + 1];
            before = word + Mix(sum, next, before, key[(i & 3) ^ shift]);
            words[i] = before;
            word = next;
        }
        before = words[count - 1] = word + Mix(sum, words[0], before, key[((count - 1) & 3) ^ shift]);
    }
}

void XXTEAHelper::Decrypt(std::span<std::uint32_t> words, std::span<const std::uint32_t> keyWords)
{
    const std::size_t count = words.size();
    if (count < 2) return;
    const Key key = FullKey(keyWords);
    std::uint32_t next = words[0];
    for (std::uint32_t sum = Rounds(count) * kDelta; sum != 0; sum -= kDelta) {
        const std::uint32_t shift = (sum >> 2) & 3;
        for (std::size_t i = count - 1; i > 0; --i)
            next = words[i] -= Mix(sum, next, words[i - 1], key[(i & 3) ^ shift]);
        next = words[0] -= Mix(sum, next, words[count - 1], key[shift]);
    }
}

std::string XXTEAHelper::Encrypt(std::string_view bytes, std::string_view key)
{
    if (bytes.empty()) return {};
    std::vector<std::uint32_t> words = ToWords(bytes, 1);
    words.back() = static_cast<std::uint32_t>(bytes.size());
    Encrypt(words, KeyOf(key));
    return {reinterpret_cast<const char*>(words.data()), words.size() * 4};
}

std::string XXTEAHelper::Decrypt(std::string_view bytes, std::string_view key)
{
    if (bytes.empty()) return {};
    std::vector<std::uint32_t> words = ToWords(bytes, 0);
    Decrypt(words, KeyOf(key));
    const std::size_t length = words.back();
    if (length > words.size() * 4) throw engine::FrameworkException("The bytes were not encrypted with this key.");
    return {reinterpret_cast<const char*>(words.data()), length};
}

}  // namespace core
