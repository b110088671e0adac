#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "console/gui/GuiFont.h"
#include "engine/device/Input.h"
#include "engine/device/Overlay.h"
#include "engine/render/GpuObject.h"

struct ImDrawData;
struct ImGuiContext;

namespace engine {
class Sprite;
}

namespace console {

/// From the top left, in units of the GUI.
struct GuiRect {
    float x = 0, y = 0, width = 0, height = 0;
    bool Contains(glm::vec2 point) const
    {
        return point.x >= x && point.y >= y && point.x < x + width && point.y < y + height;
    }
    glm::vec2 Middle() const { return {x + width / 2, y + height / 2}; }
    friend bool operator==(const GuiRect&, const GuiRect&) = default;
};

/// What a pass has drawn, for those who read and press without eyes and hands.
struct GuiControl {
    std::string text;  ///< without its tags
    std::string tip;   ///< what its icon means
    GuiRect place;
    int row = 0;
    bool isPressable = false;

    bool Is(std::string_view wanted) const;
};

/// Who fills the GUI: once a frame, as long as it is active.
class GuiPages {
public:
    virtual ~GuiPages() = default;
    virtual bool IsActive() const = 0;
    virtual float GuiScale() const = 0;
    virtual void OnGUI() = 0;
};

/// The controls of the console's pages. A pass names them one after the other, each below the last or, in a row, beside
/// it; what they look like and where they stand follows from that. Texts may have the tags <b> and <color=…>.
class Gui : public engine::Overlay {
public:
    explicit Gui(GuiPages& pages);
    ~Gui() override;

    // --- for a pass

    /// A window that is dragged by the strip at its top and stays in the picture. True while it is dragged.
    static bool Window(std::string_view title, GuiRect& place, float strip, const std::function<void()>& content);

    /// Ends with its scope, whatever happens there.
    class [[nodiscard]] Group {
    public:
        explicit Group(void (Gui::*close)()) : close(close) {}
        Group(const Group&) = delete;
        ~Group() { (Gui::I().*close)(); }

    private:
        void (Gui::*close)();
    };
    /// The next controls stand side by side, in these widths. Those of width 0 share what is left.
    static Group Row(std::vector<float> widths, float gap = 4);
    static Group Box();
    /// A part with a height of its own (0: all that is left) that scrolls by drag and wheel.
    static Group Scroll(glm::vec2& position, float height = 0);
    /// A scrolled part with very many rows of one height, of which only those in sight are drawn.
    static void List(glm::vec2& position, float height, float rowHeight, int count,
                     const std::function<void(int)>& draw);
    static void Space(float height);

    struct Look {
        float height = 0;  ///< 0: as high as the text
        float size = GuiFont::kSize;
        std::uint32_t ground = 0;  ///< colour behind it; 0: that of its kind
        int lines = 1000;
        const engine::Sprite* icon = nullptr;
        bool isActive = false;
        bool isLeft = false;     ///< else a button's text stands in its middle
        bool isStacked = false;  ///< its text stands small below the icon
        const char* tip = "";    ///< what the icon means, for those who read without eyes
    };
    static void Label(std::string_view text, const Look& look);
    static void Label(std::string_view text) { Label(text, Look{}); }
    static bool Button(std::string_view text, const Look& look);
    static bool Button(std::string_view text, float height = 30) { return Button(text, Look{.height = height}); }
    /// True in every pass in which it is held.
    static bool RepeatButton(std::string_view text, float height);
    static bool Toggle(std::string_view text, bool on);
    /// One of them is chosen; returns which.
    static int Toolbar(const std::vector<std::string>& texts, int chosen, float height);
    static int SelectionGrid(const std::vector<std::string>& texts, int chosen, int columns);
    static float Slider(float value, float from, float to, float height);
    static void TextField(std::string& text, const std::string& hint);
    /// A plain ground that feels the finger.
    struct Touch {
        bool isHeld = false;
        float place = 0;  ///< from its left
        float moved = 0;  ///< to the right, since the last pass
    };
    static Touch Strip(float height, std::uint32_t ground);

