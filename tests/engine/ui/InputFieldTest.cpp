/*
 * Scripts a mouse and a keyboard against one text field and checks its text and the changes it
 * tells. Each helper plays its events in frames of their own, so a modifier is already down when
 * its key is struck. Typed text and struck keys are separate events, and the field takes letters
 * from the former alone.
 */
#include "engine/ui/InputField.h"

#include "engine/device/SystemServices.h"
#include "engine/ui/ControlStage.h"
#include "engine/ui/Label.h"

namespace engine {
namespace {

using testing::ElementsAre;

struct InputFieldTest : PointerStage {
    InputFieldTest()
    {
        SceneObject& object = PlacePatch("name", canvas, {100, 500}, {300, 50});
        // The object sleeps while the field is added, so that the field has its label before it
        // first becomes active.
        object.SetActive(false);
        field = object.AddComponent<InputField>();
        SetField<Ref<Label>>(*field, "label", Place("text", object, {0, 0}, {300, 50}).AddComponent<Label>());
        object.SetActive(true);
        field->onChange.Add([this](std::string text) { changes.push_back(text); });
    }
    void Type(std::string text) { Frame({{.kind = Kind::Text, .text = std::move(text)}}); }
    void StrikeWith(Key modifier, Key key)
    {
        Frame({{.kind = Kind::KeyDown, .key = modifier}});
        Strike(key);
        Frame({{.kind = Kind::KeyUp, .key = modifier}});
    }
    Ref<InputField> field;
    std::vector<std::string> changes;
};

TEST_F(InputFieldTest, ItTakesWhatIsTypedWhileSelected)
{
    Type("nobody");
    Click({390, 520});
    Type("猫");
    Type("a b");
    // The key itself adds no blank, and the list of changes below shows none.
    Strike(Key::Space);
    Strike(Key::Left);
    Strike(Key::Backspace);
    Strike(Key::Home);
    Strike(Key::Delete);
    EXPECT_THAT(changes, ElementsAre("猫", "猫a b", "猫ab", "ab"));
    Strike(Key::Delete);
    Strike(Key::Return);
    EXPECT_FALSE(field->IsEditing());
    Type("nobody");
    EXPECT_EQ(field->Text(), "b");
}

TEST_F(InputFieldTest, SelectionsAreReplacedCopiedAndPasted)
{
    Click({390, 520});
    Type("sleepy cat");
    StrikeWith(Key::Control, Key::Left);
    StrikeWith(Key::Shift, Key::End);
    StrikeWith(Key::Control, Key::X);
    EXPECT_EQ(field->Text(), "sleepy ");
    EXPECT_EQ(SystemServices::Get().Clipboard(), "cat");
    StrikeWith(Key::Control, Key::A);
    SystemServices::Get().SetClipboard("two\nlines");
    StrikeWith(Key::Control, Key::V);
    EXPECT_EQ(field->Text(), "two lines");

    Press({390, 520});
    MoveTo({200, 520});
    // The drag ends at x 10, outside the field that begins at x 100, and must still select up to
    // the first letter.
    MoveTo({10, 520});
    Release({10, 520});
    Type("x");
    EXPECT_EQ(field->Text(), "x") << "a drag over the whole text selects it";
}

TEST_F(InputFieldTest, ALimitCountsCharacters)
{
    SetField(*field, "limit", 3);
    Click({390, 520});
    // Each of these characters takes three bytes in UTF-8, so a limit on bytes would let a single
    // one through. The refused "a" isn't told as a change.
    Type("猫猫猫猫");
    Type("a");
    EXPECT_THAT(changes, ElementsAre("猫猫猫"));
}

}  // namespace
}  // namespace engine
