/*
 * Looks up and compares type descriptions, copies objects through them, and turns enum values into
 * names and back. A Type reaches its base by pointer, and each of its fields brings the Type that
 * copies it. EnumText joins flag names with commas, and EnumValue takes such a list apart again.
 */
#include "engine/base/Type.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace engine {

std::string_view Type::Namespace() const
{
    const auto dot = fullName.rfind('.');
    return dot == std::string_view::npos ? std::string_view() : fullName.substr(0, dot);
}

bool Type::Is(const Type& other) const
{
    // A type counts as its own. Descriptions are compared by address, so each type needs a single
    // one.
    for (const Type* type = this; type; type = type->base)
        if (type == &other) return true;
    return false;
}

const Field* Type::FindField(std::string_view name) const
{
    for (const Field& field : fields)
        if (field.name == name) return &field;
    return nullptr;
}

/// One that was forgotten would be neither read nor written, and nobody would notice. Some classes have only a name.
void Type::CheckFields(std::size_t count) const
{
    // The list holds the base's fields too; together they count as one, the base itself. With 3 in
    // the base and 5 in all, 3 are described.
    const std::size_t described = base ? fields.size() - base->fields.size() + 1 : fields.size();
    if (!fields.empty() && described < count)
        Log::Error("{} describes {} of its {} fields; `Unstored` is for what files don't keep", fullName, described,
                   count);
}

void Type::CopyFields(void* to, const void* from) const
{
    for (const Field& field : fields) field.type->copy(field.In(to), field.In(from));
}

std::string EnumText(std::span<const EnumEntry> entries, std::int64_t value)
{
    for (const EnumEntry& entry : entries)
        if (entry.value == value) return std::string(entry.name);
    std::string joined;
    std::int64_t rest = value;
    for (const EnumEntry& entry : entries) {
        // Zero would fit every value. The rest must hold all of an entry's bits: with A = 1 and B
        // = 2, 3 gives "A, B", while 5 leaves 4 over and is written as "5".
        if (entry.value == 0 || (rest & entry.value) != entry.value) continue;
        joined += (joined.empty() ? "" : ", ") + std::string(entry.name);
        rest &= ~entry.value;
    }
    return rest == 0 && !joined.empty() ? joined : std::to_string(value);
}

std::optional<std::int64_t> EnumValue(std::span<const EnumEntry> entries, std::string_view text)
{
    std::int64_t value = 0;
    while (true) {
        const auto comma = text.find(',');
        const auto name = text.substr(0, comma);
        const auto entry = std::find_if(entries.begin(), entries.end(), [&](auto& each) { return each.name == name; });
        if (entry == entries.end()) return std::nullopt;
        value |= entry->value;
        if (comma == std::string_view::npos) return value;
        text.remove_prefix(std::min(text.find_first_not_of(' ', comma + 1), text.size()));
    }
}

void TypeTable::Add(const Type& type)
{
    // Only the address is kept, so the type must outlive the table.
    if (std::find(types.begin(), types.end(), &type) == types.end()) types.push_back(&type);
}

const Type* TypeTable::Find(std::string_view name) const
{
    // A full name anywhere in the table beats a match on Name(); among equals the one added first
    // wins.
    for (const Type* type : types)
        if (type->FullName() == name) return type;
    for (const Type* type : types)
        if (type->Name() == name) return type;
    return nullptr;
}

}  // namespace engine
