/*
 * Edits one line of UTF-8 text between two byte positions, the caret and the anchor, and shows it
 * through a label that carries two marks. Edits end either in MoveCaret, which changes only the
 * positions, or in Replace, which changes the text too; both restart the blinking and call Show,
 * which lays out label, marks and scrolling again. Keys and typed text count only while `editing`
 * is set, between OnSelect and OnDeselect. Until OnCreated has made the marks, Show switches
 * nothing but the placeholder.
 */
#include "engine/ui/InputField.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "engine/device/SystemServices.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace engine {
namespace {

// Show also keeps this much of the label's width free, so that a caret behind the last character
// stays inside.
constexpr float kCaretWidth = 3;

// True for the second and later bytes of a UTF-8 character, whose top bits are 10: in "é", the
// bytes C3 A9, only for A9.
bool IsInsideCharacter(char byte) { return (byte & 0xC0) == 0x80; }

// Goes one byte on and then past the continuation bytes: in "aé" from 1 to 3. At the end it stays.
std::size_t Next(const std::string& text, std::size_t place)
{
    if (place < text.size()) ++place;
    while (place < text.size() && IsInsideCharacter(text[place])) ++place;
    return place;
}

// The reverse: in "aé" from 3 over the continuation byte at 2 to 1. At 0 it stays, so Backspace
// there removes nothing.
std::size_t Previous(const std::string& text, std::size_t place)
{
    if (place > 0) --place;
    while (place > 0 && IsInsideCharacter(text[place])) --place;
    return place;
}

// Stops where the next word starts: in "ab  cd" from 0 to 4. Comparing bytes is enough, as a
// blank's byte never occurs inside a longer UTF-8 character.
std::size_t NextWord(const std::string& text, std::size_t place)
{
    while (place < text.size() && text[place] != ' ') ++place;
    while (place < text.size() && text[place] == ' ') ++place;
    return place;
}

// Takes the blanks first, so that the start of one word leads to the start of the word before: in
// "ab  cd" from 4 to 0.
std::size_t PreviousWord(const std::string& text, std::size_t place)
{
    while (place > 0 && text[place - 1] == ' ') --place;
    while (place > 0 && text[place - 1] != ' ') --place;
    return place;
}

std::size_t CountCharacters(std::string_view text)
{
    return text.size() - std::count_if(text.begin(), text.end(), IsInsideCharacter);
}

/// What was copied elsewhere may have several lines.
std::string OnOneLine(std::string text)
{
    // Done first, so that "\r\n" becomes one blank and not two.
    std::erase(text, '\r');
    std::replace_if(
        text.begin(), text.end(), [](char c) { return c == '\n' || c == '\t'; }, ' ');
    return text;
}

}  // namespace

void InputField::Describe(TypeBuilder<InputField>& type)
{
    type.Name("Engine.InputField")
        .Base<Control>()
        .Field<&InputField::text>("text")
        .Field<&InputField::limit>("limit")
        .Field<&InputField::label>("label")
        .Field<&InputField::placeholder>("placeholder")
        .Field<&InputField::caretColor>("caretColor")
        .Field<&InputField::selectionColor>("selectionColor")
        .Field<&InputField::onChange>("onChange")
        .Field<&InputField::onEnd>("onEnd");
}

// Without tags, wrapping or centring, the widths that the ruler measures from the left edge match
// what the label shows.
void InputField::OnCreated()
{
    if (!label) return;
    label->SetRich(false);
    label->SetWraps(false);
    label->SetAlignment(TextAlignment::Left);
    // Read before Show can shift the label, as later shifts count from here.
    labelStart = label->GetRect().AnchoredPosition().x;
    selectionMark = AddMark("Selection", selectionColor);
    caretMark = AddMark("Caret", caretColor);
    Show();
}

// The mark is a child of the label and so scrolls along with it. Anchored at the left edge, its x
// is just what WidthUpTo returns.
Image& InputField::AddMark(const char* name, glm::vec4 color)
{
    SceneObject* copied = label->GetObject().Find(name);  // along with a live field
    Image& mark = (copied ? *copied : SceneObject::Create(name, &label->GetObject())).GetOrAddComponent<Image>();
    mark.SetColor(color);
    mark.SetTakesPointer(false);
    mark.GetRect().SetAnchors({0, 0.5f}, {0, 0.5f});
    mark.GetRect().SetPivot({0, 0.5f});
    return mark;
}

