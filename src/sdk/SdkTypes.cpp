/*
 * Connects the managers to the rest of the program in three ways: platform messages are bound to
 * manager methods by name, components and asset kinds are made known to content, and testers get
 * commands. The commands work on both ends of the platform. Some call what the game itself would
 * call, such as an operation or a purchase; others change how the Phone and its TestAds and
 * TestShop components answer, or send a message as if it came from the platform. Each command
 * receives the words behind its own name and reports wrong input in the log or ignores it.
 */
#include "sdk/SdkTypes.h"

#include "core/data/ContentTables.h"
#include "core/frame/GameStartEntry.h"
#include "core/settings/GlobalData.h"
#include "core/settings/ResourceCollection.h"
#include "engine/base/Log.h"
#include "engine/bridge/ObjectMessages.h"
#include "sdk/AdsManager.h"
#include "sdk/AppInfoManager.h"
#include "sdk/AppUserManager.h"
#include "sdk/IapManager.h"
#include "sdk/SDKToolManager.h"
#include "sdk/ads/ModelVideoBtn.h"
#include "sdk/ads/UIVideoBtn.h"
#include "sdk/operations/Operation.h"
#include "sdk/phone/GameMenu.h"
#include "sdk/phone/Phone.h"
#include "sdk/phone/TestAds.h"
#include "sdk/phone/TestShop.h"
#include "sdk/prompts/EvaluateUI.h"
#include "sdk/prompts/IDFAHelper.h"
#include "sdk/purchases/IAPButton.h"
#include "ui/view/OutletRule.h"

