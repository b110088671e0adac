/*
 * Drives the console's widgets with simulated pointer and key events and checks what was drawn,
 * where it lies and what the pages recorded. Show registers one draw function as a page and opens
 * it; tests then send input through Click, Press, MoveTo, Release or events given to Frames, and
 * look widgets up by their text. Draw functions run again on later passes and hold the test's
 * locals by reference, so a changed local shows up only after more frames have run.
 */
#include <imgui.h>

#include "console/ConsoleStage.h"

namespace console {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::Not;

class GuiTest : public ConsoleStage {
protected:
    /// The console with this page alone to be seen.
    void Show(std::function<void()> draw)
    {
        DebuggerSystem& host = Open();
        // The page must be registered before it can be opened by name. The two frames at the end
        // draw it, so that a test can look up its widgets at once.
        host.RegisterDebuggerWindow("Test", std::make_shared<TestPage>(std::move(draw)));
        EXPECT_TRUE(host.Open("Test"));
        Frames(2);
    }
};

TEST_F(GuiTest, ATapPressesAndADragScrolls)
{
    std::vector<int> pressed;
    Show([&] {
        for (int i = 0; i < 100; ++i)
            if (Gui::Button("Button " + std::to_string(i))) pressed.push_back(i);
    });
    Click("Button 3");
    EXPECT_THAT(pressed, ElementsAre(3));
    Click("Button 90");
    EXPECT_THAT(pressed, ElementsAre(3, 90)) << "it was scrolled there";

    const float before = TheGui().Find("Button 90")->place.y;
    const glm::vec2 at = TheGui().Find("Button 90")->place.Middle();
    Press(at);
    // Ten moves of 20 add up to the 200 at which the pointer is released, so the button should end
    // 200 lower, give or take 15.
    for (int step = 1; step <= 10; ++step) MoveTo(at + glm::vec2(0, 20 * step));
    Release(at + glm::vec2(0, 200));
    Frames();
    EXPECT_NEAR(TheGui().Find("Button 90")->place.y, before + 200, 15);
    EXPECT_THAT(pressed, ElementsAre(3, 90)) << "a drag is no tap";

    const float after = TheGui().Find("Button 90")->place.y;
    MoveTo(at);
    Frames();
    EXPECT_EQ(TheGui().Find("Button 90")->place.y, after) << "a pointer that holds nothing moves nothing";
}

TEST_F(GuiTest, TapsWithinOneSlowFrameAllCount)
{
    std::vector<std::string> pressed;
    Show([&] {
        for (const char* each : {"first", "second"})
            if (Gui::Button(each)) pressed.push_back(each);
    });
    std::vector<engine::InputEvent> events;
    for (const char* each : {"first", "second", "second"}) {
        // Events carry positions in the picture, so the widget's place is converted first; Press
        // and MoveTo take it unconverted.
        const glm::vec2 at = TheGui().ToPicture(TheGui().Find(each)->place.Middle());
        for (const Kind kind : {Kind::MouseMove, Kind::MouseDown, Kind::MouseUp})
            events.push_back({.kind = kind, .position = at});
    }
    // Nine events go in as one batch, three for each tap. The repeated "second" shows that equal
    // taps aren't merged into one.
    Frames(10, events);
    EXPECT_THAT(pressed, ElementsAre("first", "second", "second"));
}

TEST_F(GuiTest, ASlowDragScrollsAsFarAsTheFingerInALargeConsoleToo)
{
    Show([] {
        for (int i = 0; i < 100; ++i) Gui::Button("Button " + std::to_string(i));
    });
    DebuggerSystem::I()->WindowScale = 4;
    Frames(2);
    const auto placeOf = [] { return TheGui().Find("Button 50")->place.y; };
    const float before = placeOf();
    const glm::vec2 at{40, 200};
    Press(at);
    // A hundred moves of half a unit make 50. If the fraction of each step were lost, the page
    // would lag behind the finger.
    for (int step = 1; step <= 100; ++step) MoveTo(at - glm::vec2(0, step * 0.5f));
    Release(at - glm::vec2(0, 50));
    EXPECT_NEAR(placeOf(), before - 50, 10);
}

TEST_F(GuiTest, APageThatThrowsCostsItsOwnPassAndOneLine)
{
    bool isBroken = true;
    Show([&] {
        const auto box = Gui::Box();
        const auto row = Gui::Row({0, 0});
        Gui::Label("left");
        // Thrown while box and row are alive, so unwinding destroys row, then box. The label drawn
        // before it is still expected among the texts.
        if (isBroken) throw std::runtime_error("no right");
        Gui::Label("right");
    });
    Frames(5);
    // The page fails again on each pass, yet only one error may be logged for the five frames.
    EXPECT_EQ(log.TakeErrors().size(), 1u);
    EXPECT_THAT(Texts(), Contains("left"));
    isBroken = false;
    Frames();
    EXPECT_THAT(Texts(), Contains("right"));
}

TEST_F(GuiTest, WhatIsTypedIntoAFieldReachesNobodyElse)
{
    std::string text;
    Show([&] { Gui::TextField(text, "amount"); });
    Click("amount");
    Frames(1, {{.kind = Kind::KeyDown, .key = engine::Key::G}, {.kind = Kind::Text, .text = "g"}});
    EXPECT_FALSE(engine::Input::KeyDown(engine::Key::G));
    // Lets the key go, so that pressing G again below is a new press.
    Frames(1, {{.kind = Kind::KeyUp, .key = engine::Key::G}});
    EXPECT_EQ(text, "g");
    Frames(3, {{.kind = Kind::KeyDown, .key = engine::Key::Backspace},
               {.kind = Kind::KeyUp, .key = engine::Key::Backspace}});
    EXPECT_EQ(text, "") << "a key that was quicker than the frame";

    // With the full window closed the field no longer takes the keys, and the same press must
    // reach the game.
    DebuggerSystem::I()->ShowFullWindow = false;
    Frames(2);
    Frames(1, {{.kind = Kind::KeyDown, .key = engine::Key::G}});
    EXPECT_TRUE(engine::Input::KeyDown(engine::Key::G));
}

TEST_F(GuiTest, EverySignThatIsTypedCanBeRead)
{
    std::string text;
    Show([&] { Gui::TextField(text, "amount"); });
    Click("amount");
    Frames(2, {{.kind = Kind::Text, .text = "日あ"}});
    EXPECT_EQ(text, "日あ");
    // These are the code points of the two signs typed above. ImGui answers for whole blocks of
    // code points, so false means that glyphs of that block were loaded.
    for (const ImWchar sign : {0x65E5, 0x3042})
        EXPECT_FALSE(ImGui::GetIO().Fonts->Fonts[0]->IsGlyphRangeUnused(sign, sign));
}

TEST_F(GuiTest, AFieldIsEquallyHighInALargeConsole)
{
    std::string text;
    Show([&] { Gui::TextField(text, "amount"); });
    const float height = TheGui().Find("amount")->place.height;
    DebuggerSystem::I()->WindowScale *= 2;
    Frames(2);
    EXPECT_NEAR(TheGui().Find("amount")->place.height, height, 1);
}

TEST_F(GuiTest, ALineThatIsTooLongIsCutWhereItsPlaceEnds)
{
    std::string text;
    Show([&] { Gui::Toggle(text, false); });
    const auto corners = [&](const char* shown) {
        text = shown + std::string(300, 'x');
        Frames(2);
        return ImGui::GetDrawData()->TotalVtxCount;
    };
    const int whole = corners("");
    // ImGui draws a visible glyph with four corners, so 8 allows for two glyphs. A break after "a"
    // would drop the whole run of x and far more corners.
    EXPECT_NEAR(corners("a "), whole, 8) << "not after its first word";
}

TEST_F(GuiTest, TextsOfAnyLengthCanBeScrolledThrough)
{
    Show([] {
        Gui::Label(std::string(100000, 'x'));
        Gui::Button("below");
    });
    const int above = ImGui::GetDrawData()->TotalVtxCount;
    EXPECT_GT(above, 4000);
    TheGui().Reveal("below");
    Frames(2);
    // Drawn in full, the label would need about 400,000 corners. A similar count at both ends
    // shows that only the part in view is drawn.
    EXPECT_NEAR(ImGui::GetDrawData()->TotalVtxCount, above, 1000);

    DebuggerSystem::I()->WindowScale = 0.5f;
    screen = {2400, 2400};
    DebuggerSystem::I()->WindowRect = {0, 0, 4800, 4800};
    Frames(2);
    // 65,536 corners are what 16-bit indices can address. The total covers the lists together, so
    // a total below it keeps each list below it too.
    EXPECT_LT(ImGui::GetDrawData()->TotalVtxCount, 1 << 16) << "what one list holds";
}

TEST_F(GuiTest, TheGameFeelsWhatHappensBesideTheWindow)
{
    DebuggerSystem& host = Open();
    const glm::vec2 strip = {host.IconRect.x + 50, host.IconRect.y + 10};
    Press(strip);
    EXPECT_FALSE(engine::Input::ButtonHeld(0));
    const GuiRect before = host.IconRect;
    MoveTo(strip + glm::vec2(120, 300));
    EXPECT_EQ(host.IconRect.Middle(), before.Middle() + glm::vec2(120, 300));
    // Far outside the picture: x stops at 0 and y at 930 or less, so the strip can still be
    // grasped.
    MoveTo({-500, 5000});
    EXPECT_EQ(host.IconRect.x, 0) << "its strip stays in the picture";
    EXPECT_LE(host.IconRect.y, 960 - 30);
    Release({-500, 5000});
    // The game wasn't told of the press, so it mustn't see the release either.
    EXPECT_FALSE(engine::Input::ButtonUp(0));
    Press({300, 100});
    EXPECT_TRUE(engine::Input::ButtonHeld(0));
}

}  // namespace
}  // namespace console
