/*
 * Connects the settings window to what it controls: page buttons to the platform's functions,
 * switches to the stored vibration and the audio volumes. Awake brings the switches to their
 * stored state before it listens to them. OpenLater pauses the game and Dispose lets it go on,
 * with a flag between them so that the two calls stay paired.
 */
#include "game/windows/hud/SettingUI.h"

#include "core/frame/GameFrameEntry.h"
#include "core/settings/GlobalData.h"
#include "game/progression/store/IapControl.h"
#include "game/progression/store/ShopControl.h"
#include "media/audio/AudioManager.h"
#include "sdk/AppUserManager.h"
#include "ui/extension/UIExtension.h"

namespace game {
namespace {

using core::GlobalData;
using engine::Callback;
using sdk::SDKOpenFunction;
using ui::UIExtension;

// A volume counts as on only above this, so 0.05 shows as off.
constexpr float kAudible = 0.1f;

}  // namespace

void SettingUI::Awake()
{
    UIExtension::AddClick(closeButton, Callback<void()>::To<&SettingUI::CloseSelf>(this));
    for (const auto& [button, function] : pages) {
        if (!button) continue;
        sdk::SDKExtension::BindFunctionBtn(function, *button);
        // The platform answers all but one of them. Their clicks get their sound here.
        UIExtension::AddClick(
            button, function == SDKOpenFunction::ShowShare ? &OnShareClick : [] {});
    }
    if (restore) {
        restore.SetActive(sdk::SDKExtension::IsOpen(SDKOpenFunction::isNeedResotre));
        UIExtension::AddClick(restore, &OnRestoreBuyClick);
    }
    // Comes after the page buttons are bound, as the height depends on which of them are there.
    FitPanel();
    const std::pair<engine::Ref<engine::Toggle>, bool> states[] = {{vibration, GlobalData::Vibration == 1},
                                                                   {sound, GlobalData::SoundGameVolume > kAudible},
                                                                   {music, GlobalData::MusicGameVolume > kAudible}};
    for (const auto& [toggle, on] : states) {
        if (!toggle) continue;
        // Set before the handler is added; otherwise opening the window could write back, turning
        // a stored volume of 0.5 into 1. The pictures are therefore set by hand.
        toggle->SetOn(on);
        ShowState(*toggle);
        UIExtension::AddChange(toggle,
                               Callback<void(bool, engine::Toggle&)>::To<&SettingUI::OnSettingToggleChanged>(this));
    }
}

/// Functions that the platform lacks leave no gap.
void SettingUI::FitPanel() const
{
    constexpr float kAbovePages = 610, kBelowPages = 90;
    // If the grid needs 300, the panel becomes 610 + 300 + 90 = 1000 high.
    panel->SetSize(engine::Axis::Vertical, kAbovePages + pageGrid->ContentSize().y + kBelowPages);
}

void SettingUI::OpenLater()
{
    paused = true;
    core::GameFrameEntry::PauseGame(true, true);
}

void SettingUI::Dispose()
{
    // The control may be gone already when the window is disposed of, hence the check.
    if (ShopControl::Exists()) ShopControl::I().IsRestorBuy = false;
    // The exchange clears the flag, so a second Dispose, or one without OpenLater, doesn't resume
    // a game paused by something else.
    if (std::exchange(paused, false)) core::GameFrameEntry::PauseGame(false, true);
    BaseUI::Dispose();
}

/// Of its two pictures one is there.
void SettingUI::ShowState(const engine::Toggle& toggle)
{
    if (toggle.Background()) toggle.Background()->GetObject().SetActive(!toggle.IsOn());
    if (toggle.Mark()) toggle.Mark()->GetObject().SetActive(toggle.IsOn());
}

void SettingUI::OnSettingToggleChanged(bool on, engine::Toggle& toggle)
{
    // One handler serves all three switches and tells them apart by address.
    if (vibration == &toggle) GlobalData::Vibration = on ? 1 : 0;
    if (sound == &toggle) media::AudioManager::SetMusicGameVolume(media::VoiceType::Sound, on ? 1 : 0);
    if (music == &toggle) media::AudioManager::SetMusicGameVolume(media::VoiceType::Music, on ? 1 : 0);
    ShowState(toggle);
}

void SettingUI::OnRestoreBuyClick()
{
    // Set before the call, so that whatever runs during it finds the flag already there.
    ShopControl::I().IsRestorBuy = true;
    IapControl::Instance().RestoreBuy();
}

void SettingUI::OnShareClick() { sdk::AppUserManager::ShowShareApp(0, "", ""); }

}  // namespace game
