/*
 * Reads a finished bundle and returns its hidden bytes with the method for opening them, chosen by
 * the bundle's name.
 */
#include "core/files/VorqEncryption.h"

#include "core/files/EncryptFileHelper.h"
#include "engine/base/Files.h"
#include "engine/base/FrameworkException.h"
#include "engine/base/Text.h"

namespace core {

EncryptedBundle VorqEncryption::Encrypt(std::string_view bundleName, const std::string& path)
{
    for (const std::string_view hidden : {"data_level", "data_config"})
        if (bundleName.find(hidden) != std::string_view::npos)
            return {BundleLoadMethod::FromMemory, EncryptFileHelper::EncryptFileBytes(path)};
    const auto bytes = engine::Files::Read(path);
    if (!bytes) throw engine::FrameworkException("The file can't be read: " + path);
    // Counted in UTF-16 units, not bytes: "ui_main" puts seven zeros in front, so the bundle
    // starts at offset 7.
    return {BundleLoadMethod::FromFileOffset, std::string(engine::Utf16Length(bundleName), '\0') + *bytes};
}

}  // namespace core
