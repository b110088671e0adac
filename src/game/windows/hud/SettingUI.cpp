#include "game/windows/hud/SettingUI.h"

#include "core/frame/GameFrameEntry.h"
#include "core/settings/GlobalData.h"
#include "engine/ui/Button.h"
#include "engine/ui/Layout.h"
#include "game/progression/store/IapControl.h"
#include "game/progression/store/ShopControl.h"
#include "media/audio/AudioManager.h"
#include "sdk/AppUserManager.h"
#include "sdk/SDKOpenFunction.h"
#include "ui/extension/UIExtension.h"

namespace game {
namespace {

using core::GlobalData;
using engine::Callback;
using sdk::SDKOpenFunction;
using ui::UIExtension;

constexpr const char *kVibration = "TogVibra", *kSound = "TogSound", *kMusic = "TogBGM";
constexpr float kAudible = 0.1f;

constexpr std::pair<const char*, SDKOpenFunction> kPages[] = {{"btnPrivacyPolicy", SDKOpenFunction::ShowPolicy},
                                                              {"btnUserAgreement", SDKOpenFunction::ShowUserProtocol},
                                                              {"btnGDPR", SDKOpenFunction::GDPRUser},
                                                              {"btnFeedback", SDKOpenFunction::ShowFeedback},
                                                              {"btnShare", SDKOpenFunction::ShowShare}};

}  // namespace

void SettingUI::Awake()
{
    UIExtension::AddClick(Get<engine::Button>("BtnClose"), Callback<void()>::To<&SettingUI::CloseSelf>(this));
    for (const auto& [name, function] : kPages) {
        engine::Button* button = Get<engine::Button>(name);
        if (!button) continue;
        sdk::SDKExtension::BindFunctionBtn(function, *button);
        // The platform answers all but one of them. Their clicks get their sound here.
        UIExtension::AddClick(
            button, function == SDKOpenFunction::ShowShare ? &OnShareClick : [] {});
    }
    if (auto* restore = Get<engine::Button>("btnRestoreBuy")) {
        restore->GetObject().SetActive(sdk::SDKExtension::IsOpen(SDKOpenFunction::isNeedResotre));
        UIExtension::AddClick(restore, &OnRestoreBuyClick);
    }
    FitPanel();
    const std::pair<const char*, bool> states[] = {{kVibration, GlobalData::Vibration == 1},
                                                   {kSound, GlobalData::SoundGameVolume > kAudible},
                                                   {kMusic, GlobalData::MusicGameVolume > kAudible}};
    for (const auto& [name, on] : states) {
        auto* toggle = Get<engine::Toggle>(name);
        if (!toggle) continue;
        toggle->SetOn(on);
        ShowState(*toggle);
        UIExtension::AddChange(toggle, &OnSettingToggleChanged);
    }
}

/// Functions that the platform lacks leave no gap.
void SettingUI::FitPanel() const
{
    constexpr float kAbovePages = 610, kBelowPages = 90;
    auto* panel = Get<engine::RectTransform>("Panel");
    const auto* pages = Get<engine::GridLayout>("Pages");
    if (panel && pages) panel->SetSize(engine::Axis::Vertical, kAbovePages + pages->ContentSize().y + kBelowPages);
}

void SettingUI::OpenLater()
{
    paused = true;
    core::GameFrameEntry::PauseGame(true, true);
}

void SettingUI::Dispose()
{
    if (ShopControl::Exists()) ShopControl::I().IsRestorBuy = false;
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
    const std::string& name = toggle.GetObject().Name();
    if (name == kVibration) GlobalData::Vibration = on ? 1 : 0;
    if (name == kSound) media::AudioManager::SetMusicGameVolume(media::VoiceType::Sound, on ? 1 : 0);
    if (name == kMusic) media::AudioManager::SetMusicGameVolume(media::VoiceType::Music, on ? 1 : 0);
    ShowState(toggle);
}

void SettingUI::OnRestoreBuyClick()
{
    ShopControl::I().IsRestorBuy = true;
    IapControl::Instance().RestoreBuy();
}

void SettingUI::OnShareClick() { sdk::AppUserManager::ShowShareApp(0, "", ""); }

}  // namespace game
