/*
 * Builds the map from names to nodes at first use and answers lookups from it; while it is empty,
 * each call builds it again. It is filled as a local first, so a double name that throws leaves
 * nodes unchanged.
 */
#include "ui/input/ModelOutlet.h"

#include "engine/base/FrameworkException.h"

namespace ui {

const OutletMap& ModelOutlet::dicOutletInfo()
{
    if (!nodes.empty()) return nodes;
    OutletMap found;
    for (const ModelOutletInfo& info : OutletInfos)
        if (!found.emplace(info.NodeName, info.transform).second)
            throw engine::FrameworkException(GetObject().Path() + " has two nodes named " + info.NodeName);
    return nodes = std::move(found);
}

engine::SceneObject* ModelOutlet::GetNode(std::string_view name)
{
    const auto node = dicOutletInfo().find(name);
    return node == nodes.end() ? nullptr : node->second.Get();
}

}  // namespace ui
