#include "sdk/phone/TestAds.h"

#include <cmath>

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "sdk/phone/Phone.h"
#include "ui/lang/GameFrameWorkLang.h"

namespace sdk {
namespace {

using engine::Value;
using ui::GameFrameWorkLang;

constexpr double kVideoSeconds = 5;

}  // namespace

std::span<const engine::EnumEntry> EnumNames(TestAds::VideoAnswer)
{
    using Answer = TestAds::VideoAnswer;
    static constexpr engine::EnumEntry names[] = {{"ask", int(Answer::ask)},
                                                  {"seen", int(Answer::seen)},
                                                  {"closed", int(Answer::closed)},
                                                  {"none", int(Answer::none)}};
    return names;
}

void TestAds::OnCreated()
{
    Phone& phone = *GetObject().GetComponent<Phone>();
    DefineVideos(phone);
    DefineInterstitials(phone);
    phone.Add("getRemoveAdsState", [this](Phone::Arguments) { return removeAdsState; });
    phone.Add("isOpenRemoveAds", [this](Phone::Arguments) { return removeAdsState == 1; });
    phone.Add("setRemoveAdsStatic", [this](Phone::Arguments) { return removeAdsState = 1, Value(); });
    phone.Add("setRestoreAdsStatic", [this](Phone::Arguments) { return removeAdsState = 0, Value(); });
}

// --- rewarded videos -------------------------------------------------------------------------------------------

void TestAds::DefineVideos(Phone& phone)
{
    const auto isReady = [this](Phone::Arguments) { return answer != VideoAnswer::none; };
    phone.Add("isShowVideoStatic", [](Phone::Arguments) { return true; });
    phone.Add("isVideoReadyStatic", isReady);
    phone.Add("isCustomVideoReadyStatic", isReady);
    phone.Add("showVideoStatic", [this](Phone::Arguments flag) { return PlayVideo(flag[0].ToText()), Value(); });
}

void TestAds::AnswerVideos(VideoAnswer now)
{
    answer = now;
    Phone::Tell("setVideoButtonStatus", now == VideoAnswer::none ? R"({"status":"1"})" : R"({"status":"2"})");
    if (videoFlag && now != VideoAnswer::ask) EndVideo(now == VideoAnswer::seen);
}

void TestAds::PlayVideo(const std::string& flag)
{
    if (videoFlag) return;
    videoFlag = flag;
    videoEnd = engine::Clock::Unscaled() + kVideoSeconds;
    if (answer != VideoAnswer::ask) return EndVideo(answer == VideoAnswer::seen);
    video = TestWindow::Open(GameFrameWorkLang::Get("Test.Video"), "",
                             {{GameFrameWorkLang::Get("Test.Close"), {this, [this] { EndVideo(false); }}}});
    Update();
}

/// A video whose window is gone, with the game that it lay on, wasn't seen.
void TestAds::Update()
{
    if (!videoFlag) return;
    const double left = videoEnd - engine::Clock::Unscaled();
    if (!video || left <= 0) return EndVideo(video != nullptr);
    video->SetText(engine::Format(GameFrameWorkLang::Get("Test.VideoText"), static_cast<int>(std::ceil(left))));
}

void TestAds::EndVideo(bool seen)
{
    if (video) video->Close();
    const std::string flag = *std::exchange(videoFlag, std::nullopt);
    Phone::Tell("afterVideo", fmt::format(R"({{"videoFlag":"{}","result":"{}"}})", flag, seen ? 0 : 1));
}

// --- interstitials ---------------------------------------------------------------------------------------------

void TestAds::DefineInterstitials(Phone& phone)
{
    phone.Add("isInterstitialReadyStatic", [](Phone::Arguments) { return true; });
    phone.Add("showInterstitialStatic", [this](Phone::Arguments) { return ShowInterstitial(), Value(); });
    phone.Add("showInterstitialResult", [this](Phone::Arguments) { return ShowInterstitial(), true; });
}

void TestAds::ShowInterstitial()
{
    if (interstitial) return;
    const auto close = [this] {
        interstitial->Close();
        Phone::Tell("showInterstitialClose", "");
    };
    interstitial =
        TestWindow::Open(GameFrameWorkLang::Get("Test.Interstitial"), GameFrameWorkLang::Get("Test.InterstitialText"),
                         {{GameFrameWorkLang::Get("Test.Close"), {this, close}}});
    Phone::Tell("showInterstitialResult", interstitial ? R"({"result":"1"})" : R"({"result":"0"})");
}

}  // namespace sdk
