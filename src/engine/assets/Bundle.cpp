/*
 * Makes a bundle's assets on demand and keeps what it made. LoadAsset finds a table entry by name
 * and type, Make turns its stored bytes into an asset through the matching AssetKind, and the slot
 * in `loaded` with the same index answers later requests. AssetLoad does the same lookup when it
 * finishes, if its bundle is still there. Releasing goes by use counts, in which the bundle's own
 * pointer is one.
 */
#include "engine/assets/Bundle.h"

#include "engine/assets/Assets.h"
#include "engine/assets/ContentTypes.h"
#include "engine/assets/Sprite.h"
#include "engine/base/Log.h"

namespace engine {
namespace {

/// "LoadingUI" of "UI/MainMenu/LoadingUI.prefab".
std::string_view ShortName(std::string_view listed)
{
    // Without a slash rfind gives npos, and npos + 1 wraps to 0, so nothing is cut.
    listed.remove_prefix(listed.rfind('/') + 1);
    return listed.substr(0, listed.find('.'));
}

/// By somebody else than its bundle. An atlas is in use as long as one of its sprites is.
bool IsHeld(const std::shared_ptr<Asset>& asset)
{
    if (asset.use_count() > 1) return true;
    const auto* atlas = dynamic_cast<const Atlas*>(asset.get());
    return atlas && std::any_of(atlas->Sprites().begin(), atlas->Sprites().end(),
                                [](const auto& sprite) { return sprite.second.use_count() > 1; });
}

}  // namespace

Bundle::Bundle(BundleFile opened) : file(std::move(opened)), loaded(file.Count()) {}
Bundle::~Bundle() = default;

std::vector<std::string> Bundle::AssetNames() const
{
    std::vector<std::string> names;
    for (std::size_t i = 0; i < file.Count(); ++i) names.push_back(file.AssetName(i));
    return names;
}

std::shared_ptr<Asset> Bundle::LoadAsset(std::string_view name, const Type& type)
{
    const auto find = [&](auto fits) -> std::shared_ptr<Asset> {
        for (std::size_t i = 0; i < file.Count(); ++i) {
            const AssetKind* kind = ContentTypes::Get().FindKind(file.KindOf(i));
            if (kind && kind->type->Is(type) && fits(file.AssetName(i))) return Make(i);
        }
        return nullptr;
    };
    // The listed name goes first, so that an exact match wins over an earlier entry with the same
    // short name.
    if (auto asset = find([&](const std::string& listed) { return listed == name; })) return asset;
    return find([&](const std::string& listed) { return ShortName(listed) == name; });
}

std::shared_ptr<Asset> Bundle::Make(std::size_t index)
{
    // Loading may come back here for linked assets and fill other slots; the vector keeps its
    // size, so this reference stays valid.
    Loaded& place = loaded[index];
    if (place.asset || place.isBarred) return place.asset;  // none if it needs itself
    // Has to be set before `load` runs, or assets that link to each other would recurse without
    // end.
    place.isBarred = true;
    const AssetKind* kind = ContentTypes::Get().FindKind(file.KindOf(index));
    const auto stored = file.Asset(index);
    try {
        if (stored) place.asset = kind->load(*stored);
    } catch (...) {
        Log::Exception(Name() + ": " + file.AssetName(index), std::current_exception());
    }
    // The slot answers from now on. If ReleaseUnused empties it, the next load has to start from
    // the bytes again.
    file.SetPrepared(index, nullptr);
    if (place.asset) {
        place.isBarred = false;
        place.asset->SetName(std::string(ShortName(stored->name)));
        place.asset->SetAssetType(*kind->type);
    } else {
        Log::Error("{}: {} is damaged", Name(), file.AssetName(index));
    }
    return place.asset;
}

std::shared_ptr<AssetLoad> Bundle::LoadAssetAsync(std::string name, const Type& type)
{
    return Assets::Get().Begin(std::make_shared<AssetLoad>(this, std::move(name), type));
}

// The parts are views into `name`, whose characters have to outlive them. For "ui/icons.hd.png"
// `first` is 8 and `last` is 11, which leaves "hd" between them. For "ui/icons.png" both are 8 and
// the variant is empty.
VariantName::VariantName(std::string_view name)
{
    const auto end = name.size() - (name.ends_with(Bundle::kEnding) ? Bundle::kEnding.size() : 0);
    const auto first = std::min(name.find('.', name.rfind('/') + 1), end);
    const auto last = first < end ? name.rfind('.', end - 1) : end;
    base = name.substr(0, first);
    if (first < last) variant = name.substr(first + 1, last - first - 1);
    ending = name.substr(last);
}

void AssetLoad::Finish()
{
    if (Bundle* open = bundle.Get()) asset = open->LoadAsset(name, type);
}

bool Bundle::IsInUse() const
{
    return std::any_of(loaded.begin(), loaded.end(), [](const Loaded& place) { return IsHeld(place.asset); });
}

void Bundle::ReleaseUnused()
{
    // A slot without an asset counts as not held, and resetting it changes nothing. `isBarred`
    // stays, so a damaged asset isn't tried again.
    for (Loaded& place : loaded)
        if (!IsHeld(place.asset)) place.asset.reset();
}

void Bundle::Unload(Objects objects)
{
    if (objects == Objects::Unload)
        for (const Loaded& place : loaded)
            if (place.asset) place.asset->Unload();
    Expire();
    // Comes last, because Assets owns the bundle: nothing here may touch it afterwards.
    Assets::Get().Close(*this);
}

}  // namespace engine
