/*
 * Takes a button for a rewarded video from its offer to the reward. Wake reads its row, BeginOffer
 * and SetButtonState decide whether it is seen, Click starts the video, and OnVideoResult tells
 * the listeners how it ended. Without a row, or while videos are switched off, the button is
 * hidden. Tracking moves through btnReportState from None to Create to Ready, and two waiting
 * times hold back repeated clicks.
 */
#include "sdk/ads/VideoButton.h"

#include "core/settings/GlobalData.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/tasks/Wait.h"
#include "media/audio/UIAudioManager.h"
#include "sdk/AdsManager.h"
#include "sdk/ReportManager.h"

namespace sdk {
namespace {

using core::CLog;
using engine::Clock;

constexpr double kClickCools = 1, kPlayCools = 5, kOfferStands = 1;  // seconds
enum TrackedStep { kCreated = 1, kReady, kClicked };

}  // namespace

void VideoButton::RemoveVideoBtnListeners()
{
    videoBtnEvent.Clear();
    videoPlayEvent.Clear();
}

// --- its row ---------------------------------------------------------------------------------------------------

void VideoButton::ReadRow()
{
    row = VideoBtnManager::GetVideoBtnData(videoID);
    // Names given through SetVideoBtnData outlast a change of row, whichever of the two comes
    // first.
    if (!row || isDataSet) return;
    reportLable = row->ReportLable;
    videoParam1 = row->Video_param1;
    videoParam2 = row->Video_param2;
}

void VideoButton::SetVideoBtnData(const std::string& lable, const std::string& param1, const std::string& param2)
{
    reportLable = lable;
    videoParam1 = param1;
    videoParam2 = param2;
    isDataSet = true;
}

void VideoButton::ResetVideoBtnData(int id)
{
    if (id == videoID) return CLog::Log(engine::Format("设置的ID与已有的ID是一样的=[{0}]", videoID));
    videoID = id;
    ReadRow();
    if (!IsOffered()) HideUnoffered();
}

void VideoButton::Wake()
{
    ReadRow();
    // A button under a condition begins hidden, and CheckCanShowVideo brings it out.
    if (!row || HasCondition()) Hide();
}

// --- whether there is a video ----------------------------------------------------------------------------------

bool VideoButton::IsOffered() const
{
    return row && core::GlobalData::ActiveVideoBtn() && !core::GlobalData::HideVideo();
}

/// One that testers take away returns with the others; what was hidden before stays so.
void VideoButton::HideUnoffered()
{
    // Whether it was active has to be read before Hide, which would make the answer false.
    const bool isTaken = row && core::GlobalData::HideVideo() && Self().GetObject().ActiveSelf();
    Hide();
    // The flag lets only one ComeBack wait at a time, however often the button is hidden
    // meanwhile.
    if (isTaken && !std::exchange(isTakenAway, true)) ComeBack(Self(), *this);
}

engine::Task<> VideoButton::ComeBack(engine::Component& self, VideoButton& button)
{
    co_await engine::Until([] { return !core::GlobalData::HideVideo(); });
    // Cleared before the button is activated: that can lead to BeginOffer, which may have to hide
    // it and wait anew.
    button.isTakenAway = false;
    self.GetObject().SetActive(true);
}

void VideoButton::BeginOffer()
{
    if (!IsOffered()) return HideUnoffered();
    if (AutoCallBtnShow) VideoBtnShow(true);
    // A button under a condition is left out, as CheckCanShowVideo reports its creation.
    if (!HasCondition()) ReportOffer(Self(), *this);
}

void VideoButton::SetButtonState(BtnState now)
{
    btnState = now;
    if (!IsOffered()) return HideUnoffered();
    if (now == BtnState::Hide) return Hide();
    OnStateChanged(now == BtnState::ActiveNotClick);
    // Only an offer that was reported as created can become ready, so a repeated Active reports
    // nothing more.
    if (now == BtnState::Active && btnReportState == BtnReportState::Create) ReportReadiness();
}

bool VideoButton::CheckCanShowVideo()
{
    ReadRow();
    if (!IsOffered()) return false;
    // Without a condition the button's visibility isn't touched here; being offered is enough.
    if (!HasCondition()) return true;
    ReportCreation();
    const bool isReady = SDKExtension::IsOpen(SDKOpenFunction::VideoIsReady, true);
    Self().GetObject().SetActive(isReady);
    btnState = isReady ? BtnState::Active : BtnState::ActiveNotClick;
    if (isReady) ReportReadiness();
    return isReady;
}

// --- the video -------------------------------------------------------------------------------------------------

void VideoButton::PlayClickSound()
{
    media::UIAudioManager::Instance().Play(media::AudioCompositeType::Parallel, {row->AudioId});
}

bool VideoButton::Cools()
{
    const double now = Clock::Unscaled();
    // Both times are on the unscaled clock, so a paused game doesn't stretch them. After a video
    // started at 100, a click at 102 is refused with 3 seconds left, though the button's own
    // second ended at 101.
    if (now < PlayCoolEnd())
        return CLog::Log(engine::Format("目前正处于视频播放CD中:{0}", static_cast<float>(PlayCoolEnd() - now))), true;
    if (now < clickCoolEnd)
        return CLog::Log(engine::Format("目前正处于视频点击CD中{0}", static_cast<float>(clickCoolEnd - now))), true;
    return false;
}

void VideoButton::Click()
{
    if (!row) return;
    // The sound comes before the check of the waiting times, so a refused click is heard too.
    PlayClickSound();
    if (Cools()) return;
    // Set even when no video is ready, so those clicks and their reports are held back as well.
    clickCoolEnd = Clock::Unscaled() + kClickCools;
    ReportManager::TrackVideo(kClicked);
    Report<report::video_click>();
    // Listeners hear of each accepted click; false tells them that no video follows.
    videoBtnEvent(btnState == BtnState::Active);
    OnClicked();
    if (btnState != BtnState::Active) return;
    // Holds back every button that shares this time, not just the one clicked.
    PlayCoolEnd() = Clock::Unscaled() + kPlayCools;
    Report<report::video_play>();
    AdsManager::I().ShowVide(static_cast<int>(row->VideFlag),
                             {&Self(), [this](const std::string&, bool seen) { OnVideoResult(seen); }});
}

/// Its row may be gone by now. Who has seen the video is rewarded all the same.
void VideoButton::OnVideoResult(bool seen)
{
    if (row && row->showType == BtnShowType::MultipleShow && Self().GetObject().ActiveSelf()) {
        // Back to None, so that an Active arriving during the wait of ReportOffer doesn't report
        // readiness before the new creation.
        btnReportState = BtnReportState::None;
        ReportOffer(Self(), *this);
    }
    seen ? ReportReward() : Report<report::video_fail>();
    videoPlayEvent(seen);
}

// --- reports ---------------------------------------------------------------------------------------------------

template <class Event>
void VideoButton::Report()
{
    ReportManager::I().NewReportVideo<Event>(reportLable, videoParam1, videoParam2);
}

void VideoButton::VideoBtnShow(bool shown)
{
    // There are three outcomes: shown with a video, shown without one, and not shown. Only the
    // first carries both parameters besides the label.
    const bool isReady = AdsManager::isVideoReady();
    if (shown && isReady) return Report<report::video_show>();
    ReportManager& reports = ReportManager::I();
    shown ? reports.NewReportVideo<report::video_noAds>(reportLable)
          : reports.NewReportVideo<report::video_unable>(reportLable);
}

void VideoButton::ReportCreation()
{
    ReportManager::TrackVideo(kCreated);
    btnReportState = BtnReportState::Create;
}

void VideoButton::ReportReadiness()
{
    ReportManager::TrackVideo(kReady);
    btnReportState = BtnReportState::Ready;
}

/// Only what stands for a moment was offered.
engine::Task<> VideoButton::ReportOffer(engine::Component& self, VideoButton& button)
{
    co_await engine::Seconds(kOfferStands);
    // A button that was hidden or switched off within the second is never reported as offered.
    if (!self.IsActiveAndEnabled()) co_return;
    button.ReportCreation();
    if (SDKExtension::IsOpen(SDKOpenFunction::VideoIsReady)) button.ReportReadiness();
}

void VideoButton::ReportReward()
{
    Report<report::video_success>();
    // The success above uses the button's own names, but the older events below need the row.
    if (!row) return;
    const std::string &game = core::AppSetting::MineGameName(), event = EventOf(row->VideFlag);
    ReportManager::ReportEvent(event, game, 1);
    if (row->ReportLable.empty()) return OnNoReportLable();
    // For Flag1 and a game called abc the event is "videoreward_abc", with the row's label. A
    // purpose without an event keeps an empty name instead of "_abc".
    ReportManager::ReportEvent(event.empty() ? "" : event + "_" + game, row->ReportLable, 1);
}

}  // namespace sdk
