#pragma once

#include "engine/device/Input.h"
#include "engine/ui/Control.h"
#include "engine/ui/text/TextBlock.h"

namespace engine {

class Image;
class Label;

/// One line of text that the user types. A press sets the caret, a drag selects; keys do what they do on a desktop.
///
/// The label lies inside the field's own rectangle, which should cut what reaches beyond it. The placeholder shows
/// while there is no text.
class InputField final : public Control, public DragHandler {
public:
    static void Describe(TypeBuilder<InputField>& type);

    const std::string& Text() const { return text; }
    void SetText(std::string value);
    bool IsEditing() const { return editing; }

    Event<std::string> onChange;
    Event<std::string> onEnd;  ///< when the user has left it

    void OnCreated() override;
    void OnDisabled() override;
    void OnInput(const InputEvent& event) override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnSelect(const SelectionEvent& event) override;
    void OnDeselect(const SelectionEvent& event) override;
    void LateUpdate() override;

private:
    void HandleKey(Key key);
    void HandleShortcut(Key key);
    void MoveCaret(std::size_t place, bool selects);
    void Replace(std::size_t begin, std::size_t end, std::string_view by);
    void ReplaceSelection(std::string_view by) { Replace(std::min(caret, anchor), std::max(caret, anchor), by); }
    std::string Selection() const;
    std::size_t PlaceAt(glm::vec2 screenPoint);
    float WidthUpTo(std::size_t place);
    void Show();
    Image& AddMark(const char* name, glm::vec4 color);

    std::string text;
    int limit = 0;  // in characters; 0: none
    Ref<Label> label;
    Ref<Graphic> placeholder;
    glm::vec4 caretColor{0.2f, 0.2f, 0.2f, 1};
    glm::vec4 selectionColor{0.4f, 0.65f, 1, 0.45f};

    // Places are bytes of the text, always between two characters.
    std::size_t caret = 0, anchor = 0;  // what lies between them is selected
    bool editing = false;
    double blinksFrom = 0;
    float labelStart = 0;  // where the label stands as long as the text fits
    TextBlock ruler;
    Ref<Image> caretMark, selectionMark;
};

}  // namespace engine
