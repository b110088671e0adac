#include "core/settings/GlobalData.h"

#include "core/Ports.h"
#include "core/frame/GameFrameEntry.h"
#include "core/messages/GlobalEventType.h"
#include "core/settings/AppSetting.h"

namespace core {
namespace {

constexpr int kRewardedVideo = 5;  // the platform's number of that function
bool jumpVideo = false;
bool hideVideo = false;

}  // namespace

void GlobalData::SetLoginUserID(const std::optional<std::string>& id)
{
    Port<PlatformPort>::Get().ReportLoginUserIDChange(LoginUserID(), id.value_or(""));
    UserDataPrefs::SetString("GF_LoginUserID", id);
}

std::string GlobalData::OwnerOfLocalShop()
{
    if (IsSynLocalData == 0) return "";
    const std::string owner = LocalShopOwner;
    return owner.empty() ? LoginUserID() : owner;  // an older program hasn't noted who it was
}

int GlobalData::InstallDay() { return Port<PlatformPort>::Get().GetDaysByFirstLaunch(); }
bool GlobalData::ActiveVideoBtn() { return Port<PlatformPort>::Get().IsOpen(kRewardedVideo); }

bool GlobalData::IsReleaseVersion() { return AppSetting::IsVersionPackage || !Port<PlatformPort>::Get().IsDebugVer(); }

bool GlobalData::JumpVideo() { return jumpVideo && !IsReleaseVersion(); }
void GlobalData::SetJumpVideo(bool on) { jumpVideo = on; }
bool GlobalData::HideVideo() { return hideVideo && !IsReleaseVersion(); }
void GlobalData::SetHideVideo(bool on) { hideVideo = on; }

bool GlobalData::IsGamePause() { return GameFrameEntry::IsPauseGame(); }
void GlobalData::PauseGame(bool paused) { GameFrameEntry::PauseGame(paused, true); }

void GlobalData::CheckNewDay()
{
    const int before = Day, now = InstallDay();
    if (before == now) return;
    Day = now;
    GlobalEventType::GameEnterNewDay.Send(now, before);
}

}  // namespace core
