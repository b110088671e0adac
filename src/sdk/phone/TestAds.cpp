#include "sdk/phone/TestAds.h"

#include <cmath>

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/device/Screen.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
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
    DefineAreas(phone);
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
                             {{GameFrameWorkLang::Get("GF.Close"), {this, [this] { EndVideo(false); }}}});
    Update();
}

/// A video whose window is gone, with the game that it lay on, wasn't seen.
void TestAds::Update()
{
    const glm::ivec2 size{engine::Screen::Width(), engine::Screen::Height()};
    if (std::exchange(screen, size) != size && !areas.empty()) Phone::Tell("notifyScreenSizeChanged", "");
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
                         {{GameFrameWorkLang::Get("GF.Close"), {this, close}}});
    Phone::Tell("showInterstitialResult", interstitial ? R"({"result":"1"})" : R"({"result":"0"})");
}

// --- banners, and advertisements inside windows ----------------------------------------------------------------

engine::SceneObject& TestAds::AddArea(const std::vector<int>& rect)
{
    if (!canvas) {
        canvas = &engine::SceneObject::Create("TestAds");
        engine::World::Get().KeepAcrossScenes(*canvas);
        canvas->AddComponent<engine::Canvas>().SetTakesPointer(false);
    }
    const auto place = [](engine::SceneObject& object, glm::vec2 position, glm::vec2 size) {
        auto& area = object.AddComponent<engine::RectTransform>();
        area.SetAnchors({0, 1}, {0, 1});
        area.SetPivot({0, 1});
        area.SetAnchoredPosition(position);
        area.SetSize(size);
    };
    engine::SceneObject& area = engine::SceneObject::Create("Area", canvas.Get());
    place(area, {rect[0], -rect[1]}, {rect[2], rect[3]});
    area.AddComponent<engine::Image>().SetColor({0.83f, 0.83f, 0.83f, 1});
    engine::SceneObject& text = engine::SceneObject::Create("Text", &area);
    place(text, {0, 0}, {rect[2], rect[3]});
    auto& label = text.AddComponent<engine::Label>();
    label.SetAutoSize(true);
    label.SetColor({0.17f, 0.17f, 0.17f, 1});
    label.SetText(GameFrameWorkLang::Get("Test.Interstitial"));
    return area;
}

void TestAds::DefineAreas(Phone& phone)
{
    constexpr int kPictureAndFooter = 3, kBannerPart = 14;
    const auto hideBanner = [this](Phone::Arguments) { return engine::Destroy(banner.Get()), Value(); };
    phone.Add("hideBannerStatic", hideBanner);
    phone.Add("showBannerStatic", [=, this](Phone::Arguments) {
        hideBanner({});
        const int height = screen.y / kBannerPart;
        banner = &AddArea({0, screen.y - height, screen.x, height});
        return Value();
    });
    phone.Add("getAdsStatusStatic", [](Phone::Arguments) { return kPictureAndFooter; });
    phone.Add("showAdsStatic", [this](Phone::Arguments ad) {
        constexpr int kNone = -1;
        const auto rect = ad[2].Get<std::vector<int>>();
        if (rect.size() != 4) return kNone;
        const int number = areas.empty() ? 1 : areas.rbegin()->first + 1;
        areas[number] = &AddArea(rect);
        return number;
    });
    phone.Add("removeAdsWidgetStatic", [this](Phone::Arguments number) {
        const auto area = areas.extract(number[0].ToInt());
        if (area) engine::Destroy(area.mapped().Get());
        return Value();
    });
    phone.Add("setAdsVisibleStatic", [this](Phone::Arguments numberAndVisible) {
        const auto area = areas.find(numberAndVisible[0].ToInt());
        if (area != areas.end() && area->second) area->second->SetActive(numberAndVisible[1].ToBool());
        return Value();
    });
}

}  // namespace sdk
