/*
 * Keeps the preferences in a map by key and stores them as one JSON list in a single file.
 * `OnInit` fills the map; getters and setters work on memory alone, and `Save` writes the list
 * when its MD5 differs from `StoredDigest` or the file is gone. Before `OnInit` the getters give
 * their defaults and the setters do nothing. `maySave` links loading to saving: after a failed
 * read the map can be used, but the file stays untouched.
 */
#include "core/saves/UserDataPrefs.h"

#include "core/Ports.h"
#include "core/data/Json.h"
#include "core/data/JsonHelper.h"
#include "core/files/FileManager.h"
#include "core/files/MD5Utils.h"
#include "core/log/CLog.h"
#include "core/saves/DataManagerPool.h"
#include "core/settings/AppSetting.h"
#include "core/settings/GamePath.h"
#include "engine/base/OrderedMap.h"

namespace core {
namespace {

constexpr int kClientError = 1001;

struct UserVariable {
    std::string Key;
    std::optional<std::string> StrVar;
    int IntVar = 0;
    float FloatVar = 0;

    static void Describe(engine::TypeBuilder<UserVariable>& type)
    {
        type.Name("GameFrame.UserVariable").Field<&UserVariable::Key>("Key").Field<&UserVariable::StrVar>("StrVar");
        type.Field<&UserVariable::IntVar>("IntVar").Field<&UserVariable::FloatVar>("FloatVar");
    }
};

/// What the file holds.
struct UserData {
    std::vector<UserVariable> UserDataList;

