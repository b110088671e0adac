#pragma once

#include "ui/view/UIObject.h"

namespace ui {

/// Lets the packer refuse the template of a view that lacks what the view's class asks for.
engine::TemplateRule WantsOutletsOf(const engine::Type& view, std::string path);
template <class View>
engine::TemplateRule WantsOutletsOf(std::string path)
{
    return WantsOutletsOf(engine::TypeOf<View>(), std::move(path));
}
/// The same for each of these classes. Their templates lie where `UIPathOf` says.
void AddOutletRules(engine::ContentTypes& types, const engine::TypeTable& views);

/// Lets it refuse lists of outlets in which two have the same name, in any template.
engine::TemplateRule WantsOneOutletOfAName();

}  // namespace ui
