/*
 * Lays questions, notices and covers over a button that fills the window layer, and counts the
 * taps that get through to it. While something covers the screen, taps must stay at 0; once it is
 * gone, the next click must raise it to 1. Shown and ClickOn look below the UIStory layer, where
 * questions and notices appear as long as there are layers. The last test uses the canvas alone
 * and checks how far a rectangle keeps away from a notch.
 */
#include "core/settings/AppSetting.h"
#include "engine/base/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/PackedLook.h"
#include "ui/windows/AdaptiveBangs.h"
#include "ui/windows/ConfirmTips.h"
#include "ui/windows/TransitionAnima.h"

namespace ui {
namespace {

using testing::ElementsAre;

class CoversTest : public UIStage {
protected:
    CoversTest()
    {
        engine::RectTransform& ground = AddRect(UIModule::I()._GetUINode("UIWindow"), "ground");
        ground.Fill();
        ground.GetObject().AddComponent<engine::Image>();
        ground.GetObject().AddComponent<engine::Button>().onClick.Add([this] { ++taps; });
    }
    // Gives null for an object that is missing and also for one that is switched off, itself or
    // through a parent.
    static engine::SceneObject* Shown(const std::string& path)
    {
        engine::SceneObject* object = UIModule::I()._GetUINode("UIStory").Find(path);
        return object && object->ActiveInHierarchy() ? object : nullptr;
    }
    // A failed assertion leaves only this function, so the click is skipped but the calling test
    // goes on.
    void ClickOn(const std::string& path)
    {
        ASSERT_TRUE(Shown(path)) << path;
        Click(Shown(path)->transform.Position());
    }

