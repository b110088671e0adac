/*
 * Binds the page's buttons to platform functions in Awake, gives the share and health buttons
 * click actions of their own, and in Dispose closes what those clicks may have left open.
 */
#include "debug/gallery/PlatformPage.h"

#include "game/windows/boot/AntiAddiction.h"
#include "sdk/AppUserManager.h"
#include "ui/extension/UIExtension.h"
#include "ui/lang/LangModule.h"
#include "ui/windows/ConfirmTips.h"

namespace debug {
void PlatformPage::Awake()
{
    for (const auto& [button, function] : buttons)
        if (button) sdk::SDKExtension::BindFunctionBtn(function, *button);
    if (shareButton) sdk::SDKExtension::BindFunctionBtn(sdk::SDKOpenFunction::ShowShare, *shareButton);
    ui::UIExtension::AddClick(shareButton, [] { sdk::AppUserManager::ShowShare("Cats! "); });
    ui::UIExtension::AddClick(healthButton, engine::Callback<void()>::To<&PlatformPage::ShowHealth>(this));
}

/// Players see it once; here it comes as often as one likes, on a Chinese device.
void PlatformPage::ShowHealth()
{
    // Both marks outlive the page, so they are reset before the call; otherwise an earlier showing
    // would still be on record.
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
