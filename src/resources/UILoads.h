#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/Ports.h"
#include "core/reports/DebugReport.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/Sprite.h"
#include "engine/base/Callback.h"
#include "engine/base/Value.h"

namespace resources {

/// One load, from its beginning on, and what it has brought. After a failed one each operation gives none.
///
///     const auto cat = UILoads::Get().LoadPrefab("Prefabs/Role/Cat");
///     co_await engine::Done(cat);
///     engine::SceneObject* model = cat->Instantiate();
///
/// What it has brought stays loaded until it is released, even if others release the same.
class LoadHandle : public core::IResCallBackInfo {
public:
    using Loaded = engine::Callback<void(const std::shared_ptr<LoadHandle>&)>;
    using Arguments = std::vector<engine::Value>;
    explicit LoadHandle(Loaded loaded, Arguments arguments = {})
        : arguments(std::move(arguments)), loaded(std::move(loaded))
    {
    }

    bool Done() const { return done; }
    bool Failed() const { return done && !asset; }
    /// The main asset of what was asked for; none if it is of another class.
    template <class T>
    std::shared_ptr<T> Get() const
    {
        return std::dynamic_pointer_cast<T>(asset);
    }
    /// A texture as a sprite that shows all of it.
    std::shared_ptr<engine::Sprite> GetWhole(glm::vec2 pivot = glm::vec2(0)) const;

    engine::SceneObject* Instantiate() { return Instantiate(true); }
    engine::SceneObject* Instantiate(bool active) override;
    std::shared_ptr<const std::string> GetText(std::string_view name) override;

    engine::Bundle* GetBundle() const { return bundle.Get(); }
    const Arguments arguments;  ///< what the load was given, for its callback

    /// Nobody here needs it any more. A load that is still on its way ends all the same, and is let go of then.
    void Release() override;

    /// What a road brings.
    struct Result {
        std::shared_ptr<engine::Asset> asset;
        engine::Ref<engine::Bundle> bundle;  ///< where the other texts of the same file are
        std::function<void()> letGo;         ///< called once
    };
    /// For the road that it takes: answers whoever waits.
    static void End(const std::shared_ptr<LoadHandle>& load, Result result);
    /// One that has failed already.
    static std::shared_ptr<LoadHandle> Fail(Loaded loaded, Arguments arguments = {});

private:
    Loaded loaded;
    std::shared_ptr<engine::Asset> asset;
    engine::Ref<engine::Bundle> bundle;
    std::function<void()> letGo;
    bool done = false;
    bool released = false;
};

/// The one way in which the game loads: by the path that content has, whatever road it comes by. Each road derives from
/// this and installs itself (`core::Port`); without one every load fails.
///
/// Every load answers once, on the main thread, also after a failure. It can be awaited as well.
class UILoads {
public:
    virtual ~UILoads() = default;
    static UILoads& Get() { return core::Port<UILoads>::Get(); }

    using Handle = std::shared_ptr<LoadHandle>;
    using Loaded = LoadHandle::Loaded;

    virtual Handle LoadAsset(const std::string& path, Loaded loaded = {});  ///< "UIAtlas/GameUI.spriteatlas"
    /// The same past those that wait in line.
    virtual Handle LoadAssetNow(const std::string& path, Loaded loaded = {}) { return LoadAsset(path, loaded); }
    Handle LoadPrefab(const std::string& path, Loaded loaded = {});  ///< "UI/MainMenu/LoadingUI"
    /// Within this call if it is there already: a picture that comes a frame later flickers.
    Handle LoadPicture(const std::string& path, Loaded loaded = {});
    Handle LoadTexture(const std::string& name, Loaded loaded = {});  ///< the same for "Icon/coin", below "Textures/"
    /// Takes the place of the open scene: "GameScene". Ends once its objects stand.
    virtual Handle LoadScene(const std::string& name, Loaded loaded = {});

    /// What is there already; none otherwise, and nothing is loaded.
    virtual std::shared_ptr<engine::Asset> FindLoaded(const std::string& path) { return nullptr; }
    /// Where the platform itself finds a file that stands for itself, such as a short sound; empty if it can't.
    virtual std::string GetPlainFile(const std::string& path) { return {}; }
    /// Many things were released: what nobody needs may go now.
    virtual void UnloadUnused() {}
    /// Which bundles are open.
    virtual core::DebugReport GetDebugReport() { return {}; }
};

}  // namespace resources
