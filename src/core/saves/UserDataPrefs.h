#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/files/SaveQueue.h"
#include "engine/base/Type.h"

namespace core {

/// Preferences and small counters by key. One key holds a text, a whole number and a fraction at once; each accessor
/// sees only its own. Changes stay in memory until `OnSave`.
class UserDataPrefs {
public:
    /// Loads "UserData.txt". Once.
    static void OnInit();
    /// Writes the file if anything has changed since it was last safely written. False if that fails.
    static bool OnSave(When when = When::Now);
    /// Even while storing is disabled: who plays has to be known whatever comes next.
    static void SaveAlways();

    static std::string GetString(std::string_view key, std::string_view defaultValue = {});
    static int GetInt(std::string_view key, int defaultValue = 0);
    static float GetFloat(std::string_view key, float defaultValue = 0);
    static void SetString(std::string_view key, const std::optional<std::string>& value);
    static void SetInt(std::string_view key, int value);
    static void SetFloat(std::string_view key, float value);
    static bool HasKey(std::string_view key);
    static void DeleteKey(std::string_view key);
    static void DeleteAll();

    /// Forgets everything, as at the start of the program.
    static void Reset();
};

}  // namespace core
