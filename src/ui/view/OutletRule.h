#pragma once

#include <string>
#include <vector>

#include "engine/assets/ContentTypes.h"

namespace ui {

/// A part that code asks for by name.
struct WantedOutlet {
    std::string name;
    const engine::Type* component = nullptr;  ///< none: any object will do
};

/// Lets the packer refuse a template that lacks something its code asks for.
engine::TemplateRule WantsOutlets(std::string path, std::vector<WantedOutlet> outlets);

/// Lets it refuse lists of outlets in which two have the same name, in any template.
engine::TemplateRule WantsOneOutletOfAName();

}  // namespace ui
