/*
 * Checks how an overlay shares input with the game. It is offered an event first, and what Take
 * accepts is hidden from the game's Input but still seen in Device(). Whoever got a press also
 * gets its moves and release, wherever the pointer is by then.
 */
#include "engine/device/Overlay.h"

#include <gmock/gmock.h>

#include "engine/Player.h"

namespace engine {
namespace {

using Kind = InputEvent::Kind;
using testing::ElementsAre;

/// Keeps what is pressed in the right half of the picture, and the key A.
struct RightHalf : Overlay {
    bool Take(const InputEvent& event) override
    {
        heard.push_back(event.kind);
        // A press at 600 is kept and one at 100 goes on to the game; the tests send keys at x = 0,
        // so for them only the key decides.
        return event.position.x > 500 || event.key == Key::A;
    }
    void Advance() override { ++frames; }
    void Draw() override {}
    std::vector<Kind> heard;
    int frames = 0;
};

class OverlayTest : public testing::Test {
protected:
    void Send(Kind kind, float x, Key key = Key::None)
    {
        player.Frame({.events = {{.kind = kind, .key = key, .position = {x, 10}}}});
    }
    Player player;
    // Constructing it is all that connects it to the input. Declared after player, it is destroyed
    // first.
    RightHalf overlay;
};

TEST_F(OverlayTest, WhoGotAPressAlsoGetsItsMovesAndItsRelease)
{
    Send(Kind::MouseDown, 600);
    EXPECT_FALSE(Input::ButtonHeld(0));
    EXPECT_TRUE(Input::Get().Device().buttonsHeld[0]);
    Send(Kind::MouseMove, 700);
    Send(Kind::MouseUp, 700);
    EXPECT_THAT(overlay.heard, ElementsAre(Kind::MouseDown, Kind::MouseMove, Kind::MouseUp));
    EXPECT_FALSE(Input::ButtonUp(0));

    Send(Kind::MouseDown, 100);
    Send(Kind::MouseMove, 700);
    EXPECT_EQ(Input::PointerPosition(), glm::vec2(700, 10));
    Send(Kind::MouseUp, 700);
    EXPECT_TRUE(Input::ButtonUp(0));
    // Three events of the first press and one of the second make 4.
    EXPECT_EQ(overlay.heard.size(), 4u) << "of its own press it heard only the first";

    Send(Kind::KeyDown, 0, Key::A);
    EXPECT_FALSE(Input::KeyHeld(Key::A));
    Send(Kind::KeyDown, 0, Key::B);
    EXPECT_TRUE(Input::KeyHeld(Key::B));
    EXPECT_EQ(overlay.frames, 8);
}

TEST_F(OverlayTest, HearsWhatScriptsPostAndAClickWithinOneFrameInTwo)
{
    Input::Get().Post({.kind = Kind::MouseDown, .position = {600, 10}});
    Input::Get().Post({.kind = Kind::MouseUp, .position = {600, 10}});
    player.Frame({});
    // The release waits for the next frame, or the click would begin and end within one.
    EXPECT_THAT(overlay.heard, ElementsAre(Kind::MouseDown));
    player.Frame({});
    EXPECT_THAT(overlay.heard, ElementsAre(Kind::MouseDown, Kind::MouseUp));
}

}  // namespace
}  // namespace engine
