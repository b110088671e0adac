#include "resources/packages/BundleEncryption.h"

#include "core/files/XXTEAHelper.h"
#include "core/settings/FrameworkSettings.h"
#include "resources/packages/BundleStream.h"

namespace resources {

std::unique_ptr<IEncryptionServices> IEncryptionServices::Make(std::string_view name)
{
    if (name == "VorqEncryption") return std::make_unique<VorqEncryption>();
    if (name == "FileStreamEncryption") return std::make_unique<FileStreamEncryption>();
    if (name == "MemoryEncryption") return std::make_unique<MemoryEncryption>();
    return nullptr;
}

EncryptResult VorqEncryption::Encrypt(std::string_view bundleName, std::string_view bytes) const
{
    for (const std::string_view tables : {"data_level", "data_config"})
        if (bundleName.find(tables) != std::string_view::npos) return MemoryEncryption().Encrypt(bundleName, bytes);
    return {LoadMethod::FileOffset, std::string(bundleName.size(), '\0').append(bytes)};
}

EncryptResult FileStreamEncryption::Encrypt(std::string_view, std::string_view bytes) const
{
    std::string masked(bytes);
    BundleStream::Mask(masked.data(), masked.size(), BundleStream::Key());
    return {LoadMethod::Stream, std::move(masked)};
}

EncryptResult MemoryEncryption::Encrypt(std::string_view, std::string_view bytes) const
{
    return {LoadMethod::Memory, core::XXTEAHelper::Encrypt(bytes, core::FrameworkSettings::Get().keys.files)};
}

}  // namespace resources