namespace sdk {
namespace {

/// What is left of a line behind its first word.
std::string Rest(const std::vector<std::string>& arguments)
{
    // The min keeps the start within an empty list, where begin() + 1 would lie beyond the end.
    // Words are joined with single spaces, so a value that was split, such as a b c behind a
    // method name, arrives whole.
    return fmt::format("{}",
                       fmt::join(arguments.begin() + std::min<std::size_t>(1, arguments.size()), arguments.end(), " "));
}

void Run(const std::vector<std::string>& arguments)
{
    const std::string name = arguments.empty() ? "" : arguments[0];
    // The number of arguments is part of the match, so operations that share a name are told apart
    // by it. With the words Name 5 6, the list has three entries and the search is for Name with
    // two arguments. The first match runs and ends the search.
    for (const OperationEntry& operation : AllOperations())
        if (operation.name == name && operation.arguments == arguments.size() - 1)
            return engine::Log::Info("{}: {}", name, operation.run({arguments.begin() + 1, arguments.end()}));
    engine::Log::Error("there is no operation {} with so many arguments", name);
}

void Answer(const std::vector<std::string>& arguments)
{
    Phone* phone = Phone::Find();
    // Both parts are required, but the value may have several words: Rest puts together what
    // follows the method name.
    if (!phone || arguments.size() < 2) return engine::Log::Error("answer needs a method and a value");
    phone->Answer(arguments[0], Rest(arguments));
}

/// None, with a line in the log, before there is a phone.
template <class T>
T* OnPhone()
{
    if (Phone* phone = Phone::Find()) return phone->GetObject().GetComponent<T>();
    // The comma operator logs first and then yields null. Callers therefore have to check the
    // pointer, but needn't log a missing phone again.
    return engine::Log::Error("there is no phone yet"), nullptr;
}

void AnswerVideos(const std::vector<std::string>& arguments)
{
    const std::string word = arguments.empty() ? "" : arguments[0];
    // Both switches are set on every call, so each command replaces the one before: after skip,
    // the word seen turns skipping off again. This happens before the word is checked, so an
    // unknown word clears both as well.
    core::GlobalData::SetJumpVideo(word == "skip");
    core::GlobalData::SetHideVideo(word == "hide");
    if (word == "skip") return;
    // Goes the way of a real platform message, to the setVideoButtonStatus handler registered
    // below, so that the buttons react as they would to the platform.
    if (word == "hide") return Phone::Tell("setVideoButtonStatus", R"({"status":"0"})");
    const auto answer = engine::ParseEnum<TestAds::VideoAnswer>(word);
    if (!answer) return engine::Log::Error("a video is answered with ask, seen, closed, none, skip or hide");
    if (auto* ads = OnPhone<TestAds>()) ads->AnswerVideos(*answer);
}

void Buy(const std::vector<std::string>& arguments)
{
    IapNewProcedureBase* shop = IapManager::I().IapImp.Get();
    // IapImp may be empty, as the procedure belongs to the running game; it is looked up anew for
    // each command.
    if (!shop || arguments.empty()) return engine::Log::Error("buy needs a product, and a game that sells it");
    shop->RequestBuyProduct(arguments[0]);
}

void AnswerPayments(const std::vector<std::string>& arguments)
{
    const auto answer = engine::ParseEnum<TestShop::PayAnswer>(arguments.empty() ? "" : arguments[0]);
    if (!answer) return engine::Log::Error("a payment is answered with ask, yes, no, fail, late, lost or deaf");
    // The delay is optional, and text that isn't a number counts as 0: late 5 passes 5, while late
    // alone or late x passes 0. It is handed over with every kind of answer, not just with late.
    const double seconds = arguments.size() > 1 ? engine::ParseNumber(arguments[1]).value_or(0) : 0;
    if (auto* shop = OnPhone<TestShop>()) shop->AnswerPayments(*answer, seconds);
}

void Rate(const std::vector<std::string>& arguments)
{
    if (!core::GameStartEntry::EnterGame) return engine::Log::Error("rate: the game hasn't begun yet");
    // Forget has to come before the request, because the command promises a new window each time
    // it is used. Without an argument the style is an empty string.
    EvaluateUI::Forget();
    EvaluateUI::ShowEvaluateUI(arguments.empty() ? "" : arguments[0], nullptr, {});
}

void PrintOrders(const std::vector<std::string>&)
{
    const auto* shop = OnPhone<TestShop>();
    if (!shop) return;
    const auto orders = shop->Orders();
    for (const std::string& order : orders) engine::Log::Info("order: {}", order);
    // The total is printed for an empty book too, which tells it apart from a missing shop, where
    // the method has already returned.
    engine::Log::Info("orders: {}", orders.size());
}

void Refund(const std::vector<std::string>& arguments)
{
    auto* shop = OnPhone<TestShop>();
    // A missing shop stays silent here because OnPhone has logged it. The error covers both a
    // missing order number and one that the shop refuses.
    if (shop && (arguments.empty() || !shop->Refund(arguments[0]))) engine::Log::Error("refund needs a paid order");
}

void SignIn(const std::vector<std::string>& arguments)
{
    auto* shop = OnPhone<TestShop>();
    if (shop && !arguments.empty()) shop->SignIn(arguments[0]);
}

void Tell(const std::vector<std::string>& arguments)
{
    if (arguments.empty()) return engine::Log::Error("tell needs a callback");
    // The JSON may contain spaces, since Rest joins the words again. The callback has to be a name
    // registered in RegisterSdkTypes to reach one of these managers.
    Phone::Tell(arguments[0], Rest(arguments));
}

}  // namespace

void RegisterSdkTypes()
{
    auto& messages = engine::ObjectMessages::Get();
// The method's own name becomes the message's name, so renaming a handler also changes what the
// platform must send to reach it.
#define MESSAGE(Manager, callback) messages.Add<&Manager::callback>(#callback)
    MESSAGE(VorqSDKManager, onBackPressedCallback);
    // Written out without the macro because the name differs from the method: both names lead to
    // the same handler.
    messages.Add<&VorqSDKManager::onBackPressedCallback>("onBackPressedCallbackIOS");
    MESSAGE(VorqSDKManager, showTelvoGame);
    MESSAGE(VorqSDKManager, notifyScreenSizeChanged);
    MESSAGE(VorqSDKManager, applicationWillResignActive);
    MESSAGE(AdsManager, afterVideo);
    MESSAGE(AdsManager, setVideoButtonStatus);
    MESSAGE(AdsManager, showInterstitialResult);
    MESSAGE(AdsManager, showInterstitialClose);
    MESSAGE(AdsManager, requestGameOverBigAdsCallback);
    MESSAGE(IapManager, startNewOrderCallback);
    MESSAGE(IapManager, platSucceedCallback);
    MESSAGE(IapManager, payFailedCallback);
    MESSAGE(IapManager, getFailedOrdersByPlatCallback);
    MESSAGE(IapManager, getFixOrdersByPlatCallback);
    MESSAGE(IapManager, startRestoreStaticCallback);
    MESSAGE(IapManager, getSubscriptionResultCallBack);
    MESSAGE(AppInfoManager, OnlineIsoCountryCodeCallback);
    MESSAGE(AppUserManager, loginCallback);
    MESSAGE(AppUserManager, serverLoginResultCallBack);
    MESSAGE(AppUserManager, serverLoginStateExitCallBack);
    MESSAGE(AppUserManager, serverLoginUserOverCallBack);
    // IsCanShowGM waits for the flag that this handler sets.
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
    types.components.Add<GameMenu, IDFAMono, TestWindow, UIVideoBtn, VorqVideoBtn, ModelVideoBtn, IAPButton>();
    core::TableTypes::Get().Add({VideoBtnManager::ContentTable()});
    types.kinds.push_back(engine::DataKind<core::ResourceCollection>(".collection"));
    // Ties the outlets that EvaluateUI expects to the content under this path.
    types.rules.push_back(ui::WantsOutletsOf<EvaluateUI>("Resources/UI/EvaluateUI"));
}

void AddSdkActions(engine::Actions& actions)
{
    actions.Add({"sdk", "OPERATION ARGUMENTS: asks the platform and prints the answer", &Run});
    actions.Add({"answer", "METHOD VALUE: what the platform answers from now on", &Answer});
    // AnswerVideos handles skip and hide itself; the other words are values of
    // TestAds::VideoAnswer. A new value there has to be added to this text and to the error
    // message as well.
    actions.Add({"video",
                 "ask|seen|closed|none|skip|hide: how videos end from now on; none: there are none; skip: nothing is "
                 "shown; hide: no buttons for them either",
                 &AnswerVideos});
    actions.Add({"buy", "KEY: does what a purchase button does", &Buy});
    actions.Add({"pay", "ask|yes|no|fail|late SECONDS|lost|deaf: how payments end from now on", &AnswerPayments});
    actions.Add({"orders", "prints the shop's book", &PrintOrders});
    actions.Add({"refund", "ORDER: takes an order back", &Refund});
    actions.Add({"account", "FILE: signs in with another shop account, which phones can share", &SignIn});
    actions.Add({"rate", "[1|2.1|2.4|2.5|2.51]: opens a new rating window in this style", &Rate});
    actions.Add({"tell", "CALLBACK JSON: a message from the platform", &Tell});
}

}  // namespace sdk
