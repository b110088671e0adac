/*
 * Reads the two setting files and gathers what is wrong with them instead of stopping at the first
 * fault. Each file is checked as JSON first and then read as a record, whose errors carry their
 * own lines. The caller gets settings back in any case and has to look at the mistakes before
 * using them.
 */
#include "packer/PackSettings.h"

#include "core/settings/FrameworkSettings.h"
#include "engine/base/Files.h"
#include "engine/base/FrameworkException.h"
#include "engine/base/Record.h"
#include "packer/JsonCheck.h"
#include "resources/packages/BundleEncryption.h"

namespace packer {
namespace {

constexpr const char* kFile = "pack.json";
constexpr const char* kKeys = "settings.json";

template <class T>
T Read(const std::string& content, const char* file, Mistakes& mistakes)
{
    const std::string text = engine::Files::ReadText(content + '/' + file).value_or("");
    if (!CheckJson(file, text, mistakes)) return {};
    std::vector<engine::RecordError> errors;
    const auto read = engine::ReadRecord<T>(text, {.errors = &errors});
    for (const auto& error : errors) mistakes.Add(file, error.line, error.place + " " + error.problem);
    return read.value_or(T());
}

}  // namespace

void StorePack::Describe(engine::TypeBuilder<StorePack>& type)
{
    type.Name("Packer.StorePack").Field<&StorePack::name>("name").Field<&StorePack::kind>("kind");
}

void PackagePlan::Describe(engine::TypeBuilder<PackagePlan>& type)
{
    type.Name("Packer.PackagePlan").Field<&PackagePlan::encryption>("encryption").Field<&PackagePlan::tags>("tags");
}

void PackSettings::Describe(engine::TypeBuilder<PackSettings>& type)
{
    // `Packing` compares this record, written out, with that of the last run. A field that changes
    // the files has to be described here, or old bundles would pass as fresh.
    type.Name("Packer.PackSettings").Field<&PackSettings::game>("game").Field<&PackSettings::folder>("folder");
    type.Field<&PackSettings::seed>("seed").Field<&PackSettings::version>("version");
    type.Field<&PackSettings::versionData>("versionData").Field<&PackSettings::storePack>("storePack");
    type.Field<&PackSettings::package>("package");
}

PackSettings PackSettings::Load(const std::string& content, Mistakes& mistakes)
{
    const std::size_t before = mistakes.Count();
    Read<core::FrameworkSettings>(content, kKeys, mistakes);
    try {
        // Loaded only if the check above found nothing new, so that one fault isn't told twice.
        if (mistakes.Count() == before) core::FrameworkSettings::Load(content + '/' + kKeys);
    } catch (const engine::FrameworkException& error) {
        mistakes.Add(kKeys, 1, error.what());
    }
    const auto settings = Read<PackSettings>(content, kFile, mistakes);
    if (settings.game.empty() || settings.folder.empty()) mistakes.Add(kFile, 1, "names no game or no folder");
    // Made only to try the name. `PackageTree` makes its own and uses it without asking whether
    // there is one.
    if (settings.package && !resources::IEncryptionServices::Make(settings.package->encryption))
        mistakes.Add(kFile, 1, "package.encryption names no way of storing: " + settings.package->encryption);
    return settings;
}

}  // namespace packer
