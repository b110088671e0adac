#pragma once

#include "console/pages/ScrollableDebuggerWindowBase.h"

namespace console {

/// Facts under a title. They are read anew in every pass.
class InformationWindow : public ScrollableDebuggerWindowBase {
protected:
    /// Also where a value isn't there to be had.
    static constexpr const char* kUnknown = "Unknown";

    template <class DrawRows>
    static void DrawSection(const char* title, DrawRows drawRows)
    {
        Gui::Label(std::string("<b>") + title + "</b>");
        const auto box = Gui::Box();
        drawRows();
    }
    /// Rows that all say the same, such as what this platform has no word for.
    template <class T>
    static void DrawInfoRows(std::initializer_list<const char*> titles, const T& content)
    {
        for (const char* title : titles) DrawInfoRow(title, content);
    }
};

}  // namespace console
