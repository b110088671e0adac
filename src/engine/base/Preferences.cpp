/*
 * Keeps settings in a sorted map and stores them as lines of text. `Open` tests a text by reading
 * it into a scratch map, and fills the real one only after a good result. `Set` and `Remove` work
 * in memory and raise `changed`, which tells `Flush` whether there is anything to write. An empty
 * `path` means that there is nowhere to write to, as after an `Open` that failed.
 */
#include "engine/base/Preferences.h"

#include <fmt/format.h>

#include <charconv>

#include "engine/base/Files.h"
#include "engine/base/Log.h"

namespace engine {
namespace {

// One value a line: its type, the key and the value, with tabs between. The last line shows that nothing is cut off.
constexpr std::string_view kEnd = "end";

std::string Escape(std::string_view text)
{
    std::string escaped;
    for (const char letter : text) {
        switch (letter) {
            case '\\':
                escaped += "\\\\";
                break;
            case '\t':
                escaped += "\\t";
                break;
            case '\n':
                escaped += "\\n";
                break;
            default:
                escaped += letter;
        }
    }
    return escaped;
}

// Goes from left to right, so an escaped backslash before an n gives back these two letters and no
// line break. A lone backslash at the very end is kept.
std::string Unescape(std::string_view text)
{
    std::string plain;
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (text[i] != '\\' || i + 1 == text.size()) {
            plain += text[i];
            continue;
        }
        const char letter = text[++i];
        plain += letter == 't' ? '\t' : letter == 'n' ? '\n' : letter;
    }
    return plain;
}

// If `end` doesn't occur, the whole rest is the part and `text` becomes empty; the second `min`
// keeps the cut inside the text then.
std::string_view TakeUntil(std::string_view& text, char end)
{
    const auto length = std::min(text.find(end), text.size());
    const auto part = text.substr(0, length);
    text.remove_prefix(std::min(length + 1, text.size()));
    return part;
}

template <class Number>
bool ReadNumber(std::string_view text, auto& value)
{
    Number number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    value = number;
    // The number has to fill the whole text: 12x stops at the x and fails.
    return error == std::errc() && end == text.data() + text.size();
}

}  // namespace

bool Preferences::Open(std::string file)
{
    values.clear();
    changed = false;
    path = std::move(file);
    std::string text;
    const auto isGood = [](std::string_view text) {
        Values read;
        return Read(text, read);
    };
    const auto result = Files::ReadReplaced(path, isGood, text);
    if (result == Files::ReadResult::Done) Read(text, values);
    if (result != Files::ReadResult::Failed) return true;
    Log::Error("preferences can't be read and won't be saved: {}", path);
    path.clear();
    return false;
}

void Preferences::Set(std::string_view key, Value value)
{
    const auto [entry, isNew] = values.try_emplace(std::string(key), value);
    // Variants are equal only if their types are too, so going from the int 1 to the float 1
    // counts as a change.
    if (!isNew && entry->second == value) return;
    entry->second = std::move(value);
    changed = true;
}

void Preferences::Remove(std::string_view key)
{
    const auto found = values.find(key);
    if (found == values.end()) return;
    values.erase(found);
    changed = true;
}

bool Preferences::Flush()
{
    if (!changed) return true;
    if (path.empty()) return false;
    // Stays set when the writing fails, so that the next flush tries again.
    changed = !Files::Replace(path, Write(values), Files::Keep::LastCopy);
    if (changed) Log::Error("preferences can't be written: {}", path);
    return !changed;
}

std::string Preferences::Write(const Values& values)
{
    std::string text;
    for (const auto& [key, value] : values) {
        // Must keep the order of the types in `Value`, since the variant's index picks the name.
        constexpr const char* types[] = {"int", "float", "text"};
        text += fmt::format("{}\t{}\t", types[value.index()], Escape(key));
        std::visit(
            [&](const auto& value) {
                if constexpr (std::is_same_v<std::remove_cvref_t<decltype(value)>, std::string>)
                    text += Escape(value);
                else
                    text += fmt::format("{}", value);
            },
            value);
        text += '\n';
    }
    return text.append(kEnd) += '\n';
}

bool Preferences::Read(std::string_view text, Values& values)
{
    while (!text.empty()) {
        auto line = TakeUntil(text, '\n');
        // The only way to succeed: the end line is there and nothing follows it. No entry looks
        // like it, since entries contain tabs.
        if (line == kEnd) return text.empty();
        const auto type = TakeUntil(line, '\t');
        // The entry is made before its value is checked, so a false result leaves the map partly
        // filled.
        Value& value = values[Unescape(TakeUntil(line, '\t'))];
        if (type == "text")
            value = Unescape(line);
        else if (type == "int" ? !ReadNumber<int>(line, value) : type != "float" || !ReadNumber<float>(line, value))
            return false;
    }
    return false;
}

}  // namespace engine
