/*
 * Reads a bundle list into entries keyed by file name, and writes an entry as one line of text
 * joined by "|".
 */
#include "resources/bundles/ABResInfo.h"

#include <fmt/format.h>

#include "engine/base/FrameworkException.h"
#include "engine/base/Text.h"
#include "resources/bundles/PatchManifest.h"

namespace resources {

std::string ABResFile::GetFileString() const
{
    return fmt::format("{}|{}|{}|{}|{}", File, MD5, Size, engine::ToText(isStreaming), Version);
}

ABResInfo::ABResInfo(std::string_view list, bool isStreaming)
{
    const auto lines = BundleListLine::Split(list);
    Version = lines.front().Int32(0);
    VersionData = lines.front().Text(1);
    for (const BundleListLine& line : std::span(lines).subspan(1)) {
        if (line.fields.size() < 4) continue;
        ABResFile file{line.Text(0), line.Text(1), line.Text(2), line.UInt64(3), isStreaming};
        // Only a line of exactly five fields has its own version. In a list of version 7, one of
        // four fields gets 7 if it came with the program, else 0.
        file.Version = line.fields.size() == 5 ? line.Int32(4) : isStreaming ? Version : 0;
        // Copied first, since the move below may empty file.File.
        const std::string name = file.File;
        if (!dicFileInfo.emplace(name, std::move(file)).second)
            throw engine::FrameworkException(fmt::format("line {} of the bundle list repeats {}", line.number, name));
    }
}

}  // namespace resources
