#include <map>

#include "core/settings/AppSetting.h"
#include "engine/base/Text.h"

namespace core {
namespace {

std::map<std::string, std::string, std::less<>>& Keywords()
{
    static std::map<std::string, std::string, std::less<>> keywords;
    return keywords;
}

}  // namespace

std::string KeywordEncryption::GetValue(const std::string& name)
{
    const auto found = Keywords().find(name);
    return found == Keywords().end() ? name : found->second;
}

/// Lines of "keyword|value"; the first value of a keyword counts.
void KeywordEncryption::AddLines(std::string_view text)
{
    while (!text.empty()) {
        const std::string_view line = text.substr(0, text.find('\n'));
        text.remove_prefix(std::min(line.size() + 1, text.size()));
        const auto bar = line.find('|');
        if (bar == std::string_view::npos || line.find('|', bar + 1) != std::string_view::npos) continue;
        Keywords().emplace(line.substr(0, bar), engine::Trim(line.substr(bar + 1)));
    }
}

void KeywordEncryption::Clear() { Keywords().clear(); }

}  // namespace core
