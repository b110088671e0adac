#pragma once

#include <cstdint>

#include "console/IDebuggerWindow.h"
#include "console/gui/Gui.h"

namespace console {

/// A page that may be longer than the window. It comes back scrolled as it was left.
class ScrollableDebuggerWindowBase : public IDebuggerWindow {
public:
    static constexpr float TitleWidth = 240;

    void OnDraw() override
    {
        const auto scroll = Gui::Scroll(m_ScrollPosition);
        OnDrawScrollableContent();
    }
    void Initialize(const DebuggerArguments&) override {}
    void Shutdown() override {}
    void OnEnter() override {}
    void OnLeave() override {}
    void OnUpdate(float, float) override {}

protected:
    virtual void OnDrawScrollableContent() = 0;

    static void DrawInfoRow(std::string_view title, std::string_view content);
    /// Values as texts: numbers and flags as the engine writes them.
    template <class T>
        requires(!std::is_convertible_v<T, std::string_view>)
    static void DrawInfoRow(std::string_view title, const T& content)
    {
        DrawInfoRow(title, engine::ToText(content));
    }
    /// Without the digits that a `float` only seems to have.
    static void DrawInfoRow(std::string_view title, float content)
    {
        DrawInfoRow(title, engine::ToText(content, "G7"));
    }
    /// "1.50 KB"
    static std::string FormatByteSize(std::int64_t bytes);

private:
    glm::vec2 m_ScrollPosition{0};
};

}  // namespace console
