#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Type.h"

// Records are described classes (see Type.h) kept as JSON text. Every stored field is written, in the order of its
// declaration, under its exact name: nested records, lists and texts are never missing, enums are numbers, and only an
// empty `std::optional` is null. In reading, an absent field keeps its default and an unknown one is passed over. Lists
// and maps with text keys are read and written like records.

namespace engine {

/// A field in a JSON text that didn't fit its record.
struct RecordError {
    int line;
    std::string place;    ///< "Datas[3].Price"
    std::string problem;  ///< "is no number"
};

struct RecordReading {
    /// Told of every wrong or unknown field, and of the line at which a broken text ends. Without it they are passed
    /// over in silence.
    std::vector<RecordError>* errors = nullptr;
    /// Sets a reference or asset field to what the text names; false if there is no such thing.
    std::function<bool(const ValueType& type, void* field, std::string_view name)> link = nullptr;
    /// For texts that may be another record's: one with none of the fields counts as broken. One field is enough, since
    /// older texts lack newer ones.
    bool mustBeOwn = false;
};

/// False if the text is no whole JSON object or array; the value then holds whatever was read up to the fault.
bool ReadRecord(const ValueType& type, void* value, std::string_view json, const RecordReading& reading = {});
bool ReadRecord(const Type& type, void* record, std::string_view json, const RecordReading& reading = {});
/// The record, or none if the text is no whole JSON object or array.
template <class T>
std::optional<T> ReadRecord(std::string_view json, const RecordReading& reading = {})
{
    std::optional<T> record(std::in_place);
    if (!ReadRecord(*ValueTypeOf<T>(), &*record, json, reading)) record.reset();
    return record;
}

void WriteRecord(std::string& json, const ValueType& type, const void* value);
template <class T>
std::string WriteRecord(const T& value)
{
    std::string json;
    WriteRecord(json, *ValueTypeOf<T>(), &value);
    return json;
}

}  // namespace engine
