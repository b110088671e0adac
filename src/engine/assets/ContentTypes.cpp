/*
 * Looks up kinds and shorthands one by one, where the first match wins and an unknown key gives
 * null, and lets records find their linked assets. The pointers lead into the vectors, so adding
 * entries may invalidate them.
 */
#include "engine/assets/ContentTypes.h"

#include "engine/assets/Assets.h"
#include "engine/base/Log.h"

namespace engine {

const AssetKind* ContentTypes::FindKind(std::string_view ending) const
{
    const auto kind = std::find_if(kinds.begin(), kinds.end(), [&](auto& each) { return each.ending == ending; });
    return kind == kinds.end() ? nullptr : &*kind;
}

const Shorthand* ContentTypes::FindShorthand(std::string_view key) const
{
    const auto found = std::find_if(shorthands.begin(), shorthands.end(), [&](auto& each) { return each.key == key; });
    return found == shorthands.end() ? nullptr : &*found;
}

RecordReading ReadingWithLinks(const StoredAsset& stored)
{
    RecordReading reading;
    // Holds `stored` by reference, so the reading must not outlive it. A missing asset is logged,
    // and the field is still handed the null pointer.
    reading.link = [&stored](const ValueType& type, void* field, std::string_view name) {
        if (type.kind != ValueKind::Asset) return false;
        const auto link = std::find_if(stored.links.begin(), stored.links.end(),
                                       [&](const AssetLink& each) { return each.text == name; });
        const auto asset = link == stored.links.end() ? nullptr : Assets::Get().Find(*link, *type.type());
        if (!asset) Log::Error("{}: {} is missing", stored.name, name);
        return type.setAsset(field, asset);
    };
    return reading;
}

}  // namespace engine