// A field disabled while it is edited still raises onEnd; otherwise OnDeselect returns at once.
void InputField::OnDisabled()
{
    Control::OnDisabled();
    OnDeselect({});
}

// The text it already has changes nothing, so a handler of onChange may write the same text back
// without a loop. The event comes last, when caret and label are up to date.
void InputField::SetText(std::string value)
{
    if (value == text) return;
    text = std::move(value);
    caret = anchor = text.size();
    Show();
    onChange(text);
}

// --- editing ---------------------------------------------------------------------------------------------------

void InputField::OnSelect(const SelectionEvent& event)
{
    editing = Interactable();
    blinksFrom = Clock::Unscaled();
    Show();
}

// The exchange lets only the first call after editing through, so onEnd comes once even if the
// field is deselected and then disabled.
void InputField::OnDeselect(const SelectionEvent& event)
{
    if (!std::exchange(editing, false)) return;
    anchor = caret;
    Show();
    onEnd(text);
}

void InputField::OnPointerDown(const PointerEvent& event)
{
    Control::OnPointerDown(event);
    // Shift keeps the anchor only in a field that is being edited; otherwise the press sets both
    // ends.
    MoveCaret(PlaceAt(event.position), editing && Input::KeyHeld(Key::Shift));
}

void InputField::OnDrag(const PointerEvent& event) { MoveCaret(PlaceAt(event.position), true); }

void InputField::OnInput(const InputEvent& event)
{
    if (!editing || !Interactable()) return;
    if (event.kind == InputEvent::Kind::Text)
        ReplaceSelection(event.text);
    else if (event.kind == InputEvent::Kind::KeyDown && Input::KeyHeld(Key::Control))
        HandleShortcut(event.key);
    else if (event.kind == InputEvent::Kind::KeyDown)
        HandleKey(event.key);
}

// Without Shift, Left and Right go to the near edge of a selection instead of stepping: with
// anchor 2 and caret 5, Left gives 2 and Right 5.
void InputField::HandleKey(Key key)
{
    const bool selects = Input::KeyHeld(Key::Shift);
    const bool selected = caret != anchor;
    switch (key) {
        case Key::Left:
            MoveCaret(selected && !selects ? std::min(caret, anchor) : Previous(text, caret), selects);
            break;
        case Key::Right:
            MoveCaret(selected && !selects ? std::max(caret, anchor) : Next(text, caret), selects);
            break;
        case Key::Home:
            MoveCaret(0, selects);
            break;
        case Key::End:
            MoveCaret(text.size(), selects);
            break;
        case Key::Backspace:
            selected ? ReplaceSelection("") : Replace(Previous(text, caret), caret, "");
            break;
        case Key::Delete:
            selected ? ReplaceSelection("") : Replace(caret, Next(text, caret), "");
            break;
        case Key::Return:
        case Key::Escape:
            if (EventSystem* system = EventSystem::Current()) system->Select(nullptr);
            break;
        default:
            break;
    }
}

void InputField::HandleShortcut(Key key)
{
    const bool selects = Input::KeyHeld(Key::Shift);
    switch (key) {
        case Key::A:
            // The first call puts the anchor at 0, the second moves only the caret to the end.
            MoveCaret(0, false);
            MoveCaret(text.size(), true);
            break;
        case Key::C:
        case Key::X:
            // With nothing selected, the clipboard keeps what it holds.
            if (caret == anchor) break;
            SystemServices::Get().SetClipboard(Selection());
            if (key == Key::X) ReplaceSelection("");
            break;
        case Key::V:
            ReplaceSelection(OnOneLine(SystemServices::Get().Clipboard()));
            break;
        case Key::Left:
            MoveCaret(PreviousWord(text, caret), selects);
            break;
        case Key::Right:
            MoveCaret(NextWord(text, caret), selects);
            break;
        case Key::Backspace:
            Replace(PreviousWord(text, caret), caret, "");
            break;
        default:
            break;
    }
}

std::string InputField::Selection() const
{
    return text.substr(std::min(caret, anchor), std::max(caret, anchor) - std::min(caret, anchor));
}

// The place must lie between two characters, as Next, Previous and PlaceAt return it. Restarting
// the blinking keeps the caret visible while it moves.
void InputField::MoveCaret(std::size_t place, bool selects)
{
    caret = place;
    if (!selects) anchor = place;
    blinksFrom = Clock::Unscaled();
    Show();
}

