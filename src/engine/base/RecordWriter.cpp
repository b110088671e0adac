/*
 * Turns described values into JSON by appending to one string. `Write` picks the form by the kind
 * of the value and is called again for the parts of records, lists, maps and optionals, so the
 * text grows strictly from front to back. No separate state tells where commas belong: lists go by
 * the index, and objects by the last character written.
 */
#include "engine/base/JsonText.h"
#include "engine/base/Record.h"

namespace engine {
namespace {

class RecordWriter {
public:
    explicit RecordWriter(std::string& json) : json(json) {}

    void Write(const ValueType& type, const void* value)
    {
        switch (type.kind) {
            case ValueKind::Bool:
                return AppendJson(json, As<bool>(value));
            case ValueKind::Byte:
                return AppendJson(json, As<std::uint8_t>(value));
            case ValueKind::Int32:
                return AppendJson(json, As<std::int32_t>(value));
            case ValueKind::UInt32:
                return AppendJson(json, As<std::uint32_t>(value));
            case ValueKind::Int64:
                return AppendJson(json, As<std::int64_t>(value));
            case ValueKind::Float:
                return AppendJson(json, As<float>(value));
            case ValueKind::Double:
                return AppendJson(json, As<double>(value));
            case ValueKind::Text:
                return AppendJson(json, std::string_view(As<std::string>(value)));
            case ValueKind::Vector2:
                return WriteNumbers(value, 2);
            case ValueKind::Vector3:
                return WriteNumbers(value, 3);
            case ValueKind::Vector4:
            case ValueKind::Rotation:
                return WriteNumbers(value, 4);
            case ValueKind::Custom:
                return AppendJson(json, std::string_view(type.toText(value)));
            case ValueKind::Enum:
                return AppendJson(json, type.getEnum(value));
            case ValueKind::Record:
                return WriteFields(*type.type(), value);
            case ValueKind::List:
                return WriteList(type, value);
            case ValueKind::Map:
                return WriteMap(type, value);
            case ValueKind::Optional:
                // An optional is written as its bare element, with nothing around it. `item` takes
                // a pointer that isn't const, but the element is only read here.
                if (type.count(value) > 0) return Write(*type.element(), type.item(const_cast<void*>(value), 0));
                break;
            case ValueKind::Reference:
            case ValueKind::Asset:
                break;
        }
        // An empty optional ends up here, and the reader makes null an empty optional again.
        json += "null";
    }

private:
    template <class T>
    static const T& As(const void* value)
    {
        return *static_cast<const T*>(value);
    }

    void WriteNumbers(const void* value, int count)
    {
        for (int i = 0; i < count; ++i) {
            // The first number brings the opening bracket, so `count` must be at least 1.
            json += i ? ',' : '[';
            AppendJson(json, static_cast<const float*>(value)[i]);
        }
        json += ']';
    }

    void WriteKey(std::string_view key)
    {
        // An opening brace at the end means that this is the first member. No finished value ends
        // in one: even an empty object closes with its own brace. The brace must already be
        // written, or `back` would look into an empty string.
        if (json.back() != '{') json += ',';
        AppendJson(json, key);
        json += ':';
    }

    void WriteFields(const Type& type, const void* record)
    {
        json += '{';
        for (const Field& field : type.Fields()) {
            // The reader doesn't match such fields either.
            if (!field.stored) continue;
            WriteKey(field.name);
            Write(*field.type, field.In(record));
        }
        json += '}';
    }

    void WriteList(const ValueType& type, const void* list)
    {
        const ValueType& element = *type.element();
        const std::size_t count = type.count(list);
        json += '[';
        for (std::size_t i = 0; i < count; ++i) {
            if (i) json += ',';
            Write(element, type.item(const_cast<void*>(list), i));
        }
        json += ']';
    }

    void WriteMap(const ValueType& type, const void* map)
    {
        // The visitor below captures nothing and gets what it needs through a plain pointer. The
        // context lives on this stack frame, so it is good only during `visit`.
        struct Context {
            RecordWriter& writer;
            const ValueType& element;
        } context{*this, *type.element()};
        json += '{';
        type.visit(map, &context, [](void* to, std::string_view key, const void* value) {
            auto& [writer, element] = *static_cast<Context*>(to);
            writer.WriteKey(key);
            writer.Write(element, value);
        });
        json += '}';
    }

    // Belongs to the caller and is only appended to; what it already holds stays in front.
    std::string& json;
};

}  // namespace

void WriteRecord(std::string& json, const ValueType& type, const void* value) { RecordWriter(json).Write(type, value); }

}  // namespace engine
