#include "core/messages/GlobalEventType.h"
#include "core/messages/MessageListeners.h"
#include "sdk/IVorqVideoBtn.h"
#include "sdk/SDKToolManager.h"
#include "sdk/SdkStage.h"

namespace sdk {
namespace {

using testing::ElementsAre;
using Kind = engine::InputEvent::Kind;

class HostTest : public SdkStage {
protected:
    void Tap(float y, double seconds = 0.05)
    {
        Run(seconds, {{.kind = Kind::MouseDown, .position = {500, y}}});
        Run(seconds, {{.kind = Kind::MouseUp, .position = {500, y}}});
    }
    engine::Button& AddButton() { return engine::SceneObject::Create("Button").AddComponent<engine::Button>(); }
};

TEST_F(HostTest, FiveTapsAtAnEdgeCallTheTestersConsole)
{
    std::vector<int> heard;
    core::MessageListeners listeners;
    listeners.Add(core::GlobalEventType::AppChangeTestMode, [&](int mode) { heard.push_back(mode); });
    RunFor(2);
    for (const float y : {50, 1900, 50, 1900, 100}) Tap(y);
    EXPECT_THAT(heard, ElementsAre(1));
    RunFor(2);
    for (const float y : {50, 50, 50, 50, 900, 50}) Tap(y);
    EXPECT_EQ(heard.size(), 1u) << "one in the middle";
    RunFor(2);
    for (int i = 0; i < 5; ++i) Tap(50, 0.3);
    EXPECT_EQ(heard.size(), 1u) << "too slow";
}

TEST_F(HostTest, ButtonsShowWhatIsOpenAndDoIt)
{
    int shown = 0;
    engine::JavaBridge::Get().Define("com.common.game.GameActHelper").Method("gotoPrivacyPolicyStatic", [&] {
        ++shown;
    });
    Answer("isShowPolicy", "false");
    engine::Button& button = AddButton();
    SDKExtension::BindFunctionBtn(SDKOpenFunction::ShowPolicy, button);
    EXPECT_FALSE(button.GetObject().ActiveSelf());
    Answer("isShowPolicy", "true");
    EXPECT_FALSE(SDKExtension::IsOpen(SDKOpenFunction::ShowPolicy)) << "asked once";
    EXPECT_TRUE(SDKExtension::IsOpen(SDKOpenFunction::ShowPolicy, true));
    button.onClick();
    EXPECT_EQ(shown, 1) << "hidden buttons do it too, once they show";
}

class VideoButton : public engine::Button, public IVorqVideoBtn {
public:
    static void Describe(engine::TypeBuilder<VideoButton>& type)
    {
        type.Name("Test.VideoButton").Base<engine::Button>();
    }
    void SetButtonState(BtnState now) override { state = now; }
    void VideoBtnShow(bool) override {}
    BtnState state = BtnState::Hide;
};

TEST_F(HostTest, VideoButtonsHearWhetherOneIsReady)
{
    for (const char* method : {"isShowVideoStatic", "isVideoReadyStatic"}) Answer(method, "false");
    auto& button = engine::SceneObject::Create("Video").AddComponent<VideoButton>();
    SDKExtension::BindFunctionBtn(SDKOpenFunction::AdsVideo, button);
    VorqSDKManager& host = VorqSDKManager::Instance();
    host.ChangeVideoBtnState(true);
    EXPECT_EQ(button.state, BtnState::Hide);
    EXPECT_FALSE(SDKExtension::IsOpen(SDKOpenFunction::VideoIsReady));
    Answer("isShowVideoStatic", "true");
    SDKExtension::IsOpen(SDKOpenFunction::AdsVideo, true);
    host.ChangeVideoBtnState(true);
    EXPECT_EQ(button.state, BtnState::Active);
    EXPECT_TRUE(SDKExtension::IsOpen(SDKOpenFunction::VideoIsReady));
    host.ChangeVideoBtnState(false);
    EXPECT_EQ(button.state, BtnState::ActiveNotClick);
}

TEST_F(HostTest, ThePlatformStartsAGame)
{
    std::vector<std::string> games;
    Phone::Tell("showTelvoGame", "{}");
    Run(0);
    VorqSDKManager::Instance().AdddStartGameAction([&](const std::string& game) { games.push_back(game); });
    Phone::Tell("showTelvoGame", R"({"gameName":"cats"})");
    Phone::Tell("showTelvoGame", "{}");
    Run(0);
    EXPECT_THAT(games, ElementsAre("cats", ""));
}

TEST_F(HostTest, TheBackKeyAsksUnlessTheGameWantsItself)
{
    std::vector<std::string> codes;
    VorqSDKManager& host = VorqSDKManager::Instance();
    host.BackPressed.Add([&](const std::string& code) { codes.push_back(code); });
    Phone::Tell("onBackPressedCallback", R"({"code":3})");
    Phone::Tell("onBackPressedCallback", "{}");
    Run(0);
    EXPECT_THAT(codes, ElementsAre("3"));

    host.IsIgnoreBackKey = true;
    Run(0.1, {{.kind = Kind::KeyDown, .key = engine::Key::Escape}});
    Run(0.1, {{.kind = Kind::KeyUp, .key = engine::Key::Escape}});
    EXPECT_FALSE(saves.player.HasQuit());
    host.IsIgnoreBackKey = false;
    Run(0.1, {{.kind = Kind::KeyDown, .key = engine::Key::Escape}});
    EXPECT_TRUE(saves.player.HasQuit()) << "without windows nothing can be asked";
}

}  // namespace
}  // namespace sdk