    static void Describe(engine::TypeBuilder<UserData>& type)
    {
        type.Name("GameFrame.UserData").Field<&UserData::UserDataList>("UserDataList");
    }
};

using Variables = engine::OrderedMap<std::string, UserVariable>;

/// None before `OnInit`.
std::optional<Variables>& AllVariables()
{
    static std::optional<Variables> variables;
    return variables;
}

/// Of the text that the file safely holds.
std::string& StoredDigest()
{
    static std::string digest;
    return digest;
}

/// Only after a load that didn't fail: the file may hold more than is known here.
bool maySave = false;

std::string FilePath() { return GamePath::Instance().UserDataPath + GameConst::UserDataFileName; }

const UserVariable* Find(std::string_view key)
{
    const auto& variables = AllVariables();
    return variables ? variables->Find(key) : nullptr;
}

// A new entry gets all three slots. After `SetInt("a", 3)` on a new key, `GetFloat("a", 1.5f)`
// answers 0 and not 1.5, because the key exists; `GetString("a", "x")` still answers "x", because
// the text is none.
template <class T>
void Set(std::string_view key, T UserVariable::*slot, T value)
{
    auto& variables = AllVariables();
    if (!variables || key.empty()) return;
    UserVariable& variable = (*variables)[key];
    variable.Key = key;
    variable.*slot = std::move(value);
}

/// Who the analytics take the file for.
std::string ReportedPlayer()
{
    const UserVariable* player = Find("GF_LoginUserID");
    if (!player) return "空";
    return player->StrVar && !player->StrVar->empty() ? *player->StrVar : "userId空";
}

/// Two copies: the last one knows it too.
bool Save(int copies, When when)
{
    if (!AllVariables() || !maySave) return false;
    // A write still under way could fail and clear the digest, so its outcome must be in before
    // the comparison below.
    if (when == When::Now) SaveQueue::End();
    UserData data;
    for (const auto& [key, variable] : *AllVariables()) data.UserDataList.push_back(variable);
    const std::string text = Json::ToJson(data), digest = MD5Utils::MD5(text), path = FilePath();
    if (digest == StoredDigest() && engine::Files::Exists(path))
        return CLog::Log("UserData数据没有发生变化，不存储"), true;
    for (; copies > 0; --copies)
        if (!FileManager::Instance().SaveFileBytes(path, text, engine::Files::Keep::LastCopy, when,
                                                   [] { StoredDigest().clear(); }))
            return false;
    // With `When::Later` this is noted before the write is done; the callback above clears it if
    // the write fails, and the next save tries again.
    StoredDigest() = digest;
    Port<PlatformPort>::Get().ReportSaveUserData(ReportedPlayer());
    return true;
}

}  // namespace

void UserDataPrefs::OnInit()
{
    if (AllVariables()) return CLog::GFDefaultLog("UserDataPrefs已经初始化");
    AllVariables().emplace();

    std::optional<UserData> data;
    bool isDamaged = false;
    // Refuses JSON without `UserDataList` too, which could otherwise pass for an empty set of
    // preferences. `isDamaged` stays set once a text was refused: if a later one is good, it is
    // loaded and the damage is reported all the same.
    const auto read = [&](std::string_view text) {
        const auto node = JsonHelper::IsWhole(text) ? Json::ToObject(text) : nullptr;
        data = node && node->Get("UserDataList") ? Json::ToObject<UserData>(text) : std::nullopt;
        isDamaged |= !data;
        return data.has_value();
    };
    std::string text;
    maySave = engine::Files::ReadReplaced(FilePath(), read, text) != engine::Files::ReadResult::Failed;
    if (!maySave) CLog::Error(FilePath() + " can't be read and won't be saved");
    if (!data || isDamaged)
        Port<PlatformPort>::Get().Reportclient_error(kClientError, isDamaged ? "数据解析失败" : "文件不存在");
    if (!data) return;
    for (UserVariable& variable : data->UserDataList) {
        const std::string key = variable.Key;
        // Of two entries with the same key the later one wins; entries without a key are dropped.
        if (!key.empty()) (*AllVariables())[key] = std::move(variable);
    }
}

bool UserDataPrefs::OnSave(When when)
{
    if (DataManagerPool::IsStoreDisabled() || DataManagerPool::Instance().IsAbandoned())
        return CLog::Warning("UserDataPrefs数据存储功能被禁用了"), false;
    return Save(1, when);
}

// Goes past the two switches that `OnSave` asks, but `maySave` still holds.
void UserDataPrefs::SaveAlways() { Save(2, When::Now); }

std::string UserDataPrefs::GetString(std::string_view key, std::string_view defaultValue)
{
    const UserVariable* variable = Find(key);
    return variable && variable->StrVar ? *variable->StrVar : std::string(defaultValue);
}

int UserDataPrefs::GetInt(std::string_view key, int defaultValue)
{
    const UserVariable* variable = Find(key);
    return variable ? variable->IntVar : defaultValue;
}

float UserDataPrefs::GetFloat(std::string_view key, float defaultValue)
{
    const UserVariable* variable = Find(key);
    return variable ? variable->FloatVar : defaultValue;
}

void UserDataPrefs::SetString(std::string_view key, const std::optional<std::string>& value)
{
    // No value leaves the old text in place; `DeleteKey` removes it, along with the key's two
    // numbers.
    if (value) Set(key, &UserVariable::StrVar, value);
}
void UserDataPrefs::SetInt(std::string_view key, int value) { Set(key, &UserVariable::IntVar, value); }
void UserDataPrefs::SetFloat(std::string_view key, float value) { Set(key, &UserVariable::FloatVar, value); }

bool UserDataPrefs::HasKey(std::string_view key) { return Find(key) != nullptr; }

void UserDataPrefs::DeleteKey(std::string_view key)
{
    if (AllVariables()) AllVariables()->Remove(key);
}

void UserDataPrefs::DeleteAll()
{
    if (AllVariables()) AllVariables()->clear();
}

void UserDataPrefs::Reset()
{
    // Comes first, so that a write still under way can't clear a digest noted after the reset.
    // With the map gone, `OnInit` loads the file again.
    SaveQueue::End();
    AllVariables().reset();
    StoredDigest().clear();
    maySave = false;
}

}  // namespace core
