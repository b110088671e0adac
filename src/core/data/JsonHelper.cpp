#include "core/data/JsonHelper.h"

#include <charconv>

#include "engine/base/FrameworkException.h"
#include "engine/base/Text.h"

namespace core {
namespace {

/// Turns `\u0022` and its like back. Other groups were never written, so they stay as they are.
std::string Unescape(std::string_view text)
{
    std::string plain;
    while (true) {
        const auto escape = text.find("\\u");
        plain += text.substr(0, escape);
        if (escape == std::string_view::npos) return plain;
        text.remove_prefix(escape);
        unsigned letter = 0;
        const char* digits = text.data() + 2;
        const bool isGroup = text.size() >= 6 && std::from_chars(digits, digits + 4, letter, 16).ptr == digits + 4 &&
                             (letter < 0x20 || letter == '"' || letter == '\\' || letter == 0x7f);
        if (isGroup)
            plain += static_cast<char>(letter);
        else
            plain += text.substr(0, 2);
        text.remove_prefix(isGroup ? 6 : 2);
    }
}

class Reader {
public:
    explicit Reader(std::string_view text) : text(text) {}

    JsonData::Node ReadRoot()
    {
        const char first = Next();
        return first == '{' || first == '[' ? ReadValue(first) : nullptr;
    }
    bool HasRunOut() const { return hasRunOut; }

private:
    static constexpr char kEnd = '\0';
    static constexpr int kDeepest = 200;

    /// The next character that is no space.
    char Next()
    {
        while (at < text.size() && text[at] == ' ') ++at;
        if (at < text.size()) return text[at++];
        hasRunOut = true;
        return kEnd;
    }

    JsonData::Node ReadValue(char first)
    {
        if (first != '{' && first != '[') return ReadScalar(first);
        if (++depth > kDeepest) throw engine::FrameworkException("The text is nested too deeply.");
        auto node = first == '{' ? ReadObject() : ReadArray();
        --depth;
        return node;
    }

    JsonData::Node ReadObject()
    {
        auto object = JsonData::Object();
        for (char current = Next(); current != '}' && current != kEnd; current = Next()) {
            if (current == ',') continue;
            --at;
            const std::string key = ReadKey();
            if (key.empty()) break;
            object->SetValue(key, ReadValue(Next()));
        }
        return object;
    }

    std::string ReadKey()
    {
        const auto end = std::min(text.find_first_of(":}", at), text.size());
        std::string key(text.substr(at, end - at));
        at = end < text.size() && text[end] == ':' ? end + 1 : end;
        std::erase_if(key, [](char letter) { return letter == '"' || letter == '{'; });
        return Unescape(engine::Trim(key));
    }

    JsonData::Node ReadArray()
    {
        std::vector<JsonData::Node> elements;
        for (char current = Next(); current != ']' && current != kEnd; current = Next()) {
            if (current == ',') continue;
            if (current == '}') throw engine::FrameworkException("An array doesn't end.");
            if (auto element = ReadValue(current)) elements.push_back(std::move(element));
        }
        auto array = std::make_shared<JsonData>();
        array->SetValue(std::move(elements));
        return array;
    }

    JsonData::Node ReadScalar(char first)
    {
        if (first == kEnd) return nullptr;
        if (first == '"') {
            const auto end = std::min(text.find('"', at), text.size());
            auto node = std::make_shared<JsonData>(Unescape(text.substr(at, end - at)));
            at = std::min(end + 1, text.size());
            return node;
        }
        --at;
        const std::string word = engine::ToLower(engine::Trim(ReadWord()));
        if (word.empty() || word[0] == 'n') return nullptr;
        if (word[0] == 't' || word[0] == 'f') return std::make_shared<JsonData>(word == "true");
        const auto number = engine::ParseNumber(word);
        if (!number) throw engine::FrameworkException("A number can't be read.");
        return std::make_shared<JsonData>(*number);
    }

    /// Up to the next separator. A closing bracket is left to the object or array that it ends.
    std::string_view ReadWord()
    {
        const auto end = std::min(text.find_first_of("\",}]", at), text.size());
        const auto word = text.substr(at, end - at);
        at = end < text.size() && text[end] != '}' && text[end] != ']' ? end + 1 : end;
        return word;
    }

    std::string_view text;
    std::size_t at = 0;
    int depth = 0;
    bool hasRunOut = false;  ///< more was expected when the text ended
};

/// Line breaks go, each with one space behind it, wherever they stand.
std::string WithoutLineBreaks(std::string_view text)
{
    std::string plain(text);
    for (const std::string_view part : {"\r ", "\n ", "\r", "\n"}) {
        std::string kept;
        kept.reserve(plain.size());
        std::size_t from = 0;
        for (auto found = plain.find(part); found != std::string::npos; found = plain.find(part, from)) {
            kept.append(plain, from, found - from);
            from = found + part.size();
        }
        kept.append(plain, from);
        plain = std::move(kept);
    }
    return plain;
}

}  // namespace

JsonData::Node JsonHelper::GetJsonData(std::string_view text) { return Reader(WithoutLineBreaks(text)).ReadRoot(); }

bool JsonHelper::IsWhole(std::string_view text)
{
    const std::string plain = WithoutLineBreaks(text);
    Reader reader(plain);
    try {
        return reader.ReadRoot() && !reader.HasRunOut();
    } catch (const engine::FrameworkException&) {
        return false;
    }
}

}  // namespace core
