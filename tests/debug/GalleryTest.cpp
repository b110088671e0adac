/*
 * Runs the gallery over a live game and checks it in two ways: by pressing its controls at three
 * screen shapes, and by laying out its texts again in each language to see whether they fit.
 * OpenGallery must come first, because the other steps go through the window it stores. TurnTo
 * then brings up a page, AccessTo decides from a hit test whether a control can be reached, and
 * FaultOf judges a single label. The language belongs to a module shared beyond one test, so the
 * fixture puts it back when it goes.
 */
#include "debug/gallery/GalleryUI.h"

#include "debug/ScriptedFingers.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Mask.h"
#include "engine/ui/text/Typesetter.h"
#include "game/shop/ShopStage.h"
#include "game/windows/boot/LoadingUI.h"
#include "game/windows/hud/OperationUI.h"
#include "sdk/phone/Phone.h"
#include "sdk/phone/TestAds.h"
#include "sdk/phone/TestShop.h"
#include "sdk/prompts/EvaluateUI.h"
#include "ui/lang/LangModule.h"
#include "ui/lists/DynamicList.h"
#include "ui/pictures/UIHollowOutImage.h"

namespace debug {
namespace {

using engine::Control;
using engine::Label;
using testing::HasSubstr;
using testing::IsEmpty;

/// A phone, a tablet, and what is drawn in a wide window.
constexpr glm::ivec2 kShapes[] = {{1080, 2340}, {1536, 2048}, {810, 1080}};

/// The gallery over the running game. A page that is added is tested from its first day.
class GalleryTest : public game::ShopStage {
protected:
    GalleryTest() { Open(); }
    ~GalleryTest() override { ui::LangModule::I().SetLangType(core::ELangType::EN); }

    static int Pages() { return int(GalleryPage::All().All().size()); }
    void OpenGallery(const std::string& page = "")
    {
        gallery = ui::UIModule::I().Show<GalleryUI>(page);
        ASSERT_TRUE(run->RunUntil([&] { return gallery->Page(); }, 5));
    }
    // Turning to the page that is already open is meaningful too: the pressing test does it to get
    // the page afresh. The page is handed out after three more frames, so callers measure and
    // press what has already run a little.
    const GalleryPage& TurnTo(int number)
    {
        gallery->ShowPage(number);
        EXPECT_TRUE(run->RunUntil([&] { return gallery->Page(); }, 5)) << number;
        for (int i = 0; i < 3; ++i) run->Frame();
        return *gallery->Page();
    }
    static std::vector<Control*> ControlsOf(const GalleryPage& page)
    {
        return page.gameObject->GetComponentsBelow<Control>();
    }

