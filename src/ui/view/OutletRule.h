#pragma once

#include <string>
#include <vector>

#include "ui/view/UIObject.h"

namespace ui {

/// Lets the packer refuse the template of a view that lacks what the view's class asks for.
engine::TemplateRule WantsOutletsOf(const engine::Type& view, std::string path);
/// The same for each of these classes. Their templates lie where `UIPathOf` says.
void AddOutletRules(engine::ContentTypes& types, const engine::TypeTable& views);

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
