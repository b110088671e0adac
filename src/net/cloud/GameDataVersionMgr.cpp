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
using engine::Files;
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

/// Those that an older program has left, too.
Keys AllKeys()
{
    Keys keys = GameDataVersionMgr::AccountKeys();
    for (const std::string& key : core::Port<ProgressPort>::Get().FormerRecords()) keys.push_back(key);
    return keys;
}

/// What lies in a player's folder. None if it can't be read now.
std::optional<Records> ShopOf(const std::string& player)
{
    const FolderOf folder(player);
    Records shop;
    for (const std::string& key : AllKeys()) {
        const auto isGood = [&](const std::string& text) { return DataManagerPool::Instance().CanRead(key, text); };
        const auto text = EncryptFileHelper::ReadUserDataFile(key, true, isGood);
        if (!text) return std::nullopt;
        if (!text->empty()) shop[key] = *text;
    }
    return shop;
}

/// Only the record itself can judge whether a text is its own, and not another one's.
bool IsWhole(const Records& shop)
{
    return std::ranges::all_of(GameDataVersionMgr::AccountKeys(), [&](const std::string& key) {
        const std::string* text = shop.Find(key);
        return text && DataManagerPool::Instance().CanRead(key, *text);
    });
}

/// The preference that stands once the account server has said that this player has nothing.
std::string NoShopNote(const std::string& player) { return "GF_PlayerWithoutShop" + player; }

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

bool GameDataVersionMgr::Open(const std::string& of)
{
    const auto shop = ShopOf(of);
    const FolderOf folder(of);
    player = of;
    device = shop.value_or(Records());
    versions = VersionFile::Read(device);
    saves = queuedSaves = sentSaves = 0;
    return shop.has_value();
}

// --- a login ---------------------------------------------------------------------------------------------------

bool GameDataVersionMgr::UserLogin(std::int64_t uid, bool isFocusUpdate, bool isNew, bool isUploaded)
{
    CloseSynData();
    DataManagerPool& records = DataManagerPool::Instance();
    isSavingForLogin = true;
    const bool isSaved = records.IsAbandoned() || records.SaveData();
    isSavingForLogin = false;
    const std::string id = std::to_string(uid), owner = GlobalData::LoginUserID();
    Reporter::ReportLoginStartSynData(uid, isFocusUpdate, isNew);
    Log::Info("GameData:开始数据同步：Uid={} IsNewPlayer={} IsFocusUpdate={}", uid, isNew, isFocusUpdate);
    if (owner == id) {
        Log::Info("GameData:和上次登陆ID一样 不用刷新内存数据");
    } else {
        Reporter::ReportLoginSynDataChangeUser(owner);
        Log::Info("GameData:上次登陆的UserID:{}", owner);
    }
    if (isFocusUpdate) {
        Reporter::ReportLoginFocusUpdate();
        Log::Warning("GameData:强制下载数据");
    }
    Log::Info("GameData:IsSynLocalData：{}", int(GlobalData::IsSynLocalData));
    forceDownload = isFocusUpdate;
    isNewPlayer = isNew;
    isDataUploaded = isUploaded;
    GamePath::Instance().CreateUserFolder(id);
    const auto saved = ShopOf(owner);
    if (!isSaved || !saved || !Open(id)) return CloseSynData(), false;
    running = *saved;
    stage = Stage::Asking;
    HttpManager::Instance().LoginTransmitter().RequestAllDataVersions();
    return true;
}

void GameDataVersionMgr::CloseSynData()
{
    stage = Stage::Closed;
    player.clear();  // what counts from now on is what the files say
    if (HttpManager* server = HttpManager::Find(); server && server->IsInitialised())
        server->LoginTransmitter().ForgetRequests();
}

bool GameDataVersionMgr::OnServerVersions(const Versions& server)
{
    if (stage != Stage::Asking) return CLog::GameModelLog("数据同步模块被关闭"), true;
    numbers.clear();
    for (const std::string& key : AccountKeys())
        if (const int* version = server.Find(key)) numbers[key] = Plausible(*version);
    if (forceDownload) return Fetch();
    if (numbers.empty()) return HasNoShop() && TakeAlong() && (IsWhole(device) ? Send(device) : Finish({}));
    // Nobody has gone on elsewhere, so the device's is the newest.
    return versions.IsAgreed(numbers) && IsWhole(device) ? Send(device) : Fetch();
}

/// It isn't believed at once: the next thing that a device would do is to send an empty one.
bool GameDataVersionMgr::HasNoShop()
{
    if (isDataUploaded) return false;
    if (isNewPlayer || core::UserDataPrefs::HasKey(NoShopNote(player))) return true;
    core::UserDataPrefs::SetInt(NoShopNote(player), 1);
    core::UserDataPrefs::SaveAlways();
    return false;
}

