#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/base/OrderedMap.h"

namespace core {

/// The names of the kinds of values.
struct DataType {
    static constexpr std::string_view NUMBER = "number";
    static constexpr std::string_view STRING = "string";
    static constexpr std::string_view BOOL = "bool";
    static constexpr std::string_view ARRAY = "array";
    static constexpr std::string_view DICTIONARY = "dictionary";
    static constexpr std::string_view OBJECT = "object";
    static constexpr std::string_view OTHER = "other";
};

/// One node of a JSON text. Null is no node.
class JsonData {
public:
    using Node = std::shared_ptr<JsonData>;

    JsonData() = default;
    explicit JsonData(std::string value) : kind(DataType::STRING), value(std::move(value)) {}
    explicit JsonData(double value) : kind(DataType::NUMBER), value(value) {}
    explicit JsonData(bool value) : kind(DataType::BOOL), value(value) {}
    static Node Object();

    std::string_view Kind() const { return kind; }  ///< a `DataType`; empty for a fresh node

    Node Get(std::string_view key) const;
    Node Get(std::size_t index) const;
    std::vector<std::string> GetKeys() const;
    const std::vector<Node>& GetList() const { return elements; }
    void SetValue(std::string_view key, Node node);
    void SetValue(std::vector<Node> nodes);  ///< makes this an array
    std::string ToString() const;            ///< the value's text; empty for an object or array

private:
    std::string_view kind;
    std::variant<std::monostate, std::string, double, bool> value;
    engine::OrderedMap<std::string, Node> members;
    std::vector<Node> elements;
};

}  // namespace core
