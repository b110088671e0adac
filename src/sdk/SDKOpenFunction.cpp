#include "engine/tasks/Wait.h"
#include "sdk/AdsManager.h"
#include "sdk/AppInfoManager.h"
#include "sdk/AppUserManager.h"
#include "sdk/IVorqVideoBtn.h"
#include "sdk/IapManager.h"
#include "sdk/SDKToolManager.h"
#include "ui/lang/GameFrameWorkLang.h"

// The functions that the platform opens and closes, and the buttons for them.

namespace sdk {
namespace {

struct OpenFunction {
    bool (*isOpen)();
    void (*click)() = nullptr;
};

/// In the order of `SDKOpenFunction`.
const OpenFunction& Find(SDKOpenFunction function)
{
    using Ads = AdsManager;
    using Info = AppInfoManager;
    using User = AppUserManager;
    using Tool = SDKToolManager;
    static const OpenFunction functions[] = {
        {&Info::IsInstallVersion},
        {&Info::IsFirstStartVer},
        {&Info::IsWifi},
        {&Info::IsRootSystem},
        {&Info::ShowMoreGameStatic},
        {&Ads::IsCanShowVideo, [] { VorqSDKManager::Instance().AdsVideoFunction(); }},
        {[] { return Info::GetDesignModeStatic() == 0; }},
        {&User::IsShowShare_Override, [] {}},
        {&User::ShowLogin_Override, [] { User::LoginComStatic(1); }},
        {&User::IsShowFeedback, &User::ShowFeedback},
        {&User::IsRequestLocationInEeaOrUnknownStatic, &User::ShowGDPRDialogStatic},
        {&Tool::IsShowPolicy, &Tool::GotoPrivacyPolicyStatic},
        {&Tool::IsShowPolicy, &Tool::GotoTermsServiceStatic},
        {&Tool::IsShowRealNameRegistration},
        {&Tool::IsShowContactInformation},
        {&Ads::isVideoReady},
        {&User::IsShowEvaluate},
        {[] { return Tool::GetGameBanHaoType() == 0; }, &Tool::ShowGameBanHao},
        {&IapManager::IsSupportPayStatic},
        {&IapManager::IsNeedResotreStatic, &IapManager::StartRestoreStatic},
        {&Tool::CanShowOppoGameCenterStatic, &Tool::OpenOppoGameCenterStatic},
        {[] { return Ads::GetDrawVideoButtonStatusStatic() == 1; }, &Ads::ShowDrawVideoStatic},
        {&Info::ShowPrivacyRecallStatic, &Info::OpenPrivacyRecallActStatic},
    };
    static const OpenFunction none{[] { return false; }};
    const auto place = static_cast<std::size_t>(function);
    return place < std::size(functions) ? functions[place] : none;
}

}  // namespace

bool SDKExtension::IsOpen(SDKOpenFunction function, bool refresh)
{
    return VorqSDKManager::Instance().GetSDKOpenFunctionState(function, refresh);
}

void SDKExtension::BindFunctionBtn(SDKOpenFunction function, std::span<engine::Button* const> buttons)
{
    VorqSDKManager::Instance().BindFunctionBtn(function, buttons);
}

void SDKExtension::BindFunctionBtn(SDKOpenFunction function, engine::Button& button)
{
    engine::Button* const one[] = {&button};
    BindFunctionBtn(function, one);
}

/// The clicks are there from the end of the first frame on.
engine::Task<> VorqSDKManager::InitSDKOpenFunction()
{
    co_await engine::EndOfFrame();
    buttonsAct = true;
}

bool VorqSDKManager::GetSDKOpenFunctionState(SDKOpenFunction function, bool refresh)
{
    const auto known = functionStates.find(function);
    if (known != functionStates.end() && !refresh) return known->second;
    return functionStates[function] = Find(function).isOpen();
}

void VorqSDKManager::BindFunctionBtn(SDKOpenFunction function, std::span<engine::Button* const> buttons)
{
    auto& bound = functionButtons[function];
    std::erase_if(bound, [](const auto& button) { return !button; });
    for (engine::Button* button : buttons) {
        if (buttonsAct && Find(function).click) button->onClick.Add(Find(function).click);
        bound.emplace_back(button);
        button->GetObject().SetActive(GetSDKOpenFunctionState(function, false));
    }
}

void VorqSDKManager::AdsVideoFunction()
{
    if (!CloseAdsTips && !GetSDKOpenFunctionState(SDKOpenFunction::VideoIsReady, false))
        SDKToolManager::ShowToast(ui::GameFrameWorkLang::Get("Sdk_NoAdsTips"));
}

void VorqSDKManager::CheckVideoIsReady() { ChangeVideoBtnState(AdsManager::isVideoReady()); }

void VorqSDKManager::ChangeVideoBtnState(bool ready)
{
    if (!GetSDKOpenFunctionState(SDKOpenFunction::AdsVideo, false)) return;
    functionStates[SDKOpenFunction::VideoIsReady] = ready;
    const BtnState state = ready ? BtnState::Active : BtnState::ActiveNotClick;
    for (const auto& button : functionButtons[SDKOpenFunction::AdsVideo])
        if (auto* video = dynamic_cast<IVorqVideoBtn*>(button.Get())) video->SetButtonState(state);
}

}  // namespace sdk
