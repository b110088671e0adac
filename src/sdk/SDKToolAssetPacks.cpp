/*
 * Reads a table of games once and uses it to tell whether a game's content is there, on its way or
 * missing. LoadGameInfo fills dicGameInfo, and AwaitLoadGameInfo lets others wait until that
 * attempt is over. DownGameAsset notes a game in downingGameAssets and starts the store's
 * download, whose messages arrive in the callbacks at the end. A name leaves that list when the
 * download fails or when a state query finds the content in place.
 */
#include "core/settings/AppSetting.h"
#include "core/settings/GlobalData.h"
#include "engine/base/Paths.h"
#include "engine/base/Record.h"
#include "engine/tasks/Wait.h"
#include "engine/web/WebRequest.h"
#include "sdk/SDKToolManager.h"
#include "sdk/files/Util.h"

// What `SDKToolManager` knows of games whose content the store delivers by itself.

namespace sdk {

using core::CLog;
using core::GPAssetPackType;

void GameInfo::Describe(engine::TypeBuilder<GameInfo>& type)
{
    type.Name("VorqSDK.GameInfo").Field<&GameInfo::GameIndex>("GameIndex").Field<&GameInfo::GameName>("GameName");
    type.Field<&GameInfo::GPAssetPackType>("GPAssetPackType").Field<&GameInfo::GPAssetPackName>("GPAssetPackName");
}

engine::Task<> SDKToolManager::LoadGameInfo()
{
    engine::WebRequest request(engine::Paths::Get().streamingAssets + "/" + core::GameConst::GameInfoFileName);
    request.Send();
    co_await engine::Done(&request);
    // Set even if the request failed, so that those who wait in AwaitLoadGameInfo go on in any
    // case. They can't take it as proof that a table exists.
    gameInfoReadOver = true;
    // Empty both for a failed request and for a body that can't be read; only the second is logged
    // as a broken table.
    const auto rows =
        request.Error().empty() ? engine::ReadRecord<std::vector<GameInfo>>(request.Body()) : std::nullopt;
    if (request.Error().empty() && !rows) CLog::Warning("the table is broken: " + request.Address());
    if (rows) {
        // Created even for a table without rows. This keeps "no table was read" apart from "the
        // game isn't listed", which GetGameAssetState answers differently.
        dicGameInfo.emplace();
        for (const GameInfo& row : *rows)
            if (!dicGameInfo->Add(row.GameName, row))
                CLog::Warning("多玩法信息表中有重复的GameName=[" + row.GameName + "]");
        if (!core::GlobalData::IsReleaseVersion()) ShowToast("警告：，请确认是否开启谷歌资源分包");
        CLog::Log("加载多玩法信息配置表成功" + std::string(request.Body()));
    }
    CLog::Log("加载玩法信息文件完成");
}

engine::Task<> SDKToolManager::AwaitLoadGameInfo()
{
    co_await engine::Until([this] { return gameInfoReadOver; });
}

GPAssetPackType SDKToolManager::GetGameAssetType(const std::string& game) const
{
    // A game that isn't listed, or a table that wasn't read, gives Disable, the same as a game
    // that is listed without a pack.
    const GameInfo* info = dicGameInfo ? dicGameInfo->Find(game) : nullptr;
    return info ? info->GPAssetPackType : GPAssetPackType::Disable;
}

SDKToolManager::AssetState SDKToolManager::GetGameAssetState(const std::string& game)
{
    // The comma logs first and then returns the state on its right.
    if (!dicGameInfo) return CLog::Warning("GameInfo集合未null"), AssetState::Missing;
    // Nothing has to be fetched for such a game, so it counts as present. This includes games that
    // the table doesn't list.
    if (GetGameAssetType(game) == GPAssetPackType::Disable)
        return CLog::Log("[" + game + "]不进行资源分包"), AssetState::There;
    const bool isThere = !GetGoogleAssetPath(game).empty();
    // A finished download leaves the list here, as the success callback doesn't remove it.
    if (isThere) std::erase(downingGameAssets, game);
    if (isThere) return AssetState::There;
    const bool comes = std::find(downingGameAssets.begin(), downingGameAssets.end(), game) != downingGameAssets.end();
    return comes ? AssetState::Downloading : AssetState::Missing;
}

void SDKToolManager::DownGameAsset(const std::string& game)
{
    if (GetGameAssetType(game) == GPAssetPackType::Disable) return CLog::Log("[" + game + "]不进行资源分包,不触发下载");
    if (!GetGoogleAssetPath(game).empty()) return CLog::Log("本地拥有[" + game + "]资源包,不进行重复下载");
    CLog::Log("本地未拥有[" + game + "]资源包");
    // Erasing before adding keeps each name in the list once. For a first call erase removes 0 and
    // the log says start; for a second it removes 1 and the log says again, and the download is
    // requested once more.
    const bool again = std::erase(downingGameAssets, game) > 0;
    CLog::Log(again ? "[" + game + "] 重新下载" : "开始下载[" + game + "]资源");
    // Noted before the download starts, so that a failure reported during the call finds the name
    // to remove.
    downingGameAssets.push_back(game);
    DownloadGoogleAsset(game);
}

void SDKToolManager::downloadGoogleAssetSuccessCallBack(const std::string& data)
{
    CLog::SDKLog("downloadGoogleAssetSuccessCallBack：" + data);
    // The 0 stands for success; the failure callback passes the platform's error code in the same
    // place.
    DownloadGoogleAssetResultCallBack(Util::TextOf(Util::DataParse(data), "moduleName"), 0);
}

void SDKToolManager::downloadGoogleAssetFailCallBack(const std::string& data)
{
    constexpr int kUnknown = 2;
    CLog::SDKLog("downloadGoogleAssetFailCallBack：" + data);
    const engine::Payload answer = Util::DataParse(data);
    const std::string pack = Util::TextOf(answer, "moduleName");
    // Without this the game would go on being reported as Downloading. Now it is Missing and can
    // be requested again.
    std::erase(downingGameAssets, pack);
    // kUnknown is handed over as the fallback for an error code that can't be read as a number.
    DownloadGoogleAssetResultCallBack(pack, Util::IntOf(Util::TextOf(answer, "errorCode"), kUnknown));
}

void SDKToolManager::downloadGoogleAssetScheduleCallBack(const std::string& data)
{
    CLog::SDKLog("downloadGoogleAssetScheduleCallBack：" + data);
    const engine::Payload answer = Util::DataParse(data);
    DownloadGoogleAssetProgressEvent(Util::TextOf(answer, "moduleName"), Util::LongOf(answer, "downloadSize"),
                                     Util::LongOf(answer, "totalSize"));
}

}  // namespace sdk
