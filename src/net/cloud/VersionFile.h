#pragma once

#include "core/files/EncryptFileHelper.h"
#include "net/account/Responses.h"
#include "net/cloud/ProgressPort.h"

namespace net {

/// What a device knows of the server's copy of a shop. It is stored with the records, and holds for these alone: once
/// one of them is damaged or lost, nobody knows any more which side is the newer one.
struct VersionFile {
    Versions agreed;       ///< the server's numbers when both sides were last the same
    bool isPlayed = true;  ///< the device has gone on since
    Records digests;       ///< of the records

    /// That of the player's folder, in which these records lie.
    static VersionFile Read(const Records& shop);
    void Know(const std::string& key, const std::string& text);
    /// Of several records one may be missing: all of a shop are counted together.
    bool IsAgreed(const Versions& server) const;
    core::UserDataFile ToFile() const;

    static void Describe(engine::TypeBuilder<VersionFile>& type);
};

}  // namespace net
