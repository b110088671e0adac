/*
 * Holds the facts about the build that paths and loading depend on. The game's name is set from
 * outside or taken from the data folder, and goes through `KeywordEncryption::GetValue` into the
 * asset paths; with the platform `RPWebGL_DY` and a remote address, `ABStreamingAssetsPath` starts
 * at that address instead of the local folder. `LoadProjectSetting` fills `PSetting` with raw
 * numbers, which `VerifyLangValue` checks and turns into the typed languages.
 */
#include "core/settings/AppSetting.h"

#include "core/log/CLog.h"
#include "core/settings/KeywordEncryption.h"
#include "engine/base/Paths.h"
#include "engine/base/Record.h"
#include "engine/tasks/Wait.h"
#include "engine/web/WebRequest.h"

namespace core {
namespace {

std::string gameName;

}  // namespace

std::span<const engine::EnumEntry> EnumNames(EReleasePlatform)
{
    static constexpr engine::EnumEntry names[] = {{"None", 0},    {"RPAndroid", 1},  {"RPGoogle", 2},  {"RPIOS", 3},
                                                  {"RPWebGL", 4}, {"RPWebGL_WX", 5}, {"RPWebGL_DY", 6}};
    return names;
}

std::span<const engine::EnumEntry> EnumNames(MineGameModel)
{
    static constexpr engine::EnumEntry names[] = {
        {"None", 0}, {"LevelModel", 1}, {"InterminableModel", 2}, {"PVPModel", 3}, {"Customize", 4}};
    return names;
}

void ProjectSetting::Describe(engine::TypeBuilder<ProjectSetting>& type)
{
    type.Name("GameFrame.ProjectSetting");
    type.Field<&ProjectSetting::langLibrary>("langLibrary").Field<&ProjectSetting::defaultLang>("defaultLang");
    type.Unstored<&ProjectSetting::DefaultLang>("DefaultLang").Unstored<&ProjectSetting::LangLibrary>("LangLibrary");
}

bool ProjectSetting::VerifyLangValue()
{
    // The cast makes negative numbers huge, so one comparison leaves 0 to 14: -1 becomes
    // 4294967295 and is refused.
    if (static_cast<std::uint32_t>(defaultLang) >= 15) return CLog::Log("DefaultLang格式错误"), false;
    // Passes 1 to 32766 and also -1, whose sum wraps round to 0; -2 gives 4294967295 and is
    // refused, as is 32767 with 32768.
    if (langLibrary == 0 || static_cast<std::uint32_t>(langLibrary) + 1 >= 32768)
        return CLog::Log("LangLibrary格式错误", langLibrary), false;
    // Set after both checks, so a bad pair leaves both typed members as they were.
    DefaultLang = static_cast<ELangType>(defaultLang);
    LangLibrary = static_cast<LocalELangLibrary>(langLibrary);
    return true;
}

const std::string& AppSetting::MineGameName()
{
    if (!gameName.empty()) return gameName;
    const std::string& data = engine::Paths::Get().data;
    const auto last = data.rfind('/');
    // The name stays empty here, so the next call tries again.
    if (last == std::string::npos || last == 0) return gameName;
    // For "/games/orvex/data" the slashes around "orvex" are found, and that becomes the name. For
    // "orvex/data" `before` is `npos`: `before + 1` wraps to 0 and the length comes to `last`,
    // which is 5.
    const auto before = data.rfind('/', last - 1);
    gameName = data.substr(before + 1, last - before - 1);  // a data path without a slash in front is one piece
    return gameName;
}

void AppSetting::SetMineGameName(std::string name) { gameName = std::move(name); }

/// The platform whose folders the content is packed for, on a desktop too.
std::string AppSetting::PlatformName() { return "Android"; }

std::string AppSetting::DataPath() { return engine::Paths::Get().data + "/"; }
std::string AppSetting::PersistentDataPath() { return engine::Paths::Get().persistent + "/" + PlatformName() + "/"; }
std::string AppSetting::PersistentDataURL() { return "file:///" + PersistentDataPath(); }

std::string AppSetting::StreamingAssetsPath()
{
    return engine::Paths::Get().streamingAssets + "/" + PlatformName() + "/" +
           KeywordEncryption::GetValue(MineGameName()) + "/";
}

std::string AppSetting::StreamingAssetsURL()
{
    return IsDYResMode_Web() ? ABStreamingAssetsPath() : StreamingAssetsPath();
}

std::string AppSetting::ABStreamingAssetsPath()
{
    const std::string& root = IsDYResMode_Web() ? Webgl_dy_RemoteURL : engine::Paths::Get().streamingAssets;
    return root + "/" + PlatformName() + "/" + KeywordEncryption::GetValue(MineGameName()) + "/";
}

std::string AppSetting::ExportResBaseDir()
{
    return std::filesystem::absolute("ProtoConfig/Product/AssetBundles/").generic_string();
}

bool AppSetting::IsXYXNativeMode()
{
    const bool native = EPlatformType == EReleasePlatform::RPWebGL_DY;
    static bool told = false;
    // `told` is touched only in this mode, so the message appears once, at the first call that
    // finds it.
    if (native && !std::exchange(told, true)) CLog::Log("启动抖音Native模式,SDK接口将转入小游戏DYISDK");
    return native;
}

bool AppSetting::IsDYResMode_Web()
{
    const bool web = EPlatformType == EReleasePlatform::RPWebGL_DY && !Webgl_dy_RemoteURL.empty();
    static bool told = false;
    if (web && !std::exchange(told, true)) CLog::Log("抖音Native模式，资源选择放在云存储");
    return web;
}

engine::Task<> AppSetting::LoadProjectSetting()
{
    static bool answered = false;
    if (answered) co_return;
    engine::WebRequest request(engine::Paths::Get().streamingAssets + "/ProjectSetting.json");
    request.Send();
    co_await engine::Done(&request);
    // Set whatever the answer is, so a failure isn't tried again. Until then another call sends a
    // request of its own.
    answered = true;
    if (!request.Error().empty()) {
        CLog::Warning("工程设置：" + request.Error());
    } else if (const auto settings = engine::ReadRecord<ProjectSetting>(request.Body())) {
        PSetting = settings;
    } else {
        CLog::Warning("工程设置：" + request.Address() + " is broken");
    }
}

}  // namespace core
