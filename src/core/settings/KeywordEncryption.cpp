#include <map>

#include "core/files/FileManager.h"
#include "core/log/CLog.h"
#include "core/settings/AppSetting.h"
#include "engine/base/FrameworkException.h"
#include "engine/base/Paths.h"
#include "engine/base/Text.h"
#include "engine/tasks/Wait.h"
#include "engine/web/WebRequest.h"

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

engine::Task<> KeywordEncryption::LoadKeywords()
{
    engine::WebRequest request(engine::Paths::Get().streamingAssets + "/" + AppSetting::PlatformName() + "/" +
                               GameConst::KeywordEncryption);
    request.Send();
    co_await engine::Done(&request);
    std::string error = request.Error();
    try {
        if (error.empty()) AddLines(FileManager::Instance().DecryptString(request.Body()));
    } catch (const engine::FrameworkException&) {
        error = request.Address() + " can't be decrypted";
    }
    if (!error.empty()) CLog::Log("关键字：" + error);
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
