#pragma once

#include <memory>

#include "engine/scene/Object.h"

namespace engine {

/// What content is made of: pictures, templates, sounds, texts.
///
/// Who shows or plays one holds it by `std::shared_ptr` and so keeps its data. Who only remembers it, such as a cache,
/// holds a `Ref`: it reads as none once the asset's bundle was unloaded, even while somebody still shows it.
class Asset : public Object {
public:
    static void Describe(TypeBuilder<Asset>& type) { type.Name("Engine.Asset"); }

    void Unload() { Expire(); }
    void SetAssetType(const Type& exact) { SetType(exact); }
};

template <class T>
std::shared_ptr<T> MakeAsset(std::string name, auto&&... arguments)
{
    auto asset = std::make_shared<T>(std::forward<decltype(arguments)>(arguments)...);
    asset->SetName(std::move(name));
    asset->SetAssetType(TypeOf<T>());
    return asset;
}

}  // namespace engine
