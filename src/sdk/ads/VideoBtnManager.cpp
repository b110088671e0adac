/*
 * Looks up the settings of a video button by its id. The table is read at the first look and kept
 * for the whole process; Reset only marks it as old, so the next look replaces it. SetVideoBtnData
 * can put in a table from elsewhere, and then nothing is read.
 */
#include "sdk/ads/VideoBtnManager.h"

#include "core/data/ConfigRead.h"
#include "core/data/ContentTables.h"
#include "core/settings/AppSetting.h"
#include "engine/base/Log.h"

namespace sdk {
namespace {

using core::CLog;

constexpr const char* kTable = "VideoBtnConfig";

VideoBtnManager::Table table;
bool isLoaded = false;

}  // namespace

std::span<const engine::EnumEntry> EnumNames(VideFlag)
{
    static constexpr engine::EnumEntry names[] = {{"Flag1", 0}, {"Flag2", 1}, {"Flag3", 2}};
    return names;
}

std::string EventOf(VideFlag purpose)
{
    switch (purpose) {
        case VideFlag::Flag1:
            return "videoreward";
        case VideFlag::Flag2:
            return "videoalive";
        case VideFlag::Flag3:
            return "videounlock";
    }
    // A number from the table may lie outside the enum, so the end of the switch can be reached.
    return "";
}

void VideoBtnData::Describe(engine::TypeBuilder<VideoBtnData>& type)
{
    type.Name("VorqSDK.VideoBtnData").Base<core::BaseConfig>().Field<&VideoBtnData::id>("id");
    type.Field<&VideoBtnData::VideFlag>("VideFlag").Field<&VideoBtnData::showType>("showType");
    type.Field<&VideoBtnData::AudioId>("AudioId").Field<&VideoBtnData::Video_param1>("Video_param1");
    type.Field<&VideoBtnData::Video_param2>("Video_param2").Field<&VideoBtnData::ReportLable>("ReportLable");
}

core::TableType VideoBtnManager::ContentTable() { return core::TableOf<VideoBtnData>(core::TableForm::Datas, kTable); }

std::optional<VideoBtnData> VideoBtnManager::GetVideoBtnData(int id)
{
    if (!isLoaded) Load();
    // The caller gets a copy, which stays valid when the table is replaced.
    if (const VideoBtnData* row = table.Find(id)) return *row;
    engine::Log::Info("未找到视频按钮数据===[{}]", id);
    return std::nullopt;
}

void VideoBtnManager::SetVideoBtnData(Table rows)
{
    table = std::move(rows);
    isLoaded = true;
}

void VideoBtnManager::Reset() { isLoaded = false; }

void VideoBtnManager::Load()
{
    // Leaving here keeps isLoaded false, so the next look tries again once the resources are
    // there.
    if (!core::ConfigRead::configRes && !core::AppSetting::UseNewRes)
        return CLog::Error("videoBtn:配置文件AB资源为null");
    CLog::Log("videoBtn:读取视频按钮数据");
    Table rows;
    for (VideoBtnData& row :
         core::ConfigRead::ReadConfigList<VideoBtnData>(kTable).value_or(std::vector<VideoBtnData>()))
        if (const int id = row.id; !rows.Add(id, std::move(row)))
            CLog::Error(engine::Format("表[视频表]中有相同键({0})", id));
    // A table that couldn't be read counts as loaded and empty, and isn't read again until Reset.
    SetVideoBtnData(std::move(rows));
}

}  // namespace sdk
