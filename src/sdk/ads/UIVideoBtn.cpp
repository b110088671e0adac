/*
 * Holds two kinds of window buttons for videos. UIVideoBtn passes the engine's calls on to the
 * steps of VideoButton and limits how often its offer begins, while VorqVideoBtn has no row or
 * reports and goes by its state alone.
 */
#include "sdk/ads/UIVideoBtn.h"

#include "core/log/CLog.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "media/audio/UIAudioManager.h"
#include "sdk/AdsManager.h"

namespace sdk {
namespace {

constexpr double kEnableCools = 0.5;  // seconds of the game
constexpr int kNoSound = -1;

}  // namespace

void UIVideoBtn::Describe(engine::TypeBuilder<UIVideoBtn>& type)
{
    type.Name("SDK.UIVideoBtn").Base<engine::Button>().Field<&UIVideoBtn::videoID>("videoID");
    type.Field<&UIVideoBtn::AutoCallBtnShow>("AutoCallBtnShow");
}

void UIVideoBtn::OnEnabled()
{
    Button::OnEnabled();
    const double now = engine::Clock::Scaled();
    // A window that switches its button off and on again at once would offer it twice. After a
    // start at 10.0 the next one counts from 10.5.
    if (now < enableCoolEnd) return core::CLog::Log("激励视频多次激活，CD未好");
    enableCoolEnd = now + kEnableCools;
    BeginOffer();
}

void UIVideoBtn::Start()
{
    if (!IsOffered()) return HideUnoffered();
    // Under a condition the button isn't bound to the platform's state, so CheckCanShowVideo has
    // to show it.
    if (HasCondition()) return;
    SDKExtension::BindFunctionBtn(SDKOpenFunction::AdsVideo, *this);
    VorqSDKManager::Instance().CheckVideoIsReady();
}

double& UIVideoBtn::PlayCoolEnd() { return AdsManager::I().buttonsCoolUntil; }

void UIVideoBtn::PlayClickSound()
{
    // Click has made sure of the row before this runs, and SoundId reads it unchecked.
    if (SoundId() != kNoSound) VideoButton::PlayClickSound();
}

void VorqVideoBtn::Describe(engine::TypeBuilder<VorqVideoBtn>& type)
{
    type.Name("SDK.VorqVideoBtn").Base<engine::Button>();
}

void VorqVideoBtn::OnPointerClick(const engine::PointerEvent& event)
{
    // In any state but these two a tap does nothing.
    if (state == BtnState::Active) return Button::OnPointerClick(event);
    if (state == BtnState::ActiveNotClick) TSonClick();
}

void VorqVideoBtn::OnSubmit(const engine::SelectionEvent& event)
{
    Button::OnSubmit(event);
    engine::Log::Info("VorqVideoBtn+OnSubmit");
}

}  // namespace sdk
