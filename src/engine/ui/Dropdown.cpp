/*
 * Keeps a list of texts with one chosen, and builds the open list only while it is needed. Open
 * copies the template's list, gives it a row for each option and lays an invisible button over
 * everything else. A row's toggle leads to Choose and the button to Close; both ways destroy list
 * and button. SetValue is the path to onChange here, while SetOptions and AddOption just refresh
 * the caption.
 */
#include "engine/ui/Dropdown.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"

namespace engine {
namespace {

constexpr int kListOrder = 30000;  // above whatever a window puts on its layer

void Raise(SceneObject& object, const Canvas& below, int order)
{
    auto& canvas = object.GetOrAddComponent<Canvas>();
    canvas.SetOwnSorting(true);
    canvas.SetSortingLayer(below.SortingLayer());
    canvas.SetOrder(order);
}

}  // namespace

void Dropdown::Describe(TypeBuilder<Dropdown>& type)
{
    type.Name("Engine.Dropdown")
        .Base<Control>()
        .Field<&Dropdown::options>("options")
        .Field<&Dropdown::value>("value")
        .Field<&Dropdown::caption>("caption")
        .Field<&Dropdown::list>("list")
        .Field<&Dropdown::onChange>("onChange");
}

void Dropdown::SetOptions(std::vector<std::string> texts)
{
    options = std::move(texts);
    // A shorter list pulls the place back without onChange: with 2 options, 5 becomes 1. An empty
    // list gives 0, which ShowValue finds out of range and shows as no text.
    value = std::clamp(value, 0, std::max(0, static_cast<int>(options.size()) - 1));
    ShowValue();
}

void Dropdown::AddOption(std::string text)
{
    options.push_back(std::move(text));
    ShowValue();
}

void Dropdown::SetValue(int index)
{
    index = std::clamp(index, 0, std::max(0, static_cast<int>(options.size()) - 1));
    if (std::exchange(value, index) == index) return;
    ShowValue();
    onChange(value);
}

void Dropdown::ShowValue() const
{
    if (caption) caption->SetText(value < static_cast<int>(options.size()) ? options[value] : "");
}

void Dropdown::OnDisabled()
{
    Control::OnDisabled();
    Close();
}

void Dropdown::Open()
{
    const auto* canvas = GetObject().GetComponentInParents<Canvas>();
    if (!Interactable() || opened || !list || !canvas) return;
    opened = SceneObject::Copy(*list, {.parent = &GetObject()});
    AddRows();
    opened->SetActive(true);
    Raise(*opened, *canvas, kListOrder);
    AddBlocker(*canvas);
}

void Dropdown::AddRows()
{
    Toggle* row = opened->GetComponentBelow<Toggle>(SceneObject::Search::All);
    if (!row) return;
    auto& first = row->GetObject().GetOrAddComponent<RectTransform>();
    const float height = first.Height();
    for (int i = 0; i < static_cast<int>(options.size()); ++i) {
        SceneObject& object =
            SceneObject::Copy(row->GetObject(), {.parent = row->GetObject().Parent(), .active = true});
        auto& rect = object.GetOrAddComponent<RectTransform>();
        // Rows 20 high go 0, 20 and 40 below the template row; the rectangle round three of them
        // becomes 60 high.
        rect.SetAnchoredPosition(first.AnchoredPosition() - glm::vec2(0, height * i));
        if (auto* label = object.GetComponentBelow<Label>(SceneObject::Search::All)) label->SetText(options[i]);
        auto& toggle = *object.GetComponent<Toggle>();
        // Set before Choose listens, so marking the current row can't count as a choice.
        toggle.SetOn(i == value);
        toggle.onChange.Add({this, [this, i](bool) { Choose(i); }});
    }
    if (RectTransform* rows = first.Parent()) rows->SetSize(Axis::Vertical, height * options.size());
    // Last, as each copy above is made from this row and placed by it.
    row->GetObject().Destroy();
}

void Dropdown::AddBlocker(const Canvas& below)
{
    blocker = SceneObject::Create("Blocker", &below.Root().GetObject());
    blocker->GetOrAddComponent<RectTransform>().Fill();
    // One order below the list, so the rows stay within reach while the blocker takes the clicks
    // beside them.
    Raise(*blocker, below, kListOrder - 1);
    blocker->AddComponent<Image>().SetColor(glm::vec4(0));
    blocker->AddComponent<Button>().onClick.Add(Event<>::Listener::To<&Dropdown::Close>(this));
}

void Dropdown::Choose(int index)
{
    // Picking the current option just closes the list, as SetValue returns early on an equal
    // value.
    Close();
    SetValue(index);
}

void Dropdown::Close()
{
    Destroy(opened.Get());
    Destroy(blocker.Get());
}

}  // namespace engine
