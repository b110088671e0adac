#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Type.h"

namespace engine {

/// Another asset that an asset names.
struct AssetLink {
    std::string text;    ///< as its source has it, which is as code names it: "UIAtlas/GameUI:bar"
    std::string bundle;  ///< where it lies, whatever variant of that bundle is loaded
    std::string asset;
    std::string part;  ///< a sprite in an atlas
};

/// One asset as a bundle stores it.
struct StoredAsset {
    std::string name;  ///< as listed: its source's path, with its case and without what the packer drops
    std::string kind;  ///< which entry of `ContentTypes::kinds` makes an asset of the bytes
    std::string_view bytes;
    std::vector<AssetLink> links;
    std::shared_ptr<void> prepared = nullptr;  ///< what `AssetKind::prepare` has made of the bytes
};

/// A bundle's bytes and their table. Any thread.
class BundleFile {
public:
    /// The same bytes for the same contents. The intended main asset comes first.
    static std::string Write(std::string_view name, std::span<const StoredAsset> assets);

    /// None if these bytes, from the offset on, are no whole bundle.
    static std::optional<BundleFile> Read(std::string bytes, std::size_t offset = 0);

    const std::string& Name() const { return name; }
    std::size_t Count() const { return entries.size(); }
    const std::string& AssetName(std::size_t index) const { return entries[index].name; }
    const std::string& KindOf(std::size_t index) const { return entries[index].kind; }
    /// None if its bytes are damaged.
    std::optional<StoredAsset> Asset(std::size_t index) const;
    /// Keeps what was made of an asset's bytes for when it is loaded.
    void SetPrepared(std::size_t index, std::shared_ptr<void> made) { entries[index].prepared = std::move(made); }

private:
    struct Entry {
        std::string name;
        std::string kind;
        std::vector<AssetLink> links;
        std::size_t offset;
        std::size_t size;
        std::uint64_t checksum;
        std::shared_ptr<void> prepared;
    };
    std::string bytes;
    std::string name;
    std::vector<Entry> entries;
};

/// Another one for bytes that differ in one place, and almost surely for any others.
std::uint64_t Checksum(std::string_view bytes);

}  // namespace engine
