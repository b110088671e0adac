#pragma once

#include <string>
#include <string_view>

namespace resources {

// Code names content by its path, "UI/MainMenu/LoadingUI"; bundles go by the same path in lower case.

std::string BundleName(std::string_view path);  ///< "textures/icon/coin.png.zentra3d" for "Textures/Icon/coin.png"
std::string PrefabBundleName(std::string_view path);  ///< "prefabs/role/cat.prefab.zentra3d" for "Prefabs/Role/Cat"
std::string SceneBundleName(std::string_view path);   ///< "scene/gamescene.zentra.zentra3d" for "GameScene"
std::string LastPart(std::string_view path);          ///< "Cat" of "Prefabs/Role/Cat"

// The folders and endings of the kinds that are asked for by a short name.
std::string AtlasPath(std::string_view name);     ///< "UIAtlas/GameUI.spriteatlas"
std::string MaterialPath(std::string_view name);  ///< "Materials/Fx/Glow.mat"

}  // namespace resources
