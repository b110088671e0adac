#pragma once

#include <functional>
#include <memory>
#include <string>

#include "core/Ports.h"
#include "engine/assets/Asset.h"

namespace ui {

/// A load of the package road: keeps what it has loaded until it is released.
class LoadHandle {
public:
    virtual ~LoadHandle() = default;
    virtual void Release() = 0;
};

/// What the interface loads, from bundles. Whoever brings it by another road derives from this and installs itself.
///
/// Every load answers, on the main thread, and with none if it has failed; only the package road has handles.
class UILoads {
public:
    virtual ~UILoads() = default;
    static UILoads& Get() { return core::Port<UILoads>::Get(); }

    using Loaded = std::function<void(std::shared_ptr<engine::Asset>)>;

    /// By its path without the ending: "UI/MainMenu/LoadingUI".
    virtual void LoadPrefab(const std::string& path, Loaded loaded);
    /// Nobody needs the template any more: its pictures may go, and the next load begins afresh.
    virtual void ReleasePrefab(const std::string& path);

    virtual std::shared_ptr<LoadHandle> LoadAsset(const std::string& path,
                                                  Loaded loaded);  ///< "UIAtlas/GameUI.spriteatlas"
    /// The same past those that wait in line.
    virtual void LoadAssetNow(const std::string& path, Loaded loaded);
    /// What is there already; none otherwise, and nothing is loaded.
    virtual std::shared_ptr<engine::Asset> FindLoaded(const std::string& path);

    void LoadTexture(const std::string& name, Loaded loaded);  ///< below "Textures/", without the ending
    void LoadSprite(const std::string& name, Loaded loaded);   ///< the same as a sprite
    void LoadSpriteForAll(const std::string& path, Loaded loaded);

    virtual void UnloadUnused() {}
};

}  // namespace ui
