/*
 * Holds a table that pairs buttons with platform functions, and two buttons beside it that need
 * more than such a pair. Awake walks the table once and binds the pairs, so a further function
 * takes one more entry and no new method. Dispose closes what the page may have left open.
 */
#pragma once

#include "debug/gallery/GalleryPage.h"
#include "engine/ui/Button.h"
#include "sdk/SDKOpenFunction.h"

namespace debug {

/// A button for each thing that the platform can do when it is clicked, as the settings have them; those that it
/// doesn't offer are hidden.
class PlatformPage : public GalleryPage {
public:
    static void Describe(engine::TypeBuilder<PlatformPage>& type)
    {
        type.Name("Gallery.PlatformPage").Base<GalleryPage>();
    }
    void Dispose() override;

protected:
    void Awake() override;

private:
    void ShowHealth();

    // Stands outside the table, since its click runs ShowHealth and not a function of the SDK's
    // list.
    ui::Outlet<engine::Button> healthButton{this, "BtnHealth"};
    struct FunctionButton {
        ui::Outlet<engine::Button> button;
        sdk::SDKOpenFunction function;
    };
    // The size is written out, so one more entry needs a greater number here, or it doesn't
    // compile.
    const FunctionButton buttons[11] = {{{this, "BtnVideo"}, sdk::SDKOpenFunction::AdsVideo},
                                        {{this, "BtnLogin"}, sdk::SDKOpenFunction::ShowLogin},
                                        {{this, "BtnFeedback"}, sdk::SDKOpenFunction::ShowFeedback},
                                        {{this, "BtnData"}, sdk::SDKOpenFunction::GDPRUser},
                                        {{this, "BtnPolicy"}, sdk::SDKOpenFunction::ShowPolicy},
                                        {{this, "BtnTerms"}, sdk::SDKOpenFunction::ShowUserProtocol},
                                        {{this, "BtnApproval"}, sdk::SDKOpenFunction::ShowGameBanHao},
                                        {{this, "BtnRestore"}, sdk::SDKOpenFunction::isNeedResotre},
                                        {{this, "BtnGames"}, sdk::SDKOpenFunction::ShowOppoGameCenter},
                                        {{this, "BtnDrawVideo"}, sdk::SDKOpenFunction::DrawVideo},
                                        {{this, "BtnRecall"}, sdk::SDKOpenFunction::PrivacyRecall}};
    // Kept apart because it gets a click action besides its function.
    ui::Outlet<engine::Button> shareButton{this, "BtnShare"};
};

}  // namespace debug