/// What was played without an account goes to the first new one. From now on it is that player's, whatever becomes of
/// the login: else the server could have a copy that the device knows nothing of.
bool GameDataVersionMgr::TakeAlong()
{
    if (GlobalData::IsSynLocalData != 0 || !versions.agreed.empty()) return true;
    const auto local = ShopOf("");
    if (!local) return false;
    // What the player has here and the server has never had is a copy of it, from a login that a crash has ended below.
    if (local->empty() || core::Port<ProgressPort>::Get().IsFurther(device, *local, true)) return true;
    Reporter::ReportLoginFocusUpload();
    Log::Warning("GameData:强制上传数据");
    device = *local;
    if (!Store(device, Files::Copies::Two)) return false;
    Log::Info("Login:账号数据同步 强制上传数据完成，把本地数据标识成无法再次绑定");
    GlobalData::IsSynLocalData = 1;
    GlobalData::LocalShopOwner = player;
    if (GlobalData::LoginUserID().empty()) OpenShopOf(player);
    core::UserDataPrefs::SaveAlways();
    return true;
}

bool GameDataVersionMgr::Fetch()
{
    const Keys keys = AllKeys();
    for (const std::string& key : keys) CLog::Log("需要下载的数据：" + key);
    Reporter::ReportLoginSynDataNeedUpdateData(keys);
    stage = Stage::Fetching;
    HttpManager::Instance().LoginTransmitter().RequestPlayerData(keys);
    return true;
}

/// Content decides which shop stays, not numbers.
bool GameDataVersionMgr::OnPlayerDataReceived(const std::vector<PlayerDataItem>& items)
{
    if (stage != Stage::Fetching) return CLog::GameModelLog("数据同步模块被关闭"), true;
    const Keys keys = AllKeys();
    Records server;
    for (const PlayerDataItem& item : items) {
        if (std::ranges::count(keys, item.dataKey) == 0) continue;
        server[item.dataKey] = item.JsonData;
        numbers[item.dataKey] = Plausible(item.versionNumber);
        if (item.versionNumber == -1) CLog::Warning(fmt::format("GameData:数据[{}]版本号异常[-1]", item.dataKey));
    }
    if (!IsWhole(server)) return false;
    ProgressPort& game = core::Port<ProgressPort>::Get();
    const bool staysHere = !forceDownload && IsWhole(device) && game.IsFurther(device, server, versions.isPlayed);
    const Records kept = staysHere ? game.KeepPurchases(server, device) : game.KeepPurchases(device, server);
    return kept == server ? Finish(kept) : Send(kept);
}

bool GameDataVersionMgr::Send(const Records& shop)
{
    stage = Stage::Sending;
    sent = shop;
    Keys keys;
    for (const auto& [key, text] : shop) {
        keys.push_back(key);
        HttpManager::Instance().LoginTransmitter().QueuePlayerDataUpload(key, text);
    }
    Reporter::ReportLoginSynDataNeedUploadData(keys);
    return true;
}

/// First the shop, then who plays: if the program is killed between the two, the player of before goes on, and the next
/// login finds what was stored.
bool GameDataVersionMgr::Finish(const Records& shop)
{
    versions.agreed = numbers;
    versions.isPlayed = false;
    if (!Store(shop, Files::Copies::Two)) return false;
    if (shop != running) DataManagerPool::Instance().Abandon();
    OpenShopOf(player);
    core::UserDataPrefs::DeleteKey(NoShopNote(player));
    core::UserDataPrefs::SaveAlways();
    stage = Stage::Agreed;
    Reporter::ReportLoginSynDataActionSucess();
    Log::Info("Login:同步数据完成");
    core::GlobalEventType::LoginSynDataOver.Send();
    return true;
}

/// In the folder of the player who logs in, with what is known of the server, as one save.
bool GameDataVersionMgr::Store(const Records& shop, Files::Copies copies)
{
    const FolderOf folder(player);
    std::vector<core::UserDataFile> files;
    for (const auto& [key, text] : shop) {
        versions.Know(key, text);
        files.push_back({key, text, true});
    }
    files.push_back(versions.ToFile());
    return EncryptFileHelper::SaveUserDataFiles(files, copies);
}

// --- while the game is played ----------------------------------------------------------------------------------

void GameDataVersionMgr::AddGameVer(std::vector<core::UserDataFile>& files)
{
    if (const std::string id = GlobalData::LoginUserID(); player != id) {
        CloseSynData();  // whoever saves now hasn't waited for it
        Open(id);
    }
    for (const core::UserDataFile& file : files)
        if (file.inUserFolder) versions.Know(file.dataKey, file.text);
    versions.isPlayed |= !isSavingForLogin;
    ++saves;
    files.push_back(versions.ToFile());
}

void GameDataVersionMgr::QueuePlayerDataUpload(const std::string& dataKey, const std::string& text)
{
    if (stage != Stage::Agreed) return;  // nobody knows yet which shop is the player's
    queuedSaves = saves;
    HttpManager::Instance().LoginTransmitter().QueuePlayerDataUpload(dataKey, text);
}

bool GameDataVersionMgr::OnUploadAcknowledged(const Versions& stored)
{
    const bool isWhole = std::ranges::all_of(AccountKeys(), [&](auto& key) { return stored.Contains(key); });
    if (stage == Stage::Sending) {
        numbers = stored;
        return isWhole && Finish(sent);
    }
    if (stage != Stage::Agreed || DataManagerPool::Instance().IsAbandoned())
        return CLog::GameModelLog("数据同步模块被关闭"), true;
    if (!isWhole) return false;
    versions.agreed = stored;
    versions.isPlayed = sentSaves != saves;
    Store({}, Files::Copies::One);
    return true;
}

}  // namespace net
