#include "engine/base/Identity.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <atomic>

namespace engine {

std::string Hex(std::string_view bytes)
{
    constexpr std::string_view digits = "0123456789abcdef";
    std::string text;
    text.reserve(bytes.size() * 2);
    for (const char byte : bytes) {
        const auto value = static_cast<unsigned char>(byte);
        text += digits[value >> 4];
        text += digits[value & 15];
    }
    return text;
}

std::string Md5(std::string_view bytes)
{
    std::array<unsigned char, EVP_MAX_MD_SIZE> digest;
    unsigned size = 0;
    if (!EVP_Digest(bytes.data(), bytes.size(), digest.data(), &size, EVP_md5(), nullptr))
        throw std::runtime_error("no MD5 on this machine");
    return Hex({reinterpret_cast<const char*>(digest.data()), size});
}

std::string SecureBytes(std::size_t count)
{
    std::string bytes(count, '\0');
    if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), static_cast<int>(count)) != 1)
        throw std::runtime_error("the system has no secure random bytes");
    return bytes;
}

std::string NewIdentifier()
{
    std::string bytes = SecureBytes(16);
    bytes[6] = static_cast<char>((bytes[6] & 0x0F) | 0x40);  // marked as random, as everybody's tools expect it
    bytes[8] = static_cast<char>((bytes[8] & 0x3F) | 0x80);
    return Hex(bytes);
}

std::uint32_t NextNumber()
{
    static std::atomic<std::uint32_t> last = 0;
    return ++last;
}

}  // namespace engine
