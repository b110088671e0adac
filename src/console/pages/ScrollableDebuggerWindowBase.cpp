#include "console/pages/ScrollableDebuggerWindowBase.h"

#include <fmt/format.h>

#include <cmath>

namespace console {

void ScrollableDebuggerWindowBase::DrawInfoRow(std::string_view title, std::string_view content)
{
    // On a narrow picture the title leaves half of the row to what it names.
    const auto row = Gui::Row({std::min(TitleWidth, Gui::Room().x / 2), 0});
    Gui::Label(title);
    Gui::Label(content);
}

std::string ScrollableDebuggerWindowBase::FormatByteSize(std::int64_t bytes)
{
    if (bytes < 1024) return fmt::format("{} Bytes", bytes);
    constexpr const char* kUnits[] = {"KB", "MB", "GB", "TB", "PB", "EB"};
    int unit = 0;
    while (unit < 5 && bytes >> 10 * (unit + 2)) ++unit;
    return fmt::format("{:.2f} {}", std::ldexp(static_cast<float>(bytes), -10 * (unit + 1)), kUnits[unit]);
}

}  // namespace console
