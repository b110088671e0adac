/*
 * Builds bundle names and content paths from short names; the bundle forms all pass through
 * BundleName, which lowers the path but leaves the case of ExtName alone.
 */
#include "resources/BundleNames.h"

#include <fmt/format.h>

#include "core/settings/AppSetting.h"
#include "engine/base/Text.h"

namespace resources {

std::string BundleName(std::string_view path) { return engine::ToLower(path) + core::AppSetting::ExtName; }
std::string PrefabBundleName(std::string_view path) { return BundleName(fmt::format("{}.prefab", path)); }
std::string SceneBundleName(std::string_view path) { return BundleName(fmt::format("scene/{}.zentra", path)); }
// Without a slash, npos + 1 wraps to 0 and the whole path is returned.
std::string LastPart(std::string_view path) { return std::string(path.substr(path.rfind('/') + 1)); }

std::string AtlasPath(std::string_view name)
{
    return fmt::format("{}{}.spriteatlas", core::AppSetting::UIAtlasDir, name);
}
std::string MaterialPath(std::string_view name) { return fmt::format("Materials/{}.mat", name); }

}  // namespace resources
