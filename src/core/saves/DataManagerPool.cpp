/*
 * Collects the texts of the save records, drops those already on the device and writes the rest in
 * one batch. `SaveAll` asks the records for their texts, which come back through `Store` into
 * `changes`; `SaveChanges` then filters them, writes them and queues the account's records for the
 * server. `copies` and `staysOnDevice` are set around a save and read along this path, so they
 * must be put back before the next one. Classes have to be registered before `OnInit`, which
 * creates the records of the current game.
 */
#include "core/saves/DataManagerPool.h"

#include "core/Ports.h"
#include "core/files/MD5Utils.h"
#include "core/files/SaveQueue.h"
#include "core/log/CLog.h"
#include "core/messages/GlobalEventType.h"
#include "core/settings/AppSetting.h"
#include "engine/base/Log.h"

namespace core {
namespace {

struct ModelTable {
    engine::TypeTable types;
    std::map<const engine::Type*, ModelRegister> registers;
};

ModelTable& Models()
{
    static ModelTable table;
    return table;
}

}  // namespace

DataManagerPool& DataManagerPool::Instance()
{
    static DataManagerPool instance;
    return instance;
}

void DataManagerPool::AddModelType(const engine::Type& type, ModelRegister registered)
{
    Models().types.Add(type);
    Models().registers.insert_or_assign(&type, registered);
}

const engine::TypeTable& DataManagerPool::ModelTypes() { return Models().types; }

void DataManagerPool::OnInit()
{
    isStoreDisabled = isAbandoned = false;
    records.clear();
    if (isAutoRegister) {
        for (const engine::Type* type : Models().types.All()) {
            const ModelRegister& registered = Models().registers.at(type);
            if (registered.GameName != AppSetting::MineGameName()) continue;
            auto manager = type->Create<DataManagerBase>();
            // Set before `Add`, because `OnInit` runs in there and as a rule reads the file, whose
            // folder depends on this flag.
            manager->isAccountData = registered.AutoSyn;
            Add(*type, std::move(manager), true);
        }
    }
    CLog::GameModelLog("初始化DataManagerPool完成");
}

DataManagerBase& DataManagerPool::Add(const engine::Type& type, std::unique_ptr<DataManagerBase> manager, bool init)
{
    if (const auto* present = records.Find(&type)) {
        CLog::Error("已添加过数据管理器:" + std::string(type.FullName()));
        return **present;
    }
    DataManagerBase& added = *(records[&type] = std::move(manager));
    // The default `DataKey` is empty until `type` is set, so this has to come before `OnInit`,
    // which looks for the file by that key.
    added.type = &type;
    if (init) added.OnInit();
    return added;
}

DataManagerBase* DataManagerPool::GetModel(const engine::Type* type)
{
    if (!type) return CLog::Error("类型为null"), nullptr;
    if (const auto* found = records.Find(type)) return found->get();
    CLog::Warning("未找到[" + std::string(type->FullName()) + "]数据管理器");
    return nullptr;
}

DataManagerBase* DataManagerPool::FindByKey(const std::string& dataKey) const
{
    for (const auto& [type, manager] : records)
        if (manager->DataKey() == dataKey) return manager.get();
    return nullptr;
}

// --- saving ----------------------------------------------------------------------------------------------------

bool DataManagerPool::SaveData()
{
    if (Port<AccountPort>::Get().IsLogining()) GlobalEventType::EndLogin.Send();
    return SaveAll();
}

bool DataManagerPool::SaveTwice()
{
    // `Two` makes `Store` count every text as new, so unchanged records are written as well.
    copies = engine::Files::Copies::Two;
    const bool saved = SaveData();
    copies = engine::Files::Copies::One;
    return saved;
}

void DataManagerPool::SaveOnDevice()
{
    staysOnDevice = true;
    SaveAll();
    staysOnDevice = false;
}

bool DataManagerPool::SaveAll()
{
    if (isStoreDisabled || isAbandoned) return CLog::Warning("数据存储功能被禁用了"), false;
    // While this is set, `Store` just collects. Otherwise the first record would be written alone,
    // and a kill before the last one would leave files of two moments side by side.
    isSavingAll = true;
    bool isWhole = true;
    // `&=` doesn't stop at the first failure, so the remaining records still get their turn;
    // below, `SaveChanges` likewise runs before `isWhole` is looked at.
    for (const auto& [type, manager] : records) isWhole &= manager->TrySave();
    isSavingAll = false;
    return SaveChanges() && isWhole;
}

void DataManagerPool::Store(DataManagerBase& manager, const std::string& text)
{
    if (!staysOnDevice) SaveQueue::End();  // only then is it known what is stored
    AccountPort& account = Port<AccountPort>::Get();
    const std::string digest = MD5Utils::MD5(text);
    // The digest decides only if there is a login procedure and no login is under way; in the
    // other cases the text is new whatever it says.
    const bool isNew = copies == engine::Files::Copies::Two || !account.HasLoginProcedure() || account.IsLogining() ||
                       !manager.IsStored(digest);
    changes.push_back({&manager, digest, {manager.DataKey(), text, manager.isAccountData}, isNew});
    if (!isSavingAll) SaveChanges();
}

/// The account's records are one shop: if part of it has changed, all of it is saved. Otherwise the level of one moment
/// could meet the gold of another, among the last copies or on the server.
std::vector<DataManagerPool::Change> DataManagerPool::TakeChanges()
{
    std::vector<Change> taken = std::exchange(changes, {});
    // If one of three account records has changed, all three stay in the list, while an unchanged
    // record of the device is dropped. `isServerBehind` covers what `SaveOnDevice` wrote: its
    // digests match by the next `SaveData`, which without the flag would send nothing to the
    // server.
    const bool isShopNew = std::any_of(taken.begin(), taken.end(), [&](const Change& change) {
        return change.file.inUserFolder && (change.isNew || (isServerBehind && !staysOnDevice));
    });
    std::erase_if(taken, [&](const Change& change) {
        if (change.isNew || (change.file.inUserFolder && isShopNew)) return false;
        CLog::Log("[" + change.file.dataKey + "]数据没有发生变化，不存储");
        return true;
    });
    return taken;
}

bool DataManagerPool::SaveChanges()
{
    const std::vector<Change> saved = TakeChanges();
    AccountPort& account = Port<AccountPort>::Get();
    if (saved.empty()) return true;
    const bool isWritten = account.GetAccountType() >= AccountType::None && Write(saved);
    isServerBehind = staysOnDevice && account.IsUseServer();
    if (staysOnDevice || !account.IsUseServer()) return isWritten;
    for (const Change& change : saved)
        if (change.file.inUserFolder)
            Port<CloudPort>::Get().QueuePlayerDataUpload(change.file.dataKey, change.file.text);
    return isWritten;
}

bool DataManagerPool::Write(const std::vector<Change>& saved) const
{
    std::vector<UserDataFile> files;
    for (const Change& change : saved) files.push_back(change.file);
    Port<CloudPort>::Get().CountSave(files);
    std::vector<engine::Ref<DataManagerBase>> managers;
    for (const Change& change : saved) managers.emplace_back(change.manager);
    // A late write can fail after the records are gone, hence references that are tested before
    // use. The empty digest matches no MD5, so the next save writes the record again.
    const auto onFailure = [managers] {
        for (const auto& manager : managers)
            if (manager) manager->OnStored("");
    };
    if (!EncryptFileHelper::SaveUserDataFiles(files, copies, staysOnDevice ? When::Later : When::Now, onFailure))
        return false;
    // For a late write this runs before the outcome is known; `onFailure` takes it back.
    for (const Change& change : saved) change.manager->OnStored(change.digest);
    return true;
}

void DataManagerPool::OnRelease()
{
    // The last save goes through even if storing was disabled; `isAbandoned` still stops it.
    isStoreDisabled = false;
    SaveData();
    for (const auto& [type, manager] : records) manager->OnRelease();
    records.clear();
}

void DataManagerPool::SetStoreDisabled(bool disabled)
{
    engine::Log::Warning(disabled ? "禁用数据全局存储" : "激活数据全局存储");
    isStoreDisabled = disabled;
}

// --- reading ---------------------------------------------------------------------------------------------------

bool DataManagerPool::CanRead(const std::string& dataKey, const std::string& text) const
{
    const DataManagerBase* manager = FindByKey(dataKey);
    return !manager || manager->CanRead(text);
}

void DataManagerPool::UpdateAll()
{
    for (const auto& [type, manager] : records) manager->UpdataData();
}

}  // namespace core
