#include "net/cloud/GameDataVersionMgr.h"

#include <algorithm>

#include "core/log/CLog.h"
#include "core/messages/GlobalEventType.h"
#include "core/saves/DataManagerPool.h"
#include "core/settings/GamePath.h"
#include "core/settings/GlobalData.h"
#include "engine/base/Log.h"
#include "net/account/HttpManager.h"
#include "net/cloud/LoginSyncReporter.h"

namespace net {
namespace {

using core::CLog;
using core::DataManagerPool;
using core::EncryptFileHelper;
using core::GamePath;
using core::GlobalData;
using engine::Log;
using Keys = std::vector<std::string>;
using Reporter = LoginSyncReporter;

/// While it stands, the player's folder is another one's; that of nobody is the device's own.
class FolderOf {
public:
    explicit FolderOf(const std::string& player) : own(Path())
    {
        Path() = GamePath::Instance().MineGameDataBasePath;
        if (!player.empty()) Path() += GamePath::FolderName(player) + "/";
    }
    FolderOf(const FolderOf&) = delete;
    ~FolderOf() { Path() = own; }

private:
    static std::string& Path() { return GamePath::Instance().MineGameDataPath; }
    std::string own;
};

template <class Map>
Keys KeysOf(const Map& map)
{
    Keys keys;
    for (const auto& [key, value] : map) keys.push_back(key);
    return keys;
}

/// Only the record itself can judge whether the server has sent it, and not another one.
bool CanBeRead(const PlayerDataItem& item) { return DataManagerPool::Instance().CanRead(item.dataKey, item.JsonData); }

/// Numbers go on from what the server says.
int Plausible(int version) { return std::clamp(version, -1, 1 << 30); }

void OpenShopOf(const std::string& player)
{
    if (GlobalData::LoginUserID() != player) GlobalData::SetLoginUserID(player);
    GamePath::Instance().ReshMineGameDataPath();
}

}  // namespace

GameDataVersionMgr& GameDataVersionMgr::Instance()
{
    static GameDataVersionMgr instance;
    return instance;
}

Keys GameDataVersionMgr::AccountKeys()
{
    Keys keys;
    for (const auto& [type, manager] : DataManagerPool::Instance().GetRecords())
        if (manager->isAccountData) keys.push_back(manager->DataKey());
    return keys;
}

void GameDataVersionMgr::LoadVersions(const std::string& of)
{
    const FolderOf folder(of);
    player = of;
    versions = VersionFile::Read(AccountKeys());
    if (versions.IsFresh()) CLog::Log("Login:用户[" + of + "] 本地为拥有版本文件");
    saves = queuedSaves = sentSaves = 0;
}

// --- a login ---------------------------------------------------------------------------------------------------

void GameDataVersionMgr::UserLogin(std::int64_t uid, bool isFocusUpdate, bool isNew)
{
    CloseSynData();
    isSavingForLogin = true;
    DataManagerPool::Instance().SaveData();
    isSavingForLogin = false;
    const std::string id = std::to_string(uid);
    Reporter::ReportLoginStartSynData(uid, isFocusUpdate, isNew);
    Log::Info("GameData:开始数据同步：Uid={} IsNewPlayer={} IsFocusUpdate={}", uid, isNew, isFocusUpdate);
    owner = GlobalData::LoginUserID();
    if (owner == id) {
        Log::Info("GameData:和上次登陆ID一样 不用刷新内存数据");
    } else {
        Reporter::ReportLoginSynDataChangeUser(owner);
        Log::Info("GameData:上次登陆的UserID:{}", owner);
    }
    forceDownload = isFocusUpdate;
    isNewPlayer = isNew;
    if (forceDownload) {
        Reporter::ReportLoginFocusUpdate();
        Log::Warning("GameData:强制下载数据");
    }
    Log::Info("GameData:IsSynLocalData：{}", int(GlobalData::IsSynLocalData));
    GamePath::Instance().CreateUserFolder(id);
    LoadVersions(id);
    stage = Stage::Asking;
    HttpManager::Instance().LoginTransmitter().RequestAllDataVersions();
}

void GameDataVersionMgr::CloseSynData()
{
    stage = Stage::Closed;
    player.clear();  // what counts from now on is what the files say
    downloadKeys.clear();
    uploadKeys.clear();
    received.clear();
    sent.clear();
    if (HttpManager* server = HttpManager::Find(); server && server->IsInitialised())
        server->LoginTransmitter().ForgetRequests();
}

void GameDataVersionMgr::OnServerVersions(const Versions& server)
{
    if (stage != Stage::Asking) return CLog::GameModelLog("数据同步模块被关闭");
    serverVersions.clear();
    for (const auto& [key, version] : server)
        if (versions.saved.Contains(key)) serverVersions[key] = Plausible(version);
    // An account that was made by a login that then broke off is still as good as new.
    const bool isNew = isNewPlayer || serverVersions.empty();
    if (isNew && !forceDownload && versions.IsFresh() && GlobalData::IsSynLocalData == 0) Bind();
    Compare();
    BeginSynchronisation();
}

/// What was played without an account goes to the first new one. From now on it is that player's, whatever becomes of
/// the login: else the server could have a copy that the device knows nothing of.
void GameDataVersionMgr::Bind()
{
    const Records shop = DeviceRecords("");
    if (shop.empty()) return;
    Reporter::ReportLoginFocusUpload();
    Log::Warning("GameData:强制上传数据");
    for (auto& [key, version] : versions.saved) version = 0;
    if (!Store(shop)) return;
    Log::Info("Login:账号数据同步 强制上传数据完成，把本地数据标识成无法再次绑定");
    GlobalData::IsSynLocalData = 1;
    if (owner.empty()) OpenShopOf(owner = player);
    core::UserDataPrefs::SaveAlways();
}

/// So have they if the server knows less than it once did: it has lost the shop, and others may have sent theirs since.
/// And nobody knows of a shop without numbers.
bool GameDataVersionMgr::HaveBothGoneOn()
{
    if (versions.IsFresh()) return !serverVersions.empty() && !DeviceRecords(player).empty();
    if (!versions.agreed) return false;
    const auto isAny = [&](const Versions& numbers, auto than) {
        return std::any_of(numbers.begin(), numbers.end(), [&](const auto& each) {
            const int* agreed = versions.agreed->Find(each.first);
            return agreed && than(each.second, *agreed);
        });
    };
    constexpr std::greater<int> kHigher;
    return isAny(serverVersions, std::less<int>()) ||
           (isAny(versions.saved, kHigher) && isAny(serverVersions, kHigher));
}

void GameDataVersionMgr::Compare()
{
    isForked = !forceDownload && HaveBothGoneOn();
    if (forceDownload || isForked) {
        downloadKeys = KeysOf(serverVersions);
        return;
    }
    for (const auto& [key, version] : versions.saved) {
        const int* server = serverVersions.Find(key);
        if (!server || *server < version)
            uploadKeys.push_back(key);
        else if (version < *server)
            downloadKeys.push_back(key);
    }
}

void GameDataVersionMgr::BeginSynchronisation()
{
    stage = Stage::Moving;
    if (!downloadKeys.empty()) {
        for (const std::string& key : downloadKeys) CLog::Log("需要下载的数据：" + key);
        Reporter::ReportLoginSynDataNeedUpdateData(downloadKeys);
        HttpManager::Instance().LoginTransmitter().RequestPlayerData(downloadKeys);
    }
    if (!uploadKeys.empty()) SendRecords(DeviceRecords(player));
    CheckEnd();
}

/// Those of the running shop save themselves; others lie in their player's folder. A shop whose account has ended is
/// nobody's.
Records GameDataVersionMgr::DeviceRecords(const std::string& of)
{
    Records records;
    if (of == owner && !DataManagerPool::Instance().IsAbandoned()) {
        reading = &records;
        DataManagerPool::Instance().UploadDataByKeys(AccountKeys());
        reading = nullptr;
        return records;
    }
    const FolderOf folder(of);
    for (const std::string& key : AccountKeys()) {
        const auto isGood = [&](const std::string& text) { return DataManagerPool::Instance().CanRead(key, text); };
        const std::string text = EncryptFileHelper::ReadUserDataFile(key, true, isGood);
        if (!text.empty()) records[key] = text;
    }
    return records;
}

void GameDataVersionMgr::SendRecords(const Records& records)
{
    std::erase_if(uploadKeys, [&](const std::string& key) { return !records.Contains(key); });
    if (uploadKeys.empty()) return;
    Reporter::ReportLoginSynDataNeedUploadData(uploadKeys);
    for (const std::string& key : uploadKeys) {
        sent[key] = *records.Find(key);
        HttpManager::Instance().LoginTransmitter().QueuePlayerDataUpload(key, sent[key]);
    }
}

bool GameDataVersionMgr::OnPlayerDataReceived(const std::vector<PlayerDataItem>& items)
{
    if (stage == Stage::Agreed) return TakeAsked(items);
    if (stage != Stage::Moving) return CLog::GameModelLog("数据同步模块被关闭"), true;
    if (!std::all_of(items.begin(), items.end(), &CanBeRead)) return false;
    for (const PlayerDataItem& item : items) {
        if (std::erase(downloadKeys, item.dataKey) == 0) continue;
        CLog::Log(fmt::format("收到游戏数据：,还剩{}", downloadKeys.size()));
        received[item.dataKey] = item.JsonData;
        if (item.versionNumber == -1)
            CLog::Warning(fmt::format("GameData:数据[{}]版本号异常[-1]", item.dataKey));
        else
            serverVersions[item.dataKey] = Plausible(item.versionNumber);
    }
    CheckEnd();
    return true;
}

void GameDataVersionMgr::CheckEnd()
{
    if (!downloadKeys.empty() || !uploadKeys.empty()) return;
    if (!received.empty()) GiveWay();
    if (uploadKeys.empty()) Finish();
}

/// One of the two shops goes. What was paid for in it stays.
void GameDataVersionMgr::GiveWay()
{
    ProgressPort& game = core::Port<ProgressPort>::Get();
    Records device = DeviceRecords(player);
    if (std::exchange(isForked, false) && game.IsFurther(device, received)) {
        received = game.KeepPurchases(received, device);
        for (const auto& [key, text] : received) device[key] = text;
        uploadKeys = KeysOf(versions.saved);
        SendRecords(device);
    } else {
        for (const auto& [key, text] : game.KeepPurchases(device, received)) received[key] = text;
    }
}

void GameDataVersionMgr::Finish()
{
    if (!versions.agreed) versions.agreed = versions.saved;
    for (const auto& [key, version] : serverVersions) versions.saved[key] = (*versions.agreed)[key] = version;
    Records moved = sent;
    for (const auto& [key, text] : received) moved[key] = text;
    if (!Store(moved)) return CloseSynData();

    if (owner != player || !received.empty()) DataManagerPool::Instance().Abandon();
    OpenShopOf(owner = player);
    core::UserDataPrefs::SaveAlways();
    stage = Stage::Agreed;
    Reporter::ReportLoginSynDataActionSucess();
    Log::Info("Login:同步数据完成");
    core::GlobalEventType::LoginSynDataOver.Send();
}

/// In the folder of the player who logs in, with the numbers, as one save.
bool GameDataVersionMgr::Store(const Records& records) const
{
    const FolderOf folder(player);
    std::vector<core::UserDataFile> files = versions.ToFiles();
    for (const auto& [key, text] : records) files.push_back({key, text, true});
    return EncryptFileHelper::SaveUserDataFiles(files);
}

// --- while the game is played ----------------------------------------------------------------------------------

std::vector<core::UserDataFile> GameDataVersionMgr::AddGameVer(const Keys& keys)
{
    if (const std::string id = GlobalData::LoginUserID(); player != id) {
        CloseSynData();  // whoever saves now hasn't waited for it
        LoadVersions(id);
    }
    for (const std::string& key : keys) {
        versions.Know(key);
        if (!isSavingForLogin) ++versions.saved[key];
    }
    ++saves;
    return versions.ToFiles();
}

void GameDataVersionMgr::QueuePlayerDataUpload(const std::string& dataKey, const std::string& text)
{
    if (reading) {
        (*reading)[dataKey] = text;
    } else if (stage == Stage::Agreed) {  // before, nobody knows which shop is the player's
        queuedSaves = saves;
        HttpManager::Instance().LoginTransmitter().QueuePlayerDataUpload(dataKey, text);
    }
}

/// The server counts uploads, the device saves. Once the server has the latest save, both go on from its number.
void GameDataVersionMgr::OnUploadAcknowledged(const Versions& stored)
{
    if (stage == Stage::Moving) {
        for (const auto& [key, version] : stored) {
            if (std::erase(uploadKeys, key) == 0) continue;
            serverVersions[key] = Plausible(version);
            CLog::GameModelLog(fmt::format("GameData:数据上传成功{}, 剩余同步数据个数{}", key, uploadKeys.size()));
        }
        return CheckEnd();
    }
    if (stage != Stage::Agreed || DataManagerPool::Instance().IsAbandoned())
        return CLog::GameModelLog("数据同步模块被关闭");
    for (const auto& [key, number] : stored) {
        int* saved = versions.saved.Find(key);
        if (!saved) continue;
        const int version = (*versions.agreed)[key] = Plausible(number);
        *saved = sentSaves == saves ? version : std::max(*saved, version + 1);
    }
    Store({});
}

bool GameDataVersionMgr::IsServerUpToDate() const
{
    return stage == Stage::Agreed && versions.agreed && versions.saved == *versions.agreed;
}

void GameDataVersionMgr::RequestPlayerData(const Keys& keys) const
{
    if (stage == Stage::Agreed) HttpManager::Instance().LoginTransmitter().RequestPlayerData(keys);
}

/// A record that asked whether there is a newer one.
bool GameDataVersionMgr::TakeAsked(const std::vector<PlayerDataItem>& items)
{
    std::vector<core::UserDataFile> newer;
    VersionFile numbers = versions;
    for (const PlayerDataItem& item : items) {
        int* saved = numbers.saved.Find(item.dataKey);
        if (!saved || item.versionNumber <= *saved) continue;
        if (!CanBeRead(item)) return false;
        newer.push_back({item.dataKey, item.JsonData, true});
        *saved = (*numbers.agreed)[item.dataKey] = Plausible(item.versionNumber);
    }
    if (newer.empty()) return true;
    versions = std::move(numbers);
    for (core::UserDataFile& file : versions.ToFiles()) newer.push_back(std::move(file));
    DataManagerPool::Instance().OnServerData(newer);
    return true;
}

}  // namespace net
