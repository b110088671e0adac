#include "core/saves/UserDataPrefs.h"

#include "engine/base/OrderedMap.h"

namespace core {
namespace {

struct UserVariable {
    std::string Key;
    std::optional<std::string> StrVar;
    int IntVar = 0;
    float FloatVar = 0;
};

using Variables = engine::OrderedMap<std::string, UserVariable>;

/// None before `OnInit`.
std::optional<Variables>& AllVariables()
{
    static std::optional<Variables> variables;
    return variables;
}

const UserVariable* Find(std::string_view key)
{
    const auto& variables = AllVariables();
    return variables ? variables->Find(key) : nullptr;
}

template <class T>
void Set(std::string_view key, T UserVariable::*slot, T value)
{
    auto& variables = AllVariables();
    if (!variables || key.empty()) return;
    UserVariable& variable = (*variables)[key];
    variable.Key = key;
    variable.*slot = std::move(value);
}

}  // namespace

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

void UserDataPrefs::Reset() { AllVariables().reset(); }

}  // namespace core
