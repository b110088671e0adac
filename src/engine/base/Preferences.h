#pragma once

#include <map>
#include <string>
#include <string_view>
#include <variant>

#include "engine/base/Single.h"

namespace engine {

/// Small settings by key that outlast the program. A value that is absent or of another type reads as the default
/// given. The player flushes them when the program loses the focus or ends.
class Preferences : public Single<Preferences> {
public:
    /// Reads the file; from then on `Flush` writes it. False if it is there and can't be read: it is left alone then.
    bool Open(std::string path);

    int GetInt(std::string_view key, int absent = 0) const { return ValueOr(key, absent); }
    float GetFloat(std::string_view key, float absent = 0) const { return ValueOr(key, absent); }
    std::string GetText(std::string_view key, std::string absent = "") const { return ValueOr(key, std::move(absent)); }
    bool Has(std::string_view key) const { return values.contains(key); }

    void SetInt(std::string_view key, int value) { Set(key, value); }
    void SetFloat(std::string_view key, float value) { Set(key, value); }
    void SetText(std::string_view key, std::string value) { Set(key, std::move(value)); }
    void Remove(std::string_view key);

    /// Brings what has changed to the disk, all of it or nothing.
    bool Flush();

private:
    using Value = std::variant<int, float, std::string>;
    using Values = std::map<std::string, Value, std::less<>>;

    template <class T>
    T ValueOr(std::string_view key, T absent) const
    {
        const auto found = values.find(key);
        const T* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
        return value ? *value : std::move(absent);
    }
    void Set(std::string_view key, Value value);
    static std::string Write(const Values& values);
    static bool Read(std::string_view text, Values& values);

    std::string path;
    Values values;
    bool changed = false;
};

}  // namespace engine
