#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

namespace core {

/// The XXTEA block cipher over whole texts of bytes. What it writes carries its own length and nothing else. Any
/// thread.
class XXTEAHelper {
public:
    static std::string Encrypt(std::string_view bytes, std::string_view key);
    /// Throws for bytes that this key can't have made.
    static std::string Decrypt(std::string_view bytes, std::string_view key);

    /// In place. Fewer than two words stay as they are; a key shorter than four words ends in zeros.
    static void Encrypt(std::span<std::uint32_t> words, std::span<const std::uint32_t> key);
    static void Decrypt(std::span<std::uint32_t> words, std::span<const std::uint32_t> key);
};

}  // namespace core
