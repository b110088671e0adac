/*
 * Lets a thing in the scene be clicked for a rewarded video. The engine's calls lead into the
 * steps of VideoButton, and Start adds the platform's messages about whether a video is ready.
 */
#include "sdk/ads/ModelVideoBtn.h"

#include "core/messages/GlobalEventType.h"
#include "core/utils/Utils.h"
#include "engine/base/Log.h"
#include "sdk/AdsManager.h"

namespace sdk {

void ModelVideoBtn::Describe(engine::TypeBuilder<ModelVideoBtn>& type)
{
    type.Name("SDK.ModelVideoBtn").Base<engine::Component>().Field<&ModelVideoBtn::videoID>("videoID");
    type.Field<&ModelVideoBtn::AutoCallBtnShow>("AutoCallBtnShow");
    type.Field<&ModelVideoBtn::UseThisMousDwon>("UseThisMousDwon");
}

void ModelVideoBtn::Start()
{
    // A button under a condition doesn't listen; CheckCanShowVideo decides its state instead.
    if (HasCondition()) return;
    listeners.Add<&ModelVideoBtn::OnVideoButtonStatus>(this, core::GlobalEventType::VideoButtonStatus);
    SetButtonState(SDKExtension::IsOpen(SDKOpenFunction::VideoIsReady, true) ? BtnState::Active
                                                                             : BtnState::ActiveNotClick);
}

void ModelVideoBtn::OnVideoButtonStatus(const std::string& status)
{
    if (status == "0") SetButtonState(BtnState::Hide);
    if (status == "1") SetButtonState(BtnState::ActiveNotClick);
    if (status == "2") SetButtonState(BtnState::Active);
}

// Noted at the press, because the window may have closed by the time the click arrives.
void ModelVideoBtn::OnColliderPressed() { isCovered = core::Utils::IsClickOnUI(); }

void ModelVideoBtn::OnColliderClicked()
{
    if (!UseThisMousDwon || isCovered) return;
    engine::Log::Info("点击模型");
    ClickVideoBtn();
}

// One time for all models, kept apart from that of the window buttons.
double& ModelVideoBtn::PlayCoolEnd() { return AdsManager::I().modelsCoolUntil; }

}  // namespace sdk
