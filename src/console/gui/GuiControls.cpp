/*
 * Draws the single controls of a page. Each reserves its rectangle with `NextWidth` and `Place`,
 * lets `Press` or a library widget read the finger if it can be pressed, paints into the current
 * window's draw list, and records its text and place with `Placed`. The caller owns the values and
 * passes them in on each pass. `Toolbar` and `SelectionGrid` are put together from buttons and
 * toggles in rows.
 */
#include <algorithm>
#include <numeric>

#include "console/gui/Paint.h"
#include "engine/assets/Sprite.h"
#include "engine/base/Text.h"

namespace console {
namespace {

std::uint32_t Lighter(std::uint32_t color)
{
    // Capped per channel, since a sum above 255 would spill into the next one: 100 becomes 126,
    // 240 becomes 255. Alpha stays as it was.
    const auto part = [&](int shift) { return std::min((color >> shift & 0xFF) + 26, 255u) << shift; };
    return part(0) | part(8) | part(16) | (color & 0xFF000000);
}

}  // namespace

float Gui::WidthOf(std::string_view text, float size) { return I().font->WidthOf(engine::ReadMarkup(text), size); }

void Gui::Label(std::string_view text, const Look& look)
{
    Gui& gui = I();
    const engine::MarkedText marked = engine::ReadMarkup(text);
    const float width = gui.NextWidth(), icon = look.icon ? look.size * 1.3f : 0;
    GuiFont::Place at{{0, 0}, width - icon, look.size, kWhite, look.lines};
    // Without a draw list `Write` serves to measure: the place can't be reserved before the height
    // is known, and the same text is drawn afterwards. An empty text still takes a height of
    // `look.size`.
    const float written = std::max(gui.font->Write(marked, at, nullptr).y, look.size);
    const float height = std::max(look.height, written);
    const GuiRect place = gui.Place(width, height);
    ImDrawList& list = *ImGui::GetWindowDrawList();
    if (look.ground) list.AddRectFilled(Start(place), End(place), look.ground);
    if (look.icon) PaintIcon(*look.icon, {place.x, place.y + (height - look.size) / 2, look.size, look.size});
    at.start = {place.x + icon, place.y + (height - written) / 2};
    gui.font->Write(marked, at, &list);
    ImGui::Dummy({width, height});
    gui.Placed(place, PlainText(marked), false);
}

bool Gui::PaintButton(std::string_view text, const Look& look, bool repeats)
{
    const engine::MarkedText marked = engine::ReadMarkup(text);
    const GuiRect place = Place(NextWidth(), look.height > 0 ? look.height : look.size * 1.8f);
    const bool isPressed = Press(place, repeats);
    std::uint32_t ground = look.ground ? look.ground : look.isActive ? kChosen : kButton;
    // `IsItemActive` speaks of the item submitted last, so no other item may come between `Press`
    // and here. A finger that drags the page no longer lights the button.
    if (ImGui::IsItemActive() && drag != Drag::Page) ground = Lighter(ground);
    ImGui::GetWindowDrawList()->AddRectFilled(Start(place), End(place), ground, look.ground ? 0 : 5);
    ImGui::PushClipRect(Start(place), End(place), true);
    PaintFace(marked, place, look);
    ImGui::PopClipRect();
    Placed(place, PlainText(marked), true, look.tip);
    return isPressed;
}

/// Icon and text of a button. A text that is too long becomes smaller, as far as it can still be read.
void Gui::PaintFace(const engine::MarkedText& text, GuiRect place, const Look& look)
{
    constexpr float kSmallest = 0.6f, kStackedText = 12;
    const bool hasText = !text.characters.empty();
    if (look.icon) {
        // A stacked icon leaves 12 units for text and 4 for gaps: in a button 60 high and 80 wide
        // its side is 44, and a text gets the 14 below it.
        const float side = look.isStacked ? std::min(place.height - kStackedText - 4, place.width) : look.size * 1.2f;
        const float x = look.isStacked ? place.x + (place.width - side) / 2 : place.x + 3;
        const float y = look.isStacked && hasText ? place.y + 2 : place.y + (place.height - side) / 2;
        PaintIcon(*look.icon, {x, y, side, side});
        if (look.isStacked)
            place = {place.x, y + side, place.width, place.y + place.height - y - side};
        else
            place = {place.x + side + 4, place.y, place.width - side - 4, place.height};
    }
    float size = look.isStacked ? kStackedText : look.size;
    // Shrinks to fit, leaving 6 units free: in a width of 106, a text 125 wide is scaled by 0.8,
    // while one 200 wide would need 0.5 and stops at 0.6. The lower bound of 1.0 keeps an empty
    // text from dividing by zero.
    if (!look.isLeft)
        size *= std::clamp((place.width - 6) / std::max(font->WidthOf(text, size), 1.0f), kSmallest, 1.0f);
    const glm::vec2 start(place.x + (look.isLeft ? 3 : 0), place.y + (place.height - size * 1.25f) / 2);
    font->Write(text, {start, look.isLeft ? 1e6f : place.width, size, kWhite, 1, !look.isLeft},
                ImGui::GetWindowDrawList());
}

Gui::Touch Gui::Strip(float height, std::uint32_t ground)
{
    Gui& gui = I();
    const GuiRect place = gui.Place(gui.NextWidth(), height);
    const bool isHeld = gui.Press(place, true);
    ImGui::GetWindowDrawList()->AddRectFilled(Start(place), End(place), ground);
    gui.Placed(place, "", false);
    return {isHeld, gui.pointer.x - place.x, isHeld ? gui.pointer.x - gui.pointerBefore.x : 0};
}

void Gui::PaintIcon(const engine::Sprite& icon, const GuiRect& place)
{
    if (!icon.GetTexture()) return;
    // `w` goes to the top edge and `y` to the bottom one; the other way round the icon would stand
    // upside down.
    const glm::vec4 corners = icon.Coordinates();
    ImGui::GetWindowDrawList()->AddImage(NameOf(*icon.GetTexture()), Start(place), End(place), {corners.x, corners.w},
                                         {corners.z, corners.y});
}

bool Gui::Button(std::string_view text, const Look& look) { return I().PaintButton(text, look); }

bool Gui::RepeatButton(std::string_view text, float height) { return I().PaintButton(text, {.height = height}, true); }

bool Gui::Toggle(std::string_view text, bool on)
{
    Gui& gui = I();
    constexpr float kMark = 16, kHeight = 26;
    const engine::MarkedText marked = engine::ReadMarkup(text);
    const float width = gui.NextWidth();
    const GuiRect place = gui.Place(width, kHeight);
    const bool isPressed = gui.Press(place);
    ImDrawList& list = *ImGui::GetWindowDrawList();
    const GuiRect box{place.x + 2, place.y + (kHeight - kMark) / 2, kMark, kMark};
    list.AddRectFilled(Start(box), End(box), on ? kChosen : kButton, 3);
    if (on) {
        const ImVec2 tick[] = {{box.x + 3, box.y + 8}, {box.x + 7, box.y + 12}, {box.x + 13, box.y + 4}};
        list.AddPolyline(tick, 3, kWhite, 0, 2.5f);
    }
    gui.font->Write(marked,
                    {{box.x + kMark + 6, place.y + (kHeight - GuiFont::kSize * 1.25f) / 2},
                     width - kMark - 8,
                     GuiFont::kSize,
                     kWhite,
                     1},
                    &list);
    gui.Placed(place, PlainText(marked), true);
    return on != isPressed;
}

int Gui::Toolbar(const std::vector<std::string>& texts, int chosen, float height)
{
    constexpr float kMargin = 8;
    std::vector<float> widths;
    for (const std::string& text : texts) widths.push_back(WidthOf(text) + kMargin);
    const float room = Room().x - kGap * float(texts.size() - 1);
    const float wanted = std::accumulate(widths.begin(), widths.end(), 0.0f);
    // Spare room is shared equally, a lack of it in proportion. Widths of 50 and 100 become 75 and
    // 125 in a room of 200, and 40 and 80 in a room of 120.
    for (float& width : widths)
        width = wanted < room ? width + (room - wanted) / float(texts.size()) : width * room / wanted;
    // The name keeps the row open until the function returns; a nameless group would close at
    // once.
    const Group row = Row(widths);
    int result = chosen;
    for (int i = 0; i < int(texts.size()); ++i)
        if (Button(texts[i], {.height = height, .isActive = i == chosen})) result = i;
    return result;
}

int Gui::SelectionGrid(const std::vector<std::string>& texts, int chosen, int columns)
{
    int result = chosen;
    for (std::size_t first = 0; first < texts.size(); first += columns) {
        // Has widths for a full row even where the texts run out, so the last row stays aligned: 7
        // texts in 3 columns end with one toggle in the first column.
        const Group row = Row(std::vector<float>(columns, 0.0f));
        for (std::size_t i = first; i < std::min(texts.size(), first + columns); ++i)
            if (Toggle(texts[i], int(i) == chosen) && int(i) != chosen) result = int(i);
    }
    return result;
}

float Gui::Slider(float value, float from, float to, float height)
{
    Gui& gui = I();
    const GuiRect place = gui.Place(gui.NextWidth(), height);
    // The label is empty, so the running number tells the library which control this is. It stays
    // the same from pass to pass as long as the controls before it do.
    ImGui::PushID(gui.frames.back().controls++);
    ImGui::SetNextItemWidth(place.width);
    ImGui::PushStyleVar(ImGuiStyleVar_FramePadding, {kPadding, (height - ImGui::GetFontSize()) / 2});
    ImGui::SliderFloat("", &value, from, to, "%.2f");
    ImGui::PopStyleVar();
    ImGui::PopID();
    // Claims the finger, so that `BeginDrag` doesn't turn a slide into a drag of the page.
    if (ImGui::IsItemActive()) gui.drag = Drag::Control;
    gui.Placed(place, engine::ToText(value, "F2"), true);
    return value;
}

void Gui::TextField(std::string& text, const std::string& hint)
{
    Gui& gui = I();
    const float height = ImGui::GetFrameHeight();
    const GuiRect place = gui.Place(gui.NextWidth(), height);
    ImGui::PushID(gui.frames.back().controls++);
    ImGui::SetNextItemWidth(place.width);
    ImGui::InputTextWithHint("", hint.c_str(), &text);
    gui.font->WidthOf(engine::ReadPlain(text));  // it has these signs from the next frame on
    ImGui::PopID();
    if (ImGui::IsItemActive()) gui.drag = Drag::Control;
    // An empty field is recorded under its hint, so readers can still find it.
    gui.Placed(place, text.empty() ? hint : text, true);
}

}  // namespace console
