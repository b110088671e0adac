#pragma once

#include "engine/ui/Control.h"

namespace engine {

class Label;

/// Shows the chosen one of several texts; a click opens the list of all.
///
/// The template has the list as an inactive child. The first toggle in it is the row that is copied for each option,
/// the first label in the row shows the text, and the rectangle around the rows grows with them.
class Dropdown final : public Control, public ClickHandler, public SubmitHandler {
public:
    static void Describe(TypeBuilder<Dropdown>& type);

    const std::vector<std::string>& Options() const { return options; }
    void SetOptions(std::vector<std::string> texts);
    void AddOption(std::string text);
    void ClearOptions() { SetOptions({}); }

    int Value() const { return value; }  ///< the place of the chosen option
    void SetValue(int index);

    Event<int> onChange;

    bool IsOpen() const { return bool(opened); }
    /// The open list is a canvas above all others; whatever lies beside it is covered by "Blocker", where a click
    /// closes it.
    void Open();
    void Close();

    void OnCreated() override { ShowValue(); }
    void OnDisabled() override;
    void OnPointerClick(const PointerEvent& event) override { Open(); }
    void OnSubmit(const SelectionEvent& event) override { Open(); }

private:
    void ShowValue() const;
    void AddRows();
    void AddBlocker(const Canvas& below);
    void Choose(int index);

    std::vector<std::string> options;
    int value = 0;
    Ref<Label> caption;
    Ref<SceneObject> list;
    Ref<SceneObject> opened, blocker;
};

}  // namespace engine
