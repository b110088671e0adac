#include "net/cloud/VersionFile.h"

#include <algorithm>

#include "engine/base/Record.h"

namespace net {
namespace {

constexpr const char* kSaved = "GameDataVer";
constexpr const char* kAgreed = "GameDataServerVer";

struct VersionRecord {
    std::string dataKey;
    int versionNumber = -1;
    static void Describe(engine::TypeBuilder<VersionRecord>& type)
    {
        type.Field<&VersionRecord::dataKey>("dataKey").Field<&VersionRecord::versionNumber>("versionNumber");
    }
};
using VersionRecords = std::vector<VersionRecord>;

/// Each of these keys and no other; none if there is no file.
std::optional<Versions> ReadVersions(const char* file, const std::vector<std::string>& keys)
{
    const auto isGood = [](const std::string& text) {
        const auto records = engine::ReadRecord<VersionRecords>(text);
        return records && std::ranges::any_of(*records, [](const auto& each) { return !each.dataKey.empty(); });
    };
    const auto records =
        engine::ReadRecord<VersionRecords>(core::EncryptFileHelper::ReadUserDataFile(file, true, isGood));
    if (!records) return std::nullopt;
    Versions versions;
    for (const std::string& key : keys) versions[key] = -1;
    for (const VersionRecord& record : *records)
        if (int* version = versions.Find(record.dataKey)) *version = record.versionNumber;
    return versions;
}

core::UserDataFile ToFile(const char* file, const Versions& versions)
{
    VersionRecords records;
    for (const auto& [key, version] : versions) records.push_back({key, version});
    return {file, engine::WriteRecord(records), true};
}

}  // namespace

VersionFile VersionFile::Read(const std::vector<std::string>& keys)
{
    if (const auto saved = ReadVersions(kSaved, keys)) return {*saved, ReadVersions(kAgreed, keys)};
    VersionFile fresh{{}, Versions()};
    for (const std::string& key : keys) fresh.Know(key);
    return fresh;
}

void VersionFile::Delete()
{
    for (const char* file : {kSaved, kAgreed}) core::EncryptFileHelper::DeleteUserDataFile(file, true);
}

void VersionFile::Know(const std::string& key)
{
    saved.Add(key, -1);
    if (agreed) agreed->Add(key, -1);
}

bool VersionFile::IsFresh() const
{
    return std::all_of(saved.begin(), saved.end(), [](const auto& each) { return each.second == -1; });
}

std::vector<core::UserDataFile> VersionFile::ToFiles() const
{
    std::vector<core::UserDataFile> files{ToFile(kSaved, saved)};
    if (agreed) files.push_back(ToFile(kAgreed, *agreed));
    return files;
}

}  // namespace net
