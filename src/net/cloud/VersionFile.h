#pragma once

#include "core/files/EncryptFileHelper.h"
#include "net/account/Responses.h"

namespace net {

/// The numbers of an account's records on this device. Two files lie beside the records, and are stored with them.
struct VersionFile {
    Versions saved;  ///< how often each was saved, counted on from the server's number; -1: never
    /// The server's numbers when both sides were last the same; none in what an older program has left.
    std::optional<Versions> agreed;

    /// Those in the player's folder; all -1 if there are none.
    static VersionFile Read(const std::vector<std::string>& keys);
    static void Delete();
    void Know(const std::string& key);  ///< as one that was never saved, if it is new
    bool IsFresh() const;               ///< nothing was ever saved
    std::vector<core::UserDataFile> ToFiles() const;
};

}  // namespace net
