#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace core {

struct UserDataFile;
enum class ELangType;

// What the core asks of the layers above it. Each layer installs itself at start-up; until then, and in programs that
// have no such layer, the answers below hold. They are harmless by design.

template <class Interface>
class Port {
public:
    static Interface& Get() { return installed ? *installed : StandIn(); }
    /// None puts the stand-in back.
    static void Install(Interface* owner) { installed = owner; }

private:
    static Interface& StandIn()
    {
        static Interface standIn;
        return standIn;
    }
    static inline Interface* installed = nullptr;
};

/// What a load brings, whatever road it took. Empty if the load has failed.
class IResCallBackInfo {
public:
    virtual ~IResCallBackInfo() = default;
    /// A copy of the loaded template; none if there is none.
    virtual engine::SceneObject* Instantiate(bool active) { return nullptr; }
    /// A text asset by its name, or the only one; none if there is none.
    virtual std::shared_ptr<const std::string> GetText(std::string_view name) { return nullptr; }
    virtual void Release() {}  ///< whoever asked for it doesn't need it any more
};

/// Texts, templates and tables by path.
class ResourcesPort {
public:
    virtual ~ResourcesPort() = default;
    using Loaded = std::function<void(std::shared_ptr<IResCallBackInfo>)>;
    /// Always answers, with an empty record if there is nothing. The stand-in finds built-in resources.
    virtual void LoadAsset(const std::string& path, Loaded loaded);
    /// A text from the asset packages, at once; none if there is none.
    virtual std::shared_ptr<const std::string> LoadPackageText(const std::string& name) { return nullptr; }
    virtual void UpdateDuringBoot(float elapsed, float realElapsed) {}
};

/// Windows, texts and languages.
class WindowsPort {
public:
    virtual ~WindowsPort() = default;
    virtual void HideTransition(std::function<void()> hidden) { hidden(); }
    virtual std::string GetText(const std::string& key) { return key; }      ///< the framework's own texts
    virtual std::string GetLangText(const std::string& key) { return key; }  ///< the game's
    virtual std::string GetLangText(const std::string& key, ELangType language) { return key; }
    /// A message that stays on the screen until the player has read it.
    virtual void ShowNotice(const std::string& text);
    /// The same about saves that can't be read: the player may know a way to get them back.
    void ShowUnreadable(const std::string& file);
    /// The same about content without which the game can't go on: it ends once that was read.
    virtual void ShowMissing(const std::string& content);
    virtual void CloseAllNow() {}
    virtual bool IsPointerOverUIObject(float x, float y) { return true; }
    virtual void SetLocalLangLibrary(int library, int defaultLanguage);
    virtual void ShutdownInput() {}
};

class SoundPort {
public:
    virtual ~SoundPort() = default;
    virtual void InitAudioManager() {}
    virtual void Destroy() {}
};

/// Who plays.
enum class AccountType { TryGame = 1, OnlyLogin = 2, None = 10, Tourist = 11, Account = 12 };

class AccountPort {
public:
    virtual ~AccountPort() = default;
    virtual AccountType GetAccountType() { return AccountType::None; }
    virtual bool HasLoginProcedure() { return false; }
    virtual bool IsLogining() { return false; }
    virtual bool IsUseServer() { return false; }
};

/// The account server's copies of the player's records.
class CloudPort {
public:
    virtual ~CloudPort() = default;
    /// These are being saved. It may add one that is stored together with them.
    virtual void CountSave(std::vector<UserDataFile>& files) {}
    virtual void QueuePlayerDataUpload(const std::string& dataKey, const std::string& text) {}
    /// Whether the server has the last save. It is sent first, which takes two seconds at most.
    virtual bool SendLastSave() { return false; }
};

/// How the store delivers what belongs to one game of the app.
enum class GPAssetPackType { Disable, InstallTime, FastFollow, Ondemand };
constexpr engine::Numbered EnumNames(GPAssetPackType) { return {}; }

/// The platform's own services.
class PlatformPort {
public:
    virtual ~PlatformPort() = default;
    virtual void InitSDK() {}
    /// Who starts a game when the platform asks for one.
    virtual void AdddStartGameAction(std::function<void(const std::string& game)> start) {}
    virtual void GameStartNotify() {}
    virtual bool IsDebugVer() { return true; }
    virtual bool IsSupportLogStatic() { return false; }
    virtual bool IsGameHomeSameEngine() { return false; }
    virtual bool IsOpen(int function) { return false; }
    virtual int GetDaysByFirstLaunch() { return 0; }
    /// A line in the log, and on the screen where there is one.
    virtual void ShowToast(const std::string& text);

    virtual GPAssetPackType GetGameAssetType(const std::string& game) { return GPAssetPackType::Disable; }
    virtual std::string GetGoogleAssetPath(const std::string& game) { return {}; }
    virtual std::string GetGameNewCDNDomainByTeam(int team) { return {}; }
    virtual engine::Task<> AwaitLoadGameInfo() { co_return; }

    // From the settings.
    virtual std::string GetPackageName();
    virtual std::string GetVersionName();
    virtual std::string GetInstallVersion() { return GetVersionName(); }
    virtual std::string GetDeviceId();
    virtual void SetGameId(int id);

    // The platform's own player of short sounds.
    virtual void PreloadEffect(const std::string& paths) {}  ///< with a comma behind each
    /// A number for `StopEffect`; 0: it doesn't play it.
    virtual int PlayEffect(const std::string& path, bool loop, float pitch, float pan, float gain) { return 0; }
    virtual void StopEffect(int id) {}
    virtual void SetEffectsVolume(float volume) {}  ///< of all
    virtual void EndEffects() {}

    virtual void SetAdsGameName(const std::string& name) {}
    virtual void HideBanner() {}
    virtual void GoUnionGameHomeStatic() {}  ///< the menu of all games
    virtual void ShowUnionGameStatic(int engineType, const std::string& game) {}
    virtual void ShowUpdateDalogStatic() {}
    virtual void TriggerRequestPermission(int homeEntries, float secondsSinceStart) {}
    virtual void ShutdownPermissions() {}
    virtual void CloseIapProcedure() {}

    virtual void StartMineGame() {}
    virtual void ReportGMLogOpen() {}
    virtual void ReportLoginUserIDChange(const std::string& from, const std::string& to) {}
    virtual void Reportclient_error(int id, const std::string& text) {}
    virtual void ReportSaveUserData(const std::string& info) {}

    /// Text storage of the mini-game platform.
    virtual void WebGlSetStringSync(const std::string& key, const std::string& value) { stored[key] = value; }
    virtual std::string WebGlGetStringSync(const std::string& key, const std::string& defaultValue)
    {
        const auto found = stored.find(key);
        return found == stored.end() ? defaultValue : found->second;
    }

private:
    std::map<std::string, std::string> stored;
};

}  // namespace core
