#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/assets/BundleFile.h"
#include "engine/base/Record.h"
#include "engine/base/Single.h"

namespace engine {

class SceneObject;

/// One kind of asset: how its sources end, and how the stored bytes become an asset.
struct AssetKind {
    std::string_view ending;  ///< ".prefab": of "LoadingUI.prefab.json"; the last ".json" doesn't count
    const Type* type;
    std::shared_ptr<Asset> (*load)(const StoredAsset& stored);  ///< none if the bytes aren't what they should be
    bool isRecord = false;                                      ///< stored as a JSON record of the type's fields
    /// What takes too long for a frame. Runs as the bundle is read, on another thread; `load` finds the result.
    std::shared_ptr<void> (*prepare)(const StoredAsset& stored) = nullptr;
};

/// A shorter way to write a component in a template: `"rect": "fill"` or `"UIOutlet": ["Mask", "Slider"]`.
struct Shorthand {
    std::string_view key;   ///< of the object; a component's own name for values that are no record
    const Type* component;  ///< what it stands for
    /// Its fields as a JSON record; empty if the value can't be read.
    std::string (*expand)(std::string_view json);
};

/// What has to hold for templates beyond their fields, such as the objects that code looks for.
struct TemplateRule {
    using Complain = std::function<void(const SceneObject& object, const std::string& problem)>;
    std::string templates;  ///< "UI/MainMenu/LoadingUI", or a folder: "Prefabs/Maps/"; empty: all
    std::function<void(const SceneObject& root, const Complain& complain)> check;
};

/// What content can be made of. Each layer adds its own from one list, for the program and the packer alike.
struct ContentTypes : Single<ContentTypes> {
    TypeTable components;
    std::vector<AssetKind> kinds;
    std::vector<Shorthand> shorthands;
    std::vector<TemplateRule> rules;  ///< asked by the packer

    const AssetKind* FindKind(std::string_view ending) const;
    const Shorthand* FindShorthand(std::string_view key) const;
};

/// Sets reference fields to the assets that a stored one is linked with.
RecordReading ReadingWithLinks(const StoredAsset& stored);

/// A kind whose assets are records with typed fields.
template <class T>
AssetKind DataKind(std::string_view ending)
{
    return {ending, &TypeOf<T>(),
            [](const StoredAsset& stored) -> std::shared_ptr<Asset> {
                auto asset = std::make_shared<T>();
                const bool whole = ReadRecord(TypeOf<T>(), asset.get(), stored.bytes, ReadingWithLinks(stored));
                return whole ? asset : nullptr;
            },
            true};
}

}  // namespace engine
