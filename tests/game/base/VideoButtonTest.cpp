#include "engine/scene/World.h"
#include "game/base/ExtensionMethod.h"
#include "sdk/phone/Phone.h"
#include "ui/UIStage.h"

namespace game {
namespace {

class VideoButtonTest : public ui::UIStage {
protected:
    VideoButtonTest() { sdk::Phone::Open({}); }
};

TEST_F(VideoButtonTest, AButtonThatWasPlainAsksForTheVideoAgain)
{
    engine::SceneObject& object = AddRect(*engine::World::Get().FindWithTag("GFUICanvas"), "Double").GetObject();
    object.AddComponent<engine::Image>();
    auto& button = object.AddComponent<sdk::UIVideoBtn>();
    std::vector<bool> answers;
    const engine::Callback<void(bool)> reward([&](bool seen) { answers.push_back(seen); });
    const auto click = [&] { Click({540, 960}); };

    ExtensionMethod::SetUIVideoBtnCallback(button, reward, true);
    click();
    ExtensionMethod::SetUIVideoBtnCallback(button, reward, false);
    click();
    core::GlobalData::SetJumpVideo(true);
    click();
    core::GlobalData::SetJumpVideo(false);
    ExtensionMethod::SetUIVideoBtnCallback(button, reward, true);
    click();
    EXPECT_THAT(answers, testing::ElementsAre(true, false, true, true));
}

}  // namespace
}  // namespace game
