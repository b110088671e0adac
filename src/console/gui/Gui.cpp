#include "console/gui/Gui.h"

#include <backends/imgui_impl_opengl3.h>
#include <imgui.h>
#include <imgui_internal.h>
#include <imgui_stdlib.h>

#include <algorithm>
#include <cmath>
#include <numeric>

#include "engine/assets/Sprite.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Screen.h"
#include "engine/device/SystemServices.h"

namespace console {
namespace {

constexpr float kGap = 4, kPadding = 6;
constexpr float kDragStart = 8;  // a finger that moves less means a tap
constexpr float kWheelStep = 60;
constexpr std::uint32_t kGround = IM_COL32(24, 28, 38, 235), kStrip = IM_COL32(52, 60, 82, 255);
constexpr std::uint32_t kButton = IM_COL32(64, 74, 100, 255), kChosen = IM_COL32(58, 122, 196, 255);
constexpr std::uint32_t kBorder = IM_COL32(92, 104, 134, 160), kWhite = IM_COL32_WHITE;

ImVec2 To(glm::vec2 point) { return {point.x, point.y}; }
ImVec2 Start(const GuiRect& rect) { return {rect.x, rect.y}; }
ImVec2 End(const GuiRect& rect) { return {rect.x + rect.width, rect.y + rect.height}; }

std::string PlainText(const std::u32string& characters)
{
    std::u16string text;
    for (const char32_t character : characters) {
        if (character < 0x10000) {
            text += char16_t(character);
        } else {
            text += char16_t(0xD7C0 + (character >> 10));
            text += char16_t(0xDC00 + (character & 0x3FF));
        }
    }
    return engine::FromUtf16(text);
}

std::uint32_t Lighter(std::uint32_t color)
{
    const auto part = [&](int shift) { return std::min((color >> shift & 0xFF) + 26, 255u) << shift; };
    return part(0) | part(8) | part(16) | (color & 0xFF000000);
}

// The library asks for a key by the number that it was told here: the engine's own.
void MapKeys(ImGuiIO& io)
{
    using engine::Key;
    const std::pair<ImGuiKey, Key> keys[] = {{ImGuiKey_LeftArrow, Key::Left},
                                             {ImGuiKey_RightArrow, Key::Right},
                                             {ImGuiKey_UpArrow, Key::Up},
                                             {ImGuiKey_DownArrow, Key::Down},
                                             {ImGuiKey_Home, Key::Home},
                                             {ImGuiKey_End, Key::End},
                                             {ImGuiKey_Delete, Key::Delete},
                                             {ImGuiKey_Backspace, Key::Backspace},
                                             {ImGuiKey_Enter, Key::Return},
                                             {ImGuiKey_Escape, Key::Escape},
                                             {ImGuiKey_A, Key::A},
                                             {ImGuiKey_C, Key::C},
                                             {ImGuiKey_V, Key::V},
                                             {ImGuiKey_X, Key::X},
                                             {ImGuiKey_Y, Key::Y},
                                             {ImGuiKey_Z, Key::Z}};
    for (const auto& [theirs, ours] : keys) io.KeyMap[theirs] = int(ours);
}

void UseClipboard(ImGuiIO& io)
{
    io.SetClipboardTextFn = [](void*, const char* text) { engine::SystemServices::Get().SetClipboard(text); };
    io.GetClipboardTextFn = [](void*) {
        static std::string text;
        text = engine::SystemServices::Get().Clipboard();
        return text.c_str();
    };
}

void SetStyle()
{
    ImGuiStyle& style = ImGui::GetStyle();
    style.WindowPadding = style.FramePadding = {kPadding, kPadding};
    style.ItemSpacing = {kGap, kGap};
    style.WindowRounding = style.FrameRounding = style.ScrollbarRounding = 5;
    style.WindowBorderSize = 0;
    style.WindowMinSize = {1, 1};
    style.ScrollbarSize = 10;
    style.GrabMinSize = 22;
    const auto paint = [&](ImGuiCol part, std::uint32_t color) {
        style.Colors[part] = ImGui::ColorConvertU32ToFloat4(color);
    };
    paint(ImGuiCol_WindowBg, kGround);
    paint(ImGuiCol_ScrollbarBg, 0);
    paint(ImGuiCol_ScrollbarGrab, kButton);
    for (const ImGuiCol part : {ImGuiCol_FrameBg, ImGuiCol_FrameBgHovered, ImGuiCol_FrameBgActive})
        paint(part, IM_COL32(12, 14, 20, 255));
    for (const ImGuiCol part : {ImGuiCol_SliderGrab, ImGuiCol_SliderGrabActive}) paint(part, kChosen);
}

}  // namespace

Gui::Gui(GuiPages& pages) : pages(pages), context(ImGui::CreateContext())
{
    ImGui::SetCurrentContext(context);
    ImGuiIO& io = ImGui::GetIO();
    io.IniFilename = nullptr;
    MapKeys(io);
    UseClipboard(io);
    SetStyle();
}

Gui::~Gui()
{
    ImGui::SetCurrentContext(context);
    LeaveContext();
    ImGui::DestroyContext(context);
}

// --- input -----------------------------------------------------------------------------------------------------

glm::vec2 Gui::Size() const { return glm::vec2(engine::Screen::Size()) / pages.GuiScale(); }

glm::vec2 Gui::FromPicture(glm::vec2 pixels) const
{
    return glm::vec2(pixels.x, float(engine::Screen::Height()) - pixels.y) / pages.GuiScale();
}

glm::vec2 Gui::ToPicture(glm::vec2 point) const
{
    point *= pages.GuiScale();
    return {point.x, float(engine::Screen::Height()) - point.y};
}

bool Gui::Take(const engine::InputEvent& event)
{
    using Kind = engine::InputEvent::Kind;
    if (!pages.IsActive()) return false;
    switch (event.kind) {
        case Kind::KeyDown:
        case Kind::KeyUp:
        case Kind::Text:
            return TakeKey(event);
        case Kind::Wheel:
            if (!window.Contains(FromPicture(engine::Input::Get().Device().pointer))) return false;
            wheel += event.wheel.y;
            return true;
        default:
            return TakeFinger(event);
    }
}

/// The left mouse button, or the first finger on the window; the others do nothing there.
bool Gui::TakeFinger(const engine::InputEvent& event)
{
    using Kind = engine::InputEvent::Kind;
    const glm::vec2 point = FromPicture(event.position);
    const bool isOver = window.Contains(point);
    const bool isMouse = event.kind == Kind::MouseDown || event.kind == Kind::MouseMove || event.kind == Kind::MouseUp;
    const int id = isMouse ? -1 - event.id : event.id;
    switch (event.kind) {
        case Kind::MouseDown:
        case Kind::TouchDown:
            leavesField |= !isOver;
            if (!isOver || finger) return isOver;
            finger = id;
            isDown = isMouse ? event.id == 0 : true;
            pointer = pointerBefore = point;
            return true;
        case Kind::MouseMove:
            if (finger > 0) return false;
            pointer = point;
            return finger || isOver;
        case Kind::TouchMove:
            if (finger != id) return false;
            pointer = point;
            return true;
        default:
            if (finger != id) return false;
            pointer = point;
            finger = 0;
            isDown = false;
            return true;
    }
}

bool Gui::TakeKey(const engine::InputEvent& event)
{
    using Kind = engine::InputEvent::Kind;
    ImGui::SetCurrentContext(context);
    ImGuiIO& io = ImGui::GetIO();
    bool& isHeld = io.KeysDown[int(event.key)];
    if (event.kind == Kind::KeyUp) return std::exchange(isHeld, false);
    if (!isTyping) return false;
    if (event.kind == Kind::Text)
        io.AddInputCharactersUTF8(event.text.c_str());
    else
        isHeld = true;
    return true;
}

void Gui::Feed()
{
    ImGuiIO& io = ImGui::GetIO();
    const float scale = pages.GuiScale();
    constexpr float kNoRounding = 0.01f;  // the picture's last pixel isn't lost
    io.DisplaySize = To((glm::vec2(engine::Screen::Size()) + kNoRounding) / scale);
    io.DisplayFramebufferScale = {scale, scale};
    io.DeltaTime = std::max(engine::Clock::UnscaledDelta(), 1e-4f);
    io.MousePos = To(pointer);
    io.MouseDown[0] = isDown;
    io.KeyCtrl = io.KeysDown[int(engine::Key::Control)];
    io.KeyShift = io.KeysDown[int(engine::Key::Shift)];
    if (std::exchange(leavesField, false)) ImGui::ClearActiveID();
}

// --- the frame -------------------------------------------------------------------------------------------------

void Gui::Advance()
{
    if (!pages.IsActive()) {
        controls.clear();
        window = {};
        isTyping = false;
        return;
    }
    ImGui::SetCurrentContext(context);
    if (!font) font = std::make_unique<GuiFont>();
    isFontNew |= font->Refresh(pages.GuiScale());
    ImGui::GetIO().Fonts->SetTexID(nullptr);  // see `ResolveTextures`
    Feed();
    BeginDrag();
    ImGui::NewFrame();
    Pass();
    ImGui::Render();
    areTexturesResolved = false;
    isTyping = ImGui::GetIO().WantTextInput;
    wasDown = isDown;
    pointerBefore = pointer;
}

void Gui::Pass()
{
    controls.clear();
    row = 0;
    hovered = nullptr;
    std::string error;
    try {
        pages.OnGUI();
    } catch (const std::exception& thrown) {
        error = thrown.what();
        if (error != lastError) engine::Log::Exception("the console's page", std::current_exception());
    }
    lastError = error;  // a page that fails in every pass says so once
    revealed.clear();
    revealedPlace.reset();
    if (isDown && !wasDown) dragged = hovered;
    wheeled = std::exchange(wheel, 0.0f);
    wheeledPart = hovered;
}

void Gui::BeginDrag()
{
    if (isDown && !wasDown) {
        drag = Drag::None;
        dragged = nullptr;
        pressedAt = pointer;
    } else if (isDown && drag == Drag::None && dragged && glm::distance(pointer, pressedAt) > kDragStart) {
        drag = Drag::Page;
    }
}

void Gui::Draw()
{
    if (!pages.IsActive()) return;
    ImGui::SetCurrentContext(context);
    ImDrawData* data = ImGui::GetDrawData();
    if (!data) return;
    if (!inContext) EnterContext();
    if (std::exchange(isFontNew, false)) MakeFontTexture();
    if (!std::exchange(areTexturesResolved, true)) ResolveTextures(*data);
    ImGui_ImplOpenGL3_RenderDrawData(data);
}

void Gui::EnterContext()
{
    LeaveContext();
    ImGui_ImplOpenGL3_Init("#version 300 es");
    ImGui_ImplOpenGL3_NewFrame();
    inContext.Make();
    isFontNew = true;
}

void Gui::LeaveContext()
{
    ImGuiIO& io = ImGui::GetIO();
    if (!io.BackendRendererUserData) return;
    if (inContext) return ImGui_ImplOpenGL3_Shutdown();
    // Its objects went with their context; in another one their numbers may belong to somebody else.
    ImGui::MemFree(std::exchange(io.BackendRendererUserData, nullptr));
}

void Gui::MakeFontTexture()
{
    ImGui_ImplOpenGL3_DestroyFontsTexture();
    ImGui_ImplOpenGL3_CreateFontsTexture();
    fontTexture = ImGui::GetIO().Fonts->TexID;
}

/// The pass names the font by nothing and other pictures by their address: it also runs without a drawing context.
void Gui::ResolveTextures(ImDrawData& data) const
{
    for (int i = 0; i < data.CmdListsCount; ++i)
        for (ImDrawCmd& command : data.CmdLists[i]->CmdBuffer) {
            const auto* picture = static_cast<const engine::Texture*>(command.TextureId);
            command.TextureId = picture ? ImTextureID(std::uintptr_t(picture->GpuId())) : fontTexture;
        }
}

// --- windows and groups ----------------------------------------------------------------------------------------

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
    gui.Placed(bar, PlainText(text.characters), false);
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
    if (!ImGui::IsWindowAppearing()) position.y = ImGui::GetScrollY();
    const float right = ImGui::GetWindowPos().x + ImGui::GetWindowContentRegionMax().x;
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

// --- controls --------------------------------------------------------------------------------------------------

float Gui::WidthOf(std::string_view text, float size) { return I().font->WidthOf(engine::ReadMarkup(text), size); }

void Gui::Label(std::string_view text, const Look& look)
{
    Gui& gui = I();
    const engine::MarkedText marked = engine::ReadMarkup(text);
    const float width = gui.NextWidth(), icon = look.icon ? look.size * 1.3f : 0;
    GuiFont::Place at{{0, 0}, width - icon, look.size, kWhite, look.lines};
    const float written = std::max(gui.font->Write(marked, at, nullptr).y, look.size);
    const float height = std::max(look.height, written);
    const GuiRect place = gui.Place(width, height);
    ImDrawList& list = *ImGui::GetWindowDrawList();
    if (look.ground) list.AddRectFilled(Start(place), End(place), look.ground);
    if (look.icon) PaintIcon(*look.icon, {place.x, place.y + (height - look.size) / 2, look.size, look.size});
    at.start = {place.x + icon, place.y + (height - written) / 2};
    gui.font->Write(marked, at, &list);
    ImGui::Dummy({width, height});
    gui.Placed(place, PlainText(marked.characters), false);
}

bool Gui::PaintButton(std::string_view text, const Look& look, bool repeats)
{
    const engine::MarkedText marked = engine::ReadMarkup(text);
    const GuiRect place = Place(NextWidth(), look.height > 0 ? look.height : look.size * 1.8f);
    const bool isPressed = Press(place, repeats);
    std::uint32_t ground = look.ground ? look.ground : look.isActive ? kChosen : kButton;
    if (ImGui::IsItemActive() && drag != Drag::Page) ground = Lighter(ground);
    ImGui::GetWindowDrawList()->AddRectFilled(Start(place), End(place), ground, look.ground ? 0 : 5);
    ImGui::PushClipRect(Start(place), End(place), true);
    PaintFace(marked, place, look);
    ImGui::PopClipRect();
    Placed(place, PlainText(marked.characters), true, look.tip);
    return isPressed;
}

/// Icon and text of a button. A text that is too long becomes smaller, as far as it can still be read.
void Gui::PaintFace(const engine::MarkedText& text, GuiRect place, const Look& look)
{
    constexpr float kSmallest = 0.6f, kStackedText = 12;
    const bool hasText = !text.characters.empty();
    if (look.icon) {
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
    const glm::vec4 corners = icon.Coordinates();
    ImGui::GetWindowDrawList()->AddImage(const_cast<engine::Texture*>(icon.GetTexture().get()), Start(place),
                                         End(place), {corners.x, corners.w}, {corners.z, corners.y});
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
    gui.Placed(place, PlainText(marked.characters), true);
    return on != isPressed;
}

int Gui::Toolbar(const std::vector<std::string>& texts, int chosen, float height)
{
    constexpr float kMargin = 8;
    std::vector<float> widths;
    for (const std::string& text : texts) widths.push_back(WidthOf(text) + kMargin);
    const float room = Room().x - kGap * float(texts.size() - 1);
    const float wanted = std::accumulate(widths.begin(), widths.end(), 0.0f);
    for (float& width : widths)
        width = wanted < room ? width + (room - wanted) / float(texts.size()) : width * room / wanted;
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
    ImGui::PushID(gui.frames.back().controls++);
    ImGui::SetNextItemWidth(place.width);
    ImGui::PushStyleVar(ImGuiStyleVar_FramePadding, {kPadding, (height - ImGui::GetFontSize()) / 2});
    ImGui::SliderFloat("", &value, from, to, "%.2f");
    ImGui::PopStyleVar();
    ImGui::PopID();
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
    ImGui::PopID();
    if (ImGui::IsItemActive()) gui.drag = Drag::Control;
    gui.Placed(place, text.empty() ? hint : text, true);
}

}  // namespace console
