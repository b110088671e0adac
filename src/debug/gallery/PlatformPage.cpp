#include "debug/gallery/PlatformPage.h"

#include "game/windows/boot/AntiAddiction.h"
#include "sdk/AppUserManager.h"
#include "ui/lang/LangModule.h"
#include "ui/windows/ConfirmTips.h"

namespace debug {
namespace {

using sdk::SDKOpenFunction;

struct FunctionButton {
    const char* outlet;
    SDKOpenFunction function;
};
constexpr FunctionButton kButtons[] = {
    {"BtnVideo", SDKOpenFunction::AdsVideo},           {"BtnLogin", SDKOpenFunction::ShowLogin},
    {"BtnFeedback", SDKOpenFunction::ShowFeedback},    {"BtnData", SDKOpenFunction::GDPRUser},
    {"BtnPolicy", SDKOpenFunction::ShowPolicy},        {"BtnTerms", SDKOpenFunction::ShowUserProtocol},
    {"BtnApproval", SDKOpenFunction::ShowGameBanHao},  {"BtnRestore", SDKOpenFunction::isNeedResotre},
    {"BtnGames", SDKOpenFunction::ShowOppoGameCenter}, {"BtnDrawVideo", SDKOpenFunction::DrawVideo},
    {"BtnRecall", SDKOpenFunction::PrivacyRecall},     {"BtnShare", SDKOpenFunction::ShowShare},
};

}  // namespace

void PlatformPage::Awake()
{
    for (const auto& [outlet, function] : kButtons)
        if (auto* button = Get<engine::Button>(outlet)) sdk::SDKExtension::BindFunctionBtn(function, *button);
    OnClick("BtnShare", [] { sdk::AppUserManager::ShowShare("Cats! "); });
    OnClick("BtnHealth", engine::Callback<void()>::To<&PlatformPage::ShowHealth>(this));
}

/// Players see it once; here it comes as often as one likes, on a Chinese device.
void PlatformPage::ShowHealth()
{
    game::AntiAddiction::wasShown = game::AntiAddiction::wasClosed = false;
    sdk::AppUserManager::I().ShowAntiAddiction(true, -300, "", "");
    Report(ui::LangModule::IsChinaPhone ? "the banner runs" : "the banner is for Chinese devices");
}

void PlatformPage::Dispose()
{
    ui::ConfirmTips::CloseConfirm();
    sdk::AppUserManager::I().CloseAntiAddiction();
    GalleryPage::Dispose();
}

}  // namespace debug
