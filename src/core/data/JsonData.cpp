#include "core/data/JsonData.h"

#include "engine/base/Text.h"

namespace core {

JsonData::Node JsonData::Object()
{
    auto node = std::make_shared<JsonData>();
    node->kind = DataType::OBJECT;
    return node;
}

JsonData::Node JsonData::Get(std::string_view key) const
{
    const Node* node = members.Find(key);
    return node ? *node : nullptr;
}

JsonData::Node JsonData::Get(std::size_t index) const { return index < elements.size() ? elements[index] : nullptr; }

std::vector<std::string> JsonData::GetKeys() const
{
    std::vector<std::string> keys;
    for (const auto& [key, node] : members) keys.push_back(key);
    return keys;
}

void JsonData::SetValue(std::string_view key, Node node) { members[key] = std::move(node); }

void JsonData::SetValue(std::vector<Node> nodes)
{
    kind = DataType::ARRAY;
    elements = std::move(nodes);
}

std::string JsonData::ToString() const
{
    if (const auto* text = std::get_if<std::string>(&value)) return *text;
    if (const auto* number = std::get_if<double>(&value)) return engine::ToText(*number);
    if (const auto* truth = std::get_if<bool>(&value)) return engine::ToText(*truth);
    return {};
}

}  // namespace core
