#include "ui/view/OutletRule.h"

#include "engine/scene/SceneObject.h"
#include "ui/view/UIOutlet.h"

namespace ui {

engine::TemplateRule WantsOutlets(std::string path, std::vector<WantedOutlet> outlets)
{
    const auto check = [outlets = std::move(outlets)](const engine::SceneObject& root, const auto& complain) {
        const auto* list = root.GetComponent<UIOutlet>();
        const OutletMap given = list ? list->ToMap() : OutletMap();
        for (const WantedOutlet& wanted : outlets) {
            const auto outlet = given.find(wanted.name);
            if (outlet == given.end() || !outlet->second)
                complain(root, "has no outlet \"" + wanted.name + "\"");
            else if (wanted.component && !outlet->second->GetComponent(*wanted.component))
                complain(*outlet->second, "has no " + std::string(wanted.component->Name()));
        }
    };
    return {std::move(path), check};
}

}  // namespace ui
