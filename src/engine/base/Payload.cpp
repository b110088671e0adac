#include "engine/base/Payload.h"

#include "engine/base/JsonDocument.h"
#include "engine/base/JsonText.h"

namespace engine {
namespace {

using Json = simdjson::ondemand::value;
using Kind = simdjson::ondemand::json_type;

constexpr int kDeepest = 200;  // no honest answer is as deep; one that is would take all of the stack

bool Read(Value& to, Json& json, int depth);

bool ReadObject(Payload& to, simdjson::ondemand::object& object, int depth = 0)
{
    for (auto member : object) {
        std::string_view key;
        Json value;
        if (member.unescaped_key().get(key) || member.value().get(value) ||
            !Read(to[std::string(key)], value, depth + 1))
            return false;
    }
    return true;
}

bool ReadList(PayloadList& to, simdjson::ondemand::array& array, int depth = 0)
{
    for (auto element : array) {
        Json value;
        if (element.get(value) || !Read(to.emplace_back(), value, depth + 1)) return false;
    }
    return true;
}

bool ReadNumber(Value& to, Json& json)
{
    std::int64_t whole = 0;
    double real = 0;
    if (!json.get_int64().get(whole))
        to = whole;
    else if (!json.get_double().get(real))
        to = real;
    else
        return false;
    return true;
}

bool Read(Value& to, Json& json, int depth)
{
    Kind type;
    if (depth > kDeepest || json.type().get(type)) return false;
    switch (type) {
        case Kind::object: {
            simdjson::ondemand::object object;
            Payload payload;
            if (json.get_object().get(object) || !ReadObject(payload, object, depth)) return false;
            to = std::move(payload);
            return true;
        }
        case Kind::array: {
            simdjson::ondemand::array array;
            PayloadList list;
            if (json.get_array().get(array) || !ReadList(list, array, depth)) return false;
            to = std::move(list);
            return true;
        }
        case Kind::number:
            return ReadNumber(to, json);
        case Kind::null: {
            bool isNull = false;
            return !json.is_null().get(isNull) && isNull;  // "nul" looks like it, too
        }
        case Kind::boolean: {
            bool value = false;
            if (json.get_bool().get(value)) return false;
            to = value;
            return true;
        }
        case Kind::string: {
            std::string_view text;
            if (json.get_string().get(text)) return false;
            to = text;
            return true;
        }
        default:
            return false;
    }
}

void Write(std::string& json, const Value& value)
{
    if (!value.HasValue())
        json += "null";
    else if (value.Is<bool>())
        json += value.Get<bool>() ? "true" : "false";
    else if (value.Is<std::string>())
        AppendJson(json, std::string_view(value.Get<std::string>()));
    else
        json += value.ToText();
}

}  // namespace

Payload ReadPayload(std::string_view json)
{
    JsonDocument document(json);
    simdjson::ondemand::object root;
    Payload payload;
    const bool intact = document.Root(root) && ReadObject(payload, root) && document.AtEnd();
    return intact ? payload : Payload();
}

std::optional<std::vector<Payload>> ReadPayloads(std::string_view json)
{
    JsonDocument document(json);
    simdjson::ondemand::array root;
    PayloadList list;
    if (!document.Root(root) || !ReadList(list, root) || !document.AtEnd()) return std::nullopt;
    std::vector<Payload> payloads;
    for (const Value& element : list)
        if (element.Is<Payload>()) payloads.push_back(element.Get<Payload>());
    return payloads;
}

std::string ToText(const Payload& payload, std::string_view)
{
    std::string json = "{";
    for (const auto& [key, value] : payload) {
        if (json.size() > 1) json += ',';
        AppendJson(json, std::string_view(key));
        json += ':';
        Write(json, value);
    }
    return json + "}";
}

std::string ToText(const PayloadList& payload, std::string_view)
{
    std::string json = "[";
    for (const Value& value : payload) {
        if (json.size() > 1) json += ',';
        Write(json, value);
    }
    return json + "]";
}

}  // namespace engine
