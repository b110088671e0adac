#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "resources/packages/PackageManifest.h"

namespace resources {

struct EncryptResult {
    LoadMethod method;
    std::string bytes;  ///< to be stored
};

/// How the bundles of a package are stored. The packer asks one of these; `PackageDecryptionServices` undoes it.
class IEncryptionServices {
public:
    virtual ~IEncryptionServices() = default;
    virtual EncryptResult Encrypt(std::string_view bundleName, std::string_view bytes) const = 0;

    /// By the name of its class; none if there is no such way.
    static std::unique_ptr<IEncryptionServices> Make(std::string_view name);
};

/// Tables are encrypted; others get bytes in front that hide their kind.
class VorqEncryption : public IEncryptionServices {
public:
    EncryptResult Encrypt(std::string_view bundleName, std::string_view bytes) const override;
};

class FileStreamEncryption : public IEncryptionServices {
public:
    EncryptResult Encrypt(std::string_view bundleName, std::string_view bytes) const override;
};

class MemoryEncryption : public IEncryptionServices {
public:
    EncryptResult Encrypt(std::string_view bundleName, std::string_view bytes) const override;
};

}  // namespace resources
