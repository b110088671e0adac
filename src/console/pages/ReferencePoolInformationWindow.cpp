/*
 * Draws the state of the reference pools: the general settings first, then one table of counters
 * for each module. The figures are fetched anew at each draw, so no sample has to be taken. The
 * toggle for full names is read before the tables are drawn and governs both the names shown and
 * their order.
 */
#include "console/pages/ReferencePoolInformationWindow.h"

#include <algorithm>

#include "engine/base/OrderedMap.h"

namespace console {

// DrawModule sorts by this text as well as showing it, so the order of rows matches what is read.
std::string ReferencePoolInformationWindow::NameOf(const core::ReferencePoolInfo& info) const
{
    return std::string(showFullClassName ? info.Type->FullName() : info.Type->Name());
}

void ReferencePoolInformationWindow::OnDrawScrollableContent()
{
    Gui::Label("<b>Reference Pool Information</b>");
    {
        const auto box = Gui::Box();
        DrawInfoRow("Enable Strict Check", core::ReferencePool::EnableStrictCheck);
        DrawInfoRow("Reference Pool Count", core::ReferencePool::Count());
    }
    showFullClassName = Gui::Toggle("Show Full Class Name", showFullClassName);
    engine::OrderedMap<std::string, std::vector<core::ReferencePoolInfo>> modules;
    for (const core::ReferencePoolInfo& info : core::ReferencePool::GetAllReferencePoolInfos()) {
        const std::string_view name = info.Type->FullName();
        // The module is the part of the full name before the first dot or colon: "game::ui::Panel"
        // goes under "game". A name without either becomes a group of its own.
        modules[name.substr(0, name.find_first_of(".:"))].push_back(info);
    }
    for (const auto& [module, infos] : modules) DrawModule(module, infos);
}

void ReferencePoolInformationWindow::DrawModule(const std::string& module,
                                                std::vector<core::ReferencePoolInfo> infos) const
{
    const auto draw = [](std::string_view name, const std::array<std::string, 6>& cells) {
        constexpr float kWidth = 60;
        // One flexible cell for the name and six for the counters; this has to agree with the size
        // of the array.
        const auto row = Gui::Row({0, kWidth, kWidth, kWidth, kWidth, kWidth, kWidth});
        Gui::Label(name);
        for (const std::string& cell : cells) Gui::Label(cell, {.size = 14, .lines = 1});
    };
    // The infos were passed by value, so sorting them leaves the caller's map as it was.
    std::ranges::sort(
        infos, [this](const auto& a, const auto& b) { return engine::CompareCultural(NameOf(a), NameOf(b)) < 0; });
    Gui::Label("<b>Assembly: " + module + "</b>");
    const auto box = Gui::Box();
    draw(showFullClassName ? "<b>Full Class Name</b>" : "<b>Class Name</b>",
         {"<b>Unused</b>", "<b>Using</b>", "<b>Acquire</b>", "<b>Release</b>", "<b>Add</b>", "<b>Remove</b>"});
    for (const core::ReferencePoolInfo& info : infos)
        draw(NameOf(info), {std::to_string(info.UnusedReferenceCount), std::to_string(info.UsingReferenceCount),
                            std::to_string(info.AcquireReferenceCount), std::to_string(info.ReleaseReferenceCount),
                            std::to_string(info.AddReferenceCount), std::to_string(info.RemoveReferenceCount)});
}

}  // namespace console
