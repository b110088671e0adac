/*
 * Keeps two records in memory and in files: one for the current game and one for all games.
 * LoadCashData fills both and has to run before they are used, since a save writes whatever is in
 * memory. Changes are made through the references that SDKCashData and SDKGlobalCashData return,
 * and they reach the files only with a save.
 */
#include "sdk/files/CashDataUtility.h"

#include "core/files/FileManager.h"
#include "core/log/CLog.h"
#include "core/settings/AppSetting.h"
#include "core/settings/GamePath.h"
#include "core/time/TimeHelper.h"
#include "engine/base/Identity.h"
#include "engine/base/Record.h"

namespace sdk {
namespace {

using core::CLog;

std::string GameFile()
{
    // The path follows the current game's name, so a save after the name has changed goes to the
    // other game's file.
    const core::GamePath& paths = core::GamePath::Instance();
    return paths.UserDataPath + core::GamePath::FolderName(core::AppSetting::MineGameName()) + "CashData.txt";
}
std::string GlobalFile() { return core::GamePath::Instance().UserDataPath + "GlobalCashData.txt"; }

/// None if there is no file, or none that can be read.
template <class T>
std::optional<T> Load(const std::string& path, const char* done, const char* damaged)
{
    std::optional<T> data;
    const auto read = [&](std::string_view text) {
        data = engine::ReadRecord<T>(text, {.mustBeOwn = true});
        // The answer tells ReadReplaced whether this text could be used; a damaged one is logged
        // whole.
        if (!data) CLog::SDKLog(damaged + std::string(text));
        return data.has_value();
    };
    std::string text;
    engine::Files::ReadReplaced(path, read, text);
    if (data) CLog::SDKLog(done + text);
    return data;
}

template <class T>
void Save(const std::string& path, const T& data, const char* done)
{
    const std::string text = engine::WriteRecord(data);
    CLog::SDKLog(done + text);
    // One write would leave the kept copy with the data from before, and falling back on it would
    // lose this save.
    for (int copies = 0; copies < 2; ++copies)  // the last copy shall know it too
        core::FileManager::Instance().SaveFileBytes(path, text, engine::Files::Keep::LastCopy);
}

}  // namespace

void GuideCashData::Describe(engine::TypeBuilder<GuideCashData>& type)
{
    type.Name("VorqSDK.GuideCashData").Field<&GuideCashData::guideId>("guideId");
    type.Field<&GuideCashData::count>("count");
}

void CashData::Describe(engine::TypeBuilder<CashData>& type)
{
    type.Name("VorqSDK.CashData").Field<&CashData::StartguideCount>("StartguideCount");
    type.Field<&CashData::CompleteguideCount>("CompleteguideCount");
    type.Field<&CashData::OnceReportKeys>("OnceReportKeys").Field<&CashData::RemoveAdsState>("RemoveAdsState");
    type.Field<&CashData::OnceReportEvent>("OnceReportEvent").Field<&CashData::EventReportQueue>("EventReportQueue");
    type.Field<&CashData::EventReportFailQueue>("EventReportFailQueue");
}

void GlobalCashData::Describe(engine::TypeBuilder<GlobalCashData>& type)
{
    type.Name("VorqSDK.GlobalCashData").Field<&GlobalCashData::GameIsplayed>("GameIsplayed");
    type.Field<&GlobalCashData::lastGameName>("lastGameName").Field<&GlobalCashData::dev_id>("dev_id");
}

GuideCashData& CashData::GetGuideCashData(int guideId, std::vector<GuideCashData>& list)
{
    const auto known =
        std::find_if(list.begin(), list.end(), [&](const auto& guide) { return guide.guideId == guideId; });
    // A new counter starts at 0. The reference points into the list, so it is valid only until the
    // list grows or is changed otherwise.
    return known != list.end() ? *known : list.emplace_back(GuideCashData{guideId});
}

void CashDataUtility::LoadCashData()
{
    // Replaced even when there is no file, so that nothing of the previous game is carried over.
    SDKCashData() = Load<CashData>(GameFile(), "读取SDK数据:", "CashData数据异常：").value_or(CashData());
    GlobalCashData& shared = SDKGlobalCashData();
    // Here a failed read leaves the record in memory as it is, because it belongs to all games.
    if (auto read = Load<GlobalCashData>(GlobalFile(), "读取SDK全局数据:", "GlobalCashData数据异常：")) shared = *read;
    // An identifier is made only when there is none, so a known one stays the same. It is a new
    // identifier followed by the time, and is stored with the next SaveGlobalCashData.
    if (shared.dev_id.empty())
        shared.dev_id =
            engine::NewIdentifier() + std::to_string(core::TimeHelper::ToTimestampLong(core::TimeHelper::Now()));
}

void CashDataUtility::SaveCashData() { Save(GameFile(), SDKCashData(), "缓存SDK数据:"); }
void CashDataUtility::SaveGlobalCashData() { Save(GlobalFile(), SDKGlobalCashData(), "缓存SDK全局数据:"); }

CashData& CashDataUtility::SDKCashData()
{
    // Made at the first call and kept until the process ends, so references to it stay valid; a
    // load assigns to the same object.
    static CashData data;
    return data;
}

GlobalCashData& CashDataUtility::SDKGlobalCashData()
{
    static GlobalCashData data;
    return data;
}

}  // namespace sdk
