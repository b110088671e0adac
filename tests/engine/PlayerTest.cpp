/*
 * Feeds a player single frames with made-up notices and input events, and checks what components
 * and the input state show after each. Each test makes its own player, and the order of the frames
 * is what is being tested.
 */
#include "engine/Player.h"

#include <gmock/gmock.h>

namespace engine {
namespace {

using testing::ElementsAre;

// Shared by all witnesses, so a test has to clear it before it starts.
std::vector<std::string> notices;

struct Witness : Component {
    void OnFocus(bool on) override { notices.push_back(on ? "focus" : "no focus"); }
    void OnPause(bool on) override { notices.push_back(on ? "pause" : "no pause"); }
    void OnQuit() override { notices.push_back("quit"); }
};

TEST(Player, NoticesComeInOrderAndOnlyWhenSomethingChanges)
{
    notices.clear();
    Player player;
    SceneObject::Create("witness").AddComponent<Witness>();
    player.Frame({.notices = {Notice::FocusLost, Notice::Minimised, Notice::Restored, Notice::FocusGained}});
    Player::Quit();
    // Quit only asks for the end; this frame delivers the notice.
    player.Frame({});
    EXPECT_THAT(notices, ElementsAre("no focus", "pause", "no pause", "focus", "quit"));
    EXPECT_TRUE(player.HasQuit());
}

TEST(Input, TheHeldLeftButtonIsATouchAndAClickWithinOneFrameIsSeenWhole)
{
    Player player;
    using Kind = InputEvent::Kind;
    player.Frame(
        {.events = {{.kind = Kind::MouseDown, .position = {10, 20}}, {.kind = Kind::MouseUp, .position = {10, 20}}}});
    ASSERT_EQ(Input::Touches().size(), 1u);
    EXPECT_EQ(Input::Touches()[0].phase, TouchPhase::Began);
    EXPECT_TRUE(Input::ButtonDown(0));
    // Press and release came in one frame, but the touch still begins in the first, ends in this
    // one and is gone in the third.
    player.Frame({});
    EXPECT_EQ(Input::Touches()[0].phase, TouchPhase::Ended);
    EXPECT_TRUE(Input::ButtonUp(0));
    player.Frame({});
    EXPECT_TRUE(Input::Touches().empty());
    EXPECT_FALSE(Input::ButtonUp(0));
}

}  // namespace
}  // namespace engine
