#pragma once

#include "net/cloud/ProgressPort.h"
#include "net/cloud/VersionFile.h"

namespace net {

/// A record as the server has it.
struct PlayerDataItem {
    std::string dataKey;
    std::string JsonData;
    int versionNumber = -1;  ///< -1: the server didn't say
};

/// Keeps a player's shop the same on the device and on the server.
///
/// A login finds out which of the two shops stays, and brings it to the other side. A shop is whole or nothing: until
/// all answers are there, the running game and its files stay as they are, and a login that lacks anything ends.
/// Afterwards each save is sent, and its answer noted.
class GameDataVersionMgr {
public:
    static GameDataVersionMgr& Instance();
    /// The keys of all records that belong to an account.
    static std::vector<std::string> AccountKeys();

    /// Begins a synchronisation, which ends with the message "GF_LoginSynDataOver". If that brings another shop than
    /// the one in memory, the pool of records is abandoned, and the game has to begin again. `isFocusUpdate` takes the
    /// server's shop whatever the device has. False if the device's shop can't be saved or read.
    bool UserLogin(std::int64_t uid, bool isFocusUpdate, bool isNewPlayer, bool isDataUploaded);
    /// Gives up: what still comes is dropped.
    void CloseSynData();

    // --- what the player's records tell
    /// These are being saved, and with them what is known of the server's.
    void AddGameVer(std::vector<core::UserDataFile>& files);
    void QueuePlayerDataUpload(const std::string& dataKey, const std::string& text);
    /// Whether it has the latest save.
    bool IsServerUpToDate() const { return stage == Stage::Agreed && !versions.isPlayed; }

    // --- what the server tells. False if it can't be used: then the login ends
    bool OnServerVersions(const Versions& server);
    bool OnPlayerDataReceived(const std::vector<PlayerDataItem>& items);
    void OnUploadSent() { sentSaves = queuedSaves; }
    bool OnUploadAcknowledged(const Versions& stored);

private:
    enum class Stage { Closed, Asking, Fetching, Sending, Agreed };

    bool Open(const std::string& of);
    bool HasNoShop();
    bool TakeAlong();
    bool Fetch();
    bool Send(const Records& shop);
    bool Finish(const Records& shop);
    bool Store(const Records& shop, engine::Files::Copies copies);

    Stage stage = Stage::Closed;
    bool forceDownload = false, isNewPlayer = false, isDataUploaded = false;
    /// Such a save doesn't count: who has only just started the game hasn't gone on in it.
    bool isSavingForLogin = false;
    Records running;       ///< what the game in memory has saved before the login
    std::string player;    ///< whose shop the following is
    Records device;        ///< as it lies here
    VersionFile versions;  ///< what belongs to it
    Versions numbers;      ///< the server's now
    Records sent;
    int saves = 0, queuedSaves = 0, sentSaves = 0;
};

}  // namespace net
