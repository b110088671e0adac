#include "core/files/EncryptFileHelper.h"

#include <algorithm>
#include <utility>

#include "core/Ports.h"
#include "core/files/FileManager.h"
#include "core/files/MD5Utils.h"
#include "core/files/XXTEAHelper.h"
#include "core/log/CLog.h"
#include "core/saves/DataManagerPool.h"
#include "core/settings/GamePath.h"
#include "core/settings/GlobalData.h"
#include "engine/base/Files.h"
#include "engine/base/FrameworkException.h"
#include "engine/base/Log.h"

namespace core {
namespace {

using engine::Files;
using engine::Log;

CipherKeys& TheKeys()
{
    static CipherKeys keys;
    return keys;
}

const CipherKeys& Keys()
{
    if (TheKeys().files.empty()) throw engine::FrameworkException("The cipher keys are not set.");
    return TheKeys();
}

bool IsKey(std::string_view key, std::size_t length)
{
    return key.size() == length && std::all_of(key.begin(), key.end(), [](char letter) {
               return (letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z');
           });
}

std::string ReadOrThrow(const std::string& path)
{
    auto bytes = Files::Read(path);
    if (!bytes) throw engine::FrameworkException("The file can't be read: " + path);
    return *std::move(bytes);
}

bool Write(const std::string& path, std::string_view bytes)
{
    return FileManager::Instance().SaveFileBytes(path, bytes);
}

void LogFailedSave(const std::string& error) { CLog::Error("存储本地文件发生异常：" + error); }

/// Stands while several records change; no player's folder can have this name.
std::string MarkOfChanges() { return GamePath::Instance().MineGameDataBasePath + ".saving"; }

/// What is still being written, and what a crash has interrupted.
bool EndSaving()
{
    SaveQueue::End();
    return Files::EndReplacing(MarkOfChanges());
}

/// Any key turns bytes into some text, but only the right one into a text that is as long as the bytes say.
std::optional<std::string> DecryptRecord(std::string_view bytes)
{
    try {
        std::string text = XXTEAHelper::Decrypt(bytes, Keys().saveRecords);
        const bool isRight = !text.empty() && bytes.size() == ((text.size() + 3) / 4 + 1) * 4;
        return isRight ? std::optional(std::move(text)) : std::nullopt;
    } catch (const engine::FrameworkException&) {
        return std::nullopt;
    }
}

bool IsConfiguration(std::string_view assetName) { return assetName.starts_with("data/"); }

/// What the file's content is hidden by: its own digest, over and over, backwards.
std::string BundleHeader(std::string_view bytes, std::string_view key)
{
    constexpr std::size_t kHeader = 512;
    const std::string digest = MD5Utils::MD5ByteFile(bytes);
    std::string block;
    while (block.size() < kHeader) block += digest;
    std::reverse(block.begin(), block.end());
    return XXTEAHelper::Encrypt(block, key).substr(0, kHeader);
}

}  // namespace

void CipherKeys::Describe(engine::TypeBuilder<CipherKeys>& type)
{
    type.Name("GameFrame.CipherKeys").Field<&CipherKeys::saveRecords>("saveRecords");
    type.Field<&CipherKeys::files>("files").Field<&CipherKeys::bundles>("bundles");
}

void EncryptFileHelper::SetKeys(CipherKeys keys)
{
    if (!IsKey(keys.saveRecords, 6) || !IsKey(keys.files, 8) || !IsKey(keys.bundles, 10))
        throw engine::FrameworkException("The cipher keys must be texts of 6, 8 and 10 letters.");
    TheKeys() = std::move(keys);
}

std::string EncryptFileHelper::UserDataPath(std::string_view dataKey, bool inUserFolder)
{
    const GamePath& paths = GamePath::Instance();
    return (inUserFolder ? paths.MineGameDataPath : paths.MineGameDataBasePath) + std::string(dataKey) + ".txt";
}

bool EncryptFileHelper::SaveUserDataFile(std::string dataKey, std::string text, bool inUserFolder)
{
    return SaveUserDataFiles({{std::move(dataKey), std::move(text), inUserFolder}});
}

bool EncryptFileHelper::SaveUserDataFiles(const std::vector<UserDataFile>& files, Files::Copies copies, When when,
                                          std::function<void()> onFailure)
{
    try {
        std::vector<Files::Content> contents;
        for (const auto& [dataKey, text, inUserFolder] : files) {
            const std::string path = UserDataPath(dataKey, inUserFolder);
            CLog::GameModelLog(fmt::format("Login:存储本地数据文件=savePath:[{}]  str[{}]", path, text.size()));
            contents.push_back({path, XXTEAHelper::Encrypt(text, Keys().saveRecords)});
        }
        const auto tell = [onFailure = std::move(onFailure)] {
            LogFailedSave("The records can't be written in " + GamePath::Instance().MineGameDataBasePath);
            if (onFailure) onFailure();
        };
        return FileManager::Instance().SaveTogether(MarkOfChanges(), contents, copies, when, tell);
    } catch (const std::exception& error) {
        LogFailedSave(error.what());
        return false;
    }
}

std::optional<std::string> EncryptFileHelper::ReadUserDataFile(std::string_view dataKey, bool inUserFolder,
                                                               const std::function<bool(const std::string&)>& isGood)
{
    try {
        const std::string path = UserDataPath(dataKey, inUserFolder);
        std::optional<std::string> text;
        const auto accept = [&](std::string_view bytes) {
            text = DecryptRecord(bytes);
            if (text && isGood && !isGood(*text)) text.reset();
            return text.has_value();
        };
        std::string bytes;
        const auto result = EndSaving() ? Files::ReadReplaced(path, accept, bytes) : Files::ReadResult::Failed;
        if (!text && result != Files::ReadResult::Missing) Port<WindowsPort>::Get().ShowUnreadable(path);
        if (result == Files::ReadResult::Failed) throw engine::FrameworkException("The file can't be read: " + path);
        if (!text) return "";
        CLog::GameModelLog(fmt::format("Login:读取本地数据文件=savePath:[{}]  str[{}]", path, text->size()));
        return text;
    } catch (const std::exception& error) {
        CLog::Error(fmt::format("读取[{}]本地文件发生异常:{}", dataKey, error.what()));
        return std::nullopt;
    }
}

void EncryptFileHelper::DeleteUserDataFile(std::string_view dataKey, bool inUserFolder)
{
    try {
        EndSaving();
        Files::DeleteReplaced(UserDataPath(dataKey, inUserFolder));
    } catch (const std::exception& error) {
        CLog::Error(fmt::format("删除本地文件发生异常{}", error.what()));
    }
}

/// What was played without an account goes too once an account has taken it along: else the next one could.
void EncryptFileHelper::ClearLocalData()
{
    const GamePath& paths = GamePath::Instance();
    EndSaving();  // those of others
    if (!GlobalData::LoginUserID().empty()) FileManager::Instance().DelFolder(paths.MineGameDataPath);
    if (GlobalData::LoginUserID().empty() || GlobalData::IsSynLocalData != 0)
        for (const std::string& file : Files::List(paths.MineGameDataBasePath))
            if (file != MarkOfChanges()) Files::Delete(file);
    FileManager::Instance().DelFolder(paths.UserDataPath);
    GlobalData::SetLoginUserID("");
    GlobalData::IsSynLocalData = 0;
    GlobalData::LocalShopOwner = "";
    DataManagerPool::SetStoreDisabled(true);
    DataManagerPool::Instance().Abandon();
    CLog::GFDefaultLog("清空本地数据文件夹");
}

bool EncryptFileHelper::SaveGameDataFile(const std::string& path, std::string_view text)
{
    try {
        if (Write(path, XXTEAHelper::Encrypt(text, Keys().saveRecords))) return true;
        throw engine::FrameworkException("The file can't be written: " + path);
    } catch (const std::exception& error) {
        LogFailedSave(error.what());
        return false;
    }
}

std::string EncryptFileHelper::ReadGameDataFile(const std::string& path)
{
    try {
        return Files::Exists(path) ? XXTEAHelper::Decrypt(ReadOrThrow(path), Keys().saveRecords) : std::string();
    } catch (const std::exception& error) {
        CLog::Error(fmt::format("读取本地文件[{}]发生异常{}", path, error.what()));
        return {};
    }
}

bool EncryptFileHelper::SaveEncryptedText(const std::string& path, std::string_view text)
{
    return Write(path, XXTEAHelper::Encrypt(text, Keys().files));
}

std::string EncryptFileHelper::ReadEncryptedText(const std::string& path)
{
    return Files::Exists(path) ? DecryptFileBytes(path) : std::string();
}

std::string EncryptFileHelper::DecryptToString(std::string_view bytes)
{
    return XXTEAHelper::Decrypt(bytes, Keys().files);
}

bool EncryptFileHelper::EncryptFileInPlace(const std::string& path) { return Write(path, EncryptFileBytes(path)); }

std::string EncryptFileHelper::EncryptFileBytes(const std::string& path)
{
    return XXTEAHelper::Encrypt(ReadOrThrow(path), Keys().files);
}

std::string EncryptFileHelper::DecryptFileBytes(const std::string& path) { return DecryptToString(ReadOrThrow(path)); }

std::string EncryptFileHelper::DecryptBytes(std::string_view bytes, std::string_view key)
{
    return XXTEAHelper::Decrypt(bytes, key.empty() ? Keys().bundles : key);
}

bool EncryptFileHelper::EncryptWholeFile(const std::string& path, std::string_view key)
{
    return Write(path, XXTEAHelper::Encrypt(ReadOrThrow(path), key.empty() ? Keys().bundles : key));
}

bool EncryptFileHelper::EncryptBuildFile(std::string_view assetName, const std::string& path, std::string_view key)
{
    if (IsConfiguration(assetName)) Log::Info("单独混淆配置文件：{}", path);
    if (Write(path, EncryptBuildBytes(assetName, ReadOrThrow(path), key))) return true;
    Log::Error("加密文件错误：{}", path);
    return false;
}

std::string EncryptFileHelper::EncryptBuildBytes(std::string_view assetName, std::string_view bytes,
                                                 std::string_view key)
{
    if (IsConfiguration(assetName)) return XXTEAHelper::Encrypt(bytes, key.empty() ? Keys().bundles : key);
    return BundleHeader(bytes, key.empty() ? Keys().files : key).append(bytes);
}

}  // namespace core
