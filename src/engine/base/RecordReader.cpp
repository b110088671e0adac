/*
 * Fills described records from JSON text in a single walk over simdjson's on-demand values.
 * `ReadRecord` opens the document and hands its root to a `RecordReader`, which picks a method by
 * the kind of each value and calls itself for nested records, lists and maps. Two sorts of trouble
 * are kept apart: a broken text returns false through all the calls and ends the reading, while a
 * value that doesn't fit is reported, if errors are wanted, and the reading goes on. A chain of
 * `Place` objects on the stack follows the way down, so that a report can name the field.
 */
#include <fmt/format.h>

#include <limits>

#include "engine/base/JsonDocument.h"
#include "engine/base/Record.h"
#include "engine/base/Text.h"

namespace engine {
namespace {

using Json = simdjson::ondemand::value;

/// Where in the text the reader is. A chain through the reader's own calls: it costs nothing until an error asks.
struct Place {
    // Points into the caller's stack frame, so a place must not be kept beyond the call that it
    // was made for.
    const Place* outer = nullptr;
    std::string_view field;  ///< empty for an element of a list
    std::size_t index = 0;

    // Builds the path from the outside in. For a price in the fourth element of Datas the chain
    // gives an empty text for the root, then "Datas", "Datas[3]" and "Datas[3].Price". The root
    // has neither an outer place nor a field and adds nothing.
    std::string Text() const
    {
        std::string text = outer ? outer->Text() : std::string();
        if (!field.empty()) return text + (text.empty() ? "" : ".") + std::string(field);
        return outer ? text + fmt::format("[{}]", index) : text;
    }
};

// Lines count from 1. It goes through the text from its start on each call, which is why it is
// left to the error paths. Both pointers must belong to the same buffer.
int LineOf(const char* begin, const char* at) { return 1 + static_cast<int>(std::count(begin, at, '\n')); }

class RecordReader {
public:
    // Keeps a reference to `reading`, which therefore has to outlive the reader.
    RecordReader(const char* begin, const RecordReading& reading) : begin(begin), reading(reading) {}

    bool ReadDocument(const Type& type, void* record, JsonDocument& document)
    {
        simdjson::ondemand::object object;
        return document.Root(object) && ReadFields(type, record, object, Place());
    }
    // Only records, maps and lists can be a whole text. Other kinds are refused here, even if the
    // text would hold a fitting plain value.
    bool ReadDocument(const ValueType& type, void* to, JsonDocument& document)
    {
        simdjson::ondemand::object object;
        simdjson::ondemand::array array;
        switch (type.kind) {
            case ValueKind::Record:
                return ReadDocument(*type.type(), to, document);
            case ValueKind::Map:
                return document.Root(object) && ReadMap(type, to, object, Place());
            case ValueKind::List:
                return document.Root(array) && ReadList(type, to, array, Place());
            default:
                return false;
        }
    }

private:
    /// False if the text itself is broken. A value that doesn't fit is reported and keeps its default. Inline, since
    /// a call for each plain value shows in the time that large tables take.
    [[gnu::always_inline]] bool Read(const ValueType& type, void* to, Json& json, const Place& place)
    {
        // The plain kinds are settled here; whatever nests or needs more work goes to `ReadRare`,
        // which comes back to this method for what is inside.
        switch (type.kind) {
            case ValueKind::Bool:
                return ReadBool(As<bool>(to), json, place);
            case ValueKind::Byte:
                return ReadWhole(As<std::uint8_t>(to), json, place);
            case ValueKind::Int32:
                return ReadWhole(As<std::int32_t>(to), json, place);
            case ValueKind::UInt32:
                return ReadWhole(As<std::uint32_t>(to), json, place);
            case ValueKind::Int64:
                return ReadWhole(As<std::int64_t>(to), json, place);
            case ValueKind::Float:
                return ReadReal(As<float>(to), json, place);
            case ValueKind::Double:
                return ReadReal(As<double>(to), json, place);
            case ValueKind::Text:
                return ReadText(As<std::string>(to), json, place);
            default:
                return ReadRare(type, to, json, place);
        }
    }

