#include "core/data/ContentTables.h"

#include <algorithm>

namespace core {

bool TableType::IsNameOf(std::string_view text) const
{
    constexpr std::string_view kNumber = "{0}";
    const auto place = name.find(kNumber);
    if (place == std::string::npos) return text == name;
    const std::string_view before(name.data(), place), after = std::string_view(name).substr(place + kNumber.size());
    if (text.size() <= before.size() + after.size() || !text.starts_with(before) || !text.ends_with(after))
        return false;
    const auto digits = text.substr(before.size(), text.size() - before.size() - after.size());
    return std::all_of(digits.begin(), digits.end(), [](char digit) { return digit >= '0' && digit <= '9'; });
}

TableTypes& TableTypes::Get()
{
    static TableTypes types;
    return types;
}

void TableTypes::Add(std::initializer_list<TableType> more)
{
    for (const TableType& type : more)
        if (std::ranges::find(types, type.name, &TableType::name) == types.end()) types.push_back(type);
}

void TableTypes::AddRules(std::initializer_list<Rule> more)
{
    for (const Rule rule : more)
        if (std::ranges::find(rules, rule) == rules.end()) rules.push_back(rule);
}

const TableType* TableTypes::Find(std::string_view name) const
{
    const auto found =
        std::find_if(types.begin(), types.end(), [&](const TableType& type) { return type.IsNameOf(name); });
    return found == types.end() ? nullptr : &*found;
}

}  // namespace core
