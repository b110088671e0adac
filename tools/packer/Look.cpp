/*
 * Puts values in place of the `$names` in a source. The names are read once; if their file is
 * absent or faulty, the map stays empty, and each name used later is told as a mistake where it
 * stands. The text is gone through once from left to right, and values that were put in aren't
 * searched for names again.
 */
#include "packer/Look.h"

#include <algorithm>

#include "engine/base/Files.h"
#include "engine/base/Record.h"
#include "packer/JsonCheck.h"

namespace packer {

Look::Look(const std::string& folder, Mistakes& mistakes)
{
    const auto text = engine::Files::ReadText(folder + '/' + kFile);
    if (!text || !CheckJson(kFile, *text, mistakes)) return;
    const auto read = engine::ReadRecord<std::map<std::string, std::string>>(*text);
    if (read)
        values = *read;
    else
        mistakes.Add(kFile, 1, "is no JSON object");
}

std::string Look::Apply(const std::string& file, const std::string& text, Mistakes& mistakes) const
{
    const auto isLetter = [](char letter) { return std::isalnum(static_cast<unsigned char>(letter)) != 0; };
    std::string result;
    std::size_t done = 0;
    for (std::size_t at = text.find('$'); at != std::string::npos; at = text.find('$', at + 1)) {
        const auto end = std::find_if_not(text.begin() + std::ptrdiff_t(at) + 1, text.end(), isLetter);
        const std::string name(text.begin() + std::ptrdiff_t(at) + 1, end);
        if (name.empty() || !std::isalpha(static_cast<unsigned char>(name[0]))) continue;  // a price
        const auto value = values.find(name);
        if (value == values.end()) {
            const auto line = 1 + std::count(text.begin(), text.begin() + std::ptrdiff_t(at), '\n');
            mistakes.Add(file, static_cast<int>(line), "$" + name + " isn't in " + kFile);
            // `done` stays where it is, so the unknown name is copied along with the text around
            // it.
            continue;
        }
        const std::size_t after = at + 1 + name.size();
        // A number has to lose the quotes that make the name a text of JSON.
        const bool isNumber = at > 0 && file.ends_with(".json") && !value->second.starts_with('#');
        // With "40" for the name, `"$titleSize"` becomes `40`, while `"$titleSize px"` keeps its
        // quotes. At the end of the text `text[after]` is the closing null, which is no quote.
        const int quotes = isNumber && text[at - 1] == '"' && text[after] == '"';
        result.append(text, done, at - quotes - done).append(value->second);
        done = after + quotes;
    }
    return result.append(text, done);
}

}  // namespace packer
