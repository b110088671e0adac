#include "core/settings/AppSetting.h"
#include "core/settings/FrameworkSettings.h"
#include "engine/Player.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/device/Screen.h"
#include "engine/device/SystemServices.h"
#include "sdk/SDKToolManager.h"
#include "sdk/phone/GameMenu.h"
#include "sdk/phone/Phone.h"
#include "sdk/phone/TestWindow.h"
#include "ui/lang/GameFrameWorkLang.h"
#include "ui/lang/SystemLanguage.h"
#include "ui/windows/ConfirmTips.h"
#include "ui/windows/UIModule.h"

// What the phone does and knows by itself.

namespace sdk {
namespace {

using engine::Clock;
using ui::GameFrameWorkLang;

constexpr std::int64_t kServersAhead = 28'800'000;  // milliseconds
constexpr int kChina = 100, kElsewhere = 0;
constexpr int kAgeInChina = 8;

const core::FrameworkSettings& Settings() { return core::FrameworkSettings::Get(); }

std::string Entry(const std::map<std::string, std::string>& texts, const std::string& key)
{
    const auto found = texts.find(key);
    return found == texts.end() ? "" : found->second;
}

bool IsChinese() { return ui::SystemLanguage::Region() == "CN"; }

/// The countries whose players are asked about their data. Where nobody knows the country they are asked too.
bool IsInEeaOrUnknown()
{
    static constexpr std::string_view kCountries =
        " AT BE BG CY CZ DE DK EE ES FI FR GR HR HU IE IS IT LI LT LU LV MT NL NO PL PT RO SE SI SK ";
    const std::string region = ui::SystemLanguage::Region();
    return region.empty() || kCountries.find(" " + region + " ") != std::string_view::npos;
}

/// Windows need their manager: before a game has begun and after it there is none.
bool HasWindows()
{
    const auto* windows = core::GameFrameEntry::HaveModule<ui::UIModule>();
    return windows && windows->Initialized;
}

}  // namespace

const std::map<std::string_view, Phone::Method>& Phone::Methods()
{
    const auto doing = [](auto action) -> Method {
        return [action](Phone& phone, Arguments arguments) { return action(phone, arguments), engine::Value(); };
    };
    const auto page = [&](const char* link, const char* text) {
        return doing([=](Phone& phone, Arguments) { phone.OpenPage(link, text); });
    };
    const auto knowing = [](auto answer) -> Method { return [=](Phone&, Arguments) { return answer(); }; };
    const auto remembering = [](auto answer) -> Method {
        return [=](Phone& phone, Arguments) { return answer(phone.memory.Get()); };
    };
    using A = Arguments;
    using Record = const Memory::Record&;
    static const std::map<std::string_view, Method> methods{
        // --- it does
        {"showToast", doing([](Phone& phone, A a) { phone.ShowToast(a[0].ToText()); })},
        {"showExitDialog", doing([](Phone& phone, A) { phone.AskToLeave(); })},
        {"openUrl", doing([](Phone&, A a) { engine::SystemServices::Get().OpenLink(a[0].ToText()); })},
        {"copyMsgToClipboard", doing([](Phone&, A a) { engine::SystemServices::Get().SetClipboard(a[0].ToText()); })},
        {"getClipboardMsg", knowing([] { return engine::SystemServices::Get().Clipboard(); })},
        {"shareText", doing([](Phone& phone, A a) { phone.PassOn(a[1].ToText()); })},
        {"shareImage", doing([](Phone& phone, A a) { phone.PassOn(a[1].ToText() + a[2].ToText()); })},
        {"shareApp", doing([](Phone& phone, A a) { phone.PassOn(a[2].ToText() + Entry(Settings().links, "share")); })},
        {"gotoPrivacyPolicyStatic", page("policy", "Phone.Policy")},
        {"gotoPrivacyPolicyForeignStatic", page("policy", "Phone.Policy")},
        {"gotoTermsServiceStatic", page("terms", "Phone.Terms")},
        {"gotoTermsServiceForeignStatic", page("terms", "Phone.Terms")},
        {"showFeedback", page("feedback", "Phone.Nothing")},
        {"showEvaluate", page("store", "Phone.Thanks")},
        {"gotoAppStore", page("store", "Phone.Nothing")},
        {"showEligibleAgeAlertStatic", page("", "Phone.Age")},
        {"showGDPRDialogStatic",
         doing([](Phone& phone, A) { phone.OpenPage("", "Phone.Reports", phone.options.folder + "/reports.jsonl"); })},
        {"goUnionGameHomeStatic", doing([](Phone&, A) { GameMenu::Open(); })},
        {"showUnionGameStatic", doing([](Phone&, A) { GameMenu::Open(); })},
        {"trackVideoStatic", doing([](Phone& phone, A a) { phone.reports.Add("trackVideoStatic", a[0].ToInt()); })},
        {"onEventHomeApp", doing([](Phone& phone, A) { phone.reports.Add("onEventHomeApp"); })},

        // --- it knows
        {"isDebugVersion", [](Phone& phone, A) { return phone.options.isTestVersion; }},
        {"getPackageName", knowing([] { return Settings().packageName; })},
        {"getVersionName", knowing([] { return Settings().versionName; })},
        {"getScreenWidth", knowing(&engine::Screen::Width)},
        {"getScreenHeight", knowing(&engine::Screen::Height)},
        {"getSystemLanguage", knowing([] { return ui::SystemLanguage().GetSystemLanguage(); })},
        {"getLocaleLanguageCode", knowing([] { return ui::SystemLanguage().GetLocaleLanguageCode(); })},
        {"getOsCountryCode", knowing(&ui::SystemLanguage::Region)},
        {"getLocaleCountryCode", knowing([] { return IsChinese() ? kChina : kElsewhere; })},
        {"getOnlineOsCountryCode", doing([](Phone&, A) {
             Tell("OnlineIsoCountryCodeCallback", R"({"result":")" + ui::SystemLanguage::Region() + "\"}");
         })},
        {"isRequestLocationInEeaOrUnknownStatic", knowing(&IsInEeaOrUnknown)},
        {"getUnderAgeLimitLevelStatic", knowing([] { return IsChinese() ? kAgeInChina : 0; })},
        {"getServerTimeStatic", knowing(&Clock::UtcMilliseconds)},
        {"getServerTimeByServerTimeZoneStatic", knowing([] { return Clock::UtcMilliseconds() + kServersAhead; })},
        {"getAppChannel", knowing([] { return "desktop"; })},
        {"isShowFeedback", knowing([] { return !Entry(Settings().links, "feedback").empty(); })},
        {"getShareUrl", knowing([] { return Entry(Settings().links, "share"); })},
        {"getGameCDNDomainStatic", [](Phone&, A a) { return Entry(Settings().domains, a[0].ToText()); }},
        {"getGameBizDomainStatic",
         [](Phone&, A a) { return Entry(Settings().domains, a[0].ToText() + "/" + a[1].ToText()); }},

        // --- it remembers
        {"getDeviceId",
         remembering([](Record r) { return Settings().deviceId.empty() ? r.deviceId : Settings().deviceId; })},
        {"getUUID", remembering([](Record r) { return r.deviceId; })},
        {"getStartNum", remembering([](Record r) { return r.starts; })},
        {"isFirstStartVer", remembering([](Record r) { return r.startsOfVersion == 1; })},
        {"getInstallVersion", remembering([](Record r) { return r.firstVersion; })},
        {"isInstallVersion", remembering([](Record r) { return r.firstVersion == r.version; })},
        {"getPreviousVersion", remembering([](Record r) { return r.previousVersion; })},
        {"getFirstInstallTime", remembering([](Record r) { return r.firstLaunch; })},
        {"getAppLastLaunchTimeStatic", [](Phone& phone, A) { return phone.memory.LaunchBefore(); }},
        {"getDaysByFirstLaunch", [](Phone& phone, A) { return phone.memory.Days(); }},
        {"getDurationTimeStatic", remembering([](Record r) { return static_cast<int>(r.secondsOfUse); })},
    };
    return methods;
}