    /// Width and height that are left where the next control would stand.
    static glm::vec2 Room();
    static float WidthOf(std::string_view text, float size = GuiFont::kSize);

    // --- for readers

    static Gui& I() { return static_cast<Gui&>(*Overlay::Find()); }
    const std::vector<GuiControl>& Controls() const { return controls; }
    /// The first control to press that has this text, else the first text. None if the page has none.
    const GuiControl* Find(std::string_view text) const;
    /// Scrolls until the control shows, in the next pass.
    void Reveal(const std::string& text) { revealed = text; }
    /// In pixels from the picture's bottom left, as events have them.
    glm::vec2 ToPicture(glm::vec2 point) const;
    /// Of the picture.
    glm::vec2 Size() const;

    bool Take(const engine::InputEvent& event) override;
    void Advance() override;
    void Draw() override;

private:
    /// A window, box or scrolled part: controls stand between its sides.
    struct Frame {
        float left, right;
        int controls = 0;  ///< to press so far: what tells them apart from pass to pass
        glm::vec2* scroll = nullptr;
        GuiRect shown{};
        float top = 0;  ///< of a box
    };
    struct Line {
        std::vector<float> widths;
        std::size_t next = 0;
        float x, top, bottom, gap;
    };
    enum class Drag { None, Window, Page, Control };
    struct Move {
        glm::vec2 to;
        bool isDown;
    };

    glm::vec2 FromPicture(glm::vec2 pixels) const;
    bool TakeFinger(const engine::InputEvent& event);
    bool TakeKey(const engine::InputEvent& event);
    void FollowFinger();
    void Feed();
    void BeginDrag();
    void Pass();

    void EnterContext();
    void LeaveContext();
    static void ResolveTextures(ImDrawData& data);

    GuiRect MoveWindow(GuiRect& place, float strip);
    void EndWindow();
    void EndRow();
    void EndBox();
    void EndScroll();

    float NextWidth() const;
    GuiRect Place(float width, float height);
    void Placed(const GuiRect& place, std::string text, bool isPressed, std::string tip = "");
    bool Press(const GuiRect& place, bool repeats = false);
    bool PaintButton(std::string_view text, const Look& look, bool repeats = false);
    void PaintFace(const engine::MarkedText& text, GuiRect place, const Look& look);
    static void PaintIcon(const engine::Sprite& icon, const GuiRect& place);

    GuiPages& pages;
    ImGuiContext* context;
    std::unique_ptr<GuiFont> font;

    // The pass.
    std::vector<Frame> frames;
    std::optional<Line> line;
    std::vector<std::optional<Line>> outerLine;  ///< of the scrolled parts that stand in a row
    int row = 0;
    std::vector<GuiControl> controls;
    std::string revealed, lastError;
    std::optional<GuiRect> revealedPlace;
    std::size_t revealedDepth = 0;  ///< how many frames it still stands in
    GuiRect window;                 ///< as it was last drawn

    // The finger. Scrolled parts are known by their positions.
    glm::vec2 pointer{-1e6f}, pointerBefore{0}, pressedAt{0};
    std::deque<Move> moves;  ///< that no pass has seen yet
    int finger = 0;          ///< below 0: a mouse button
    bool isDown = false, wasDown = false;
    Drag drag = Drag::None;
    float wheel = 0, wheeled = 0;
    const glm::vec2 *hovered = nullptr, *dragged = nullptr, *wheeledPart = nullptr;
    bool isTyping = false, leavesField = false;
    std::set<engine::Key> heldKeys;
    std::vector<engine::Key> releasedKeys;  ///< since the last pass, which still has to see them

    engine::GpuObject inContext{engine::GpuKind::Buffer};  ///< stands as long as what the library draws with
    bool areTexturesResolved = false;
};

}  // namespace console
