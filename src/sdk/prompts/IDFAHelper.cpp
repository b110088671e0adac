#include "sdk/prompts/IDFAHelper.h"

#include "core/log/CLog.h"
#include "core/settings/GlobalData.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "sdk/AppInfoManager.h"
#include "sdk/ReportManager.h"
#include "ui/extension/UIExtension.h"

namespace sdk {
namespace {

using core::AppSetting;
using core::CLog;
using core::GlobalData;

constexpr int kUnasked = -1, kAllowed = 1, kImpossible = 2;

void ReportOnce(const char* step)
{
    ReportManager::OnEventOnlyOnce("IDFAreward", std::string(step) + "_" + AppSetting::MineGameName());
}

}  // namespace

std::span<const engine::EnumEntry> EnumNames(IDFAState)
{
    static constexpr engine::EnumEntry names[] = {
        {"NoIDFA", 0}, {"NoOpenIDFA", 1}, {"NoReceiveAward", 2}, {"ReceiveAward", 3}};
    return names;
}

IDFAState IDFAHelper::RefreshIDFAState()
{
    const int state = AppInfoManager::GetATTrackStateStatic();
    if (state == kImpossible) return idfaState = IDFAState::NoIDFA;
    const bool isOpen = state == kAllowed;
    if (isOpen) ReportOnce("Open");
    if (!isOpen && GlobalData::IDFAIsOpen == 1) ReportOnce("Close");
    GlobalData::IDFAIsOpen = isOpen ? 1 : 0;
    idfaState = isOpen ? IDFAState::NoReceiveAward : IDFAState::NoOpenIDFA;
    if (GlobalData::IDFAReceiveAward != 0) idfaState = IDFAState::ReceiveAward;
    return idfaState;
}

bool IDFAHelper::RefreshIDFAEnterState()
{
    const bool isOffered = AppInfoManager::GetOnlineConfigParams("IDFA_Game_" + AppSetting::MineGameName()) == "1";
    RefreshIDFAState();
    isShowEnter = false;
    if (!isOffered) return CLog::SDKLog("IDFA:在线参数配置错误"), false;
    if (!SDKExtension::IsOpen(SDKOpenFunction::DesignMode)) return CLog::SDKLog("IDFA:审核状态，不开启入口"), false;
    CLog::SDKLog(engine::Format("IDFA:iDFAState={0}", idfaState));
    return isShowEnter = idfaState == IDFAState::NoOpenIDFA || idfaState == IDFAState::NoReceiveAward;
}

void IDFAHelper::ClickIDFAEnterBtn() { ReportOnce("Show"); }

void IDFAHelper::OnOpenIDFAClick()
{
    if (idfaState != IDFAState::NoOpenIDFA) return;
    ReportOnce("Click");
    if (AppInfoManager::GetATTrackStateStatic() == kUnasked)
        AppInfoManager::ShowAllowedUserATTrackStatic();
    else
        AppInfoManager::ShowPreferences();
}

void IDFAHelper::MarkIDFAOpen()
{
    if (idfaState == IDFAState::NoReceiveAward) GlobalData::IDFAIsOpen = 1;
}

void IDFAHelper::ReceiveIDFAAward()
{
    GlobalData::IDFAReceiveAward = 1;
    core::UserDataPrefs::OnSave();
    idfaState = IDFAState::ReceiveAward;
}

// --- the panel -------------------------------------------------------------------------------------------------

void IDFAMono::Describe(engine::TypeBuilder<IDFAMono>& type)
{
    type.Name("VorqSDK.IDFAMono").Base<engine::Component>().Field<&IDFAMono::btnOpenIDFA>("btnOpenIDFA");
    type.Field<&IDFAMono::btnReceiveAward>("btnReceiveAward").Field<&IDFAMono::objReceiveTips>("objReceiveTips");
}

void IDFAMono::Start()
{
    startState = IDFAHelper::RefreshIDFAState();
    nextCheckTime = engine::Clock::Scaled();
    ui::UIExtension::AddClick(btnOpenIDFA.Get(), &IDFAHelper::OnOpenIDFAClick);
    ui::UIExtension::AddClick(btnReceiveAward.Get(), {this, [this] { Award(); }});
    Show();
}

void IDFAMono::Show() const
{
    const IDFAState state = IDFAHelper::idfaState;
    btnOpenIDFA->GetObject().SetActive(state == IDFAState::NoOpenIDFA);
    btnReceiveAward->GetObject().SetActive(state == IDFAState::NoReceiveAward);
    objReceiveTips->SetActive(state == IDFAState::ReceiveAward);
}

void IDFAMono::Update()
{
    if (IDFAHelper::idfaState == IDFAState::ReceiveAward || engine::Clock::Scaled() <= nextCheckTime) return;
    nextCheckTime += 1;
    const IDFAState state = IDFAHelper::RefreshIDFAState();
    if (startState != IDFAState::NoOpenIDFA || state != IDFAState::NoReceiveAward) return;
    IDFAHelper::MarkIDFAOpen();
    Award();
}

void IDFAMono::Award()
{
    IDFAHelper::ReceiveIDFAAward();
    Show();
    ReceiveAwardCallBack();
}

}  // namespace sdk
