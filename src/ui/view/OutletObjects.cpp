/*
 * Looks up objects by name in a map that is taken once, on construction, from the owner's outlet
 * component. Without an owner or that component the map stays empty, so each lookup warns and
 * gives null, as after Dispose.
 */
#include "ui/view/OutletObjects.h"

namespace ui {

OutletObjects::OutletObjects(const engine::SceneObject* owner)
{
    if (!owner) return;
    ownerName = owner->Name();
    if (const auto* outlets = owner->GetComponent<IUIoutlet>())
        outletMap = outlets->ToMap();
    else
        core::CLog::Warning("[" + ownerName + "]对象未挂载Outlet组件");
}

engine::SceneObject* OutletObjects::GetGameObject(std::string_view name) const
{
    const auto outlet = outletMap.find(name);
    if (outlet != outletMap.end()) return outlet->second.Get();
    core::CLog::Warning(fmt::format("在[{}]未找到GameObject对象,请在UIOutlet中设置:{}", ownerName, name));
    return nullptr;
}

void OutletObjects::Dispose()
{
    ownerName.clear();
    outletMap.clear();
}

}  // namespace ui