    bool ReadRare(const ValueType& type, void* to, Json& json, const Place& place)
    {
        switch (type.kind) {
            case ValueKind::Enum:
                return ReadEnum(type, to, json, place);
            case ValueKind::Vector2:
                return ReadNumbers(static_cast<float*>(to), 2, json, place);
            case ValueKind::Vector3:
                return ReadNumbers(static_cast<float*>(to), 3, json, place);
            case ValueKind::Vector4:
                return ReadColor(As<glm::vec4>(to), json, place);
            case ValueKind::Rotation:
                // Four floats in the order in which they lie in memory; the writer puts them out
                // in the same order.
                return ReadNumbers(static_cast<float*>(to), 4, json, place);
            case ValueKind::Record: {
                simdjson::ondemand::object fields;
                // A misfit is found before anything is cleared, so a record, list or map of the
                // wrong JSON type leaves the old content untouched.
                if (json.get_object().get(fields)) return Misfit(json, place, "is no record");
                return ReadFields(*type.type(), to, fields, place);
            }
            case ValueKind::List: {
                simdjson::ondemand::array elements;
                if (json.get_array().get(elements)) return Misfit(json, place, "is no list");
                return ReadList(type, to, elements, place);
            }
            case ValueKind::Map: {
                simdjson::ondemand::object members;
                if (json.get_object().get(members)) return Misfit(json, place, "is no map");
                return ReadMap(type, to, members, place);
            }
            case ValueKind::Optional:
                // Cleared first, so null leaves it empty. Anything else gets an element before it
                // is read: a value that doesn't fit leaves the optional filled with the element's
                // default, not empty.
                type.clear(to);
                return IsNull(json) || Read(*type.element(), type.append(to), json, place);
            case ValueKind::Custom:
                return ReadName(json, place, [&](std::string_view text) { return type.fromText(to, text); });
            case ValueKind::Reference:
            case ValueKind::Asset:
                // Without a `link` every name counts as unknown, which is reported if errors are
                // wanted.
                return ReadName(json, place,
                                [&](std::string_view name) { return reading.link && reading.link(type, to, name); });
            default:
                return true;
        }
    }

    // Checks nothing: the kind in the `ValueType` must be the true type behind the pointer.
    template <class T>
    static T& As(void* value)
    {
        return *static_cast<T*>(value);
    }
    static bool IsNull(Json& json)
    {
        bool isNull = false;
        return !json.is_null().get(isNull) && isNull;
    }

    /// Null stands for the default; anything else that came here is wrong.
    bool Misfit(Json& json, const Place& place, std::string_view problem)
    {
        // Null is looked for only if there is a list to report to. The result is true in either
        // case, since the text itself is intact and the next value can be read.
        if (reading.errors && !IsNull(json)) Report(json, place, std::string(problem));
        return true;
    }
    // Needs `reading.errors` to be set; callers check that first.
    void Report(Json& json, const Place& place, std::string problem)
    {
        const char* at = begin;
        // If the parser can't say where it is, the report falls back to the first line.
        if (json.current_location().get(at)) at = begin;
        reading.errors->push_back({LineOf(begin, at), place.Text(), std::move(problem)});
    }

    bool ReadBool(bool& to, Json& json, const Place& place)
    {
        return !json.get_bool().get(to) || Misfit(json, place, "is neither true nor false");
    }

    template <class T>
    bool ReadWhole(T& to, Json& json, const Place& place)
    {
        // The value is tried as an integer first, which keeps all 64 bits exact. Numbers written
        // like 3.0 or 1e3 fail that and go through a double, where 3.0 passes and 3.5 doesn't.
        std::int64_t number = 0;
        if (json.get_int64().get(number)) {
            double real = 0;
            constexpr double kEnd = 9223372036854775808.0;
            // The bounds are −2⁶³, which still fits, and 2⁶³, which no longer does. They must be
            // checked before the cast, which is undefined for a double outside them.
            if (json.get_double().get(real) || real != std::trunc(real) || real < -kEnd || real >= kEnd)
                return Misfit(json, place, "is no whole number");
            number = static_cast<std::int64_t>(real);
        }
        // There and back again shows whether the number fits: 300 becomes 44 as a byte and −1
        // becomes 4294967295 as an unsigned 32-bit number, so both are out of range and `to` keeps
        // its value.
        if (number != static_cast<std::int64_t>(static_cast<T>(number))) return Misfit(json, place, "is out of range");
        to = static_cast<T>(number);
        return true;
    }

