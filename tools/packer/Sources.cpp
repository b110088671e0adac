/*
 * Sorts the files of the content folder into bundles by their paths alone and answers which asset
 * a text in the content means. The constructor does all the sorting: it adds each file or atlas to
 * its bundle, then checks the bundle names against each other, then builds the index `byName`. The
 * lookups only read that index, whose keys are in lower case and without variants, so texts are
 * put in lower case before they are looked up.
 */
#include "packer/Sources.h"

#include <algorithm>

#include "engine/assets/Bundle.h"
#include "engine/assets/Sprite.h"
#include "engine/assets/Template.h"
#include "engine/base/Files.h"
#include "engine/base/Text.h"
#include "packer/JsonCheck.h"

namespace packer {
namespace {

using engine::AssetKind;
using engine::AssetLink;
using engine::ContentTypes;
using engine::TypeOf;

constexpr std::string_view kAtlas = ".spriteatlas";
constexpr std::string_view kText = ".txt";
/// They stand beside the content and are no part of it.
constexpr std::string_view kSettings[] = {"pack.json",           "settings.json",      "platform.json",
                                          "ProjectSetting.json", "ProductConfigs.xml", Look::kFile};

std::string_view FileName(std::string_view path) { return path.substr(path.rfind('/') + 1); }

// From the last "." of the file name on, so a "." in a folder's name doesn't count. Empty if there
// is none.
std::string_view Ending(std::string_view path)
{
    const auto name = FileName(path);
    return name.substr(std::min(name.rfind('.'), name.size()));
}

std::string WithoutEnding(std::string_view path)
{
    return std::string(path.substr(0, path.size() - Ending(path).size()));
}

/// "UIAtlas/Game.spriteatlas" of "UIAtlas/Game.hd.spriteatlas".
std::string WithoutVariant(std::string_view name)
{
    const engine::VariantName parts(name);
    return ContentTypes::Get().FindKind(parts.ending) ? parts.Plain() : std::string(name);
}

// The name decides the kind: "UI/Loading.prefab.json" is named "UI/Loading.prefab" and gets
// ".prefab", and "audio/once/coin.score" is named "audio/once/coin.wav". "UI/Loading.json" has no
// ending left and becomes a ".prefab" too.
Source SourceOf(const std::string& path)
{
    Source source{path, path, "", {path}};
    const bool json = Ending(path) == ".json";
    if (json) source.name = WithoutEnding(path);
    if (Ending(path) == ".svg") source.name = WithoutEnding(path) + ".png";
    if (Ending(path) == ".score")
        source.name = WithoutEnding(path) + (path.starts_with(Sources::kShortSounds) ? ".wav" : ".ogg");
    source.kind = Ending(source.name);
    // Code asks for some templates without an ending. What no kind claims is stored as it is.
    if (!ContentTypes::Get().FindKind(source.kind)) source.kind = json && source.kind.empty() ? ".prefab" : kText;
    return source;
}

}  // namespace

// `look` is made from the member `folder`, since `root` has been moved away by then; so `folder`
// must stay declared before it.
Sources::Sources(std::string root, Mistakes& mistakes) : folder(std::move(root)), look(folder, mistakes)
{
    std::map<std::string, Source> atlases;
    for (const std::string& file : engine::Files::ListTree(folder)) {
        const std::string path = file.substr(folder.size() + 1);
        // Settings are compared with the whole path, so a file of the same name in a folder below
        // is content.
        if (FileName(path).starts_with('.') || std::ranges::count(kSettings, path)) continue;
        const std::string parent = path.substr(0, path.size() - FileName(path).size());
        const std::string above = parent.substr(0, parent.empty() ? 0 : parent.size() - 1);
        // The pictures come one by one, so an atlas is gathered here and added only after the
        // loop, when its list of files is whole.
        if (above.ends_with(kAtlas)) {
            Source& atlas = atlases.try_emplace(above, Source{above, above, std::string(kAtlas), {}}).first->second;
            atlas.files.push_back(path);
        } else if (path.starts_with("Data/") && parent != "Data/") {
            Add(above, {path, WithoutEnding(path), std::string(kText), {path}}, mistakes);
        } else {
            const Source source = SourceOf(path);
            Add(path.starts_with("Resources/") ? "Resources" : source.name, source, mistakes);
        }
    }
    for (auto& [path, atlas] : atlases) Add(path.starts_with("Resources/") ? "Resources" : path, atlas, mistakes);

    for (const auto& [file, bundle] : bundles) CheckName(bundle, mistakes);
    // The index points into `bundles`, so nothing may be added after this. Variants share a name
    // with their plain asset; the first in the order of bundle files stays.
    for (const auto& [file, bundle] : bundles)
        for (const Source& source : bundle.assets)
            byName.try_emplace(engine::ToLower(source.name), Place{&bundle, &source});
}

std::string Sources::ReadText(const std::string& path, Mistakes& mistakes) const
{
    // JSON is checked after the shared values are filled in, so they are checked with it.
    std::string text = look.Apply(path, engine::Files::ReadText(folder + '/' + path).value_or(""), mistakes);
    if (Ending(path) == ".json" && !CheckJson(path, text, mistakes)) text.clear();
    return text;
}

void Sources::Add(const std::string& name, Source source, Mistakes& mistakes)
{
    const std::string file = engine::ToLower(name) + std::string(engine::Bundle::kEnding);
    SourceBundle& bundle = bundles[file];
    bundle.file = file;
    bundle.name = engine::ToLower(WithoutVariant(name)) + std::string(engine::Bundle::kEnding);
    source.name = WithoutVariant(source.name);
    // "UI/coin.png" and "UI/coin.svg" would both be named "UI/coin.png". Case is ignored because
    // lookups ignore it.
    for (const Source& other : bundle.assets)
        if (engine::ToLower(other.name) == engine::ToLower(source.name))
            mistakes.Add(source.path, 1, "gets the same name as " + other.path);
    bundle.assets.push_back(std::move(source));
}

void Sources::CheckName(const SourceBundle& bundle, Mistakes& mistakes) const
{
    const Source& source = bundle.assets.front();
    if (source.name.starts_with("audio/") && source.path != engine::ToLower(source.path))
        mistakes.Add(source.path, 1, "has capitals, but sounds are asked for in lower case");
    if (bundle.name == bundle.file) return;
    // Whoever chooses a variant compares names up to their first ".".
    const std::string stem = bundle.file.substr(0, bundle.file.find('.') + 1);
    // For "uiatlas/game.hd.spriteatlas" the stem is "uiatlas/game.", and the map's order puts all
    // bundles that begin so side by side. The plain atlas has the same name and passes; a
    // "uiatlas/game.png" among them is a mistake.
    for (auto other = bundles.lower_bound(stem); other != bundles.end() && other->first.starts_with(stem); ++other)
        if (other->second.name != bundle.name)
            mistakes.Add(source.path, 1, "is a variant, but could be taken for " + other->second.assets.front().path);
}

// Wants the path in lower case. "textures/coin" is found with the ending added,
// "textures/coin.png" at the second try, as it stands. The kind must match as well.
const Sources::Place* Sources::Find(const std::string& path, const AssetKind& kind) const
{
    for (const std::string& name : {path + std::string(kind.ending), path})
        if (const auto found = byName.find(name); found != byName.end() && found->second.source->kind == kind.ending)
            return &found->second;
    return nullptr;
}

// A sprite field takes "UIAtlas/Game:bar" from an atlas, but a name without a part from a texture.
// For other types a part rules the text out. Each kind that fits the type is tried until a link
// holds.
std::optional<AssetLink> Sources::Find(std::string_view text, const engine::Type& type) const
{
    const auto colon = text.find(':');
    const std::string part(colon == text.npos ? "" : text.substr(colon + 1));
    const bool sprite = &type == &TypeOf<engine::Sprite>();
    if (!part.empty() && !sprite) return std::nullopt;
    const engine::Type& wanted = !sprite ? type : part.empty() ? TypeOf<engine::Texture>() : TypeOf<engine::Atlas>();
    for (const AssetKind& kind : ContentTypes::Get().kinds) {
        if (!kind.type->Is(wanted)) continue;
        const Place* place = Find(engine::ToLower(text.substr(0, colon)), kind);
        if (!place) continue;
        AssetLink link{std::string(text), place->bundle->name, place->source->name, part};
        if (Has(link)) return link;
    }
    return std::nullopt;
}

const Source* Sources::FindSource(std::string_view text, const engine::Type& type) const
{
    const auto link = Find(text, type);
    const auto found = link ? byName.find(engine::ToLower(link->asset)) : byName.end();
    return found == byName.end() ? nullptr : found->second.source;
}

// The bundle must be given without its variant. Case doesn't matter for the asset, but it does for
// the part, which must be the file name of one of the atlas's pictures.
bool Sources::Has(const AssetLink& link) const
{
    const auto found = byName.find(engine::ToLower(link.asset));
    if (found == byName.end() || found->second.bundle->name != link.bundle) return false;
    const auto& files = found->second.source->files;
    return link.part.empty() || std::any_of(files.begin(), files.end(), [&](const std::string& file) {
               return WithoutEnding(FileName(file)) == link.part;
           });
}

}  // namespace packer
