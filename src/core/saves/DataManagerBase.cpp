/*
 * Moves one save record between memory and its encrypted file. `UpdataData` reads the file under
 * `DataKey` and lets the derived class take the text over; in the other direction `OnSave` hands
 * its text to `SaveLocalData`, which passes it to the pool. The pool writes it and reports back
 * through `OnStored`, so that `IsStored` can later tell whether the same text has to be written
 * again.
 */
#include "core/saves/DataManagerBase.h"

#include "core/data/JsonHelper.h"
#include "core/files/EncryptFileHelper.h"
#include "core/saves/DataManagerPool.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"

namespace core {

std::string DataManagerBase::DataKey() const { return type ? std::string(type->Name()) : std::string(); }

void DataManagerBase::SaveLocalData(const std::string& text) { DataManagerPool::Instance().Store(*this, text); }

std::optional<std::string> DataManagerBase::ReadLocalData(const std::function<bool(const std::string&)>& isGood)
{
    return EncryptFileHelper::ReadUserDataFile(DataKey(), isAccountData, isGood);
}

bool DataManagerBase::CanRead(const std::string& text) const { return !text.empty() && JsonHelper::IsWhole(text); }

void DataManagerBase::UpdataData()
{
    // Checking and loading are one step: a text counts as good once `UpdateDataCallBack` has taken
    // it over, so after a non-empty answer nothing is left to do.
    const auto text = ReadLocalData([this](const std::string& text) { return TryUpdate(text); });
    if (!text) DataManagerPool::Instance().Abandon();
    if (text && !text->empty()) return;
    engine::Log::Info("{} begins anew", DataKey());
    // Also reached after `Abandon`, so that the record can still be used in memory.
    UpdateDataCallBack("");
}

bool DataManagerBase::TrySave()
{
    try {
        OnSave();
        return true;
    } catch (const std::exception& error) {
        engine::Log::Error("保存数据[{}]时发生异常={}", DataKey(), error.what());
        return false;
    }
}

bool DataManagerBase::TryUpdate(const std::string& text)
{
    try {
        return UpdateDataCallBack(text);
    } catch (const std::exception&) {
        return false;
    }
}

/// Players change and folders are cleared meanwhile, so the digest alone doesn't tell.
bool DataManagerBase::IsStored(const std::string& digest) const
{
    return digest == storedDigest && storedPath == EncryptFileHelper::UserDataPath(DataKey(), isAccountData) &&
           engine::Files::Exists(storedPath);
}

void DataManagerBase::OnStored(std::string digest)
{
    storedPath = EncryptFileHelper::UserDataPath(DataKey(), isAccountData);
    storedDigest = std::move(digest);
}

}  // namespace core