    template <class T>
    bool ReadReal(T& to, Json& json, const Place& place)
    {
        double number = 0;
        if (json.get_double().get(number)) return Misfit(json, place, "is no number");
        to = static_cast<T>(number);
        return true;
    }

    bool ReadText(std::string& to, Json& json, const Place& place)
    {
        std::string_view text;
        if (json.get_string().get(text)) return Misfit(json, place, "is no text");
        // Copies the text, since the view belongs to the parser's memory.
        to.assign(text);
        return true;
    }

    template <class Take>
    bool ReadName(Json& json, const Place& place, Take take)
    {
        std::string text;
        std::string_view name;
        if (json.get_string().get(name)) {
            // Files may hold as a number what code takes as text, such as money.
            simdjson::ondemand::number number;
            if (json.get_number().get(number)) return Misfit(json, place, "is no text");
            // Taken as it is spelled in the file and not through a double, so 12.50 keeps its last
            // zero. `get_number` above only makes sure that it is a number.
            name = json.raw_json_token();
        }
        text.assign(name);
        if (!take(text) && reading.errors) Report(json, place, fmt::format("doesn't know \"{}\"", text));
        return true;
    }

    // Takes the name of an entry or a number. A name that isn't among the entries leaves the field
    // as it was; a number goes to `setEnum` without being looked up.
    bool ReadEnum(const ValueType& type, void* to, Json& json, const Place& place)
    {
        std::string_view name;
        if (!json.get_string().get(name)) {
            const auto value = EnumValue(type.entries(), name);
            if (!value) return Misfit(json, place, fmt::format("doesn't know \"{}\"", name));
            type.setEnum(to, *value);
            return true;
        }
        // Starts from the present value, so that after a misfit the same value is written back.
        std::int64_t number = type.getEnum(to);
        const bool intact = ReadWhole(number, json, place);
        type.setEnum(to, number);
        return intact;
    }

    // Reads what is there, even if the count is wrong: [1, 2] for three numbers sets the first
    // two, leaves the third as it was and reports that 3 are needed. Surplus elements are counted
    // but not stored.
    bool ReadNumbers(float* to, int count, Json& json, const Place& place)
    {
        simdjson::ondemand::array numbers;
        if (json.get_array().get(numbers)) return Misfit(json, place, "is no list of numbers");
        int read = 0;
        for (auto element : numbers) {
            Json number;
            if (element.get(number)) return false;
            // The result can be ignored, since `ReadReal` returns true for a misfit too. Its
            // report bears the place of the whole list.
            if (read < count) ReadReal(to[read], number, place);
            ++read;
        }
        if (read != count && reading.errors) Report(json, place, fmt::format("needs {} numbers", count));
        return true;
    }

    /// Four numbers, or "#rrggbb".
    bool ReadColor(glm::vec4& to, Json& json, const Place& place)
    {
        std::string_view text;
        // No text, so it must be the list form; null and other wrong types are dealt with there.
        if (json.get_string().get(text)) return ReadNumbers(&to.x, 4, json, place);
        const auto color = ParseColor(text);
        if (!color) return Misfit(json, place, "is no colour");
        to = *color;
        return true;
    }

    // Goes by the members of the text, not by the fields, so a field that the text lacks isn't
    // touched.
    bool ReadFields(const Type& type, void* record, simdjson::ondemand::object& object, const Place& place)
    {
        const auto fields = type.Fields();
        std::size_t expected = 0;  // fields mostly come in the order of their declaration
        for (auto next : object) {
            simdjson::ondemand::field member;
            if (std::move(next).get(member)) return false;
            const std::size_t found = Find(fields, expected, member.key());
            if (found == fields.size()) {
                if (reading.errors && !ReportUnknown(type, member, place)) return false;
                continue;
            }
            // The next member is tried against the next field first. With fields A, B, C and a
            // text in the order A, C, B, only A is met at once; C and B each cost a search from
            // the front.
            expected = found + 1;
            const Field& field = fields[found];
            if (!Read(*field.type, field.In(record), member.value(), {&place, field.name})) return false;
        }
        // `expected` is above 0 as soon as one field was found. Nested records have an outer place
        // and are exempt, so `mustBeOwn` concerns only a record at the root; an empty object there
        // is refused.
        const bool isOwn = expected > 0 || place.outer;
        return isOwn || !reading.mustBeOwn;
    }

