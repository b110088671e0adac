#include "resources/packages/PackageManifest.h"

#include <algorithm>
#include <charconv>

#include "core/files/MD5Utils.h"
#include "engine/base/Record.h"
#include "engine/base/Text.h"

namespace resources {
namespace {

constexpr std::string_view kTables = "data/";

/// Nothing that leads out of a folder or hides in it.
bool IsFileName(std::string_view name)
{
    return !name.empty() && name.front() != '.' && std::all_of(name.begin(), name.end(), [](char letter) {
        return std::isalnum(static_cast<unsigned char>(letter)) || letter == '.' || letter == '_' || letter == '-';
    });
}

/// "levelconfig" of "data/config/levelconfig.json".
std::string BareName(std::string_view location)
{
    location.remove_prefix(location.rfind('/') + 1);
    return std::string(location.substr(0, location.find('.')));
}

}  // namespace

std::span<const engine::EnumEntry> EnumNames(LoadMethod)
{
    static constexpr engine::EnumEntry names[] = {{"Plain", 0}, {"FileOffset", 1}, {"Memory", 2}, {"Stream", 3}};
    return names;
}

bool PackageBundle::HasTag(const std::vector<std::string>& wanted) const
{
    return std::find_first_of(tags.begin(), tags.end(), wanted.begin(), wanted.end()) != tags.end();
}

bool PackageBundle::Fits(std::string_view bytes) const
{
    return static_cast<std::int64_t>(bytes.size()) == size && core::MD5Utils::MD5ByteFile(bytes) == digest;
}

void PackageBundle::Describe(engine::TypeBuilder<PackageBundle>& type)
{
    type.Name("GameFrame.PackageBundle").Field<&PackageBundle::name>("name").Field<&PackageBundle::method>("method");
    type.Field<&PackageBundle::size>("size").Field<&PackageBundle::digest>("digest").Field<&PackageBundle::tags>(
        "tags");
    type.Field<&PackageBundle::needs>("needs").Field<&PackageBundle::assets>("assets");
}

void PackageManifest::Describe(engine::TypeBuilder<PackageManifest>& type)
{
    type.Name("GameFrame.PackageManifest").Field<&PackageManifest::version>("version");
    type.Field<&PackageManifest::bundles>("bundles");
}

std::optional<PackageManifest> PackageManifest::Read(std::string_view text)
{
    auto manifest = engine::ReadRecord<PackageManifest>(text);
    return manifest && manifest->Index() ? std::move(manifest) : std::nullopt;
}

std::string PackageManifest::Write() const { return engine::WriteRecord(*this); }

/// False if a name is used twice, or is no file's name, or if a bundle needs one that isn't there.
bool PackageManifest::Index()
{
    for (std::size_t i = 0; i < bundles.size(); ++i) {
        const PackageBundle& bundle = bundles[i];
        if (!IsFileName(bundle.name) || !IsFileName(bundle.digest) || !byName.emplace(bundle.name, i).second)
            return false;
        for (std::size_t asset = 0; asset < bundle.assets.size(); ++asset) {
            const std::string location = engine::ToLower(bundle.assets[asset]);
            byLocation.emplace(location, Entry{i, asset});
            if (location.starts_with(kTables)) byLocation.emplace(BareName(location), Entry{i, asset});
        }
    }
    return std::all_of(bundles.begin(), bundles.end(), [this](const PackageBundle& bundle) {
        return std::all_of(bundle.needs.begin(), bundle.needs.end(),
                           [this](auto& name) { return byName.contains(name); });
    });
}

const PackageBundle* PackageManifest::Find(const std::string& name) const
{
    const auto found = byName.find(name);
    return found == byName.end() ? nullptr : &bundles[found->second];
}

PackageManifest::Place PackageManifest::Locate(std::string_view location) const
{
    const auto found = byLocation.find(engine::ToLower(location));
    if (found == byLocation.end()) return {};
    const PackageBundle& bundle = bundles[found->second.bundle];
    return {&bundle, bundle.assets[found->second.asset]};
}

PackageVersion PackageVersion::Read(std::string_view text)
{
    const auto blank = std::min(text.find(' '), text.size());
    PackageVersion version{std::string(text.substr(0, blank)),
                           std::string(text.substr(std::min(blank + 1, text.size())))};
    while (!version.digest.empty() && std::isspace(static_cast<unsigned char>(version.digest.back())))
        version.digest.pop_back();
    return version;
}

std::shared_ptr<const PackageManifest> PackageVersion::ReadManifest(std::string_view text) const
{
    if (core::MD5Utils::MD5ByteFile(text) != digest) return nullptr;
    auto manifest = PackageManifest::Read(text);
    const bool isRight = manifest && manifest->version == Value();
    return isRight ? std::make_shared<const PackageManifest>(*std::move(manifest)) : nullptr;
}

std::optional<std::int64_t> PackageVersion::Value() const
{
    std::int64_t value = 0;
    const auto [end, error] = std::from_chars(number.data(), number.data() + number.size(), value);
    return error == std::errc() && end == number.data() + number.size() ? std::optional(value) : std::nullopt;
}

}  // namespace resources
