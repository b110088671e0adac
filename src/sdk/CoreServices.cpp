/*
 * Connects the ports of the lower layers to the SDK's managers, so that those layers can ask for
 * platform services without including a manager. Install publishes three adapter objects, and from
 * then on a call through a port lands in a small override that forwards it to a manager's static
 * method or to its single instance. The adapters hold no data of their own: answers are fetched
 * anew at each call, and state stays with the managers. Uninstall takes the adapters out of the
 * ports again without destroying them.
 */
#include "sdk/CoreServices.h"

#include "core/account/ILoginProcedure.h"
#include "core/log/CLog.h"
#include "core/settings/AppSetting.h"
#include "engine/base/Format.h"
#include "sdk/AdsManager.h"
#include "sdk/AppInfoManager.h"
#include "sdk/AppUserManager.h"
#include "sdk/IapManager.h"
#include "sdk/ReportManager.h"
#include "sdk/SDKToolManager.h"
#include "sdk/prompts/PermissionMgr.h"
#include "ui/lang/SystemLanguage.h"

namespace sdk {
namespace {

// Almost pure forwarding. The overrides that do more are SetGameId, which checks a range, and the
// two WebGl calls, which cope with there being no other platform's SDK.
class Platform final : public core::PlatformPort {
public:
    void InitSDK() override { VorqSDKManager::InitSDK(); }
    void AdddStartGameAction(std::function<void(const std::string&)> start) override
    {
        VorqSDKManager::Instance().AdddStartGameAction(std::move(start));
    }
    void GameStartNotify() override { SDKToolManager::T3DGameStart_Override(); }
    bool IsDebugVer() override { return SDKToolManager::I().IsDebugVer; }
    bool IsSupportLogStatic() override { return SDKToolManager::IsSupportLogStatic(); }
    bool IsGameHomeSameEngine() override { return SDKToolManager::IsGameHomeTelvoEngine(); }
    // The lower layer knows the function as a plain number, so the numbers it passes have to stay
    // equal to the values of SDKOpenFunction. The cast doesn't check that the value exists.
    bool IsOpen(int function) override { return SDKExtension::IsOpen(static_cast<SDKOpenFunction>(function)); }
    int GetDaysByFirstLaunch() override { return SDKToolManager::GetDaysByFirstLaunch(); }
    void ShowToast(const std::string& text) override { SDKToolManager::ShowToast(text); }

    core::GPAssetPackType GetGameAssetType(const std::string& game) override
    {
        return SDKToolManager::I().GetGameAssetType(game);
    }
    std::string GetGoogleAssetPath(const std::string& game) override
    {
        return SDKToolManager::GetGoogleAssetPath(game);
    }
    std::string GetGameNewCDNDomainByTeam(int team) override
    {
        // Same bargain as in IsOpen: the team arrives as a number and must match a value of
        // TeamType.
        return SDKToolManager::GetGameNewCDNDomainByTeam(static_cast<TeamType>(team));
    }
    engine::Task<> AwaitLoadGameInfo() override { return SDKToolManager::I().AwaitLoadGameInfo(); }

    std::string GetPackageName() override { return AppInfoManager::GetPackageName(); }
    std::string GetVersionName() override { return AppInfoManager::GetVersionName(); }
    std::string GetInstallVersion() override { return AppInfoManager::GetInstallVersion(); }
    std::string GetDeviceId() override { return AppInfoManager::GetDeviceId(); }
    void SetGameId(int id) override;

    void PreloadEffect(const std::string& paths) override { SDKToolManager::PreloadEffect(paths); }
    int PlayEffect(const std::string& path, bool loop, float pitch, float pan, float gain) override
    {
        return SDKToolManager::PlayEffect(path, loop, pitch, pan, gain);
    }
    void StopEffect(int id) override { SDKToolManager::StopEffect(id); }
    void SetEffectsVolume(float volume) override { SDKToolManager::SetEffectsVolume(volume); }
    void EndEffects() override { SDKToolManager::End(); }