/// Pictures of a run without a window stay free of the notice that it is a test.
void Phone::ShowToast(const std::string& text)
{
    engine::Log::Info("toast: {}", text);
    if (toasts && !(options.isHeadless && text == SDKToolManager::kTestPackage)) toasts->Show(text);
}

/// Not below a video or a payment, where the question would wait unseen.
void Phone::AskToLeave()
{
    if (TestWindow::IsAnyOpen()) return;
    if (!HasWindows()) return engine::Player::Quit();
    const std::string question = GameFrameWorkLang::Get("Phone.Leave");
    if (ui::ConfirmTips::Asked() == question) return ui::ConfirmTips::CloseConfirm();
    if (ui::ConfirmTips::Asked().empty())
        ui::ConfirmTips::ShowConfirm(question, &engine::Player::Quit, GameFrameWorkLang::Get("Phone.Yes"),
                                     GameFrameWorkLang::Get("Phone.No"), [] {});
}

void Phone::PassOn(const std::string& text)
{
    engine::SystemServices::Get().SetClipboard(text.empty() ? GameFrameWorkLang::Get("Phone.Share") : text);
    ShowToast(GameFrameWorkLang::Get("Phone.Copied"));
}

void Phone::OpenPage(const std::string& link, const char* textKey, const std::string& detail)
{
    const std::string address = Entry(Settings().links, link);
    if (!address.empty()) {
        engine::SystemServices::Get().OpenLink(address);
    } else if (HasWindows()) {
        const std::string text = GameFrameWorkLang::Get(textKey);
        ui::ConfirmTips::ShowConfirm(detail.empty() ? text : text + "\n" + detail, GameFrameWorkLang::Get("Phone.OK"),
                                     {});
    }
}

}  // namespace sdk
