#include "core/data/Json.h"

#include <fmt/format.h>

#include <cmath>

#include "core/data/JsonHelper.h"
#include "engine/base/FrameworkException.h"
#include "engine/base/Text.h"

namespace core {
namespace {

using engine::ValueKind;
using engine::ValueType;

template <class T>
T WholeNumber(const JsonData& node)
{
    const auto number = engine::ParseInteger(node.ToString());
    if (!number || *number != static_cast<T>(*number))
        throw engine::FrameworkException("A whole number can't be read.");
    return static_cast<T>(*number);
}

double RealNumber(const JsonData& node)
{
    const auto number = engine::ParseNumber(node.ToString());
    if (!number) throw engine::FrameworkException("A number can't be read.");
    return *number;
}

bool GetFields(const engine::Type& type, void* record, const JsonData& node)
{
    for (const engine::Field& field : type.Fields())
        if (const auto member = node.Get(field.name)) Json::GetT(*field.type, field.In(record), *member);
    return !type.Fields().empty();
}

void GetElements(const ValueType& type, void* list, const JsonData& node)
{
    type.clear(list);
    for (const auto& element : node.GetList()) Json::GetT(*type.element(), type.append(list), *element);
}

bool GetEntries(const ValueType& type, void* map, const JsonData& node)
{
    const auto keys = node.GetKeys();
    if (keys.empty()) return false;
    type.clear(map);
    for (const std::string& key : keys)
        if (const auto member = node.Get(key)) Json::GetT(*type.element(), type.insert(map, key), *member);
    return true;
}

/// JSON has no word for the others.
template <class T>
std::string FiniteNumber(T value)
{
    return engine::ToText(std::isfinite(value) ? value : T(0));
}

void WriteText(std::string& json, std::string_view text)
{
    json += '"';
    for (const char letter : text) {
        if (static_cast<unsigned char>(letter) < 0x20 || letter == '"' || letter == '\\' || letter == 0x7f)
            json += fmt::format("\\u{:04x}", letter);
        else
            json += letter;
    }
    json += '"';
}

void Separate(std::string& json, char open)
{
    if (json.back() != open) json += ',';
}

void WriteKey(std::string& json, std::string_view key)
{
    Separate(json, '{');
    WriteText(json, key);
    json += ':';
}

void WriteNode(std::string& json, const JsonData::Node& node)
{
    if (!node) {
        json += "null";
    } else if (node->Kind() == DataType::STRING) {
        WriteText(json, node->ToString());
    } else if (node->Kind() == DataType::BOOL) {
        json += engine::ToLower(node->ToString());
    } else if (node->Kind() == DataType::ARRAY) {
        json += '[';
        for (const auto& element : node->GetList()) {
            Separate(json, '[');
            WriteNode(json, element);
        }
        json += ']';
    } else if (node->Kind() == DataType::OBJECT) {
        json += '{';
        for (const std::string& key : node->GetKeys()) {
            WriteKey(json, key);
            WriteNode(json, node->Get(key));
        }
        json += '}';
    } else {
        json += node->ToString();
    }
}

void WriteValue(std::string& json, const ValueType& type, const void* value);

void WriteFields(std::string& json, const engine::Type& type, const void* record)
{
    json += '{';
    for (const engine::Field& field : type.Fields()) {
        WriteKey(json, field.name);
        WriteValue(json, *field.type, field.In(record));
    }
    json += '}';
}

void WriteElements(std::string& json, const ValueType& type, const void* list)
{
    const ValueType& element = *type.element();
    json += '[';
    for (std::size_t i = 0; i < type.count(list); ++i) {
        const void* item = type.item(const_cast<void*>(list), i);
        if (element.kind == ValueKind::Optional && element.count(item) == 0)
            throw engine::FrameworkException("An element of a list is missing.");
        Separate(json, '[');
        WriteValue(json, element, item);
    }
    json += ']';
}

void WriteEntries(std::string& json, const ValueType& type, const void* map)
{
    struct Context {
        std::string& json;
        const ValueType& element;
    } context{json, *type.element()};
    json += '{';
    type.visit(map, &context, [](void* to, std::string_view key, const void* value) {
        auto& [text, element] = *static_cast<Context*>(to);
        WriteKey(text, key);
        WriteValue(text, element, value);
    });
    json += '}';
}

void WriteValue(std::string& json, const ValueType& type, const void* value)
{
    switch (type.kind) {
        case ValueKind::Int32:
            json += engine::ToText(*static_cast<const std::int32_t*>(value));
            break;
        case ValueKind::Int64:
            json += engine::ToText(*static_cast<const std::int64_t*>(value));
            break;
        case ValueKind::Float:
            json += FiniteNumber(*static_cast<const float*>(value));
            break;
        case ValueKind::Double:
            json += FiniteNumber(*static_cast<const double*>(value));
            break;
        case ValueKind::Bool:
            json += *static_cast<const bool*>(value) ? "true" : "false";
            break;
        case ValueKind::Text:
            WriteText(json, *static_cast<const std::string*>(value));
            break;
        case ValueKind::Optional:
            if (type.count(value) > 0)
                WriteValue(json, *type.element(), type.item(const_cast<void*>(value), 0));
            else
                json += "null";
            break;
        case ValueKind::Record:
            WriteFields(json, *type.type(), value);
            break;
        case ValueKind::List:
            WriteElements(json, type, value);
            break;
        case ValueKind::Map:
            WriteEntries(json, type, value);
            break;
        default:
            break;
    }
}

}  // namespace

std::string_view JsonTools::GetDataType(const ValueType& type)
{
    switch (type.kind) {
        case ValueKind::Int32:
        case ValueKind::Int64:
        case ValueKind::Float:
        case ValueKind::Double:
            return DataType::NUMBER;
        case ValueKind::Text:
            return DataType::STRING;
        case ValueKind::Bool:
            return DataType::BOOL;
        case ValueKind::Map:
            return DataType::DICTIONARY;
        case ValueKind::List:
            return DataType::ARRAY;
        case ValueKind::Record:
            return DataType::OBJECT;
        case ValueKind::Optional:
            return GetDataType(*type.element());
        default:
            return DataType::OTHER;
    }
}

JsonData::Node Json::ToObject(std::string_view text)
{
    try {
        return JsonHelper::GetJsonData(text);
    } catch (const engine::FrameworkException&) {
        return nullptr;
    }
}

bool Json::ToObject(std::string_view text, const ValueType& type, void* value)
{
    const auto node = ToObject(text);
    try {
        return node && GetT(type, value, *node);
    } catch (const engine::FrameworkException&) {
        return false;
    }
}

bool Json::GetT(const ValueType& type, void* value, const JsonData& node)
{
    switch (type.kind) {
        case ValueKind::Int32:
            *static_cast<std::int32_t*>(value) = WholeNumber<std::int32_t>(node);
            return true;
        case ValueKind::Int64:
            *static_cast<std::int64_t*>(value) = WholeNumber<std::int64_t>(node);
            return true;
        case ValueKind::Float:
            *static_cast<float*>(value) = static_cast<float>(RealNumber(node));
            return true;
        case ValueKind::Double:
            *static_cast<double*>(value) = RealNumber(node);
            return true;
        case ValueKind::Text:
            *static_cast<std::string*>(value) = node.ToString();
            return true;
        case ValueKind::Bool:
            *static_cast<bool*>(value) = engine::ToLower(node.ToString()) == "true";
            return true;
        case ValueKind::Record:
            return GetFields(*type.type(), value, node);
        case ValueKind::List:
            GetElements(type, value, node);
            return true;
        case ValueKind::Map:
            return GetEntries(type, value, node);
        case ValueKind::Optional:
            return GetT(*type.element(), type.append(value), node);
        default:
            return false;
    }
}

std::string Json::ToJson(const JsonData::Node& node)
{
    std::string json;
    if (node) WriteNode(json, node);
    return json;
}

void Json::Write(std::string& json, const ValueType& type, const void* value) { WriteValue(json, type, value); }

}  // namespace core
