#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "core/data/JsonData.h"
#include "engine/base/Type.h"

namespace core {

class JsonTools {
public:
    static std::string_view GetDataType(const engine::ValueType& type);  ///< a `DataType`
};

/// The lenient JSON of the preferences file. Every error in reading makes the whole result none; numbers are doubles.
/// The only escapes are the `\u0022` kind, for quotes, backslashes and control characters; a text written without them
/// reads as it stands. Tables and save records use `engine/base/Record.h`.
class Json {
public:
    /// None for a text that begins with neither "{" nor "[".
    static JsonData::Node ToObject(std::string_view text);
    template <class T>
    static std::optional<T> ToObject(std::string_view text)
    {
        std::optional<T> value(std::in_place);
        if (!ToObject(text, *engine::ValueTypeOf<T>(), &*value)) value.reset();
        return value;
    }

    /// Maps a node onto a value. False if it maps to nothing; throws if a number doesn't fit.
    static bool GetT(const engine::ValueType& type, void* value, const JsonData& node);

    static std::string ToJson(const JsonData::Node& node);
    template <class T>
    static std::string ToJson(const T& value)
    {
        std::string json;
        Write(json, *engine::ValueTypeOf<T>(), &value);
        return json;
    }

private:
    static bool ToObject(std::string_view text, const engine::ValueType& type, void* value);
    static void Write(std::string& json, const engine::ValueType& type, const void* value);
};

}  // namespace core
