#pragma once

#include <optional>
#include <set>
#include <string>

#include "engine/assets/Template.h"
#include "packer/Mistakes.h"
#include "packer/Sources.h"

namespace packer {

/// Reads a template's source and those that it places. `inputs` gets the files that were read.
///
///     { "rect": "fill", "UIOutlet": ["Title"], "children": [
///       { "name": "Title", "rect": [0, -480, 800, 64], "Label": { "fontSize": 44 } },
///       { "name": "Buy", "template": "UI/Common/Button", "children": [
///         { "name": "Text", "Label": { "text": "Buy" } } ] } ] }
///
/// Keys in lower case belong to the object (name, tag, layer, active, position, rotation, scale, or a shorthand of some
/// component), capitalised ones are its components with their fields. References are paths below the template's root.
/// What stands beside "template" changes the template that is placed there: its fields one by one, its children by
/// name.
engine::TemplateObject ReadTemplateSource(const Sources& sources, const Source& source, Mistakes& mistakes,
                                          std::set<std::string>& inputs);

}  // namespace packer