    int taps = 0;
};

TEST_F(CoversTest, AQuestionIsAnsweredOnceAndMayAskTheNext)
{
    const PackedLook look;
    std::vector<std::string> answers;
    // The next question replaces this one before a frame has passed, so "old" must not turn up
    // among the answers.
    ConfirmTips::ShowConfirm("old", [&] { answers.push_back("old"); }, {});
    ConfirmTips::ShowConfirm("Sell it?",
                             [&] {
                                 answers.push_back("yes");
                                 // Asked from inside the first answer, so closing the first
                                 // question must not take the second one with it.
                                 ConfirmTips::ShowConfirm("Really?", ConfirmTips::Action(),
                                                          [&] { answers.push_back("no"); });
                             },
                             {});
    Frames(2);
    EXPECT_FALSE(Shown("ConfirmUI/Panel/btnReconnect"));
    // This must neither answer the question nor reach the ground; taps is still expected to be 0
    // further down.
    Click({5, 5});  // beside the question
    ClickOn("ConfirmUI/Panel/btnTrue");
    ASSERT_TRUE(Shown("ConfirmUI"));
    EXPECT_EQ(Shown("ConfirmUI/Panel/content")->GetComponent<engine::Label>()->Text(), "Really?");
    ClickOn("ConfirmUI/Panel/btnFalse");
    EXPECT_FALSE(Shown("ConfirmUI"));
    EXPECT_THAT(answers, ElementsAre("yes", "no"));

    ConfirmTips::ShowConfirm("Offline", ConfirmTips::TextKey::Login_Reconnect, [&] { answers.push_back("again"); });
    Frames(2);
    EXPECT_FALSE(Shown("ConfirmUI/Panel/btnTrue"));
    ConfirmTips::CloseConfirm();
    EXPECT_FALSE(Shown("ConfirmUI"));
    EXPECT_EQ(taps, 0);
    Click({5, 5});
    EXPECT_EQ(taps, 1);
}

TEST_F(CoversTest, ANoticeNeedsNoLayersAndMovesToItsOwnOnceThereAreAny)
{
    const PackedLook look;
    UIModule& windows = UIModule::I();
    // Without UIRoot there are no layers, and the notice has to hang directly on the canvas. The
    // value is kept for the second half of the test.
    const auto layers = std::exchange(windows.UIRoot, nullptr);
    int read = 0;
    ConfirmTips::ShowNotice("Part of the game is missing", [&] { ++read; });
    Frames(2);
    ASSERT_TRUE(windows.canvas->Find("ConfirmUI"));
    Click(windows.canvas->Find("ConfirmUI/Panel/btnReconnect")->transform.Position());
    EXPECT_EQ(read, 1);
    windows.UIRoot = layers;
    ConfirmTips::ShowNotice("All is well", {});
    Frames(2);
    // ClickOn searches below UIStory, so it succeeds only if the notice has moved there from the
    // canvas.
    ClickOn("ConfirmUI/Panel/btnReconnect");
    EXPECT_FALSE(Shown("ConfirmUI"));
}

TEST_F(CoversTest, WaitingTakesEveryTap)
{
    const PackedLook look;
    // Closing what was never shown must not count against the ShowLoadingUI that follows.
    ConfirmTips::CloseLoadingUI();
    ConfirmTips::ShowLoadingUI();
    Frames(2);
    // Two opposite corners and the middle, so the cover has to reach across the whole screen.
    for (const glm::vec2 at : {glm::vec2(5, 5), glm::vec2(540, 960), glm::vec2(1075, 1915)}) Click(at);
    EXPECT_EQ(taps, 0);
    ConfirmTips::CloseLoadingUI();
    Click({5, 5});
    EXPECT_EQ(taps, 1);
}

TEST_F(CoversTest, TheBlackCoverMovesDuringAPauseAndAlwaysCallsBack)
{
    // Scaled time stands still at 0, so the cover can only arrive if it moves by unscaled time.
    engine::Clock::SetTimeScale(0);
    std::vector<std::string> calls;
    const auto note = [&](const char* call) { return [&calls, call] { calls.emplace_back(call); }; };
    TransitionAnima& cover = TransitionAnima::I();
    cover.Hide(note("covered"));
    // This call does not wait for the move that is under way: its callback comes before that of
    // the first call.
    cover.Hide(note("covered already"));
    RunFor(0.6f);
    Click({540, 960});
    EXPECT_EQ(taps, 0);
    EXPECT_THAT(calls, ElementsAre("covered already", "covered"));

    calls.clear();
    cover.Show(note("open"));
    RunFor(0.2f);
    // The opening is cut short after 0.2 and this covering at once by the next Show. Moves that
    // were cut short still call back, in the order in which they were asked for.
    cover.Hide(note("covered"));  // before it was open
    cover.Show(note("open again"));
    RunFor(0.6f);
    EXPECT_THAT(calls, ElementsAre("open", "covered", "open again"));
    Click({540, 960});
    EXPECT_EQ(taps, 1);
    engine::Clock::SetTimeScale(1);
}

TEST_F(CoversTest, LongScreensKeepClearOfTheNotch)
{
    core::AppSetting::IsPortrait = true;
    // 2340 / 1080 is about 2.17 and counts as a screen with a notch; 1920 / 1080 is about 1.78 and
    // does not.
    for (const auto& [height, notch] : {std::pair(2340, 85.0f), std::pair(1920, 0.0f)}) {
        player.Frame({.screen = {1080, height}});
        engine::RectTransform& rect = AddRect(*UIModule::I().canvas, "head");
        rect.Fill();
        auto& bangs = rect.GetObject().AddComponent<AdaptiveBangs>();
        bangs.IsNeedAdaptiveBangs = true;
        player.Frame({.screen = {1080, height}});
        // Only the upper edge moves: an OffsetMax of -85 pulls it down by 85. Without a notch this
        // compares with -0, which equals 0.
        EXPECT_EQ(rect.OffsetMax().y, -notch);
        EXPECT_EQ(rect.OffsetMin().y, 0);
        EXPECT_EQ(core::AppSetting::IsBangs, notch > 0);
    }
    core::AppSetting::IsPortrait = false;
}

}  // namespace
}  // namespace ui
