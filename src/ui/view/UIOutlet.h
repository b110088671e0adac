#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/assets/ContentTypes.h"
#include "engine/assets/Sprite.h"
#include "engine/scene/SceneObject.h"

namespace ui {

/// A part of a template that code asks for by name.
struct OutletInfo {
    std::string Name;
    std::string ComponentType;  ///< for whoever edits the template
    engine::Ref<engine::SceneObject> Object;

    static void Describe(engine::TypeBuilder<OutletInfo>& type);
};

/// By name: the outlets of a view. One may be there without an object.
using OutletMap = std::map<std::string, engine::Ref<engine::SceneObject>, std::less<>>;

class IUIoutlet {
public:
    virtual ~IUIoutlet() = default;
    virtual engine::SceneObject& MgameObject() const = 0;  ///< that carries the component
    virtual const std::vector<OutletInfo>& OutletInfos() const = 0;

    OutletMap ToMap() const;
};

/// On the root of a template.
class UIOutlet final : public engine::Component, public IUIoutlet {
public:
    static void Describe(engine::TypeBuilder<UIOutlet>& type);

    engine::SceneObject& MgameObject() const override { return GetObject(); }
    const std::vector<OutletInfo>& OutletInfos() const override { return outletInfos; }

private:
    std::vector<OutletInfo> outletInfos;
};

/// In templates a list of paths will do, each the outlet of its last name: `"UIOutlet": ["BtnClose", "List/Content"]`.
engine::Shorthand OutletShorthand();

/// Keeps atlases with the template that needs them.
class SpriteAtlasList final : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<SpriteAtlasList>& type);
    std::vector<std::shared_ptr<engine::Atlas>> AtlasList;
};

}  // namespace ui
