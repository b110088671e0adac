/*
 * Lets code find the parts of a view by name. ExpandOutlets rewrites a plain list of paths as the
 * full record of names and objects, and ToMap turns the stored outlets into a map. ExpandOutlets
 * has to write the same keys that the Describe methods register.
 */
#include "ui/view/UIOutlet.h"

#include "engine/base/Record.h"

namespace ui {
namespace {

std::string ExpandOutlets(std::string_view json)
{
    const auto paths = engine::ReadRecord<std::vector<std::string>>(json);
    if (!paths) return "";
    struct Outlet {
        std::string Name, Object;
        static void Describe(engine::TypeBuilder<Outlet>& type)
        {
            type.Field<&Outlet::Name>("Name").Field<&Outlet::Object>("Object");
        }
    };
    std::vector<Outlet> outlets;
    // The name is what follows the last slash: "List/Content" gives "Content". Without a slash
    // rfind returns npos, and adding 1 wraps to 0, so "BtnClose" stays whole.
    for (const std::string& path : *paths) outlets.push_back({path.substr(path.rfind('/') + 1), path});
    return "{\"OutletInfos\":" + engine::WriteRecord(outlets) + "}";
}

}  // namespace

void OutletInfo::Describe(engine::TypeBuilder<OutletInfo>& type)
{
    type.Name("GameFrame.UI.OutletInfo")
        .Field<&OutletInfo::Name>("Name")
        .Field<&OutletInfo::ComponentType>("ComponentType")
        .Field<&OutletInfo::Object>("Object");
}

OutletMap IUIoutlet::ToMap() const
{
    OutletMap map;
    // emplace leaves an existing key alone, so of two outlets with one name the first counts.
    for (const OutletInfo& outlet : OutletInfos()) map.emplace(outlet.Name, outlet.Object);
    return map;
}

void UIOutlet::Describe(engine::TypeBuilder<UIOutlet>& type)
{
    type.Name("GameFrame.UI.UIOutlet").Base<engine::Component>().Field<&UIOutlet::outletInfos>("OutletInfos");
}

engine::Shorthand OutletShorthand() { return {"UIOutlet", &engine::TypeOf<UIOutlet>(), &ExpandOutlets}; }

void SpriteAtlasList::Describe(engine::TypeBuilder<SpriteAtlasList>& type)
{
    type.Name("GameFrame.UI.SpriteAtlasList").Base<engine::Component>().Field<&SpriteAtlasList::AtlasList>("AtlasList");
}

}  // namespace ui