// Needs begin not after end, both between characters; equal ones only insert.
void InputField::Replace(std::size_t begin, std::size_t end, std::string_view by)
{
    std::string changed = text.substr(0, begin) + text.substr(end);
    // The room is counted after the removal: with a limit of 5 and "de" selected in "abcde",
    // pasting "xyz" inserts "xy". A text already over the limit leaves room 0, where a plain
    // subtraction would wrap around.
    if (limit > 0) {
        const std::size_t room = limit - std::min<std::size_t>(limit, CountCharacters(changed));
        while (CountCharacters(by) > room) by = by.substr(0, Previous(std::string(by), by.size()));
    }
    changed.insert(begin, by);
    caret = anchor = begin + by.size();
    blinksFrom = Clock::Unscaled();
    // Typing the same characters over a selection moves the caret but raises no event.
    const bool differs = std::exchange(text, changed) != changed;
    Show();
    if (differs) onChange(text);
}

// --- what is seen ----------------------------------------------------------------------------------------------

float InputField::WidthUpTo(std::size_t place)
{
    ruler.SetStyle(
        {.font = label->GetFont(), .size = label->FontSize(), .wrap = false, .bold = label->Bold(), .markup = false});
    // A sign behind it makes blanks at the end count.
    ruler.SetText("|");
    // Taken off again below: if the sign is 4 wide and the text with it 30, the result is 26.
    const float sign = ruler.PreferredSize().x;
    ruler.SetText(text.substr(0, place) + '|');
    return ruler.PreferredSize().x - sign;
}

// Widths grow with the place, so the search ends once the distance grows. With gaps at 0, 10 and
// 20 and the pointer at 13, the distances are 13, 3 and 7, and the gap at 10 wins. Without a label
// it is the end of the text.
std::size_t InputField::PlaceAt(glm::vec2 screenPoint)
{
    if (!label) return text.size();
    const float x = PointIn(label->GetRect(), screenPoint).x - label->GetRect().OwnRect().min.x;
    std::size_t nearest = 0;
    float distance = std::abs(x);
    for (std::size_t place = 0; place < text.size();) {
        place = Next(text, place);
        const float away = std::abs(WidthUpTo(place) - x);
        if (away > distance) break;
        distance = away;
        nearest = place;
    }
    return nearest;
}

// To be called after each change of text, caret, anchor or `editing`.
void InputField::Show()
{
    if (placeholder) placeholder->GetObject().SetActive(text.empty());
    if (!label || !caretMark || !selectionMark) return;
    label->SetText(text);
    const float height = label->FontSize() * 1.2f;
    const float at = WidthUpTo(caret), from = WidthUpTo(std::min(caret, anchor)),
                to = WidthUpTo(std::max(caret, anchor));
    caretMark->GetRect().SetSize({kCaretWidth, height});
    caretMark->GetRect().SetAnchoredPosition({at, 0});
    selectionMark->GetRect().SetSize({to - from, height});
    selectionMark->GetRect().SetAnchoredPosition({from, 0});
    caretMark->SetEnabled(editing);
    selectionMark->SetEnabled(editing && from != to);

    // The text moves just so far that the caret is in sight.
    RectTransform& rect = label->GetRect();
    const float room = rect.Width() - kCaretWidth;
    float shift = rect.AnchoredPosition().x - labelStart;
    // The caret is seen at `at + shift`, which must lie between 0 and room; the old shift is kept
    // if it does. With room 100, the caret at 130 and shift 0, the bounds are -130 and -30, so the
    // shift becomes -30. The max keeps the bounds in order, as clamp requires, if room is
    // negative.
    shift = editing ? std::clamp(shift, -at, std::max(-at, room - at)) : 0;
    // Brings a scrolled text back once enough of it has been deleted.
    if (WidthUpTo(text.size()) <= room) shift = 0;
    rect.SetAnchoredPosition({labelStart + shift, rect.AnchoredPosition().y});
}

// Visible at 0.3 after blinksFrom, hidden at 0.7, visible again at 1.2. Once editing has ended,
// Show's setting stays.
void InputField::LateUpdate()
{
    if (editing && caretMark) caretMark->SetEnabled(std::fmod(Clock::Unscaled() - blinksFrom, 1.0) < 0.5);
}

}  // namespace engine
