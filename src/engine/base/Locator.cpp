#include "engine/base/Locator.h"

#include "engine/base/Paths.h"

namespace engine {
namespace {

constexpr std::string_view kFile = "file://";
constexpr std::string_view kArchive = "jar:file://";

bool ClimbsOut(std::string_view path)
{
    for (std::size_t start = 0; start <= path.size();) {
        const auto end = std::min(path.find_first_of("/\\", start), path.size());
        if (path.substr(start, end - start) == "..") return true;
        start = end + 1;
    }
    return path.find('\0') != path.npos;  // the system would read only what stands before it
}

/// Absolute paths get one slash in front, however many an address has there.
std::string Path(std::string_view path)
{
    const auto slashes = std::min(path.find_first_not_of('/'), path.size());
    return std::string(path.substr(slashes > 0 ? slashes - 1 : 0));
}

/// An archive of a phone is a folder here.
std::optional<std::string> InArchive(std::string_view address)
{
    const std::string path = Path(address);
    const std::string archive = Paths::Get().data + '!';
    if (path != archive + "/assets" && !path.starts_with(archive + "/assets/")) return std::nullopt;
    return Paths::Get().data + path.substr(archive.size());
}

}  // namespace

std::optional<std::string> Locate(std::string_view address)
{
    if (address.empty() || ClimbsOut(address)) return std::nullopt;
    if (address.starts_with(kArchive)) return InArchive(address.substr(kArchive.size()));
    if (address.starts_with(kFile)) return Path(address.substr(kFile.size()));
    if (address.find("://") != address.npos) return std::nullopt;
    return Path(address);
}

}  // namespace engine
