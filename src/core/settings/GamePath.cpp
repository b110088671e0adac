#include "core/settings/GamePath.h"

#include <fmt/format.h>

#include <memory>

#include "core/log/CLog.h"
#include "core/settings/AppSetting.h"
#include "core/settings/GlobalData.h"
#include "engine/base/Files.h"
#include "engine/base/Paths.h"

namespace core {
namespace {

std::unique_ptr<GamePath>& TheOne()
{
    static std::unique_ptr<GamePath> one;
    return one;
}

}  // namespace

GamePath& GamePath::Instance()
{
    auto& one = TheOne();
    if (!one) one.reset(new GamePath);
    return *one;
}

void GamePath::Reset() { TheOne().reset(); }

GamePath::GamePath()
{
    RootPath = engine::Paths::Get().persistent + "/LocalFile/";
    LogPath = RootPath + "Log/";
    UserDataPath = RootPath + "UserData/";
    assetsData = RootPath + "AssetsData/";
    StreamingAssetsPath = engine::Paths::Get().streamingAssets;
    for (const std::string& folder : {RootPath, LogPath, UserDataPath, assetsData})
        engine::Files::CreateFolders(folder);
}

std::string GamePath::FolderName(const std::string& name)
{
    std::string safe;
    for (const char c : name) {
        const bool plain =
            std::isalnum(static_cast<unsigned char>(c)) || c == '-' || c == '_' || (c == '.' && !safe.empty());
        safe += plain ? std::string(1, c) : fmt::format("%{:02X}", static_cast<unsigned char>(c));
    }
    return safe;
}

void GamePath::ReshMineGameDataPath()
{
    MineGameDataBasePath = RootPath + FolderName(AppSetting::MineGameName()) + "/";
    const std::string player = GlobalData::LoginUserID();
    MineGameDataPath = player.empty() ? MineGameDataBasePath : MineGameDataBasePath + FolderName(player) + "/";
}

void GamePath::FindMineGamePath()
{
    ReshMineGameDataPath();
    PatchMainfestPath = assetsData + FolderName(AppSetting::MineGameName()) + "/";
    PatchAseetsPath = PatchMainfestPath + "Data/";
    for (const std::string& folder : {MineGameDataPath, MineGameDataBasePath, PatchMainfestPath, PatchAseetsPath})
        engine::Files::CreateFolders(folder);
}

void GamePath::CreateUserFolder(const std::string& userId)
{
    if (userId.empty()) return CLog::GFDefaultLog("创建用户文件夹失败，用户ID为空");
    engine::Files::CreateFolders(RootPath + FolderName(AppSetting::MineGameName()) + "/" + FolderName(userId));
}

std::string GamePath::GetIosProjectPath()
{
    CLog::Warning("当前平台不是IOS，此方法返回null");
    return {};
}

}  // namespace core
