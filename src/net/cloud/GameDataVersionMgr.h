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
/// A login compares the numbers of both sides, fetches what is newer there and sends what is newer here. Until all
/// answers are there, the running shop, its files and the player's folder stay as they are: then everything changes at
/// once, or nothing does. Afterwards each save is sent, and its answer noted.
class GameDataVersionMgr {
public:
    static GameDataVersionMgr& Instance();
    /// The keys of all records that belong to an account.
    static std::vector<std::string> AccountKeys();

    /// Begins a synchronisation, which ends with the message "GF_LoginSynDataOver". If that brings another shop than
    /// the one in memory, the pool of records is abandoned, and the game has to begin again. `isFocusUpdate` takes the
    /// server's shop whatever the device has.
    void UserLogin(std::int64_t uid, bool isFocusUpdate, bool isNewPlayer);
    /// Gives up: what still comes is dropped.
    void CloseSynData();

    // --- what the player's records tell
    /// Counts a save of these; the answer is to be stored with them.
    std::vector<core::UserDataFile> AddGameVer(const std::vector<std::string>& keys);
    void QueuePlayerDataUpload(const std::string& dataKey, const std::string& text);
    void RequestPlayerData(const std::vector<std::string>& keys) const;
    /// Whether it has the latest save.
    bool IsServerUpToDate() const;

    // --- what the server tells
    void OnServerVersions(const Versions& server);
    /// False if a record can't be read: then none is taken.
    bool OnPlayerDataReceived(const std::vector<PlayerDataItem>& items);
    void OnUploadSent() { sentSaves = queuedSaves; }
    void OnUploadAcknowledged(const Versions& stored);

private:
    enum class Stage { Closed, Asking, Moving, Agreed };

    void LoadVersions(const std::string& of);
    void Bind();
    void Compare();
    void BeginSynchronisation();
    bool HaveBothGoneOn();
    Records DeviceRecords(const std::string& of);
    void SendRecords(const Records& records);
    bool TakeAsked(const std::vector<PlayerDataItem>& items);
    void CheckEnd();
    void GiveWay();
    void Finish();
    bool Store(const Records& records) const;

    Stage stage = Stage::Closed;
    bool forceDownload = false, isNewPlayer = false;
    bool isForked = false;  ///< both sides have gone on: the further shop wins
    /// Such a save doesn't count: who has only just started the game hasn't gone on in it.
    bool isSavingForLogin = false;
    std::string player;  ///< whose versions these are
    std::string owner;   ///< whose shop is in memory
    VersionFile versions;
    Versions serverVersions;
    std::vector<std::string> downloadKeys, uploadKeys;
    Records received, sent;      ///< what the synchronisation has moved
    Records* reading = nullptr;  ///< takes the records that save themselves, in place of the server
    int saves = 0, queuedSaves = 0, sentSaves = 0;
};

}  // namespace net
