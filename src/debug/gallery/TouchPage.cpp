/*
 * Writes input events down as lines of text, and sets up things that answer to taps: scripted
 * fingers, a long press, badges and a cat. Listen ties the input lists to Write, and the Place
 * overloads turn the values of an event into words. Badges take another way: a click flips hasNews
 * and notifies the red dot module, whose triggers read it for the dots. Awake allows several
 * fingers, and Dispose restores the setting that was read when the page was built.
 */
#include "debug/gallery/TouchPage.h"

#include "core/settings/AppSetting.h"
#include "debug/ScriptedFingers.h"
#include "engine/motion/ObjectTweens.h"
#include "ui/events/LongPress.h"
#include "ui/extension/UIExtension.h"
#include "ui/input/InputManager.h"
#include "ui/input/ModelClick.h"
#include "ui/reddots/RedDotModule.h"
#include "ui/view/ExtensionMethods.h"

namespace debug {
namespace {

constexpr std::size_t kNotes = 9;

// Flipped by the buttons and read by the triggers. It isn't a member, so the news outlives the
// page.
bool hasNews[2];

/// Shows while there is news of one sort.
template <int Sort>
struct NewsTrigger : ui::RedDotTriggerBase {
    static void Describe(engine::TypeBuilder<NewsTrigger>& type)
    {
        static const std::string name = fmt::format("Gallery.News{}", Sort);
        type.Name(name);
    }
    bool ShowRedDot(const ui::RedDotArgsBase*) override { return hasNews[Sort]; }
};

template <int Sort>
struct NewsDot : ui::RedDotItemBase {
    static void Describe(engine::TypeBuilder<NewsDot>& type)
    {
        static const std::string name = fmt::format("Gallery.NewsDot{}", Sort);
        type.Name(name).template Base<ui::RedDotItemBase>();
    }
    void SaveRedDotTyoes() override { redDotTypes = {Sort}; }
    void RefreshRedDot(bool show) override { ui::ExtensionMethods::SetVisible(&GetObject(), show); }
};

/// Games that have badges start the module themselves; this one has none.
void StartRedDots()
{
    using ui::RedDotModule;
    if (core::GameFrameEntry::HaveModule<RedDotModule>()) return;
    // A static initialiser runs once in the program's life, so the triggers aren't added twice;
    // they are there before the module starts.
    [[maybe_unused]] static const bool known = [] {
        RedDotModule::AddTrigger<NewsTrigger<0>>(core::AppSetting::MineGameName(), 0);
        RedDotModule::AddTrigger<NewsTrigger<1>>(core::AppSetting::MineGameName(), 1);
        return true;
    }();
    core::GameFrameEntry::Initialize(RedDotModule::I());
    RedDotModule::I().Start();
}

std::string Place(float x, float y) { return fmt::format("{:.0f}, {:.0f}", x, y); }
std::string Place(int count, const std::vector<ui::MulTouchData>& fingers)
{
    // Needs two fingers in the list, and measures along x alone: fingers at x 300 and 700 are 400
    // apart.
    return fmt::format("{} fingers, {:.0f} apart", count, std::abs(fingers[1].x - fingers[0].x));
}
std::string Place() { return ""; }
std::string Place(float step) { return fmt::format("{:+.2f}", step); }
std::string Place(engine::Key key)
{
    const int letter = int(key) - int(engine::Key::A);
    return letter >= 0 && letter < 26 ? std::string(1, char('A' + letter)) : fmt::format("key {}", int(key));
}
std::string Place(const std::vector<engine::Key>& keys) { return fmt::format("{} keys", keys.size()); }

}  // namespace

void TouchPage::Awake()
{
    engine::Input::SetMultiTouch(true);
    Listen();
    WatchPresses();
    ShowBadges();
    ShowCat();
}

void TouchPage::Dispose()
{
    engine::Input::SetMultiTouch(gameTakesManyFingers);
    if (stage) stage->GetObject().Destroy();
    GalleryPage::Dispose();
}

void TouchPage::Listen()
{
    const auto listen = [this]<class... Values>(engine::CallbackList<void(Values...)>& list, const char* what) {
        // The list's values pick the Place overload, so a list with other values needs an overload
        // of its own. The word in what is kept as a pointer and has to last, as literals do.
        listeners.Add(list, {this, [this, what](Values... values) { Write(what, Place(values...)); }});
    };
    ui::InputManager& input = ui::InputManager::Instance();
    listen(input.touchBegin, "begin");
    listen(input.touchHold, "hold");
    listen(input.touchMove, "move");
    listen(input.touchEnd, "end");
    listen(input.click, "click");
    // Shares its word with the hold of one finger, so Write can count both in one line.
    listen(input.mulTouchHold, "hold");
    listen(input.mulTouchMove, "move");
    listen(input.mulTouchEnd, "all fingers up");
    listen(input.scale, "scale");
    listen(input.keyDown, "down");
    listen(input.keyUp, "up");
    listen(input.keyHold, "held");
}

/// What goes on for many frames takes one line.
void TouchPage::Write(const std::string& what, const std::string& how)
{
    // Looks at the last two notes, so that hold and move can take turns without new lines: hold,
    // move, hold leaves two notes, the first counted twice. The min keeps the search within a list
    // of none or one.
    const auto same = std::find_if(notes.end() - std::min<std::ptrdiff_t>(2, std::ssize(notes)), notes.end(),
                                   [&](const Note& note) { return note.what == what; });
    if (same != notes.end())
        *same = {what, how, same->times + 1};
    else
        notes.push_back({what, how});
    if (notes.size() > kNotes) notes.erase(notes.begin());
    std::string text;
    for (const Note& note : notes) {
        text += note.what + "  " + note.how;
        text += note.times > 1 ? fmt::format("  × {}\n", note.times) : "\n";
    }
    if (notesText) notesText->SetText(text);
}

void TouchPage::WatchPresses()
{
    ui::UIExtension::AddClick(fingersButton,
                              [] { ScriptedFingers::Get().Spread(engine::Input::PointerPosition(), 100, 400, 1); });
    longPress->onLongPress.Add({this, [this] { Report("a long press"); }});
    longPress->onClick.Add({this, [this] { Report("a short press"); }});
}

void TouchPage::ShowBadges()
{
    StartRedDots();
    dotLetters->AddComponent<NewsDot<0>>();
    dotGifts->AddComponent<NewsDot<1>>();
    for (const int sort : {0, 1}) {
        const auto change = [sort] {
            // Flipped before the module is told, since the triggers answer with this value.
            hasNews[sort] = !hasNews[sort];
            ui::RedDotModule::I().NotifyAll(sort);
        };
        ui::UIExtension::AddClick(sort == 0 ? lettersButton : giftsButton, {this, change});
    }
}

void TouchPage::ShowCat()
{
    stage = CatStage::Build(*stageOriginal, *floor);
    engine::SceneObject& cat = stage->Cat();
    auto& body = cat.AddComponent<engine::BoxCollider>();
    // Half the height of 1.5 is 0.75, so the box reaches from the cat's origin up to 1.5.
    body.SetCentre({0, 0.75f, 0});
    body.SetSize({1, 1.5f, 0.8f});
    // The action outlives this method, so it keeps a Ref of its own and not the local reference.
    const auto shake = [this, cat = engine::Ref(cat)] {
        Report("the cat was tapped");
        engine::SwingLocalRotation(*cat, {0, 0, 8}, 0.6f, 3);
    };
    cat.AddComponent<ui::ModelClick>().clickEvent.Add({this, shake});
}

}  // namespace debug
