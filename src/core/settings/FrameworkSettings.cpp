/*
 * Keeps the program's one set of settings, read from a file by `Load` and handed out by `Get`.
 * Until a `Load` has succeeded `Get` gives the defaults, and one that can't read the file throws
 * before keys or settings change.
 */
#include "core/settings/FrameworkSettings.h"

#include "engine/base/Files.h"
#include "engine/base/FrameworkException.h"
#include "engine/base/Record.h"

namespace core {
namespace {

FrameworkSettings& TheSettings()
{
    static FrameworkSettings settings;
    return settings;
}

}  // namespace

void FrameworkSettings::Describe(engine::TypeBuilder<FrameworkSettings>& type)
{
    type.Name("GameFrame.FrameworkSettings").Field<&FrameworkSettings::keys>("keys");
    type.Field<&FrameworkSettings::domainTable>("domainTable");
    type.Field<&FrameworkSettings::logCollector>("logCollector");
    type.Field<&FrameworkSettings::packageName>("packageName");
    type.Field<&FrameworkSettings::versionName>("versionName");
    type.Field<&FrameworkSettings::deviceId>("deviceId");
    type.Field<&FrameworkSettings::links>("links").Field<&FrameworkSettings::domains>("domains");
}

const FrameworkSettings& FrameworkSettings::Get() { return TheSettings(); }

void FrameworkSettings::Load(const std::string& path)
{
    auto settings = engine::ReadRecord<FrameworkSettings>(engine::Files::ReadText(path).value_or(""));
    if (!settings) throw engine::FrameworkException("The settings can't be read: " + path);
    // `EncryptFileHelper` gets its keys while `settings` is still whole; the next line moves it
    // away. References from `Get` stay valid and show the new values.
    EncryptFileHelper::SetKeys(settings->keys);
    TheSettings() = *std::move(settings);
}

}  // namespace core
