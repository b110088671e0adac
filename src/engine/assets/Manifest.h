#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"

namespace engine {

/// What bundles there are and what each of them needs: the asset "AssetBundleManifest" of a bundle of its own.
class Manifest : public Asset {
public:
    static constexpr std::string_view kName = "AssetBundleManifest";
    static void Describe(TypeBuilder<Manifest>& type)
    {
        type.Name("Engine.Manifest")
            .Base<Asset>()
            .Field<&Manifest::dependencies>("dependencies")
            .Field<&Manifest::variants>("variants");
    }

    /// All that has to be open before this one is used, also what those need in turn.
    std::vector<std::string> AllDependencies(const std::string& bundle) const
    {
        const auto found = dependencies.find(bundle);
        return found == dependencies.end() ? std::vector<std::string>() : found->second;
    }
    const std::vector<std::string>& BundlesWithVariants() const { return variants; }

    std::map<std::string, std::vector<std::string>> dependencies;  ///< of every bundle, in order
    std::vector<std::string> variants;
};

}  // namespace engine
