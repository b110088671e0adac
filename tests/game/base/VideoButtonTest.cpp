/*
 * Checks that one button can switch between giving its reward at once and asking for a video
 * first. The test advertisements are told how the next video ends, the button is clicked, and the
 * answers it reports are collected in order. The phone must be open before the SDK starts.
 */
#include "engine/scene/World.h"
#include "game/base/ExtensionMethod.h"
#include "sdk/SdkTypes.h"
#include "sdk/VorqSDKManager.h"
#include "sdk/phone/Phone.h"
#include "sdk/phone/TestAds.h"
#include "ui/UIStage.h"

namespace game {
namespace {

class VideoButtonTest : public ui::UIStage {
protected:
    VideoButtonTest()
    {
        sdk::RegisterSdkTypes();
        sdk::Phone::Open({});
        sdk::VorqSDKManager::InitSDK();
        sdk::VideoBtnManager::Table rows;
        rows.Add(0, {.showType = sdk::BtnShowType::MultipleShow});
        sdk::VideoBtnManager::SetVideoBtnData(rows);
    }
};

TEST_F(VideoButtonTest, AButtonThatWasPlainAsksForTheVideoAgain)
{
    using Answer = sdk::TestAds::VideoAnswer;
    engine::SceneObject& object = AddRect(*engine::World::Get().FindWithTag("GFUICanvas"), "Double").GetObject();
    object.AddComponent<engine::Image>();
    auto& button = object.AddComponent<sdk::UIVideoBtn>();
    std::vector<bool> answers;
    const engine::Callback<void(bool)> reward([&](bool seen) { answers.push_back(seen); });
    const auto click = [&](Answer answer) {
        // The answer is set before the click, since the video started by the click ends with it.
        sdk::Phone::Find()->GetObject().GetComponent<sdk::TestAds>()->AnswerVideos(answer);
        Frames(400);
        Click({540, 960});
        Frames(20);
    };

    // True as the last argument makes the button plain: it rewards even though a video would have
    // been closed early.
    ExtensionMethod::SetUIVideoBtnCallback(button, reward, true);
    click(Answer::closed);
    ExtensionMethod::SetUIVideoBtnCallback(button, reward, false);
    click(Answer::closed);
    click(Answer::seen);
    ExtensionMethod::SetUIVideoBtnCallback(button, reward, true);
    click(Answer::closed);
    // In order: plain gives true, a closed video false, a video seen to its end true, plain again
    // true. Exactly four answers to four clicks also show that setting a callback replaces the
    // former one and doesn't add to it.
    EXPECT_THAT(answers, testing::ElementsAre(true, false, true, true));
}

}  // namespace
}  // namespace game
