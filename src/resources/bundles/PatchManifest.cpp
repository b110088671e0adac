/*
 * Reads the text list of a game's stored files and answers questions about single entries. The
 * PatchManifest constructor cuts the text into numbered lines, takes the version and the seed from
 * the first and stores each usable later one under its name. The comparisons go through Find and
 * decide for themselves what an unlisted name means.
 */
#include "resources/bundles/PatchManifest.h"

#include <fmt/format.h>

#include <charconv>

#include "core/log/CLog.h"
#include "engine/base/FrameworkException.h"
#include "engine/base/Split.h"

namespace resources {
namespace {

// Accepts a field only if from_chars uses all of it: "12a" stops at the "a" and throws, as do an
// empty field, a leading space and a value too large for T.
template <class T>
T ReadNumber(const BundleListLine& line, std::size_t field)
{
    const std::string text = line.Text(field);
    T number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size())
        throw engine::FrameworkException(
            fmt::format("line {} of the bundle list has \"{}\" where a number belongs", line.number, text));
    return number;
}

}  // namespace

std::vector<BundleListLine> BundleListLine::Split(std::string_view list)
{
    std::vector<BundleListLine> lines;
    // The size before the push gives the number, so the first line is 1. The fields are views, so
    // the list's text has to outlive them.
    for (const std::string_view line : engine::Split(list, '\n'))
        lines.push_back({static_cast<int>(lines.size()) + 1, engine::Split(line, '|')});
    return lines;
}

std::string BundleListLine::Text(std::size_t field) const
{
    if (field < fields.size()) return std::string(fields[field]);
    throw engine::FrameworkException(fmt::format("line {} of the bundle list is too short", number));
}

int BundleListLine::Int32(std::size_t field) const { return ReadNumber<int>(*this, field); }
std::uint64_t BundleListLine::UInt64(std::size_t field) const { return ReadNumber<std::uint64_t>(*this, field); }

void PatchElement::Describe(engine::TypeBuilder<PatchElement>& type)
{
    type.Name("GameFrame.PatchElement").Field<&PatchElement::EName>("EName");
    type.Field<&PatchElement::ObfuscatorName>("ObfuscatorName").Field<&PatchElement::MD5>("MD5");
    type.Field<&PatchElement::Size>("Size").Field<&PatchElement::Version>("Version");
    type.Unstored<&PatchElement::IsEncrypAB>("IsEncrypAB");
}

std::string PatchElement::GetFileString() const
{
    return fmt::format("{}|{}|{}|{}|{}", EName, ObfuscatorName, MD5, Size, Version);
}

PatchManifest::PatchManifest(std::string_view list)
{
    if (list.empty()) {
        core::CLog::AssetBundlesLog("清单文件为空");
        return;
    }
    const auto lines = BundleListLine::Split(list);
    const BundleListLine& header = lines.front();
    ResourceVersion = header.Int32(0);
    ResourceVersionData = header.Text(1);
    // A header of three fields has no seed, while "12|x|y|s" gives version 12 and seed "s".
    IsEncrypAB = header.fields.size() >= 4;
    if (IsEncrypAB) seed = header.Text(3);

    for (const BundleListLine& line : std::span(lines).subspan(1)) {
        // Shorter lines, such as an empty one, are passed over without an error.
        if (line.fields.size() < 4) continue;
        PatchElement element{line.Text(0), line.Text(1), line.Text(2), line.UInt64(3)};
        // In a list of version 12, "a|b|c|10" gets version 12 and "a|b|c|10|9" gets 9.
        element.Version = line.fields.size() == 5 ? line.Int32(4) : ResourceVersion;
        // Copied because the element is moved from before the warning needs its name. Of two
        // entries with one name the first stays.
        const std::string name = element.EName;
        if (!files.emplace(name, std::move(element)).second)
            core::CLog::Warning(fmt::format("line {} of the bundle list repeats {}", line.number, name));
    }
}

// The pointer leads into the map, so it is valid only as long as the manifest is.
const PatchElement* PatchManifest::Find(const std::string& name) const
{
    const auto found = files.find(name);
    return found == files.end() ? nullptr : &found->second;
}

bool PatchManifest::TryGetValue(const std::string& name, PatchElement& element) const
{
    const PatchElement* found = Find(name);
    if (found) element = *found;
    return found != nullptr;
}

bool PatchManifest::ContainsByMD5(const PatchElement& element) const
{
    const PatchElement* listed = Find(element.EName);
    return listed && listed->MD5 == element.MD5;
}

// With version 5 listed, a given 7 yields 1, a 5 yields 0 and a 3 yields 2.
int PatchManifest::CheckVer(const PatchElement& element) const
{
    const PatchElement* listed = Find(element.EName);
    if (!listed || listed->Version < element.Version) return 1;
    return listed->Version == element.Version ? 0 : 2;
}

}  // namespace resources
