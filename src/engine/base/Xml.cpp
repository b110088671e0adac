#include "engine/base/Xml.h"

#include <pugixml.hpp>

namespace engine {
namespace {

XmlElement Convert(const pugi::xml_node& node)
{
    XmlElement element;
    element.name = node.name();
    for (const auto& attribute : node.attributes()) element.attributes.Add(attribute.name(), attribute.value());
    for (const auto& child : node.children())
        if (child.type() == pugi::node_element) element.children.push_back(Convert(child));
    return element;
}

}  // namespace

std::optional<XmlElement> ReadXml(std::string_view text)
{
    pugi::xml_document document;
    if (!document.load_buffer(text.data(), text.size())) return std::nullopt;
    const pugi::xml_node root = document.document_element();
    return root ? std::optional(Convert(root)) : std::nullopt;
}

}  // namespace engine
