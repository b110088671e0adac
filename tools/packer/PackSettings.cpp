#include "packer/PackSettings.h"

#include "core/settings/FrameworkSettings.h"
#include "engine/base/Files.h"
#include "engine/base/FrameworkException.h"
#include "engine/base/Record.h"

namespace packer {
namespace {

constexpr const char* kFile = "pack.json";
constexpr const char* kKeys = "settings.json";

}  // namespace

void StorePack::Describe(engine::TypeBuilder<StorePack>& type)
{
    type.Name("Packer.StorePack").Field<&StorePack::name>("name").Field<&StorePack::kind>("kind");
}

void PackSettings::Describe(engine::TypeBuilder<PackSettings>& type)
{
    type.Name("Packer.PackSettings").Field<&PackSettings::game>("game").Field<&PackSettings::folder>("folder");
    type.Field<&PackSettings::seed>("seed").Field<&PackSettings::version>("version");
    type.Field<&PackSettings::versionData>("versionData").Field<&PackSettings::storePack>("storePack");
}

PackSettings PackSettings::Load(const std::string& content, Mistakes& mistakes)
{
    try {
        core::FrameworkSettings::Load(content + '/' + kKeys);
    } catch (const engine::FrameworkException& error) {
        mistakes.Add(kKeys, 1, error.what());
    }
    std::vector<engine::RecordError> errors;
    const std::string text = engine::Files::ReadText(content + '/' + kFile).value_or("");
    const auto settings = engine::ReadRecord<PackSettings>(text, {.errors = &errors}).value_or(PackSettings());
    for (const auto& error : errors) mistakes.Add(kFile, error.line, error.place + " " + error.problem);
    if (settings.game.empty() || settings.folder.empty()) mistakes.Add(kFile, 1, "names no game or no folder");
    return settings;
}

}  // namespace packer