    // Writes the same field that ReportManager::StartGameModel fills with game and mode joined by
    // a comma, so whichever of the two runs last decides the name.
    void SetAdsGameName(const std::string& name) override { AdsManager::I().GameName = name; }
    void HideBanner() override { AdsManager::HideBannerStatic(); }
    void GoUnionGameHomeStatic() override { SDKToolManager::GoUnionGameHomeStatic(); }
    void ShowUnionGameStatic(int type, const std::string& game) override
    {
        SDKToolManager::ShowUnionGameStatic(type, game);
    }
    void ShowUpdateDalogStatic() override { AppUserManager::ShowUpdateDalogStatic(); }
    void TriggerRequestPermission(int homeEntries, float secondsSinceStart) override
    {
        PermissionMgr::TriggerRequestPermission(homeEntries, secondsSinceStart);
    }
    void ShutdownPermissions() override { PermissionMgr::Shutdown(); }
    // Drops the manager's reference to the procedure. Answers from the shop that come later are
    // still logged, but no procedure hears them.
    void CloseIapProcedure() override { IapManager::I().CloseIapProcedure(); }

    void StartMineGame() override { ReportManager::I().StartMineGame(); }
    void ReportGMLogOpen() override { ReportManager::I().ReportGMLogOpen(); }
    void ReportLoginUserIDChange(const std::string& from, const std::string& to) override
    {
        ReportManager::I().ReportLoginUserIDChange(from, to);
    }
    void Reportclient_error(int id, const std::string& text) override
    {
        ReportManager::I().Reportclient_error(id, text);
    }
    void ReportSaveUserData(const std::string& info) override { ReportManager::I().ReportSaveUserData(info); }

    void WebGlSetStringSync(const std::string& key, const std::string& value) override
    {
        // Without another platform's SDK the value is dropped silently, and a later read gives the
        // caller's default.
        if (ISDK* sdk = VorqSDKManager::OtherPlatformSdk()) sdk->WebGlSetStringSync(key, value);
    }
    std::string WebGlGetStringSync(const std::string& key, const std::string& defaultValue) override
    {
        ISDK* sdk = VorqSDKManager::OtherPlatformSdk();
        // The default serves two cases: it is handed on for the SDK to use, and it is the answer
        // itself when there is no SDK.
        return sdk ? sdk->WebGlGetStringSync(key, defaultValue) : defaultValue;
    }
};

// Ids from 3000 to 5000, both ends included, pass quietly. Others, such as 2999 or 5001, are
// reported in the log and in a toast, but are still stored and handed on: the check warns and
// doesn't refuse.
void Platform::SetGameId(int id)
{
    // Stored before the check, so the setting already holds the new id while the complaint is
    // shown.
    core::AppSetting::GameId = id;
    if (id < 3000 || id > 5000) {
        const std::string complaint = engine::Format("GameID=[{0}]错误", id);
        core::CLog::Error(complaint);
        ShowToast(complaint);
    }
    AppInfoManager::SetGameId(id);
}

// Answers questions about the account from whatever login procedure AppUserManager holds at that
// moment. Nothing is cached, so a procedure that is set or replaced later is seen at the next
// call.
class Account final : public core::AccountPort {
public:
    // A static of the class, not of the running procedure, so it can be read while
    // HasLoginProcedure is still false.
    core::AccountType GetAccountType() override { return core::ILoginProcedure::accountType; }
    bool HasLoginProcedure() override { return Procedure() != nullptr; }
    // No procedure counts as not logging in; the first test keeps the null pointer from being
    // followed.
    bool IsLogining() override { return Procedure() && Procedure()->IsLogining(); }
    bool IsUseServer() override { return AppUserManager::IsUseServer(); }

private:
    // Null until somebody sets LoginProcedure. The pointer is borrowed from the manager's Ref and
    // is used at once, not kept.
    static core::ILoginProcedure* Procedure() { return AppUserManager::I().LoginProcedure.Get(); }
};

class Language final : public ui::SystemLanguage {
public:
    int GetLocaleLanguageCode() override { return AppInfoManager::GetLocaleLanguageCode(); }
    int GetSystemLanguage() override { return AppInfoManager::GetSystemLanguage(); }
};

}  // namespace

void CoreServices::Install()
{
    // Static because the ports get bare addresses, which must outlive this call. The objects are
    // built at the first Install, and a later Install after Uninstall publishes the same ones.
    static Platform platform;
    static Account account;
    static Language language;
    core::Port<core::PlatformPort>::Install(&platform);
    core::Port<core::AccountPort>::Install(&account);
    core::Port<ui::SystemLanguage>::Install(&language);
}

// Clears the same three ports that Install fills; a port added there needs its line here too.
void CoreServices::Uninstall()
{
    core::Port<core::PlatformPort>::Install(nullptr);
    core::Port<core::AccountPort>::Install(nullptr);
    core::Port<ui::SystemLanguage>::Install(nullptr);
}

}  // namespace sdk
