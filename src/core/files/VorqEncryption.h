#pragma once

#include <string>
#include <string_view>

namespace core {

/// How the program has to open an encrypted bundle.
enum class BundleLoadMethod { FromFileOffset, FromMemory };

struct EncryptedBundle {
    BundleLoadMethod method;
    std::string bytes;
};

/// Hides finished bundles of the asset packages: configuration is encrypted whole, others begin behind as many zeros as
/// their name has characters.
class VorqEncryption {
public:
    static EncryptedBundle Encrypt(std::string_view bundleName, const std::string& path);
};

}  // namespace core
