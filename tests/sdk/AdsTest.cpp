#include "core/messages/GlobalEventType.h"
#include "core/settings/GlobalData.h"
#include "engine/base/Clock.h"
#include "sdk/AdsManager.h"
#include "sdk/SDKToolManager.h"
#include "sdk/SdkStage.h"
#include "sdk/ads/ModelVideoBtn.h"
#include "sdk/ads/UIVideoBtn.h"
#include "sdk/phone/TestAds.h"

namespace sdk {
namespace {

using testing::ElementsAre;
using Answer = TestAds::VideoAnswer;

enum Row { kMultiple = 1, kSingle, kConditional, kMissing };

class AdsTest : public SdkStage {
protected:
    AdsTest()
    {
        VideoBtnManager::Table rows;
        rows.Add(kMultiple, {.id = kMultiple, .showType = BtnShowType::MultipleShow, .ReportLable = "Cat"});
        rows.Add(kSingle, {.id = kSingle, .showType = BtnShowType::SingleShow});
        rows.Add(kConditional, {.id = kConditional, .showType = BtnShowType::Condition});
        VideoBtnManager::SetVideoBtnData(rows);
        SDKExtension::IsOpen(SDKOpenFunction::AdsVideo, true);
        listeners.Add(core::GlobalEventType::AdsPlayCallBack, [this](bool seen) { ended.push_back(seen); });
    }
    template <class Button = UIVideoBtn>
    Button& AddButton(Row row)
    {
        engine::SceneObject& object = engine::SceneObject::Create("Video");
        object.SetActive(false);
        auto& button = object.AddComponent<Button>();
        button.videoID = row;
        button.AddVideoPlayCallBack([&, this](bool seen) { paid.emplace_back(&button, seen); });
        object.SetActive(true);
        Run(0.1);
        return button;
    }
    using SdkStage::Answer;
    void Answer(TestAds::VideoAnswer answer)
    {
        Phone::Find()->GetObject().GetComponent<TestAds>()->AnswerVideos(answer);
        Run(0);
    }
    static void Click(UIVideoBtn& button) { button.OnPointerClick({}); }
    /// The names of the new events, and the steps that the platform counts.
    std::vector<std::string> TakeSteps()
    {
        std::vector<std::string> steps;
        for (const std::string& report : TakeReports()) {
            const std::string event = report.substr(report.find(' ') + 1);
            if (report.starts_with("trackVideoStatic") || event.starts_with("video_"))
                steps.push_back(event.substr(0, event.find(' ')));
        }
        return steps;
    }
    std::vector<std::pair<const void*, bool>> paid;
    std::vector<bool> ended;
    core::MessageListeners listeners;
};

TEST_F(AdsTest, EachStepFromTheOfferToTheRewardIsReported)
{
    Answer(Answer::seen);
    UIVideoBtn& button = AddButton(kMultiple);
    RunFor(1.5);
    EXPECT_THAT(TakeSteps(), ElementsAre("video_show", "1", "2"));
    Click(button);
    RunFor(2);
    EXPECT_THAT(TakeSteps(), ElementsAre("3", "video_click", "video_play", "video_success", "1", "2"));
    RunFor(3);
    Answer(Answer::closed);
    Click(button);
    RunFor(2);
    EXPECT_THAT(TakeSteps(), ElementsAre("3", "video_click", "video_play", "video_fail", "1", "2"));
    EXPECT_THAT(paid, ElementsAre(std::pair(&button, true), std::pair(&button, false)));
    EXPECT_THAT(ended, ElementsAre(true, false));
    EXPECT_FALSE(core::GlobalData::IsLookVideo) << "else no pause would count any more";
}

TEST_F(AdsTest, AVideoPaysThoughTheButtonsRowIsGone)
{
    Answer(Answer::seen);
    UIVideoBtn& button = AddButton(kMultiple);
    Click(button);
    button.ResetVideoBtnData(kMissing);
    RunFor(1);
    EXPECT_THAT(ended, ElementsAre(true));
}

TEST_F(AdsTest, OnlyTheButtonThatBeganTheVideoPays)
{
    Answer(Answer::seen);
    UIVideoBtn &first = AddButton(kMultiple), &second = AddButton(kSingle);
    auto& model = AddButton<ModelVideoBtn>(kSingle);
    Click(first);
    Click(first);
    Click(second);
    model.ClickVideoBtn();
    RunFor(1);
    Phone::Tell("afterVideo", R"({"videoFlag":"0","result":"0"})");
    RunFor(1);
    EXPECT_THAT(paid, ElementsAre(std::pair<const void*, bool>(&first, true))) << "once, though it was answered twice";
}

TEST_F(AdsTest, WhoeverClosesTheWindowAtOnceSeesNoVideo)
{
    Answer(Answer::seen);
    UIVideoBtn& button = AddButton(kMultiple);
    Click(button);
    button.GetObject().Destroy();
    RunFor(1);
    EXPECT_TRUE(ended.empty());
}

TEST_F(AdsTest, WithoutAVideoATapPaysNothingUntilThereIsOneAgain)
{
    VorqSDKManager::CloseAdsTips = true;
    UIVideoBtn& button = AddButton(kMultiple);
    std::vector<bool> begun;
    button.AddVideoBtnEvent([&](bool begins) { begun.push_back(begins); });
    for (const auto answer : {Answer::none, Answer::seen}) {
        Answer(answer);
        Click(button);
        RunFor(1.5);
    }
    EXPECT_THAT(begun, ElementsAre(false, true));
    EXPECT_EQ(paid.size(), 1u);
}

TEST_F(AdsTest, ButtonsHideWithoutARowOrWithoutWhatTheyWaitFor)
{
    EXPECT_FALSE(AddButton(kMissing).GetObject().ActiveSelf());
    UIVideoBtn& conditional = AddButton(kConditional);
    EXPECT_FALSE(conditional.GetObject().ActiveSelf());
    Answer(Answer::none);
    EXPECT_FALSE(conditional.CheckCanShowVideo());
    Answer(Answer::ask);
    EXPECT_TRUE(conditional.CheckCanShowVideo());
    EXPECT_TRUE(conditional.GetObject().ActiveSelf());
}

TEST_F(AdsTest, ForPicturesTheButtonsCanBeTakenAway)
{
    engine::Actions actions;
    AddSdkActions(actions);
    UIVideoBtn& button = AddButton(kMultiple);
    for (const bool isTestVersion : {false, true}) {
        SDKToolManager::I().IsDebugVer = isTestVersion;
        actions.Run("video hide");
        Run(0);
        EXPECT_EQ(button.GetObject().ActiveSelf(), !isTestVersion);
        EXPECT_EQ(AddButton(kMultiple).GetObject().ActiveSelf(), !isTestVersion);
    }
    UIVideoBtn &late = AddButton(kMultiple), &conditional = AddButton(kConditional), &unoffered = AddButton(kMissing);
    actions.Run("video ask");
    Run(0.1);
    EXPECT_TRUE(button.GetObject().ActiveSelf());
    EXPECT_TRUE(late.GetObject().ActiveSelf());
    EXPECT_FALSE(conditional.GetObject().ActiveSelf());
    EXPECT_FALSE(unoffered.GetObject().ActiveSelf());
}

TEST_F(AdsTest, OnAnotherScreenAnAdvertisementInsideAWindowIsShownAgainAsItWas)
{
    constexpr int kScene = 5;
    std::vector<int> scenes;
    Phone::Find()->Add("showAdsStatic", [&](Phone::Arguments ad) { return scenes.push_back(ad[0].ToInt()), 7; });
    AdsManager::I().ShowInformationFlowNew(engine::SceneObject::Create("Ad").AddComponent<engine::RectTransform>(),
                                           kScene);
    Phone::Tell("notifyScreenSizeChanged", "");
    RunFor(0.5);
    EXPECT_THAT(scenes, ElementsAre(kScene, kScene));
}

TEST_F(AdsTest, WhoHasPaidSeesNoInterstitials)
{
    AdsManager& ads = AdsManager::I();
    int counted = 0;
    listeners.Add(core::GlobalEventType::ShowInterst, [&] { ++counted; });
    EXPECT_TRUE(ads.IsCanShowInters());
    ads.SetFirstInterstTimes(1000);
    EXPECT_FALSE(ads.IsCanShowInters());
    ads.SetFirstInterstTimes(0);
    AdsManager::SetRemoveAds_M();
    Answer("getRemoveAdsState", "0");
    EXPECT_FALSE(ads.IsCanShowTimerInters()) << "the game knows it too";
    AdsManager::SetRestoreAdsStatic_Override();
    EXPECT_TRUE(ads.IsCanShowInters());
    EXPECT_EQ(counted, 2);
}

}  // namespace
}  // namespace sdk