    engine::Ref<GalleryUI> gallery;
};

// --- pressing --------------------------------------------------------------------------------------------------

glm::vec2 MiddleOf(const Control& control)
{
    // The centre goes from the control's own space to the world and then through the UI camera to
    // screen points, which is what both the hit test and a click take.
    const auto* rect = control.GetObject().GetComponent<engine::RectTransform>();
    const glm::vec3 middle = rect->GetTransform().ToWorld({rect->OwnRect().Center(), 0});
    return ui::UIModule::I().UICamera->WorldToScreen(middle);
}

/// Shut is what a mask covers on purpose, what has been scrolled out of view, and what only shows something.
enum class Access { Open, Shut, Covered };

// Looks at the topmost graphic under the control's middle and climbs from it to the nearest
// control. A label drawn on a button therefore counts as the button itself. Whether the control is
// interactable is asked only after that, so a disabled control that lies on top is still Open.
Access AccessTo(const Control& control)
{
    const auto hits = engine::Canvases::Get().HitTest(MiddleOf(control));
    const engine::Graphic* top = hits.empty() ? nullptr : hits.front();
    if (top && top->GetObject().GetComponentInParents<Control>() == &control) return Access::Open;
    // With no hit at all, top is null and the cast gives null as well. Such a control is Shut only
    // if it is disabled or sits under a mask, and Covered otherwise.
    const bool isMeant = !control.Interactable() || dynamic_cast<const ui::UIHollowOutImage*>(top) ||
                         control.GetObject().GetComponentInParents<engine::Mask>();
    return isMeant ? Access::Shut : Access::Covered;
}

/// They would cover the buttons.
void CloseWindowsOfThePlatform()
{
    // The handler is called directly, not through a click, so it works even where something lies
    // over the window.
    if (const engine::SceneObject* window = engine::World::Get().FindByName("TestWindow"))
        window->GetComponentBelow<engine::Button>()->onClick();
    sdk::EvaluateUI::Forget();
}

TEST_F(GalleryTest, EveryButtonCanBePressedInEveryShape)
{
    const engine::SceneObject& phone = sdk::Phone::Find()->GetObject();
    // The answers are fixed before the first press, so every press that leads to a video or a
    // payment meets the same one.
    phone.GetComponent<sdk::TestAds>()->AnswerVideos(sdk::TestAds::VideoAnswer::seen);
    phone.GetComponent<sdk::TestShop>()->AnswerPayments(sdk::TestShop::PayAnswer::no);
    OpenGallery();
    for (const glm::ivec2 screen : kShapes) {
        run->screen = screen;
        for (int number = 0; number < Pages(); ++number) {
            // What a button does may cover the others: each gets a page of its own.
            for (std::size_t place = 0; place < ControlsOf(TurnTo(number)).size(); ++place) {
                // The loop's condition has just shown the page anew, so pointers from an earlier
                // pass are of no use and the list is read again. A place means the same control
                // each time only because the page is built in the same order. A page with 3
                // controls is shown 4 times, the last time just to end the loop.
                const engine::Ref<Control> control = ControlsOf(*gallery->Page())[place];
                SCOPED_TRACE(fmt::format("{} on page {} at {} × {}", control->GetObject().Name(), number + 1, screen.x,
                                         screen.y));
                // Something that lies over the page for a moment gets time to leave. Shut ends the
                // wait as well, and the next line then passes over the control without a press.
                EXPECT_TRUE(run->RunUntil([&] { return AccessTo(*control) != Access::Covered; }, 2));
                if (AccessTo(*control) != Access::Open) continue;
                run->Click(MiddleOf(*control));
                run->RunFor(0.1);
                CloseWindowsOfThePlatform();
                // Taking the errors empties the list. A page that logs errors by design has them
                // dropped here, and for other pages the check blames the control that was just
                // pressed.
                if (gallery->Page()->LogsErrors()) log.TakeErrors();
                EXPECT_THAT(log.TakeErrors(), IsEmpty());
            }
        }
    }
}

TEST_F(GalleryTest, WhatIsOpenFollowsTheShapeOfTheScreen)
{
    OpenGallery("ShapesPage");
    const GalleryPage& page = *gallery->Page();
    const auto* list = page.Get<ui::DynamicList>("Content");
    page.Get("Mask")->SetActive(true);
    run->RunFor(0.1);
    // Taken before the first change of shape: the list must keep its place while the number of
    // visible rows changes.
    const int first = list->ShowMinIdx();
    std::set<std::size_t> cells;
    for (const glm::ivec2 screen : kShapes) {
        run->screen = screen;
        run->RunFor(0.1);
        EXPECT_EQ(list->ShowMinIdx(), first);
        EXPECT_EQ(AccessTo(*page.Get<Control>("BtnMask")), Access::Open) << "the hole stays on its button";
        EXPECT_EQ(AccessTo(*page.Get<Control>("BtnWindow")), Access::Shut);
        cells.insert(list->GetVisibleItems().size());
    }
    // Three shapes give two counts because 1536 × 2048 and 810 × 1080 are both 3:4, while 1080 ×
    // 2340 is much longer.
    EXPECT_EQ(cells.size(), 2u) << "more rows on the long screen";
}

TEST_F(GalleryTest, TwoFingersAreToldApart)
{
    OpenGallery("TouchPage");
    ScriptedFingers::Get().Spread({300, 400}, 100, 400, 0.5f);
    run->RunFor(0.4);
    const auto* notes = gallery->Page()->Get<Label>("TxtNotes");
    EXPECT_THAT(notes->Text(), AllOf(HasSubstr("2 fingers"), HasSubstr("scale")));
    run->RunFor(0.5);
    // Multi-touch is a setting of the whole input, not of the page, so it is read after the page
    // has closed to see that it was not left on.
    gallery->CloseSelf();
    run->RunFor(0.5);
    EXPECT_FALSE(engine::Input::MultiTouch()) << "the game takes one finger at a time";
}

// --- reading ---------------------------------------------------------------------------------------------------

/// What is wrong with how a text shows; empty if nothing is.
std::string FaultOf(const Label& label)
{
    constexpr float kReadable = 20;  // canvas units
    constexpr float kSpare = 0.2f;   // of the text's size: letters leave that much of their lines free
    // Markup is read only for rich labels. In a plain one the tags are letters that show and take
    // up room.
    const engine::MarkedText text = label.Rich() ? engine::ReadMarkup(label.Text()) : engine::ReadPlain(label.Text());
    const std::vector<std::string> fonts =
        label.GetFont() ? label.GetFont()->names : std::vector<std::string>{"Default"};
    const auto shaped = engine::Typesetter::Get().shaper.Shape(text, fonts, label.Bold());
    const engine::TextLayout layout = engine::LayOut(*shaped, text.spans,
                                                     {.size = label.FontSize(),
                                                      .autoSize = label.AutoSize(),
                                                      .wrap = label.Wraps(),
                                                      .bold = label.Bold(),
                                                      .lineSpacing = label.LineSpacing()},
                                                     label.Size());
    if (layout.lines.empty()) return "";
    // Automatic sizing can shrink a text below what was set. A label set to 16 passes at 16, since
    // the bound is the smaller of 20 and 16, but one set to 30 that shrank to 18 fails.
    if (layout.size < std::min(kReadable, label.FontSize())) return "is too small to read";
    const engine::TextLine &first = layout.lines.front(), &last = layout.lines.back();
    // Lines run downwards with falling y, so this is the top of the first line to the bottom of
    // the last. With baselines at 0 and -40, ascent 30 and descent 10 it is 80. At size 40 the
    // spare is 8, so a label 72 high just holds it.
    const float height = first.start.y + first.ascent - last.start.y + last.descent, spare = kSpare * layout.size;
    if (height > label.Size().y + spare) return "is too high";
    for (const engine::TextLine& line : layout.lines) {
        if (line.width > label.Size().x + spare) return "is too wide";
        const bool isLast = line.end >= text.characters.size();
        // The end is the index of the first character after the line. If "teapot" is split after
        // "tea", the end is 3, no break is allowed after character 2 and character 3 is a letter,
        // so the word is cut. The tests for the last line and for an end above 0 keep both indexes
        // in range.
        if (!isLast && line.end > 0 && shaped->breaks[line.end - 1] == engine::LineBreak::None &&
            text.characters[line.end] != U' ' && text.characters[line.end] != U'\n')
            return "has a word cut in two";
    }
    return "";
}

class TextsTest : public GalleryTest {
protected:
    /// Reads all texts on the canvas in each language, once `show` has brought them there.
    void ReadInAll(const std::function<void()>& show)
    {
        for (const auto& language : core::EnumNames(core::ELangType())) {
            ui::LangModule::I().SetLangType(core::ELangType(language.value));
            // Runs after the language is set, so a window that is opened here is built in that
            // language.
            show();
            run->Frame();
            for (const Label* label : ui::UIModule::I().canvas->GetComponentsBelow<Label>())
                if (const std::string fault = FaultOf(*label); !fault.empty())
                    ADD_FAILURE() << label->GetObject().Parent()->Name() << "/" << label->GetObject().Name() << " \""
                                  << label->Text() << "\" " << fault;
        }
        // Looks through all lines of the log, not just the errors, so a missing character counts
        // whatever kind of line reports it.
        EXPECT_THAT(log.all, Each(Not(HasSubstr("No font has the character"))));
    }
};

TEST_F(TextsTest, AreWholeInEveryLanguageOnEveryPage)
{
    OpenGallery();
    for (int number = 0; number < Pages(); ++number) {
        TurnTo(number);
        // Nothing is shown again between languages: the open page itself has to follow the change.
        ReadInAll([] {});
    }
}

TEST_F(TextsTest, AreWholeInEveryLanguageInTheGame)
{
    auto* surface = ui::UIModule::I().GetUI<game::OperationUI>();
    app::AutoPlayer finger;
    ReadInAll([&] {  // what shows over a machine that was tapped
        // Hides what the previous language left open, so that the button found below was opened in
        // this one. The player then has 600 frames of 1/60, which is 10 seconds, to tap a machine.
        surface->HideAllInfoItem();
        for (int frame = 0; frame < 600 && !surface->OpenButton(); ++frame) run->Frame(1.0 / 60, &finger);
        EXPECT_TRUE(surface->OpenButton());
    });
    ReadInAll([&] {
        ui::UIModule::I().Close<game::LoadingUI>();
        const auto* window = ui::UIModule::I().Show<game::LoadingUI>();
        EXPECT_TRUE(run->RunUntil([&] { return window->gameObject; }));
        // Sent only once the window has its object, so that there is something to react to it.
        game::GlobalEventType::ConfigLoadOver.Send();
    });
}

}  // namespace
}  // namespace debug
