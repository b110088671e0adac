#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/OrderedMap.h"

namespace engine {

/// An element of an XML text with its attributes and the elements inside it. Document types and entities of their own
/// are not read, so a text can reach nothing outside itself.
struct XmlElement {
    std::string name;
    OrderedMap<std::string, std::string> attributes;
    std::vector<XmlElement> children;

    /// Empty if there is no such attribute.
    std::string_view Attribute(std::string_view key) const
    {
        const std::string* value = attributes.Find(key);
        return value ? std::string_view(*value) : std::string_view();
    }
};

/// The outermost element, or none if the text is no XML.
std::optional<XmlElement> ReadXml(std::string_view text);

}  // namespace engine
