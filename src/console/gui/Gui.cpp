/*
 * Queues input for the console and turns it into one Dear ImGui frame per `Advance`, which `Draw`
 * then puts on the screen with OpenGL. `Take` stores finger moves, wheel turns and held keys
 * between frames; `Advance` follows the moves up to the next press or release, hands the state to
 * the library and lets the pages fill the frame in `Pass`. Until drawing, textures in the draw
 * data are pointers to `engine::Texture`; `ResolveTextures` swaps them for OpenGL numbers. The
 * library acts on its current context, so that has to be set before its calls.
 */
#include "console/gui/Gui.h"

#include <backends/imgui_impl_opengl3.h>

#include <algorithm>

#include "console/gui/Paint.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/device/Screen.h"
#include "engine/device/SystemServices.h"
#include "engine/render/Texture.h"

namespace console {
namespace {

constexpr float kDragStart = 8;  // a finger that moves less means a tap

/// Before each frame: which of the keys that mean something to a text field are held.
void TellKeys(ImGuiIO& io, const std::set<engine::Key>& held)
{
    using engine::Key;
    constexpr std::pair<ImGuiKey, Key> kKeys[] = {{ImGuiKey_LeftArrow, Key::Left},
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
#if IMGUI_VERSION_NUM < 18900
    for (const auto& [theirs, ours] : kKeys) {
        io.KeyMap[theirs] = int(ours);
        io.KeysDown[int(ours)] = held.contains(ours);
    }
    io.KeyCtrl = held.contains(Key::Control);
    io.KeyShift = held.contains(Key::Shift);
#else
    for (const auto& [theirs, ours] : kKeys) io.AddKeyEvent(theirs, held.contains(ours));
    io.AddKeyEvent(ImGuiMod_Ctrl, held.contains(Key::Control));
    io.AddKeyEvent(ImGuiMod_Shift, held.contains(Key::Shift));
#endif
}

void UseClipboard(ImGuiIO& io)
{
    io.SetClipboardTextFn = [](void*, const char* text) { engine::SystemServices::Get().SetClipboard(text); };
    io.GetClipboardTextFn = [](void*) {
        // Static because the library reads the returned pointer after the function has ended; the
        // next call overwrites the text.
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
    // Events count y from the bottom, the GUI from the top. At a height of 1000 and scale 2, the
    // pixel (100, 900) is the point (50, 50).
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
    // Buttons become negative, touches keep their number, and 0 stands for no finger: button 0 is
    // -1, button 1 is -2. Touch numbers therefore have to be above 0.
    const int id = isMouse ? -1 - event.id : event.id;
    switch (event.kind) {
        case Kind::MouseDown:
        case Kind::TouchDown:
            // A press outside the window makes the next `Feed` take the focus from a text field.
            leavesField |= !isOver;
            if (!isOver || finger) return isOver;
            finger = id;
            // Other mouse buttons are followed too, but as a pointer that isn't down, so they
            // press nothing.
            moves.push_back({point, isMouse ? event.id == 0 : true});
            return true;
        case Kind::MouseMove:
            if (finger > 0) return false;
            // The move is queued without a button state of its own: it inherits that of the newest
            // queued move, or the current one if the queue is empty.
            moves.push_back({point, moves.empty() ? isDown : moves.back().isDown});
            return finger || isOver;
        case Kind::TouchMove:
            if (finger != id) return false;
            moves.push_back({point, true});
            return true;
        default:
            if (finger != id) return false;
            moves.push_back({point, false});
            finger = 0;
            return true;
    }
}

/// Up to its next press or release: a pass sees each of them, however quick the tap or slow the frame.
void Gui::FollowFinger()
{
    while (!moves.empty()) {
        const Move next = moves.front();
        moves.pop_front();
        pointer = next.to;
        // Moves that leave the button state alone are run through in one go; a change ends this
        // pass's share. A press and release queued in one frame thus fill two passes, one with the
        // finger down and one with it up.
        if (std::exchange(isDown, next.isDown) == next.isDown) continue;
        // A new press may land far from the last pointer; without this the jump would count as
        // movement.
        if (isDown) pointerBefore = pointer;
        return;
    }
}

bool Gui::TakeKey(const engine::InputEvent& event)
{
    using Kind = engine::InputEvent::Kind;
    ImGui::SetCurrentContext(context);
    if (event.kind == Kind::KeyUp) {
        const bool isHeld = heldKeys.contains(event.key);
        // The key stays held until `Advance` has run a pass, so one pressed and released between
        // two frames is still seen once. A release is claimed if its press was, even when typing
        // has ended since.
        if (isHeld) releasedKeys.push_back(event.key);
        return isHeld;
    }
    if (!isTyping) return false;
    if (event.kind == Kind::Text)
        ImGui::GetIO().AddInputCharactersUTF8(event.text.c_str());
    else
        heldKeys.insert(event.key);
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
    TellKeys(io, heldKeys);
    if (std::exchange(leavesField, false)) ImGui::ClearActiveID();
}

// --- the frame -------------------------------------------------------------------------------------------------

void Gui::Advance()
{
    if (!pages.IsActive()) {
        controls.clear();
        window = {};
        isTyping = isDown = false;
        moves.clear();
        heldKeys.clear();
        finger = 0;
        return;
    }
    ImGui::SetCurrentContext(context);
    if (!font) font = std::make_unique<GuiFont>();
    font->Refresh(pages.GuiScale());
    ImGui::GetIO().Fonts->SetTexID(NameOf(font->Picture()));
    // The order matters: `Feed` passes on the pointer that `FollowFinger` has moved, and
    // `BeginDrag` resets the drag before a control can claim the new press in `Pass`.
    FollowFinger();
    Feed();
    BeginDrag();
    ImGui::NewFrame();
    Pass();
    ImGui::Render();
    areTexturesResolved = false;
    for (const engine::Key key : std::exchange(releasedKeys, {})) heldKeys.erase(key);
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
    // Caught here so that `Advance` still reaches `Render` and the bookkeeping after it.
    try {
        pages.OnGUI();
    } catch (const std::exception& thrown) {
        error = thrown.what();
        if (error != lastError) engine::Log::Exception("the console's page", std::current_exception());
    }
    lastError = error;  // a page that fails in every pass says so once
    revealed.clear();
    revealedPlace.reset();
    // Which scrolled part lies under the finger is known once the pages have been drawn, so a
    // press is assigned to it here and not in `BeginDrag`.
    if (isDown && !wasDown) dragged = hovered;
    // The turns collected so far are paired with the part under the pointer and stand ready for
    // the next pass; the collector restarts at 0.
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
        // A press becomes a page drag once it strays more than 8 units and no window or control
        // has claimed it. From (100, 100), the point (105, 105) is about 7.1 away and still a tap;
        // (106, 106) is about 8.5 away and drags.
        drag = Drag::Page;
    } else if (!isDown && !wasDown) {
        // Cleared one frame after the release, so the pass that sees the release still knows the
        // part.
        dragged = nullptr;
    }
}

void Gui::Draw()
{
    if (!pages.IsActive()) return;
    ImGui::SetCurrentContext(context);
    ImDrawData* data = ImGui::GetDrawData();
    if (!data) return;
    if (!inContext) EnterContext();
    // `Draw` may run more than once for one `Advance`. Resolving twice would read an OpenGL number
    // as a pointer.
    if (!std::exchange(areTexturesResolved, true)) ResolveTextures(*data);
    ImGui_ImplOpenGL3_RenderDrawData(data);
}

void Gui::EnterContext()
{
    LeaveContext();
    ImGui_ImplOpenGL3_Init("#version 300 es");
    ImGui::GetIO().BackendFlags &= ImGuiBackendFlags_RendererHasVtxOffset;  // the letters' picture stays ours
    // This call makes the shaders and buffers, whose presence `inContext` then stands for.
    ImGui_ImplOpenGL3_NewFrame();
    inContext.Make();
}

void Gui::LeaveContext()
{
    ImGuiIO& io = ImGui::GetIO();
    if (!io.BackendRendererUserData) return;
    if (inContext) {
        io.Fonts->SetTexID(ImTextureID(0));  // else it takes the name for a number, and deletes that
        return ImGui_ImplOpenGL3_Shutdown();
    }
    // Its objects went with their context; in another one their numbers may belong to somebody else.
    ImGui::MemFree(std::exchange(io.BackendRendererUserData, nullptr));
}

/// Puts each picture's number in the drawing context in the place of its name.
void Gui::ResolveTextures(ImDrawData& data)
{
#if IMGUI_VERSION_NUM >= 19200
    data.Textures = nullptr;  // its back end would make the letters' picture once more
#endif
    for (int i = 0; i < data.CmdListsCount; ++i)
        for (ImDrawCmd& command : data.CmdLists[i]->CmdBuffer) {
            // The pointer is followed here, so a texture used in a pass has to live until the
            // first `Draw` after it.
            const auto* picture = reinterpret_cast<const engine::Texture*>(command.GetTexID());
            const auto id = ImTextureID(std::uintptr_t(picture->GpuId()));
#if IMGUI_VERSION_NUM < 19200
            command.TextureId = id;
#else
            command.TexRef = id;
#endif
        }
}

}  // namespace console
