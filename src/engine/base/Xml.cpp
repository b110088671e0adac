#include "engine/base/Xml.h"

#include <pugixml.hpp>

namespace engine {
namespace {

constexpr int kDeepest = 200;  // no honest text is as deep; one that is would take all of the stack

bool Convert(const pugi::xml_node& node, XmlElement& to, int depth = 0)
{
    if (depth > kDeepest) return false;
    to.name = node.name();
    for (const auto& attribute : node.attributes()) to.attributes.Add(attribute.name(), attribute.value());
    for (const auto& child : node.children())
        if (child.type() == pugi::node_element && !Convert(child, to.children.emplace_back(), depth + 1)) return false;
    return true;
}

}  // namespace

std::optional<XmlElement> ReadXml(std::string_view text)
{
    pugi::xml_document document;
    if (!document.load_buffer(text.data(), text.size())) return std::nullopt;
    const pugi::xml_node root = document.document_element();
    std::optional<XmlElement> element(std::in_place);
    if (!root || !Convert(root, *element)) element.reset();
    return element;
}

}  // namespace engine
