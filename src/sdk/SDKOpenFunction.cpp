/*
 * Ties each SDKOpenFunction to a question that tells whether it is open and, for some, to an
 * action for a click. SDKExtension passes the game's calls to the one VorqSDKManager, which asks
 * through Find, remembers the answers in functionStates and keeps the bound buttons in
 * functionButtons. Video readiness takes a second way: ChangeVideoBtnState writes it straight into
 * the remembered answers and then updates the video buttons.
 */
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

// Both members are plain function pointers, so a lambda used here can't capture anything. A null
// click marks a function that can only be asked about.
struct OpenFunction {
    bool (*isOpen)();
    void (*click)() = nullptr;
};

OpenFunction Find(SDKOpenFunction function)
{
    using Ads = AdsManager;
    using Info = AppInfoManager;
    using User = AppUserManager;
    using Tool = SDKToolManager;
    using enum SDKOpenFunction;
    // Without a default the compiler can warn about an enumerator that has no case. A value that
    // matches none falls through to the end and counts as closed.
    switch (function) {
        case InstallVersion:
            return {&Info::IsInstallVersion};
        case FirstStartVer:
            return {&Info::IsFirstStartVer};
        case IsWifi:
            return {&Info::IsWifi};
        case isRootSystem:
            return {&Info::IsRootSystem};
        case ShowMoreGameStatic:
            return {&Info::ShowMoreGameStatic};
        case AdsVideo:
            return {&Ads::IsCanShowVideo, [] { VorqSDKManager::Instance().AdsVideoFunction(); }};
        case DesignMode:
            // The platform answers with a number here, and only 0 means open.
            return {[] { return Info::GetDesignModeStatic() == 0; }};
        case ShowShare:
            // The click does nothing but isn't null, so it is still added to a button like a real
            // one.
            return {&User::IsShowShare_Override, [] {}};
        case ShowLogin:
            return {&User::ShowLogin_Override, [] { User::LoginComStatic(1); }};
        case ShowFeedback:
            return {&User::IsShowFeedback, &User::ShowFeedback};
        case GDPRUser:
            return {&User::IsRequestLocationInEeaOrUnknownStatic, &User::ShowGDPRDialogStatic};
        case ShowPolicy:
            // The policy and the user protocol ask the same question, but their answers are
            // remembered under separate keys. Refreshing one leaves the other as it was.
            return {&Tool::IsShowPolicy, &Tool::GotoPrivacyPolicyStatic};
        case ShowUserProtocol:
            return {&Tool::IsShowPolicy, &Tool::GotoTermsServiceStatic};
        case ShowRealName:
            return {&Tool::IsShowRealNameRegistration};
        case ShowContactInfo:
            return {&Tool::IsShowContactInformation};
        case VideoIsReady:
            return {&Ads::isVideoReady};
        case ShowEvaluate:
            return {&User::IsShowEvaluate};
        case ShowGameBanHao:
            return {[] { return Tool::GetGameBanHaoType() == 0; }, &Tool::ShowGameBanHao};
        case isSupportIap:
            return {&IapManager::IsSupportPayStatic};
        case isNeedResotre:
            return {&IapManager::IsNeedResotreStatic, &IapManager::StartRestoreStatic};
        case ShowOppoGameCenter:
            return {&Tool::CanShowOppoGameCenterStatic, &Tool::OpenOppoGameCenterStatic};
        case DrawVideo:
            return {[] { return Ads::GetDrawVideoButtonStatusStatic() == 1; }, &Ads::ShowDrawVideoStatic};
        case PrivacyRecall:
            return {&Info::ShowPrivacyRecallStatic, &Info::OpenPrivacyRecallActStatic};
    }
    return {[] { return false; }};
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
    // The span points at this local array, which lives until the other overload returns. That
    // overload copies the pointers out and doesn't keep the span.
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
    // A first call finds nothing and asks the platform; a second returns the stored answer, even
    // if the platform has changed its mind. With refresh the question is asked again and the entry
    // overwritten.
    if (known != functionStates.end() && !refresh) return known->second;
    return functionStates[function] = Find(function).isOpen();
}

void VorqSDKManager::BindFunctionBtn(SDKOpenFunction function, std::span<engine::Button* const> buttons)
{
    auto& bound = functionButtons[function];
    // Clears out entries whose button is gone, so that the list doesn't grow with dead ones each
    // time a screen binds its buttons anew.
    std::erase_if(bound, [](const auto& button) { return !button; });
    // The pointers are used without a test, so none may be null.
    for (engine::Button* button : buttons) {
        if (buttonsAct && Find(function).click) button->onClick.Add(Find(function).click);
        bound.emplace_back(button);
        button->GetObject().SetActive(GetSDKOpenFunctionState(function, false));
    }
}

void VorqSDKManager::AdsVideoFunction()
{
    // Uses the remembered readiness, which ChangeVideoBtnState keeps up to date. The tip shows
    // only if no video is ready and CloseAdsTips is off.
    if (!CloseAdsTips && !GetSDKOpenFunctionState(SDKOpenFunction::VideoIsReady, false))
        SDKToolManager::ShowToast(ui::GameFrameWorkLang::Get("Sdk_NoAdsTips"));
}

void VorqSDKManager::CheckVideoIsReady() { ChangeVideoBtnState(AdsManager::isVideoReady()); }

void VorqSDKManager::ChangeVideoBtnState(bool ready)
{
    // While video ads are closed, neither the remembered readiness nor a button is touched.
    if (!GetSDKOpenFunctionState(SDKOpenFunction::AdsVideo, false)) return;
    // Stored directly, so IsOpen(VideoIsReady) gives this value without asking AdsManager.
    functionStates[SDKOpenFunction::VideoIsReady] = ready;
    const BtnState state = ready ? BtnState::Active : BtnState::ActiveNotClick;
    // Buttons in the list needn't be video buttons. The cast gives null for another kind, and for
    // a null pointer as well, and both are skipped.
    for (const auto& button : functionButtons[SDKOpenFunction::AdsVideo])
        if (auto* video = dynamic_cast<IVorqVideoBtn*>(button.Get())) video->SetButtonState(state);
}

}  // namespace sdk
