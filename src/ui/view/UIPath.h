#pragma once

#include "engine/base/Type.h"

namespace ui {

/// Where the template of a window or item lies below "UI/": "MainMenu/ShopUI" for the class "Game.UI.MainMenu.ShopUI".
inline std::string UIPathOf(const engine::Type& type)
{
    return std::string(type.LastNamespace()) + "/" + std::string(type.Name());
}

}  // namespace ui
