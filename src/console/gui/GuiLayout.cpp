#include <algorithm>
#include <numeric>

#include "console/gui/Paint.h"
#include "engine/base/Text.h"

namespace console {
namespace {

constexpr float kWheelStep = 60;

}  // namespace

bool Gui::Window(std::string_view title, GuiRect& place, float strip, const std::function<void()>& content)
{
    Gui& gui = I();
    const GuiRect shown = gui.MoveWindow(place, strip);
    gui.window = shown;
    ImGui::SetNextWindowPos(Start(shown));
    ImGui::SetNextWindowSize({shown.width, shown.height});
    ImGui::Begin("window", nullptr,
                 ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoMove | ImGuiWindowFlags_NoSavedSettings |
                     ImGuiWindowFlags_NoScrollWithMouse | ImGuiWindowFlags_NoNav);
    const Group window(&Gui::EndWindow);
    gui.frames.push_back({shown.x + kPadding, shown.x + shown.width - kPadding});
    const GuiRect bar{shown.x, shown.y, shown.width, strip};
    ImGui::GetWindowDrawList()->AddRectFilled(Start(bar), End(bar), kStrip, 5, ImDrawFlags_RoundCornersTop);
    const engine::MarkedText text = engine::ReadMarkup(title);
    const float size = std::min(GuiFont::kSize, strip * 0.7f);
    gui.font->Write(text, {{bar.x, bar.y + (strip - size * 1.25f) / 2}, bar.width, size, kWhite, 1, true},
                    ImGui::GetWindowDrawList());
    gui.Placed(bar, PlainText(text), false);
    ImGui::SetCursorScreenPos({shown.x + kPadding, shown.y + strip + kGap});
    content();
    return gui.isDown && gui.drag == Drag::Window && gui.pointer != gui.pointerBefore;
}

/// Its place once the finger has moved it. It is never larger than the picture, and its strip never outside.
GuiRect Gui::MoveWindow(GuiRect& place, float strip)
{
    const glm::vec2 size = Size();
    const float width = std::min(place.width, size.x), height = std::min(place.height, size.y);
    if (isDown && !wasDown && GuiRect{place.x, place.y, width, strip}.Contains(pointer)) drag = Drag::Window;
    if (isDown && drag == Drag::Window) {
        place.x += pointer.x - pointerBefore.x;
        place.y += pointer.y - pointerBefore.y;
    }
    place.x = std::clamp(place.x, 0.0f, size.x - width);
    place.y = std::clamp(place.y, 0.0f, std::max(size.y - strip, 0.0f));
    return {place.x, place.y, width, std::min(height, size.y - place.y)};
}

void Gui::EndWindow()
{
    frames.clear();
    ImGui::Dummy({});  // the library wants a window to end with a control
    ImGui::End();
}

Gui::Group Gui::Row(std::vector<float> widths, float gap)
{
    Gui& gui = I();
    ++gui.row;
    const Frame& frame = gui.frames.back();
    const float fixed = std::accumulate(widths.begin(), widths.end(), gap * float(widths.size() - 1));
    const auto shares = std::count(widths.begin(), widths.end(), 0.0f);
    const float share = std::max((frame.right - frame.left - fixed) / float(std::max<std::ptrdiff_t>(shares, 1)), 1.0f);
    std::replace(widths.begin(), widths.end(), 0.0f, share);
    const float top = ImGui::GetCursorScreenPos().y;
    gui.line = {std::move(widths), 0, frame.left, top, top, gap};
    return Group(&Gui::EndRow);
}

void Gui::EndRow()
{
    if (line) ImGui::SetCursorScreenPos({frames.back().left, line->bottom + line->gap});
    line.reset();
}

Gui::Group Gui::Box()
{
    Gui& gui = I();
    const Frame outer = gui.frames.back();
    const float top = ImGui::GetCursorScreenPos().y;
    gui.frames.push_back({outer.left + kPadding, outer.right - kPadding, outer.controls});
    gui.frames.back().top = top;
    ImGui::SetCursorScreenPos({outer.left + kPadding, top + kPadding});
    return Group(&Gui::EndBox);
}

void Gui::EndBox()
{
    const Frame box = frames.back();
    frames.pop_back();
    frames.back().controls = box.controls;
    const float bottom = ImGui::GetCursorScreenPos().y - kGap + kPadding;
    ImGui::GetWindowDrawList()->AddRect({frames.back().left, box.top}, {frames.back().right, bottom}, kBorder, 5);
    ImGui::SetCursorScreenPos({frames.back().left, bottom + kGap});
}

void Gui::List(glm::vec2& position, float height, float rowHeight, int count, const std::function<void(int)>& draw)
{
    const float whole = rowHeight * float(count);
    position.y = std::clamp(position.y, 0.0f, std::max(whole - height, 0.0f));
    ImGui::SetNextWindowContentSize({0, whole});
    const Group scroll = Scroll(position, height);
    const float top = ImGui::GetCursorScreenPos().y;
    const int first = std::max(int(position.y / rowHeight), 0);
    const int end = std::min(count, first + int(height / rowHeight) + 2);
    for (int i = first; i < end; ++i) {
        I().frames.back().controls = i * 8;  // a row keeps its press while others come and go
        ImGui::SetCursorScreenPos({I().frames.back().left, top + rowHeight * float(i)});
        draw(i);
    }
}

Gui::Group Gui::Scroll(glm::vec2& position, float height)
{
    Gui& gui = I();
    const GuiRect place = gui.Place(gui.NextWidth(), height > 0 ? height : std::max(Room().y, 1.0f));
    if (gui.drag == Drag::Page && gui.dragged == &position) position.y -= gui.pointer.y - gui.pointerBefore.y;
    if (gui.wheeledPart == &position) position.y -= std::exchange(gui.wheeled, 0.0f) * kWheelStep;
    position.y = std::max(position.y, 0.0f);
    ImGui::SetNextWindowScroll({0, position.y});
    ImGui::BeginChild(ImGui::GetCurrentWindow()->GetID(gui.frames.back().controls++), {place.width, place.height},
                      false, ImGuiWindowFlags_NoScrollWithMouse | ImGuiWindowFlags_NoNav);
    // The library knows whole units only; a slow drag moves by less.
    const float shownFrom = ImGui::GetScrollY();
    if (!ImGui::IsWindowAppearing() && std::abs(shownFrom - position.y) >= 1) position.y = shownFrom;
    const float right = ImGui::GetCursorScreenPos().x + ImGui::GetContentRegionAvail().x;
    Frame frame{place.x, right};
    frame.scroll = &position;
    frame.shown = {place.x, place.y, right - place.x, place.height};
    if (frame.shown.Contains(gui.pointer)) gui.hovered = &position;
    gui.frames.push_back(frame);
    gui.outerLine.push_back(std::exchange(gui.line, std::nullopt));
    return Group(&Gui::EndScroll);
}

void Gui::EndScroll()
{
    const Frame frame = frames.back();
    const bool hasRevealed = revealedPlace && revealedDepth >= frames.size();
    frames.pop_back();
    line = outerLine.back();
    outerLine.pop_back();
    ImGui::Dummy({});
    ImGui::EndChild();
    if (!hasRevealed) return;
    revealedDepth = frames.size();
    const float above = frame.shown.y - revealedPlace->y;
    const float below = revealedPlace->y + revealedPlace->height - frame.shown.y - frame.shown.height;
    const float shift = above > 0 ? -above : std::max(below, 0.0f);
    frame.scroll->y += shift;
    revealedPlace->y -= shift;
}

void Gui::Space(float height)
{
    Gui& gui = I();
    if (gui.line) {
        gui.Place(gui.NextWidth(), height);
        return;
    }
    const ImVec2 at = ImGui::GetCursorScreenPos();
    ImGui::SetCursorScreenPos({at.x, at.y + height});
}

glm::vec2 Gui::Room()
{
    const Frame& frame = I().frames.back();
    const ImVec2 window = ImGui::GetWindowPos(), size = ImGui::GetWindowSize();
    const float top = I().line ? I().line->top : ImGui::GetCursorScreenPos().y;
    return {frame.right - frame.left, window.y + size.y - top - kPadding};
}

// --- placing ---------------------------------------------------------------------------------------------------

float Gui::NextWidth() const
{
    if (!line) return frames.back().right - frames.back().left;
    return line->next < line->widths.size() ? line->widths[line->next] : 1;
}

GuiRect Gui::Place(float width, float height)
{
    GuiRect place{frames.back().left, ImGui::GetCursorScreenPos().y, width, height};
    if (line) {
        place.x = line->x;
        place.y = line->top;
        ++line->next;
        line->x += width + line->gap;
        line->bottom = std::max(line->bottom, line->top + height);
    } else {
        ++row;
    }
    ImGui::SetCursorScreenPos(Start(place));
    return place;
}

void Gui::Placed(const GuiRect& place, std::string text, bool isPressable, std::string tip)
{
    controls.push_back({std::move(text), std::move(tip), place, row, isPressable});
    if (revealed.empty() || revealedPlace || !isPressable || !controls.back().Is(revealed)) return;
    revealedPlace = place;
    revealedDepth = frames.size();
}

/// Makes the place one that can be pressed. True when a tap on it ends, or in every pass while it is held.
bool Gui::Press(const GuiRect& place, bool repeats)
{
    ImGui::PushID(frames.back().controls++);
    const bool isTapped = ImGui::InvisibleButton("", {std::max(place.width, 1.0f), std::max(place.height, 1.0f)});
    ImGui::PopID();
    if (repeats) {
        if (ImGui::IsItemActive()) drag = Drag::Control;
        return ImGui::IsItemActive() && ImGui::IsItemHovered();
    }
    return isTapped && drag != Drag::Page && drag != Drag::Window;
}

bool GuiControl::Is(std::string_view wanted) const
{
    return engine::Trim(text) == engine::Trim(wanted) || (!tip.empty() && tip == wanted);
}

const GuiControl* Gui::Find(std::string_view text) const
{
    const GuiControl* found = nullptr;
    for (const GuiControl& control : controls) {
        if (!control.Is(text)) continue;
        if (control.isPressable) return &control;
        if (!found) found = &control;
    }
    return found;
}

}  // namespace console
