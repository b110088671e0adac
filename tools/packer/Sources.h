#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/assets/ContentTypes.h"
#include "packer/Look.h"
#include "packer/Mistakes.h"

namespace packer {

/// What one asset is made of: a file, or a folder with a picture for each sprite.
struct Source {
    std::string path;  ///< below the content folder: "UI/MainMenu/LoadingUI.prefab.json"
    std::string name;  ///< as a bundle lists it, without a variant: "UI/MainMenu/LoadingUI.prefab"
    std::string kind;  ///< ".prefab"
    std::vector<std::string> files;
};

struct SourceBundle {
    std::string file;  ///< "ui/mainmenu/loadingui.prefab.zentra3d"
    std::string name;  ///< the same without the variant, if it has one: what others are linked with
    std::vector<Source> assets;
};

/// The content folder, and what becomes of it by name alone:
///
///     UI/Loading.prefab.json          a bundle for each file; ".json" goes, ".svg" becomes ".png"
///     UIAtlas/Game.spriteatlas/       one picture of many sprites
///     UIAtlas/Game.hd.spriteatlas/    a variant of it
///     audio/music/shop.score          music as text; what lies in audio/once/ becomes a WAV, else an Ogg
///     Data/Config/                    a bundle with a text for each file
///     Resources/                      all built-in resources in one bundle
class Sources {
public:
    /// Sounds that a phone's own player takes, too.
    static constexpr std::string_view kShortSounds = "audio/once/";

    Sources(std::string folder, Mistakes& mistakes);

    const std::string& Folder() const { return folder; }
    /// A picture or template that is written as text, with the shared colours and sizes filled in. Empty if it should
    /// be JSON and isn't.
    std::string ReadText(const std::string& path, Mistakes& mistakes) const;
    /// In the order of their names.
    const std::map<std::string, SourceBundle>& Bundles() const { return bundles; }

    /// The asset that a text in the content names, if it fits a field for this type: "UIAtlas/Game:bar",
    /// "Textures/coin.png". The ending of the name may be left out.
    std::optional<engine::AssetLink> Find(std::string_view text, const engine::Type& type) const;
    const Source* FindSource(std::string_view text, const engine::Type& type) const;
    bool Has(const engine::AssetLink& link) const;

private:
    void Add(const std::string& bundle, Source source, Mistakes& mistakes);
    void CheckName(const SourceBundle& bundle, Mistakes& mistakes) const;

    struct Place {
        const SourceBundle* bundle;
        const Source* source;
    };
    const Place* Find(const std::string& path, const engine::AssetKind& kind) const;

    std::string folder;
    Look look;
    std::map<std::string, SourceBundle> bundles;
    std::map<std::string, Place> byName;  ///< in lower case, without variants
};

}  // namespace packer
