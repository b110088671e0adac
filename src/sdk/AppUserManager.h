#pragma once

#include "core/account/ILoginProcedure.h"
#include "core/messages/MessageListeners.h"
#include "core/settings/ResourceCollection.h"
#include "sdk/IAntiAddiction.h"
#include "sdk/SdkManager.h"
#include "sdk/prompts/IDriveEvaluateProcedure.h"

namespace sdk {

/// The player as a user of the platform: account, sharing, rating, age and advice.
class AppUserManager : public SdkManager<AppUserManager, core::LogTAG::SDK> {
public:
    static void Describe(engine::TypeBuilder<AppUserManager>& type)
    {
        type.Name("VorqSDK.AppUserManager").Base<engine::Component>();
    }
#define USER SDK_DECLARE
#include "sdk/operations/Operations.inc"

    void OnCreated() override;
    /// Listens to the account server. Leaving a game ends that, so each start calls it again.
    void ListenToServer();

    // --- rating
    using Closed = engine::Callback<void()>;
    void SetFirstEvaluateTimes(float seconds) { FirstEvaluateTimes = seconds; }
    void SetDriveEvaluateProcedure(IDriveEvaluateProcedure* procedure) { driveEvaluate = procedure; }
    void DriveEvaluateUserChoise(int stars);
    /// Says in the log why not.
    bool IsCanShowEvaluate();
    /// Whether a rating window came up: the game's own, or else the platform's.
    static bool ShowEvaluate_M(Closed closed);
    static bool ShowEvaluate_M(core::DomainGroup group, Closed closed);  ///< as the group's makers have it
    static bool ShowEvaluate_M(const engine::Template& view, Closed closed);

    // --- sharing
    static bool IsShowShare_Override() { return !core::AppSetting::IsVersionPackage && IsShowShare(); }
    static void ShowShare(const std::string& title);
    static void ShowShareApp(int type, const std::string& title, const std::string& text, const Texts& arguments = {},
                             const std::string& image = "");
    static void WXShareAppMessage(const std::string& title, const std::string& image);
    static void ShareDynamicLinks(const std::string& title, const std::string& content, const std::string& urlparam);
    static std::string GetDynamicLinks() { return GameGetCurDynamicLinks(); }
    static bool IsShowGameCollection();

    // --- advice on health
    void LoadAntiAddiction();
    void ShowAntiAddiction(bool isTop, float offsetY, const std::string& color, const std::string& text);
    void CloseAntiAddiction();

    // --- the account
    engine::Ref<core::ILoginProcedure> LoginProcedure;
    engine::CallbackList<void()> SDKLoginOutUserOver;  ///< the account was given up
    /// Whether records belong to the account server.
    static bool IsUseServer();
    static void Login(int inOrOut) { LoginComStatic(inOrOut); }
    void LoginComStatic_Override(int inOrOut, engine::Callback<void(int code, const std::string& user)> answer);
    static bool ShowLogin_Override() { return !core::AppSetting::IsVersionPackage && ShowLogin(); }

    void loginCallback(const std::string& data);
    void serverLoginResultCallBack(const std::string& data);
    void serverLoginStateExitCallBack();
    void serverLoginUserOverCallBack();

private:
    static bool OpenRating(const engine::Template* view, Closed closed);
    bool StartsDriveEvaluate(const std::string& style);
    void HttpServerErrorCode(int code, const std::string&);

    engine::Ref<engine::SceneObject> AntiAddictionPrefab;
    float FirstEvaluateTimes = 0;  ///< seconds of use before the first question
    engine::Ref<IDriveEvaluateProcedure> driveEvaluate;
    bool hasDrivenEvaluate = false;  ///< it has just opened its window
    engine::Callback<void(int, const std::string&)> LoginCallBack;
    core::MessageListeners listeners;
};

}  // namespace sdk
