/*
 * Reads the platform's answers and keeps two encrypted files, the account and the list of what is
 * owned. The readers return an empty value or a default for input they can't use, so callers
 * needn't catch errors from damaged files. The account lies beside the games' folders and is
 * shared, while the list lies in the current game's folder.
 */
#include "sdk/files/Util.h"

#include <sys/stat.h>

#include "core/files/EncryptFileHelper.h"
#include "core/files/FileManager.h"
#include "core/log/CLog.h"
#include "core/settings/AppSetting.h"
#include "core/settings/GamePath.h"
#include "engine/base/Log.h"
#include "engine/base/Record.h"
#include "engine/base/Split.h"

namespace sdk {
namespace {

using core::CLog;

std::string AccountFile() { return core::GamePath::Instance().UserDataPath + "LoginUserInfo.txt"; }

std::string CommodityFile()
{
    using core::GamePath;
    // The folder comes from the current game's name, so reading, saving and deleting concern that
    // game alone.
    return GamePath::Instance().UserDataPath + GamePath::FolderName(core::AppSetting::MineGameName()) +
           "IapCommodity.txt";
}

/// While it stands, new files can be read by their owner only.
class OnlyForOwner {
public:
    // The mask takes all rights from the group and from others: a file asked for with 0666 is made
    // with 0600. It holds for the whole process, so files that other threads make meanwhile get it
    // too.
    OnlyForOwner() : before(umask(0077)) {}
    ~OnlyForOwner() { umask(before); }

private:
    mode_t before;
};

std::string_view WithoutBraces(std::string_view text)
{
    // Strips every brace at both ends, so "{{a=1}}" becomes "a=1". For text of nothing but braces
    // the search finds no position; the limit to the size then leaves an empty view instead of
    // going past the end.
    text.remove_prefix(std::min(text.find_first_not_of('{'), text.size()));
    return text.substr(0, text.find_last_not_of('}') + 1);
}

}  // namespace

// --- answers ---------------------------------------------------------------------------------------------------

engine::Payload Util::DataParse(const std::string& data)
{
    engine::Log::Info("get callback data: {}", data);
    return engine::ReadPayload(data);
}

std::optional<std::vector<engine::Payload>> Util::DataParses(const std::string& data)
{
    engine::Log::Info("DataParses:get callback data: {}", data);
    return engine::ReadPayloads(data);
}

engine::Payload Util::DataParseQuietly(const std::string& data)
{
    const engine::Payload payload = engine::ReadPayload(data);
    std::string keys;
    // Only the names go to the log, for answers whose values don't belong there.
    for (const auto& [key, value] : payload) keys += " " + key;
    engine::Log::Info("get callback data:{}", keys);
    return payload;
}

std::string Util::TextOf(const engine::Payload& payload, std::string_view key)
{
    const engine::Value* value = payload.Find(key);
    // An absent key and a key without a value both give empty text, and callers can't tell them
    // apart.
    return value && value->HasValue() ? value->ToText() : std::string();
}

int Util::IntOf(std::string_view text, int otherwise) { return engine::ParseInt(text).value_or(otherwise); }

std::int64_t Util::LongOf(const engine::Payload& payload, std::string_view key)
{
    // Goes through the text, so a number sent as a string is read as well; anything else gives 0.
    return engine::ParseInteger(TextOf(payload, key)).value_or(0);
}

// --- the account -----------------------------------------------------------------------------------------------

std::optional<core::LoginUserData> Util::ReadLoginUserInfo()
{
    // A failed read becomes a warning and no account, so the caller can go on as if nobody had
    // logged in.
    try {
        return engine::ReadRecord<core::LoginUserData>(core::EncryptFileHelper::ReadEncryptedText(AccountFile()));
    } catch (const std::exception& error) {
        CLog::Warning(std::string("the account can't be read: ") + error.what());
        return std::nullopt;
    }
}

void Util::SaveLoginUserInfo(const core::LoginUserData& user)
{
    // It needs a name to last until the file is written; an unnamed object would put the old mask
    // back at once.
    const OnlyForOwner only;
    core::EncryptFileHelper::SaveEncryptedText(AccountFile(), engine::WriteRecord(user));
}

void Util::DeleteLoginInfo() { core::FileManager::Instance().DelFile(AccountFile()); }

// --- what is owned ---------------------------------------------------------------------------------------------

std::vector<Commodity> Util::ReadCommodityInfo()
{
    try {
        const std::string text = core::EncryptFileHelper::ReadEncryptedText(CommodityFile());
        // Empty text means that nothing is owned yet and isn't worth a warning.
        if (text.empty()) return {};
        if (auto owned = engine::ReadRecord<std::vector<Commodity>>(text)) return *std::move(owned);
        CLog::Warning("the list of what is owned can't be read");
    } catch (const std::exception& error) {
        CLog::Warning(std::string("the list of what is owned can't be read: ") + error.what());
    }
    return {};
}

void Util::SaveCommodityInfo(const std::vector<Commodity>& owned)
{
    core::EncryptFileHelper::SaveEncryptedText(CommodityFile(), engine::WriteRecord(owned));
}

void Util::DeleteCommodityInfo() { core::FileManager::Instance().DelFile(CommodityFile()); }

void Util::DeleteSDKCashInfo()
{
    // Only the current game's list goes, but the account is gone for all games.
    DeleteCommodityInfo();
    DeleteLoginInfo();
}

// Reads text such as "{key=value, key=value}" into the fields of the same names. Fields that
// aren't mentioned keep their defaults, and only empty text gives no user at all.
std::optional<core::LoginUserData> Util::ResolveUserInfo(const std::string& text)
{
    if (text.empty()) return CLog::Log("Login:用户数据解析失败，用户数据为空"), std::nullopt;
    core::LoginUserData user;
    std::vector<std::string_view> seen;
    for (const std::string_view piece : engine::Split(WithoutBraces(text), ',')) {
        // Only the first equals sign divides, so "key=a=b" gives the value "a=b". A piece without
        // one is skipped.
        const auto equals = piece.find('=');
        if (equals == std::string_view::npos) continue;
        // The key is trimmed because a space may follow the comma; the value is taken as it
        // stands.
        const std::string_view key = engine::Trim(piece.substr(0, equals));
        // Unknown keys are passed over. The field found is written to as a std::string below, so
        // each field that LoginUserData describes has to be one.
        const engine::Field* field = engine::TypeOf<core::LoginUserData>().FindField(key);
        if (!field || std::find(seen.begin(), seen.end(), key) != seen.end()) continue;  // the first one counts
        seen.push_back(key);
        *static_cast<std::string*>(field->In(&user)) = piece.substr(equals + 1);
    }
    return user;
}

}  // namespace sdk
