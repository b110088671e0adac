#include "core/saves/DataManagerPool.h"

#include "core/Ports.h"
#include "core/files/MD5Utils.h"
#include "core/log/CLog.h"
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
    isStoreDisabled = false;
    records.clear();
    if (isAutoRegister) {
        for (const engine::Type* type : Models().types.All()) {
            const ModelRegister& registered = Models().registers.at(type);
            if (registered.GameName != AppSetting::MineGameName()) continue;
            auto manager = type->Create<DataManagerBase>();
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

void DataManagerPool::SaveData()
{
    if (isStoreDisabled) return CLog::Warning("数据存储功能被禁用了");
    isSavingAll = true;
    for (const auto& [type, manager] : records) manager->TrySave();
    isSavingAll = false;
    WriteChanges();
}

void DataManagerPool::Store(DataManagerBase& manager, const std::string& text, const std::string& digest)
{
    changes.push_back({&manager, digest, {manager.DataKey(), text, manager.isAccountData}});
    if (!isSavingAll) WriteChanges();
}

void DataManagerPool::WriteChanges()
{
    const auto written = std::exchange(changes, {});
    if (written.empty()) return;
    std::vector<UserDataFile> files;
    for (const Change& change : written) files.push_back(change.file);
    if (!EncryptFileHelper::SaveUserDataFiles(files)) return;

    AccountPort& account = Port<AccountPort>::Get();
    for (const Change& change : written) {
        change.manager->OnStored(change.digest);
        if (change.file.inUserFolder && account.IsUseServer()) account.AddGameVer(change.file.dataKey);
    }
}

void DataManagerPool::OnRelease()
{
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

// --- the account server ----------------------------------------------------------------------------------------

void DataManagerPool::UploadDataByKeys(const std::vector<std::string>& dataKeys)
{
    for (const std::string& key : dataKeys) {
        DataManagerBase* manager = FindByKey(key);
        if (!manager) continue;
        CLog::GameModelLog("Login:账号数据同步 ------需要上传数据[" + key + "]");
        manager->saveLocally = false;
        manager->TrySave();
        manager->saveLocally = true;
    }
}

void DataManagerPool::OnServerData(const std::string& dataKey, const std::string& text)
{
    CLog::GameModelLog(fmt::format("接收到服务器回传数据Key[{}] Info[{}]", dataKey, text.size()));
    for (const auto& [type, manager] : records) {
        if (manager->DataKey() != dataKey) continue;
        if (!manager->TryUpdate(text)) {
            CLog::Error("the server's record can't be read: " + dataKey);
        } else if (Port<AccountPort>::Get().GetAccountType() >= AccountType::None &&
                   EncryptFileHelper::SaveUserDataFile(dataKey, text, manager->isAccountData)) {
            manager->OnStored(MD5Utils::MD5(text));
        }
    }
}

void DataManagerPool::UpdateAll()
{
    for (const auto& [type, manager] : records) manager->UpdataData(true);
}

void DataManagerPool::UpdateByKeys(const std::vector<std::string>& dataKeys)
{
    for (const std::string& key : dataKeys) {
        DataManagerBase* manager = FindByKey(key);
        if (!manager) continue;
        CLog::Warning("Login:账号数据同步 ------需要更新数据[" + key + "]");
        manager->UpdataData(true);
    }
}

}  // namespace core
