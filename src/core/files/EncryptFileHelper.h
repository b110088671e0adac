#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/files/SaveQueue.h"
#include "engine/base/Files.h"
#include "engine/base/Type.h"

namespace core {

/// The three key texts of the framework. They are settings: whoever writes a file and whoever reads it need the same.
struct CipherKeys {
    std::string saveRecords;  ///< 6 letters
    std::string files;        ///< 8 letters
    std::string bundles;      ///< 10 letters

    static void Describe(engine::TypeBuilder<CipherKeys>& type);
};

/// One record of a player, or one that all players share.
struct UserDataFile {
    std::string dataKey;
    std::string text;
    bool inUserFolder = true;
};

/// Whole files, encrypted. A file is always replaced in one step. What was read or written never goes to the log.
class EncryptFileHelper {
public:
    /// Before anything else here. Throws if a key isn't well-formed: a save written with a wrong one would be lost.
    static void SetKeys(CipherKeys keys);

    // Records keep their last good copy, which is read when the file is damaged.
    static std::string UserDataPath(std::string_view dataKey, bool inUserFolder);
    static bool SaveUserDataFile(std::string dataKey, std::string text, bool inUserFolder);
    /// All or none: no crash can join one record's new state with another's old one.
    static bool SaveUserDataFiles(const std::vector<UserDataFile>& files, engine::Files::Copies copies = {},
                                  When when = When::Now, std::function<void()> onFailure = {});
    /// Empty if there is no record; none if there may be one that can't be read now. A text that `isGood` turns down
    /// counts as damaged.
    static std::optional<std::string> ReadUserDataFile(std::string_view dataKey, bool inUserFolder,
                                                       const std::function<bool(const std::string& text)>& isGood = {});
    static void DeleteUserDataFile(std::string_view dataKey, bool inUserFolder);

    /// Deletes what is kept of the player who is logged in, and lets nothing more be stored until the next login or
    /// start. Other players stay.
    static void ClearLocalData();

    // Files of the game's own, with the key of the records.
    static bool SaveGameDataFile(const std::string& path, std::string_view text);
    static std::string ReadGameDataFile(const std::string& path);

    // With the file key. A file that can't be read or decrypted throws, but a missing text is empty.
    static bool SaveEncryptedText(const std::string& path, std::string_view text);
    static std::string ReadEncryptedText(const std::string& path);
    static std::string DecryptToString(std::string_view bytes);
    static bool EncryptFileInPlace(const std::string& path);
    static std::string EncryptFileBytes(const std::string& path);
    static std::string DecryptFileBytes(const std::string& path);

    // With the key given, or the bundle key if it is empty.
    static std::string DecryptBytes(std::string_view bytes, std::string_view key = {});
    static bool EncryptWholeFile(const std::string& path, std::string_view key = {});

    /// A finished bundle: configuration is encrypted whole, others get a header in front that hides their kind.
    static bool EncryptBuildFile(std::string_view assetName, const std::string& path, std::string_view key = {});
    /// The same for one that isn't written yet.
    static std::string EncryptBuildBytes(std::string_view assetName, std::string_view bytes, std::string_view key = {});
};

}  // namespace core
