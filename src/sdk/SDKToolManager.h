#pragma once

#include <optional>

#include "core/Ports.h"
#include "core/frame/GameFrameWorkMono.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Payload.h"
#include "sdk/SdkManager.h"

namespace sdk {

enum class CdnType { Old, New };
enum class TeamType { Team3, Team4, Team5 };

struct GameInfo {
    int GameIndex = 0;
    std::string GameName;
    core::GPAssetPackType GPAssetPackType{};
    std::string GPAssetPackName;
    static void Describe(engine::TypeBuilder<GameInfo>& type);
};

/// Codes that players redeem for something.
struct CDKActivity {
    int id = 0;
    std::string name;
};
struct CDKInfo {
    int id = 0, rewardType = 0, status = 0;
    std::string codeType, createTime, dateType, deviceId, endDate, extraParam, name, startDate;
};

struct NotifyData {
    std::string notifyId, content, startTimeStr;
    int repeatType = 0;
    std::string endTimeStr, title, imgUrl, mParams;
    static void Describe(engine::TypeBuilder<NotifyData>& type);
};
/// What a notification has told the game that it started.
struct NotifyParams {
    std::string CM_TYPE, CM_ACTION, CM_DATAFIELD;
};

struct CheckSensitiveReult {
    bool IsOk = false;
};

/// The platform's small services: notices, links, clock, domains, sounds, packs of the store, codes.
class SDKToolManager : public SdkManager<SDKToolManager, core::LogTAG::SDK> {
public:
    static void Describe(engine::TypeBuilder<SDKToolManager>& type)
    {
        type.Name("VorqSDK.SDKToolManager").Base<engine::Component>();
    }
#define TOOL SDK_DECLARE
#include "sdk/operations/Operations.inc"

    static constexpr const char* kTestPackage = "请注意，这个包是测试包！！！！";
    bool IsDebugVer = false;  ///< as the platform said at the start
    void OnCreated() override;
    void Start() override;

    // --- testers
    /// Whether testers' tools may be shown. A release build asks whether it is in the maker's own net.
    engine::Task<bool> IsCanShowGM();
    void IsIntranet();
    void checkTestModeCallback(const std::string& data);

    // --- domains; empty if there is none
    std::string GetGameBizDomainStatic_Override(const std::string& game, core::DType type, const std::string& business);
    static std::string GetGameCDNDomainStatic_Override(CdnType type);
    static std::string GetGameNewCDNDomainByTeam(TeamType team);

    // --- the rest
    /// UTC milliseconds; 0 if nobody knows.
    static std::int64_t GetServerTimeByServerTimeZone();
    static std::int64_t GetServerTimeStaticZeroZone() { return GetServerTimeStatic(); }
    static void VibrateStatic_Override(std::int64_t milliseconds, int shakeLevel);  ///< if the player likes it
    static void T3DGameStart_Override() { T3DGameStart(); }
    static bool IsGameHomeTelvoEngine() { return GetGameHomePageEngineStatic() == 1; }
    static void StartSettingStatic_M(const std::string& title);
    static void CleanAllFileCache();
    static void AppQuit();

    // --- packs of the store ("SDKToolAssetPacks.cpp")
    engine::Task<> LoadGameInfo();
    engine::Task<> AwaitLoadGameInfo();
    core::GPAssetPackType GetGameAssetType(const std::string& game) const;
    enum class AssetState { Missing, There, Downloading };
    AssetState GetGameAssetState(const std::string& game);
    void DownGameAsset(const std::string& game);
    engine::CallbackList<void(const std::string& pack, int code)> DownloadGoogleAssetResultCallBack;  ///< 0: it is here
    engine::CallbackList<void(const std::string& pack, std::int64_t done, std::int64_t total)>
        DownloadGoogleAssetProgressEvent;
    void downloadGoogleAssetSuccessCallBack(const std::string& data);
    void downloadGoogleAssetFailCallBack(const std::string& data);
    void downloadGoogleAssetScheduleCallBack(const std::string& data);

    // --- services that answer later ("SDKToolAnswers.cpp"). A new request takes the place of one that still waits.
    // Codes: 1 is success, with something to go with it.
    engine::CallbackList<void(int code, const std::vector<CDKActivity>*)> CDKActivityInfo;
    engine::CallbackList<void(int code, const std::string& message)> GenerateCdk, OffCodeCdk;
    engine::CallbackList<void(int code, const CDKInfo*)> VerifyCdk;
    void redeemGetAllInfoCallback(const std::string& data);
    void redeemGetCodeCallback(const std::string& data);
    void redeemVerifyCodeCallback(const std::string& data);
    void redeemOffCodeCallback(const std::string& data);

    void CheckThirdSensitiveInfo_M(const std::string& text, engine::Callback<void(CheckSensitiveReult)> answer,
                                   int type, const std::string& scene);
    void checkThirdSensitiveInfoCallback(const std::string& data);
    void ShowPhotoCameraAuthorizationStatic_Override(int type, engine::Callback<void(int type, int result)> answer);
    void showPhotoCameraAuthorizationCallback(const std::string& data);
    void createQRcodeAsyncStatic_Override(const std::string& content, int width, int height, int padding,
                                          engine::Callback<void(const std::string& path)> answer);
    void createQRcodeCallback(const std::string& path) { QRcodeCallback(path); }
    void FileSelector(const std::string& format, engine::Callback<void(const std::string& path)> answer);
    void serverFileSelectorCallBack(const std::string& data);

    static void CreateNotify(const NotifyData& notification);
    static void ClearNotify(const std::string& id) { GameClearLocalNotify(id); }
    static NotifyParams GetNotifyParams();
    static void CheckAllowedUserNotification();
    static void CreateUserNotificationInfoStatic_Override(const std::string& title, const std::string& content,
                                                          const std::string& date, int type);
    static void CreateBadgeNumberNotificationInfoStatic_Override(const std::string& date);

private:
    void InitConfig();

    bool IsActiveD = false;  ///< domains come from the table of test domains
    bool IntranetResult = false, IsIntranetCheckOver = false;

    std::optional<engine::OrderedMap<std::string, GameInfo>> dicGameInfo;
    bool gameInfoReadOver = false;
    std::vector<std::string> downingGameAssets;

    engine::Callback<void(CheckSensitiveReult)> CheckThirdSensitiveInfoCallBack;
    engine::Callback<void(int, int)> ShowPhotoCameraAuthorizationCallback;
    engine::Callback<void(const std::string&)> QRcodeCallback, fileSelectorCallBack;
};

}  // namespace sdk
