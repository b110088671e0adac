#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/Ports.h"
#include "core/data/BaseConfig.h"
#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "engine/base/Record.h"
#include "engine/tasks/Task.h"

namespace core {

/// Reads tables: text assets named after the class of their rows. A table that is missing or broken costs a line in the
/// log that names it, and gives nothing.
///
///     ConfigTable<FoodConfig> foods;
///     ConfigRead::readConfigByEngineJson(foods);
class ConfigRead {
public:
    static inline std::shared_ptr<IResCallBackInfo> configRes;  ///< the bundle with the tables
    static inline bool IsUseEngineJson = false;                 ///< which of its two forms `ReadConfigList` reads

    // --- {"Datas":[{…},{…}]}, with anything in front
    /// Adds to the rows that are there; the first row of a key stays.
    template <class T>
    static void readConfigByEngineJson(ConfigTable<T>& rows)
    {
        const CountedRead counted;
        if (auto table = Read<UnSerialization<T>>(NameOf<T>(), '{')) File(std::move(table->Datas), rows);
    }
    /// {…}: tables of one row.
    template <class T>
    static std::optional<T> readConfigVByEngineJson()
    {
        return Read<T>(NameOf<T>(), '{');
    }

    // --- [{…},{…}], with anything in front
    template <class T>
    static void readConfig(ConfigTable<T>& rows)
    {
        const CountedRead counted;
        if (auto list = readConfig<T>()) File(*std::move(list), rows);
    }
    template <class T>
    static std::optional<std::vector<T>> readConfig()
    {
        return Read<std::vector<T>>(NameOf<T>(), '[');
    }
    template <class T>
    static std::optional<T> readConfigV()  ///< the first row
    {
        const auto list = readConfig<T>();
        return list && !list->empty() ? std::optional(list->front()) : std::nullopt;
    }
    template <class T>
    static void ReloadConfig(ConfigTable<T>& rows)
    {
        rows.clear();
        if (auto list = Read<std::vector<T>>(NameOf<T>(), kWhole)) File(*std::move(list), rows);
    }

    /// Rows with "^" behind each, by the first value in each.
    template <class T>
    static std::optional<engine::OrderedMap<std::string, std::string>> readConfigB()
    {
        const CountedRead counted;
        return ReadPieces(NameOf<T>());
    }

    /// By the name of the asset. It says nothing if there is none.
    template <class T>
    static std::optional<std::vector<T>> ReadConfigList(const std::string& assetName)
    {
        if (!LoadText(assetName)) return std::nullopt;
        if (!IsUseEngineJson) return Read<std::vector<T>>(assetName, '[');
        auto table = Read<UnSerialization<T>>(assetName, '{');
        return table ? std::optional(std::move(table->Datas)) : std::nullopt;
    }

    /// Ends once every read that has begun is over.
    static engine::Task<> waitLoadComplate();

private:
    static constexpr char kWhole = '\0';

    struct CountedRead {
        CountedRead() { ++started; }
        ~CountedRead() { ++finished; }
    };
    static inline int started = 0, finished = 0;

    template <class T>
    static std::string NameOf()
    {
        return std::string(engine::TypeOf<T>().Name());
    }
    static std::shared_ptr<const std::string> LoadText(const std::string& name);
    static bool ReadInto(const engine::ValueType& type, void* value, const std::string& name, char first);
    static std::optional<engine::OrderedMap<std::string, std::string>> ReadPieces(const std::string& name);

    /// What stands in front of the first bracket doesn't count.
    template <class T>
    static std::optional<T> Read(const std::string& name, char first)
    {
        std::optional<T> value(std::in_place);
        if (!ReadInto(*engine::ValueTypeOf<T>(), &*value, name, first)) value.reset();
        return value;
    }

    template <class T>
    static void File(std::vector<T> list, ConfigTable<T>& rows)
    {
        for (T& row : list) {
            const auto key = row.UniqueID();
            if (!rows.Add(key, std::move(row))) CLog::Error(engine::Format("表[{0}]中有相同键({1})", NameOf<T>(), key));
        }
    }
};

}  // namespace core
