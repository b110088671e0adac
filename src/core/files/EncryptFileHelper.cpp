#include "core/files/EncryptFileHelper.h"

#include <algorithm>
#include <filesystem>
#include <utility>

#include "core/files/MD5Utils.h"
#include "core/files/XXTEAHelper.h"
#include "engine/base/Files.h"
#include "engine/base/FrameworkException.h"
#include "engine/base/Log.h"

namespace core {
namespace {

using engine::Files;
using engine::Log;

struct Settings {
    CipherKeys keys;
    engine::Callback<std::string(bool)> userFolder;
};

Settings& TheSettings()
{
    static Settings settings;
    return settings;
}

const CipherKeys& Keys()
{
    const CipherKeys& keys = TheSettings().keys;
    if (keys.files.empty()) throw engine::FrameworkException("The cipher keys are not set.");
    return keys;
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

bool Write(const std::string& path, std::string_view bytes, Files::Keep keep = Files::Keep::Nothing)
{
    const std::string folder = std::filesystem::path(path).parent_path().string();
    if (!folder.empty()) Files::CreateFolders(folder);
    return Files::Replace(path, bytes, keep);
}

std::string RecordPath(std::string_view dataKey, bool inUserFolder)
{
    const auto& folder = TheSettings().userFolder;
    if (!folder) throw engine::FrameworkException("The folder of the records is not set.");
    return folder(inUserFolder) + std::string(dataKey) + ".txt";
}

/// Any key turns bytes into some text, but only the right one into a text that is as long as the bytes say.
bool IsRecord(std::string_view bytes)
{
    try {
        const std::size_t length = XXTEAHelper::Decrypt(bytes, Keys().saveRecords).size();
        return length > 0 && bytes.size() == ((length + 3) / 4 + 1) * 4;
    } catch (const engine::FrameworkException&) {
        return false;
    }
}

/// What the file's content is hidden by: its own digest, over and over, backwards.
std::string BundleHeader(const std::string& path, std::string_view key)
{
    constexpr std::size_t kHeader = 512;
    std::int64_t size = 0;
    const std::string digest = MD5Utils::MD5File(path, size);
    std::string block;
    while (block.size() < kHeader) block += digest;
    std::reverse(block.begin(), block.end());
    return XXTEAHelper::Encrypt(block, key).substr(0, kHeader);
}

}  // namespace

void EncryptFileHelper::SetKeys(CipherKeys keys)
{
    if (!IsKey(keys.saveRecords, 6) || !IsKey(keys.files, 8) || !IsKey(keys.bundles, 10))
        throw engine::FrameworkException("The cipher keys must be texts of 6, 8 and 10 letters.");
    TheSettings().keys = std::move(keys);
}

void EncryptFileHelper::SetUserFolder(engine::Callback<std::string(bool)> folder)
{
    TheSettings().userFolder = std::move(folder);
}

bool EncryptFileHelper::SaveUserDataFile(std::string_view dataKey, std::string_view text, bool inUserFolder)
{
    try {
        const std::string path = RecordPath(dataKey, inUserFolder);
        Log::Info("Login:存储本地数据文件=savePath:[{}]  str[{}]", path, text.size());
        return Write(path, XXTEAHelper::Encrypt(text, Keys().saveRecords), Files::Keep::LastCopy);
    } catch (const std::exception& error) {
        Log::Error("存储本地文件发生异常：{}", error.what());
        return false;
    }
}

std::string EncryptFileHelper::ReadUserDataFile(std::string_view dataKey, bool inUserFolder)
{
    try {
        const std::string path = RecordPath(dataKey, inUserFolder);
        std::string bytes;
        switch (Files::ReadReplaced(path, IsRecord, bytes)) {
            case Files::ReadResult::Missing:
                return {};
            case Files::ReadResult::Failed:
                throw engine::FrameworkException("The file can't be read: " + path);
            case Files::ReadResult::Done:
                break;
        }
        const std::string text = XXTEAHelper::Decrypt(bytes, Keys().saveRecords);
        Log::Info("Login:读取本地数据文件=savePath:[{}]  str[{}]", path, text.size());
        return text;
    } catch (const std::exception& error) {
        Log::Error("读取[{}]本地文件发生异常:{}", dataKey, error.what());
        return {};
    }
}

void EncryptFileHelper::DeleteUserDataFile(std::string_view dataKey, bool inUserFolder)
{
    try {
        Files::DeleteReplaced(RecordPath(dataKey, inUserFolder));
    } catch (const std::exception& error) {
        Log::Error("删除本地文件发生异常{}", error.what());
    }
}

bool EncryptFileHelper::SaveGameDataFile(const std::string& path, std::string_view text)
{
    try {
        return Write(path, XXTEAHelper::Encrypt(text, Keys().saveRecords));
    } catch (const std::exception& error) {
        Log::Error("存储本地文件发生异常：{}", error.what());
        return false;
    }
}

std::string EncryptFileHelper::ReadGameDataFile(const std::string& path)
{
    try {
        return Files::Exists(path) ? XXTEAHelper::Decrypt(ReadOrThrow(path), Keys().saveRecords) : std::string();
    } catch (const std::exception& error) {
        Log::Error("读取本地文件[{}]发生异常{}", path, error.what());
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
    if (assetName.starts_with("data/")) {
        Log::Info("单独混淆配置文件：{}", path);
        return EncryptWholeFile(path, key);
    }
    const std::string header = BundleHeader(path, key.empty() ? std::string_view(Keys().files) : key);
    if (Write(path, header + ReadOrThrow(path))) return true;
    Log::Error("加密文件错误：{}", path);
    return false;
}

}  // namespace core
