#include "core/settings/KeywordEncryption.h"

#include <map>

#include "core/files/FileManager.h"
#include "core/log/CLog.h"
#include "core/settings/AppSetting.h"
#include "engine/base/FrameworkException.h"
#include "engine/base/Paths.h"
#include "engine/base/Split.h"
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
    for (const std::string_view line : engine::Split(text, '\n')) {
        const auto parts = engine::Split(line, '|');
        if (parts.size() == 2) Keywords().emplace(parts[0], engine::Trim(parts[1]));
    }
}

void KeywordEncryption::Clear() { Keywords().clear(); }

}  // namespace core
