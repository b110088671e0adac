#include "sdk/SdkTypes.h"

#include "core/data/ContentTables.h"
#include "core/settings/ResourceCollection.h"
#include "engine/base/Log.h"
#include "engine/bridge/ObjectMessages.h"
#include "sdk/AdsManager.h"
#include "sdk/AppInfoManager.h"
#include "sdk/AppUserManager.h"
#include "sdk/SDKToolManager.h"
#include "sdk/ads/ModelVideoBtn.h"
#include "sdk/ads/UIVideoBtn.h"
#include "sdk/operations/Operation.h"
#include "sdk/phone/GameMenu.h"
#include "sdk/phone/Phone.h"
#include "sdk/phone/TestAds.h"
#include "sdk/prompts/IDFAHelper.h"

namespace sdk {
namespace {

/// What is left of a line behind its first word.
std::string Rest(const std::vector<std::string>& arguments)
{
    return fmt::format("{}",
                       fmt::join(arguments.begin() + std::min<std::size_t>(1, arguments.size()), arguments.end(), " "));
}

void Run(const std::vector<std::string>& arguments)
{
    const std::string name = arguments.empty() ? "" : arguments[0];
    for (const OperationEntry& operation : AllOperations())
        if (operation.name == name && operation.arguments == arguments.size() - 1)
            return engine::Log::Info("{}: {}", name, operation.run({arguments.begin() + 1, arguments.end()}));
    engine::Log::Error("there is no operation {} with so many arguments", name);
}

void Answer(const std::vector<std::string>& arguments)
{
    Phone* phone = Phone::Find();
    if (!phone || arguments.size() < 2) return engine::Log::Error("answer needs a method and a value");
    phone->Answer(arguments[0], Rest(arguments));
}

void AnswerVideos(const std::vector<std::string>& arguments)
{
    const auto answer = engine::ParseEnum<TestAds::VideoAnswer>(arguments.empty() ? "" : arguments[0]);
    auto* ads = Phone::Find() ? Phone::Find()->GetObject().GetComponent<TestAds>() : nullptr;
    if (!ads || !answer) return engine::Log::Error("a video is answered with ask, seen, closed or none");
    ads->AnswerVideos(*answer);
}

void Tell(const std::vector<std::string>& arguments)
{
    if (arguments.empty()) return engine::Log::Error("tell needs a callback");
    Phone::Tell(arguments[0], Rest(arguments));
}

}  // namespace

void RegisterSdkTypes()
{
    auto& messages = engine::ObjectMessages::Get();
#define MESSAGE(Manager, callback) messages.Add<&Manager::callback>(#callback)
    MESSAGE(VorqSDKManager, onBackPressedCallback);
    messages.Add<&VorqSDKManager::onBackPressedCallback>("onBackPressedCallbackIOS");
    MESSAGE(VorqSDKManager, showTelvoGame);
    MESSAGE(VorqSDKManager, notifyScreenSizeChanged);
    MESSAGE(VorqSDKManager, applicationWillResignActive);
    MESSAGE(AdsManager, afterVideo);
    MESSAGE(AdsManager, setVideoButtonStatus);
    MESSAGE(AdsManager, showInterstitialResult);
    MESSAGE(AdsManager, showInterstitialClose);
    MESSAGE(AppInfoManager, OnlineIsoCountryCodeCallback);
    MESSAGE(AppUserManager, loginCallback);
    MESSAGE(AppUserManager, serverLoginResultCallBack);
    MESSAGE(AppUserManager, serverLoginStateExitCallBack);
    MESSAGE(AppUserManager, serverLoginUserOverCallBack);
    MESSAGE(SDKToolManager, checkTestModeCallback);
    MESSAGE(SDKToolManager, downloadGoogleAssetSuccessCallBack);
    MESSAGE(SDKToolManager, downloadGoogleAssetFailCallBack);
    MESSAGE(SDKToolManager, downloadGoogleAssetScheduleCallBack);
    MESSAGE(SDKToolManager, redeemGetAllInfoCallback);
    MESSAGE(SDKToolManager, redeemGetCodeCallback);
    MESSAGE(SDKToolManager, redeemVerifyCodeCallback);
    MESSAGE(SDKToolManager, redeemOffCodeCallback);
    MESSAGE(SDKToolManager, checkThirdSensitiveInfoCallback);
    MESSAGE(SDKToolManager, showPhotoCameraAuthorizationCallback);
    MESSAGE(SDKToolManager, createQRcodeCallback);
    MESSAGE(SDKToolManager, serverFileSelectorCallBack);
#undef MESSAGE
}

void AddSdkContent(engine::ContentTypes& types)
{
    types.components.Add<GameMenu, IDFAMono, TestWindow, UIVideoBtn, VorqVideoBtn, ModelVideoBtn>();
    core::TableTypes::Get().Add({VideoBtnManager::ContentTable()});
    types.kinds.push_back(engine::DataKind<core::ResourceCollection>(".collection"));
}

void AddSdkActions(engine::Actions& actions)
{
    actions.Add({"sdk", "OPERATION ARGUMENTS: asks the platform and prints the answer", &Run});
    actions.Add({"answer", "METHOD VALUE: what the platform answers from now on", &Answer});
    actions.Add({"video", "ask|seen|closed|none: how videos end from now on; none: there are none", &AnswerVideos});
    actions.Add({"tell", "CALLBACK JSON: a message from the platform", &Tell});
}

}  // namespace sdk
