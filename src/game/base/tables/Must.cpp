/*
 * Puts the rules of Must into effect: IsLike compares texts with shapes, and the members turn a
 * broken rule into a message that names the field.
 */
#include "game/base/tables/Must.h"

#include <algorithm>

#include "ui/lang/LanguageTables.h"

namespace game {
namespace {

bool SkipDigits(std::string_view& text)
{
    // The search gives npos if only digits are left; the minimum then takes the whole rest.
    const auto end = std::min(text.find_first_not_of("0123456789"), text.size());
    text.remove_prefix(end);
    return end > 0;
}

bool Skip(std::string_view& text, char wanted)
{
    if (!text.starts_with(wanted)) return false;
    text.remove_prefix(1);
    return true;
}

const ui::LangData* FindText(const core::ContentTables& tables, const std::string& key)
{
    const auto& texts = tables.Rows<ui::LangData>("LanguageConfig");
    const auto found = std::ranges::find(texts, key, &ui::LangData::id);
    return found == texts.end() ? nullptr : &*found;
}

}  // namespace

// "1001_500" fits "1001_#". A "#" takes all digits it meets, so a digit right after it in the
// shape can't match.
bool IsLike(std::string_view text, std::string_view shape)
{
    for (const char wanted : shape) {
        const bool isNumber = wanted == '#' || wanted == '%';
        if (!(isNumber ? SkipDigits(text) : Skip(text, wanted))) return false;
        // Decimals are optional, but a point needs digits after it: "1.5" fits "%", "1." doesn't.
        if (wanted == '%' && Skip(text, '.') && !SkipDigits(text)) return false;
    }
    return text.empty();
}

// Goes by address, so the value has to be the member itself, and this Must has to be made for a
// row.
std::string_view Must::FieldOf(const void* value) const
{
    for (const engine::Field& field : type->Fields())
        if (field.In(row) == value) return field.name;
    return "";
}

void Must::Complain(std::string_view field, std::string_view rule) const
{
    tables.complain(table, row, fmt::format("{}{}must {}", field, field.empty() ? "" : " ", rule));
}

bool Must::HasText(const std::string& key) const { return FindText(tables, key) != nullptr; }

std::string Must::EnglishText(const std::string& key) const
{
    const ui::LangData* text = FindText(tables, key);
    return text ? text->en : "";
}

}  // namespace game
