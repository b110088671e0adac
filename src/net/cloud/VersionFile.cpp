/*
 * Decides whether a stored note about the server's copy still fits the records on the device. Read
 * compares a digest of each record named in the note. Whoever changes a record has to call Know
 * before ToFile, or the next Read discards the note.
 */
#include "net/cloud/VersionFile.h"

#include <algorithm>

#include "core/files/MD5Utils.h"
#include "engine/base/Record.h"

namespace net {

constexpr const char* kFile = "GameDataVer";

/// Older programs had a list in its place: it is read as none.
VersionFile VersionFile::Read(const Records& shop)
{
    const std::string text = core::EncryptFileHelper::ReadUserDataFile(kFile, true).value_or("");
    const VersionFile stored = engine::ReadRecord<VersionFile>(text).value_or(VersionFile());
    const bool isOfShop = std::ranges::all_of(stored.digests, [&](const auto& each) {
        const std::string* record = shop.Find(each.first);
        return record && core::MD5Utils::MD5(*record) == each.second;
    });
    // The default has no agreed numbers and counts as played, so IsAgreed is false for it.
    return isOfShop ? stored : VersionFile();
}

void VersionFile::Know(const std::string& key, const std::string& text) { digests[key] = core::MD5Utils::MD5(text); }

bool VersionFile::IsAgreed(const Versions& server) const
{
    // An empty list needs its own test, as all_of is true of nothing.
    return !server.empty() && std::ranges::all_of(server, [&](const auto& each) {
        const int* number = agreed.Find(each.first);
        return number && *number == each.second;
    });
}

core::UserDataFile VersionFile::ToFile() const { return {kFile, engine::WriteRecord(*this), true}; }

void VersionFile::Describe(engine::TypeBuilder<VersionFile>& type)
{
    type.Field<&VersionFile::agreed>("agreed").Field<&VersionFile::isPlayed>("isPlayed");
    type.Field<&VersionFile::digests>("digests");
}

}  // namespace net
