/*
 * Builds the rules by which templates are checked against view classes. A rule creates a view just
 * to learn which outlets its fields have registered, and CheckAll compares these with the names
 * that the template gives.
 */
#include "ui/view/OutletRule.h"

#include <set>

#include "engine/scene/SceneObject.h"
#include "ui/input/ModelOutlet.h"
#include "ui/view/Outlet.h"
#include "ui/view/UIPath.h"

namespace ui {

void AnyOutlet::CheckAll(const UIObject& view, const engine::SceneObject& object, const Complain& complain)
{
    const auto* list = object.GetComponent<IUIoutlet>();
    const OutletMap given = list ? list->ToMap() : OutletMap();
    // An entry whose object is gone counts as lacking, which is a complaint only if the outlet is
    // required. An optional one that is there must still pass its Check. For a row, that Check
    // comes back to CheckAll with a new row object and the part as its root.
    for (const AnyOutlet* wanted : view.outlets) {
        const auto outlet = given.find(wanted->name);
        if (outlet != given.end() && outlet->second)
            wanted->Check(*outlet->second, complain);
        else if (wanted->need == Need::Always)
            complain(object, fmt::format("has no outlet \"{}\"", wanted->name));
    }
}

engine::TemplateRule WantsOutletsOf(const engine::Type& view, std::string path)
{
    // Holds the type by reference, so the type must outlive the rule.
    return {std::move(path), [&view](const engine::SceneObject& root, const auto& complain) {
                AnyOutlet::CheckAll(*view.Create<UIObject>(), root, complain);
            }};
}

void AddOutletRules(engine::ContentTypes& types, const engine::TypeTable& views)
{
    for (const engine::Type* view : views.All()) types.rules.push_back(WantsOutletsOf(*view, "UI/" + UIPathOf(*view)));
}

engine::TemplateRule WantsOneOutletOfAName()
{
    const auto check = [](const engine::SceneObject& root, const auto& complain) {
        const auto checkNames = [&](const auto& lists, auto outletsOf, auto name) {
            for (const auto* list : lists) {
                std::set<std::string> names;
                for (const auto& outlet : outletsOf(*list))
                    if (!names.insert(outlet.*name).second)
                        complain(list->GetObject(), "has two outlets \"" + outlet.*name + "\"");
            }
        };
        constexpr auto kAll = engine::SceneObject::Search::All;
        checkNames(
            root.GetComponentsBelow<UIOutlet>(kAll), [](auto& list) { return list.OutletInfos(); }, &OutletInfo::Name);
        checkNames(
            root.GetComponentsBelow<ModelOutlet>(kAll), [](auto& list) { return list.OutletInfos; },
            &ModelOutletInfo::NodeName);
    };
    return {"", check};
}

}  // namespace ui