    // Returns the number of fields if none fits. Fields that aren't stored never fit and so count
    // as unknown. Keys are compared as raw bytes: one spelled with escapes doesn't match.
    static std::size_t Find(std::span<const Field> fields, std::size_t next, simdjson::ondemand::raw_json_string key)
    {
        const auto fits = [&](const Field& field) { return field.stored && key.unsafe_is_equal(field.name); };
        if (next < fields.size() && fits(fields[next])) return next;
        return std::find_if(fields.begin(), fields.end(), fits) - fields.begin();
    }

    // False only if the key itself is broken.
    bool ReportUnknown(const Type& type, simdjson::ondemand::field& member, const Place& place)
    {
        std::string_view name;
        if (member.unescaped_key().get(name)) return false;
        Report(member.value(), {&place, name}, fmt::format("is no field of {}", type.Name()));
        return true;
    }

    // Replaces the old elements, it doesn't add to them. An element that doesn't fit still takes
    // up its position, so the indexes stay those of the text.
    bool ReadList(const ValueType& type, void* list, simdjson::ondemand::array& elements, const Place& place)
    {
        const ValueType& element = *type.element();
        // Relies on lists of this kind being a `std::vector<std::int32_t>` in memory.
        if (element.kind == ValueKind::Int32)
            return ReadNumberList(As<std::vector<std::int32_t>>(list), elements, place);
        type.clear(list);
        Place here{&place, {}, 0};
        for (auto next : elements) {
            Json value;
            if (next.get(value) || !Read(element, type.append(list), value, here)) return false;
            ++here.index;
        }
        return true;
    }

    /// Tables are full of these, and each element costs little more than its digits.
    bool ReadNumberList(std::vector<std::int32_t>& list, simdjson::ondemand::array& elements, const Place& place)
    {
        list.clear();
        for (auto next : elements) {
            Json value;
            if (next.get(value)) return false;
            std::int32_t number = 0;
            // Returns true for a misfit too; the number is then still 0, so [1, "x", 3] gives 1,
            // 0, 3. The size of the list so far is the index of this element.
            ReadWhole(number, value, {&place, {}, list.size()});
            list.push_back(number);
        }
        return true;
    }

    bool ReadMap(const ValueType& type, void* map, simdjson::ondemand::object& members, const Place& place)
    {
        type.clear(map);
        const ValueType& element = *type.element();
        for (auto member : members) {
            std::string_view name;
            Json value;
            if (member.unescaped_key().get(name) || member.value().get(value)) return false;
            // The place below only views the key, so this copy has to live until the element is
            // read.
            const std::string key(name);
            if (!Read(element, type.insert(map, key), value, {&place, key})) return false;
        }
        return true;
    }

    // Start of the parser's text, from which `LineOf` counts. It comes from the document, as the
    // positions in it do.
    const char* begin;
    const RecordReading& reading;
};

// Serves both sorts of type through the overloads of `ReadDocument`.
template <class AnyType>
bool ReadWhole(const AnyType& type, void* value, std::string_view json, const RecordReading& reading)
{
    JsonDocument document(json);
    // The end is checked last: with something left after the root the result is false, though the
    // value is already filled.
    const bool isWhole =
        RecordReader(document.Begin(), reading).ReadDocument(type, value, document) && document.AtEnd();
    // Also covers a root of the wrong sort and a text refused by `mustBeOwn`. The place is empty,
    // since the fault concerns the whole text.
    if (!isWhole && reading.errors)
        reading.errors->push_back({LineOf(document.Begin(), document.Position()), "", "is no whole JSON text"});
    return isWhole;
}

}  // namespace

bool ReadRecord(const ValueType& type, void* value, std::string_view json, const RecordReading& reading)
{
    return ReadWhole(type, value, json, reading);
}

bool ReadRecord(const Type& type, void* record, std::string_view json, const RecordReading& reading)
{
    return ReadWhole(type, record, json, reading);
}

}  // namespace engine
