#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/assets/BundleFile.h"
#include "engine/assets/Load.h"

namespace engine {

class AssetLoad;

/// A file of assets that is open. Each asset is made when it is first asked for, and is the same one from then on; one
/// that is damaged is tried once. `Assets` opens and owns them; others keep a `Ref`.
class Bundle : public Tracked {
public:
    static constexpr std::string_view kEnding = ".zentra3d";  ///< of all bundles' names

    explicit Bundle(BundleFile file);
    ~Bundle() override;

    const std::string& Name() const { return file.Name(); }
    /// In stored order: the main one first.
    std::vector<std::string> AssetNames() const;

    /// By its name as listed or by the short one: "LoadingUI" for "UI/MainMenu/LoadingUI.prefab". None if there is no
    /// such asset or if it is of another class.
    template <class T>
    std::shared_ptr<T> LoadAsset(std::string_view name)
    {
        return std::dynamic_pointer_cast<T>(LoadAsset(name, TypeOf<T>()));
    }
    std::shared_ptr<Asset> LoadAsset(std::string_view name, const Type& type);
    std::shared_ptr<AssetLoad> LoadAssetAsync(std::string name, const Type& type);

    /// Whether anybody but the bundle holds one of its assets.
    bool IsInUse() const;
    /// Closes it. With its assets: every `Ref` to one reads none, so that caches load again; who shows or plays one
    /// keeps its data.
    enum class Objects { Keep, Unload };
    void Unload(Objects objects);

private:
    friend class Assets;
    struct Loaded {
        std::shared_ptr<Asset> asset;
        bool isBarred = false;  ///< while it is being made, and for good once that has failed
    };
    std::shared_ptr<Asset> Make(std::size_t index);
    void ReleaseUnused();

    BundleFile file;
    std::vector<Loaded> loaded;
};

/// A name in its parts. A variant has the contents of another bundle in another look: "ui/icons.hd.png" is one of
/// "ui/icons.png".
struct VariantName {
    explicit VariantName(std::string_view name);  ///< of an asset or of a bundle
    std::string Plain() const { return std::string(base).append(ending); }

    std::string_view base;     ///< "ui/icons"
    std::string_view variant;  ///< "hd"; mostly empty
    std::string_view ending;   ///< ".png", with that of bundles
};

/// Ends with an asset or none.
class AssetLoad : public Load {
public:
    AssetLoad(Ref<Bundle> bundle, std::string name, const Type& type)
        : bundle(bundle), name(std::move(name)), type(type)
    {
    }
    template <class T>
    std::shared_ptr<T> Get() const
    {
        return std::dynamic_pointer_cast<T>(asset);
    }

private:
    void Finish() override;

    Ref<Bundle> bundle;
    std::string name;
    const Type& type;
    std::shared_ptr<Asset> asset;
};

}  // namespace engine
