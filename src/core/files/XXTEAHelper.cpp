/*
 * Encrypts and decrypts byte texts as arrays of 32-bit words, changed in place. Encrypt pads the
 * text with zeros, puts its length into one more word at the end and runs the rounds over all of
 * it; Decrypt undoes the rounds and cuts the text to that length. Keys are brought to four words
 * first, from text by KeyOf, from words by FullKey.
 */
#include "core/files/XXTEAHelper.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cstring>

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
    // Units beyond the eighth are ignored, and a shorter text leaves zeros behind it.
    std::memcpy(key.data(), units.data(), std::min(units.size() * sizeof(char16_t), sizeof key));
    return key;
}

/// A copy that ends in zeros up to a whole word, and in more words.
std::string Padded(std::string_view bytes, std::size_t moreWords)
{
    // Five bytes with one more word give (8 / 4 + 1) * 4 = 12: two words of text and one for the
    // length.
    const std::size_t size = ((bytes.size() + 3) / 4 + moreWords) * 4;
    std::string padded;
    padded.reserve(size);
    padded.append(bytes).resize(size);
    return padded;
}

/// They are worked on where they lie: for a large text, memory for another copy takes longer than the cipher.
std::span<std::uint32_t> WordsOf(std::string& padded)
{
    return {reinterpret_cast<std::uint32_t*>(padded.data()), padded.size() / 4};
}

std::uint32_t Mix(std::uint32_t sum, std::uint32_t next, std::uint32_t before, std::uint32_t key)
{
    return (((before >> 5) ^ (next << 2)) + ((next >> 3) ^ (before << 4))) ^ ((sum ^ next) + (key ^ before));
}

// Short texts get more rounds: 2 words give 32, 52 give 7, and from 53 on it is 6. The count must
// not be zero.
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
            // Here word holds the old value of this place, while before becomes the new one, which
            // the next place mixes in.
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
    // Starts at the sum that encryption ended with, modulo 2^32, and reaches zero after the same
    // number of rounds.
    for (std::uint32_t sum = Rounds(count) * kDelta; sum != 0; sum -= kDelta) {
        const std::uint32_t shift = (sum >> 2) & 3;
        // Goes from the end to the front, because words[i - 1] must still be encrypted when it is
        // mixed in.
        for (std::size_t i = count - 1; i > 0; --i)
            next = words[i] -= Mix(sum, next, words[i - 1], key[(i & 3) ^ shift]);
        next = words[0] -= Mix(sum, next, words[count - 1], key[shift]);
    }
}

std::string XXTEAHelper::Encrypt(std::string_view bytes, std::string_view key)
{
    if (bytes.empty()) return {};
    // The extra word also makes at least two, the fewest that the cipher changes.
    std::string cipher = Padded(bytes, 1);
    const auto words = WordsOf(cipher);
    words.back() = static_cast<std::uint32_t>(bytes.size());
    Encrypt(words, KeyOf(key));
    return cipher;
}

std::string XXTEAHelper::Decrypt(std::string_view bytes, std::string_view key)
{
    if (bytes.empty()) return {};
    std::string text = Padded(bytes, 0);
    const auto words = WordsOf(text);
    Decrypt(words, KeyOf(key));
    const std::size_t length = words.back();
    // A wrong key scrambles the length word as well, and a value beyond the buffer shows it.
    if (length > text.size()) throw engine::FrameworkException("The bytes were not encrypted with this key.");
    text.resize(length);
    return text;
}

}  // namespace core
